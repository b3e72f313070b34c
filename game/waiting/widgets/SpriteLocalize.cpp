/*
 * Swaps the picture when the object is enabled and whenever the texts report a change.
 */
#include "game/waiting/widgets/SpriteLocalize.h"

#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"

namespace game {

DESCRIBE(SpriteLocalize) { AUTHORED(spriteEnglish, spriteVietnamese); }

void SpriteLocalize::OnCreated() {
    Texts::OnChanged().Add(this, [this] { Show(); });
}

void SpriteLocalize::Show() {
    const Picture* now = Texts::Language() == "vi" ? spriteVietnamese : spriteEnglish;
    // Without a picture for the language the image keeps what it shows; the other language does
    // not step in.
    if (!now) return;
    auto& image = GetObject().Get<ImageView>();
    image.Show(now);
    image.TakeNaturalSize();
}

}  // namespace game
