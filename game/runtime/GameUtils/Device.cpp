/*
 * Answers questions about the device and its files through VPlatformUtils, Files and an event,
 * runs an action once for each stored key, and turns the call stack into text.
 */
#include "game/runtime/GameUtils/Device.h"

#include <backtrace.h>
#include <cxxabi.h>

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/events/VEventManager.h"
#include "game/platform/VPlatformUtils.h"

namespace GameUtils {
bool IsFileExistInStreamingAssetsPath(const std::string& filePath) { return Files::Exists(filePath); }
std::string ReadFileFromStreamingAssetsPath(const std::string& filePath) { return Files::Read(filePath).value_or(""); }

bool IsLowMemeryDevice() {
    // The limit itself counts as low, so a device that reports exactly 2048 gives true.
    constexpr int twoGigabytes = 2048;
    return VPlatformUtils::Instance().GetTotalMemory() <= twoGigabytes;
}

std::optional<int> MajorSystemVersion() {
    int major = 0;
    // "14.5.1" is cut at its dots and only "14" is parsed.
    if (!::TryParse(Split(VPlatformUtils::Instance().GetPlatformVersion(), '.')[0], major)) return std::nullopt;
    return major;
}

// This edition runs on no iOS: its version counts as 0.0, and too old to ask.
bool CheckIOSVersionForIDFA() {
    constexpr int major = 14, minor = 5;
    Log::Info("[VAdIdfaLogic] CheckIOSVersionForIDFA check version:{0}.{1}", major, minor);
    Log::Info("[VAdIdfaLogic] CheckIOSVersionForIDFA version:{0}.{1} targetVersion:{2}.{3} error ", 0, 0, major, minor);
    return false;
}

bool CheckRvAvailable(VRvType type, bool ignoreNet) {
    auto available = std::make_shared<bool>(false);
    // The flag is read right after Send, so only an answer given before Send returns counts.
    // Sharing it keeps it valid for a callback that outlives this call.
    Send(GameEvents::VGA_CheckRvAvailability::Create(type, loose([available](bool yes) { *available = yes; })));
    return *available && (ignoreNet || Application::hasNetwork);
}

void DoActionInFirstTime(const std::string& key, const Action& callback) {
    if (Preferences.GetInt(key) != 0) return;
    // The mark is set before the action runs, so an action that comes back here with the same key
    // does not start again.
    Preferences.SetInt(key, 1);
    callback();
}

static int addFrame(void* out, uintptr_t, const char* file, int line, const char* function) {
    if (!function) return 0;
    // The demangled name is allocated with malloc and needs std::free. For a name that cannot be
    // demangled the result is null, and the raw one is used.
    std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(function, nullptr, nullptr, nullptr),
                                                    std::free);
    std::string name = readable ? readable.get() : function;
    // Cutting at "(" first keeps a "::" among the parameter types from being found: "A::f(B::C)"
    // gives type "A" and function "f(B::C)".
    size_t scope = name.substr(0, name.find('(')).rfind("::");
    std::string type = scope == name.npos ? "" : name.substr(0, scope);
    *static_cast<std::string*>(out) +=
        Format("\r\n FileName: {0} FullName: {1} Function: {2} Line: {3}", file ? file : "", type,
               scope == name.npos ? name : name.substr(scope + 2), line);
    // Any other value would end the walk at this frame.
    return 0;
}

std::string StackTrace() {
    // libbacktrace has no way to free a state, so one is made and kept for all calls.
    static backtrace_state* state = backtrace_create_state(nullptr, true, nullptr, nullptr);
    std::string frames;
    // Skipping one frame leaves StackTrace itself out.
    backtrace_full(state, 1, addFrame, [](void*, const char*, int) {}, &frames);
    return frames;
}
}  // namespace GameUtils
