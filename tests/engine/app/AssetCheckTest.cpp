#include "engine/app/AssetCheck.h"

#include <gtest/gtest.h>

#include "engine/particles/ParticleEmitter.h"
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

class Bullseye : public Component {
    COMPONENT(Bullseye, Component)
  public:
    void OnParticleHit(ParticleHit&) override {}
};
DESCRIBE(Bullseye) {}

TEST(AssetCheckTest, FindsWhoWaitsInVainToBeHit) {
    for (const bool isShotAt : {false, true}) {
        const AssetFolder assets({
            {"templates/checked/target.xml",
             R"(<object><Bullseye/><object name="ring"><CircleCollider radius="1"/></object></object>)"},
            {isShotAt ? "templates/checked/gun.xml" : "templates/checked/rest.xml",
             isShotAt ? R"(<object><ParticleEmitter hits="all"/></object>)" : "<object/>"},
        });
        const std::vector<std::string> mistakes = CheckAssets();
        EXPECT_EQ(mistakes.size(), isShotAt ? 0 : 1);
        if (!isShotAt) EXPECT_TRUE(mistakes.at(0).ends_with(", which nothing looks for"));
    }
}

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
