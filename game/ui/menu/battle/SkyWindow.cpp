#include "game/ui/menu/battle/SkyWindow.h"

#include "engine/ui/ImageView.h"
#include "game/combat/sky/StyleBackGround.h"

namespace game {

DESCRIBE(SkyWindow) { AUTHORED(air, moon, landmark, far, islands, near); }

void SkyWindow::Show(std::string_view sky, const Picture* inTheMiddle) {
    Show(Table<StyleBackGround>("backgrounds/" + std::string(sky)), inTheMiddle);
}

void SkyWindow::Show(const StyleBackGround& style, const Picture* inTheMiddle) {
    const auto hang = [&](const char* layer, const std::vector<Ref<ImageView>>& places) {
        const auto found = style.layers.find(layer);
        for (size_t i = 0; i < places.size(); ++i) {
            const bool isThere = found != style.layers.end() && !found->second.empty();
            places[i]->Show(isThere ? found->second[i % found->second.size()] : nullptr);
        }
    };
    hang("sky", {air});
    hang("moon", {moon});
    hang("far clouds", far);
    hang("islands", islands);
    hang("near clouds", near);
    if (!inTheMiddle)
        if (const auto own = style.layers.find("islands"); own != style.layers.end() && !own->second.empty())
            inTheMiddle = own->second.back();
    landmark->Show(inTheMiddle);
}

}  // namespace game
