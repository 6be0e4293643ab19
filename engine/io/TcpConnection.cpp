/*
 * Opens a TCP connection and moves bytes over it without making the caller wait. A detached thread
 * looks up the name and hands over the addresses through a future; each Poll then takes the next
 * step, trying one address after the other until one answers or none is left. Written bytes queue
 * in unsent_ and leave only while the state is Open. Closed and Failed are final.
 */
#include "engine/io/TcpConnection.h"

#include <cstring>
#include <thread>

#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <unistd.h>

static bool mustWait() { return errno == EAGAIN || errno == EINTR; }

// The system knows no way to look up a name without waiting.
TcpConnection::TcpConnection(const std::string& host, int port) {
    // The task owns copies of host and port and touches no member, so the connection may be
    // destroyed while the look-up still runs. The future of a packaged_task does not wait in its
    // destructor.
    std::packaged_task<Addresses()> task([host, port] {
        addrinfo wanted{};
        wanted.ai_socktype = SOCK_STREAM;
        addrinfo* found = nullptr;
        if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found) != 0) return Addresses();
        return Addresses(found, freeaddrinfo);
    });
    lookUp_ = task.get_future();
    std::thread(std::move(task)).detach();
}

TcpConnection::~TcpConnection() {
    if (socket_ >= 0) close(socket_);
}

TcpConnection::State TcpConnection::Poll() {
    if (state_ == State::Connecting) connect();
    flush();
    return state_;
}

void TcpConnection::connect() {
    // get() leaves the future invalid, so this branch is taken only until the addresses are there.
    if (lookUp_.valid()) {
        if (lookUp_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        addresses_ = lookUp_.get();
        next_ = addresses_.get();
        // Stands when the list is empty; a failed attempt puts its own reason in its place.
        problem_ = "no such host";
        return tryNextAddress();
    }
    pollfd wanted{socket_, POLLOUT, 0};
    if (poll(&wanted, 1, 0) <= 0) return;
    int error = 0;
    socklen_t size = sizeof error;
    // A socket becomes writable when its attempt ends, also when it was refused; only SO_ERROR
    // tells which.
    getsockopt(socket_, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error == 0) {
        state_ = State::Open;
        return;
    }
    problem_ = std::strerror(error);
    tryNextAddress();
}

void TcpConnection::tryNextAddress() {
    while (const addrinfo* address = next_) {
        // Moved on before the attempt, so that a failure found in a later Poll goes on with the
        // following address.
        next_ = address->ai_next;
        if (socket_ >= 0) close(socket_);
        socket_ = socket(address->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        if (socket_ < 0) {
            problem_ = std::strerror(errno);
            continue;
        }
        const int yes = 1;
        setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
        // Even a connection made at once stays Connecting here; the next Poll finds it writable
        // and opens it.
        if (::connect(socket_, address->ai_addr, address->ai_addrlen) == 0 || errno == EINPROGRESS) return;
        problem_ = std::strerror(errno);
    }
    state_ = State::Failed;
}

std::string TcpConnection::Read(size_t most) {
    if (state_ != State::Open) return {};
    std::string bytes(most, '\0');
    // A count of 0 is taken as the end of the stream, so `most` has to be above 0.
    const ssize_t count = recv(socket_, bytes.data(), most, 0);
    if (count == 0) state_ = State::Closed;
    if (count < 0 && !mustWait()) fail(std::strerror(errno));
    bytes.resize(count > 0 ? static_cast<size_t>(count) : 0);
    return bytes;
}

void TcpConnection::Write(std::string_view bytes) {
    unsent_ += bytes;
    flush();
}

void TcpConnection::flush() {
    while (state_ == State::Open && !unsent_.empty()) {
        // Without MSG_NOSIGNAL, writing to a connection the other side has closed would raise
        // SIGPIPE, which ends the process by default.
        const ssize_t count = send(socket_, unsent_.data(), unsent_.size(), MSG_NOSIGNAL);
        if (count < 0) return mustWait() ? void() : fail(std::strerror(errno));
        // The system may take less than it is offered: of 1000 bytes it takes 600, and 400 stay in
        // front for the next round.
        unsent_.erase(0, static_cast<size_t>(count));
    }
}

void TcpConnection::fail(std::string why) {
    problem_ = std::move(why);
    state_ = State::Failed;
}
