/*
 * Shows one PetUpgrade and lets the player fill its bubbles with pets to give. candidates holds
 * those that can still be added and listPetSelected those already chosen; after a change
 * StartRefresh redraws everything and asks the upgrade for a new estimate. The go button runs
 * Submit as acting, and meanwhile refreshes and taps on pets, skills and the button do nothing, so
 * the animations have the display to themselves. A star that teaches a skill sets isDone, which
 * keeps the result in view until the button is tapped again. StartShow has to come first, as the
 * rest works on the upgrade it hands over.
 */
#include "game/ui/menu/pets/growth/UIPetDetailUpgrade_Controller.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/pets/PetsAtHome.h"
#include "game/ui/menu/pets/UIPetList_Controller.h"
#include "game/ui/menu/pets/growth/UIPetSelectionController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"
#include "game/ui/menu/ships/growth/SkillOrb.h"
#include "game/ui/menu/ships/harbour/ShipEffects.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/motion/HopOver.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UIPetDetailUpgrade_Controller) {
    AUTHORED(bubble, orb, keep, stage, effects, guests, bubbles, orbs, blanket, words, bar, leftGain,
             rightGain, stars, textTitle, textLeft, textLeftNext, textRight, textRightNext, textProgress,
             textSkillName, textSkillInfo, textGo, textNobody, progress, skillIcon, go, price);
}

static void Toast(const std::string& text) { PopupManager::Instance().CreateToast(text); }

void UIPetDetailUpgrade_Controller::OnCreated() {
    go->tapped.Add(this, [this] { OnClickButtonSubmit(); });
    go->tappedUnusable.Add(this, [this] { ExplainWhyNot(); });
    guests->Show(0, [this](UIPetScrollViewItemController& place, size_t i) {
        place.Show(*candidates.at(i));
        place.GetButton().tapped.Set(this, [this, i] { OnClickAddPet(candidates.at(i)); });
    });
}

// Draws nothing by itself, so StartRefresh has to follow. Clearing isDone is what lets that
// refresh through after an earlier star.
void UIPetDetailUpgrade_Controller::StartShow(std::unique_ptr<PetUpgrade> shown) {
    upgrade = std::move(shown);
    listPetSelected.clear();
    isDone = false;
}

// ---- what there is

void UIPetDetailUpgrade_Controller::StartRefresh() {
    // A refresh during an animation would show the new values too early, and once isDone is set it
    // would wipe the new skill off the display.
    if (!upgrade || acting || isDone) return;
    // Submit hides both after a star with a new skill, and the same view may be used again.
    for (const auto& one : {blanket, bubbles}) one->SetActive(true);
    ShowPet();
    // Comes before the bubbles and the estimate, because it drops chosen pets that can't be given
    // any more.
    ShowGuests();
    ShowBubbles();
    ShowSkills();
    ShowWords(upgrade->About());
    ShowEstimate();
}

void UIPetDetailUpgrade_Controller::ShowPet() {
    const PetDetail& pet = *upgrade->pet;
    const IPetInfo* info = pet.Info();
    stage->Show(info ? info->Model(pet.levelEvolution) : nullptr);
    stars->SetStar(pet.levelEvolution, PetData::levelEvolutionMax);
    // The star that would be gained blinks: with 3 stars, the fourth.
    if (upgrade->IsStar() && !upgrade->IsOver()) stars->Blink(pet.levelEvolution + 1);
}

void UIPetDetailUpgrade_Controller::ShowGuests() {
    // The order of the two passes matters. First, chosen pets that can no longer be given are
    // dropped by looking them up in the full list; then unsuitable and chosen ones are taken out
    // of it. The other way round, every chosen pet would be missing from the list and lose its
    // bubble.
    candidates = PetsToGive(*upgrade->pet);
    std::erase_if(listPetSelected,
                  [this](const auto& pet) { return std::ranges::count(candidates, pet) == 0; });
    std::erase_if(candidates, [this](const auto& pet) {
        return !upgrade->Suits(*pet) || std::ranges::count(listPetSelected, pet) > 0;
    });
    guests->Refresh(candidates.size());
    // The message is for somebody who still could give; an upgrade that takes nobody doesn't
    // complain.
    textNobody->GetObject().SetActive(candidates.empty() && listPetSelected.empty() &&
                                      upgrade->MaxAmount() > 0);
}

