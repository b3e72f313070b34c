#pragma once
// Who sees the strip of advertising at the lower edge. Everybody who shows it asks here, each time.

namespace game::PlayerDataHelper {

bool canShowBanner(bool forceValue = false);  // forced: for everybody, once there is a save
// Players who paid long ago see it, too; those who paid since a certain version never do.
bool IsForceShowBanner();

}  // namespace game::PlayerDataHelper
