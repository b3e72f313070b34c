/*
 * Tests the tools that copy, fetch and look into saves, and the reader of online sheets, without
 * touching a network. The send functions of the cloud and of the reader are replaced by lambdas,
 * which keep uploaded files in a map or note the address that was asked for. Cloud requests answer
 * over later frames, so the tests wait for them with Hear, while the reader's routine is done as
 * soon as it is started. The developer token comes from an environment variable, which the tests
 * change to play somebody without the right.
 */
#include "engine/base/Json.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/app/developer/save/DataManagerUI.h"
#include "game/app/developer/save/DevUtils.h"
#include "game/app/developer/sheets/GoogleSheetReader.h"
#include "game/player/account/CloudSave.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using platform::CloudFiles;

// A cloud that lets in whoever has the right token.
class DevUtilsTest : public ProfileTest {
  protected:
    DevUtilsTest() {
        setenv("VANTARIL_DEVELOPER_TOKEN", "open sesame", 1);
        CloudSave::Current();  // which sets the address that this build has
        CloudFiles::Current().address = "https://cloud.example";
        // Plays the server: a wrong token gets 403 before anything else is looked at, a request
        // with a body to put stores it under its address, and another returns what is stored there
        // or 404.
        CloudFiles::Current().send = [this](HttpRequest request) -> Request<HttpReply> {
            HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = 200};
            if (request.headers["Authorization"] != "Bearer open sesame")
                reply.status = 403;
            else if (request.put)
                files[request.url] = *request.put;
            else if (files.contains(request.url))
                reply.body = files[request.url];
            else
                reply.status = 404;
            return reply;
        };
    }
    ~DevUtilsTest() override { unsetenv("VANTARIL_DEVELOPER_TOKEN"); }

    // Runs frames until the request answers, 300 at most. The result is empty when no answer came,
    // so calling value() on it then throws and fails the test.
    template <class T>
    std::optional<T> Hear(Request<T> request) {
        std::optional<T> heard;
        request.Then(nullptr, [&](T answer) { heard = std::move(answer); });
        for (int i = 0; i < 300 && !heard; ++i) World::Current().Frame(false);
        return heard;
    }
    std::map<std::string, std::string> files;
};

TEST_F(DevUtilsTest, ACopyTakesAnothersPlaceWithoutChangingThePlayer) {
    Player().socialId = "me";
    Player().diamond = 77;
    EXPECT_TRUE(Hear(DevUtils::Current().SaveToFirebaseStorage("some/body")).value());
    EXPECT_EQ(Player().socialId, "me");
    // The slash in the name is escaped as %2F, so it stays part of one file name and doesn't open
    // a folder.
    ASSERT_TRUE(files.contains("https://cloud.example/SaveData/some%2Fbody_V3"));
    EXPECT_EQ(files.size(), 4u);

    // Changed after the upload so that the two can be told apart: the copy must still say 77 while
    // the player keeps 1.
    Player().diamond = 1;
    const auto copy = Hear(DevUtils::Current().GetUserData("some/body")).value();
    ASSERT_TRUE(copy);
    EXPECT_EQ(copy->playerData->diamond, 77);
    EXPECT_EQ(copy->playerData->socialId, "some/body");
    EXPECT_EQ(Player().diamond, 1);
    EXPECT_TRUE(DataFolder::Exists("debug-user-json.dat"));
}

TEST_F(DevUtilsTest, NobodyIsLetInWithoutARight) {
    const LogCapture log;
    setenv("VANTARIL_DEVELOPER_TOKEN", "guess", 1);
    EXPECT_FALSE(Hear(DevUtils::Current().SaveToFirebaseStorage("somebody")).value());
    EXPECT_TRUE(files.empty());
    // Without any token the tools aren't allowed at all, whereas a wrong one is only turned away
    // by the server.
    unsetenv("VANTARIL_DEVELOPER_TOKEN");
    EXPECT_FALSE(DevUtils::IsAllowed());
    EXPECT_FALSE(Hear(DevUtils::Current().GetUserData("somebody")).value());
    EXPECT_FALSE(log.Has("guess"));
}