void UIPetDetailUpgrade_Controller::ShowBubbles() {
    const size_t most = upgrade->MaxAmount();
    // Bubbles are kept once made, and the spare ones are hidden: with 6 made and 1 wanted, indexes
    // 1 to 5 go out of sight.
    while (made.size() < most) {
        auto& one = bubble->Create(bubbles.Get()).Get<UIPetSelectionController>();
        // made.size() is read before the bubble is added, so it is the index that this bubble is
        // about to get.
        one.GetButton().tapped.Add(this, [this, place = made.size()] { OnClickRemovePet(place); });
        made.emplace_back(&one);
    }
    for (size_t i = 0; i < made.size(); ++i) {
        made[i]->GetObject().SetActive(i < most);
        if (i >= most) continue;
        made[i]->Lie(i, most);
        i < listPetSelected.size() ? made[i]->Show(*listPetSelected[i])
                                   : made[i]->ShowEmpty(upgrade->WantedIcon(), upgrade->WantedStars());
    }
    // One alone leaves room for words.
    words->Get<Box>().SetOffset({56, words->Get<Box>().Offset().y});
    bubbles->Get<Box>().SetOffset({most == 1 ? -288.0f : 0.0f, bubbles->Get<Box>().Offset().y});
}

static void ShowGain(const PetUpgrade::Gain& gain, Object& side, Label& now, Label& next) {
    side.SetActive(!gain.now.empty());
    now.SetText(gain.now);
    next.SetText(gain.next);
    // The parent is switched rather than the label, so that whatever surrounds the text goes with
    // it.
    next.GetObject().Parent()->SetActive(!gain.next.empty());
}

void UIPetDetailUpgrade_Controller::ShowEstimate() {
    // Kept in a field, because the tap on go later reads the price and isTooDear from it.
    estimate = upgrade->Check(listPetSelected);
    textTitle->SetText(upgrade->Title());
    ShowGain(estimate.left, *leftGain, *textLeft, *textLeftNext);
    ShowGain(estimate.right, *rightGain, *textRight, *textRightNext);
    bar->SetActive(upgrade->Progress() >= 0);
    // With nobody chosen this is the present level's progress, otherwise the estimate's, where 1
    // stands for a whole level: 2.5 fills the bar and reads 250%. Rounding down keeps 0.996 at
    // 99%, so 100% isn't shown too early.
    const float share = listPetSelected.empty() ? upgrade->Progress() : estimate.progress;
    progress->amount = std::clamp(share, 0.0f, 1.0f);
    textProgress->SetText(upgrade->IsOver() ? Texts::Of("MountPetDetail/FullyGrown")
                                            : Format("{0:0}%", std::floor(100 * share)));
    // Next counts as well, since the button then leads on to another upgrade instead of giving
    // anybody.
    const bool canGo = estimate.canAccept || upgrade->Next();
    textGo->SetTerm(upgrade->Verb());
    price->Load(estimate.price);
    price->GetObject().SetActive(estimate.price.price > 0 && !upgrade->IsOver());
    // Too high a price leaves the button usable, because the tap then asks for more; it merely
    // stops the button's animation.
    SetUsable(*go, canGo);
    go->GetObject().Get<Animator>().SetEnabled(canGo && !estimate.isTooDear);
}

void UIPetDetailUpgrade_Controller::ShowWords(const PetUpgrade::Words& about) {
    words->SetActive(!about.name.empty());
    skillIcon->Show(about.icon);
    textSkillName->SetText(about.name);
    textSkillInfo->SetText(about.description);
}

// ---- which skills stay

