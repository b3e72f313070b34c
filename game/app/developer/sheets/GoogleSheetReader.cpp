/*
 * Asks a spreadsheet service for a range of cells and turns its JSON reply into rows of text. Load
 * builds the address, awaits send and leaves its outcome in rawResult, isError and error.
 * GetValues parses rawResult anew, so it belongs after a Load that ended without an error.
 */
#include "game/app/developer/sheets/GoogleSheetReader.h"

#include <cstdlib>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/catalogue/Terms.h"

namespace game {

static std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string GoogleSheetError::ToText() const { return Format("Error {0} - {1}: {2}", code, status, message); }

GoogleSheetReader::GoogleSheetReader(std::string ofSpreadsheet)
    : GoogleSheetReader(std::move(ofSpreadsheet), Environment("VANTARIL_SHEETS_KEY"),
                        Environment("VANTARIL_SHEETS")) {}

Routine GoogleSheetReader::Load(std::string fromCell, std::string toCell, std::string sheetId,
                                bool columnsDimension) {
    // What an earlier Load left is cleared, so one reader can serve several ranges.
    isError = false;
    error = {};
    rawResult.clear();
    const auto dimension = columnsDimension ? GoogleSheetDimension::COLUMNS : GoogleSheetDimension::ROWS;
    // A quote inside the sheet's name is doubled: It's with A1 and B2 becomes 'It''s'!A1:B2.
    const std::string range = Format("'{0}'!{1}:{2}", Replace(sheetId, "'", "''"), fromCell, toCell);
    const HttpReply reply =
        co_await send({.url = Format("{0}/v4/spreadsheets/{1}/values/{2}?key={3}&majorDimension={4}", host,
                                     Http::Encode(spreadsheetId), Http::Encode(range), Http::Encode(apiKey),
                                     NameOf(dimension))});
    if (reply.outcome != HttpReply::Outcome::Answered) {
        isError = true;
        // Without an answer there is no status, so the code stays 0.
        error = {.message = reply.error.empty() ? "there is no connection" : reply.error};
        co_return;
    }
    rawResult = reply.body;
    // True means that the reply was read, even if it held a refusal; in that case the service's
    // own code and message stand in error.
    const bool isRead = Guarded("reading a spreadsheet", [&] {
        const JsonValue read = JsonValue::Parse(rawResult);
        const JsonValue* refusal = read.Find("error");
        if (!refusal) return;
        isError = true;
        ReadJson(*refusal, TypeOf<GoogleSheetError>(), &error);
    });
    if (isRead) co_return;
    isError = true;
    // Reached when parsing threw; it replaces whatever was half filled in with the HTTP status.
    error = {.code = reply.status, .message = "the reply is no JSON"};
}

// Text is taken without its quotes, other kinds as JSON writes them: the number 12 becomes "12".
static std::string TextOf(const JsonValue& cell) {
    return cell.kind == JsonValue::Kind::Text ? cell.text : ToJson(cell);
}

std::vector<std::vector<std::string>> GoogleSheetReader::GetValues() const {
    const JsonValue read = JsonValue::Parse(rawResult);
    const JsonValue* values = read.Find("values");
    std::vector<std::vector<std::string>> all;
    if (!values) return all;  // nothing is written there
    for (const JsonValue& row : values->items) {
        auto& cells = all.emplace_back();
        for (const JsonValue& cell : row.items) cells.push_back(TextOf(cell));
    }
    return all;
}

}  // namespace game
