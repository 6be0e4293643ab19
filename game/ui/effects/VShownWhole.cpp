#include "game/ui/effects/VShownWhole.h"

#include "engine/core/Clock.h"
#include "engine/ui/Image.h"
#include "engine/view/Painters.h"
#include "engine/view/PicturesMissing.h"
#include "engine/view/Screen.h"

TYPE_NAME(VShownWhole, "VShownWhole");

// Behind it nothing is seen, and it would open as a black screen.
static bool fillsTheScreen(const Ref<Image>& image) {
    const Vector2 size = image->Rectangle().Size();
    return !image->Shown().empty() && image->color.a >= 1 && size.x >= Screen::width && size.y >= Screen::height;
}

void VShownWhole::Begin(const Ref<SceneObject>& dialog) {
    constexpr double patience = 0.4;  // seconds
    if (!Painters::AreStarted()) return;
    auto isMissing = [](const Ref<Image>& image) {
        return !image->texture && !image->Shown().empty() && !engine::isPainted(image->Shown());
    };
    const auto images = dialog->GetBelow<Image>();
    if (std::ranges::none_of(images, isMissing) || std::ranges::any_of(images, fillsTheScreen)) return;
    auto veil = dialog->GetOrAdd<VShownWhole>();
    veil->SetEnabled(true);
    veil->_alpha = unseen;
    veil->_begun = Clock::frame;
    veil->_latest = Clock::realTime + patience;
}

void VShownWhole::LateFrame() {
    constexpr float seconds = 0.08f;  // of its fading in
    const bool isPainted = Clock::frame > _begun + 1 && engine::lastFrameWithMissingPictures() < Clock::frame - 1;
    if (_alpha <= unseen && !isPainted && Clock::realTime < _latest) return;
    _alpha = std::min(1.f, _alpha + Clock::realDelta / seconds);
    if (_alpha >= 1) SetEnabled(false);
}
