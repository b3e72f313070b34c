/*
 * Turns a script of timed lines into steps and plays them into Input as if fingers did them. The
 * constructor reads the whole text and throws at the first line it can't read. Play then does the
 * steps that are due, with `next` as the first one still to come and `held` as the fingers that
 * are down. After that, either a named hand plays the frame or each held finger slides towards its
 * next step. `next` only moves forward, so the time given to Play must not run back.
 */
#include "engine/input/FingerScript.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/Strings.h"
#include "engine/base/TypeText.h"
#include "engine/input/Input.h"

namespace engine {

namespace {

// Coordinates without '%' are in a picture of this size, which placeOf stretches over `shown`: x
// 384 lies in its middle, as 384 / 768 is half its width. Those with '%' are shares of the whole
// screen.
constexpr Vec2 designSize{768, 1365};
constexpr double tapTime = 0.05;

}  // namespace

FingerScript::FingerScript(std::string_view text) {
    const auto coordinate = [](std::string_view word, Coordinate& to) {
        to.isFraction = word.ends_with('%');
        if (to.isFraction) word.remove_suffix(1);
        if (!ReadNumber(word, to.value)) return false;
        if (to.isFraction) to.value /= 100;
        return true;
    };
    const auto add = [&](const Step& step) {  // after those of the same time
        // Keeps the steps sorted by time, which Play relies on, and those of the same time in the
        // order of their lines.
        steps.insert(std::ranges::upper_bound(steps, step.time, {}, &Step::time), step);
    };
    const auto readLine = [&](std::string_view line) {
        const std::vector<std::string_view> words = Words(line);
        if (words.empty()) return true;
        Step step;
        // Written as !(>= 0) so that NaN is refused too.
        if (words.size() < 2 || !ReadNumber(words[0], step.time) || !(step.time >= 0)) return false;
        if (words[1] == "back") {
            add(step);
            return words.size() == 2;
        }
        if (words[1] == "type" || words[1] == "play") {
            step.what = words[1] == "type" ? What::Type : What::Play;
            // The rest of the line from the third word on, with its spaces as they are. This needs
            // the words to point into `line`.
            if (words.size() > 2) step.text = line.substr(static_cast<size_t>(words[2].data() - line.data()));
            add(step);
            // The hand is made once here only to check its name, so that a wrong one fails at
            // reading rather than in the middle of a run.
            return words.size() > 2 && (step.what == What::Type || NamedHand::Make(step.text));
        }
        if (words.size() < 3 || !ReadNumber(words[1], step.finger)) return false;
        const bool isTap = words[2] == "tap", isUp = words[2] == "up";
        step.what = isUp ? What::Up : words[2] == "move" ? What::Move : What::Down;
        if (!isTap && !isUp && words[2] != "move" && words[2] != "down") return false;
        if (isUp && words.size() == 3) {  // where it is
            // Two negative coordinates are the sign for placeOf to keep the finger's last place.
            step.x.value = step.y.value = -1;
        } else if (words.size() != 5 || !coordinate(words[3], step.x) || !coordinate(words[4], step.y)) {
            return false;
        }
        add(step);
        // A tap at 1 becomes a Down at 1 and an Up at 1.05; steps of other lines may come between
        // them.
        if (isTap) {
            step.what = What::Up;
            step.time += tapTime;
            add(step);
        }
        return true;
    };

    for (size_t start = 0, number = 1; start < text.size(); ++number) {
        const size_t end = std::min(text.find('\n', start), text.size());
        std::string_view line = text.substr(start, end - start);
        // Comments are cut off before the line is split, so a typed text can't contain '#'.
        line = line.substr(0, line.find_first_of("#\r"));
        if (!readLine(line))
            throw std::runtime_error("line " + std::to_string(number) +
                                     " of the finger's script can't be read: \"" + std::string(line) + "\"");
        start = end + 1;
    }
}

void FingerScript::Play(Input& input, const Moment& moment) {
    const auto& [now, screen, shown] = moment;
    const auto placeOf = [&](const Step& step, Vec2 before) {
        if (step.x.value < 0 && step.y.value < 0) return before;
        const auto along = [](Coordinate c, float whole, float from, float length, float design) {
            return c.isFraction ? c.value * whole : from + c.value * length / design;
        };
        return Vec2(along(step.x, screen.x, shown.min.x, shown.Size().x, designSize.x),
                    along(step.y, screen.y, shown.min.y, shown.Size().y, designSize.y));
    };
    const auto heldBy = [&](int finger) { return std::ranges::find(held, finger, &Held::finger); };

    for (; next < steps.size() && steps[next].time <= now; ++next) {
        const Step& step = steps[next];
        // Whatever step comes next ends the hand that was playing, and lifts its fingers.
        if (std::exchange(playing, nullptr)) input.LoseFingers();
        if (step.what == What::Back) input.back();
        if (step.what == What::Type) input.typed(step.text);
        if (step.what == What::Play) playing = NamedHand::Make(step.text);
        if (!IsOfFinger(step)) continue;
        const auto finger = heldBy(step.finger);
        const Vec2 place = placeOf(step, finger == held.end() ? Vec2() : finger->place);
        if (step.what == What::Down) {
            // A finger has one entry in `held` at most: a second Down replaces the first. Move and
            // Up of a finger that isn't down do nothing.
            if (finger != held.end()) held.erase(finger);
            held.push_back({step.finger, place, step.time});
            input.Down(step.finger, place);
        } else if (finger != held.end()) {
            finger->place = place;
            finger->since = step.time;
            if (step.what == What::Move)
                input.Move(step.finger, place);
            else
                input.Up(step.finger, place), held.erase(finger);
        }
    }
    if (playing) return playing->Play(input, moment);
    // On their way to their next line.
    for (const Held& finger : held) {
        const auto then =
            std::find_if(steps.begin() + static_cast<ptrdiff_t>(next), steps.end(),
                         [&](const Step& step) { return step.finger == finger.finger && IsOfFinger(step); });
        if (then == steps.end() || then->time <= finger.since) continue;
        // A step at 1 with x 100 and the next at 3 with x 300 give a share of 0.25 at 1.5, so x
        // 150. `finger.place` stays the start of the line; storing the place in between would bend
        // the pace.
        const auto share = static_cast<float>((now - finger.since) / (then->time - finger.since));
        const Vec2 place = Lerp(finger.place, placeOf(*then, finger.place), Clamp01(share));
        constexpr float noticeable = 0.01f;  // pixels
        // A finger that rests, or only waits for an Up without a place, sends no moves.
        if (Distance(place, finger.place) > noticeable) input.Move(finger.finger, place);
    }
}

}  // namespace engine
