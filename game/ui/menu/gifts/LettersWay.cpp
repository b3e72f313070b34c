// What waits at the letters: those that weren't seen yet, and all others as long as they lie there.

#include <algorithm>

#include "game/progress/MailBoxData.h"
#include "game/save/DataManager.h"
#include "game/ui/menu/MenuPanel.h"

namespace game {

static Notices AtLetters(const HomeWay::News&) {
    const auto& letters = DataManager::Instance().mailBoxData->listMails;
    return {.red = static_cast<int>(std::ranges::count(letters, false, &MailDetail::hasSeen)),
            .green = !letters.empty()};
}

static const MenuPanel letters(MenuPanel::Letters, {.waits = AtLetters, .counts = AtLetters});

}  // namespace game
