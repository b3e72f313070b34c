/*
 * Turns the text of an SVG drawing into trimmed pictures with their places, and lists how a
 * figure's parts hang together. Source parses the text, PartsOf finds the groups that are parts,
 * Hide switches off what a picture must not show, and CutOut renders and trims what is left.
 * Hiding changes the Source's document for good, so each part starts from a Source parsed anew.
 * What is rendered is the text that Source::Text writes, with the shared paints put in for one
 * element.
 */
#include "tools/bake/Drawing.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

#include "tools/bake/Paints.h"

namespace bake {

using engine::Image;
using engine::Vec2;

namespace {

// Makes a C release function the deleter of a unique_ptr, so that an exception in Render leaks
// neither handle nor surface.
template <auto Release>
struct Releaser {
    template <class T>
    void operator()(T* what) const {
        Release(what);
    }
};

Image Render(const std::string& svg, Vec2 size, float zoom) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, Releaser<g_object_unref>> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    const auto check = [&](bool good) {
        if (good) return;
        // Copied before g_clear_error frees the text that it comes from.
        const std::string message = error ? error->message : "unknown mistake";
        g_clear_error(&error);
        throw std::runtime_error("can't be drawn: " + message);
    };
    check(handle != nullptr);
    Image image(static_cast<int>(std::ceil(size.x * zoom)), static_cast<int>(std::ceil(size.y * zoom)));
    const std::unique_ptr<cairo_surface_t, Releaser<cairo_surface_destroy>> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, image.width, image.height));
    const std::unique_ptr<cairo_t, Releaser<cairo_destroy>> cairo(cairo_create(surface.get()));
    const RsvgRectangle area{0, 0, size.x * zoom, size.y * zoom};
    check(rsvg_handle_render_document(handle.get(), cairo.get(), &area, &error));
    // Cairo wants a flush before its pixels are read directly.
    cairo_surface_flush(surface.get());
    const uint8_t* from = cairo_image_surface_get_data(surface.get());
    // A row may be longer than width * 4 bytes, so rows are found by the stride.
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            uint32_t argb;
            // Cairo keeps a pixel as one 32-bit word in the machine's own byte order, alpha on
            // top. Shifting the word gives R, G, B, A on any machine; the colours stay
            // premultiplied by alpha.
            std::memcpy(&argb, from + y * stride + x * 4, 4);
            uint8_t* pixel = image.At(x, y);
            pixel[0] = argb >> 16, pixel[1] = argb >> 8, pixel[2] = argb, pixel[3] = argb >> 24;
        }
    return image;
}

// Right and bottom lie one past the last texel, so a width is right - left and a box of zeros is
// empty.
struct Box {
    int left = 0, top = 0, right = 0, bottom = 0;
};

// What there is to see, and a texel of nothing around it, so that a turned sprite has smooth edges; empty for
// an empty image.
Box SeenIn(const Image& image) {
    // Starts inside out, so that the first texel seen sets all four sides. An alpha of 1 counts as
    // nothing. In an image 10 wide with texels seen from 3 to 5, the sides become 3 and 6, and
    // with the margin 2 and 7.
    Box seen{image.width, image.height, 0, 0};
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x)
            if (image.At(x, y)[3] > 1)
                seen = {std::min(seen.left, x), std::min(seen.top, y), std::max(seen.right, x + 1),
                        std::max(seen.bottom, y + 1)};
    // Any texel seen makes right at least 1, so 0 means that there was none.
    if (seen.right == 0) return {};
    return {std::max(seen.left - 1, 0), std::max(seen.top - 1, 0), std::min(seen.right + 1, image.width),
            std::min(seen.bottom + 1, image.height)};
}

// Copies row by row, four bytes a texel. The box must lie within the image, as those of SeenIn do.
Image PartOf(const Image& image, const Box& box) {
    Image part(box.right - box.left, box.bottom - box.top);
    for (int y = 0; y < part.height; ++y)
        std::copy_n(image.At(box.left, box.top + y), static_cast<size_t>(part.width) * 4, part.At(0, y));
    return part;
}

