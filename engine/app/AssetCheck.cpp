#include "engine/app/AssetCheck.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/Xml.h"
#include "engine/files/AssetFile.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateReader.h"

namespace engine {

namespace {

// Reading an asset logs what is wrong with it, so that is all there is to do. Paths are without their
// extension.
struct Kind {
    const char* folder;
    const char* extension;
    void (*read)(const std::string& path);
};

constexpr Kind kinds[] = {
    {"templates", ".xml", [](const std::string& path) { Template::Load(path)->Original(); }},
    {"scenes", ".xml",
     [](const std::string& path) {
         const std::string file = "scenes/" + path + ".xml";
         if (const auto root = ParseXml(ReadAsset(file).value_or(""), "assets/" + file))
             TemplateReader("assets/" + file).Read(*root);
     }},
};

std::vector<std::string> FilesOf(const Kind& kind) {
    std::vector<std::string> paths;
    const std::filesystem::path folder = std::filesystem::path("assets") / kind.folder;
    if (std::filesystem::exists(folder))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == kind.extension)
                paths.push_back(entry.path().lexically_relative(folder).replace_extension().generic_string());
    std::ranges::sort(paths);
    return paths;
}

}  // namespace

std::vector<std::string> CheckAssets() {
    LogCapture log;
    for (const Kind& kind : kinds)
        for (const std::string& path : FilesOf(kind)) Guarded("reading " + path, [&] { kind.read(path); });
    std::vector<std::string> mistakes;
    for (const LogCapture::Line& line : log.lines)
        if (line.level != LogLevel::Info) mistakes.push_back(line.message);
    return mistakes;
}

}  // namespace engine
