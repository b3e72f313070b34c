#include "tools/bake/Drawing.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <cstring>
#include <memory>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

#include "tools/bake/Paints.h"

namespace bake {

using engine::Image;
using engine::Rect;
using engine::Vec2;

namespace {

template <auto Release>
struct Releaser {
    template <class T>
    void operator()(T* what) const {
        Release(what);
    }
};

Image Render(const std::string& svg, Vec2 size, double zoom) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, Releaser<g_object_unref>> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
    const auto check = [&](bool good) {
        if (good) return;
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
    cairo_surface_flush(surface.get());
    const uint8_t* from = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            uint32_t argb;
            std::memcpy(&argb, from + y * stride + x * 4, 4);
            uint8_t* pixel = image.At(x, y);
            pixel[0] = argb >> 16, pixel[1] = argb >> 8, pixel[2] = argb, pixel[3] = argb >> 24;
        }
    return image;
}

struct Trimmed {
    Image image;
    int x = 0, y = 0;  // its upper left corner in the whole one
};

Trimmed Trim(const Image& whole) {
    int left = whole.width, right = -1, top = whole.height, bottom = -1;
    for (int y = 0; y < whole.height; ++y)
        for (int x = 0; x < whole.width; ++x)
            if (whole.At(x, y)[3] > 1)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
                bottom = std::max(bottom, y);
    if (right < 0) return {};
    Trimmed result{Image(right - left + 1, bottom - top + 1), left, top};
    for (int y = 0; y < result.image.height; ++y)
        std::memcpy(result.image.At(0, y), whole.At(left, top + y),
                    static_cast<size_t>(result.image.width) * 4);
    return result;
}

struct Source {
    pugi::xml_document document;
    pugi::xml_node root;
    Vec2 size;
    std::string element;
    double texels = 2;

    explicit Source(const std::string& svg) {
        const pugi::xml_parse_result parsed = document.load_string(svg.c_str());
        if (!parsed) throw std::runtime_error(std::string("is no XML: ") + parsed.description());
        root = document.document_element();
        float x, y;
        if (std::sscanf(root.attribute("viewBox").value(), "%f %f %f %f", &x, &y, &size.x, &size.y) != 4 ||
            size.x <= 0 || size.y <= 0 || size.x > 4096 || size.y > 4096)
            throw std::runtime_error("needs a viewBox, such as \"0 0 200 160\"");
        element = root.attribute("data-el").as_string("fire");
        texels = root.attribute("data-texels").as_double(2);
    }
    std::string Text(std::string_view el) const {
        std::ostringstream out;
        document.save(out, "", pugi::format_raw | pugi::format_no_declaration);
        std::string text = out.str();
        const size_t start = text.find('>', text.find("<svg")) + 1;
        return text.insert(start, DefinitionsFor(text, el));
    }
};

// A part and its group in the document.
struct Part {
    std::string name;
    pugi::xml_node group;
    int parent = -1;
    Vec2 pivot;
    bool hidden = false;
};

class Cutter {
  public:
    Cutter(std::string_view drawingName, const std::string& svg)
        : name(drawingName), stem(name.substr(name.rfind('/') + 1) + "."), source(svg) {
        Find(source.root, -1);
        const char* slice = source.root.attribute("data-slice").value();
        if (*slice &&
            std::sscanf(slice, "%f,%f,%f,%f", &border.left, &border.top, &border.right, &border.bottom) != 4)
            throw std::runtime_error("data-slice needs four widths: left,top,right,bottom");
    }

    Baked Run() {
        Baked baked;
        std::vector<std::string> elements{source.element};
        std::istringstream also(source.root.attribute("data-also").value());
        for (std::string other; also >> other;)
            if (other != source.element) elements.push_back(other);
        for (const std::string& element : elements) {
            const std::string path = name + (element == source.element ? "" : "@" + element);
            ShowAll();
            baked.cuts.push_back(CutOut(path, element, source.size / 2));
            if (parts.empty()) continue;
            engine::FigureEntry figure{path, {}};
            for (size_t i = 0; i < parts.size(); ++i) {
                const Part& part = parts[i];
                ShowOnly(i);
                baked.cuts.push_back(CutOut(path + "/" + part.name, element, part.pivot));
                const Vec2 from =
                    part.parent < 0 ? source.size / 2 : parts[static_cast<size_t>(part.parent)].pivot;
                figure.parts.push_back({part.name,
                                        part.parent < 0 ? "" : parts[static_cast<size_t>(part.parent)].name,
                                        {part.pivot.x - from.x, from.y - part.pivot.y},
                                        part.hidden});
            }
            baked.figures.push_back(std::move(figure));
        }
        return baked;
    }

