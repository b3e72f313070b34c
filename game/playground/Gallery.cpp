// Shows each part of the engine on one screen, alive, so that a change can be judged by eye. Start it with
// --scene gallery.

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "engine/motion/PathFollower.h"
#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/Slider.h"
#include "game/Game.h"

namespace game {

class GalleryHost : public Component {
    COMPONENT(GalleryHost, Component)

  public:
    void OnStarted() override {
        // A ball for each of some eases, all on their way for the same time.
        constexpr std::pair<Ease, const char*> eases[] = {
            {Ease::Linear, "Linear"},   {Ease::OutQuad, "OutQuad"},       {Ease::InOutSine, "InOutSine"},
            {Ease::OutBack, "OutBack"}, {Ease::OutElastic, "OutElastic"}, {Ease::OutBounce, "OutBounce"},
        };
        float y = 0;
        for (const auto& [ease, name] : eases) {
            Object& lane = easeLane->Create(easing.Get());
            lane.Get<Box>().SetOffset({0, y -= 36});
            lane.FindBelow<Label>()->SetText(name);
            SlideTo(lane.FindDescendant("ball")->Get<Box>(), {210, 0}, 1.6f).Ease(ease).PingPong();
        }
        rows->Show(10'000, [](Object& row, size_t i) {
            row.FindBelow<Label>()->SetText(Format("Row {0:0000} of {1:N0}", i + 1, 10'000));
        });
        constexpr Vec2 loop[] = {{1.1f, 2.5f}, {1.8f, 2.8f}, {2.3f, 2.4f}, {1.7f, 2}};
        moth->Follow(loop);
        volume->changed.Add(this, [this](float value) { loudness->SetText(Format("{0:0}%", value * 100)); });
    }

  private:
    TemplateRef easeLane;
    Ref<Object> easing;
    Ref<RowList> rows;
    Ref<PathFollower> moth;
    Ref<Slider> volume;
    Ref<Label> loudness;
};
DESCRIBE(GalleryHost) { AUTHORED(easeLane, easing, rows, moth, volume, loudness); }

}  // namespace game
