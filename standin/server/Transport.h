// Carries requests for the placeholder addresses ("https://game.invalid") to the stand-in server within this process,
// and all others over the network.
#pragma once
#include <future>

#include "engine/io/WebRequest.h"
#include "standin/server/Server.h"

namespace standin {
class Transport : public WebTransport {
public:
    static bool IsPlaceholder(const std::string& url);
    explicit Transport(const std::string& folder) : server(folder) {}
    void Start(const Shared<WebRequest>& request) override;
    void Poll() override;
    bool IsAnswering() const;

    Server server;
    // With a thread no frame waits for the server. Without one each reply comes in the next frame, and runs repeat
    // themselves.
    bool answersOnAThread = false;

    // ---- for tests ----
    Set<std::string> hostsDown;               // "game", "game-1", "game-2", "certification" ...
    bool isDown = false;                      // all hosts
    Function<void(WebRequest&)> tamper;       // sees each request with its reply, before the game does
    Function<bool(const WebRequest&)> holds;  // keeps a request, then its answer, on its way as long as it is true
    int64_t bytesPerFrame = 0;                // of each answer; 0: all at once
    int64_t phonesClockIsAhead = 0;           // seconds, as its player has turned it

private:
    struct Carried {
        Shared<WebRequest> exchange;
        Request request;
        Reply reply{};
    };
    void SetOff();
    void Deliver(List<Carried> answered);
    void Arrive(Carried one);
    void Finish(WebRequest& exchange);

    List<Shared<WebRequest>> _waiting;
    List<Carried> _arriving;
    Own<WebTransport> _network;
    std::future<List<Carried>> _answering;  // ends before the server does
};
}  // namespace standin
