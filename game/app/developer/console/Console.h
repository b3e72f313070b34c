#pragma once
// The console of those who make the game: pages of switches and numbers over whatever runs, made for a thumb.
// Three fingers at once open and close it, so does F1; --console PAGE begins with it. It is part of no build
// for players. A page says so in its own file, and is drawn anew in each frame with Dear ImGui:
//
//     static const ConsolePage waves("Waves", [] { ImGui::Text("wave %d", director->indexWave); });

#include <memory>
#include <string>
#include <string_view>

#include "engine/ui/Graphic.h"
#include "game/Game.h"

struct ImGuiContext;

namespace engine {
class Texture;
}

namespace game {

struct ConsolePage {
    ConsolePage(const char* itsName, void (*itsDraw)());
    const char* name;
    void (*draw)();
};

class Console final : public Graphic {
    COMPONENT(Console, Graphic)

  public:
    static Console& Current();  // made when it is first asked for

    void Open(std::string_view page = {});  // none: the one that was open before
    void Close();
    bool IsOpen() const { return isOpen; }

    // How much of the screen it covers, from which end.
    enum class Side { Above, Below };
    void Place(float shareOfScreen, Side at = Side::Above) {
        share = shareOfScreen;
        side = at;
    }

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    enum class Thumb { Away, Undecided, Holds, Scrolls, Taps, TapEnds };

    void Fit();
    void FollowThumb();
    void ShowPages();
    float PixelsPerUnit() const;  // of the screen, for each design pixel
    void MakeLetters(float pixels);

    ImGuiContext* context = nullptr;
    std::shared_ptr<Texture> letters;
    float scale = 0;  // with which the letters were made
    bool isOpen = false;
    float share = 0.5f;
    Side side = Side::Above;
    bool wantsText = false;         // the keyboard is up
    std::string shown = "Options";  // a page

    Thumb thumb = Thumb::Away;
    Vec2 start, last;
    int held = 0;  // frames
    bool isTouched = false;
};

}  // namespace game
