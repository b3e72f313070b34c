// Shows one of two sets of objects, as a remote value says: the first when it is 0, else the second.

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/catalogue/remote/RemoteConfig.h"

namespace game {

class ABTestEnableObject : public Component {
    COMPONENT(ABTestEnableObject, Component)
  public:
    void OnCreated() override {
        const bool first = !RemoteConfig::Current().IsLoaded() || RemoteConfig::Int(keyFirebaseConfig) == 0;
        for (const Ref<Object>& object : listEnableA) object->SetActive(first);
        for (const Ref<Object>& object : listEnableB) object->SetActive(!first);
    }

  private:
    std::string keyFirebaseConfig;
    std::vector<Ref<Object>> listEnableA, listEnableB;
};
DESCRIBE(ABTestEnableObject) { AUTHORED(keyFirebaseConfig, listEnableA, listEnableB); }

}  // namespace game
