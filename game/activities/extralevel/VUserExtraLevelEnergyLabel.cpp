#include "game/activities/extralevel/VUserExtraLevelEnergyLabel.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/playerdata/FlyingReward.h"
#include "game/runtime/GameUtils/Text.h"

FLY_TARGET(VUserExtraLevelEnergyTarget);
FLY_TARGET(VUserExtraLevelEnergyLabel);

using Helper = VExtraLevelHelper;
constexpr VItemType KIND = VItemType::EXTRA_LEVEL_ENERGY;

void VUserExtraLevelEnergyLabel::Start() {
    Listen<GameEvents::UserResSyncAnim>([](auto& e) {
        if (e.type == KIND && e.notify) Send(GameEvents::UserResNotify::Create(KIND));
    });
    Listen<UserDataProps::ExtraLevelEnergy>([this](auto&) { UpdateUi(); });
    UpdateUi();
}

void VUserExtraLevelEnergyLabel::Enabled() {
    Repeat(1, [this] { UpdateCountDownUi(); });
}

void VUserExtraLevelEnergyLabel::UpdateUi() {
    const auto energy = Helper::EventData()->energy() - FlyingReward::AmountOnTheWay(KIND);
    for (int i = 0; i < onEnergy.Count(); ++i) {
        onEnergy[i]->SetActive(i < energy);
        offEnergy[i]->SetActive(i >= energy);
    }
    timeObj->SetActive(energy < 1);
    plusObj->SetActive(energy < 1);
    UpdateCountDownUi();
}

void VUserExtraLevelEnergyLabel::UpdateCountDownUi() {
    if (!Helper::IsEmptyEnergy()) return;
    const int left = std::max(0, Helper::GetEnergyRecoveryFullCountDown());
    const int hours = left / GameUtils::ONE_HOUR, minutes = left / GameUtils::ONE_MINUTE % 60;
    timeText->text = hours >= 100 ? Format("{0:D3} : {1:D2}", hours, minutes)
                                  : Format("{0:D2} : {1:D2} : {2:D2}", hours, minutes, left % 60);
}

void VUserExtraLevelEnergyLabel::OnClicked() {
    if (!Helper::IsEventRunning()) return Helper::ShowExpiredTips();
    if (Helper::IsEmptyEnergy()) return Helper::ShowEnergyDialog();
    if (Helper::IsEnergyFull()) return GameUtils::Prompt("TID_UI_FULL_EXTRA_ENERGY");
    const int left = Helper::EventData()->energy();
    if (left == 1) return GameUtils::Prompt("TID_EXTRA_ENERGY_LAST");
    GameUtils::Prompt("TID_CODE_EXTRA_ENERGY_LEFT", std::to_string(left));
}
