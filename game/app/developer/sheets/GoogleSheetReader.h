#pragma once
// Reads a range of cells of an online spreadsheet. Where the service is, and the key that opens it, stand in
// the environment, as VANTARIL_SHEETS (https://...) and VANTARIL_SHEETS_KEY: they belong into no file and no
// log.
//
//     GoogleSheetReader reader("1A2b...");
//     co_await reader.Load("A1", "F40", "Monsters");
//     if (!reader.isError) Use(reader.GetValues());

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "engine/net/Http.h"
#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

struct GoogleSheetError {
    int code = 0;
    std::string message, status;
    FIELDS(GoogleSheetError, code, message, status)

    std::string ToText() const;
};

enum class GoogleSheetDimension { DIMENSION_UNSPECIFIED, ROWS, COLUMNS };
ENUM_NAMES(GoogleSheetDimension, DIMENSION_UNSPECIFIED, ROWS, COLUMNS)

class GoogleSheetReader {
  public:
    explicit GoogleSheetReader(std::string ofSpreadsheet);
    GoogleSheetReader(std::string ofSpreadsheet, std::string withKey, std::string atHost)
        : spreadsheetId(std::move(ofSpreadsheet)), apiKey(std::move(withKey)), host(std::move(atHost)) {}

    bool isError = false;
    GoogleSheetError error;
    std::string rawResult;
    std::function<Request<HttpReply>(HttpRequest)> send = Http::Ask;

    // The reader has to live until the routine ends.
    Routine Load(std::string fromCell, std::string toCell, std::string sheetId,
                 bool columnsDimension = false);
    // Each row, or each column, cell by cell. Throws JsonError for a reply that has none.
    std::vector<std::vector<std::string>> GetValues() const;

  private:
    std::string spreadsheetId, apiKey, host;
};

}  // namespace game
