#pragma once
// XML as plain data: elements with attributes and children, each knowing its line, so that whoever reads
// templates, clips or scenes can say where a mistake is.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct XmlElement {
    struct Attribute {
        std::string name, value;
        int line = 0;
    };

    std::string name;
    std::string text;  // what stands between its tags, trimmed
    int line = 0;
    std::vector<Attribute> attributes;
    std::vector<XmlElement> children;

    const Attribute* Find(std::string_view attribute) const;  // null for none
};

// The root element; none, with a line in the log, for text that is not XML. Safe on any thread.
std::optional<XmlElement> ParseXml(std::string_view text, std::string_view file);

// Logs what is wrong in an authored file, in the form that editors jump to: "assets/a.xml:12: ...".
void LogMistake(std::string_view file, int line, std::string_view message);

}  // namespace engine
