#pragma once
// The copy of the save that a signed-in player has in the cloud: made from the settings, found again by the
// login on another device, or when the save of this one was lost. Failures tell the player why by themselves.

#include <memory>
#include <string>

#include "engine/base/Request.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/core/Names.h"
#include "platform/CloudFiles.h"

namespace game {

struct DataManager;

class CloudSave : public Module {
  public:
    explicit CloudSave(World& ofWorld);
    static CloudSave& Current() { return World::Current().Get<CloudSave>(); }

    // True once the save lies in the cloud.
    Request<bool> Upload();

    struct Copy {
        int code = platform::CloudFiles::Failure;  // ObjectNotFound: there is none
        std::unique_ptr<DataManager> save;         // whoever asked decides whether it is played
    };
    // Of whoever is signed in with that service. Fails without a word where there is no cloud at all.
    Request<Copy> Download(LoginType from);

    // Signs in first. Null when there is no copy, or when it can't be had.
    Request<std::unique_ptr<DataManager>> Restore(LoginType from);

  private:
    Routine TakeUp(Answer<bool> isKept);
    Routine BringDown(LoginType from, Answer<Copy> answer);
    Routine BringBack(LoginType from, Answer<std::unique_ptr<DataManager>> answer);

    World& world;
    platform::CloudFiles& files;
};

}  // namespace game
