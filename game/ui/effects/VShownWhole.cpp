/*
 * Holds a dialog almost transparent until its pictures are painted, then lets it appear. Begin
 * sets the component up only when something is missing. LateFrame shows the dialog at once if the
 * one check by missesNothing succeeds, and otherwise fades it in after frames without missing
 * pictures or at the deadline. Then it disables itself and runs the action kept by WhenShown.
 */
#include "game/ui/effects/VShownWhole.h"

#include "engine/core/Clock.h"
#include "engine/ui/Image.h"
#include "engine/view/CalmFrame.h"
#include "engine/view/Painters.h"
#include "engine/view/PicturesMissing.h"

TYPE_NAME(VShownWhole, "VShownWhole");

bool VShownWhole::IsPainted(const Ref<SceneObject>& object) {
    auto isMissing = [](const Ref<Image>& image) {
        const std::string& picture = image->Shown();
        return !image->texture && image->fill > 0 && !picture.empty() && !engine::isPainted(picture);
    };
    return !Painters::AreStarted() || std::ranges::none_of(object->GetBelow<Image>(), isMissing);
}

void VShownWhole::Begin(const Ref<SceneObject>& dialog, double patience) {
    if (IsPainted(dialog)) return;
    auto veil = dialog->GetOrAdd<VShownWhole>();
    veil->SetEnabled(true);
    veil->_alpha = unseen;
    veil->_hasStarted = false;
    veil->_begun = Clock::frame;
    veil->_latest = Clock::realTime + patience;
}

void VShownWhole::WhenShown(Action action) {
    if (!IsEnabled()) return action();
    _whenShown = std::move(action);
}

// What a template shows until its dialog has started may never have been painted, and is not missed any more.
bool VShownWhole::missesNothing() {
    if (_hasStarted || Clock::frame == _begun || engine::isPictureStill()) return false;
    _hasStarted = true;
    return IsPainted(object);
}

void VShownWhole::LateFrame() {
    constexpr float seconds = 0.08f;  // of its fading in
    // After a Begin in frame 10 this is true in frame 12 at the earliest, and only if frames 11
    // and 12 missed no picture.
    const bool isDrawn = Clock::frame > _begun + 1 && engine::lastFrameWithMissingPictures() < Clock::frame - 1;
    if (missesNothing())
        _alpha = 1;
    else if (_alpha <= unseen && !isDrawn && Clock::realTime < _latest)
        return;
    _alpha = std::min(1.f, _alpha + Clock::realDelta / seconds);
    if (_alpha < 1) return;
    // Disabled before the action runs, so that a WhenShown or Begin called from there finds this
    // wait finished.
    SetEnabled(false);
    if (_whenShown) std::exchange(_whenShown, nullptr)();
}
