// The channel's own SDK: its store, its sign-in, its way out. NOT THERE YET: it knows no function.
#pragma once
#include "engine/core/Callback.h"
#include "game/platform/PlatformTypes.h"

namespace VelSDK {
class PayCN {
public:
    using Result = VPayResult;
    static inline Signal<Result, std::string> OnGameServiceCallBack;
    static bool IsSupportFunction(const std::string& /*name*/) { return false; }
    static void CallFunction(const std::string& /*name*/) {}
};
}  // namespace VelSDK
