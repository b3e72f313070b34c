/*
 * Turns the special traits of a map into lines of picture and text, and hides the whole list when
 * there are none or the map is null.
 */
#include "game/ui/menu/tower/UITrialList_Controller.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapIcons.h"

namespace game {

DESCRIBE(UITrialList_Controller) { AUTHORED(line); }

void UITrialList_Controller::Show(const MapInfo* map) {
    const auto special = map ? MapIcons::Instance().SpecialsOf(*map) : std::vector<MapIcons::Special>();
    while (lines.size() < special.size()) lines.emplace_back(&line->Create(&GetObject()));
    // Lines are kept for the next map: after one with three traits, a map with a single trait
    // switches two lines off.
    for (size_t i = 0; i < lines.size(); ++i) {
        lines[i]->SetActive(i < special.size());
        if (i >= special.size()) continue;
        lines[i]->FindChild("icon")->Get<ImageView>().Show(special[i].picture);
        lines[i]->FindChild("text")->Get<Label>().SetText(special[i].description);
    }
    GetObject().SetActive(!special.empty());
}

}  // namespace game
