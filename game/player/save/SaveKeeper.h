#pragma once
// Holds the save that is played and brings it to the disk: its text is made on the main loop, where nobody
// changes it meanwhile; compressing and writing happen elsewhere. DataManager is its face.

#include <cstdint>
#include <limits>
#include <memory>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/scene/World.h"
#include "game/Game.h"
#include "game/player/save/Session.h"

namespace game {

struct DataManager;
class SaveFile;

class SaveKeeper : public Module {
  public:
    explicit SaveKeeper(World& world);
    ~SaveKeeper() override;
    static SaveKeeper& Current() { return World::Current().Get<SaveKeeper>(); }

    std::unique_ptr<DataManager> root;
    Session session;
    DataManager* repaired = nullptr;  // before it is played; its records ask for the save all the same
    std::unique_ptr<Referable> life;  // of the root, for those who may ask for it after it has gone
    const std::shared_ptr<SaveFile> file;
    bool continuousSave = true;
    Event<> onFailed;

    void MarkChanged(bool saveAnyway = false);
    void Save();  // in the background, before whatever is written there later
    bool SaveNow();
    bool IsSaveDue() const { return changes != savedChanges; }

    // While somebody else has the screen, a shop, an ad or a sign-in, leaving the game saves nothing: what
    // had changed before is on the disk by then.
    //
    //     const Hold saving = SaveKeeper::Current().HoldSaving();
    //     const bool watched = co_await ads.ShowRewarded();
    Hold HoldSaving();
    bool IsHeld() const { return static_cast<bool>(held); }

  private:
    void WriteTo(std::string& json);
    void Written(bool successfully, uint64_t withChanges);

    World& world;
    uint64_t changes = 0, savedChanges = 0;  // counted, so that a change made during a write stays due
    uint64_t lastNumber = 0;                 // of the saves begun
    double lastSaveTime = -std::numeric_limits<double>::infinity();  // in real time
    std::string spare;  // the memory of the last text, for the next one
    Holds held;
    bool isAsked = false;  // for a save, at the end of the first frame that may have one
};

}  // namespace game
