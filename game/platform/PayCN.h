// The channel's own SDK: its store, its sign-in, its way out. Where there is none, nothing happens and nobody answers.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Dict.h"
#include "game/platform/PlatformTypes.h"

namespace VelSDK {
class PayCN {
public:
    using Result = VPayResult;

    // ---- its answers, on the main thread; the data is JSON ----
    static inline Signal<Result, std::string> OnInitFinished, OnLoginFinished, OnGameServiceCallBack;
    static inline Signal<std::string, Result, std::string> OnPayFinished;                // first the store's name
    static inline Signal<std::string, Result, std::string> OnUnverifiedReceiptProducts;  // first the store's name
    static inline Signal<Result, std::string, std::string> OnReceiveProducts;            // last an error's message
    static inline Signal<Result, std::string> OnConsume;                                 // with an error's message

    // ---- the channel ----
    static std::string ChannelName();
    static std::string PackageId();
    static std::string GetChannelParams();
    static void EnterMain();
    static void MiniDownloadAck() {}  // this edition has nothing to acknowledge

    // ---- its store ----
    static void Init(const std::string& initParams, bool isSandBox);  // this SDK needs neither of them
    static void RequestProducts(const std::string& payParams);
    static void Pay(const std::string& store, const std::string& payParams);
    static void Consume(const std::string& purchaseId);
    static void GetUnverifiedReceiptList();  // what was paid and not consumed

    // ---- its functions, by the names in VChannelInfo ----
    static bool IsSupportFunction(const std::string& funName);
    static void CallFunction(const std::string& funName);
    static void CallFunctionMap(const std::string& funName, const Dict<std::string, std::string>& param);
    static bool CallFunctionReturnBoolean(const std::string& funName);
    static int CallFunctionReturnInt(const std::string& funName);  // -1 without an SDK
    static std::string CallFunctionReturnString(const std::string& funName);
    static bool IsLogin();
    static void LogOut();
};
}  // namespace VelSDK
