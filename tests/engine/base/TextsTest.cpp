/*
 * Looks terms up in small CSV tables written for each test, has Check report faulty rows, and
 * follows a change of language through to labels on a canvas. A term is a table's name, a slash
 * and a key, so "Pond/Frog" is the row Frog of texts/Pond.csv. The language is state shared by the
 * whole program, which is why the fixture sets English before and after each test.
 */
#include "engine/base/Texts.h"

#include <gtest/gtest.h>

#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "tests/engine/AssetFolder.h"

namespace engine {
namespace {

class TextsTest : public testing::Test {
  protected:
    // Each test has a category of its own, since tables are read once.
    TextsTest() { Texts::SetLanguage("en"); }
    ~TextsTest() override { Texts::SetLanguage("en"); }
};

TEST_F(TextsTest, AnswerInTheLanguageOfThePlayer) {
    // Inside a quoted cell a doubled quote stands for one quote, and commas and line breaks belong
    // to the text. The second key has a slash itself: of "Pond/Deep/Newt" only the part before the
    // first slash names the table.
    const AssetFolder assets({{"texts/Pond.csv",
                               "key,en,vi,es\n"
                               "Frog,\"A frog, a \"\"prince\"\"\",Ếch,\"Rana\ny más\"\n"
                               "Deep/Newt,{0} newts,{0} sa giông,\n"}});
    EXPECT_EQ(Texts::Of("Pond/Frog"), "A frog, a \"prince\"");
    EXPECT_EQ(Texts::Fill("Pond/Deep/Newt", 3), "3 newts");
    Texts::SetLanguage("vi");
    EXPECT_EQ(Texts::Of("Pond/Frog"), "Ếch");
    // There is no column es-MX, so the part before the hyphen chooses es.
    Texts::SetLanguage("es-MX");
    EXPECT_EQ(Texts::Of("Pond/Frog"), "Rana\ny más");
    EXPECT_EQ(Texts::Fill("Pond/Deep/Newt", 3), "3 newts") << "English, where there is nothing else";
    Texts::SetLanguage("tlh");
    EXPECT_EQ(Texts::Language(), "en");
}

TEST_F(TextsTest, ATermWithoutATextIsShownItself) {
    LogCapture log;
    // The terms fail in different ways: no such table, no such key, no slash, nothing at all. Each
    // comes back unchanged.
    for (const char* term : {"Nowhere/Term", "UI/NobodyWroteThis", "plain", ""}) {
        EXPECT_FALSE(Texts::Has(term));
        EXPECT_EQ(Texts::Of(term), term);
    }
    EXPECT_TRUE(log.Has("Nowhere/Term"));
}

TEST_F(TextsTest, TheCheckFindsWhatALanguageLacks) {
    const AssetFolder assets({{"texts/Lake.csv",
                               "key,en,vi,ja,ko,zh,pt,es\n"
                               "Good,{0} of {1},{1} {0},{0}{1},{0}{1},{0}{1},{0} {1},{0} {1}\n"
                               "Bad,{0} eels,lươn,{0},{0},,{0},{0}\n"
                               "Good,1,1,1,1,1,1,1\n"
                               "Short,1,1\n"}});
    LogCapture log;
    Texts::Check("Lake");
    ASSERT_GE(log.lines.size(), 4u);
    EXPECT_TRUE(log.Has("assets/texts/Lake.csv:3: Bad has other values in vi than in English"));
    EXPECT_TRUE(log.Has("assets/texts/Lake.csv:3: Bad is missing in zh"));
    EXPECT_TRUE(log.Has("assets/texts/Lake.csv:4: Good is there twice"));
    EXPECT_TRUE(log.Has("assets/texts/Lake.csv:5: Short has 3 cells instead of 8"));
    EXPECT_FALSE(log.Has("csv:2"));
}

TEST_F(TextsTest, LabelsFollowTheLanguage) {
    World world;
    Object& canvas = Object::Create("canvas");
    canvas.Add<Box>();
    canvas.Add<Canvas>();
    const auto add = [&] {
        Object& object = Object::Create("label", &canvas);
        object.Add<Box>();
        return &object.Add<Label>();
    };
    Label *shown = add(), *hidden = add(), *plain = add();
    for (Label* label : {shown, hidden, plain}) label->SetTerm("UI/Yes");
    // A text set by hand replaces the term, so this label must keep "Yes" when the language
    // changes.
    plain->SetText("Yes");
    hidden->GetObject().SetActive(false);
    world.Frame(false);
    EXPECT_EQ(shown->Text(), "Yes");
    Texts::SetLanguage("es");
    world.Frame(false);
    // No frame follows, so the label that slept through the change must have its Spanish text by
    // the time this call returns.
    hidden->GetObject().SetActive(true);
    EXPECT_EQ(shown->Text(), "Sí");
    EXPECT_EQ(hidden->Text(), "Sí");
    EXPECT_EQ(plain->Text(), "Yes");
}

}  // namespace
}  // namespace engine
