#include "engine/io/TcpConnection.h"

#include <sys/resource.h>

TEST_F(Game, AConnectionTellsWhyItCannotBeMade) {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    const rlimit noMore{0, files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &noMore);
    TcpConnection connection("127.0.0.1", 9);
    while (connection.Poll() == TcpConnection::State::Connecting) std::this_thread::yield();
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_EQ(connection.Problem(), std::strerror(EMFILE));
}
