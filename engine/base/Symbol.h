#pragma once
// A text that is compared often: tags, layer names, states. Equal texts share one place, so comparing costs
// nothing.

#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace engine {

class Symbol {
  public:
    Symbol() : text(&Empty()) {}
    Symbol(std::string_view name) : text(Intern(name)) {}
    Symbol(const char* name) : Symbol(std::string_view(name)) {}
    Symbol(const std::string& name) : Symbol(std::string_view(name)) {}

    const std::string& Text() const { return *text; }
    bool IsEmpty() const { return text->empty(); }
    bool operator==(const Symbol& other) const { return text == other.text; }

  private:
    static const std::string* Intern(std::string_view name);
    static const std::string& Empty();
    const std::string* text;
};

template <>
struct ValueText<Symbol> {
    static std::string ToText(const Symbol& symbol) { return symbol.Text(); }
    static bool FromText(Symbol& symbol, std::string_view text) {
        symbol = Symbol(text);
        return true;
    }
};

}  // namespace engine
