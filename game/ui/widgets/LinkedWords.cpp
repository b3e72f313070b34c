/*
 * Turns the bracketed markers of a text into tags for a label, and opens the address when such a
 * link is tapped. Addresses are checked both when they are marked and when they are tapped.
 */
#include "game/ui/widgets/LinkedWords.h"

#include "platform/Links.h"

namespace game {

DESCRIBE(LinkedWords) {}

void LinkedWords::OnCreated() {
    LinkTaps* taps = GetObject().Find<LinkTaps>();
    (taps ? *taps : GetObject().Add<LinkTaps>()).tapped.Add(this, [](const std::string& address) {
        if (platform::IsWebAddress(address)) platform::Links::Current().Open(address);
    });
}

std::string MarkLinks(std::string_view words) {
    std::string marked;
    while (!words.empty()) {
        // The next "[kind=value]label[/kind]".
        size_t begin = words.npos, labelBegin = 0, labelEnd = 0, end = 0;
        std::string_view kind, value;
        for (const std::string_view known : {"url", "link_item", "link_player"}) {
            const std::string opening = '[' + std::string(known) + '=',
                              closing = "[/" + std::string(known) + ']';
            // If the opening is missing, npos runs through both later searches, and closes is npos
            // as well.
            const size_t at = words.find(opening), valueEnd = words.find(']', at),
                         closes = words.find(closing, valueEnd);
            // Of the three kinds the one that begins first wins, so the text is worked off from
            // left to right.
            if (at >= begin || closes == words.npos) continue;
            begin = at, labelBegin = valueEnd + 1, labelEnd = closes, end = closes + closing.size();
            kind = known, value = words.substr(at + opening.size(), valueEnd - at - opening.size());
        }
        marked += words.substr(0, begin);
        if (begin == words.npos) break;
        const std::string label(words.substr(labelBegin, labelEnd - labelBegin));
        constexpr size_t longest = 180;  // of what fits into a tag
        // The value goes into the tag without quotes, so a bracket, quote or blank would break it.
        // What fails here, and the player and item kinds, keep just their label.
        const bool isLink = kind == "url" && platform::IsWebAddress(value) && value.size() <= longest &&
                            value.find_first_of("<>\" ") == value.npos;
        marked +=
            isLink ? "<link=" + std::string(value) + "><color=#8fe0ff>" + label + "</color></link>" : label;
        words.remove_prefix(end);
    }
    return marked;
}

}  // namespace game
