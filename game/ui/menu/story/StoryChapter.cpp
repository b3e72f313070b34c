#include "game/ui/menu/story/StoryChapter.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/draw/Line.h"
#include "engine/motion/Spline.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/progress/StoryModeData.h"
#include "game/ui/menu/battle/SkyWindow.h"

namespace game {

DESCRIBE(StoryChapter) { AUTHORED(scenery, textName, way, foes); }

void StoryChapter::Install(int stage, std::span<const Vec2> places) {
    const auto& chapter = *MapStoryModeInfo::Instance().listStageInfo.at(static_cast<size_t>(stage));
    const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(stage);
    scenery->Show(chapter.theme.sky, place ? place->spriteStageAvatar : nullptr);
    scenery->GetObject().SetLocalScale({stage % 2 ? -1.0f : 1.0f, 1});
    textName->SetText(place ? Texts::Of(place->NameTerm()) : "");

    // Before a boss's stop it can be seen who waits there.
    const auto maps = chapter.ListMapInfo(StoryDifficulty::Easy);
    for (size_t i = 0; i < foes.size(); ++i) {
        const size_t map = maps.size() * (i + 1) / foes.size();
        const bool isThere = map > 0 && !maps[map - 1]->listEnemyInfo.empty();
        foes[i]->Show(isThere ? maps[map - 1]->listEnemyInfo.back().avatar : nullptr);
    }

    constexpr float step = 14;
    const Spline road(places);
    for (size_t piece = 2; piece < places.size(); ++piece) {
        Line& line = piece == 2 ? *way : way->GetObject().Clone().Get<Line>();
        line.points.clear();
        const float from = piece == 2 ? 0 : road.DistanceOf(piece - 1), to = road.DistanceOf(piece);
        for (float at = from; at < to; at += step) line.points.push_back(road.At(at));
        line.points.push_back(road.At(to));
        pieces.emplace_back(&line);
    }
}

void StoryChapter::ShowProgress(int clearedMaps) {
    for (size_t i = 0; i < pieces.size(); ++i) {
        const bool isCleared = static_cast<int>(i) < clearedMaps;
        pieces[i]->color = isCleared ? Color{1, 0.92f, 0.62f, 0.95f} : Color{0.62f, 0.56f, 0.95f, 0.42f};
    }
}

}  // namespace game
