#include "game/account/VChannelProcessHelper.h"

#include "game/account/VChannelInfo.h"
#include "game/account/channel/VChannelProcess.h"
#include "game/runtime/VGameRuntime.h"

using Process = Own<VChannelBaseProcess>;

Process VChannelProcessHelper::CreateChannelProcess() {
    switch (VChannelInfo::ChannelType()) {
        case VChannelType::HuaWei: return Process(new VChannelRealNameProcess(true));
        case VChannelType::Oppo:
        case VChannelType::XiaoMi:
        case VChannelType::Bilibili: return Process(new VChannelForceLoginProcess(false));
        default: return Process(new VChannelDefaultProcess);
    }
}

void VChannelProcessHelper::Init() {
    if (_activeProcess) return;
    _activeProcess = CreateChannelProcess();
    _activeProcess->Init();
}

void VChannelProcessHelper::UnInit() { _activeProcess->UnInit(); }

void VChannelProcessHelper::OnUserDataStableFromServer(bool success) {
    Instance()._activeProcess->OnUserDataStableFromServer(success);
}

bool VChannelProcessHelper::IsUseChannelRealName() { return Instance()._activeProcess->IsUseChannelRealName(); }

// Before the first use nobody is held up.
bool VChannelProcessHelper::IsRealName() { return !HasInstance() || Instance()._activeProcess->IsRealName(); }
bool VChannelProcessHelper::IsAdult() { return !HasInstance() || Instance()._activeProcess->IsAdult(); }

// A store's reviewers are shown no login, and only the server knows whether they are looking.
static bool mayOfferOurLogin() { return VGameRuntime::server.AreKnown && !VGameRuntime::AndroidAudit(); }

bool VChannelProcessHelper::IsHideMobileLogin() {
    return VChannelInfo::IsOfficial() ? !mayOfferOurLogin() : VChannelInfo::IsHideMobileLogin();
}

bool VChannelProcessHelper::IsShowLoginBtn() {
    if (VChannelInfo::IsOfficial()) return mayOfferOurLogin();
    return VChannelInfo::ChannelType() == VChannelType::Oppo || VChannelInfo::ChannelType() == VChannelType::AppStore;
}
