#include "tools/levels/SideBySide.h"

#include <cstdio>
#include <map>
#include <thread>

#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/Log.h"

namespace {
struct Printing {
    std::FILE* text = nullptr;
    bool isDone = false;
};
}  // namespace

static void print(const Printing& printing) {
    std::rewind(printing.text);
    for (int c; (c = std::fgetc(printing.text)) != EOF;) std::putchar(c);
    std::fclose(printing.text);
    std::fflush(stdout);
}

// The brain of the bots keeps state of its own, so each job is a process.
static pid_t begin(const Function<void()>& job, Printing& printing) {
    printing.text = std::tmpfile();
    if (!printing.text) throw Error("there is no room for what a job prints");
    std::fflush(nullptr);
    const pid_t process = fork();
    if (process < 0) throw Error("a job cannot begin");
    if (process > 0) return process;
    dup2(fileno(printing.text), STDOUT_FILENO);
    const bool isDone = engine::guard("job", [&] { job(); });
    std::fflush(nullptr);
    _exit(!isDone || Log::errors > 0);
}

bool RunSideBySide(const Jobs& jobs) {
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::vector<Printing> printings(jobs.size());
    std::map<pid_t, size_t> running;
    size_t begun = 0, printed = 0;
    bool isGood = true;
    while (printed < jobs.size()) {
        for (; begun < jobs.size() && running.size() < cores; ++begun)
            running[begin(jobs[begun], printings[begun])] = begun;
        int status = 0;
        const auto ended = running.find(wait(&status));
        if (ended == running.end()) return false;
        isGood &= status == 0;
        printings[ended->second].isDone = true;
        running.erase(ended);
        for (; printed < begun && printings[printed].isDone; ++printed) print(printings[printed]);
    }
    return isGood;
}
