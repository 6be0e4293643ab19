#include "game/platform/native/NativeLayer.h"

#include "game/runtime/VMainThreadRunner.h"

static Own<NativeLayer> current;

std::string NativeValue::Describe() const {
    if (IsNull()) return "null";
    if (auto listener = Listener()) return listener->interfaceName;
    if (std::holds_alternative<bool>(_value)) return Flag() ? "true" : "false";
    if (std::holds_alternative<int64_t>(_value)) return std::to_string(Long());
    if (std::holds_alternative<float>(_value)) return Format("{0}", Float());
    return Text();
}

Shared<NativeListener> NativeListener::Make(const char* interfaceName, Receiver receiver) {
    return Shared<NativeListener>::Make(interfaceName, receiver);
}

void NativeListener::Answer(std::string method, List<NativeValue> arguments) const {
    NativeCall answer{interfaceName, std::move(method), std::move(arguments)};
    VMainThreadRunner::CallInMainThread(loose([receiver = _receiver, answer] { receiver(answer); }));
}

void NativeLayer::Use(Own<NativeLayer> layer) { current = std::move(layer); }
bool NativeLayer::IsPresent() { return bool(current); }

void NativeLayer::SendToObject(const std::string& object, const std::string& method, const std::string& text) {
    if (auto receiver = World::Find(object)) receiver->Call(method, text);
}

NativeValue NativeClass::call(const char* method, List<NativeValue> arguments) const {
    return current ? current->Call({name, method, std::move(arguments)}) : NativeValue();
}
