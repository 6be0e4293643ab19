// How a look enters its place, and the breathing of the selected group.
#include "engine/motion/AnimationClip.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/view/Painters.h"
#include "engine/view/Pictures.h"
#include "game/resources/VResourceManager.h"
#include "game/room/FurnitureTags.h"
#include "game/room/VFurnitureAppearEffect.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/GameUtils/Scene.h"

namespace {
using ArtEffect = VFurnitureEffectType::VFurEffectType;

constexpr double BREATHING_INTERVAL = 1.8;
// The level left behind when the breathing stops. SetTint also uses it as the alpha of each tint
// colour, so only red, green and blue move.
constexpr float neutralTint = 0.5f;

std::string GetClipPath(ArtEffect type) {
    switch (type) {
        case ArtEffect::Bounce: return "Rooms/Common/effect/change2_small";
        case ArtEffect::BigFurniture: return "Rooms/Common/effect/change2_big";
        case ArtEffect::Window: return "Rooms/Common/effect/change3_window";
        default: return VFurnitureEffectType::IsFlat(type) ? "Rooms/Common/effect/change1_wall" : "";
    }
}

// False when there is no such clip.
bool playClip(const Ref<SceneObject>& art, ArtEffect type, const std::string& name) {
    // The clip is looked up before the art is touched, so art without one gains no Animation
    // component and the caller can fall back.
    auto clip = AnimationClip::Find(GetClipPath(type));
    if (!clip) return false;
    auto animation = art->GetOrAdd<Animation>();
    animation->AddClip(name, clip);
    animation->Play(name);
    return true;
}

// The look now in place is taken to be the last child of its root; a null or childless root gives
// null.
Ref<SceneObject> lastChildOf(const Ref<SceneObject>& root) {
    return root && root->ChildCount() > 0 ? root->Child(root->ChildCount() - 1) : nullptr;
}

Ref<VFurnitureEffectType> kindOf(const Ref<SceneObject>& art) {
    return art ? art->Get<VFurnitureEffectType>() : nullptr;
}

// Undoes both ways of hiding used here, switched-off pictures and zero alpha, so it can end an
// entrance at either stage.
void showPlainly(const Ref<SceneObject>& art) {
    for (auto& image : MainImagesOf(art)) image->object->SetActive(true);
    SetArtAlpha(art, 1);
}

// The tints between which it breathes.
std::pair<float, float> highlightOf(const Ref<Image>& furniture) {
    auto kind = kindOf(furniture->object->Parent());
    if (!kind) return {VFurnitureEffectType::UsualBegin, VFurnitureEffectType::UsualEnd};
    return {kind->highlightBeginFactor, kind->highlightEndFactor};
}
}  // namespace

// Once, in real time, and also while a dialog covers the room: no picture may stay hidden for want of it.
void VFurnitureGroupView::After(double realSeconds, Action step) {
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(realSeconds, own([this, step] {
        // Steps may use the view freely, since they are dropped when it is gone by then. Art
        // captured by a step can be destroyed earlier and needs its own check.
        if (!gone()) step();
        return true;
    }));
}

List<Ref<SceneObject>> VFurnitureGroupView::PlacedArts() const {
    List<Ref<SceneObject>> arts;
    if (auto art = lastChildOf(_furnitureTrans)) arts.push_back(art);
    for (auto& root : addOnsRoots)
        if (auto art = lastChildOf(root)) arts.push_back(art);
    return arts;
}

// ---- entering ----

void VFurnitureGroupView::PlayEntrance(EffectType effect) {
    if (effect == EffectType::FIRSTTIME) return PlayFirstTimeFx();
    if (effect != EffectType::NONE) return PlayAppearFx(effect);
    if (auto art = lastChildOf(_furnitureTrans); _furnitureImage && !_furnitureImage->object->ActiveItself())
        showPlainly(art);  // it was hidden for an effect that does not come
}

void VFurnitureGroupView::PlayAppearFx(EffectType effect) {
    // With add-ons the animation goes through a timer of zero seconds. The arts are looked up when
    // the step runs, so add-ons placed up to then take part.
    if (_curAddOns.empty())
        PlaySwitchAnim();
    else
        After(0, [this] { PlaySwitchAnim(); });

    auto kind = kindOf(lastChildOf(_furnitureTrans));
    // A flat look is heard by its surface, 0.7 seconds after this call. NO_SOUND is asked only in
    // the other branch and does not mute it.
    if (kind && kind->IsFlat()) {
        const char* sound = VFurnitureEffectType::IsOnFloor(kind->effectType) ? "ui_fur_floor" : "ui_fur_wall";
        After(0.7, [sound] { Send(GameEvents::PlaySound::Create(sound)); });
    } else if (effect != EffectType::NO_SOUND) {
        Send(GameEvents::PlaySound::Create("ui_furniture_buy"));
    }
}

