#include "game/shop/packageline/BeginnerPackageLineHelper.h"

void BeginnerPackageLineHelper::SetProcessor(Shared<IPackageProcessor> processor) {
    CurrentPackageProcessor = std::move(processor);
    Log::Info("[PackageLineLogic] set {0} ", NameOfProcessor());
}

std::string BeginnerPackageLineHelper::NameOfProcessor() {
    switch (CurrentPackageProcessor ? CurrentPackageProcessor->ProcessorType() : ProcessorTypes::None) {
        case ProcessorTypes::Beginner: return "BeginnerPackageProcessor";
        case ProcessorTypes::PackageLine: return "PackageLineProcessor";
        case ProcessorTypes::Limited: return "LimitPackageProcessor";
        default: return {};
    }
}

IPackageProcessor::Product BeginnerPackageLineHelper::CurrentPackage() {
    return CurrentPackageProcessor ? CurrentPackageProcessor->GetCurrentPackage() : nullptr;
}
