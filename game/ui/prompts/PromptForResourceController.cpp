#include "game/ui/prompts/PromptForResourceController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/AudioManager.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/ui/framework/PopupManager.h"

namespace game {

DESCRIBE(PromptForResourceController) { AUTHORED(picture, titleText, missing, hint, submit, shop); }

namespace {

using enum PromptForResourceController::ResourceType;

constexpr struct {
    const char *title, *hint, *picture;
} looks[] = {
    {"UI/NotEnoughGold", "Prompt/Gold", "items/coin"},
    {"UI/NotEnoughDiamond", "Prompt/Diamond", "items/gem"},
    {"UI/NotEnoughWing", "Prompt/Stamina", "icons/stamina"},
};

void Prompt(PromptForResourceController::ResourceType type, int missing, std::function<void()> onFinished) {
    auto& prompt = PopupManager::Instance().Open<PromptForResourceController>("ui/prompt-for-resource");
    prompt.Show(type, missing);
    prompt.onClose = std::move(onFinished);
}

PlayerData& Player() { return *DataManager::Instance().playerData; }

}  // namespace

void PromptForBuyGold(int cost, std::function<void()> onFinished) {
    Prompt(Gold, cost - Player().gold, std::move(onFinished));
}
void PromptForBuyDiamond(int cost, std::function<void()> onFinished) {
    Prompt(Diamond, cost - Player().diamond, std::move(onFinished));
}
void PromptForBuyStamina(int cost, std::function<void()> onFinished) {
    Prompt(Wing, cost - Player().staminaInfo.stamina, std::move(onFinished));
}

void PromptForResourceController::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
    shop->tapped.Add(this, [this] { Answer([this] { openShop(type); }, true); });
}

void PromptForResourceController::Show(ResourceType shown, int expectedResourceValue) {
    type = shown;
    const auto& look = looks[static_cast<size_t>(type)];
    const int minutesForOne = LevelUpInfo::Instance().timeFor1Stamina / 60;
    titleText->SetTerm(look.title);
    hint->SetText(Texts::Fill(look.hint, minutesForOne));
    picture->Show(look.picture);
    missing->SetText(Format("{0:N0}", expectedResourceValue));
    shop->GetObject().SetActive(static_cast<bool>(openShop));
    AudioManager::PlaySound("popupMessage");
    OnBackKey("PromptForResourceController_OnButtonBackClicked", [this] { Close(); });
}

}  // namespace game
