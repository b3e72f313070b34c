/*
 * Writes the SVG definitions that a drawing refers to but doesn't contain: gradients made from a
 * table of materials, light filters, blurs and shared shapes. DefinitionsFor collects the ids
 * mentioned in the drawing, looks each up in Library or has Paint make it, and follows the ids
 * mentioned in those definitions in turn. Library is built once and only read afterwards; the rest
 * is made anew for each call from constant tables.
 */
#include "tools/bake/Paints.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <map>
#include <stdexcept>
#include <vector>

namespace bake {

namespace {

// Light, base and shade run over a surface from its bright to its dark side; glow colours what
// fades out into nothing.
struct Material {
    const char *light, *base, *shade, *glow;
};
const std::map<std::string_view, Material> materials = {
    {"fire", {"#ffe28c", "#ff7f3a", "#c32a5c", "#ffab3d"}},
    {"wood", {"#e6f98a", "#5fcf6a", "#157a80", "#9cff6e"}},
    {"water", {"#b4f6ff", "#3aa9ff", "#3c45cf", "#54dcff"}},
    {"cream", {"#fffaf0", "#ffe6c8", "#c79ad0", "#fff0c8"}},
    {"cloud", {"#ffffff", "#dfe0ff", "#8d7fd8", "#e6e4ff"}},
    {"gold", {"#fff6b0", "#ffc23a", "#cf5a35", "#ffd964"}},
    {"plum", {"#a987ee", "#6a46bd", "#33206f", "#b58cff"}},
    {"night", {"#6a58c4", "#3d2f8c", "#1d1551", "#7f6cff"}},
    {"rose", {"#ffd3dc", "#ff6f9f", "#a82a82", "#ff77b4"}},
    {"bark", {"#f0b890", "#a8635a", "#532a5c", "#ffb98a"}},
    {"stone", {"#cfc6f2", "#8a7cc4", "#433584", "#b9aaff"}},
    {"ink", {"#5a3f9e", "#2c1b58", "#170d38", "#7a5ad0"}},
};
// Added to a violet sky an orange turns pink: additive sprites use these purer colours.
const std::map<std::string_view, const char*> purer = {
    {"fire", "#ffc400"}, {"wood", "#7dff0a"}, {"water", "#10b0ff"}, {"rose", "#ff1060"}};

// The shortest form of up to six digits, so .42 gives "0.42" and 2 gives "2", without trailing
// zeros.
std::string Number(double value) {
    char text[32];
    std::snprintf(text, sizeof text, "%g", value);
    return text;
}

// One stop of a gradient: its place from 0 to 1, and an opacity that is written only when it is
// below 1.
struct Stop {
    double at;
    const char* color;
    double opacity = 1;
};
template <size_t N>
std::string Stops(const Stop (&stops)[N]) {
    std::string out;
    for (const Stop& stop : stops) {
        out += "<stop offset=\"" + Number(stop.at) + "\" stop-color=\"" + stop.color + "\"";
        if (stop.opacity < 1) out += " stop-opacity=\"" + Number(stop.opacity) + "\"";
        out += "/>";
    }
    return out;
}

// The gradient with that name, MATERIAL-KIND, under an id; empty for none.
std::string Paint(const std::string& id, std::string_view name) {
    // The last dash splits the name: "fire-ball" is the material "fire" and the kind "ball".
    // Without a dash the whole name is looked up, and the next line turns it away.
    const size_t dash = name.rfind('-');
    const auto material = materials.find(name.substr(0, dash));
    if (dash == name.npos || material == materials.end()) return {};
    const std::string_view kind = name.substr(dash + 1);
    const auto [light, base, shade, glow] = material->second;
    // The ways are fractions of the painted shape's own box, which is SVG's default, so one
    // gradient fits shapes of any size.
    const auto linear = [&](const char* way, const std::string& stops) {
        return "<linearGradient id=\"" + id + "\" " + way + ">" + stops + "</linearGradient>";
    };
    const auto radial = [&](const char* way, const std::string& stops) {
        return "<radialGradient id=\"" + id + "\"" + way + ">" + stops + "</radialGradient>";
    };
    // Shared by "fall", "rise" and "side", which differ only in direction.
    const std::string fall = Stops({{0, light}, {.42, base}, {1, shade}});
    // The focus lies up and to the left of the centre, so the light spot sits off the middle as on
    // a lit ball.
    if (kind == "ball")
        return radial(" cx=\".5\" cy=\".5\" r=\".72\" fx=\".36\" fy=\".24\"",
                      Stops({{0, light}, {.5, base}, {1, shade}}));
    if (kind == "fall") return linear("x1=\".35\" y1=\"0\" x2=\".6\" y2=\"1\"", fall);
    if (kind == "rise") return linear("x1=\".5\" y1=\"1\" x2=\".5\" y2=\"0\"", fall);
    if (kind == "side") return linear("x1=\"0\" y1=\".5\" x2=\"1\" y2=\".5\"", fall);
    // Runs the other way round, from shade to light, and ends nearly white at the right.
    if (kind == "tip")
        return linear("x1=\"0\" y1=\".5\" x2=\"1\" y2=\".5\"",
                      Stops({{0, shade}, {.45, base}, {.85, light}, {1, "#fffef0"}}));
    if (kind == "deep")
        return linear("x1=\"0\" y1=\"0\" x2=\"0\" y2=\"1\"", Stops({{0, shade}, {.6, shade}, {1, base}}));
    if (kind == "fade")
        return linear("x1=\"0\" y1=\"0\" x2=\"0\" y2=\"1\"", Stops({{0, glow, .9}, {1, glow, 0}}));
    if (kind == "glow")
        return radial("", Stops({{0, light},
                                 {.16, glow, .8},
                                 {.36, glow, .38},
                                 {.6, glow, .14},
                                 {.8, glow, .04},
                                 {1, glow, 0}}));
    // Only "halo" and "shot" take the purer colour. A material without one falls back to its glow,
    // and the kinds above have used the glow itself.
    const auto pure = purer.find(material->first);
    const char* color = pure == purer.end() ? glow : pure->second;
    if (kind == "halo")
        return radial(
            "", Stops({{0, color}, {.3, color, .75}, {.55, color, .3}, {.78, color, .08}, {1, color, 0}}));
    if (kind == "shot")
        return linear("x1=\"0\" y1=\"0\" x2=\"0\" y2=\"1\"",
                      Stops({{0, "#ffffff"}, {.18, color}, {.6, color, .95}, {1, color, .1}}));
    return {};
}

// The one light of the game: warm from the upper left, violet shade, a cool rim at the lower right, a soft
// contact shadow. "lit" for solid things, "lum" for what light shines through; the scale follows the size of
// the piece.
std::string Light(const std::string& id, bool solid, double scale) {
    // One crescent: how far the silhouette is shifted and blurred, then the colour, its opacity
    // and how it is blended in.
    struct Edge {
        double dx, dy, blur;
        const char* color;
        double opacity;
        const char* mode;
    };
    // A crescent lies on the side away from its shift, where the shifted copy no longer covers the
    // silhouette. So -6,-10 shades the lower right, 4,7 warms the upper left, and -2,-3 draws the
    // thin rim at the lower right.
    static const std::vector<Edge> ofSolid = {{-6, -10, 7, "#7338c8", .8, "multiply"},
                                              {4, 7, 5, "#ffdca0", .5, "screen"},
                                              {-2, -3, 1.4, "#948fb4", .72, "color-dodge"}};
    static const std::vector<Edge> ofLuminous = {{3, 5, 3, "#ffffff", .35, "screen"},
                                                 {-3, -5, 3, "#a070f0", .3, "multiply"}};
    // Shifts and blurs grow with the scale, opacities don't: at 2 the shift -6 becomes -12 and the
    // blur 7 becomes 14.
    const auto scaled = [&](double value) { return Number(value * scale); };
    std::string out =
        "<filter id=\"" + id +
        "\" x=\"-25%\" y=\"-25%\" width=\"150%\" height=\"150%\" color-interpolation-filters=\"sRGB\">";
    // Names the picture that the next crescent is blended onto. It moves on from SourceGraphic to
    // r0, r1 and r2, so the order of the edges shows in the result.
    std::string source = "SourceGraphic";
    for (const Edge& edge :
         solid ? ofSolid : ofLuminous) {  // each a soft crescent inside the silhouette, on one side only
        const std::string result = source == "SourceGraphic" ? "r0" : source == "r0" ? "r1" : "r2";
        // The shifted alpha is blurred and doubled, so that half cover already counts as full;
        // what it leaves of the silhouette is filled with the colour. The name "e" is used again
        // and again, which works since a filter step takes the latest result of that name.
        out +=
            "<feOffset in=\"SourceAlpha\" dx=\"" + scaled(edge.dx) + "\" dy=\"" + scaled(edge.dy) +
            "\"/>"
            "<feGaussianBlur stdDeviation=\"" +
            scaled(edge.blur) +
            "\"/>"
            "<feComponentTransfer result=\"e\"><feFuncA type=\"linear\" slope=\"2\"/></feComponentTransfer>"
            "<feComposite in=\"SourceAlpha\" in2=\"e\" operator=\"out\" result=\"e\"/>"
            "<feFlood flood-color=\"" +
            edge.color + "\" flood-opacity=\"" + Number(edge.opacity) +
            "\"/>"
            "<feComposite in2=\"e\" operator=\"in\" result=\"e\"/>"
            "<feBlend in=\"e\" in2=\"" +
            source + "\" mode=\"" + edge.mode + "\" result=\"" + result + "\"/>";
        source = result;
    }
    // The shadow is the silhouette moved down by 2 and blurred by 3.5, both scaled. It comes first
    // in the merge, so it lies under the lit picture.
    return out + "<feOffset in=\"SourceAlpha\" dy=\"" + scaled(2) + "\"/><feGaussianBlur stdDeviation=\"" +
           scaled(3.5) +
           "\" result=\"d\"/>"
           "<feFlood flood-color=\"#190c44\" flood-opacity=\".55\"/><feComposite in2=\"d\" operator=\"in\" "
           "result=\"d\"/>"
           "<feMerge><feMergeNode in=\"d\"/><feMergeNode in=\"" +
           source + "\"/></feMerge></filter>";
}

// Built on the first call. C++ lets one thread initialise a static while others wait, and nothing
// changes it later, so threads can share it.
const std::map<std::string, std::string>& Library() {
    static const auto library = [] {
        std::map<std::string, std::string> all;
        // Gives "lit" and "lum", each also with "-s" at half and "-l" at double the scale.
        for (const auto& [suffix, scale] : {std::pair("-s", .5), {"", 1.}, {"-l", 2.}})
            for (const bool solid : {true, false}) {
                const std::string id = std::string(solid ? "lit" : "lum") + suffix;
                all[id] = Light(id, solid, scale);
            }
        // Other sizes don't exist: "blur5" is found neither here nor by Paint, and DefinitionsFor
        // throws.
        for (const int size : {1, 2, 3, 4, 6, 8, 12, 20, 40}) {
            const std::string id = "blur" + std::to_string(size);
            all[id] = "<filter id=\"" + id +
                      "\" x=\"-60%\" y=\"-60%\" width=\"220%\" height=\"220%\" "
                      "color-interpolation-filters=\"sRGB\">"
                      "<feGaussianBlur stdDeviation=\"" +
                      std::to_string(size) + "\"/></filter>";
        }
        // The eye of every creature, 20 x 24 about 0,0; white-eyed for monsters; and the lid that makes an
        // eye cross.
        all["eye"] =
            R"svg(<g id="eye"><ellipse rx="10" ry="12" fill="url(#ink-ball)"/><ellipse cy="6" rx="6.6" ry="4.6" fill="#8f6bff" opacity=".85" filter="url(#blur1)"/><ellipse cx="-3" cy="-5" rx="4" ry="4.6" fill="#fff"/><circle cx="4" cy="4.4" r="1.9" fill="#fff" opacity=".9"/></g>)svg";
        // Mentions cloud-ball, ink-ball and blur1, which needn't be in the drawing: DefinitionsFor
        // looks through definitions as well.
        all["eye-m"] =
            R"svg(<g id="eye-m"><ellipse rx="12" ry="13.5" fill="url(#cloud-ball)"/><ellipse cx="1" cy="2" rx="7.4" ry="9.4" fill="url(#ink-ball)"/><ellipse cx="1" cy="7" rx="4.6" ry="3.2" fill="#8f6bff" opacity=".85" filter="url(#blur1)"/><circle cx="-1.6" cy="-2.4" r="3.1" fill="#fff"/><circle cx="4" cy="5" r="1.4" fill="#fff" opacity=".9"/></g>)svg";
        // Has no fill of its own, so it takes the one set where it is used.
        all["lid"] = R"svg(<path id="lid" d="M-14 -4C-15 -20 13 -21 15 -2L14 3C8 -3 -4 -7 -14 -4Z"/>)svg";
        all["blush"] =
            R"svg(<ellipse id="blush" rx="8" ry="5" fill="#ff5f8f" opacity=".5" filter="url(#blur2)"/>)svg";
        // Lettering: no outline, one hard step down and a soft dark halo.
        all["ink"] =
            R"svg(<filter id="ink" x="-20%" y="-40%" width="140%" height="190%" color-interpolation-filters="sRGB"><feOffset in="SourceAlpha" dy="2.5" result="a"/><feFlood flood-color="#2a1260" flood-opacity=".95"/><feComposite in2="a" operator="in" result="a"/><feGaussianBlur in="SourceAlpha" stdDeviation="3" result="b"/><feFlood flood-color="#1a0c48" flood-opacity=".8"/><feComposite in2="b" operator="in" result="b"/><feMerge><feMergeNode in="b"/><feMergeNode in="a"/><feMergeNode in="SourceGraphic"/></feMerge></filter>)svg";
        return all;
    }();
    return library;
}

// What it refers to, as url(#ID) or href="#ID".
std::vector<std::string> MentionedIn(std::string_view text) {
    std::vector<std::string> ids;
    for (size_t at = 0; (at = text.find('#', at)) != text.npos;) {
        // Moves past the # in the same step, so the search always gets on. What stands before it
        // tells an id from a colour: fill="#ff7f3a" ends in neither form and is passed over. An id
        // mentioned twice is listed twice.
        const std::string_view before = text.substr(0, at++);
        if (before.ends_with("url(") || before.ends_with("href=\""))
            ids.emplace_back(text.substr(at, text.find_first_of(")\"", at) - at));
    }
    return ids;
}

}  // namespace

// Works through a list of ids that grows while definitions mention more, until nothing is left to
// look up. Throws std::runtime_error for an id that neither the drawing, Library nor Paint knows.
std::string DefinitionsFor(std::string_view drawing, std::string_view element) {
    std::map<std::string, std::string> found;
    std::vector<std::string> todo = MentionedIn(drawing);
    while (!todo.empty()) {
        const std::string id = std::move(todo.back());
        todo.pop_back();
        // What the drawing defines itself is left alone, so it can put its own in place of a
        // shared one.
        if (found.contains(id) || drawing.find("id=\"" + id + "\"") != drawing.npos) continue;
        // Entered before its own mentions are followed, so ids that refer to each other in a
        // circle still come to an end.
        std::string& definition = found[id];
        // "el-ball" stands for the element's own paint: for "wood" it becomes "wood-ball", since
        // substr(2) keeps the dash. The definition keeps the id "el-ball", so the drawing's text
        // needn't change from element to element.
        const bool isElement = id.starts_with("el-");
        // Library comes first, as names such as "lit-s" have a dash too but are no gradients.
        if (const auto shared = Library().find(id); shared != Library().end())
            definition = shared->second;
        else
            definition = Paint(id, isElement ? std::string(element) + id.substr(2) : id);
        if (definition.empty()) throw std::runtime_error("there is no #" + id);
        std::ranges::move(MentionedIn(definition), std::back_inserter(todo));
    }
    std::string definitions = "<defs>";
    // The map goes by id, so the same drawing and element give the same text each time.
    for (const auto& [id, definition] : found) definitions += definition;
    return definitions + "</defs>";
}

}  // namespace bake