// Numbers such as "84,48" in an attribute; false when it is missing.
template <class... Number>
bool ReadNumbers(pugi::xml_node node, const char* attribute, const char* example, Number&... numbers) {
    const std::string text = node.attribute(attribute).value();
    // The numbers keep what they held, so callers can set a default first.
    if (text.empty()) return false;
    std::istringstream in(text);
    const auto read = [&](auto& number) {
        const bool good = static_cast<bool>(in >> number);
        // One comma may follow directly after a number, and blanks may stand before the next:
        // "84,48" and "84 48" both pass.
        if (good && !in.eof() && in.peek() == ',') in.get();
        return good;
    };
    // The text must end with the last number. For two numbers "84" is too few, and "84,48,1"
    // leaves something over; both throw.
    if (!(read(numbers) && ...) || !in.eof())
        throw std::runtime_error(std::string(attribute) + "=\"" + text + "\": expected numbers such as \"" +
                                 example + "\"");
    return true;
}

// To how many texels a unit is cut: few for what is large and soft.
void ReadTexels(pugi::xml_node node, float& texels) {
    // Without the attribute `texels` stays as it is: 2 for a drawing, and the drawing's own value
    // for a part.
    if (ReadNumbers(node, "data-texels", "1", texels) && (texels < 0.1f || texels > 4))
        throw std::runtime_error("data-texels: a unit is 0.1 to 4 texels wide");
}

// A drawing parsed into a document of its own. The nodes that PartsOf hands out point into it and
// are good only while it lives.
struct Source {
    pugi::xml_document document;
    pugi::xml_node root;
    Vec2 size;
    std::vector<std::string> elements;  // its own first
    float texels = 2;

    explicit Source(const std::string& svg) {
        const pugi::xml_parse_result parsed = document.load_string(svg.c_str());
        if (!parsed) throw std::runtime_error(std::string("is no XML: ") + parsed.description());
        root = document.document_element();
        Vec2 corner;
        constexpr float most = 4096;
        // The corner has to be 0,0 because CutOut and the pivots measure from there without an
        // offset.
        if (!ReadNumbers(root, "viewBox", "0 0 200 160", corner.x, corner.y, size.x, size.y) ||
            corner != Vec2() || size.x <= 0 || size.y <= 0 || size.x > most || size.y > most)
            throw std::runtime_error("needs a viewBox such as \"0 0 200 160\"");
        ReadTexels(root, texels);
        // The first element gets the picture with the plain name. One named again in data-also is
        // left out, so no look is baked twice.
        elements = {root.attribute("data-el").as_string("fire")};
        std::istringstream also(root.attribute("data-also").value());
        for (std::string element; also >> element;)
            if (!std::ranges::count(elements, element)) elements.push_back(element);
    }
    // Writes the document as it stands now, hidden groups included, and puts the definitions right
    // after the opening svg tag. Even an empty root is written with a separate closing tag;
    // otherwise the definitions would land behind the root.
    std::string Text(std::string_view element) const {
        std::ostringstream out;
        document.save(out, "",
                      pugi::format_raw | pugi::format_no_declaration | pugi::format_no_empty_element_tags);
        std::string text = out.str();
        const size_t start = text.find('>', text.find("<svg")) + 1;
        return text.insert(start, DefinitionsFor(text, element));
    }
};

void Hide(pugi::xml_node node) {
    if (node.type() != pugi::node_element || std::string_view(node.name()) == "defs") return;
    // An old value goes first, since appending alone would leave two attributes of the same name.
    node.remove_attribute("display");
    node.append_attribute("display") = "none";
}

// A part and its group in the document.
struct Part {
    std::string name;
    // Refers to the document of the Source that PartsOf was given; hiding it changes that Source.
    pugi::xml_node group;
    int parent;  // its number, -1 for none
    // In units of the drawing, from its upper left corner, y down.
    Vec2 pivot;
    bool hidden;
};

