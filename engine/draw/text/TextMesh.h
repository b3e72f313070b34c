#pragma once
// A text in the scene, its middle at its object's place: damage numbers, names over heads. Its sizes are in
// drawing units, as in the interface.

#include <string>

#include "engine/draw/Drawn.h"
#include "engine/draw/text/Text.h"

namespace engine {

class TextMesh final : public Drawn {
    COMPONENT(TextMesh, Drawn)

  public:
    std::string text;
    Font font = Font::Label;
    float size = 24;
    float width = 0;  // lines are broken there; 0: only where the text says
    TextAlign align = TextAlign::Centre;
    Color color{1, 0.965f, 0.878f, 1};
    bool inked = true;  // with a dark step and halo behind the letters

    void SetText(std::string to) { text = std::move(to); }
    const TextLayout& Layout() const;
    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    mutable LaidOutText laidOut;
};

}  // namespace engine
