// What game code may raise, and the boundary that keeps one failing call from ending the frame.
#pragma once
#include <cstddef>
#include <stdexcept>
#include <string>

struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
};
struct NullReference : Error {
    using Error::Error;
};

namespace engine {
// A type's name costs nothing until a message needs it.
template <class T> const char* typeText() { return __PRETTY_FUNCTION__; }
std::string typeName(const char* typeText, bool withNamespace = false);

[[noreturn]] void throwNull(const char* typeText, const char* why, const void* handle = nullptr);
[[noreturn]] void throwIndex(size_t index, size_t count);
[[noreturn]] void throwKey();

// Tells which member of which component an empty handle is; the scene half fills it in.
inline std::string (*whose)(const void* handle) = nullptr;

// Inside catch (...): logs what was thrown, and tells onCaught.
void caught(const char* where, const std::string* who = nullptr) noexcept;

// Runs one call of game code. An error in it is logged and ends only this call.
template <class F> bool guard(const char* where, F&& call, const std::string* who = nullptr) {
    try {
        call();
        return true;
    } catch (...) {
        caught(where, who);
        return false;
    }
}
}  // namespace engine
