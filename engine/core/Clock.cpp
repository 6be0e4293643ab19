#include "engine/core/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fstream>
#include <utility>

// Testers type the scale: beyond this a frame would compute for ever, and below 0 no wait would end.
static constexpr float fastest = 100;

void Clock::Step(double seconds) {
    ++frame;
    const float speed = scale > 0 ? std::min(scale, fastest) : 0;  // also when it is no number
    const double played = std::min(seconds, LongestFrame) * speed;
    realDelta = static_cast<float>(seconds);
    delta = static_cast<float>(played);
    realTime += seconds;
    upTime += seconds;
    time += played;
}

static std::string idOfBoot() {
    std::string id;
    std::ifstream("/proc/sys/kernel/random/boot_id") >> id;
    return id;
}

double Clock::FollowDevice() {
    static const std::string thisBoot = idOfBoot();
    boot = thisBoot;
    static auto last = std::chrono::steady_clock::now();
    auto now = std::chrono::steady_clock::now();
    double passed = std::chrono::duration<double>(now - std::exchange(last, now)).count();

    timespec up{};
    clock_gettime(CLOCK_BOOTTIME, &up);
    upTime = static_cast<double>(up.tv_sec) + static_cast<double>(up.tv_nsec) / 1e9 - passed;  // Step adds it
    auto date = std::chrono::system_clock::now().time_since_epoch();
    DateTime utc = DateTime::FromMilliseconds(std::chrono::duration_cast<std::chrono::milliseconds>(date).count());
    SetUtc(utc.AddSeconds(-passed));
    std::time_t second = utc.Unix();
    std::tm local{};
    localtime_r(&second, &local);
    zone = static_cast<int>(local.tm_gmtoff);
    return passed;
}
