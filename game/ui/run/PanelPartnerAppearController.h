#pragma once
// Says who has come to help, and for how long: the face, the name and the seconds that are left. It comes in
// with the partner, while the fight stands still, and leaves with it.

#include "game/ui/run/RunPanel.h"

namespace engine {
class ImageView;
class Label;
class Slider;
struct Picture;
}  // namespace engine

namespace game {

struct PartnerInfo;

class PanelPartnerAppearController final : public RunPanel {
    COMPONENT(PanelPartnerAppearController, RunPanel)

  public:
    void SetData(const PartnerInfo& partner, float timeActive);  // seconds; -1: as long as it lives

    void OnCreated() override;

  private:
    void SetName(const PartnerInfo& partner);
    void SetAvatar(const std::string& avatar);
    void SetTime(float seconds);

    static constexpr size_t maxLengthName = 11;  // letters
    Ref<Label> txtName, txtTimeActive;
    Ref<Object> timeBar;
    Ref<Slider> imgProgress;  // in it
    Ref<ImageView> partnerAvatar;
    const Picture* msDovra = nullptr;
};

}  // namespace game
