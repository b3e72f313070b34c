#pragma once
// What designers write as JSON under assets/tables: one record for each file, read when it is first asked for
// and kept for as long as the program runs. Nobody changes it.
//
//     const PriceTable& prices = Table<PriceTable>("shop/prices");
//     TableRef<DialogueList> greeting;          a field of a component: greeting="dialogues/greeting"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

namespace detail {
// False, with its mistakes in the log, when there is no such file or it is no JSON. A value that its member
// can't take is logged and left out.
bool ReadTable(std::string_view path, const Type& type, void* record);
void AddTables(std::string_view place, std::function<void(std::string_view path)> read);
}  // namespace detail

// Null when there is no such file.
template <class T>
const T* FindTable(std::string_view path) {
    static std::map<std::string, std::unique_ptr<T>, std::less<>> tables;
    auto found = tables.find(path);
    if (found == tables.end()) {
        auto table = std::make_unique<T>();
        if (!detail::ReadTable(path, TypeOf<T>(), table.get())) table.reset();
        found = tables.emplace(path, std::move(table)).first;
    }
    return found->second.get();
}

// An empty one when there is no such file.
template <class T>
const T& Table(std::string_view path) {
    static const T none{};
    const T* found = FindTable<T>(path);
    return found ? *found : none;
}

// Says what a table is, or all tables in a folder ("dialogues/"), so that build/checkassets reads them too.
// `check` logs what reading alone does not show.
//
//     static const TablesAt<DialogueList> dialogues("dialogues/");
template <class T>
struct TablesAt {
    explicit TablesAt(std::string_view place, void (*check)(const T&) = nullptr) {
        detail::AddTables(place, [check](std::string_view path) {
            const T* table = FindTable<T>(path);
            if (table && check) check(*table);
        });
    }
};

template <class T>
class TableRef {
  public:
    TableRef() = default;
    TableRef(std::string_view tablePath) : path(tablePath), table(FindTable<T>(tablePath)) {}

    const T* Get() const { return table; }
    explicit operator bool() const { return table != nullptr; }
    const T* operator->() const { return table; }
    const T& operator*() const { return *table; }
    const std::string& Path() const { return path; }
    bool operator==(const TableRef& other) const { return table == other.table; }

  private:
    std::string path;
    const T* table = nullptr;
};

}  // namespace game

template <class T>
struct engine::ValueText<game::TableRef<T>> {
    static constexpr const char* expected =
        "a table: its path under assets/tables, such as dialogues/greeting";
    static std::string ToText(const game::TableRef<T>& ref) { return ref.Path(); }
    static bool FromText(game::TableRef<T>& ref, std::string_view path) {
        ref = path.empty() ? game::TableRef<T>() : game::TableRef<T>(path);
        return path.empty() || ref;
    }
};
