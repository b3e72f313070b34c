/*
 * Lays out a text in its element's box, draws it and finds the link at a point. The text is given
 * as it is or comes from a term, and both ways end in Show, which reports a new size only when the
 * text differs. Draw and LinkAt share Layout and LayoutPlace, so a link is met where its letters
 * stand.
 */
#include "engine/ui/Label.h"

#include "engine/draw/Renderer.h"

namespace engine {

DESCRIBE(Label) {
    AUTHORED(text, term, font, size, smallest, align, height, lineSpacing, letterSpacing, tags, breaksLines,
             inked);
}

TextStyle Label::StyleFor(float width) const {
    return {.font = font,
            .size = size,
            .smallest = smallest,
            .width = width,
            .height = smallest > 0 ? GetBox().Size().y : 0,
            .align = align,
            .lineSpacing = lineSpacing,
            .letterSpacing = letterSpacing,
            .tags = tags,
            .breaksLines = breaksLines};
}

void Label::SetText(std::string to) {
    // Without a term, a later FollowLanguage leaves this text alone.
    term = {};
    Show(std::move(to));
}

void Label::SetTerm(std::string_view to) {
    term.text = to;
    FollowLanguage();
}

void Label::FollowLanguage() {
    if (!term.text.empty()) Show(Texts::Of(term.text));
}

void Label::Show(std::string to) {
    if (text == to) return;
    text = std::move(to);
    SizeChanged();
}

void Label::OnEnabled() {
    Graphic::OnEnabled();
    FollowLanguage();
}

Needs Label::AsksFor(Axis axis) const {
    // Across it would like one line; how high it is follows from the width that it got.
    TextStyle free = StyleFor(axis == Axis::Across ? 0 : GetBox().Size().x);
    // The wish is for the text at its full size, not for one already shrunk to the present box.
    free.smallest = 0;
    const Vec2 wanted = asked[static_cast<int>(axis)].Get(free, text).size;
    return {0, std::ceil(Part(wanted, axis)), LayoutSource::noWish};
}

const TextLayout& Label::Layout() const { return laidOut.Get(StyleFor(GetBox().Size().x), text); }

// Top, Middle and Bottom count as 0, 1 and 2: in a box 100 high, a text 40 high leaves 60 free,
// and Middle lowers it by 60 * 1 / 2 = 30.
Vec2 Label::LayoutPlace() const {
    const Rect area = GetBox().Area();
    const float free = area.Size().y - Layout().size.y;
    return {area.min.x, area.max.y - free * static_cast<float>(height) / 2};
}

const TextLayout::Link* Label::LinkAt(Vec2 worldPoint) const {
    return Layout().LinkAt(GetObject().Place().Inverse() * worldPoint - LayoutPlace());
}

void Label::Draw(Renderer& renderer, const DrawOrder& at) {
    if (text.empty() || color.a <= 0) return;
    // The layout is of the whole text, whatever lettersShown is, so lines don't shift while a text
    // is being typed.
    const TextLayout& shown = Layout();
    const Vec2 from = LayoutPlace();
    DrawText(renderer, shown, GetObject().Place() * Affine{1, 0, 0, 1, from.x, from.y}, at, color,
             inked ? Ink() : Ink::none, lettersShown);
}

}  // namespace engine
