// Stands in for the phone's native layer. Its listeners hear from it in a later frame, as they would from another
// thread. Tests read what was called, and set what is answered:
//
//   device->channel = "Oppo";
//   device->On(Device::Utils, "isDeviceRooted", true);
//   EXPECT_EQ(device->Called("setClipboard"), "setClipboard(10001)");
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Dict.h"
#include "game/platform/VNotification.h"
#include "game/platform/native/NativeLayer.h"

namespace standin {
class Server;

class Device : public NativeLayer {
public:
    static constexpr const char* Utils = "com.velsdk.core.Utils";
    static constexpr const char* Channel = "com.velsdk.channel.framework.ChannelManager";
    static constexpr const char* Adverts = "com.vel.wrapper.EngineWrapper";
    static constexpr const char* Social = "com.vel.social.cn.wrapper.EngineWrapper";

    Device();
    NativeValue Call(const NativeCall& call) override;  // a method that nobody answers is only recorded

    using Method = Function<NativeValue(const NativeCall&)>;
    void On(const std::string& className, const std::string& method, Method answer);
    void On(const std::string& className, const std::string& method, NativeValue answer);
    void When(const std::string& className, const std::string& method, Function<void(const NativeCall&)> act);
    static void Later(const Shared<NativeListener>& listener, std::string method, List<NativeValue> arguments = {});

    bool keepsCalls = false;  // else none is recorded; the tests' fixture sets it
    List<NativeCall> calls;
    // "pay(Weixin, {}); consume(7)". Forgets all calls so far, also those of other methods.
    std::string Called(const std::string& method = {});

    // ---- the phone, Phone.cpp ----
    std::string Id();                // raises an Error when it cannot be read or stored
    std::string idWhenNoneIsStored;  // empty: one is drawn, and stored for good
    List<VNotification::sNotification> notifications;
    std::string clipboard;
    int notch = 0;  // pixels of the screen that it covers

    // ---- the channel, Channel.cpp ----
    std::string channel = "Official";
    Dict<std::string, Method> functions;  // the SDK's optional ones; whoever adds one also sends its answer
    Shared<NativeListener> channelListener;
    Ptr<Server> purchaseServer;  // none when the game plays on a real server: then no payment succeeds

    // ---- adverts, Adverts.cpp ----
    bool hasAdverts = true;   // else none is loaded
    bool advertsOpen = true;  // else even those that are loaded fail
    bool watchesToTheEnd = true;
    double advertSeconds = 3;

private:
    struct Advert {
        Shared<NativeListener> listener;
        NativeValue slot, customParams;
        bool isVideo, opens;
    };
    void ShowNextAdvert();
    void AddPhone();
    void AddNotifications();
    void AddSharing();
    static void Share(const std::string& text, const std::string& picture, Callback<bool> callback);
    void AddChannel();
    void Pay(const std::string& store, const std::string& payParams);
    void AddAdverts();
    void AddAdvertType(const std::string& name, const std::string& type);

    Dict<std::string, Method> _methods;
    List<VNotification::sNotification> _nextNotifications;
    Shared<NativeListener> _shareListener;
    List<Advert> _adverts;                                       // the first is on screen
    Dict<std::string, Shared<NativeListener>> _advertListeners;  // by type
    Dict<std::string, bool> _advertSwitches;                     // of types, and of their slots
};
}  // namespace standin
