// Lets the stand-in server listen on 127.0.0.1, for as long as this lives.
#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
}

namespace standin {
class Server;

class Loopback {
public:
    explicit Loopback(Server& server);  // on a free port; raises an error when there is none
    ~Loopback();
    std::string Address(const std::string& host) const;  // of "game", "certification" ...

private:
    std::unique_ptr<httplib::Server> _listener;
    std::thread _thread;
    int _port = 0;
    std::atomic<int64_t> _time;  // the game's clock belongs to its thread
    std::shared_ptr<bool> _isAlive = std::make_shared<bool>(true);
};
}  // namespace standin
