/*
 * Finds authored files and text terms that nothing names. Names first gathers the quoted texts of
 * the code and of the XML and JSON assets, as whole names and as beginnings that code completes.
 * UnreachedAssets then walks the asset folders, turns a file or a row of a table into the name it
 * would be called by, and keeps those that Names can't reach. All paths are relative, so it has to
 * run in the folder of the project.
 */
#include "tools/Unreached.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>
#include <string_view>

namespace fs = std::filesystem;

namespace {

std::string ReadAll(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The endings include their dot. A folder that doesn't exist is passed over without an error, as
// the error code takes it.
template <class Visit>
void ForEachFile(const char* folder, std::initializer_list<std::string_view> endings, Visit visit) {
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(folder, none))
        if (entry.is_regular_file() && std::ranges::count(endings, entry.path().extension().string()))
            visit(entry.path());
}

// A few letters at least: "{0}/{1}" would reach everything.
bool SaysEnough(std::string_view beginning) {
    return std::ranges::count_if(beginning, [](unsigned char letter) { return std::isalpha(letter); }) > 2;
}

// Names are matched whole, without their last digits, or by a beginning: "wave3" is reached by
// "wave3", by "wave" and by a beginning such as "wav".
class Names {
  public:
    Names() {
        for (const char* folder : {"game", "engine", "platform", "bench"})
            ForEachFile(folder, {".cpp", ".h"}, [this](const fs::path& path) {
                // A sample that shows all of a folder doesn't use them.
                ReadQuotes(path, !path.generic_string().starts_with("game/app/playground/"));
            });
        // What assets quote counts as it stands, not as the beginning of something longer.
        ForEachFile("assets", {".xml", ".json"}, [this](const fs::path& path) { ReadQuotes(path, false); });
    }

    bool Reach(const std::string& name) const {
        const std::string unnumbered = name.substr(0, name.find_last_not_of("0123456789") + 1);
        if (all.contains(name) || all.contains(unnumbered)) return true;
        return std::ranges::any_of(beginnings, [&](const std::string& one) { return name.starts_with(one); });
    }
    // In one of its elements, or one of its parts.
    bool ReachDrawing(const std::string& name) const {
        // The set is in order, so the first entry not below "cat/" begins with it if any does. The
        // marks need searches of their own, since other names can lie between: "cat-big" comes
        // after "cat" but before "cat/eyes".
        const auto next = all.lower_bound(name);
        const auto isOf = [&](const std::string& found, char mark) { return found.starts_with(name + mark); };
        const auto part = all.lower_bound(name + '/'), look = all.lower_bound(name + '@');
        return (next != all.end() && *next == name) || (part != all.end() && isOf(*part, '/')) ||
               (look != all.end() && isOf(*look, '@')) || Reach(name);
    }

  private:
    void ReadQuotes(const fs::path& path, bool mayGoOn) {
        const std::string text = ReadAll(path);
        for (size_t begin = 0; (begin = text.find('"', begin)) != text.npos; ++begin) {
            // A quote left open ends with its line and isn't added, so it can't turn the pairs
            // around in the lines below.
            const size_t end = text.find_first_of("\"\n", begin + 1);
            if (end == text.npos) break;
            if (text[end] == '"') Add(text.substr(begin + 1, end - begin - 1), mayGoOn);
            begin = end;
        }
    }

    // A list names several.
    void Add(const std::string& quoted, bool mayGoOn) {
        all.insert(quoted);
        // "bark meow" adds the whole text, then "bark" and "meow".
        for (size_t begin = 0; begin < quoted.size();) {
            const size_t end = std::min(quoted.find(' ', begin), quoted.size());
            all.insert(quoted.substr(begin, end - begin));
            begin = end + 1;
        }
        if (!mayGoOn || quoted.find(' ') != quoted.npos) return;
        // "pets/{0}/eyes" leaves "pets/". Without a brace the whole text stays, and goes on only
        // if it ends in a slash or an underscore.
        const std::string beginning = quoted.substr(0, quoted.find('{'));
        const bool goesOn =
            beginning.size() < quoted.size() || beginning.ends_with('/') || beginning.ends_with('_');
        if (goesOn && SaysEnough(beginning)) beginnings.insert(beginning);
    }

    std::set<std::string> all, beginnings;
};

}  // namespace

std::vector<std::string> UnreachedAssets() {
    const Names names;
    std::vector<std::string> unreached;
    const auto look = [&](const char* folder, std::string_view ending, const auto& isReached) {
        ForEachFile(folder, {ending}, [&](const fs::path& path) {
            // assets/art/pets/cat.svg becomes "pets/cat".
            const std::string name = path.lexically_relative(folder).replace_extension().generic_string();
            if (!isReached(name)) unreached.push_back(path.generic_string());
        });
    };
    const auto isNamed = [&](const std::string& name) { return names.Reach(name); };
    look("assets/templates", ".xml", isNamed);
    look("assets/clips", ".xml", isNamed);
    look("assets/sound/effects", ".sox", isNamed);
    look("assets/sound/music", ".abc", isNamed);
    look("assets/art", ".svg", [&](const std::string& name) { return names.ReachDrawing(name); });
    ForEachFile("assets/texts", {".csv"}, [&](const fs::path& path) {
        std::ifstream file(path);
        std::string line;
        // The first line holds the headings, not a term.
        std::getline(file, line);
        for (bool isWithinQuotes = false; std::getline(file, line);) {
            // A row that begins with "play," in menu.csv is the term "menu/play".
            const std::string term = path.stem().string() + '/' + line.substr(0, line.find(','));
            if (!isWithinQuotes && !line.empty() && !names.Reach(term)) unreached.push_back(term);
            // An odd number of quotes opens or closes a cell that runs over several lines. The
            // lines it goes on in aren't terms, but their quotes still count. A doubled quote
            // within a cell adds two and changes nothing.
            isWithinQuotes ^= std::ranges::count(line, '"') % 2 != 0;
        }
    });
    // Folders are walked in no fixed order; sorting makes the answer the same each time.
    std::ranges::sort(unreached);
    return unreached;
}
