#pragma once
// The land of one chapter on the road of the story: its sky, its landmark, who lives there, and the way from
// stop to stop, which shines as far as the player has come.

#include <span>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
class Label;
class Line;
}  // namespace engine

namespace game {

class SkyWindow;

class StoryChapter final : public Component {
    COMPONENT(StoryChapter, Component)

  public:
    // The way leads through these places, seen from the middle of its lower edge: from there past the gate to
    // each of the stops, and up to the next chapter.
    void Install(int stage, std::span<const Vec2> way);
    bool IsInstalled() const { return !pieces.empty(); }
    void ShowProgress(int clearedMaps);  // of its own

  private:
    Ref<SkyWindow> scenery;
    Ref<Label> textName;
    Ref<Line> way;  // the piece to the first stop; the others are copies of it
    std::vector<Ref<ImageView>> foes;
    std::vector<Ref<Line>> pieces;
};

}  // namespace game
