/*
 * Puts a level before each text, prints it, hands it to onLogged and, while keep is on, stores it
 * for Count and Has to search.
 */
#include "engine/core/Log.h"

#include <algorithm>
#include <cstdio>
#include <mutex>

#include "engine/core/Caught.h"

void Log::Write(char level, std::string text) {
    static std::mutex lock;  // other threads log too
    std::lock_guard hold(lock);
    if (level == 'E') ++errors;
    text.insert(0, {level, ' '});
    if (echo && (verbose || level != 'I')) std::fprintf(stderr, "%s\n", text.c_str());
    // Called with the lock held, and std::mutex is not recursive: a listener must not log.
    engine::onLogged(text);
    if (keep) lines.push_back(std::move(text));
}

int Log::Count(std::string_view part) {
    return static_cast<int>(
        std::count_if(lines.begin(), lines.end(), [&](auto& line) { return line.find(part) != line.npos; }));
}

bool Log::Has(std::string_view part) { return Count(part) > 0; }
