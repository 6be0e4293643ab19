// The one way to the maker's layer on the device. Calls go to methods of its classes by name, and its answers come back
// to listeners that were handed over as arguments:
//
//   constexpr NativeClass utils{"com.velsdk.core.Utils"};
//   bool rooted = utils.Call("isDeviceRooted").Flag();
#pragma once
#include <variant>

#include "engine/core/List.h"
#include "engine/core/Pointers.h"

class NativeListener;

// An argument or a result. Asked for another kind than it is, it answers false, 0 or an empty text.
class NativeValue {
public:
    NativeValue(std::nullptr_t = nullptr) {}
    NativeValue(bool flag) : _value(flag) {}
    NativeValue(int number) : _value(int64_t{number}) {}
    NativeValue(int64_t number) : _value(number) {}
    NativeValue(float number) : _value(number) {}
    NativeValue(std::string text) : _value(std::move(text)) {}
    NativeValue(const char* text) : _value(std::string(text)) {}
    NativeValue(const std::optional<std::string>& text) : NativeValue(text ? NativeValue(*text) : NativeValue()) {}
    NativeValue(Shared<NativeListener> listener) : _value(std::move(listener)) {}

    bool IsNull() const { return _value.index() == 0; }
    bool Flag() const { return as<bool>(); }
    int64_t Long() const { return as<int64_t>(); }
    int Int() const { return static_cast<int>(Long()); }
    float Float() const { return as<float>(); }
    std::string Text() const { return as<std::string>(); }
    Shared<NativeListener> Listener() const { return as<Shared<NativeListener>>(); }
    std::string Describe() const;  // of any kind, for people

private:
    template <class T> T as() const { return std::holds_alternative<T>(_value) ? std::get<T>(_value) : T{}; }
    std::variant<std::monostate, bool, int64_t, float, std::string, Shared<NativeListener>> _value;
};

struct NativeCall {
    std::string className;  // of an answer: the listener's interface
    std::string method;
    List<NativeValue> arguments;
    const NativeValue& operator[](size_t index) const { return arguments[index]; }
};

// The game's side of one of the layer's interfaces.
class NativeListener {
public:
    using Receiver = void (*)(const NativeCall& answer);  // runs on the main thread
    static Shared<NativeListener> Make(const char* interfaceName, Receiver receiver);
    NativeListener(const char* interfaceName, Receiver receiver) : interfaceName(interfaceName), _receiver(receiver) {}

    void Answer(std::string method, List<NativeValue> arguments = {}) const;  // for the layer, on any thread
    const char* const interfaceName;

private:
    Receiver _receiver;
};

class NativeLayer {
public:
    virtual ~NativeLayer() = default;
    virtual NativeValue Call(const NativeCall& call) = 0;

    static void Use(Own<NativeLayer> layer);              // before the game starts
    static bool IsPresent();                              // without one every call answers null
    static NativeValue Activity() { return "activity"; }  // stands for the app's window in a call

    // For the layer, on the main thread: calls a CALLED method on the scene object of this name, when there is one.
    static void SendToObject(const std::string& object, const std::string& method, const std::string& text = {});
};

struct NativeClass {
    const char* name;
    template <class... A> NativeValue Call(const char* method, const A&... arguments) const {
        return call(method, {NativeValue(arguments)...});
    }

private:
    NativeValue call(const char* method, List<NativeValue> arguments) const;
};
