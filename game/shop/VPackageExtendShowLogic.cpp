#include "game/shop/VPackageExtendShowLogic.h"

#include "engine/scene/Application.h"
#include "game/level/dialogs/VM3GameBuyShopDialog.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/VPackageExtendShowHelp.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VPackageExtendShowLogic, 910);

// While his gems suffice, who never paid is offered nothing but the battle pass.
void VPackageExtendShowLogic::On(PackageExtendShowEvents::CheckShowPackageRegion& e) {
    bool isEnsured = false;
    // The event is kept for the next time it is sent, and the level must not live on in it.
    auto offers = VPackageExtendShowHelp::GetShowPackageEntries(std::exchange(e.runtimeData, nullptr), isEnsured);
    if (!isEnsured && !VPackageExtendShowHelp::HasUserPaid()) {
        if (VUserData::Current()->GetGems() >= e.costGem) return;
        if (offers.empty()) offers = VPackageExtendShowHelp::GetShowContinueBaseIapEntries();
    }
    if (!offers.empty()) e.callBack(offers.front());
}

void VPackageExtendShowLogic::On(PackageExtendShowEvents::ShowPackageDialog& e) {
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    if (!e.packageEntry) return;
    if (Open(e.packageEntry))
        Send(BiEvents::VGB_LostPop::Create(e.placeDialogName, VPackageExtendShowHelp::STEP_POP,
                                           std::to_string(e.packageEntry->IapEntry->Id), e.levelFlag, ""));
    else
        GameUtils::Prompt("TID_UI_EXPIRED_TIPS");
    _clickShowPackageDialogName.clear();
}

bool VPackageExtendShowLogic::Open(const Shared<PackageEntry>& offer) {
    const bool isOver = offer->ShowType == PackageShowType::Base
                            ? VGameTableTools::IsSoldOut(offer->IapEntry)
                            : VPackageExtendShowHelp::GetPackageCountDown(*offer) < 1;
    auto line = BeginnerPackageLineHelper::CurrentPackageProcessor();
    const bool isOfLine = offer->ShowType == PackageShowType::PackageLine;
    if (isOver || (isOfLine && (!line || line->GetCurrentPackage() != offer->IapEntry))) return false;
    _clickShowPackageDialogName = offer->GetPackageShowDialogName();
    switch (offer->ShowType) {
        case PackageShowType::Base:
            VUIManager::PushDialog<VM3GameBuyShopDialog>(offer->GetPackageShowDialogName())->Init(offer);
            break;
        case PackageShowType::PackageLine: return bool(line->OnTryToShowPackage("game_continue", "click", true));
        case PackageShowType::FestivalItem: Send(GameEvents::ShowFestivalCurrencyPackage::Create()); break;
        case PackageShowType::FestivalJigsaw: Send<GameEvents::ShowFestivalJigsawPackage>(); break;
        case PackageShowType::BattlePass:
            VUIManager::PushDialog<VGameDialogBase>(offer->GetPackageShowDialogName(),
                                                    {.bundleName = offer->CfgEvent ? offer->CfgEvent->OtaBundle : ""});
            break;
    }
    return true;
}

// A pack that was opened from the offer to go on shows no counters: that offer has them.
void VPackageExtendShowLogic::On(VUIEvents::DialogPushBefore& e) {
    if (!e.dialog || e.dialogName.empty() || e.dialogName != _clickShowPackageDialogName) return;
    _clickShowPackageDialogName.clear();
    for (const char* name : {"Game_Continue_Dialog", "Game_Continue_Rv_Dialog", "Game_Extra_Continue_Dialog"}) {
        auto below = VUIManager::FindDialogByName(name);
        if (!below) continue;
        auto offer = below.as<VM3GameContinueDialog>();
        if (offer && offer->GetShowPackageRegion()) e.dialog->FaceElements = FaceElementTypes::None;
        return;
    }
}
