/*
 * Keeps the figures by name and builds objects from them: a root whose group draws everything as
 * one, and below it a child with a sprite for each part.
 */
#include "engine/draw/pictures/Figures.h"

#include <map>
#include <string>

#include "engine/draw/DrawGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"

namespace engine {

// The transparent comparison lets Find search with a string_view without making a string.
static std::map<std::string, FigureEntry, std::less<>>& All() {
    static std::map<std::string, FigureEntry, std::less<>> figures;
    return figures;
}

const FigureEntry* Figures::Find(std::string_view name) {
    Pictures::Get();  // which reads the atlas when it is first asked for
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

// A figure of the same name is replaced in place, so pointers from Find then show the new one.
void Figures::Set(FigureEntry figure) { All()[figure.name] = std::move(figure); }

std::unique_ptr<Object> Figures::Make(const FigureEntry& figure) {
    std::unique_ptr<Object> made = Object::Detached("figure");
    made->Add<DrawGroup>().together = true;
    // The empty name leads to the root, where parts without a parent hang. So does a parent that
    // is unknown or comes later in the list: parents must stand before their children.
    std::map<std::string_view, Object*> parts{{"", made.get()}};
    int order = 0;
    for (const FigureEntry::Part& part : figure.parts) {
        const auto above = parts.find(part.parent);
        Object& object = Object::Create(part.name, above == parts.end() ? made.get() : above->second);
        parts[part.name] = &object;
        object.SetLocalPosition(part.place * Picture::worldUnit);
        object.SetActive(!part.hidden);
        Sprite& sprite = object.Add<Sprite>();
        sprite.picture = Pictures::Get().Find(figure.name + "/" + part.name);
        // Counts 0, 1, 2 in the order of the list, so later parts lie on top within the group.
        sprite.order = order++;
    }
    return made;
}

}  // namespace engine
