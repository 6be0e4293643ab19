// A WebSocket that carries binary messages. Its callbacks run in a frame of the game; they may close it, but not
// destroy it.
#pragma once

class VWebSocketClient {
public:
    struct CloseInfo {
        int code = 0;
        std::string reason;
    };
    static constexpr size_t LongestMessage = 1 << 20;  // a longer one closes the connection

    VWebSocketClient(Callback<> connectCallback, Callback<CloseInfo> disconnectCallback,
                     Callback<std::string> receiveCallback, Callback<std::string> errorCallback);
    VWebSocketClient(const VWebSocketClient&) = delete;
    ~VWebSocketClient() { Close(); }

    void Connect(const std::string& address, const std::string& host);  // "name:port/path", and the Host header
    bool IsConnected() const;
    void SendMessage(std::string_view data);
    void Close();
    void DebugClose();  // as if the connection had ended by itself: the disconnect callback follows

    static std::string AcceptKey(const std::string& key);  // what a server answers to this key

private:
    class Connection;
    void Poll();

    Shared<Connection> client;
    RoutineHandle _polling;
    Callback<> _connectCallback;
    Callback<CloseInfo> _disconnectCallback;
    Callback<std::string> _receiveCallback, _errorCallback;
};
