#pragma once
// The seventh boss: a hare on wings of clover who fills the sky with what she has. Seven eggs ride around her
// and burst into clovers, her charm casts light at the ship, and her children come in flocks: some sit down
// on her wings until she flings them, others dance down row by row while she takes aim herself.

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class CharmLight;
class CloverEgg;
class IGunOfBossController;
class Leveret;
class Wreath;

struct EggsCommand {
    float glideDuration = 0.2f;  // to their places
    float rotationSpeed = 100;   // of the wreath, in degrees a second
    float pause = 0.4f;          // from one that hatches to the next
    float warnDuration = 0.8f;
    int clovers = 10;  // in each of them
    FIELDS(EggsCommand, glideDuration, rotationSpeed, pause, warnDuration, clovers)
};
struct LightCommand {
    int times = 3;
    Range aside{0.25f, 2.5f}, height{3, 4.5f};  // where she casts it from
    FIELDS(LightCommand, times, aside, height)
};
struct FlingCommand {
    float positionY = 3.5f;
    int amount = 10;    // on each side
    Range speed{2, 4};  // faster, the fewer are left
    FIELDS(FlingCommand, positionY, amount, speed)
};
struct DanceCommand {
    float positionY = 3.5f;
    int rows = 3, columns = 4;  // on each side
    float below = 2;            // her, the first row
    Vec2 apart{0.8f, 1};
    FIELDS(DanceCommand, positionY, rows, columns, below, apart)
};

class CloverHare : public IBossController {
    COMPONENT(CloverHare, IBossController)
  public:
    CloverHare();
    ~CloverHare() override;

    void Install(int hpLevel, int atkLevel, int index) override;

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine LayEggs();
    Routine HatchEggs();
    Routine Hatch(Spawned<CloverEgg> egg);

    Routine CastThreeTimes();
    Routine CastAndTurn();
    CharmLight& CastLight(bool turns);
    Routine MoveAside();

    Routine FlingFlocks();
    Routine CallFlock(float side);
    Routine FlingAll();
    void Fling(Leveret& leveret, float speed);

    Routine DanceDown();
    Routine CallRows();
    void CallLeveret(Vec2 from);

    TemplateRef egg, clovers, light, leveret;
    Vec2 home{0, 2.5f};
    float moveDuration = 0.4f;
    EggsCommand eggs;
    LightCommand casting;
    FlingCommand flinging;
    DanceCommand dancing;
    Ref<Wreath> wreath;
    Ref<Object> charm;  // in her paws: eggs and light come out of it

    Spawned<IGunOfBossController> gun;
    std::vector<Spawned<CloverEgg>> riding;  // those on the wreath that don't hatch yet
    std::vector<Spawned<Leveret>> leverets;
};

}  // namespace game
