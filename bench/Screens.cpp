// Interfaces: all of a screen laid out anew, and a long list that is scrolled.

#include <memory>

#include "bench/Bench.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"

namespace bench {

using namespace engine;

// Seven objects, of which three have a label, in the order title, more, price. The benches below
// count on both: 60 rows make the 420 elements of the note, and the title is the first label of
// each row.
static constexpr const char* row = R"(
<object name="row"><Box anchors="fill top" size="0,90"/><Row spacing="8" padding="10"/>
  <object name="icon"><Box/><LayoutItem preferred="70,70"/><ImageView picture="white"/></object>
  <object name="words"><Box/><LayoutItem flexible="1,0"/><Column/>
    <object name="title"><Box/><Label text="A bee with a lantern" size="30"/></object>
    <object name="more"><Box/><Label text="Level 12, and hungry" size="20"/></object>
  </object>
  <object name="buy"><Box/><Row padding="12"/><ImageView picture="white"/><Button/>
    <object name="price"><Box/><Label text="1,234" size="26"/></object>
  </object>
</object>)";

BENCH(screen, "interface laid out anew", [](std::string& note) {
    const auto world = std::make_shared<World>();
    const Template& rowOf = Template::Define("bench/row", row);
    // The list belongs to the world, so the lambda that keeps this reference must hold the world
    // too.
    Object& list = Template::Define("bench/screen", R"(
<object name="screen"><Canvas/><Box/>
  <object name="list"><Box anchors="fill" size="-40,-40"/><Column spacing="4" stretchAcross="true"/></object>
</object>)")
                       .Create()
                       .Child(0);
    for (int i = 0; i < 60; ++i) rowOf.Create(&list);
    note = "60 rows, 420 elements";
    return [world, &list, labels = std::vector<Label*>(), frame = 0]() mutable {
        // Gathered in the first frame only. The pointers stay good because no row is added or
        // removed later.
        if (labels.empty()) list.ForEachBelow<Label>([&](Label& label) { labels.push_back(&label); });
        ++frame;
        // Steps of three reach the titles alone. Odd frames set the short text and even ones the
        // long, so every frame brings a real change of width.
        for (size_t i = 0; i < labels.size(); i += 3)
            labels[i]->SetText(frame % 2 ? "A moth" : "A bee with a lantern");
        // Every box is marked as changed, so the layout can't keep the parts whose text stayed the
        // same. It is then done at once, without a frame of the world, and so nothing else is in
        // the time.
        list.ForEachBelow<Box>([](Box& box) { box.Changed(); });
        Interface::LayOutNow(list.Get<Box>());
    };
});

BENCH(scrolling, "list of 10,000 rows, scrolled", [](std::string&) {
    const auto world = std::make_shared<World>();
    // The list below names its row "bench/row", so that template is defined before the list is
    // created.
    Template::Define("bench/row", row);
    Object& view = Template::Define("bench/list", R"(
<object name="screen"><Canvas/><Box/>
  <object name="view"><Box size="700,1200"/><ScrollView/>
    <object name="content"><Box anchors="fill top" pivot="0.5,1" size="0,0"/><RowList row="bench/row"/></object>
  </object>
</object>)")
                       .Create()
                       .Child(0);
    // The callback gets a row and its index and writes into the first label it finds, the title.
    // Index 1234 reads "Number 1,234".
    view.Child(0).Get<RowList>().Show(10'000, [](Object& shown, size_t i) {
        shown.FindBelow<Label>()->SetText(Format("Number {0:N0}", i));
    });
    return [world, &list = view.Get<ScrollView>()] {
        // A row is 90 high, so 45 is half a row: about every second frame brings a new one into
        // view.
        list.Scroll(list.Scrolled() + Vec2(0, 45));
        world->Frame();
    };
});

}  // namespace bench
