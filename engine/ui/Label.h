#pragma once
// A text that fills its element.

#include "engine/base/Texts.h"
#include "engine/draw/text/Text.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Label final : public Graphic {
    COMPONENT(Label, Graphic)

  public:
    enum class Height : uint8_t { Top, Middle, Bottom };
    MEMBER_ENUM_NAMES(Height, Top, Middle, Bottom)

    Label() { color = {1, 0.965f, 0.878f, 1}; }
    Needs AsksFor(Axis axis) const override;
    void Draw(Renderer& renderer, const DrawOrder& at) override;

    const std::string& Text() const { return text; }
    void SetText(std::string to);
    void SetTerm(std::string_view to);  // its text in the player's language, whichever that becomes
    void FollowLanguage();
    void OnEnabled() override;
    // As it is drawn now: lines, size, links. Its place is that of the text's upper left corner in the box.
    const TextLayout& Layout() const;
    Vec2 LayoutPlace() const;
    const TextLayout::Link* LinkAt(Vec2 worldPoint) const;

    Font font = Font::Label;
    float size = 24;
    float smallest = 0;  // shrinks down to this until it fits; 0: does not
    TextAlign align = TextAlign::Centre;
    Height height = Height::Middle;
    float lineSpacing = 1, letterSpacing = 0;
    bool tags = true;
    bool breaksLines = true;
    bool inked = true;               // with a dark step and halo behind the letters
    size_t lettersShown = SIZE_MAX;  // of a text that is being typed

  private:
    void Show(std::string to);
    TextStyle StyleFor(float width) const;

    std::string text;
    Term term;
    mutable LaidOutText laidOut, asked[2];  // in its box, and what it would like along each axis
};

}  // namespace engine
