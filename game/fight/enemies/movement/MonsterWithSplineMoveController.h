#pragma once
// A monster that flies along paths, as fast as its level and its wave say. Slows act on the way; from
// wherever a blow or a pull has left it, it flies back to its path.

#include "game/fight/enemies/movement/IMonsterController.h"

namespace game {

class MonsterWithSplineMoveController : public IMonsterController {
    COMPONENT(MonsterWithSplineMoveController, IMonsterController)
  public:
    void SetPaths(const FlightPaths& fromWave) override;
    void Install(int hpLevel, int atkLevel, int index) override;
    void SetLookAtTarget(bool on) override { pathFollower->facesAhead = on; }

    void OnCreated() override;
    void OnFrame() override;
    void OnReturned() override;

  protected:
    // Begins a new way, on which it counts as moving again; what it should do at its end is said afterwards.
    Event<>& Follow(std::span<const Vec2> path, PathFollower::From from, PathLoop loop = PathLoop::Once);
    void OnMovePaceChanged() override;
    void OnRetreat() override;  // along its way out, or else straight up

    // How far its paths are carried: its habit lies around its place; a wave's lie in the world, or so that
    // this point of them comes to lie on its place.
    Vec2 PlaceOfPaths(Vec2 pointOnPlace) const;

    // Its habit comes from afar, since it doesn't know how high its place is: it begins at the edge of the
    // view.
    void BeginAtEdge(std::vector<Vec2>& way, Vec2 carried) const;
    void EndAtEdge(std::vector<Vec2>& wayOut, Vec2 carried) const;

    Ref<PathFollower> pathFollower;
    FlightPaths paths;
    float levelSpeed = 0;

  private:
    float PaceOnPath() const;
    bool IsOnWayOut() const;
    void ReturnToPath();
    Rect Edge() const;

    Range randomSizeRange = 1;  // larger ones have more hit points, and are slower
    FlightPaths habit;
    bool hasOwnPaths = true, isBehindShip = false;
    float originalSpeed = 0;
    Vec2 heldAt;
};

}  // namespace game
