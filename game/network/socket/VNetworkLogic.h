// Keeps what the game is doing while the socket is connected, and shows when the connection is poor.
// Start-up does not make it, as nobody connects.
#pragma once

// What a client of the socket tells through VGameNetwork's handlers.
struct NetworkDisconnect {};
struct NetworkUnstable {};
struct NetworkTimeOut {};
struct NetworkStable {
    bool isReconnect = false;
};
struct NetworkStateSensitive {
    bool stable = false;
};

// Says that the connection is gone, in words that fit what the player is doing.
class INetworkStateHandler {
public:
    explicit INetworkStateHandler(const char* textId) : _textId(textId) {}
    void ShowWaiting(bool value);
    bool IsWaitingShown() const { return _isShown; }

private:
    const char* _textId;
    bool _isShown = false;
};
struct DefaultHandler : INetworkStateHandler {
    DefaultHandler() : INetworkStateHandler("TID_CODE_OFF_LINE") {}
};
struct MatchingHandler : DefaultHandler {};
struct GameHandler : INetworkStateHandler {
    GameHandler() : INetworkStateHandler("TID_CODE_SELF_RECONNECTINT") {}
};

class VNetworkLogic : public VLogicBase {
public:
    using NetworkEnv = VNetworkEnv;
    using ReconnectEnv = VReconnectEnv;

    void SetEnv(NetworkEnv env);
    void ClearReconnectEnv() { _reconnectEnv.mainDialogPage.clear(); }
    void CloseUnstableSensitive();
    INetworkStateHandler& Handler() const { return *_handlers.Get(_env, _handlers.At(NetworkEnv::DEFAULT)); }

private:
    void registerEvents() override;
    void ShowUnstableSensitive();
    ON(GameEvents::NetworkSetEnv, e) { SetEnv(e.env); }
    ON(GameEvents::NetworkGetAndClearReconnectEnv, e);

    NetworkEnv _env = NetworkEnv::DEFAULT;
    ReconnectEnv _reconnectEnv;
    Dict<NetworkEnv, Shared<INetworkStateHandler>> _handlers;
    Ref<SceneObject> networkUnstableSensitive;
};
