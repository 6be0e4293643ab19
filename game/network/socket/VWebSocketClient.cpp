#include "game/network/socket/VWebSocketClient.h"

#include <openssl/rand.h>
#include <openssl/sha.h>
#include <wslay/wslay.h>

#include "engine/core/Digest.h"
#include "engine/io/TcpConnection.h"
#include "game/runtime/VTimerManager.h"

// Only gathers what happens: no code of the game runs inside the library.
class VWebSocketClient::Connection {
public:
    Connection(const std::string& name, int port, const std::string& path, const std::string& host);
    ~Connection() { wslay_event_context_free(frames_); }
    void Poll();
    void Send(std::string_view data);
    void SayGoodbye();

    bool isOpen = false;
    List<std::string> received;
    std::string problem;
    std::optional<CloseInfo> end;

private:
    void readGreeting();
    void exchangeFrames();
    void fail(const std::string& why);
    static ssize_t receive(wslay_event_context_ptr, uint8_t* to, size_t most, int, void* self);
    static ssize_t send(wslay_event_context_ptr, const uint8_t* bytes, size_t count, int, void* self);
    static int drawMask(wslay_event_context_ptr, uint8_t* to, size_t count, void*);
    static void take(wslay_event_context_ptr, const wslay_event_on_msg_recv_arg* message, void* self);

    TcpConnection tcp_;
    wslay_event_context_ptr frames_ = nullptr;
    std::string key_, unread_, reason_;
};

VWebSocketClient::Connection::Connection(const std::string& name, int port, const std::string& path,
                                         const std::string& host)
    : tcp_(name, port) {
    wslay_event_callbacks callbacks{};
    callbacks.recv_callback = receive;
    callbacks.send_callback = send;
    callbacks.genmask_callback = drawMask;
    callbacks.on_msg_recv_callback = take;
    if (wslay_event_context_client_init(&frames_, &callbacks, this) != 0) throw std::bad_alloc();
    wslay_event_config_set_max_recv_msg_length(frames_, LongestMessage);

    std::string nonce(16, '\0');
    drawMask(nullptr, reinterpret_cast<uint8_t*>(nonce.data()), nonce.size(), nullptr);
    key_ = Base64(nonce);
    tcp_.Write(
        Format("GET {0} HTTP/1.1\r\nHost: {1}\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
               "Sec-WebSocket-Key: {2}\r\nSec-WebSocket-Version: 13\r\n\r\n",
               path, host, key_));
}

void VWebSocketClient::Connection::Poll() {
    constexpr size_t bytesInAFrame = 1 << 16;
    tcp_.Poll();
    unread_ += tcp_.Read(bytesInAFrame);
    if (!isOpen) readGreeting();
    if (isOpen) exchangeFrames();
    if (end) return;
    if (tcp_.CurrentState() == TcpConnection::State::Failed) fail(tcp_.Problem());
    if (tcp_.CurrentState() == TcpConnection::State::Closed) end = CloseInfo{WSLAY_CODE_ABNORMAL_CLOSURE, ""};
}

void VWebSocketClient::Connection::readGreeting() {
    constexpr size_t longest = 16384;
    const size_t length = unread_.find("\r\n\r\n");
    if (length == unread_.npos) return unread_.size() > longest ? fail("the server's greeting has no end") : void();
    const std::string greeting = unread_.substr(0, length);
    unread_.erase(0, length + 4);
    isOpen = greeting.starts_with("HTTP/1.1 101") && greeting.find(AcceptKey(key_)) != greeting.npos;
    if (!isOpen) fail("the server does not accept a WebSocket");
}

void VWebSocketClient::Connection::exchangeFrames() {
    if (wslay_event_recv(frames_) != 0 || wslay_event_send(frames_) != 0) return fail("the frames are broken");
    if (wslay_event_want_read(frames_)) return;
    const bool isTheirWish = wslay_event_get_close_received(frames_);
    end = CloseInfo{
        isTheirWish ? wslay_event_get_status_code_received(frames_) : wslay_event_get_status_code_sent(frames_),
        reason_};
}

void VWebSocketClient::Connection::fail(const std::string& why) {
    problem = why;
    end = CloseInfo{WSLAY_CODE_ABNORMAL_CLOSURE, why};
}

void VWebSocketClient::Connection::Send(std::string_view data) {
    const wslay_event_msg message{WSLAY_BINARY_FRAME, reinterpret_cast<const uint8_t*>(data.data()), data.size()};
    if (wslay_event_queue_msg(frames_, &message) != 0 || wslay_event_send(frames_) != 0)
        Log::Error("VWebSocketClient.SendMessage: exception the connection takes no more");
}

