// The richest rows that a list of the menus has: cards with pictures, marks, stars and numbers.

#include <memory>

#include "bench/Bench.h"
#include "engine/scene/World.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/squads/TeamCard.h"

namespace bench {

using namespace engine;

// Shows 5,000 cards in five columns, which makes the 1,000 rows, and moves the list on by 45 in
// each frame before the world runs.
BENCH(cards, "1,000 rows of five pets, scrolled", [](std::string&) {
    const auto world = std::make_shared<World>();
    Object& view = Template::Define("bench/pets", R"(
<object name="screen"><Canvas/><Box/>
  <object name="view"><Box size="760,1200"/><ScrollView/><ClipArea/>
    <object name="content"><Box anchors="fill top" pivot="0.5,1" size="0,0"/><RowList row="ui/cards/team-card" columns="5"/></object>
  </object>
</object>)")
                       .Create()
                       .Child(0);
    view.Child(0).Get<RowList>().Show(5000, [pet = game::PetDetail()](Object& card, size_t i) mutable {
        // One pet is captured and filled anew for each card, so a field that varies has to be
        // written here for every index, or it would keep the value of the card before. Card 7 gets
        // type 2, level 8, evolution 2 and is new.
        pet.petType = game::PetType{1 + static_cast<int>(i % 3)};
        pet.level = 1 + static_cast<int>(i % 60);
        pet.levelEvolution = 1 + static_cast<int>(i % 6);
        pet.isNew = i % 7 == 0;
        card.Get<game::TeamCard>().SetData(pet);
    });
    return [world, &list = view.Get<ScrollView>()] {
        list.Scroll(list.Scrolled() + Vec2(0, 45));
        world->Frame();
    };
});

}  // namespace bench
