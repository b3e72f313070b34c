#include "game/ui/menu/story/StoryChapter.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/draw/Line.h"
#include "engine/motion/Spline.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/maps/MapBoss.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/player/progress/StoryModeData.h"
#include "game/ui/menu/battle/SkyWindow.h"

namespace game {

DESCRIBE(StoryChapter) { AUTHORED(scenery, textName, way, foes); }

static const Picture* PortraitOf(const std::string& boss) {
    const auto waves = WavesOf(boss);
    if (!waves || waves->listWavePatternInfo.empty() || waves->listWavePatternInfo[0].monsters.empty())
        return nullptr;
    const TemplateRef who = waves->listWavePatternInfo[0].monsters[0].defaultPrefab;
    return who ? PortraitOfBoss(*who) : nullptr;
}

void StoryChapter::Install(int stage, std::span<const Vec2> places) {
    const auto& chapter = *MapStoryModeInfo::Instance().listStageInfo.at(static_cast<size_t>(stage));
    const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(stage);
    scenery->Show(chapter.theme.sky, place ? place->spriteStageAvatar : nullptr);
    scenery->GetObject().SetLocalScale({stage % 2 ? -1.0f : 1.0f, 1});
    textName->SetText(place ? Texts::Of(place->NameTerm()) : "");

    for (size_t i = 0; i < foes.size(); ++i)
        foes[i]->Show(chapter.bosses.empty() ? nullptr
                                             : PortraitOf(chapter.bosses[i % chapter.bosses.size()]));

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
