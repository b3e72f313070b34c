#pragma once
// What clips make of a figure's parts at one moment. An animator adds up what plays, then shows it: relative
// to the authored rest of each part, which comes back when nothing changes it any more.

#include <vector>

#include "engine/motion/Clips.h"
#include "engine/scene/Object.h"

namespace engine {

class Pose {
  public:
    // Finds the parts below an object, and remembers how they rest.
    void Bind(Object& figure, const Clips& clips);
    const Clips* Bound() const { return clips; }

    void Add(const Clips::Strand& strand, float time, float weight = 1);
    void Show();  // what was added since the last time
    void Rest();  // shows nothing

  private:
    struct Part {
        Ref<Object> object;
        Vec2 position, scale;
        float angle = 0;
        bool shown = true;
        float values[Clips::FirstField];
        uint16_t changes = 0, changed = 0;  // channels, as bits: now, and when it was last shown
        void Clear();
    };
    // A component with a colour; the colours of a part reach all that is below it. What others paint
    // meanwhile is its rest from then on.
    struct Paint {
        Ref<Component> component;
        Color* tint = nullptr;
        float* flash = nullptr;
        Color tintAtRest, shownTint;
        float flashAtRest = 0, shownFlash = 0;
        std::vector<uint16_t> parts;  // it, and those above it
        bool changed = false;
    };
    struct Number {
        Ref<Component> component;
        void* at = nullptr;
        const Type* type = nullptr;
        float atRest = 0, value = 0, shown = 0;
        bool changes = false, changed = false;
    };

    void BindPaints(Object& object, std::vector<uint16_t> parts);
    void ShowPlace(Part& part);
    void ShowPaint(Paint& paint);
    void ShowNumber(Number& number);

    const Clips* clips = nullptr;
    std::vector<Part> parts;
    std::vector<Paint> paints;
    std::vector<Number> numbers;
    bool painted = false;
};

}  // namespace engine
