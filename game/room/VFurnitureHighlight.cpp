/*
 * Moves the tint of a group's pictures from one level to another and back every 1.8 seconds.
 * PlayImageBreathingAnim notes a start time, and Frame works out the level from the real time
 * passed since then, so the pace does not depend on the frame rate. The start time is the only
 * state: stopping empties it and restores the neutral level.
 */
#include "game/room/VFurnitureHighlight.h"

#include "game/room/VFurnitureArt.h"

static constexpr double BREATHING_INTERVAL = 1.8;
static constexpr float neutralTint = 0.5f;

// The tints between which it breathes.
static std::pair<float, float> highlightOf(const Ref<Image>& furniture) {
    auto kind = furniture->object->Parent()->Get<VFurnitureEffectType>();
    if (!kind) return {VFurnitureEffectType::UsualBegin, VFurnitureEffectType::UsualEnd};
    return {kind->highlightBeginFactor, kind->highlightEndFactor};
}

void VFurnitureHighlight::PlayImageBreathingAnim() {
    if (!Group().Art()->Picture()) return;
    // Asking again while it breathes keeps the old start, so the tint does not jump.
    if (!_startBreathingTime) _startBreathingTime = Clock::realTime - GenBreathingStartTime();
    RefreshFurnitureBreathingAnim();
}

void VFurnitureHighlight::StopImageBreathingAnim() {
    if (std::exchange(_startBreathingTime, std::nullopt)) SetTint(neutralTint);
}

void VFurnitureHighlight::Frame() {
    if (_startBreathingTime && Group().Art()->Picture()) RefreshFurnitureBreathingAnim();
}

// So far into a breath that, with the usual tints, it begins with the furniture's own colours.
double VFurnitureHighlight::GenBreathingStartTime() const {
    auto [begin, end] = highlightOf(Group().Art()->Picture());
    // Equal ends would divide by zero. From 0.4 to 0.6 this gives 0.45 seconds, where the tint is
    // 0.5.
    return begin == end ? 0 : BREATHING_INTERVAL / 2 * (1 - (neutralTint - begin) / (end - begin));
}

void VFurnitureHighlight::RefreshFurnitureBreathingAnim() {
    constexpr double half = BREATHING_INTERVAL / 2;
    auto [begin, end] = highlightOf(Group().Art()->Picture());
    double time = std::fmod(Clock::realTime - *_startBreathingTime, BREATHING_INTERVAL);
    SetTint(Lerp(begin, end, static_cast<float>(1 - std::abs(half - time) / half)));
}

void VFurnitureHighlight::SetTint(float level) {
    for (auto& picture : Group().Art()->Pictures()) {
        for (auto& part : picture->object->GetBelow<Image>()) {
            Material& material = part->OwnMaterial();
            material.shader = Material::Glowing;
            material.Set("_TintColor", Color{level, level, level, neutralTint});
        }
    }
}