  private:
    void Find(pugi::xml_node node, int parent) {
        for (const pugi::xml_node child : node.children()) {
            if (std::string_view(child.name()) == "defs") continue;
            int here = parent;
            const std::string id = child.attribute("id").value();
            if (std::string_view(child.name()) == "g" && id.starts_with(stem)) {
                Part part{id.substr(stem.size()), child, parent, source.size / 2,
                          child.attribute("data-hidden").as_bool()};
                const char* pivot = child.attribute("data-pivot").value();
                if (*pivot && std::sscanf(pivot, "%f,%f", &part.pivot.x, &part.pivot.y) != 2)
                    throw std::runtime_error(id + ": data-pivot needs two numbers, such as \"84,48\"");
                here = static_cast<int>(parts.size());
                parts.push_back(std::move(part));
            }
            Find(child, here);
        }
    }

    static void Show(pugi::xml_node node, bool shown) {
        node.remove_attribute("display");
        if (!shown) node.append_attribute("display") = "none";
    }

    void ShowAll() {
        ShowEverythingIn(source.root);
        for (const Part& part : parts) Show(part.group, !part.hidden);
    }

    void ShowEverythingIn(pugi::xml_node node) {
        for (const pugi::xml_node child : node.children())
            if (child.type() == pugi::node_element && std::string_view(child.name()) != "defs") {
                Show(child, true);
                ShowEverythingIn(child);
            }
    }

    // The part alone: everything beside it and beside what it lies in is hidden, and so are the parts cut out
    // of it.
    void ShowOnly(size_t index) {
        ShowEverythingIn(source.root);
        for (pugi::xml_node node = parts[index].group; node != source.root; node = node.parent())
            for (const pugi::xml_node sibling : node.parent().children())
                if (sibling != node && sibling.type() == pugi::node_element &&
                    std::string_view(sibling.name()) != "defs")
                    Show(sibling, false);
        for (const Part& part : parts)
            if (part.parent == static_cast<int>(index)) Show(part.group, false);
    }

    Cut CutOut(const std::string& path, const std::string& element, Vec2 pivot) {
        Trimmed trimmed = Trim(Render(source.Text(element), source.size, source.texels));
        const float unit = static_cast<float>(1 / source.texels);
        Cut cut;
        cut.entry.name = path;
        cut.entry.size = source.size;
        const Vec2 upperLeft = Vec2(static_cast<float>(trimmed.x), static_cast<float>(trimmed.y)) * unit;
        const Vec2 size =
            Vec2(static_cast<float>(trimmed.image.width), static_cast<float>(trimmed.image.height)) * unit;
        cut.entry.frame = {{upperLeft.x - pivot.x, pivot.y - upperLeft.y - size.y},
                           {upperLeft.x + size.x - pivot.x, pivot.y - upperLeft.y}};
        if (border != engine::Picture::Border() && path.find('/', name.size()) == path.npos) {
            // The widths are meant from the drawing's edges; the trimmed margin is no longer there.
            cut.entry.border = {std::max(0.0f, border.left - upperLeft.x),
                                std::max(0.0f, border.bottom - (source.size.y - upperLeft.y - size.y)),
                                std::max(0.0f, border.right - (source.size.x - upperLeft.x - size.x)),
                                std::max(0.0f, border.top - upperLeft.y)};
        }
        cut.image = std::move(trimmed.image);
        return cut;
    }

    std::string name, stem;
    Source source;
    std::vector<Part> parts;
    engine::Picture::Border border;
};

}  // namespace

Baked BakeDrawing(std::string_view name, const std::string& svg) { return Cutter(name, svg).Run(); }

Image DrawWhole(const std::string& svg, double zoom, std::string_view element) {
    Source source(svg);
    for (const auto& hidden : source.document.select_nodes("//g[@data-hidden]"))
        hidden.node().append_attribute("display") = "none";
    return Render(source.Text(element.empty() ? std::string_view(source.element) : element), source.size,
                  zoom);
}

}  // namespace bake
