// All pets side by side, each in its first and in its last looks: start it with --scene menagerie. Two pets
// that can't be told apart here can't be told apart in a fight.

#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

class Menagerie : public Component {
    COMPONENT(Menagerie, Component)
  public:
    void OnStarted() override {
        std::vector<const ModelInfo*> shown;
        for (const IPetInfo* pet : DOListPet::ListPetData())
            if (!pet->IsFood()) shown.insert(shown.end(), {pet->Model(1), pet->Model(6)});
        const Rect room = BattleArea();
        const int rows = std::max(1, (static_cast<int>(shown.size()) + columns - 1) / columns);
        const Vec2 cell{room.Size().x / static_cast<float>(columns),
                        room.Size().y / static_cast<float>(rows)};
        const float size = std::min({cell.x / 1.15f, cell.y / 1.15f, 1.0f});
        for (int i = 0; i < static_cast<int>(shown.size()); ++i) {
            Object& pet = shown[i]->CreateLooks(&GetObject());
            pet.SetPosition({room.min.x + cell.x * (static_cast<float>(i % columns) + 0.5f),
                             room.max.y - cell.y * (static_cast<float>(i / columns) + 0.5f)});
            pet.SetLocalScale(pet.LocalScale() * size);
        }
    }

  private:
    int columns = 8;
};
DESCRIBE(Menagerie) { AUTHORED(columns); }

}  // namespace game