void UIPetDetailUpgrade_Controller::ShowSkills() {
    const auto& skills = upgrade->pet->passiveSkills;
    // An upgrade without a choice of skills counts 0, which hides orbs made for an earlier one.
    const size_t count = upgrade->ChoosesSkills() ? skills.size() : 0;
    orbs->SetActive(count > 0);
    while (madeOrbs.size() < count) {
        Object& object = orb->Create(orbs.Get());
        object.Get<Button>().tapped.Add(this, [this, place = madeOrbs.size()] { Look(place); });
        keep->Create(&object).Get<Button>().tapped.Add(
            this, [this, place = madeOrbs.size()] { ChangeLock(place); });
        madeOrbs.emplace_back(&object.Get<SkillOrb>());
    }
    for (size_t i = 0; i < madeOrbs.size(); ++i) {
        madeOrbs[i]->GetObject().SetActive(i < count);
        if (i >= count) continue;
        ShowSkill(i);
        // On both sides of the pet; on the left there is room for two.
        const float row = static_cast<float>(i / 2);
        // Even indexes go right and odd ones left: 0 and 1 lie at height 620, 2 and 3 at 432.
        madeOrbs[i]->GetObject().Get<Box>().SetOffset({i % 2 ? -340.0f : 340.0f, 620 - 188 * row});
    }
}

void UIPetDetailUpgrade_Controller::ShowSkill(size_t skill) {
    const IPassiveSkillInfo* info = upgrade->pet->passiveSkills.at(skill).Info();
    const bool isKept = upgrade->IsKept(skill);
    SkillOrb& shown = *madeOrbs.at(skill);
    shown.Show(info ? info->avatar : nullptr, "");
    shown.SetSelected(upgrade->Looked() == skill);
    Object& button = *shown.GetObject().FindChild("keep");
    button.Get<ImageView>().Show(isKept ? "ui/button@wood" : "ui/button@plum");
    button.FindChild("lock")->SetActive(isKept);
    button.FindChild("text")->Get<Label>().SetTerm(isKept ? "Pets/Stays" : "Pets/Changes");
}

void UIPetDetailUpgrade_Controller::Look(size_t skill) {
    if (acting) return;
    upgrade->Look(skill);
    ShowSkills();
    ShowWords(upgrade->About());
}

void UIPetDetailUpgrade_Controller::ChangeLock(size_t skill) {
    if (acting) return;
    // Refused or not, a refresh follows, so that the locks and the estimate agree with what the
    // upgrade now holds.
    if (!upgrade->Keep(skill, !upgrade->IsKept(skill))) Toast(Texts::Of("Error/CantLockMore"));
    StartRefresh();
}

// ---- who is given

void UIPetDetailUpgrade_Controller::OnClickAddPet(const std::shared_ptr<PetDetail>& pet) {
    if (acting || std::ranges::count(listPetSelected, pet) > 0) return;
    if (listPetSelected.size() >= upgrade->MaxAmount() || upgrade->HasEnough(listPetSelected))
        return Toast(Texts::Of("MountPetDetail/Can not sacrifice more Kinnabel"));
    // The pet's index among the guests and the number of the free bubble are read first, because
    // the refresh below takes the pet out of candidates and fills that bubble.
    const auto index = static_cast<size_t>(std::ranges::find(candidates, pet) - candidates.begin());
    const size_t place = listPetSelected.size();
    if (const auto* seen = guests->Find(index))
        StartRoutine(
            HopOver(seen->Portrait(), seen->Middle(), made.at(place)->Position(), GetObject(), 0.22f));
    listPetSelected.push_back(pet);
    StartRefresh();
    PunchScale(*made.at(place), {0.12f, 0.12f}, 0.4f, 2);
}

void UIPetDetailUpgrade_Controller::OnClickRemovePet(size_t place) {
    if (acting) return;
    if (place >= listPetSelected.size())
        return Toast(Texts::Of("MountPetDetail/Please select Kinnabel to sacrifice"));
    // Those behind move up by one bubble: of A, B and C, taking out index 1 leaves A and C in
    // bubbles 0 and 1.
    listPetSelected.erase(listPetSelected.begin() + static_cast<ptrdiff_t>(place));
    StartRefresh();
}

