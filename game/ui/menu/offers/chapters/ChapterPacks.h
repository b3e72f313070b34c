#pragma once
// The packs of the chapters that the player has reached and not bought yet, as the shop's island and their
// own place show them.

#include <vector>

#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/ui/menu/offers/Picnic.h"

namespace game::ChapterPacks {

std::vector<ChapterPackInfo> Left();
std::vector<Picnic::Pack> Laid(const std::vector<ChapterPackInfo>& packs);
// How many chests may still come without the hearts that one waits for.
std::string ChestsLeft();

int CountNew();  // 1 while there is a later one than the player has looked at
void See(const ChapterPackInfo& pack);

}  // namespace game::ChapterPacks
