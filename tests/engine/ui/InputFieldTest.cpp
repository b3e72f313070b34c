/*
 * Types into an input field through the signals of Input and compares the field's text, what its
 * label shows and what is submitted. The field listens only between a tap on it and Enter, so the
 * order of the steps matters: each builds on the text and the cursor left by the one before.
 */
#include "engine/ui/InputField.h"

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

TEST(InputFieldTest, TakesWhatIsTypedWhereTheCursorStands) {
    World world;
    Object& screen = Template::Define("tests/input-field", R"(
        <object name="screen"><Canvas/><Box/>
          <object name="field"><Box size="300,60"/><InputField longest="6" hint="Your name"/>
            <object name="shown"><Box anchors="fill" size="0,0"/><Label/></object>
          </object>
        </object>)")
                         .Create();
    InputField& field = *screen.FindBelow<InputField>();
    Label& shown = *screen.FindBelow<Label>();
    Input& input = world.Get<Input>();
    std::string submitted;
    field.submitted.Add([&](const std::string& text) { submitted = text; });
    world.Frame();
    EXPECT_EQ(shown.Text(), "Your name");
    input.typed("x");
    EXPECT_EQ(field.Text(), "");  // nobody listens yet

    Interface::Current().touches.Press(0, {});
    Interface::Current().touches.Release(0, {});
    input.typed("Mỹ\n");
    input.keyPressed(Input::Key::Left);
    // The line break was dropped, and Left steps over the whole ỹ, though it takes several bytes.
    input.typed("<b>");
    EXPECT_EQ(shown.Text(), "M<b>ỹ");
    EXPECT_FALSE(shown.tags);
    input.typed("too long");
    // Five of six characters were taken, so only the t fits. Characters count, not bytes.
    EXPECT_EQ(field.Text(), "M<b>tỹ");
    input.keyPressed(Input::Key::End);
    input.keyPressed(Input::Key::Erase);
    EXPECT_EQ(field.Text(), "M<b>t");
    input.keyPressed(Input::Key::Enter);
    EXPECT_EQ(submitted, "M<b>t");
    // There is room for one more, but Enter has ended the typing.
    input.typed("y");
    EXPECT_EQ(field.Text(), "M<b>t");
}

}  // namespace
}  // namespace engine
