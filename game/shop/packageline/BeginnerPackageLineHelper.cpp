#include "game/shop/packageline/BeginnerPackageLineHelper.h"

#include "game/runtime/VGameRuntime.h"
#include "game/shop/packageline/VBeginnerPackageLineLogic.h"

BeginnerPackageLineHelper::Mode BeginnerPackageLineHelper::ModeOfFeature() {
    return static_cast<Mode>(VGameRuntime::Feature()->BeginnerPackMode);
}

Shared<IPackageProcessor> BeginnerPackageLineHelper::CurrentPackageProcessor() {
    auto logic = VGameRuntime::GetLogic<VBeginnerPackageLineLogic>();
    return logic ? logic->InForce() : nullptr;
}

IPackageProcessor::Product BeginnerPackageLineHelper::CurrentPackage() {
    auto processor = CurrentPackageProcessor();
    return processor ? processor->GetCurrentPackage() : nullptr;
}
