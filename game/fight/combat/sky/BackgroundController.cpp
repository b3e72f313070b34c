/*
 * Scrolls the sky in layers that reuse their tiles: a tile that has sunk below the view is moved
 * on top of the stack and dressed anew. The controller finds the layers when it is created, hands
 * them pictures by name, and in each frame passes on the current speed, which SetSpeed changes by
 * a tween. Each layer multiplies that speed by its own factor, so layers can move at different
 * rates.
 */
#include "game/fight/combat/sky/BackgroundController.h"

#include "engine/draw/Renderer.h"
#include "game/core/Chance.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(BackgroundLayer) {
    AUTHORED(speedMultiplier, tileHeight, randomX, isFlipable, keepsToSides, covers);
}
DESCRIBE(BackgroundController) {
    AUTHORED(sizeOfBg, speedNormal, speedFightBoss, speedAfterFightBoss, onlyOnWideScreens);
}

static const TablesAt<StyleBackGround> styles("backgrounds/");

// ---- a layer

void BackgroundLayer::OnCreated() {
    GetObject().ForEachBelow<Sprite>([this](Sprite& tile) { tiles.push_back(&tile); });
}

float BackgroundLayer::Aside() const {
    const float wider = (BattleArea().Size().x - Renderer::battleView.size.x) / 2;
    // With keepsToSides, the drawn x moves out by half of what the view is wider than battleView:
    // 12 against 10 adds 1. The flip then mirrors the sum, which puts the tile on the other side.
    const float x = randomX.Draw(Chance()) + (keepsToSides ? wider : 0);
    return isFlipable && DrawBelow(2) == 0 ? -x : x;
}

void BackgroundLayer::Dress(Sprite& tile) {
    std::vector<const Picture*> others = pictures;  // than the one below it
    // A single picture has to stay, or the list would be empty and the tile bare.
    if (others.size() > 1) std::erase(others, lastPicture);
    tile.picture = lastPicture = others.empty() ? nullptr : PickOne(others);
}

void BackgroundLayer::SetPictures(std::vector<const Picture*> from, bool scatter) {
    pictures = std::move(from);
    for (const auto& tile : tiles) {
        Dress(*tile);
        if (scatter) tile->GetObject().SetLocalPosition({Aside(), tile->GetObject().LocalPosition().y});
    }
}

void BackgroundLayer::Cover(Vec2 size) {
    if (covers)
        for (const auto& tile : tiles) tile->stretched = size;
}

void BackgroundLayer::Scroll(float distance) {
    if (tiles.size() < 2) return;
    const Sprite* highest = tiles[0].Get();
    for (const auto& tile : tiles)
        if (tile->Position().y > highest->Position().y) highest = tile.Get();

    const float bottom = BattleArea().min.y;
    for (const auto& tile : tiles) {
        Object& object = tile->GetObject();
        const Vec2 place = object.LocalPosition() - Vec2(0, distance * speedMultiplier);
        object.SetLocalPosition(place);
        // The upper edge decides: with a bottom of -8 and a height of 10, a tile stays until its
        // centre is at -13.
        if (tile->Position().y + tileHeight / 2 > bottom) continue;
        Dress(*tile);
        object.SetLocalPosition({Aside(), highest->GetObject().LocalPosition().y + tileHeight});
    }
}

// ---- all of them

void BackgroundController::OnCreated() {
    constexpr float wide = 0.65f;
    const Vec2 view = BattleArea().Size();
    if (onlyOnWideScreens && view.x / view.y <= wide) return GetObject().SetActive(false);
    currentSpeed = speedNormal;
    GetObject().ForEachBelow<BackgroundLayer>([this](BackgroundLayer& layer) { layers.push_back(&layer); });
}

void BackgroundController::OnFrame() {
    if (!canroll) return;
    const Vec2 view = BattleArea().Size();
    constexpr Vec2 shaken{1.2f, 1.2f};  // the camera may tremble
    for (const auto& layer : layers) {
        layer->Cover(Vec2(std::max(sizeOfBg.x, view.x), view.y) + shaken);
        layer->Scroll(currentSpeed * World::Current().time.delta);
    }
}

void BackgroundController::ChangeSpriteBg(const StyleBackGround& style, bool scatter) {
    for (const auto& layer : layers) {
        // A layer whose name the style lacks gets no pictures, so its tiles are emptied.
        const auto found = style.layers.find(layer->GetObject().name);
        layer->SetPictures(found == style.layers.end() ? std::vector<const Picture*>() : found->second,
                           scatter);
    }
}

float BackgroundController::SpeedOf(Pace pace) const {
    return pace == Pace::Normal      ? speedNormal
           : pace == Pace::FightBoss ? speedFightBoss
                                     : speedAfterFightBoss;
}

void BackgroundController::SetSpeed(Pace pace, float seconds) {
    // The old tween has to go first, or both would write currentSpeed.
    tweenChangeSpeed.Kill();
    tweenChangeSpeed = ChangeTo(*this, member<&BackgroundController::currentSpeed>, SpeedOf(pace), seconds)
                           .Ease(Ease::Linear);
}

void BackgroundController::ShiftAside(float distance) {
    // A sky 12 wide in a view of 10 may shift by 1 to either side; one narrower than the view
    // stays at 0.
    const float reach = std::max((sizeOfBg.x - BattleArea().Size().x) / 2, 0.0f);
    SetPosition({std::clamp(Position().x + distance, -reach, reach), Position().y});
}

}  // namespace game
