#pragma once
// A picnic, at which pets give what they have to another one: it grows, gains a star, or learns. Whoever may
// be given sits on the blanket, and hops into a bubble and out again; what would be gained stands beside the
// pet. It is a farewell: nobody leaves before the player has read their names.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/ui/menu/pets/growth/PetUpgrade.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class ModelLook;
class ShipEffects;
class SkillOrb;
class StarsHelper;
class UIPetList_Controller;
class UIPetScrollViewController;
class UIPetScrollViewItemController;
class UIPetSelectionController;

class UIPetDetailUpgrade_Controller final : public Component {
    COMPONENT(UIPetDetailUpgrade_Controller, Component)

  public:
    Ref<UIPetList_Controller> page;

    void StartShow(std::unique_ptr<PetUpgrade> upgrade);
    void StartRefresh();
    void OnClickAddPet(const std::shared_ptr<PetDetail>& pet);
    void OnClickRemovePet(size_t place);
    void OnClickButtonSubmit();

    void OnCreated() override;

  private:
    void ShowGuests();
    void ShowBubbles();
    void ShowEstimate();
    void ShowSkills();
    void ShowWords(const PetUpgrade::Words& words);
    void ShowPet();
    void ShowSkill(size_t skill);
    void Look(size_t skill);
    void ChangeLock(size_t skill);
    void ExplainWhyNot();
    Routine Submit();
    Routine Give();
    Routine ShowNewSkills();
    Routine CountLevels(int fromLevel, float fromShare);

    TemplateRef bubble, orb, keep;
    Ref<ModelLook> stage;
    Ref<ShipEffects> effects;
    Ref<UIPetScrollViewController> guests;
    Ref<Object> bubbles, orbs, blanket, words, bar, leftGain, rightGain;
    Ref<StarsHelper> stars;
    Ref<Label> textTitle, textLeft, textLeftNext, textRight, textRightNext, textProgress, textSkillName,
        textSkillInfo, textGo, textNobody;
    Ref<ImageView> progress, skillIcon;
    Ref<Button> go;
    Ref<CurrencyCostItemUI> price;

    std::unique_ptr<PetUpgrade> upgrade;
    PetUpgrade::Estimate estimate;
    Pets listPetSelected, candidates;
    std::vector<Ref<UIPetSelectionController>> made;
    std::vector<Ref<SkillOrb>> madeOrbs;
    bool isDone = false;  // a star was gained: the new skill is read now
    Routine acting;
};

}  // namespace game
