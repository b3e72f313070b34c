#pragma once
// What clips make of a figure's parts at one moment. An animator adds up what plays, then shows it: relative
// to the authored rest of each part, which comes back when nothing changes it any more.

#include <vector>

#include "engine/motion/Clips.h"
#include "engine/scene/Object.h"

namespace engine {

class Box;
struct Picture;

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
        Ref<Box> box;  // an element of the interface is moved by its offset
        Vec2 position, scale;
        float angle = 0;
        bool shown = true;
        Ref<Component> pictured;
        const Picture** picture = nullptr;
        const Picture* pictureAtRest = nullptr;
        float values[Clips::FirstField];
        uint16_t changes = 0, changed = 0;  // channels, as bits: now, and when it was last shown
        void Clear();
    };
    // A number in a component: a colour's red, an opacity, any field. What others set meanwhile is its rest
    // from then on, so that a poisoned monster stays green after a flash.
    struct Number {
        Ref<Component> component;
        void* at;
        const Type* type;
        uint16_t part, channel;
        float atRest = 0, shown = 0;
        bool changed = false;
    };
    struct Field {
        float value = 0;
        bool changes = false;
    };

    void BindNumbers(uint16_t part, uint16_t channel);
    void ShowPart(Part& part);
    void ShowNumber(Number& number);

    const Clips* clips = nullptr;
    std::vector<Part> parts;
    std::vector<Field> fields;
    std::vector<Number> numbers;
};

}  // namespace engine
