/*
 * A tap on the button beside this component asks SceneLoader to load the authored scene.
 */
#include "game/shell/OpensScene.h"

#include "engine/ui/Button.h"
#include "game/shell/SceneLoader.h"

namespace game {

DESCRIBE(OpensScene) { AUTHORED(scene); }

void OpensScene::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] { SceneLoader::Instance().LoadLevel(scene); });
}

}  // namespace game
