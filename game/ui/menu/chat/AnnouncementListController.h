#pragma once
// What the makers of the game have to announce runs over the screen in one line, each message as often as it
// asks for, or for ever. Its template is ui/menu/chat/announcements.

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Box;
}

namespace game {

struct WSAnnouncement;

class AnnouncementListController final : public Component {
    COMPONENT(AnnouncementListController, Component)

  public:
    void OnStarted() override;
    void OnEnabled() override;

  private:
    void List(const std::vector<WSAnnouncement>& announcements);
    void Continue();
    Routine Scroll();
    void CountPass();

    struct Row {
        std::string id;
        int repeat;
        Ref<Object> text;
        bool IsOver() const { return repeat >= 1 && shown[id] >= repeat; }
    };
    static inline std::map<std::string, int> shown;  // how often, since the program began

    TemplateRef row;
    Ref<Object> view;    // seen while there is something to tell
    Ref<Box> strip;      // of all texts; it begins at the right edge
    float speed = 0.1f;  // design pixels a second
    std::vector<Row> rows;
};

}  // namespace game
