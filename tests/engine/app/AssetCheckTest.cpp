#include "engine/app/AssetCheck.h"

#include <gtest/gtest.h>

#include "engine/scene/Component.h"
#include "tests/engine/AssetFolder.h"

namespace engine {
namespace {

class Cannon : public Component {
    COMPONENT(Cannon, Component)
  public:
    void Fire() {}
};
DESCRIBE(Cannon) { OPERATIONS(Fire); }

TEST(AssetCheckTest, FindsEveryNameThatIsMentioned) {
    const AssetFolder assets({
        {"clips/checked.xml",
         R"(<clips><clip name="Shot" length="1"><hat alpha="0 1, 1 0"/><event at="0.5" call="Fire"/></clip></clips>)"},
        {"templates/checked/gunner.xml", R"(<object><Cannon/><template path="checked/arm"/></object>)"},
        {"templates/checked/arm.xml", R"(<object name="arm"><Animator clips="checked"/></object>)"},
        {"templates/checked/unarmed.xml",
         R"(<object name="unarmed"><Animator clips="checked"/><object name="hat"/></object>)"},
        {"scenes/checked.xml", "<object>\n  <Canon/>\n</object>"},
    });
    EXPECT_EQ(
        CheckAssets(),
        (std::vector<std::string>{
            "assets/scenes/checked.xml:2: there is no component class Canon",
            "assets/templates/checked/unarmed.xml: the clip Shot of checked calls Fire on \"unarmed\", "
            "where nothing can do that",
            "assets/templates/checked/unarmed.xml: checked fades \"hat\", where nothing can be seen to fade",
        }));
}

}  // namespace
}  // namespace engine
