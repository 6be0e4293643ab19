#include "game/account/channel/VMainChannelAuditLoginFail.h"

TYPE_NAME(VMainChannelAuditLoginFail, "Main_Channel_Audit_Login_Fail");

void VMainChannelAuditLoginFail::Init(Callback<int> callBack) {
    _callBack = std::move(callBack);
    canvasGroup->interactable = false;
    PlayAnimation(openAnim, [this] { canvasGroup->interactable = true; });
}

void VMainChannelAuditLoginFail::OnButton(int index) {
    Close([this, index] { std::exchange(_callBack, nullptr)(index); });
}

void VMainChannelAuditLoginFail::Close(Action continuation) {
    canvasGroup->interactable = false;
    PlayAnimation(closeAnim, [this, continuation] {
        continuation();
        Destroy(object);
    });
}
