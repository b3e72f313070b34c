#pragma once
// What can be said to a program on its command line: a table of options that writes straight into the values
// that they set, and explains itself with --help.

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

class Options {
  public:
    // A switch, "--fast", for a bool; "--seed 7" for everything else that can be written as one text.
    template <class T>
    void Add(const char* name, const char* argument, const char* help, T& value) {
        rows.push_back({name, argument, help, &TypeOf<T>(), &value});
    }

    // None when the program may go on. Otherwise, after --help or a mistake, which is then told, its exit
    // code.
    std::optional<int> Read(std::span<char* const> words) const;
    std::string Help() const;

  private:
    struct Row {
        std::string name;
        std::string argument;
        std::string help;
        const Type* type;
        void* value;
    };
    std::vector<Row> rows;
};

// An option of the game's own, made in the file that knows what it is about. What was said is followed once
// the world is there, before its first scene.
//
//     static const AddedOption option("--cheat", "NAMES", "changes the save first", &RunCheats);
class AddedOption {
  public:
    using Follow = std::function<void(const std::string& said)>;

    AddedOption(const char* name, const char* argument, std::string help, Follow follow);
    static void AddAllTo(Options& options);
    static void FollowAll();

  private:
    const char *name, *argument;
    std::string help, said;
    Follow follow;
};

}  // namespace engine
