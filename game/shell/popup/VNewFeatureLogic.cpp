#include "game/shell/popup/VNewFeatureLogic.h"

#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VMainNewFeatureDialog.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/ui/VUIManager.h"

LOGIC(VNewFeatureLogic, 410);

void VNewFeatureLogic::registerEvents() { OfferPopDialog(this, VPopEvent::new_feature, Announce); }

void VNewFeatureLogic::On(UserDataProps::Level& e) {
    Ref<VUserData> player = VUserData::Current();
    // Who goes back, as testers do, hears again of a feature that is only announced at its own level.
    if (e.level < player->shownFeatureLevel) player->shownFeatureLevel = e.level;
}

void VNewFeatureLogic::On(GameEvents::NewFeatureShown& e) {
    using enum VMenuButtonId;
    static const Dict<std::string, VMenuButtonId> buttons{{"monthly_sign_in", MONTHLY},
                                                          {"seven_days_login", SEVEN_DAYS},
                                                          {"daily_quest", DAILYTASK},
                                                          {"weekly_challenge", WEEKLY_CHALLENGE},
                                                          {"rank", RANK},
                                                          {"constant_win", CONSTANT_WIN}};
    if (auto button = buttons.Find(e.entry->Id)) VMenuButtonManager::Instance().SetNewFeature(*button, true);
}

Ref<VGameDialogBase> VNewFeatureLogic::Announce() {
    Ref<VUserData> player = VUserData::Current();
    auto feature = VNewFeatureUtils::GetEntryOpenByLevel(player->GetLevel());
    if (!feature) feature = VNewFeatureUtils::GetSpecialCheckFeature();
    if (!feature) return nullptr;
    player->shownFeatureLevel = feature->UnlockLevel;
    player->AddPopedFeature(feature->Id);
    if (feature->IsShowedUi == 0) return nullptr;

    if (feature->Id == "seven_days_login") {  // its own dialog says it best
        if (VGameRuntime::IsOffline() || !player->sevenDaysData->HasNewReward()) return nullptr;
        return VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_7days_Dialog");
    }
    auto dialog = VUIManager::PushDialogIfNotExist<VMainNewFeatureDialog>("Main_New_System_Open_Dialog");
    if (!dialog) return nullptr;
    dialog->Init(feature);
    Send(GameEvents::PopNewFeature::Create(feature->Id));
    return dialog;
}
