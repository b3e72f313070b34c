/*
 * Plays a conversation line by line in four boxes and, at its end, hands the rewards to
 * giveRewards. StartShowDialogueList stops the running talk and starts ShowDialogueList, which
 * shows each line through ShowOneDialogue and the box that BoxOf picks. The skip button and the
 * back key only set isSkipped; the boxes and the loop look at it and end by themselves. Cleaning
 * up hangs on a local object in the routine, so that it also happens when the talk is stopped
 * halfway.
 */
#include "game/shell/dialogues/DialogueManager.h"

#include <algorithm>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/ui/Button.h"
#include "game/core/Lasting.h"
#include "game/core/Table.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/dialogues/DialogueController.h"

namespace game {

static const TablesAt<DialogueList> tables("dialogues/");

DESCRIBE(DialogueManager) { AUTHORED(backdrop, skip, topLeft, topRight, bottomLeft, bottomRight); }

DialogueManager& DialogueManager::Instance() { return Lasting<DialogueManager>("ui/dialogues"); }

void DialogueManager::OnCreated() {
    skip->tapped.Add(this, [this] { isSkipped = true; });
    Hide();
}

Routine DialogueManager::StartShowDialogueList(DialogueList list, bool stopTime, int fromIndex, int toIndex) {
    DialogueManager& self = Instance();
    // Has to come first: the end of the old talk puts the time scale back. Otherwise a new one
    // that stops time would note 0 as the scale to return to.
    self.talk.Stop();
    return self.talk =
               self.StartRoutine(self.ShowDialogueList(std::move(list), stopTime, fromIndex, toIndex));
}

void DialogueManager::HideDialogueList() { Instance().talk.Stop(); }

void DialogueManager::Hide() {
    // The parts are checked because this also runs when a talk is torn down, and they may be gone
    // by then.
    if (backdrop) backdrop->SetActive(false);
    if (skip) skip->GetObject().SetActive(false);
    for (const auto& box : {topLeft, topRight, bottomLeft, bottomRight})
        if (box) box->GetObject().SetActive(false);
}

// "Steady, Jack!" to somebody who has no name is "Steady!", in every language.
static std::string WithoutName(std::string text, std::string_view name) {
    // "Steady, Jack!" loses ", Jack". "Jack, look!" loses "Jack, " and the next letter becomes a
    // capital: "Look!". A name without a comma beside it stays.
    for (const std::string_view comma : {", ", "、", "，"}) {
        text = Replace(std::move(text), std::string(comma) + std::string(name), "");
        const std::string address = std::string(name) + std::string(comma);
        const size_t at = text.find(address);
        if (at == std::string::npos) continue;
        text.erase(at, address.size());
        // A whole code point, not a byte: a first letter such as "é" takes two bytes in UTF-8, and
        // its capital need not be as long.
        const std::string first = FirstCodePoints(std::string_view(text).substr(at), 1);
        text.replace(at, first.size(), ToUpper(first));
    }
    return text;
}

std::string DialogueManager::WithPlayerName(std::string text) const {
    constexpr std::string_view nobody = "Jack";
    // With no playerName set, Jack stands for himself and the text stays as it is; an empty name
    // takes the address out. Marks in a chosen name are stripped, so that it cannot change how the
    // line is drawn.
    const std::string name = playerName ? playerName() : std::string(nobody);
    return name.empty() ? WithoutName(std::move(text), nobody)
                        : Replace(std::move(text), nobody, WithoutTags(name));
}

Routine DialogueManager::ShowDialogueList(DialogueList list, bool stopTime, int fromIndex, int toIndex) {
    // However it ends, the boxes go and time goes on.
    struct Talking {
        const Ref<DialogueManager> manager;
        const std::optional<float> stoppedTime;
        ~Talking() {
            if (stoppedTime) World::Current().time.scale = *stoppedTime;
            if (manager) manager->Hide();
        }
    };
    float& scale = World::Current().time.scale;
    // The scale is noted before it is set to 0. Without stopTime nothing is noted, and the end
    // leaves the scale alone.
    const Talking talking{this, stopTime ? std::optional(scale) : std::nullopt};
    if (stopTime) scale = 0;

    const int last = static_cast<int>(list.listDialogue.size()) - 1;
    const int from = std::clamp(fromIndex, 0, std::max(last, 0));
    const int to = toIndex < 0 ? last : std::min(std::max(toIndex, from), last);
    constexpr float lastLine = 3, otherLine = 2;  // seconds until it ends by itself
    // Stays false when the talk is stopped from outside, because the line that sets it is then not
    // reached.
    isToldToTheEnd = isSkipped = false;
    skip->GetObject().SetActive(to > from && !stopTime);
    Hold backKey = BackKey::Does([this] { isSkipped = true; });
    for (int i = from; i <= to && !isSkipped; ++i)
        co_await ShowOneDialogue(list.listDialogue[static_cast<size_t>(i)], i == to ? lastLine : otherLine);

    // Given back before the rewards, so that the key no longer belongs to the talk while they are
    // shown. A stopped time does stay stopped until they are done, as talking lives that long.
    backKey = {};
    Hide();
    isToldToTheEnd = true;
    if (giveRewards && !list.rewards.empty()) co_await giveRewards(std::move(list.rewards));
}

DialogueController& DialogueManager::BoxOf(Dialogue::DialogPosition height,
                                           Dialogue::AvatarPosition side) const {
    const bool isLeft = side == Dialogue::AvatarPosition::Left;
    return height == Dialogue::DialogPosition::Top ? (isLeft ? *topLeft : *topRight)
                                                   : (isLeft ? *bottomLeft : *bottomRight);
}

Routine DialogueManager::ShowOneDialogue(Dialogue dialogue, float duration) {
    DialogueController& speaking = BoxOf(dialogue.dialogPosition, dialogue.avatarPosition);
    for (const auto height : {Dialogue::DialogPosition::Top, Dialogue::DialogPosition::Bottom})
        for (const auto side : {Dialogue::AvatarPosition::Left, Dialogue::AvatarPosition::Right}) {
            DialogueController& box = BoxOf(height, side);
            if (&box == &speaking) continue;
            // For a line at the top left, the top right box goes and the bottom ones turn dark if
            // they are showing. With isDestroyLastDialogue the bottom ones go, too.
            if (height == dialogue.dialogPosition || dialogue.isDestroyLastDialogue)
                box.GetObject().SetActive(false);
            else if (box.IsActive())
                box.Fade(true);
        }
    speaking.GetObject().SetActive(true);
    backdrop->SetActive(true);
    co_await speaking.ShowDialogue(dialogue, duration);
    // The box itself stays on, so that the next line can darken it or use it again.
    backdrop->SetActive(false);
}

}  // namespace game
