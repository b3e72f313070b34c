// Makes a small button beside a price tell that whoever buys anything sees no more ads.

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

class IapRemoveAdsInfo final : public Component {
    COMPONENT(IapRemoveAdsInfo, Component)

  public:
    void OnCreated() override {
        GetObject().Get<Button>().tapped.Add(this, &IapRemoveAdsInfo::OnClickButtonRemoveAdsInfo);
    }
    void OnClickButtonRemoveAdsInfo() {
        PopupManager::Instance().CreatePopupMessageNoTitle(Texts::Of("UI/purchaseWillRemoveAds"),
                                                           Texts::Of("UI/RemoveAdsDetails"));
    }
};
DESCRIBE(IapRemoveAdsInfo) {}

}  // namespace game
