/*
 * Fills the layers of a sky from a table of backgrounds. Each layer is looked up by its name, its
 * pictures are dealt out to the image views of that layer, and one picture goes to the middle.
 * Both ways to call Show end in the one that takes a style, and with isFar set each picture is
 * first swapped for its smaller counterpart, if there is one.
 */
#include "game/ui/menu/battle/SkyWindow.h"

#include "engine/draw/pictures/AtlasFile.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/waves/StyleBackGround.h"

namespace game {

DESCRIBE(SkyWindow) { AUTHORED(isFar, air, moon, landmark, far, islands, near); }

const Picture* SkyWindow::FromAfar(const Picture* near) {
    if (!near) return nullptr;
    std::string name = near->name;
    // The prefix goes right behind the last slash, so "a/b" is looked up as "a/", the prefix, then
    // "b". In a name without a slash, npos + 1 wraps round to 0 and the prefix lands in front.
    const Picture* far = Pictures::Get().Find(name.insert(name.rfind('/') + 1, AtlasFile::far));
    return far ? far : near;
}

void SkyWindow::Show(std::string_view sky, const Picture* inTheMiddle) {
    Show(Table<StyleBackGround>("backgrounds/" + std::string(sky)), inTheMiddle);
}

void SkyWindow::Show(const StyleBackGround& style, const Picture* inTheMiddle) {
    const auto of = [&](const char* layer) {
        const auto found = style.layers.find(layer);
        return found == style.layers.end() ? std::vector<const Picture*>() : found->second;
    };
    const auto seen = [this](const Picture* picture) { return isFar ? FromAfar(picture) : picture; };
    const auto hang = [&seen](const std::vector<const Picture*>& pictures,
                              const std::vector<Ref<ImageView>>& places) {
        // Too few pictures repeat: two of them in three places come as 0, 1, 0. An empty layer
        // passes null to each place, and the remainder is never taken of zero.
        for (size_t i = 0; i < places.size(); ++i)
            places[i]->Show(pictures.empty() ? nullptr : seen(pictures[i % pictures.size()]));
    };
    hang(of("sky"), {air});
    hang(of("moon"), {moon});
    hang(of("far clouds"), far);
    hang(of("near clouds"), near);
    auto islandsOfSky = of("islands");
    if (!inTheMiddle && !islandsOfSky.empty()) inTheMiddle = islandsOfSky.back();
    // Erases from a copy, so the style keeps its list. The middle has to be chosen before this, or
    // the last island would hang twice.
    std::erase(islandsOfSky, inTheMiddle);  // it is there once
    hang(islandsOfSky, islands);
    landmark->Show(seen(inTheMiddle));
}

}  // namespace game
