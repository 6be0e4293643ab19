// The pet plays: the room is dimmed but for its furniture, and a toy that is tapped fills the screen.
#include "engine/motion/Skeleton.h"
#include "engine/motion/Tween.h"
#include "engine/view/Screen.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableAudio.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/effects/RenderTextureManager.h"

using namespace GameEvents;

constexpr float maskFadeTime = 0.7f, toyFadeTime = 0.3f;

void VMainDialog::OnEnterPetToyMode() {
    if (_isPetToyAnimationPlaying) return;  // its end would leave the toys where nobody sees them
    Send<CheckRightContainerButton>();
    _isPetToyMode = true;
    PetMask->object->SetActive(true);
    Tween::KillOn(PetMask);
    Send(HideAllRoomUis::Create(true));
    Send(BorrowToyFurnitures::Create(PetMask->object));
    SlideDisplay(false);
    After(VMainDialogUiElement::DURATION, [screen = ProtectScreen()] { screen.End(); });  // its buttons are still there
    Tween::Alpha(PetMask, 0.75f, maskFadeTime);
}

void VMainDialog::OnExitPetToyMode() {
    _isPetToyMode = false;
    Send(UpdateAllRoomUis::Create(true));
    SlideDisplay(true);
    Tween::KillOn(PetMask);
    Tween::Alpha(PetMask, 0, maskFadeTime);
    After(maskFadeTime, [this] { PetMask->object->SetActive(_isPetToyMode); });
}

void VMainDialog::OnExitPetToyModeAndReturnFunitures() {
    OnExitPetToyMode();
    Send(ReturnToyFurnitures::Create(0));
}

static std::string tapCountKey(int groupId) { return Format("toy_click_count{0}", groupId); }

// Taps make a series as long as the cool-down of its first one lasts.
static void beginSeriesUnlessOneRuns(int groupId) {
    const std::string beganKey = Format("toy_last_click{0}", groupId);
    const StableTime began(Preferences.GetInt(beganKey, -1)), now = StableTime::Now();
    const bool runs = began > 0 && now >= began && now - began <= VGameRuntime::GameConfig()->AnimationCd;
    if (runs) return;
    Preferences.SetInt(beganKey, now.Number());
    Preferences.SetInt(tapCountKey(groupId), 0);
}

void VMainDialog::OnPlayToyAnimation(const PlayPetToyAnimation& e) {
    if (_isPetToyAnimationPlaying) return;
    auto row = VGameTableTools::FindFurnitureToy(e.ToyFurId);
    if (!row) return Log::Error("click wrong furniture:{0}_group:{1}", e.ToyFurId, e.FurGroupId);
    beginSeriesUnlessOneRuns(e.FurGroupId);
    const int taps = Preferences.GetInt(tapCountKey(e.FurGroupId));
    Ref<SceneObject> toy = VResourceManager::CreateSync<SceneObject>(row->AnimationResource);
    if (!toy) return;
    _isPetToyAnimationPlaying = true;
    Send(BiEvents::VGB_PetInteract::Create(e.ToyFurId));
    ShowToy(toy);
    try {
        AnimateToy(toy, row, std::min(taps, row->AnimationParamCount - 1));
    } catch (const std::exception& error) {
        Log::Error(error.what());
        Send(ReturnToyFurnitures::Create(0));  // or they would go out of sight with the mask
        ToyAnimationPlayComplete(toy);
    }
    Preferences.SetInt(tapCountKey(e.FurGroupId), taps + 1);
}

void VMainDialog::ShowToy(const Ref<SceneObject>& toy) {
    auto stack = VUIManager::Instance();
    const Vector2 size = stack->object->Get<Rect>()->Size() * 1.1f;
    PetToyAnimation->texture = RenderTextureManager::AddRenderObject(toy, static_cast<int>(size.x),
                                                                     static_cast<int>(size.y), {-1, -2.5f}, {}, 1);
    PetToyAnimation->Rectangle().SetSize(size);
    PetToyAnimation->object->position.x = -Screen::safeArea.Center().x;  // it fills the screen
    PetToyAnimation->object->SetActive(true);
    PetToyAnimation->color = {1, 1, 1, 0};
}

void VMainDialog::AnimateToy(const Ref<SceneObject>& toy, Row<VTableToy::Entry> row, int index) {
    const std::string name(Trim(row->GetAnimationParamByIndex(index)));
    Log::Info("play pet animation------animationName:{0}------index:{1}", name, index);
    Ref<Skeleton> skeleton = toy->GetBelow<Skeleton>().front();
    const std::string sound = VTableManager::GetAudioByID(row->GetAudioIdByIndex(index))->ProcedureName;
    Tween::Alpha(PetToyAnimation, 1, toyFadeTime);
    PlaySound(sound);
    Send(ReturnToyFurnitures::Create(skeleton->Body()->Length(name)));
    skeleton->Play(name, false, loose([dialog = Ref(this), toy] {
        Log::Info("play animation complete");
        if (dialog)
            dialog->ToyAnimationPlayComplete(toy);
        else
            RenderTextureManager::RemoveRenderObject(toy);
    }));
}

void VMainDialog::ToyAnimationPlayComplete(const Ref<SceneObject>& toy) {
    Tween::KillOn(PetToyAnimation);
    Tween::Alpha(PetToyAnimation, 0, toyFadeTime);
    auto putAway = [this, toy] {
        RenderTextureManager::RemoveRenderObject(toy);
        if (gone()) return;
        PetToyAnimation->object->SetActive(false);
        PetToyAnimation->texture = nullptr;
        OnExitPetToyMode();
        _isPetToyAnimationPlaying = false;
    };
    RoutineExtensions::DoDelay(own(putAway), toyFadeTime);
}
