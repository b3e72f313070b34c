#pragma once
// Turns music and sound effects from the text they are written in into what the game plays, as the bytes of
// an Ogg file: the same text always gives the same bytes. Both throw std::runtime_error that names the line
// and what is wrong with it. assets/sound/README.md explains the two languages.

#include <string>

namespace bake {

// ABC text. A piece loops without a joint, unless its text has a line "%%once".
std::string BakeMusic(const std::string& abc);

// A recipe: layers of waves, noise and instruments.
std::string BakeEffect(const std::string& recipe);

}  // namespace bake
