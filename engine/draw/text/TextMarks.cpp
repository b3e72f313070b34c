/*
 * Parses inline tags with a stack of marks. MarkedText::Read walks the text once: at a '<' it asks
 * TagAt for a tag, and otherwise takes one code point and stores it with the marks then in force.
 * An opening tag saves the marks from before it, and its closing tag puts them back. What is no
 * known tag, or closes one that isn't open, comes out as plain letters; WithoutTags relies on
 * this, and on IsInvisible dropping the character it puts in.
 */
#include "engine/draw/text/TextMarks.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace engine {

namespace {

constexpr struct {
    std::string_view name;
    Color color;
} namedColors[] = {
    {"white", {1, 1, 1, 1}},         {"black", {0, 0, 0, 1}},        {"red", {1, 0, 0, 1}},
    {"green", {0, 0.5f, 0, 1}},      {"lime", {0, 1, 0, 1}},         {"blue", {0, 0, 1, 1}},
    {"yellow", {1, 1, 0, 1}},        {"cyan", {0, 1, 1, 1}},         {"magenta", {1, 0, 1, 1}},
    {"orange", {1, 0.65f, 0, 1}},    {"purple", {0.5f, 0, 0.5f, 1}}, {"grey", {0.5f, 0.5f, 0.5f, 1}},
    {"gray", {0.5f, 0.5f, 0.5f, 1}},
};

// Joiners, marks of direction and the like: they have no looks.
bool IsInvisible(char32_t c) {
    // Newline and tab stay letters. Carriage return goes with the other control characters, so
    // "\r\n" gives a single '\n'.
    return c < 0x20 ? c != '\n' && c != '\t'
                    : c == 0x7f || (c >= 0x200b && c <= 0x200f) || c == 0x2060 || c == 0xfeff ||
                          (c >= 0xfe00 && c <= 0xfe0f);
}

struct Tag {
    // Both point into the text given to TagAt and must not outlive it.
    std::string_view name, value;
    bool closes;
    size_t length;
};

std::optional<Tag> TagAt(std::string_view text) {
    constexpr size_t longest = 200;
    const size_t end = text.substr(0, longest).find('>');
    // "<>" has its '>' at 1 and is refused here, so `inside` has at least one character when
    // front() looks at it.
    if (end == std::string_view::npos || end < 2) return {};
    std::string_view inside = text.substr(1, end - 1);
    const bool closes = inside.front() == '/';
    if (closes) inside.remove_prefix(1);
    const size_t equals = inside.find('=');
    const std::string_view name = inside.substr(0, equals);
    std::string_view value =
        equals == std::string_view::npos ? std::string_view() : inside.substr(equals + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
        value = value.substr(1, value.size() - 2);
    for (const std::string_view known : {"color", "size", "link", "b", "i"})
        if (name == known) return Tag{name, value, closes, end + 1};
    return {};
}

}  // namespace

std::string WithoutTags(std::string_view text) {
    return Replace(std::string(text), "<", "<\u200B");  // which has no looks, and is in the name of no tag
}

std::optional<Color> ReadColor(std::string_view text) {
    for (const auto& named : namedColors)
        if (text == named.name) return named.color;
    // One byte more than "#rrggbbaa" has, so that a text that is too long stays too long after the
    // cut.
    std::string full(text.substr(0, 10));
    // "#f80" becomes "#ff8800".
    if (full.size() == 4) full = {'#', full[1], full[1], full[2], full[2], full[3], full[3]};
    Color color;
    if (ValueText<Color>::FromText(color, full)) return color;
    return {};
}

void MarkedText::Read(std::string_view text, bool tags) {
    letters.clear(), colors.clear(), links.clear();
    struct Open {
        std::string_view name;
        Letter before;
    };
    std::vector<Open> open;
    Letter marks{};
    constexpr size_t most = 30000;  // of colours and links, so that their numbers fit

    for (size_t at = 0; at < text.size();) {
        if (const auto tag = tags && text[at] == '<' ? TagAt(text.substr(at)) : std::nullopt) {
            const auto opened =
                std::find_if(open.rbegin(), open.rend(), [&](const Open& o) { return o.name == tag->name; });
            if (!tag->closes) {
                // Pushed even when the value turns out to be unreadable, so that the closing tag
                // still finds its partner. The tags b and i are taken out of the text but change
                // no mark.
                open.push_back({tag->name, marks});
                if (tag->name == "color" && colors.size() < most) {
                    if (const auto color = ReadColor(tag->value)) {
                        marks.color = static_cast<int16_t>(colors.size());
                        colors.push_back(*color);
                    }
                } else if (tag->name == "size") {
                    float size = 0;
                    constexpr float largest = 200;
                    ReadNumber(tag->value, size);
                    if (size >= 1 && size <= largest) marks.size = size;
                } else if (tag->name == "link" && links.size() < most) {
                    marks.link = static_cast<int16_t>(links.size());
                    links.emplace_back(tag->value);
                }
                at += tag->length;
                continue;
            }
            if (opened != open.rend()) {
                marks = opened->before;
                // Tags opened inside this one go with it: in "<color=red>a<size=30>b</color>c" the
                // c has neither mark, and a "</size>" after it is shown as text.
                open.erase(opened.base() - 1, open.end());
                at += tag->length;
                continue;
            }
        }
        // Noted before TakeCodePoint moves `at` on. Tags and invisible characters leave gaps
        // between the sources of neighbouring letters.
        marks.source = static_cast<uint32_t>(at);
        marks.code = TakeCodePoint(text, at);
        if (!IsInvisible(marks.code)) letters.push_back(marks);
    }
}

}  // namespace engine
