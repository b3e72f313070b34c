#pragma once
// A look into any save, from the console's page "Save": the one that is played, where each value can be
// changed, a player's copy from the cloud, or a file that somebody has sent.

#include <memory>
#include <string>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

struct DataManager;

class DataManagerUI : public Module {
  public:
    explicit DataManagerUI(World&) {}
    static DataManagerUI& instance() { return World::Current().Get<DataManagerUI>(); }

    // Of any version: packed, made unreadable to the eye, or plain. False, with a line in the log, when it is
    // no save.
    bool Open(const std::string& path);
    void Show(std::shared_ptr<DataManager> save, std::string whose);
    const DataManager* Shown() const { return opened.get(); }  // null: the one that is played

    void Draw();

  private:
    void DrawCloud();

    const Referable life;  // asks for copies
    std::shared_ptr<DataManager> opened;
    std::string name, path, userId, filter;
};

}  // namespace game
