/*
 * Turns the single path in a pet's table into a model for each pairing of element and star.
 * Drawing and template are loaded once and shared by them all; regalia and size come from the
 * petModels table.
 */
#include "game/catalogue/pets/PetModels.h"

#include "game/core/Table.h"

namespace game {

// What all pets wear.
struct PetWear {
    struct Star {
        TemplateRef regalia;
        float size = 1;
        FIELDS(Star, regalia, size)
    };
    std::vector<Star> stars;
    FIELDS(PetWear, stars)
};
static const TablesAt<PetWear> wear("petModels");

}  // namespace game

bool engine::ValueText<game::PetModels>::FromText(game::PetModels& models, std::string_view path) {
    const Picture* drawn = nullptr;
    if (!ValueText<const Picture*>::FromText(drawn, path)) return false;
    models.path = path;
    // Without this, reading into the same object again would append a second set of stars behind
    // the first.
    models.each.clear();
    const TemplateRef prefab = Template::Load(path);  // food has none: it never flies
    using game::Element;
    // Six stars make 4 * 6 = 24 models; At() gives null for an element that is not in this list.
    for (const Element element : {Element::unknown, Element::fire, Element::wood, Element::water})
        for (const auto& star : game::Table<game::PetWear>("petModels").stars)
            models.each[element].push_back({.modelSprite = drawn,
                                            .prefab = prefab,
                                            .regalia = star.regalia,
                                            .colours = element,
                                            .size = star.size});
    return true;
}
