#pragma once
// A place in the interface where a ship or a pet is seen alive, as it moves in a run. Results, rewards and
// the squads of home have one; the scale of its object "look" says how large they are.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

struct ModelInfo;

class ModelLook final : public Component {
    COMPONENT(ModelLook, Component)

  public:
    // Null for nobody. Who is there already goes on moving.
    void Show(const ModelInfo* model);
    // In an empty place: a sign that somebody can be chosen for it.
    void ShowChoice(bool canChoose);
    bool IsEmpty() const { return shown == nullptr; }
    const ModelInfo* Shown() const { return shown; }
    Object& Place() const { return look ? *look : GetObject(); }  // what the model lies in

  private:
    Ref<Object> look;    // none: the object itself
    Ref<Object> nobody;  // the sign; may be missing
    const ModelInfo* shown = nullptr;
};

}  // namespace game
