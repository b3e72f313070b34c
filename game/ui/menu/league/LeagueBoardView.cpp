/*
 * Keeps everybody in one list, the best first, where the index decides the rank, the height of the
 * banner and who stands on the podium. The first lines, as many as there are podium places, have
 * no row; each later one must have its row before Fill runs. Show builds all of it anew, while
 * Climb and Change reorder the lines and then let the rows glide after them. Those two have to be
 * awaited one after the other, because Rise holds a row and an index across its waits.
 */
#include "game/ui/menu/league/LeagueBoardView.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/menu/league/LeaderboardRowController.h"
#include "game/ui/menu/league/LeaguePodiumPlace.h"

namespace game {

DESCRIBE(LeagueBoardView) { AUTHORED(podium, scroll, content, row, spacing, ownRoom, margin, below); }

static constexpr float rowHeight = 86, settling = 0.3f, changing = 0.5f;

void LeagueBoardView::OnCreated() {
    for (const auto& place : podium)
        place->onTapped = [this](const WSLeaderBoardItem& player) {
            if (onTapped) onTapped(player);
        };
}

// ---- where everybody is

size_t LeagueBoardView::Mine() const {
    // Gives lines.size() when the player isn't on the board, so compare before using it as an
    // index.
    return static_cast<size_t>(
        std::ranges::find_if(lines, [](const Line& line) { return line.player.IsMe(); }) - lines.begin());
}

// Distance from the top of the content down to a row, with extra room on both sides of the
// player's own. With the defaults, three podium places and the player at index 5, index 4 lies at
// 100, the player at 196 and index 6 at 292: gaps of 10 instead of 2. No row moves aside for a
// player who is on the podium or missing. It depends on the order of lines, so that must be final
// before rows are placed.
float LeagueBoardView::TopOf(size_t index) const {
    const size_t mine = Mine();
    const float place = static_cast<float>(index) - static_cast<float>(podium.size());
    const float room = mine < podium.size() || index < mine ? 0 : index == mine ? ownRoom / 2 : ownRoom;
    return margin + place * (rowHeight + spacing) + room;
}

// Where the row is at this moment, perhaps in the middle of a slide, while TopOf tells where it
// belongs. Offsets grow upwards, hence the sign.
static float TopNow(const LeaderboardRowController& row) { return -row.GetObject().Get<Box>().Offset().y; }

float LeagueBoardView::Longest() const {
    // Never below zero, as the clamps that use it need an upper bound that isn't under the lower
    // one.
    return std::max(content->Size().y - scroll->GetObject().Get<Box>().Size().y, 0.0f);
}

void LeagueBoardView::ScrollBy(float down) {
    scroll->Scroll({0, std::clamp(scroll->Scrolled().y + down, 0.0f, Longest())});
}

void LeagueBoardView::FitContent() {
    // A board shorter than the podium would otherwise give a negative place and too little height.
    const size_t below3 = std::max(lines.size(), podium.size());
    content->SetSize(Axis::Up, TopOf(below3) + below);
    // Longest reads this size right after, so the layout can't wait.
    Interface::LayOutNow(*content);
}

void LeagueBoardView::ScrollToPlayer(float seconds) {
    const size_t mine = Mine();
    const float window = scroll->GetObject().Get<Box>().Size().y;
    // On the podium or missing, the player leaves the view at the top. Otherwise a row at 900 has
    // its middle at 943, and a window of 600 scrolls to 643, if the content is long enough.
    const float middle = mine < podium.size() || mine == lines.size() ? 0 : TopOf(mine) + rowHeight / 2;
    const float from = scroll->Scrolled().y, to = std::clamp(middle - window / 2, 0.0f, Longest());
    if (seconds <= 0) return scroll->Scroll({0, to});
    Count(this, from, to, seconds, [this](double at) { scroll->Scroll({0, static_cast<float>(at)}); });
}

// ---- rows

LeaderboardRowController& LeagueBoardView::MakeRow(size_t index) {
    auto& made = row->Create(&content->GetObject()).Get<LeaderboardRowController>();
    made.onClick = [this](const WSLeaderBoardItem& player) {
        if (onTapped) onTapped(player);
    };
    made.GetObject().Get<Box>().SetOffset({0, -TopOf(index)});
    lines[index].row = &made;
    return made;
}

// The row must already be out of lines: it takes no more taps, fades while it slides off by its
// own width, and is destroyed only when the slide has ended.
void LeagueBoardView::Leave(LeaderboardRowController& gone) {
    Object& object = gone.GetObject();
    object.Get<Group>().usable = false;
    FadeTo(object.Get<Group>(), 0, changing).Ease(Ease::OutQuart);
    SlideBy(object.Get<Box>(), {object.Get<Box>().Size().x, 0}, changing)
        .Ease(Ease::OutQuart)
        .Then(&gone, [&object] { object.Destroy(); });
}

void LeagueBoardView::Fill() {
    for (size_t i = 0; i < lines.size(); ++i) {
        WSLeaderBoardItem& player = lines[i].player;
        const bool hasClimbed = player.IsMe() && placesWon > 0;
        // The rank comes from the index, whatever the entry said. Climbed places are handed on as
        // a negative number, which is how the row reads a way up: 4 places won become -4.
        player.rank = static_cast<int>(i) + 1;
        player.isRankChanged = hasClimbed;
        player.rankChangedValue = hasClimbed ? -placesWon : 0;
        if (i < podium.size())
            podium[i]->Show(player);
        else
            lines[i].row->SetData(LeaderboardRowController::RowType::League, player);
    }
    for (size_t i = lines.size(); i < podium.size(); ++i) podium[i]->ShowNobody();
    if (const size_t mine = Mine(); mine < lines.size() && lines[mine].row)
        lines[mine].row->GetObject().SetSiblingIndex(lines.size());  // above its neighbours
}

void LeagueBoardView::Settle(float seconds, float delay) {
    for (size_t i = podium.size(); i < lines.size(); ++i) {
        Box& box = lines[i].row->GetObject().Get<Box>();
        if (const Vec2 place(0, -TopOf(i)); box.Offset() != place) SlideTo(box, place, seconds).Delay(delay);
    }
}

void LeagueBoardView::TakeFrom(const Board& board) {
    constexpr size_t most = 60;  // an old or broken save may hold a board of any length
    lines.clear();
    // Entries are copied, so the ranks and scores written here don't reach the stored board.
    for (size_t i = 0; i < std::min(board.size(), most); ++i) lines.push_back({*board[i], {}});
}

void LeagueBoardView::Show(const Board& board) {
    Object& all = content->GetObject();
    for (size_t i = 0; i < all.ChildCount(); ++i) all.Child(i).Destroy();
    placesWon = 0;
    TakeFrom(board);
    // Rows need all lines to be there for their height, Fill needs the rows, and scrolling needs
    // the height from FitContent.
    for (size_t i = podium.size(); i < lines.size(); ++i) MakeRow(i);
    Fill();
    FitContent();
    ScrollToPlayer();
}

// ---- up

// The player's banner flies up, and the view follows. Onto the podium it leaves the list at its upper end.
Routine LeagueBoardView::Rise(Line me, size_t to) {
    constexpr float speed = 800;
    Object& object = me.row->GetObject();
    object.SetSiblingIndex(lines.size());
    co_await ScaleTo(object, 1.05f, settling);
    // The way is measured from where the banner is now. For the podium it ends one row height
    // above the content. At 800 pixels a second, 880 pixels take 1.1 seconds.
    const float from = TopNow(*me.row), end = to < podium.size() ? -rowHeight : TopOf(to);
    const float scrolled = scroll->Scrolled().y, seconds = std::abs(from - end) / speed;
    co_await Count(this, 0, 1, seconds, [this, row = me.row, from, end, scrolled](double share) {
        const float way = static_cast<float>(share) * (end - from);
        row->GetObject().Get<Box>().SetOffset({0, -(from + way)});
        // The view moves by the same way as the banner, which therefore stands still on the screen
        // until the scrolling meets its end.
        scroll->Scroll({0, std::clamp(scrolled + way, 0.0f, Longest())});
    }).Ease(Ease::Linear);
    ScaleTo(object, 1, settling);
    if (to >= podium.size()) co_return;
    object.Destroy();
    lines[to].row = {};
    // With three places and a climb from index 6 to 1, whoever was at index 2 is now at 3 and has
    // had no row until now.
    MakeRow(podium.size());  // for who has lost their place there
}

Routine LeagueBoardView::Climb(int score) {
    const size_t from = Mine();
    if (from == lines.size() || score <= lines[from].player.score) co_return;
    Line me = lines[from];
    me.player.score = score;
    lines[from].player.score = score;
    if (me.row) me.row->SetData(LeaderboardRowController::RowType::League, me.player);
    // Equal scores stay ahead of the player. With 900, 700, 500 and the player rising to 700 from
    // index 3, the first lower score is at index 2, so one place is won. If only those behind are
    // lower, the minimum keeps the player's place.
    const auto above =
        std::ranges::find_if(lines, [score](const Line& line) { return line.player.score < score; });
    const size_t to = std::min(static_cast<size_t>(above - lines.begin()), from);
    placesWon = static_cast<int>(from - to);
    if (to < from) {
        // Moves the one line up and everybody between down by one, keeping their order.
        std::rotate(lines.begin() + static_cast<std::ptrdiff_t>(to),
                    lines.begin() + static_cast<std::ptrdiff_t>(from),
                    lines.begin() + static_cast<std::ptrdiff_t>(from) + 1);
        // A player who was on the podium already has no banner to fly; Fill alone changes the
        // places.
        if (me.row) co_await Rise(me, to);
    }
    Fill();
    Settle(settling);
    co_await Seconds(placesWon > 0 ? 1 : settling);  // to enjoy it
}

// ---- others come and go

Routine LeagueBoardView::Change(Board board) {
    std::vector<Line> before = std::exchange(lines, {});
    TakeFrom(board);
    std::vector<size_t> arrived;
    for (size_t i = podium.size(); i < lines.size(); ++i) {
        // Rows are handed over by player id. Someone who drops off the podium has no row to bring
        // and counts as arrived; someone who gets onto it leaves theirs in before, and it flies
        // off with those who are gone.
        const auto known = std::ranges::find_if(before, [&](const Line& line) {
            return line.row && line.player.playerId == lines[i].player.playerId;
        });
        if (known == before.end())
            arrived.push_back(i);
        else
            lines[i].row = std::exchange(known->row, {});
    }
    for (const Line& gone : before)
        if (gone.row) Leave(*gone.row);

    // The player's own banner stays where it is on the screen, and the others find their places around it.
    const size_t mine = Mine();
    const auto me = std::ranges::find_if(before, [](const Line& line) { return line.player.IsMe(); });
    const bool isNewWeek =
        me != before.end() && mine < lines.size() && lines[mine].player.score < me->player.score;
    // A score lower than before means that counting began again, so the places of the last climb
    // no longer hold.
    if (isNewWeek) placesWon = 0;
    const float moved = mine < lines.size() && lines[mine].row && !before.empty() &&
                                std::ranges::find(arrived, mine) == arrived.end()
                            ? TopOf(mine) - TopNow(*lines[mine].row)
                            : 0;
    FitContent();
    const float scrolled = scroll->Scrolled().y;
    ScrollBy(moved);
    // Scrolling may stop at an end, so what it really did is measured. If the player's place moves
    // down by 176 but only 100 can be scrolled, all kept rows shift by 100, look unmoved, and
    // slide the other 76 later.
    const float kept = scroll->Scrolled().y - scrolled;
    for (size_t i = podium.size(); i < lines.size(); ++i)
        if (lines[i].row) {
            Box& box = lines[i].row->GetObject().Get<Box>();
            box.SetOffset(box.Offset() - Vec2(0, kept));
        }
    // Made only after that shift, which would have pushed them from their places too.
    for (const size_t i : arrived) {
        Object& object = MakeRow(i).GetObject();
        Box& box = object.Get<Box>();
        object.Get<Group>().opacity = 0;
        FadeTo(object.Get<Group>(), 1, changing).Delay(changing).Ease(Ease::OutQuart);
        const Vec2 place = box.Offset();
        box.SetOffset(place - Vec2(content->Size().x, 0));
        SlideTo(box, place, changing).Delay(changing).Ease(Ease::OutQuart);
    }
    Fill();
    for (size_t i = podium.size(); i < lines.size(); ++i) {
        if (std::ranges::find(arrived, i) != arrived.end()) continue;
        SlideTo(lines[i].row->GetObject().Get<Box>(), {0, -TopOf(i)}, changing).Delay(changing / 2);
    }
    // Those who leave take the first half second, those who stay move from 0.25 to 0.75, and those
    // who arrive come in from 0.5 to 1.
    co_await Seconds(2 * changing);
}

}  // namespace game
