/*
 * Reads the command line against a table of rows and writes each value through its row's type and
 * pointer. AddedOption objects gather themselves in one list as they are constructed. AddAllTo has
 * to come before Read, so that their text lands in `said`, and FollowAll after it, to act on that
 * text.
 */
#include "engine/app/Options.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/TypeText.h"

namespace engine {

std::optional<int> Options::Read(std::span<char* const> words) const {
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string word = words[i];
        if (word == "--help") {
            LogInfo(Help());
            return 0;
        }
        const auto row = std::ranges::find(rows, word, &Row::name);
        if (row == rows.end()) {
            LogError("there is no option " + word + "; --help lists them");
            return 2;
        }
        const bool isSwitch = row->type->kind == Type::Kind::Bool;
        if (!isSwitch && i + 1 == words.size()) {
            LogError(word + " needs " + row->argument);
            return 2;
        }
        // A switch stands alone. For the rest, ++i steps over the argument, so that the loop
        // doesn't take it for an option.
        const std::string text = isSwitch ? "true" : words[++i];
        // Options before a mistaken one have already written their values by now.
        if (const std::string expected = ReadText(*row->type, row->value, text); !expected.empty()) {
            LogError(word + ": expected " + expected + " instead of \"" + text + "\"");
            return 2;
        }
    }
    return std::nullopt;
}

std::string Options::Help() const {
    const auto left = [](const Row& row) {
        return "  " + row.name + (row.argument.empty() ? "" : " ") + row.argument;
    };
    size_t width = 0;
    for (const Row& row : rows) width = std::max(width, left(row).size());
    std::string help = "Options:";
    for (const Row& row : rows) {
        std::string line = left(row);
        line.resize(width + 2, ' ');
        help += "\n" + line + row.help;
    }
    return help;
}

// Made on first use, because options in other sources may be constructed before this file's
// statics.
static std::vector<AddedOption*>& Added() {
    static std::vector<AddedOption*> options;
    return options;
}

AddedOption::AddedOption(const char* itsName, const char* itsArgument, std::string itsHelp,
                         Follow whatFollows)
    : name(itsName), argument(itsArgument), help(std::move(itsHelp)), follow(std::move(whatFollows)) {
    Added().push_back(this);
}

void AddedOption::AddAllTo(Options& options) {
    // The row points at `said`, so each option has to outlive the reading.
    for (AddedOption* one : Added()) options.Add(one->name, one->argument, one->help.c_str(), one->said);
}

void AddedOption::FollowAll() {
    // An empty text counts as not said.
    for (const AddedOption* one : Added())
        if (!one->said.empty()) Guarded(one->name, [&] { one->follow(one->said); });
}

}  // namespace engine