void UIPetDetailUpgrade_Controller::ExplainWhyNot() {
    // The button is unusable either because nothing more can be gained or because too few are
    // chosen. An upgrade with words about a skill says that the skill is at its top, others that
    // the pet is.
    if (upgrade->IsOver())
        return Toast(
            Texts::Of(upgrade->About().name.empty() ? "MountPetDetail/FullyGrown" : "MountPetDetail/MAX"));
    Toast(Texts::Of("MountPetDetail/Please select Kinnabel to sacrifice"));
}

// ---- it is done

void UIPetDetailUpgrade_Controller::OnClickButtonSubmit() {
    // Asked first, as the button now stands for taking the new skill and leaving.
    if (isDone) return page->GoBack();
    if (acting) return;
    // The following upgrade takes this one's place and nobody is given by this tap; StartShow also
    // empties the selection.
    if (auto next = upgrade->Next()) {
        StartShow(std::move(next));
        return StartRefresh();
    }
    if (estimate.isTooDear) return AskForMore(estimate.price);
    acting = StartRoutine(Submit());
}

// Food is there to be eaten; everybody else is missed.
static std::string NamesOfFriends(const Pets& pets) {
    std::string names;
    for (const auto& pet : pets) {
        const IPetInfo* info = pet->Info();
        // Pets without catalogue info are passed over too. If no name is left, Submit doesn't ask
        // for a farewell.
        if (!info || info->IsFood()) continue;
        names += (names.empty() ? "" : ", ") + info->PetName();
    }
    return names;
}

Routine UIPetDetailUpgrade_Controller::Submit() {
    // A no to the question returns before anything is sent, and the chosen pets stay in their
    // bubbles.
    const std::string friends = NamesOfFriends(listPetSelected);
    if (!friends.empty() &&
        !co_await PopupManager::Instance().Ask({.title = Texts::Of("Pets/Farewell"),
                                                .message = Texts::Fill("Pets/FarewellQuestion", friends),
                                                .submit = Texts::Of("Pets/SayGoodbye"),
                                                .cancel = Texts::Of("Pets/Stay")}))
        co_return;
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    // Level and share are taken before the request changes the pet; CountLevels needs them as its
    // starting point.
    const int fromLevel = upgrade->pet->level;
    const float fromShare = upgrade->Progress();
    const PetUpgrade::Outcome outcome = co_await upgrade->Submit(listPetSelected);
    // Give hasn't run yet, so the selection is still there to try again. acting is cleared before
    // the refresh, which would otherwise return at once.
    if (!outcome.isSuccessful) {
        outcome.reason.empty() ? outcome.error.Show() : Toast(outcome.reason);
        acting = {};
        co_return StartRefresh();
    }
    co_await Give();
    // Three endings: a star rises, an upgrade with progress runs its bar through the levels, and
    // one without (below 0) gets a sound and, if skills were chosen, turns their orbs.
    if (upgrade->IsStar()) {
        co_await effects->Rise([this] { ShowPet(); }, false);
        isDone = !outcome.learned.name.empty();
        if (isDone) {
            textTitle->SetTerm("MountPetDetail/NewSkill");
            ShowWords(outcome.learned);
            words->Get<Box>().SetOffset({56, words->Get<Box>().Offset().y});
            textGo->SetTerm("UI/Take");
            price->Hide();
            for (const auto& one : {blanket, bubbles, rightGain}) one->SetActive(false);
            // The left gain now tells the new level cap; the empty second text hides the part for
            // what comes next.
            ShowGain({Texts::Fill("MountPetDetail/UpTo", upgrade->pet->LevelCap()), ""}, *leftGain, *textLeft,
                     *textLeftNext);
        }
    } else if (fromShare >= 0) {
        co_await CountLevels(fromLevel, fromShare);
    } else {
        AudioManager::PlaySound("sfxSkillUpgrade");
        effects->Grow();
        co_await Seconds(0.5);
        if (upgrade->ChoosesSkills()) co_await ShowNewSkills();
    }
    // Lets the refresh below through. With isDone set it still returns at once, and the new skill
    // stays in view.
    acting = {};
    if (upgrade->IsStar() && !isDone) co_return page->GoBack();  // it knows all there is to learn
    StartRefresh();
}

