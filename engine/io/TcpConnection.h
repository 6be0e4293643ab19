// A connection that never makes a frame wait: its owner polls it.
#pragma once
#include <future>
#include <memory>
#include <string>

struct addrinfo;

class TcpConnection {
public:
    enum class State { Connecting, Open, Closed, Failed };  // Closed: by the other side

    TcpConnection(const std::string& host, int port);
    TcpConnection(const TcpConnection&) = delete;
    ~TcpConnection();

    State Poll();                        // goes on with connecting and writing
    std::string Read(size_t most);       // what has arrived; nothing when it has ended
    void Write(std::string_view bytes);  // in order, also before it is open
    State CurrentState() const { return state_; }
    const std::string& Problem() const { return problem_; }  // why it failed

private:
    using Addresses = std::shared_ptr<addrinfo>;
    void connect();
    void tryNextAddress();
    void flush();
    void fail(std::string why);

    std::future<Addresses> lookUp_;
    Addresses addresses_;
    const addrinfo* next_ = nullptr;
    int socket_ = -1;
    State state_ = State::Connecting;
    std::string unsent_, problem_;
};