void VFurnitureGroupView::PlaySwitchAnim() {
    // The kind of the main furniture decides for the add-ons as well; without a kind nothing
    // plays.
    if (auto kind = kindOf(lastChildOf(_furnitureTrans))) PlayUnfoldAnim(kind->effectType);
}

void VFurnitureGroupView::PlayFirstTimeFx() {
    // The pause is cleared first because SetIconVisible returns at once while it is set.
    if (std::exchange(pauseUpdateIcon, false)) SetIconVisible(false, false, false);
    if (_curAddOns.empty() || forcePlayFirstTimeFx)
        PlayFirstTimeAnim();
    else
        After(0, [this] { PlayFirstTimeAnim(); });
}

void VFurnitureGroupView::PlayFirstTimeAnim() {
    static const List<ArtEffect> atOnce{ArtEffect::None, ArtEffect::Shining, ArtEffect::Floor,
                                        ArtEffect::Wall, ArtEffect::Window,  ArtEffect::FirstTime};
    auto kind = kindOf(lastChildOf(_furnitureTrans));
    // These kinds appear at once with their colours reset; the others, and art without a kind,
    // fade in from zero alpha.
    if (kind && atOnce.Contains(kind->effectType)) {
        for (auto& art : PlacedArts())
            for (auto& image : art->GetBelow<Image>(true)) image->color = {};
    } else {
        PlayUnfoldAnim(ArtEffect::FirstTime);
    }
    PlayImageBreathingAnim();
}

void VFurnitureGroupView::PlayUnfoldAnim(ArtEffect type) {
    for (auto& art : PlacedArts()) PlayUnfoldAnimForSpecificTransform(art, type);
}

void VFurnitureGroupView::PlayUnfoldAnimForSpecificTransform(const Ref<SceneObject>& art, ArtEffect type) {
    switch (type) {
        case ArtEffect::None: break;
        case ArtEffect::Shining: ShowAppearEffect(art, type); break;
        case ArtEffect::Bounce:
        case ArtEffect::BigFurniture:
            After(0, [=, this] {
                if (!art) return;
                ShowAppearEffect(art, ArtEffect::None);
                playClip(art, type, "change_fur");
            });
            break;
        case ArtEffect::Floor:
        case ArtEffect::Wall: UnrollOverPrevious(art, type); break;
        case ArtEffect::Rug:
        // Hides the art for the 0.1 seconds until Unroll. A window skips this and stays visible
        // until then.
        case ArtEffect::DecoWall: SetArtAlpha(art, 0); [[fallthrough]];
        case ArtEffect::Window: After(0.1, [=, this] { Unroll(art, type); }); break;
        case ArtEffect::CustomAnimation: PlayOwnAnimation(art); break;
        case ArtEffect::FirstTime:
            SetArtAlpha(art, 0);
            StartFadeIn(art);
            break;
    }
}

// The previous look takes a while to paint, and until then the new one covers the bare room.
void VFurnitureGroupView::UnrollOverPrevious(const Ref<SceneObject>& art, ArtEffect type) {
    // The look to unroll over is the last one, or the group's default when that is not found; with
    // neither, the new look is shown without unrolling.
    auto previous = VTableManager::GetFurnitureByID(_lastFurId);
    if (!previous) previous = VTableManager::GetFurnitureByID(groupEntry()->DefaultShow);
    if (!previous) return showPlainly(art);
    auto behind = VResourceManager::CreateSync<SceneObject>(previous->ArtRes, _furnitureTrans);
    if (behind) {
        // At index 0 it lies behind the new look, and lastChildOf still finds the new one.
        behind->SetSiblingIndex(0);
        for (auto& image : behind->GetBelow<Image>()) Pictures::PaintAhead(image->Shown(), image->Rectangle().Size());
    }
    // From here the new look is transparent and the previous one shows. Unrolling starts after 0.1
    // seconds and the previous look goes after 1.2, which leaves the clip 1.1 seconds to cover it.
    auto begin = [=, this] {
        if (art) SetArtAlpha(art, 0);
        After(0.1, [=, this] { Unroll(art, type); });
        After(1.2, [behind] { Destroy(behind); });
    };
    // While the painters are busy the new look is left as it is; only begin makes it transparent.
    if (Painters::AreBusy())
        StartRoutine(WhenPainted(begin));
    else
        begin();
}

Routine VFurnitureGroupView::WhenPainted(Action then) {
    co_await Painters::AtRest(0.5);
    then();
}