// One after the other, each with its own moment.
Routine UIPetDetailUpgrade_Controller::Give() {
    // Empties the selection in one go while the loop keeps its own list, whose order still matches
    // the bubbles.
    const Pets given = std::exchange(listPetSelected, {});
    for (size_t i = 0; i < given.size(); ++i) {
        UIPetSelectionController& from = *made.at(i);
        AudioManager::PlaySound("petSacrifice");
        const Routine hop =
            StartRoutine(HopOver(from.Portrait(), from.Position(), stage->Position(), GetObject(), 0.24f));
        // The bubble is emptied while its pet is in the air; waiting for the hop keeps the next
        // one from starting too soon.
        from.ShowEmpty(nullptr);
        co_await hop;
        PunchScale(*stage, {0.05f, 0.05f}, 0.2f, 1);
    }
}

// Each that has changed turns round, one after the other; the first of them is explained.
Routine UIPetDetailUpgrade_Controller::ShowNewSkills() {
    // Whatever wasn't kept counts as changed; the skills aren't compared with what they were
    // before.
    std::vector<size_t> changed;
    for (size_t i = 0; i < upgrade->pet->passiveSkills.size(); ++i)
        if (!upgrade->IsKept(i)) changed.push_back(i);
    for (const size_t skill : changed) {
        co_await ScaleTo(*madeOrbs.at(skill), Vec2(0, 1), 0.15f).RealTime();
        // Drawn while the orb has no width, so the new skill comes into view as it opens.
        ShowSkill(skill);
        co_await ScaleTo(*madeOrbs.at(skill), 1, 0.25f).Ease(Ease::OutBack).RealTime();
    }
    if (!changed.empty()) upgrade->Look(changed.front());
}

// The bar runs through every level that was gained.
Routine UIPetDetailUpgrade_Controller::CountLevels(int fromLevel, float fromShare) {
    const PetDetail& pet = *upgrade->pet;
    // Counted in levels from fromLevel: from level 12 to level 14 with a quarter gained, it is
    // 2.25. Starting at 0.4, the bar passes two whole levels and stops at a quarter.
    const float to =
        static_cast<float>(pet.level - fromLevel) + (upgrade->IsOver() ? 0 : upgrade->Progress());
    const auto show = [this, fromLevel, to, seen = 0](double at) mutable {
        const int whole = static_cast<int>(at);
        // At the last level the target is a whole number whose fraction is 0, which would show an
        // empty bar; this shows a full one instead.
        const bool isFull = at >= to && upgrade->IsOver();
        progress->amount = isFull ? 1 : static_cast<float>(at - whole);
        textProgress->SetText(isFull ? Texts::Of("MountPetDetail/FullyGrown")
                                     : Format("{0:0}%", std::floor(100 * (at - whole))));
        // seen stays in the lambda between calls, so label, sound and effect come once for each
        // new whole number. A call that jumps from 0 to 2 goes straight to the second level.
        if (whole <= seen) return;
        seen = whole;
        textLeft->SetText(Texts::Fill("MountPetDetail/LevelSkill", fromLevel + whole));
        PunchScale(*textLeft, {0.2f, 0.2f}, 0.25f, 2);
        AudioManager::PlaySound("sfxSkillUpgrade");
        effects->Grow();
    };
    // Less than one level's worth takes 0.7 s; anything longer takes 2 s however many levels there
    // are, so a big gain runs faster.
    const float seconds = to - fromShare < 1 ? 0.7f : 2;
    co_await Count(this, fromShare, to, seconds, show).Ease(Ease::InOutQuad).RealTime();
    if (pet.level > fromLevel) co_await Seconds(0.5);
}

}  // namespace game
