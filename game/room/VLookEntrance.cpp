#include "game/room/VLookEntrance.h"

#include "engine/motion/AnimationClip.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/view/Painters.h"
#include "engine/view/Pictures.h"
#include "game/room/ArtImages.h"
#include "game/room/VFurnitureAppearEffect.h"
#include "game/room/VFurnitureArt.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/runtime/GameUtils/Scene.h"

namespace {
using ArtEffect = VFurEffectType;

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
    auto clip = AnimationClip::Find(GetClipPath(type));
    if (!clip) return false;
    auto animation = art->GetOrAdd<Animation>();
    animation->AddClip(name, clip);
    animation->Play(name);
    return true;
}

Ref<VFurnitureEffectType> kindOf(const Ref<SceneObject>& art) {
    return art ? art->Get<VFurnitureEffectType>() : nullptr;
}

void showPlainly(const Ref<SceneObject>& art) {
    for (auto& image : MainImagesOf(art)) image->object->SetActive(true);
    SetArtAlpha(art, 1);
}
}  // namespace

void VLookEntrance::Play(VFurnitureEntrance entrance) {
    if (entrance == VFurnitureEntrance::FIRSTTIME) return PlayFirstTimeFx();
    if (entrance != VFurnitureEntrance::NONE) return PlayAppearFx(entrance);
    auto picture = Group().Art()->Picture();
    const bool wasHiddenForAnEffect = picture && !picture->object->ActiveItself();
    if (wasHiddenForAnEffect) showPlainly(Group().Art()->Main());
}

void VLookEntrance::PlayAppearFx(VFurnitureEntrance entrance) {
    if (Group().Art()->HasAddOns())
        After(0, [this] { PlaySwitchAnim(); });
    else
        PlaySwitchAnim();

    // NO_SOUND leaves out the sound of a purchase, not that of unrolling.
    auto kind = kindOf(Group().Art()->Main());
    if (kind && kind->IsFlat()) {
        const char* sound = VFurnitureEffectType::IsOnFloor(kind->effectType) ? "ui_fur_floor" : "ui_fur_wall";
        After(0.7, [sound] { Send(GameEvents::PlaySound::Create(sound)); });
    } else if (entrance != VFurnitureEntrance::NO_SOUND) {
        Send(GameEvents::PlaySound::Create("ui_furniture_buy"));
    }
}

void VLookEntrance::PlaySwitchAnim() {
    if (auto kind = kindOf(Group().Art()->Main())) PlayUnfoldAnim(kind->effectType);
}

void VLookEntrance::PlayFirstTimeFx() {
    Group().Icon()->ResumeAfterFirstLook();
    if (Group().Art()->HasAddOns() && !Group().forcePlayFirstTimeFx)
        After(0, [this] { PlayFirstTimeAnim(); });
    else
        PlayFirstTimeAnim();
}

void VLookEntrance::PlayFirstTimeAnim() {
    static const List<ArtEffect> atOnce{ArtEffect::None, ArtEffect::Shining, ArtEffect::Floor,
                                        ArtEffect::Wall, ArtEffect::Window,  ArtEffect::FirstTime};
    auto kind = kindOf(Group().Art()->Main());
    if (kind && atOnce.Contains(kind->effectType)) {
        for (auto& art : Group().Art()->MainAndAddOns())
            for (auto& image : art->GetBelow<Image>(true)) image->color = {};
    } else {
        PlayUnfoldAnim(ArtEffect::FirstTime);
    }
    Group().ShowFurnitureOutline();
}

void VLookEntrance::PlayUnfoldAnim(ArtEffect type) {
    for (auto& art : Group().Art()->MainAndAddOns()) PlayUnfoldAnimForSpecificTransform(art, type);
}

void VLookEntrance::PlayUnfoldAnimForSpecificTransform(const Ref<SceneObject>& art, ArtEffect type) {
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
void VLookEntrance::UnrollOverPrevious(const Ref<SceneObject>& art, ArtEffect type) {
    auto previous = VTableManager::GetFurnitureByID(_lastFurId);
    if (!previous) previous = VTableManager::GetFurnitureByID(Group().groupEntry()->DefaultShow);
    if (!previous) return showPlainly(art);
    auto behind = Group().Art()->PutBehind(previous);
    if (behind)
        for (auto& image : behind->GetBelow<Image>()) Pictures::PaintAhead(image->Shown(), image->Rectangle().Size());
    auto begin = [=, this] {
        if (art) SetArtAlpha(art, 0);
        After(0.1, [=, this] { Unroll(art, type); });
        After(1.2, [behind] { Destroy(behind); });
    };
    if (Painters::AreBusy())
        StartRoutine(WhenPainted(begin));
    else
        begin();
}

Routine VLookEntrance::WhenPainted(Action then) {
    co_await Painters::AtRest(0.5);
    then();
}

// The clip brings the hidden pictures back.
void VLookEntrance::Unroll(const Ref<SceneObject>& art, ArtEffect type) {
    if (!art) return;
    for (auto& image : MainImagesOf(art)) image->object->SetActive(false);
    SetArtAlpha(art, 1);
    if (auto effect = ShowAppearEffect(art, ArtEffect::None))
        if (auto burst = effect->Get<VFurnitureAppearEffect>()->appear) burst->OwnMaterial().Set("_FoldFactor", 1.f);
    if (!playClip(art, type, "change_wall")) showPlainly(art);
}

void VLookEntrance::PlayOwnAnimation(const Ref<SceneObject>& art) {
    auto animation = art->Get<Animation>();
    if (!animation) return Log::Error("there is no animation component!");
    PlayObjectAnimation(art, animation->clip, [this, art] {
        if (art) ShowAppearEffect(art, ArtEffect::CustomAnimation);
    });
}

Ref<SceneObject> VLookEntrance::ShowAppearEffect(const Ref<SceneObject>& art, ArtEffect type) {
    auto props = GameUtils::FindChildTypeRecursive<VFurnitureAppearEffectProps>(art);
    if (!props) return nullptr;
    Ref<SceneObject> effect = props->GenerateFurnitureAppearEffect(type);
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
