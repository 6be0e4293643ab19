#include "game/ui/VCommonEmptyDialog.h"

#include "game/resources/VResourceManager.h"
#include "game/runtime/VTimerManager.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VCommonEmptyDialog, "Common_Empty_Dialog");

void VCommonEmptyDialog::Start() {
    _screen = ProtectScreen();
    Listen<GameEvents::CloseDialogEmpty>([this](auto&) { CloseSoon(); });
}

void VCommonEmptyDialog::Init(const std::string& pathName, const Ref<SceneObject>& targetObj, Vector3 startPos,
                              Callback<> callBack) {
    Callback<> landed = own([this, callBack] {
        callBack();
        Send<GameEvents::CloseDialogEmpty>();
        // What cannot fly lands before Start, when the event is not heard yet. Closing twice does no harm.
        if (!gone()) CloseSoon();
    });
    Ref<SceneObject> flying = VResourceManager::CreateSync<SceneObject>(pathName, object);
    if (!flying) {
        Log::Warning("{0} cannot fly: there is no such template", pathName);
        return landed();
    }
    flying->SetWorldPosition(startPos);
    Send(GameEvents::FlyEffectAnim::Create(flying, startPos, targetObj, landed));
}

void VCommonEmptyDialog::CloseSoon() {
    auto close = [dialog = Ref(this)] {
        if (dialog) dialog->OnClose();
        return true;
    };
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(0.2, loose(close));
}

void VCommonEmptyDialog::TurnOnBlockClick() { object->GetOrAdd<Image>()->Rectangle().Fill(); }

void VCommonEmptyDialog::OnClose() {
    _screen.End();
    CloseDialog();
}

// The base calls OnDisappearFinished only after a closing clip, and this dialog has none.
float VCommonEmptyDialog::Disappear(Callback<> callback, bool needDestroy) {
    OnDisappearFinished();
    return VGameDialogBase::Disappear(std::move(callback), needDestroy);
}
