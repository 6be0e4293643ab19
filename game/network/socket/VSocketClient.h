// A TCP connection on which frames arrive, each after its length of 16 bits. What is sent goes out as it is.
// Its callbacks run in a frame of the game; they may close it, but not destroy it.
#pragma once
#include "game/network/socket/VByteBuffer.h"

class TcpConnection;

NAMED_ENUM(DisType, Exception, Disconnect)

class VSocketClient {
public:
    static constexpr size_t MAX_READ = 8192;

    VSocketClient(Callback<> connectCallback, Callback<> disconnectCallback, Callback<std::string> receiveCallback);
    VSocketClient(const VSocketClient&) = delete;
    ~VSocketClient() { Close(); }
    void Init() { memStream.clear(); }
    void OnRemove();

    void Connect(const std::string& address, int port) { ConnectServer(address, port); }  // a failure is only logged
    bool IsConnected() const { return client && isConnected; }
    void Close();

    void SendMessage(VByteBuffer& buffer);  // closes the buffer afterwards
    void SessionSend(std::string_view bytes) { WriteMessage(bytes); }
    void PrintBytes() const;  // logs the buffer of the last read

private:
    void ConnectServer(const std::string& host, int port);
    void WriteMessage(std::string_view message);
    void Poll();
    void OnConnect();
    void OnRead();
    void OnReceive(const std::string& bytes);
    void OnDisconnected(DisType cause, const std::string& message);

    Callback<> connectCallback, disconnectCallback;
    Callback<std::string> receiveCallback;
    Shared<TcpConnection> client;
    bool isConnected = false;
    RoutineHandle polling;
    std::string byteBuffer;  // the last read
    std::string memStream;   // what has arrived and is no whole frame yet
};
