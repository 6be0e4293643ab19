#include "game/network/socket/VNetworkLogic.h"

#include "game/network/VGameNetwork.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VNetworkLogic, "VNetworkLogic");

void INetworkStateHandler::ShowWaiting(bool value) {
    if (std::exchange(_isShown, value) == value) return;
    if (value)
        VMainWaitingDialog::ShowWaiting(_textId);
    else
        VMainWaitingDialog::HideWaiting();
}

void VNetworkLogic::registerEvents() {
    _handlers[NetworkEnv::DEFAULT] = Shared<DefaultHandler>::Make();
    _handlers[NetworkEnv::IN_MATCHING] = Shared<MatchingHandler>::Make();
    _handlers[NetworkEnv::IN_GAMING] = Shared<GameHandler>::Make();
    SetEnv(NetworkEnv::DEFAULT);
    Listen(VGameNetwork::handlerDic<NetworkStateSensitive>, [this](const NetworkStateSensitive& state) {
        if (state.stable)
            CloseUnstableSensitive();
        else
            ShowUnstableSensitive();
    });
}

void VNetworkLogic::SetEnv(NetworkEnv env) {
    const bool isWaitingShown = Handler().IsWaitingShown();
    Handler().ShowWaiting(false);
    _env = env;
    Handler().ShowWaiting(isWaitingShown);  // in the words of the new environment
    Log::Info("Change network env to {0}", env);
}

void VNetworkLogic::On(GameEvents::NetworkGetAndClearReconnectEnv& e) {
    e.callback(_reconnectEnv);
    ClearReconnectEnv();
}

void VNetworkLogic::ShowUnstableSensitive() {
    if (!networkUnstableSensitive)
        networkUnstableSensitive = VUIManager::LoadTemplateToFront("Dialogs/Network_Unstable");
    if (networkUnstableSensitive) networkUnstableSensitive->SetActive(true);
    Send(GameEvents::NetworkSensitive::Create(false));
}

void VNetworkLogic::CloseUnstableSensitive() {
    if (!networkUnstableSensitive) return;
    networkUnstableSensitive->SetActive(false);
    Send(GameEvents::NetworkSensitive::Create(true));
}
