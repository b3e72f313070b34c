// The console's options about what the menu can say: notices, questions and news.

#include "engine/base/Log.h"
#include "game/app/developer/options/SROptions.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

namespace {

constexpr Cheat notices[] = {
    {"SpawnPiggyNoti", "the piggy bank is a third full",
     [] { InGameNotiController::SpawnView({IN_GAME_NOTI::PIGGY, "", 10, 30}); }},
    {"SpawnBattlePassNoti", "a mission of the season is done",
     [] { InGameNotiController::SpawnView({IN_GAME_NOTI::BATTLE_PASS, "test", 10, 10}); }},
};

constexpr Cheat dialogs[] = {
    {"CreatePopupDialog", "a question",
     [] {
         PopupManager::Instance().CreatePopupDialog(
             {.title = "Title", .message = "Message", .onSubmit = [] { LogInfo("Submit!"); }});
     }},
    {"Test", "a feature that was unlocked",
     [] {
         PopupManager::Instance().CreatePopupDialog({.title = "Feature unlocked",
                                                     .message = "Battle Pass unlocked",
                                                     .submit = "Go",
                                                     .hasCancel = false});
     }},
};

constexpr CheatPage pages[] = {{"In Game Noti", notices}, {"Dialog", dialogs}};

}  // namespace

std::span<const CheatPage> MenuOptions() { return pages; }

}  // namespace game
