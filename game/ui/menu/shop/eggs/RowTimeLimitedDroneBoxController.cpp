/*
 * Shows one banner and sells draws from it, by one or by ten. SetData fills the row and keeps the
 * banner's id, by which a later tap finds the banner again. Buy leaves the draw to
 * PetBanners::Draw, whose status leads to the opening, to the prompt for more money or to a toast.
 * The end of the countdown, the first sight of a banner and a draw that finds it over raise the
 * parent tab's onFreeStatusChanged.
 */
#include "game/ui/menu/shop/eggs/RowTimeLimitedDroneBoxController.h"

#include <algorithm>
#include <set>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/player/progress/shop/eggs/PetBanners.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/shop/PopupChances.h"
#include "game/ui/menu/shop/ShopTabController.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(RowTimeLimitedDroneBoxController) {
    AUTHORED(pet, txtTitle, txtPity, stars, pity, btnHelp, btnBuyOne, btnBuyTen, priceOne, priceTen, timeLeft,
             featured);
}

// Made at the first call and kept until the game ends; nothing of it is saved.
static auto& Seen() {
    static std::set<std::string> banners;
    return banners;
}
bool RowTimeLimitedDroneBoxController::IsSeen(const std::string& bannerId) {
    return Seen().contains(bannerId);
}

void RowTimeLimitedDroneBoxController::OnCreated() {
    btnHelp->tapped.Add(this, &RowTimeLimitedDroneBoxController::ShowHelp);
    btnBuyOne->tapped.Add(this, [this] { Buy(1); });
    btnBuyTen->tapped.Add(this, [this] { Buy(10); });
    timeLeft->over.Add(this,
                       [this] { GetObject().Parent()->Get<ShopTabController>().onFreeStatusChanged(); });
}

void RowTimeLimitedDroneBoxController::SetData(const BannerData& banner) {
    droneBoxId = banner.bannerId;
    // `first` is null both for an empty list and for a pet without info. The row then shows no
    // model, the general title and five stars.
    const auto& shown = banner.listDronesBannerWillShow;
    const IPetInfo* first = shown.empty() ? nullptr : DOListPet::GetPetInfo(shown[0].droneId);
    pet->Show(first ? first->Model(first->rarityValue) : nullptr);
    txtTitle->SetText(first ? first->PetName() : Texts::Of("Shop/PetBanner"));
    stars->SetStar(first ? first->rarityValue : 5, first ? first->rarityValue : 5);
    txtPity->SetText(Texts::Fill("Shop/CertainWithin", PetBanners::CertainWithin(banner)));
    // The divisor is at least 1, so a limit of 0 divides nothing by zero. The casts make 30 of 60
    // come out as 0.5 instead of 0.
    pity->Set(static_cast<float>(banner.currentPityPoint) /
              static_cast<float>(std::max(banner.maxPityPoint, 1)));
    priceOne->Load(PetBanners::PriceOf(banner, 1));
    priceTen->Load(PetBanners::PriceOf(banner, 10));
    timeLeft->CountTo(DateTimeHelper::GetTimeNow() + banner.CountDownTime());
    // Entry 0 is the big pet above, so slot i shows entry i + 1. With three pets listed, slots 0
    // and 1 are on, and slot 2 is off because 2 + 1 < 3 fails. Adding on the left also spares an
    // empty list the unsigned size - 1.
    for (size_t i = 0; i < featured.size(); ++i) {
        const bool isThere = i + 1 < shown.size();
        featured[i]->GetObject().SetActive(isThere);
        const IPetInfo* info = isThere ? DOListPet::GetPetInfo(shown[i + 1].droneId) : nullptr;
        if (info) featured[i]->Show(info->Model(info->rarityValue)->Icon());
    }
    if (auto* menu = MainMenuScreenController::Instance())
        menu->noticeBadges.Set(btnHelp->GetObject(), {.green = !IsSeen(droneBoxId)}, false,
                               {.isSmall = true});
}

// New until it was in sight for a second.
void RowTimeLimitedDroneBoxController::OnFrame() {
    // Time counts only while the parent's group isn't fully transparent. Once past a second, the
    // row is done with counting.
    if (seen > 1 || GetObject().Parent()->Get<Group>().opacity == 0) return;
    // insert tells whether the id is new to the set, so a banner that was noted before raises no
    // second event.
    if ((seen += FrameTime::realFrame) > 1 && Seen().insert(droneBoxId).second)
        GetObject().Parent()->Get<ShopTabController>().onFreeStatusChanged();
}

void RowTimeLimitedDroneBoxController::ShowHelp() {
    LogEvent("banner_drone_info_open");
    // The banner may be gone since SetData; then the tap is logged and nothing opens.
    if (const BannerData* banner = Gacha().GetBannerDataByID(droneBoxId))
        PopupChances::Show(txtTitle->Text(), Texts::Fill("Shop/BannerRules", banner->maxPityPoint),
                           ChancesIn(PetBanners::ChancesOf(*banner)));
}

void RowTimeLimitedDroneBoxController::Buy(int quantity) {
    // Comes before Draw, so a tap during an opening draws nothing.
    if (IsOpeningEggs()) return;
    PetBanners::Drawn drawn = PetBanners::Draw(droneBoxId, quantity);
    using enum PetBanners::Status;
    switch (drawn.status) {
        case Successful:
            return OpenEggs(Pictures::Get().Find("shop/star-egg"), std::move(drawn.pets));
        case NotEnoughMoney:
            return AskForMore(PetBanners::PriceOf(*Gacha().GetBannerDataByID(droneBoxId), quantity));
        case NoneOn:
        case Over:
        case NotThere:
            PopupManager::Instance().CreateToast(Texts::Of("Shop/BannerOver"));
            GetObject().Parent()->Get<ShopTabController>().onFreeStatusChanged();
    }
}

}  // namespace game