TEST_F(DevUtilsTest, AnySaveCanBeLookedInto) {
    Player().diamond = 5;
    Save().SaveForDebug();
    // The debug files were written with 5 diamonds, so reading 6 would mean that the current save
    // was shown instead of the file.
    Player().diamond = 6;
    DataManagerUI& look = DataManagerUI::instance();
    for (const char* name : {"/debug-user.dat", "/debug-user-json.dat"}) {
        // Each round begins with no save shown, so the second can't pass on what the first one
        // opened.
        look.Show(nullptr, {});
        ASSERT_TRUE(look.Open(DataFolder::Path() + name)) << name;
        EXPECT_EQ(const_cast<DataManager*>(look.Shown())->playerData->diamond, 5);
    }
    const LogCapture log;
    DataFolder::Write("no save", "a letter");
    EXPECT_FALSE(look.Open(DataFolder::Path() + "/no save"));
    EXPECT_FALSE(look.Open(DataFolder::Path() + "/nowhere"));
}

TEST_F(DevUtilsTest, ASheetIsAskedForByItsNameWhateverThatIs) {
    const LogCapture log;
    GoogleSheetReader reader("id/1", "key&1", "https://sheets.example");
    std::string asked;
    HttpReply reply{.outcome = HttpReply::Outcome::Answered, .status = 200, .body = "{}"};
    // The reply is captured by reference, so assigning to it further down changes what the next
    // request gets.
    reader.send = [&](const HttpRequest& request) -> Request<HttpReply> {
        asked = request.url;
        return reply;
    };
    World::Current().routines.Start(reader.Load("A1", "B2", "Bob's & co/1"));
    // The sheet name is put in quotes with its own quote doubled, then joined with the range and
    // escaped as a whole: Bob's & co/1 turns into 'Bob''s & co/1'!A1:B2 first, and only then do
    // the quotes become %27.
    EXPECT_EQ(asked,
              "https://sheets.example/v4/spreadsheets/id%2F1/values/"
              "%27Bob%27%27s%20%26%20co%2F1%27%21A1%3AB2?key=key%261&majorDimension=ROWS");
    EXPECT_FALSE(reader.isError);
    reply = {.outcome = HttpReply::Outcome::Answered,
             .status = 403,
             .body = R"({"error": {"code": 403, "message": "no"}})"};
    World::Current().routines.Start(reader.Load("A1", "B2", "Export", true));
    EXPECT_TRUE(asked.ends_with("majorDimension=COLUMNS"));
    EXPECT_EQ(reader.error.code, 403);
    // No reply from a server means no JSON to read, so the message is taken from the request's own
    // error.
    reply = {.outcome = HttpReply::Outcome::TimedOut, .error = "too late"};
    World::Current().routines.Start(reader.Load("A1", "B2", "Export"));
    EXPECT_TRUE(reader.isError);
    EXPECT_EQ(reader.error.message, "too late");
    // The key is part of the address, so it is looked for in the log both plain and escaped.
    EXPECT_FALSE(log.Has("key&1") || log.Has("key%261"));
}

TEST(Sheets, TellWhatWentWrong) {
    const GoogleSheetError error = FromJson<GoogleSheetError>(
        R"({"code": 403, "message": "The caller may not", "status": "PERMISSION_DENIED", "details": []})");
    EXPECT_EQ(error.ToText(), "Error 403 - PERMISSION_DENIED: The caller may not");
    GoogleSheetReader reader("id", "key", "https://sheets.example");
    reader.rawResult = R"({"range": "A1:B2", "values": [["name", "life"], ["bee", 12], []]})";
    using Rows = std::vector<std::vector<std::string>>;
    // Every cell arrives as text, the number 12 as "12", and an empty row is kept so that the rows
    // below it don't move up.
    EXPECT_EQ(reader.GetValues(), (Rows{{"name", "life"}, {"bee", "12"}, {}}));
    // An answer without "values" gives no rows.
    reader.rawResult = R"({"range": "A1:B2"})";
    EXPECT_TRUE(reader.GetValues().empty());
}

}  // namespace
}  // namespace game