// Named groups with a pivot are parts. In a drawing that has any, so are its other outermost named groups,
// about its middle: otherwise they would be seen nowhere.
std::vector<Part> PartsOf(const Source& source, const std::string& stem) {
    std::vector<Part> parts;
    // One pivot anywhere makes the drawing a figure; without any, the list stays empty and the
    // drawing is a plain picture.
    const bool isFigure = !source.root.select_node(".//g[@data-pivot]").node().empty();
    // Goes through the tree in document order, so a parent stands in the list before its parts.
    // `here` is the nearest part around the children: a group that is no part hands on its own
    // parent.
    const auto find = [&](auto& self, pugi::xml_node node, int parent) -> void {
        for (const pugi::xml_node child : node.children()) {
            if (std::string_view(child.name()) == "defs") continue;
            const std::string id = child.attribute("id").value();
            Vec2 pivot;
            int here = parent;
            const bool named = std::string_view(child.name()) == "g" && id.starts_with(stem + ".");
            const bool turns = named && ReadNumbers(child, "data-pivot", "84,48", pivot.x, pivot.y);
            if (!turns) pivot = source.size / 2;
            // A named group without a pivot becomes a part only when no part encloses it; further
            // in, it stays in the picture of the part around it.
            if (turns || (isFigure && named && parent < 0)) {
                here = static_cast<int>(parts.size());
                // For the stem "bee" the group "bee.wing" becomes the part "wing".
                parts.push_back({id.substr(stem.size() + 1), child, parent, pivot,
                                 child.attribute("data-hidden").as_bool()});
            }
            self(self, child, here);
        }
    };
    find(find, source.root, -1);
    return parts;
}

// Leaves nothing to see but one part, without those that are cut out of it.
void ShowOnly(const std::vector<Part>& parts, size_t shown) {
    // Climbs from the group to the root and hides the siblings on each level. The groups above
    // stay, since their transforms still apply to what is shown.
    for (pugi::xml_node node = parts[shown].group; node.parent(); node = node.parent())
        for (const pugi::xml_node sibling : node.parent().children())
            if (sibling != node) Hide(sibling);
    // Direct parts are enough: those further in vanish with them.
    for (const Part& part : parts)
        if (part.parent == static_cast<int>(shown)) Hide(part.group);
}

void HidePoses(const std::vector<Part>& parts) {
    for (const Part& part : parts)
        if (part.hidden) Hide(part.group);
}

// What is left to see of the drawing, about `pivot`.
Cut CutOut(const Source& source, const std::string& name, const std::string& element, Vec2 pivot,
           float texels) {
    const Image whole = Render(source.Text(element), source.size, texels);
    engine::Picture::Border border;
    const bool isSliced = ReadNumbers(source.root, "data-slice", "48,48,48,48", border.left, border.top,
                                      border.right, border.bottom);
    // Stretched ones keep their margins, so that all that lie in a box of the same size fill it alike.
    const Box box = isSliced ? Box{0, 0, whole.width, whole.height} : SeenIn(whole);
    // From texels, y down, to units about the pivot, y up. With 2 texels a unit and the pivot
    // 84,48 the texel 100,60 is at 50,30 in the drawing and becomes -34,18.
    const auto place = [&](int x, int y) {
        return Vec2(static_cast<float>(x) / texels - pivot.x, pivot.y - static_cast<float>(y) / texels);
    };
    Cut cut;
    cut.entry.name = name;
    cut.entry.size = source.size;
    // Lower left corner first, then the upper right, since y now points up. When nothing is seen,
    // both are the same point and the image is empty.
    cut.entry.frame = {place(box.left, box.bottom), place(box.right, box.top)};
    cut.entry.border = border;
    cut.image = PartOf(whole, box);
    return cut;
}

}  // namespace

