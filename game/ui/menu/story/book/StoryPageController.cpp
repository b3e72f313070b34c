/*
 * Shows the pieces of one page and fades in the newest. SetData puts the page into its resting
 * state, or, with the effect, hides the newest piece and the words; ShowUnlockEffect has to follow
 * then, or both stay unseen.
 */
#include "game/ui/menu/story/book/StoryPageController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/AudioManager.h"

namespace game {

DESCRIBE(StoryPageController) { AUTHORED(txtContent, unlockParticle); }

void StoryPageController::OnCreated() {
    // Named from "piece 1" on but stored from index 0. The template has to hold all of them, as
    // each is used at once.
    for (int i = 1; i <= LevelUpInfo::piecesOfPage; ++i)
        pieces.push_back(&GetObject().FindDescendant("piece " + std::to_string(i))->Get<ImageView>());
}

void StoryPageController::SetData(int pageIndex, int level, bool showUnlockEffect) {
    const LevelUpInfo& book = LevelUpInfo::Instance();
    const int last = LevelUpInfo::piecesOfPage - 1;
    unlockParticle->SetActive(false);
    for (int i = 0; i <= last; ++i) {
        const bool isUnlocked = LevelUpInfo::IsPieceUnlocked(level, pageIndex, i);
        pieces[i]->GetObject().SetActive(isUnlocked);
        if (isUnlocked) pieces[i]->Show(book.GetUnlockedStoryPiece(pageIndex, i));
        // An effect that was stopped halfway may have left a piece partly faded.
        pieces[i]->color.a = 1;
    }
    txtContent->SetTerm(LevelUpInfo::IsPieceUnlocked(level, pageIndex, last)
                            ? book.storyPages.at(pageIndex).storyTerm.text
                            : "UI/StoryBook Collect All");
    txtContent->GetObject().Get<Group>().opacity = showUnlockEffect ? 0.0f : 1.0f;
    // The piece stays active and is only made transparent, so that the effect can fade it in. The
    // index counts within a page, which is why only the page with the newest piece may be given
    // the effect.
    if (showUnlockEffect) pieces.at(LevelUpInfo::LatestPieceIndexForLevel(level))->color.a = 0;
}

Routine StoryPageController::ShowUnlockEffect(int level) {
    ImageView& piece = *pieces.at(LevelUpInfo::LatestPieceIndexForLevel(level));
    co_await Seconds(0.5f);
    AudioManager::PlaySound("storyPieceUnlock");
    co_await Blend<float>(this, 0.0f, 1.0f, 0.3f, [&piece](float alpha) { piece.color.a = alpha; });
    co_await Seconds(0.1f);
    unlockParticle->Get<Box>().SetOffset(piece.GetObject().Get<Box>().Offset());
    unlockParticle->SetActive(true);
    // Scale and opacity are set back, because a finished run leaves them at 1.3 and 0.
    unlockParticle->SetLocalScale(0.5f);
    auto& light = unlockParticle->Get<Group>();
    light.opacity = 1;
    // Neither is awaited: the light takes 0.7 s, while the words begin after 0.2 s and are there
    // after 0.4 s, so the routine ends 0.3 s before the light is gone.
    ScaleTo(*unlockParticle, 1.3f, 0.7f);
    FadeTo(light, 0, 0.7f);
    co_await Seconds(0.2f);
    co_await FadeTo(txtContent->GetObject().Get<Group>(), 1, 0.2f);
}

}  // namespace game
