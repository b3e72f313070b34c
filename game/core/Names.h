/*
 * Holds shared names and limits as constants, grouped by what they name. Most are plain text that
 * the compiler can't check against its use: a misspelt literal elsewhere would compile and simply
 * not match, so use the constants.
 */
#pragma once
// Names that several parts of the game must agree on: pools, tags, scenes, and what the device remembers.

#include <string>
#include <string_view>

#include "game/Game.h"

namespace game {

inline constexpr std::string_view appName = "Vantaril";
inline constexpr std::string_view packageId = "co.quorvane.vantaril";
inline constexpr std::string_view appVersion = "4.0";
inline constexpr int versionCode = 40;

namespace PoolName {
// Each further name needs its own star; constexpr makes the pointers themselves constant too.
inline constexpr const char *effect = "Effects", *effectOfEnemy = "EffectsOfEnemy", *item = "Items",
                            *bulletsOfPlayer = "BulletsOfPlayer", *bulletsOfEnemy = "BulletsOfEnemy",
                            *wave = "Waves", *waveLeader = "WavesLeader", *monster = "Monsters",
                            *boss = "Bosses", *explosion = "Explosions", *dialogue = "Dialogues",
                            *popup = "Popups", *ui = "UI", *floatingText = "FloatingText";
}

namespace Tag {
// Tags are not pool names, though some differ by one letter: the tag is BulletOfPlayer, the pool
// BulletsOfPlayer.
inline constexpr const char *enemy = "Enemy", *bulletOfEnemy = "BulletOfEnemy", *silentGas = "SilentGas",
                            *skill = "Skill", *explosion = "Explosion", *pet = "Pet",
                            *bulletOfPlayer = "BulletOfPlayer", *player = "Player",
                            *magnetAura = "MagnetAura";
}

namespace SceneName {
// The fight's scene is the name that goes after --scene on the command line.
inline constexpr const char *splash = "SplashScreen", *login = "Login", *registration = "Register",
                            *mainMenu = "MainMenu", *gamePlay = "GamePlay",
                            *gamePlayTutorial = "GamePlay_Tutorial", *temporary = "Temporary",
                            *testGamePlay = "TESTGAMEPLAY";
}

// Keys of the device's preferences.
namespace Preference {
// The spelling is part of the key. Changing even one letter makes the values already stored on
// devices unreachable, so keep them exactly as they stand.
inline constexpr const char *loggedIn = "LogedIn", *firstSession = "kFirstSesssion", *loginType = "LoginType",
                            *language = "language", *piggyBankStart = "EVENT_PIGGY_START_TIME",
                            *seasonPassSeen = "HasUnlockedBattlePass", *forceBanner = "dev_force_show_banner",
                            *forceBannerAtVersionCheck = "dev_version_check_force_show_banner";
}
// Guest is 0, so a zeroed value means a guest.
enum class LoginType { Guest, Facebook, GooglePlay, GameCenter };

namespace PremiumCard {
// The first id is the beginning of the second. Compare whole ids, since a test for the prefix
// would take the super card for the normal one.
inline constexpr const char *normal = "monthly.premium.card", *super = "monthly.premium.card.super";
}

// Replies that the game makes up when there was none.
namespace ErrorCode {
inline constexpr int cantConnectToServer = 9001, serverError = 9002;
}

inline constexpr int maxFormation = 3;  // ships in a formation
inline constexpr int treasureHuntLands = 6;

}  // namespace game
