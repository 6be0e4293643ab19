/*
 * Answers native calls from one table, keyed by class and method. The constructor fills it with
 * the defaults of phone, notifications, sharing, channel and adverts. A later On for the same key
 * replaces the earlier one, which is how a test sets its own answer.
 */
#include "standin/device/Device.h"

#include "engine/core/Text.h"
#include "engine/scene/World.h"

namespace standin {
Device::Device() {
    AddPhone();
    AddNotifications();
    AddSharing();
    AddChannel();
    AddAdverts();
}

// Recorded before the lookup, so that calls without an answer are kept too.
NativeValue Device::Call(const NativeCall& call) {
    if (keepsCalls) calls.push_back(call);
    return _methods.Get(call.className + "." + call.method)(call);
}

void Device::On(const std::string& className, const std::string& method, Method answer) {
    _methods[className + "." + method] = std::move(answer);
}

void Device::On(const std::string& className, const std::string& method, NativeValue answer) {
    On(className, method, Method([answer](const NativeCall&) { return answer; }));
}

// For methods without a result: act runs during the call, and the caller gets an empty value.
void Device::When(const std::string& className, const std::string& method, Function<void(const NativeCall&)> act) {
    On(className, method, Method([act](const NativeCall& call) {
        act(call);
        return NativeValue();
    }));
}

// Listener and arguments are copied into the posted call, so the caller's may be gone by then.
// Without a listener nothing is posted.
void Device::Later(const Shared<NativeListener>& listener, std::string method, List<NativeValue> arguments) {
    if (listener) World::Post(loose([=] { listener->Answer(method, arguments); }));
}

std::string Device::Called(const std::string& method) {
    List<std::string> texts;
    for (const NativeCall& call : std::exchange(calls, {})) {
        // An empty name filters nothing.
        if (!method.empty() && call.method != method) continue;
        List<std::string> arguments;
        for (const NativeValue& argument : call.arguments) arguments.push_back(argument.Describe());
        texts.push_back(call.method + "(" + Join(arguments, ", ") + ")");
    }
    return Join(texts, "; ");
}
}  // namespace standin
