#include "tests/Copies.h"

#include <filesystem>

#include <sys/wait.h>
#include <unistd.h>

#include "engine/io/Files.h"

std::string InACopyOf(const std::string& dataFolder, const Function<std::string()>& play, bool mustBeSound) {
    namespace fs = std::filesystem;
    const std::string before = Format("{0}-{1}", dataFolder, getpid()), answer = before + "/answer";
    Files::Flush();
    fs::create_directories(dataFolder);  // nothing may have been written yet
    // As links: what the game writes takes a file's place and changes none, and there are megabytes of music.
    fs::copy(dataFolder, before, fs::copy_options::recursive | fs::copy_options::create_hard_links);
    std::fflush(nullptr);
    const pid_t copy = fork();
    if (copy == 0) {
        // Forgotten, not freed: that would copy each page on which a line stands.
        new std::vector<std::string>(std::exchange(Log::lines, {}));
        std::string told = "it has failed";
        engine::guard("a copy", [&] { told = play(); });
        Files::Flush();
        Files::Write(answer, told);
        if (mustBeSound) ExpectNoErrorsLogged();
        std::fflush(nullptr);
        _exit(mustBeSound && testing::Test::HasFailure());
    }
    int status = 0;
    waitpid(copy, &status, 0);
    if (status != 0) Log::Error("a copy has failed");
    const std::string told = Files::Read(answer).value_or("");
    fs::remove(answer);
    fs::remove_all(dataFolder);
    fs::rename(before, dataFolder);
    return told;
}