// Figures are put together again from their parts, so what is in none of them would be missing there.
static void CheckParts(const std::string& svg, const std::string& stem) {
    // Hiding all parts would spoil the caller's document, so this one is parsed for the check
    // alone.
    const Source source(svg);
    const std::vector<Part> parts = PartsOf(source, stem);
    for (const Part& part : parts) Hide(part.group);
    // One texel a unit is enough to tell whether anything is left to see.
    if (!parts.empty() && SeenIn(Render(source.Text(source.elements[0]), source.size, 1)).right > 0)
        throw std::runtime_error("something lies outside of its parts: put it into a group such as <g id=\"" +
                                 stem + ".halo\" data-pivot=\"84,48\">");
}

// Bakes the whole drawing once for each element, then each part once for each element. `looks` and
// the elements run in the same order, so an index means the same element in both.
std::vector<Baked> BakeDrawing(const std::string& name, const std::string& svg) {
    const std::string stem = name.substr(name.rfind('/') + 1);
    const Source whole(svg);
    const std::vector<Part> parts = PartsOf(whole, stem);
    // Hides the poses in the pictures of the whole only. They are still baked as parts, from other
    // Sources below.
    HidePoses(parts);
    CheckParts(svg, stem);
    // Menus show figures whole, and large ones small.
    constexpr float large = 256;
    const bool isLargeFigure = !parts.empty() && std::max(whole.size.x, whole.size.y) > large;
    const float texels = isLargeFigure ? whole.texels / 2 : whole.texels;

    std::vector<Baked> looks;
    for (const std::string& element : whole.elements) {
        // For a second element "wood", "monsters/bee" is followed by "monsters/bee@wood".
        const std::string path = name + (looks.empty() ? "" : "@" + element);
        looks.push_back({CutOut(whole, path, element, whole.size / 2, texels), {}, {path, {}}});
    }
    for (size_t i = 0; i < parts.size(); ++i) {
        // ShowOnly can't be undone, so each part takes a new Source. The same text gives the same
        // list, so `i` means the same part in both.
        const Source source(svg);
        ShowOnly(PartsOf(source, stem), i);
        const Part& part = parts[i];
        float partTexels = source.texels;
        ReadTexels(part.group, partTexels);
        const Part* parent = part.parent < 0 ? nullptr : &parts[static_cast<size_t>(part.parent)];
        // Offsets run from the parent's pivot, or from the middle for an outermost part, y up:
        // from 84,48 to 100,40 is 16,8.
        const Vec2 from = parent ? parent->pivot : whole.size / 2;
        // Only the paints differ between elements, so one Source with its hidden groups serves all
        // looks.
        for (size_t look = 0; look < looks.size(); ++look) {
            engine::FigureEntry& figure = looks[look].figure;
            looks[look].parts.push_back(
                CutOut(source, figure.name + "/" + part.name, whole.elements[look], part.pivot, partTexels));
            figure.parts.push_back({part.name,
                                    parent ? parent->name : "",
                                    {part.pivot.x - from.x, from.y - part.pivot.y},
                                    part.hidden});
        }
    }
    return looks;
}

std::string LooksOf(const std::string& svg) {
    const Source source(svg);
    std::string looks;
    // Uses the text with its definitions filled in, so a changed shared paint or filter changes
    // the result even when the drawing stays the same.
    for (const std::string& element : source.elements) looks += source.Text(element);
    return looks;
}

Image DrawWhole(const std::string& name, const std::string& svg, float zoom, std::string_view element) {
    const Source source(svg);
    // The list is dropped at once, but its nodes belong to `source`, which keeps them hidden.
    HidePoses(PartsOf(source, name.substr(name.rfind('/') + 1)));
    // An empty element stands for the drawing's first; another needn't be among those that it
    // lists.
    return Render(source.Text(element.empty() ? source.elements[0] : element), source.size, zoom);
}

}  // namespace bake
