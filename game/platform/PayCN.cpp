#include "game/platform/PayCN.h"

#include "game/account/VChannelInfo.h"
#include "game/platform/native/NativeLayer.h"
#include "game/runtime/GameUtils/Data.h"

using VelSDK::PayCN;

static constexpr NativeClass manager{"com.velsdk.channel.framework.ChannelManager"};

static void IChannelListener(const NativeCall& answer) {
    auto code = [&](size_t index) { return static_cast<VPayResult>(answer[index].Int()); };
    const std::string& method = answer.method;
    if (method == "onInitFinished") PayCN::OnInitFinished(code(0), answer[1].Text());
    if (method == "onPayFinished") PayCN::OnPayFinished(answer[0].Text(), code(1), answer[2].Text());
    if (method == "onUnverifiedReceiptProducts")
        PayCN::OnUnverifiedReceiptProducts(answer[0].Text(), code(1), answer[2].Text());
    if (method == "onLoginFinished") PayCN::OnLoginFinished(code(0), answer[1].Text());
    if (method == "onGameServiceCallBack") PayCN::OnGameServiceCallBack(code(0), answer[1].Text());
    if (method == "onConsume") PayCN::OnConsume(code(0), answer[1].Text());
    if (method == "onReceiveProducts") PayCN::OnReceiveProducts(code(0), answer[1].Text(), answer[2].Text());
}

static bool connect() {
    if (manager.Call("getInstance").IsNull()) return false;
    manager.Call("setChannelListener",
                 NativeListener::Make("com.velsdk.channel.framework.IChannelListener", IChannelListener));
    return true;
}

static bool ensureConnected() {
    static const bool isConnected = connect();
    return isConnected;
}

template <class... A> static NativeValue call(const char* method, const A&... arguments) {
    return ensureConnected() ? manager.Call(method, arguments...) : NativeValue();
}

std::string PayCN::ChannelName() { return call("ChannelName").Text(); }  // the layer's own capital
std::string PayCN::PackageId() { return call("getPackageId").Text(); }
std::string PayCN::GetChannelParams() { return call("getChannelParams").Text(); }
void PayCN::EnterMain() { call("enterMain"); }

void PayCN::Init(const std::string&, bool) { call("checkInit"); }
void PayCN::RequestProducts(const std::string& payParams) { call("requestProducts", payParams); }
void PayCN::Pay(const std::string& store, const std::string& payParams) { call("pay", store, payParams); }
void PayCN::Consume(const std::string& purchaseId) { call("consume", purchaseId); }
void PayCN::GetUnverifiedReceiptList() { call("getUnverifiedReceiptList"); }

bool PayCN::IsSupportFunction(const std::string& funName) { return call("isSupportFunction", funName).Flag(); }
void PayCN::CallFunction(const std::string& funName) { call("callFunction", funName); }
void PayCN::CallFunctionMap(const std::string& funName, const Dict<std::string, std::string>& param) {
    call("callFunctionMap", funName, GameUtils::DictionaryToJsonStr(param));
}
bool PayCN::CallFunctionReturnBoolean(const std::string& funName) {
    return call("callFunctionReturnBoolean", funName).Flag();
}
int PayCN::CallFunctionReturnInt(const std::string& funName) {
    return ensureConnected() ? call("callFunctionReturnInt", funName).Int() : -1;
}
std::string PayCN::CallFunctionReturnString(const std::string& funName) {
    return call("callFunctionReturnString", funName).Text();
}
bool PayCN::IsLogin() { return CallFunctionReturnBoolean(VChannelInfo::Function_Is_Login); }
void PayCN::LogOut() { CallFunction(VChannelInfo::Function_LogOut); }
