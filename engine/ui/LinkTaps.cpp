#include "engine/ui/LinkTaps.h"

namespace engine {

DESCRIBE(LinkTaps) {}

}  // namespace engine
