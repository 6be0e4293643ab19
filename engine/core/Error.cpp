/*
 * Words and throws the errors of failed checks, and deals with whatever a boundary catches.
 * guard's catch block calls caught, which rethrows the current exception to read its message, logs
 * it and then passes it to onCaught.
 */
#include "engine/core/Error.h"

#include "engine/core/Caught.h"
#include "engine/core/Log.h"

namespace engine {
std::string typeName(const char* typeText, bool withNamespace) {
    std::string_view t = typeText;  // "const char* engine::typeText() [with T = GameEvents::PlaySound]"
    t = t.substr(t.find("T = ") + 4);
    t.remove_suffix(1);
    // Only what precedes the first '<' is searched, so a scope inside template arguments is not
    // mistaken for the type's own.
    auto scope = t.substr(0, t.find('<')).rfind("::");
    if (scope != t.npos && !withNamespace) t.remove_prefix(scope + 2);
    return std::string(t);
}

void throwNull(const char* typeText, const char* why, const void* handle) {
    throw NullReference((whose && handle ? whose(handle) : "") + typeName(typeText) + " is " + why);
}

void throwIndex(size_t index, size_t count) {
    // The cast shows an index of -1, which arrived as a huge size_t, as -1 again.
    throw Error("index " + std::to_string(static_cast<ptrdiff_t>(index)) + " of " + std::to_string(count));
}

void throwKey() { throw Error("key not found"); }

static std::string messageOfCaught() {
    try {
        // A bare throw ends the program unless an exception is being handled, so this may only run
        // below a catch.
        throw;
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "unknown error";
    }
}

void caught(const char* where, const std::string* who) noexcept {
    const std::string call = who ? *who + "." + where : where;
    const std::string message = messageOfCaught();
    Log::Error(call + ": " + message);
    // An exception leaving this noexcept function would end the program, so a failing listener is
    // only logged.
    try {
        onCaught(message, call);
    } catch (...) {
        Log::Error("nobody can be told of that error");
    }
}
}  // namespace engine
