#include "game/shop/PackageEntry.h"

#include "game/shop/packageline/BeginnerPackageLineHelper.h"

void PackageEntry::AddOtherEntry(Product other) {
    if (other) _otherEntries.push_back(other);
}

bool PackageEntry::IsExist(int iapId) const {
    auto isIt = [iapId](Product product) { return product && product->Id == iapId; };
    return isIt(IapEntry) || std::ranges::any_of(_otherEntries, isIt);
}

std::string PackageEntry::TemplateLoadPath() const {
    if (ShowType != PackageShowType::BattlePass) return "Widgets/Continue_Package";
    const bool hasItsOwn = CfgEvent && !CfgEvent->OtaBundle.empty() && !IapEntry->ContinuePackageRes.empty();
    return hasItsOwn ? "Event/" + CfgEvent->OtaBundle + "/" + IapEntry->ContinuePackageRes : "Widgets/Continue_Pass";
}

std::string PackageEntry::GetPackageShowDialogName() const {
    switch (ShowType) {
        case PackageShowType::Base: return "Game_Buy_Shop_Dialog";
        case PackageShowType::FestivalItem: return "Main_Festival_Cur_Pck_Dailog";
        case PackageShowType::FestivalJigsaw: return "Main_Festival_Sale_Pck_Dialog";
        case PackageShowType::BattlePass: return "Main_Battle_Pass_Buy_Dialog";
        case PackageShowType::PackageLine: break;  // the processor in force decides
    }
    if (auto processor = BeginnerPackageLineHelper::CurrentPackageProcessor())
        return processor->ProcessorType() == ProcessorTypes::Beginner ? "Main_Beginner_Pack_Detail_Dialog"
                                                                      : IapEntry->Template;
    Log::Error("unknown ShowType:" + NameOf(ShowType));
    return {};
}
