#pragma once
// The card of a ship or a pet, wherever the player looks through those that there are: its picture in the
// frame of its element, its level and its stars. Its template is ui/cards/team-card; a list adds a button to
// it, or a toggle where one of them is chosen.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Group;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class StarsHelper;
enum class Element : uint8_t;
struct ModelInfo;
struct MountDetail;
struct PetDetail;

class TeamCard final : public Component {
    COMPONENT(TeamCard, Component)

  public:
    void SetData(const MountDetail& ship);  // grey until the player has summoned it
    void SetData(const PetDetail& pet);
    void ShowNobody();  // an empty place
    void SetChosen(bool on);

  private:
    void Show(const ModelInfo* model, Element element, int level, int lit, int stars);

    Ref<Group> face;
    Ref<Object> chosen, somebody, imageNew, imageLock;
    Ref<ImageView> border, imageIcon, imageType;
    Ref<Label> textLevel;
    Ref<StarsHelper> stars;
};

}  // namespace game