// The clip brings the hidden pictures back.
void VFurnitureGroupView::Unroll(const Ref<SceneObject>& art, ArtEffect type) {
    if (!art) return;
    // The pictures are switched off before the alpha returns to 1, otherwise the whole look could
    // flash up ahead of the clip.
    for (auto& image : MainImagesOf(art)) image->object->SetActive(false);
    SetArtAlpha(art, 1);
    if (auto effect = ShowAppearEffect(art, ArtEffect::None))
        if (auto burst = effect->Get<VFurnitureAppearEffect>()->appear) burst->OwnMaterial().Set("_FoldFactor", 1.f);
    // Without a clip nothing would switch the pictures on again.
    if (!playClip(art, type, "change_wall")) showPlainly(art);
}

void VFurnitureGroupView::PlayOwnAnimation(const Ref<SceneObject>& art) {
    auto animation = art->Get<Animation>();
    if (!animation) return Log::Error("there is no animation component!");
    PlayObjectAnimation(art, animation->clip, [this, art] {
        if (art) ShowAppearEffect(art, ArtEffect::CustomAnimation);
    });
}

// Gives the effect it has switched on, or null when the art has no props or no effect is found.
// The effect is destroyed after 3 seconds, so callers may adjust it at once but not keep it.
Ref<SceneObject> VFurnitureGroupView::ShowAppearEffect(const Ref<SceneObject>& art, ArtEffect type) {
    auto props = GameUtils::FindChildTypeRecursive<VFurnitureAppearEffectProps>(art);
    if (!props) return nullptr;
    Ref<SceneObject> effect = props->GenerateFurnitureAppearEffect(type);
    // When the props return nothing, an effect already below the art is used instead.
    if (auto made = GameUtils::FindChildTypeRecursive<VFurnitureAppearEffect>(art); !effect && made)
        effect = made->object;
    if (!effect) return nullptr;
    effect->SetActive(true);
    After(3, [effect] { Destroy(effect); });
    After(0.1, [props] {
        if (props) props->Reset();  // the next change gets a fresh one
    });
    return effect;
}

void VFurnitureGroupView::PlayIconDisappearAnimForFirstTime() {
    for (auto& node : {object, _iconButtonTrans->Parent()})
        PlayObjectAnimation(node, "Rooms/Common/effect/Ani_jiaju_icon_disappear_1st");
}

// ---- breathing ----

List<Ref<Image>> VFurnitureGroupView::FurnitureImages() const {
    List<Ref<Image>> images;
    for (auto& image : _addOnsImages)
        if (image) images.push_back(image);
    if (_furnitureImage) images.push_back(_furnitureImage);
    return images;
}

void VFurnitureGroupView::ShowFurnitureOutline(bool) { PlayImageBreathingAnim(); }

void VFurnitureGroupView::PlayImageBreathingAnim() {
    if (!_isSelected || !_furnitureImage) return;
    // A start time already set is kept, so asking again does not make the breath jump.
    if (!_startBreathingTime) _startBreathingTime = Clock::realTime - GenBreathingStartTime();
    RefreshFurnitureBreathingAnim();
}

void VFurnitureGroupView::StopImageBreathingAnim() {
    // The tint is reset only if it was breathing, so a second stop changes nothing.
    if (std::exchange(_startBreathingTime, std::nullopt)) SetTint(neutralTint);
}

void VFurnitureGroupView::Frame() {
    if (_startBreathingTime && _furnitureImage) RefreshFurnitureBreathingAnim();
}

// So far into a breath that it begins with the furniture's own colours.
double VFurnitureGroupView::GenBreathingStartTime() const {
    auto [begin, end] = highlightOf(_furnitureImage);
    // Equal ends would divide by zero; such a look keeps one tint throughout, so its starting
    // point makes no difference.
    return begin == end ? 0 : BREATHING_INTERVAL / 2 * (1 - (neutralTint - begin) / (end - begin));
}

void VFurnitureGroupView::RefreshFurnitureBreathingAnim() {
    constexpr double half = BREATHING_INTERVAL / 2;
    auto [begin, end] = highlightOf(_furnitureImage);
    // Time within the breath, from 0 up to 1.8. It becomes a share that rises and falls evenly: 0
    // seconds gives 0, 0.45 gives 0.5, 0.9 gives 1 and 1.35 gives 0.5 again. Lerp then picks the
    // tint that far from begin to end.
    double time = std::fmod(Clock::realTime - *_startBreathingTime, BREATHING_INTERVAL);
    SetTint(Lerp(begin, end, static_cast<float>(1 - std::abs(half - time) / half)));
}

void VFurnitureGroupView::SetTint(float level) {
    for (auto& furniture : FurnitureImages()) {
        for (auto& part : furniture->object->GetBelow<Image>()) {
            Material& material = part->OwnMaterial();
            material.shader = Material::Glowing;
            material.Set("_TintColor", Color{level, level, level, neutralTint});
        }
    }
}
