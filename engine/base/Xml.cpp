/*
 * Parses XML with pugixml and copies the tree into plain XmlElement values that do not depend on
 * the parser's document. Byte offsets from the parser become line numbers through one table of
 * line ends, built from the same text. Text that fails to parse is logged with its line and yields
 * nothing.
 */
#include "engine/base/Xml.h"

#include <algorithm>
#include <cstring>
#include <pugixml.hpp>

#include "engine/base/Log.h"

namespace engine {

namespace {

class Lines {
  public:
    explicit Lines(std::string_view text) {
        for (size_t i = 0; i < text.size(); ++i)
            if (text[i] == '\n') ends.push_back(i);
    }
    int At(size_t offset) const {
        return 1 + static_cast<int>(std::ranges::lower_bound(ends, offset) - ends.begin());
    }

  private:
    std::vector<size_t> ends;
};

constexpr int deepest = 200;  // far more than anybody writes by hand

XmlElement Convert(const pugi::xml_node& node, std::string_view source, const Lines& lines, int depth) {
    XmlElement element;
    element.name = node.name();
    element.text = node.text().get();
    const auto offset = static_cast<size_t>(node.offset_debug());
    element.line = lines.At(offset);
    size_t from = offset;
    for (const pugi::xml_attribute& attribute : node.attributes()) {
        // Attributes come without an offset, so each name is searched for behind the last match;
        // one not found takes the line reached so far.
        const size_t found = source.find(attribute.name(), from + 1);
        if (found != source.npos) from = found;
        element.attributes.push_back({attribute.name(), attribute.value(), lines.At(from)});
    }
    // Text and comment nodes are passed over. Elements below the depth limit are dropped without a
    // message, which bounds the recursion.
    for (const pugi::xml_node& child : node.children())
        if (child.type() == pugi::node_element && depth < deepest)
            element.children.push_back(Convert(child, source, lines, depth + 1));
    return element;
}

}  // namespace

const XmlElement::Attribute* XmlElement::Find(std::string_view attribute) const {
    const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    return found == attributes.end() ? nullptr : &*found;
}

std::optional<XmlElement> ParseXml(std::string_view text, std::string_view file) {
    pugi::xml_document document;
    const pugi::xml_parse_result result =
        document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_trim_pcdata);
    const Lines lines(text);
    if (!result) {
        LogMistake(file, lines.At(static_cast<size_t>(result.offset)), result.description());
        return std::nullopt;
    }
    return Convert(document.document_element(), text, lines, 0);
}

void LogMistake(std::string_view file, int line, std::string_view message) {
    LogError(std::string(file) + ":" + std::to_string(line) + ": " + std::string(message));
}

}  // namespace engine
