#include "tests/journeys/Sampler.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <execinfo.h>
#include <signal.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace {
struct Sample {
    int depth;
    void* calls[200];  // innermost first
};
}  // namespace

// The signal that takes samples finds all this here. Times are milliseconds of the thread's own clock.
static std::vector<Sample> samples;  // made when the sampler opens: they are many megabytes, and few tests need them
static volatile int count = 0;
static volatile bool isOpen = false;
static volatile double last = 0;     // when the last sample was taken
static volatile double foreign = 0;  // what the samples and the host have taken from the game
static double began = 0;

static double computed() {
    timespec t{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
    return static_cast<double>(t.tv_sec) * 1e3 + static_cast<double>(t.tv_nsec) / 1e6;
}

// The host of a virtual machine takes its processors away without telling, and their clocks go on. Since no sample
// comes meanwhile, a long gap tells it.
static double takenByTheHost(double now) {
    constexpr double usual = 0.5, muchMore = 1.5;
    const double since = now - last;
    return since > muchMore ? since - usual : 0;
}

static void takeSample(int) {
    constexpr double apart = 0.3;  // when it has computed for less since the last sample, the thread has waited
    const double now = computed();
    if (!isOpen || static_cast<size_t>(count) == samples.size() || now - last < apart) return;
    Sample& sample = samples[static_cast<size_t>(count)];
    sample.depth = backtrace(sample.calls, std::size(sample.calls));
    count = count + 1;
    const double over = computed();
    foreign = foreign + takenByTheHost(now) + over - now;
    last = over;
}

void Sampler::Open() {
    samples.resize(2000);
    void* first[1];
    backtrace(first, 1);  // loads what it needs, which no signal may
    struct sigaction action{};
    action.sa_handler = takeSample;
    action.sa_flags = SA_RESTART;
    sigaction(SIGPROF, &action, nullptr);
    sigevent event{};
    event.sigev_notify = SIGEV_THREAD_ID;
    event.sigev_signo = SIGPROF;
    event._sigev_un._tid = static_cast<pid_t>(syscall(SYS_gettid));
    timer_t timer{};
    timer_create(CLOCK_MONOTONIC, &event, &timer);
    constexpr long halfAMillisecond = 500'000;
    const itimerspec rhythm{{0, halfAMillisecond}, {0, halfAMillisecond}};
    timer_settime(timer, 0, &rhythm, nullptr);
}

void Sampler::Begin() {
    count = 0;
    foreign = 0;
    began = computed();
    last = began;
    isOpen = true;
}

double Sampler::End() {
    isOpen = false;
    const double now = computed();
    return now - began - foreign - takenByTheHost(now);
}

// ---- what the samples tell ----
static std::string withoutArguments(std::string name) {
    for (const char* rest : {"::$_", "::{lambda", "::'lambda", "("}) name = name.substr(0, name.find(rest));
    for (size_t open; (open = name.find('<')) != name.npos;) name.erase(open, name.rfind('>') - open + 1);
    return name.substr(name.rfind(' ') + 1);
}

// What leads from one part of the game to the next tells nothing.
static bool isOnlyAWay(const std::string& name) {
    static const List<std::string> ways = {"_",      "engine::",  "World::",   "Function", "Callback", "VEvent",
                                           "Send",   "OwnAnswer", "Component", "Ref",      "Shared",   "List",
                                           "Owed",   "Routine",   "testing::", "Journey",  "RealGame", "LiveLevel",
                                           "Finger", "Newcomer",  "TapOn",     "start",    "main",     "takeSample"};
    return name.empty() || std::any_of(ways.begin(), ways.end(), [&](auto& way) { return name.starts_with(way); });
}

static int addName(void* names, uintptr_t, const char* file, int, const char* function) {
    if (!function || !file || std::string_view(file).starts_with("/usr")) return 0;
    std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(function, nullptr, nullptr, nullptr),
                                                    std::free);
    const std::string name = withoutArguments(readable ? readable.get() : function);
    if (!isOnlyAWay(name)) static_cast<List<std::string>*>(names)->push_back(name);
    return 0;
}

static const List<std::string>& namesAt(void* call) {  // several, where one is compiled into the other
    static backtrace_state* state = backtrace_create_state(nullptr, true, nullptr, nullptr);
    static std::map<void*, List<std::string>> known;
    auto [names, isNew] = known.try_emplace(call);
    if (!isNew) return names->second;
    backtrace_pcinfo(
        state, reinterpret_cast<uintptr_t>(call) - 1, addName, [](void*, const char*, int) {}, &names->second);
    std::reverse(names->second.begin(), names->second.end());
    return names->second;
}

using Stack = List<std::string>;  // outermost first

static Stack stackOf(const Sample& sample) {
    Stack stack;
    for (int i = sample.depth; i-- > 0;)
        for (const std::string& name : namesAt(sample.calls[i]))
            if (stack.empty() || stack.back() != name) stack.push_back(name);
    return stack;
}

static std::string waysDown(const List<Stack>& stacks, size_t depth, size_t all) {
    std::map<std::string, List<Stack>> next;
    for (const Stack& stack : stacks)
        if (depth < stack.size()) next[stack[depth]].push_back(stack);
    constexpr size_t worthTelling = 8;  // one part of so many
    std::erase_if(next, [=](auto& way) { return way.second.size() * worthTelling < all; });
    List<std::string> ways;
    for (auto& [name, below] : next) {
        const std::string further = waysDown(below, depth + 1, all);
        const bool goesStraightOn = !further.empty() && further[0] != ' ';
        const std::string share = Format(" {0} %", below.size() * 100 / all);
        ways.push_back(name + (goesStraightOn ? " > " : share) + further);
    }
    return ways.size() > 1 ? " (" + Join(ways, ", ") + ")" : Join(ways, "");
}

std::string Sampler::WhatItDid() {
    List<Stack> stacks;
    for (int i = 0; i < count; ++i) stacks.push_back(stackOf(samples[static_cast<size_t>(i)]));
    return waysDown(stacks, 0, stacks.size());
}