void VWebSocketClient::Connection::SayGoodbye() {
    wslay_event_queue_close(frames_, WSLAY_CODE_NORMAL_CLOSURE, nullptr, 0);
    wslay_event_send(frames_);
    end = CloseInfo{WSLAY_CODE_NORMAL_CLOSURE, ""};
}

ssize_t VWebSocketClient::Connection::receive(wslay_event_context_ptr frames, uint8_t* to, size_t most, int,
                                              void* self) {
    std::string& unread = static_cast<Connection*>(self)->unread_;
    if (unread.empty()) {
        wslay_event_set_error(frames, WSLAY_ERR_WOULDBLOCK);
        return -1;
    }
    const size_t count = unread.copy(reinterpret_cast<char*>(to), most);
    unread.erase(0, count);
    return static_cast<ssize_t>(count);
}

ssize_t VWebSocketClient::Connection::send(wslay_event_context_ptr, const uint8_t* bytes, size_t count, int,
                                           void* self) {
    static_cast<Connection*>(self)->tcp_.Write({reinterpret_cast<const char*>(bytes), count});
    return static_cast<ssize_t>(count);
}

int VWebSocketClient::Connection::drawMask(wslay_event_context_ptr, uint8_t* to, size_t count, void*) {
    return RAND_bytes(to, static_cast<int>(count)) == 1 ? 0 : -1;
}

void VWebSocketClient::Connection::take(wslay_event_context_ptr, const wslay_event_on_msg_recv_arg* message,
                                        void* self) {
    auto& connection = *static_cast<Connection*>(self);
    std::string bytes(message->msg, message->msg + message->msg_length);
    if (!wslay_is_ctrl_frame(message->opcode))
        connection.received.push_back(std::move(bytes));
    else if (message->opcode == WSLAY_CONNECTION_CLOSE && bytes.size() > 2)
        connection.reason_ = bytes.substr(2);  // after the code
}

// ---- the client ----
VWebSocketClient::VWebSocketClient(Callback<> connectCallback, Callback<CloseInfo> disconnectCallback,
                                   Callback<std::string> receiveCallback, Callback<std::string> errorCallback)
    : _connectCallback(std::move(connectCallback)),
      _disconnectCallback(std::move(disconnectCallback)),
      _receiveCallback(std::move(receiveCallback)),
      _errorCallback(std::move(errorCallback)) {}

std::string VWebSocketClient::AcceptKey(const std::string& key) {
    const std::string text = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";  // the same in every WebSocket
    std::string digest(SHA_DIGEST_LENGTH, '\0');
    SHA1(reinterpret_cast<const uint8_t*>(text.data()), text.size(), reinterpret_cast<uint8_t*>(digest.data()));
    return Base64(digest);
}

void VWebSocketClient::Connect(const std::string& address, const std::string& host) {
    Close();
    if ((address + host).find_first_of("\r\n ") != std::string::npos) throw Error("no address for a WebSocket");
    const size_t slash = address.find('/');
    const std::string path = slash == address.npos ? "/" : address.substr(slash);
    std::string name = address.substr(0, slash);
    int port = 80;
    if (size_t colon = name.rfind(':'); colon != name.npos && TryParse(name.substr(colon + 1), port)) name.erase(colon);
    client = Shared<Connection>::Make(name, port, path, host);
    _polling = VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(0, loose([this] { Poll(); }));
}

bool VWebSocketClient::IsConnected() const { return client && client->isOpen && !client->end; }

void VWebSocketClient::Poll() {
    const Shared<Connection> connection = client;  // each callback may close it, or open another
    const bool wasOpen = connection->isOpen;
    if (!connection->end) connection->Poll();
    if (!wasOpen && connection->isOpen) _connectCallback();
    while (client == connection && !connection->received.empty()) _receiveCallback(connection->received.Take(0));
    if (client == connection && !connection->problem.empty()) _errorCallback(std::exchange(connection->problem, ""));
    if (client != connection || !connection->end) return;
    Close();
    _disconnectCallback(*connection->end);
}

void VWebSocketClient::SendMessage(std::string_view data) {
    if (!IsConnected()) return Log::Info("VWebSocketClient.SendMessage: client has not connected to server! Ignore...");
    client->Send(data);
}

void VWebSocketClient::Close() {
    DebugClose();
    _polling.Stop();
    client = nullptr;
}

void VWebSocketClient::DebugClose() {
    if (IsConnected()) client->SayGoodbye();
}
