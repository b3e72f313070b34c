#pragma once
// A picture of one thing alone, on nothing: for icons, and to compare drawings side by side. It is drawn
// between two frames, so that the player sees nothing of it.

#include <string>

#include "engine/draw/pictures/Image.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

struct ObjectImageSnapshot {
    int snapshotTextureWidth = 128, snapshotTextureHeight = 128;  // 32 to 2048
    Vec2 defaultPosition;  // from the middle of the picture, in units of the battle view
    float defaultRotation = 0;
    Vec2 defaultScale{1, 1};
    float unitsAcross = 2;  // that the picture shows

    // Without the components that need a run. Throws std::runtime_error where nothing is drawn.
    Image TakeTemplateSnapshot(const Template& what) const {
        return TakeTemplateSnapshot(what, defaultPosition, defaultRotation, defaultScale);
    }
    Image TakeTemplateSnapshot(const Template& what, Vec2 position, float rotation, Vec2 scale) const;
    Image TakeObjectSnapshot(const Object& object) const;  // around where it is
};

// "Object Snapshot.png" when it has no name.
bool SaveAsPng(const Image& texture, std::string fileName, const std::string& folder);

}  // namespace game
