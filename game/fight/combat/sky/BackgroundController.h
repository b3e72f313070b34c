#pragma once
// Scrolls the layers of the background below it. Each is a row of tiles, one above the other; a tile that has
// left the view below comes back on top with another picture.

#include <vector>

#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "game/catalogue/waves/StyleBackGround.h"

namespace game {

// One layer. The sprites below it are its tiles; a single one stands still.
class BackgroundLayer : public Component {
    COMPONENT(BackgroundLayer, Component)
  public:
    void SetPictures(std::vector<const Picture*> from, bool scatter);
    void Scroll(float distance);
    void Cover(Vec2 size);

    void OnCreated() override;

  private:
    void Dress(Sprite& tile);
    float Aside() const;  // where a tile comes back

    float speedMultiplier = 1;
    float tileHeight = 10.24f;
    Range randomX;
    bool isFlipable = false;    // it may as well be as far on the other side
    bool keepsToSides = false;  // where the view is wider, so is the way to the middle
    bool covers = false;        // its one tile is as large as the view, however wide or tall that is

    std::vector<Ref<Sprite>> tiles;
    std::vector<const Picture*> pictures;
    const Picture* lastPicture = nullptr;
};

class BackgroundController : public Component {
    COMPONENT(BackgroundController, Component)
  public:
    enum class Pace { Normal, FightBoss, AfterFightBoss };

    bool canroll = true;
    float currentSpeed = 0;

    // `scatter` also gives the tiles new places aside; otherwise only their pictures change.
    void ChangeSpriteBg(const StyleBackGround& style, bool scatter);
    void SetSpeed(Pace pace, float seconds);
    void ShiftAside(float distance);  // never so far that an edge is seen

    void OnCreated() override;
    void OnFrame() override;

  private:
    float SpeedOf(Pace pace) const;

    Vec2 sizeOfBg{7.68f, 10.24f};
    float speedNormal = 2, speedFightBoss = 1, speedAfterFightBoss = 10;
    bool onlyOnWideScreens = false;  // banners beside the battle

    std::vector<Ref<BackgroundLayer>> layers;
    Tween tweenChangeSpeed;
};

}  // namespace game
