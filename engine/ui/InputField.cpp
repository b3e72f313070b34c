/*
 * Lets one field at a time receive the keyboard and edits its text at a cursor. Open subscribes to
 * the input and shows the keyboard, Close undoes both, and between them Type and Press do the
 * editing. The text is UTF-8 while the cursor counts code points, so BytesOf converts before each
 * cut. Edits go through Change, which keeps the limit, the cursor and the label in step.
 */
#include "engine/ui/InputField.h"

#include "engine/base/Strings.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"

namespace engine {

DESCRIBE(InputField) { AUTHORED(text, longest, hint, shown, cursor); }

static size_t BytesOf(const std::string& text, size_t codePoints) {
    return FirstCodePoints(text, codePoints).size();
}

static Rect PixelsOf(const Box& box) {
    const Renderer* const renderer = Renderer::Current();
    if (!renderer) return {};
    const Affine toScreen = renderer->views[Renderer::Interface].ToScreen() * box.GetObject().Place();
    return {toScreen * box.Area().min, toScreen * box.Area().max};
}

void InputField::Open() {
    if (typing || !IsUsable()) return;
    // The other field closes first, because its Close hides the keyboard that is shown below.
    if (open) open->Close();
    open = this;
    typing = true;
    at = CountCodePoints(text);
    Input& input = World::Current().Get<Input>();
    input.typed.Add(this, [this](const std::string& letters) { Type(letters); });
    input.keyPressed.Add(this, [this](Input::Key key) { Press(key); });
    Input::ShowKeyboard(true, PixelsOf(GetObject().Get<Box>()));
    Show();
}

void InputField::Close() {
    // Closing twice does nothing. OnDisabled closes fields that were never open too, and these
    // must not hide the keyboard of another.
    if (!std::exchange(typing, false)) return;
    Input& input = World::Current().Get<Input>();
    input.typed.Remove(this);
    input.keyPressed.Remove(this);
    if (open == this) open = nullptr;
    Input::ShowKeyboard(false);
    Show();
}

void InputField::OnTap(const Touch& touch) {
    Open();
    // Open refuses an unusable field, and in an empty text the cursor is at 0 already.
    if (!typing || !shown || text.empty()) return;
    const Vec2 point = shown->GetObject().Place().Inverse() * touch.place - shown->LayoutPlace();
    // The label answers in bytes, the cursor counts code points.
    at = CountCodePoints(std::string_view(text).substr(0, shown->Layout().SourceAt(point)));
}

void InputField::Type(const std::string& letters) {
    std::string added = ValidUtf8(letters);
    // Going byte by byte splits no letter, since all bytes of longer UTF-8 sequences are 0x80 or
    // more.
    std::erase_if(added, [](char c) { return static_cast<uint8_t>(c) < 0x20; });  // one line
    if (longest > 0) {
        const size_t length = CountCodePoints(text);
        // With a limit of 10 and 8 there, two more fit. The comparison keeps the unsigned
        // difference from wrapping when the text is already too long.
        added = FirstCodePoints(
            added, length < static_cast<size_t>(longest) ? static_cast<size_t>(longest) - length : 0);
    }
    // Edits a copy: Change compares it with the old text and would tell nobody if that were
    // altered in place.
    std::string result = text;
    result.insert(BytesOf(text, at), added);
    // Moved before Set, so that a listener that shortens the text still leaves the cursor within
    // it.
    at += CountCodePoints(added);
    Set(std::move(result));
}

void InputField::Press(Input::Key key) {
    const size_t length = CountCodePoints(text);
    switch (key) {
        case Input::Key::Enter:
            // Closed before telling, so a listener may open a field without this Close ending it.
            Close();
            submitted(text);
            break;
        case Input::Key::Erase:
            if (at > 0) {
                // Takes a whole code point: in "aé" with the cursor at 2 it erases two bytes from
                // byte 1.
                const size_t from = BytesOf(text, at - 1);
                std::string result = text;
                result.erase(from, BytesOf(text, at) - from);
                --at;
                Set(std::move(result));
            }
            break;
        case Input::Key::Left:
            // Unsigned, so it must stop at 0.
            at -= at > 0;
            break;
        case Input::Key::Right:
            at += at < length;
            break;
        case Input::Key::Home:
            at = 0;
            break;
        case Input::Key::End:
            at = length;
            break;
    }
}

void InputField::Change(std::string to, bool tell) {
    if (longest > 0) to = FirstCodePoints(to, static_cast<size_t>(longest));
    if (text == to) return;
    text = std::move(to);
    at = std::min(at, CountCodePoints(text));
    Show();
    if (tell) changed(text);
}

void InputField::SetHint(std::string to) {
    hint = std::move(to);
    Show();
}

void InputField::Show() {
    if (!shown) return;
    shown->tags = false;  // what players type is text, whatever it looks like
    const bool hinting = text.empty() && !typing;
    shown->color.a = hinting ? 0.5f : 1;
    shown->SetText(hinting ? hint : text);
}

void InputField::OnFrame() {
    if (!cursor) return;
    // Visible for the first 0.6 of every second.
    cursor->SetActive(typing && std::fmod(World::Current().time.realNow, 1.0) < 0.6);
    if (typing && shown) {
        const Vec2 place = shown->LayoutPlace() + shown->Layout().CursorAt(BytesOf(text, at));
        cursor->SetPosition(shown->GetObject().Place() * place);
    }
}

}  // namespace engine
