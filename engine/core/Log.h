// The log: levels, exact texts, and a record that tests read.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Format.h"

class Log {
public:
    static void Info(std::string text) { Write('I', std::move(text)); }
    static void Warning(std::string text) { Write('W', std::move(text)); }
    static void Error(std::string text) { Write('E', std::move(text)); }

    // Log::Info("{0} of {1}", a, b)
    template <class A, class... More> static void Info(std::string_view f, const A& a, const More&... more) {
        Write('I', Format(f, a, more...));
    }
    template <class A, class... More> static void Warning(std::string_view f, const A& a, const More&... more) {
        Write('W', Format(f, a, more...));
    }
    template <class A, class... More> static void Error(std::string_view f, const A& a, const More&... more) {
        Write('E', Format(f, a, more...));
    }

    static inline bool echo = true;                // to standard error
    static inline bool verbose = true;             // also what is neither a warning nor an error
    static inline bool keep = false;               // in `lines`
    static inline std::vector<std::string> lines;  // "E text", newest last
    static inline int errors = 0;

    static bool Has(std::string_view part);
    static int Count(std::string_view part);

private:
    static void Write(char level, std::string text);
};
