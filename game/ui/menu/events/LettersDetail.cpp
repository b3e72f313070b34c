// The letters of a word for rewards: bosses and magic chests lose them. Its template is
// ui/menu/events/letters.

#include <algorithm>

#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/ui/menu/events/EventBasket.h"
#include "game/ui/menu/events/EventLetter.h"
#include "game/ui/menu/events/ExchangeDetail.h"

namespace game {

class LettersDetail final : public ExchangeDetail {
    COMPONENT(LettersDetail, ExchangeDetail)

  public:
    void InitData(std::shared_ptr<IEventData> event) override;
    void Refresh() override;

  protected:
    EventTrades::Traded Exchange() override { return EventTrades::Exchange(Data<LettersEvent>()); }

  private:
    void HangUp(std::string_view word);

    TemplateRef panelWord;
    Ref<Object> wordItemContainer;
    Ref<Label> found;                             // what the ship brings next
    std::vector<Ref<EventLetter>> listPanelWord;  // by their places in the word
};
DESCRIBE(LettersDetail) { AUTHORED(panelWord, wordItemContainer, found); }

// The base takes the event before Data is read. HangUp has to come before Refresh, which fills
// only the tiles that already hang.
void LettersDetail::InitData(std::shared_ptr<IEventData> event) {
    ExchangeDetail::InitData(std::move(event));
    const auto& word = Data<LettersEvent>();
    HangUp(word.wordEvent);
    basket->Show(word.rewards);
    Refresh();
}

// On a line that sags between its ends, seven letters as large as they were drawn.
void LettersDetail::HangUp(std::string_view word) {
    constexpr float widest = 83, room = 581, end = 249, sag = 36, slant = 8;
    const auto letters = static_cast<float>(word.size());
    // The distance between tiles is at most 83 and shrinks when the word would be wider than 581.
    // Seven letters give 581 / 7 = 83; ten give 58.1, and each tile is scaled to 58.1 / 83 = 0.7.
    // The max keeps an empty word from dividing by zero.
    const float pitch = std::min(widest, room / std::max(letters, 1.0f));
    for (size_t i = 0; i < word.size(); ++i) {
        // Places count from the middle, so the word is centred on 0. Of seven letters the first
        // has x = -3 * 83 = -249 and away = -1, the last has away = 1.
        const float x = (static_cast<float>(i) - (letters - 1) / 2) * pitch, away = x / end;
        Object& tile = panelWord->Create(wordItemContainer.Get());
        tile.Get<Box>().SetOffset({x, sag * away * away});
        tile.SetLocalAngle(slant * away);
        tile.SetLocalScale(pitch / widest);
        listPanelWord.emplace_back(&tile.Get<EventLetter>());
    }
}

void LettersDetail::Refresh() {
    const auto& word = Data<LettersEvent>();
    // Stops at the shorter of tiles and quantities, so neither is read past its end.
    for (size_t i = 0; i < listPanelWord.size() && i < word.myWordQuantity.size(); ++i)
        listPanelWord[i]->SetData(word.wordEvent.substr(i, 1), word.myWordQuantity[i]);
    // The first letter with a quantity of 0 is the one to show: 1, 0, 2 gives index 1. If none is
    // missing, the index is the length of the list, and for a word of that length the remainder
    // brings it back to the first letter. The max avoids a remainder by zero for an empty word.
    const auto missing = std::ranges::find(word.myWordQuantity, 0) - word.myWordQuantity.begin();
    found->SetText(
        word.wordEvent.substr(static_cast<size_t>(missing) % std::max<size_t>(word.wordEvent.size(), 1), 1));
    ShowExchanges(word.exchangedRewardCount, word.maxExchangeReward,
                  EventTrades::CanExchange(word) == EventTrades::Status::Successful);
}

}  // namespace game
