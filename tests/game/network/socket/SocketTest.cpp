#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <unistd.h>

#include "game/network/socket/VSocketClient.h"
#include "game/network/socket/VWebSocketClient.h"

using namespace std::string_literals;

namespace {
// With a real listener on this machine.
struct Sockets : Game {
    Sockets() {
        sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&address), size), 0);
        listen(listener, 1);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~Sockets() override {
        close(peer);
        close(listener);
    }

    // The system needs real time.
    template <class Condition> void RunUntil(Condition isOver) {
        for (int frames = 0; !isOver(); ++frames) {
            ASSERT_LT(frames, 20'000) << heard;
            usleep(500);
            World::Frame();
        }
    }
    void Accept() {
        RunUntil([&] { return (peer = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK)) >= 0; });
        const int yes = 1;
        setsockopt(peer, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    }
    void Serve(std::string_view bytes) {
        RunUntil([&] {
            bytes.remove_prefix(
                static_cast<size_t>(std::max<ssize_t>(0, send(peer, bytes.data(), bytes.size(), MSG_NOSIGNAL))));
            return bytes.empty();
        });
        World::Run(0.05);
    }
    std::string Receive(size_t least) {
        std::string bytes;
        RunUntil([&] {
            char part[65536];
            bytes.append(part, static_cast<size_t>(std::max<ssize_t>(0, recv(peer, part, sizeof part, 0))));
            return bytes.size() >= least;
        });
        return bytes;
    }
    void ExpectHeard(const std::string& wanted) {
        RunUntil([&] { return heard.size() >= wanted.size(); });
        EXPECT_EQ(std::exchange(heard, ""), wanted);
    }
    void OpenWebSocket() {
        web.Connect(Format("127.0.0.1:{0}/play", port), "game.example");
        Accept();
        const std::string request = Receive(100), name = "Sec-WebSocket-Key: ";
        EXPECT_TRUE(request.starts_with("GET /play HTTP/1.1\r\nHost: game.example\r\n"));
        const std::string key = request.substr(request.find(name) + name.size(), 24);
        Serve("HTTP/1.1 101 Switching\r\nSec-WebSocket-Accept: " + VWebSocketClient::AcceptKey(key) + "\r\n\r\n");
        ExpectHeard("open ");
    }

    int listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0), peer = -1, port = 0;
    std::string heard;
    Callback<> opened = loose([this] { heard += "open "; });
    Callback<std::string> received = loose([this](std::string bytes) {
        heard += "[" + (bytes.size() > 9 ? std::to_string(bytes.size()) + " bytes" : bytes) + "] ";
    });
    VSocketClient tcp{opened, loose([this] { heard += "closed "; }), received};
    VWebSocketClient web{opened, loose([this](auto end) { heard += Format("closed {0} {1}", end.code, end.reason); }),
                         received, loose([this](std::string) { heard += "error "; })};
};
}  // namespace

TEST_F(Sockets, ValuesHaveTheirOwnOrderOfBytes) {
    VByteBuffer out;
    out.WriteShort(0x1234);
    out.WriteInt(-2);
    out.WriteFloat(1);
    out.WriteString("ab");
    EXPECT_EQ(out.ToBytes(), "\x34\x12\xFE\xFF\xFF\xFF\x3F\x80\0\0\x02\0ab"s);
    EXPECT_THROW(out.WriteString(std::string(65536, 'x')), Error);
    out.WriteDouble(-0.5);
    out.WriteInt(9);
    out.WriteBytes("cut");

    VByteBuffer in(out.ToBytes());
    EXPECT_EQ(in.ReadShort(), 0x1234);
    EXPECT_EQ(in.ReadInt(), -2);
    EXPECT_EQ(in.ReadFloat(), 1);
    EXPECT_EQ(in.ReadString(), "ab");
    EXPECT_EQ(in.ReadDouble(), -0.5);
    EXPECT_EQ(in.ReadBytes(), "cut");
    EXPECT_THROW(in.ReadByte(), Error);
}

TEST_F(Sockets, FramesArriveWholeHoweverTheyAreSplitOrJoined) {
    tcp.Connect("127.0.0.1", port);
    Accept();
    ExpectHeard("open ");
    const std::pair<std::string, std::string> steps[] = {
        {"\x03", ""},
        {"\0A"s, ""},
        {"BC", "[ABC] "},
        {"\x02\0AB\x01\0C\0\0"s, "[AB] [C] "},
        {"\xFF\xFF" + std::string(65534, 'x'), "[] "},
        {"x", "[65535 bytes] "},
        {"\xFF\xFFlonger than what ever comes", ""},
    };
    for (auto& [bytes, frames] : steps) {
        Serve(bytes);
        ExpectHeard(frames);
    }
    shutdown(peer, SHUT_WR);
    ExpectHeard("closed ");
    tcp.SessionSend("late");
    EXPECT_TRUE(Logged("network: WriteMessage client not connected"));
}

TEST_F(Sockets, WritesKeepTheirOrderWhenTheServerIsSlow) {
    tcp.Connect("127.0.0.1", port);
    Accept();
    ExpectHeard("open ");
    std::string sent;
    for (char letter = 'a'; letter <= 'h'; ++letter) {
        sent.append(1 << 20, letter);
        tcp.SessionSend(std::string(1 << 20, letter));
    }
    EXPECT_TRUE(Receive(sent.size()) == sent);
}

TEST_F(Sockets, ARefusedConnectionIsNoConnection) {
    shutdown(listener, SHUT_RDWR);
    tcp.Connect("127.0.0.1", port);
    web.Connect(Format("127.0.0.1:{0}", port), "game.example");
    ExpectHeard("error closed 1006 Connection refused");
    RunUntil([] { return Log::Has("network: OnConnect Exception: Exception, Connection refused"); });
    EXPECT_FALSE(tcp.IsConnected() || web.IsConnected());
}

TEST_F(Sockets, AWebSocketCarriesWholeMessages) {
    EXPECT_EQ(VWebSocketClient::AcceptKey("dGhlIHNhbXBsZSBub25jZQ=="), "s3pPLMBiTxaQ9kYGzzhZRbK+xOo=");
    OpenWebSocket();
    web.SendMessage("hi");
    const std::string frame = Receive(8);
    EXPECT_TRUE(frame.starts_with("\x82\x82") && (frame[2] ^ frame[6]) == 'h' && (frame[3] ^ frame[7]) == 'i');
    Serve("\x02\x02x");
    Serve("y\x80\x01z\x82\x01w");
    ExpectHeard("[xyz] [w] ");
    Serve(
        "\x88\x06\x03\xE9"
        "full");
    ExpectHeard("closed 1001 full");

    close(peer);
    OpenWebSocket();
    Serve("\x82\x7F\0\0\0\x01\0\0\0\0x"s);  // four gigabytes
    ExpectHeard("closed 1009 ");

    close(peer);
    OpenWebSocket();
    web.DebugClose();
    ExpectHeard("closed 1000 ");
}
