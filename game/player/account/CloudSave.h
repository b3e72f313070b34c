#pragma once
// The copy of the save that a signed-in player has in the cloud: made from the settings, found again by the
// login on another device, or when the save of this one was lost. Failures tell the player why by themselves.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Request.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "game/player/save/side/StorageHelper.h"
#include "platform/CloudFiles.h"

namespace game {

struct DataManager;

class CloudSave : public Module {
  public:
    explicit CloudSave(World& ofWorld);
    static CloudSave& Current() { return World::Current().Get<CloudSave>(); }

    bool HasCloud() const { return !files.address.empty(); }

    // True once the save lies in the cloud.
    Request<bool> Upload();
    // True once there is nothing of this player in the cloud, or never was.
    Request<bool> Delete();

    struct Copy {
        int code = platform::CloudFiles::Failure;  // ObjectNotFound: there is none
        std::unique_ptr<DataManager> save;         // whoever asked decides whether it is played
        StorageHelper::Copies sides;               // as far as there are any

        int Level() const;  // of its player; 0 without a save
        void Install();     // it is played from now on
    };
    // Of whoever is signed in with that service. Where there is no cloud, there is no copy either.
    Request<Copy> Download(LoginType from);

    // Signs in first. Without a save when there is no copy, or when it can't be had.
    Request<Copy> Restore(LoginType from);

  private:
    Routine TakeUp(Answer<bool> isKept);
    Routine TakeAway(Answer<bool> isGone);
    Routine BringDown(LoginType from, Answer<Copy> answer);
    Routine BringBack(LoginType from, Answer<Copy> answer);

    World& world;
    platform::CloudFiles& files;
};

}  // namespace game
