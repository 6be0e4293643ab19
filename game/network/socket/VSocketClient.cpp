#include "game/network/socket/VSocketClient.h"

#include "engine/io/TcpConnection.h"
#include "game/runtime/VTimerManager.h"

VSocketClient::VSocketClient(Callback<> connect, Callback<> disconnect, Callback<std::string> receive)
    : connectCallback(std::move(connect)),
      disconnectCallback(std::move(disconnect)),
      receiveCallback(std::move(receive)) {}

void VSocketClient::ConnectServer(const std::string& host, int port) {
    Close();
    memStream.clear();  // half a frame of the connection before would spoil all of this one
    client = Shared<TcpConnection>::Make(host, port);
    polling = VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(0, loose([this] { Poll(); }));
    Log::Info("connect server {0} {1}", host, port);
}

void VSocketClient::Close() {
    polling.Stop();
    client = nullptr;
    isConnected = false;
}

void VSocketClient::OnRemove() {
    Close();
    memStream.clear();
}

void VSocketClient::SendMessage(VByteBuffer& buffer) {
    WriteMessage(buffer.ToBytes());
    buffer.Close();
}

void VSocketClient::WriteMessage(std::string_view message) {
    if (!IsConnected()) return Log::Error("network: WriteMessage client not connected");
    client->Write(message);
    if (client->CurrentState() == TcpConnection::State::Failed) Log::Warning("OnWrite--->>>" + client->Problem());
}

void VSocketClient::Poll() {
    if (client->Poll() == TcpConnection::State::Connecting) return;
    if (isConnected)
        OnRead();
    else
        OnConnect();
}

void VSocketClient::OnConnect() {
    if (client->CurrentState() == TcpConnection::State::Failed) {
        Log::Warning("network: OnConnect Exception: {0}, {1}", DisType::Exception, client->Problem());
        return Close();
    }
    isConnected = true;
    connectCallback();
}

void VSocketClient::OnRead() {
    constexpr int readsInAFrame = 32;
    const Shared<TcpConnection> connection = client;
    for (int i = 0; i < readsInAFrame && client == connection; ++i) {
        std::string bytes = connection->Read(MAX_READ);
        if (bytes.empty()) break;
        byteBuffer = bytes;
        try {
            OnReceive(bytes);
        } catch (const std::exception& error) {
            return OnDisconnected(DisType::Exception, error.what());
        }
    }
    if (client != connection) return;
    if (client->CurrentState() == TcpConnection::State::Closed)
        OnDisconnected(DisType::Disconnect, "the server has closed the connection");
    else if (client->CurrentState() == TcpConnection::State::Failed)
        OnDisconnected(DisType::Exception, client->Problem());
}

void VSocketClient::OnReceive(const std::string& bytes) {
    constexpr size_t head = sizeof(uint16_t);
    memStream += bytes;
    while (IsConnected() && memStream.size() > head) {  // so an empty frame arrives with the next byte
        const size_t length = VByteBuffer(memStream.substr(0, head)).ReadShort();
        if (memStream.size() < head + length) return;
        std::string frame = memStream.substr(head, length);
        memStream.erase(0, head + length);
        receiveCallback(std::move(frame));
    }
}

void VSocketClient::OnDisconnected(DisType cause, const std::string& message) {
    Log::Warning("network: OnDisconnected: {0} {1}", cause, message);
    Close();
    disconnectCallback();
}

void VSocketClient::PrintBytes() const {
    std::string digits;
    for (unsigned char byte : byteBuffer) digits += Format("{0:X2}", int{byte});
    digits.resize(2 * MAX_READ, '0');  // the rest of the buffer is empty
    Log::Error(digits);
}
