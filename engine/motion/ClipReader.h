#pragma once
// Reads a file of clips, with those that it uses. A mistake is logged with its place, the rest is read.

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Xml.h"
#include "engine/motion/Clips.h"

namespace engine {

class ClipReader {
  public:
    explicit ClipReader(Clips& target) : clips(target) {}
    void Read(std::string_view xml);

  private:
    // Later ones of a name replace earlier ones, which they may still play as a part of themselves.
    struct Definition {
        std::string file, name;
        XmlElement element;
    };

    void Collect(std::string_view xml, const std::string& path);
    const Clips::Clip* Find(std::string_view name, size_t before);  // null for none
    const Clips::Clip& Make(size_t definition);
    Clips::Clip ReadClip(size_t definition);
    void ReadPart(const XmlElement& element, Clips::Strand& strand);
    void ReadTrack(const XmlElement::Attribute& attribute, uint16_t part, Clips::Strand& strand);
    template <class Record>
    Record ReadAttributes(const XmlElement& element);
    void Mistake(int line, const std::string& message) const { LogMistake(file, line, message); }

    Clips& clips;
    std::vector<Definition> definitions, rules;
    std::map<size_t, Clips::Clip> made;  // empty while one is being read
    std::vector<std::string> collected;  // files
    std::string file;                    // that is being read
};

}  // namespace engine
