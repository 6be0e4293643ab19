#include "game/board/VEraseMapBackground.h"

#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "game/level/VEraseManager.h"

namespace VMatch3 {
TYPE_NAME(VEraseMapBackground, "VEraseMapBackground");
TYPE_NAME(VEraseMapUIBackground, "VEraseMapUIBackground");

// Only photos and drawings have a size of their own: the rest is painted to fit.
static Vector2 OwnSizeOf(const std::string& sprite) {
    return Pictures::HasOwnSize(sprite) ? Pictures::SizeOf(sprite) : Screen::world.Size();
}

static Vector2 CoveringSize(Vector2 size) { return size * std::max(Screen::width / size.x, Screen::height / size.y); }

void VEraseMapBackground::Enabled() {
    _picture = object->GetOrAdd<SpriteRenderer>();
    if (std::string named = VEraseManager::BackgroundSprite(); !named.empty()) _picture->sprite = named;
    FitImage();
}

void VEraseMapBackground::FitImage() {
    const Vector2 size = OwnSizeOf(_picture->sprite);
    _picture->size = fitMode == FitMode::SHOW_ALL ? CoveringSize(size) : size;
}

void VEraseMapBackground::On(VUIEvents::DialogPush& e) {
    if (e.dialogName == "M3_Saving_Pot" || e.dialogName == "Game_Level_Complete_Dialog") _isDarkening = true;
}

void VEraseMapBackground::Frame() {
    constexpr float deeperDarkAlpha = 0.4f;
    constexpr float opacity = 0.8f;  // at once, while the picture dims bit by bit
    if (!_isDarkening) return;
    _curAlpha = std::max(deeperDarkAlpha, _curAlpha - Clock::delta);
    _isDarkening = _curAlpha > deeperDarkAlpha;
    _picture->color = {_curAlpha, _curAlpha, _curAlpha, opacity};
}

void VEraseMapUIBackground::FitImage() {
    object->position = {};
    object->GetOrAdd<Rect>()->SetSize(CoveringSize(OwnSizeOf(object->GetOrAdd<Image>()->Shown())));
}
}  // namespace VMatch3
