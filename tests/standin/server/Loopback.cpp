#include "tests/standin/server/Loopback.h"

// As Debian's library was built: they change the size of its classes.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include "engine/scene/World.h"
#include "standin/server/Server.h"

namespace standin {
static constexpr const char* loopback = "127.0.0.1";

static Request requestOf(const httplib::Request& from, int64_t time) {
    Request request;
    request.host = from.matches[1];
    request.path = from.matches[2];
    if (size_t mark = from.target.find('?'); mark != from.target.npos) request.query = from.target.substr(mark + 1);
    request.body = from.body;
    request.fileName = from.get_file_value("file").filename;
    request.authorization = from.get_header_value("authorization");
    request.checksum = from.get_header_value("checksumflag");
    request.time = time;
    return request;  // without a range: bundles are not loaded in this way
}

Loopback::Loopback(Server& server) : _listener(std::make_unique<httplib::Server>()), _time(Clock::Utc().Unix()) {
    auto answer = [this, &server](const httplib::Request& request, httplib::Response& response) {
        Reply reply = server.Answer(requestOf(request, _time));
        response.status = reply.status;
        if (!reply.checksum.empty()) response.set_header("checksumflag", reply.checksum);
        response.set_content(reply.body, "application/json");
    };
    constexpr const char* hostAndPath = "/([^/]+)(/.*)";
    _listener->Get(hostAndPath, answer).Post(hostAndPath, answer).set_keep_alive_max_count(1);
    _port = _listener->bind_to_any_port(loopback);
    if (_port < 0) throw Error("the stand-in server finds no port");
    _thread = std::thread([this] { _listener->listen_after_bind(); });
    while (!_listener->is_running()) std::this_thread::yield();  // or it would not hear a stop
    World::Every(World::Input, [this, isAlive = _isAlive] {
        if (*isAlive) _time = Clock::Utc().Unix();
    });
}

Loopback::~Loopback() {
    *_isAlive = false;
    _listener->stop();
    _thread.join();
}

std::string Loopback::Address(const std::string& host) const {
    return Format("http://{0}:{1}/{2}", loopback, _port, host);
}
}  // namespace standin
