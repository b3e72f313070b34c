#pragma once
// Copies of players' saves in the cloud, for those who look into what a player has reported. The server
// decides who may read and write them: by the developer's own token, which is in the environment as
// VANTARIL_DEVELOPER_TOKEN and nowhere else. The save that is played on this device never changes.

#include <memory>
#include <string>

#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

struct DataManager;

class DevUtils : public Module {
  public:
    explicit DevUtils(World& ofWorld) : world(ofWorld) {}
    static DevUtils& Current() { return World::Current().Get<DevUtils>(); }

    static bool IsAllowed();  // there is a token, and a cloud

    // The copy of a player, by the id that the sign-in service has for them. It is written beside the save,
    // as "debug-user.dat" and "debug-user-json.dat", with each of its files; null when there is none, or when
    // it can't be had, which the log tells.
    Request<std::shared_ptr<DataManager>> GetUserData(std::string userSocialId);
    // The files beside the save alone; so many were there.
    Request<int> DownloadFromFirebaseStorage(std::string userId);
    // This device's save takes the place of that player's copy. True once it lies there.
    Request<bool> SaveToFirebaseStorage(std::string userId);

    static void TestGZipCompressor();

  private:
    static Routine Fetch(std::string id, Answer<std::shared_ptr<DataManager>> answer);
    static Routine FetchSides(std::string id, Answer<int> answer);
    static Routine Put(std::string id, Answer<bool> answer);

    World& world;
};

}  // namespace game
