#include "game/activities/extralevel/VMainExtraLevelEnergyDialog.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/playerdata/FlyingReward.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainExtraLevelEnergyDialog, "Main_Extra_Level_Energy_Dialog");

using Helper = VExtraLevelHelper;

void VMainExtraLevelEnergyDialog::Start() {
    VLocalizeLabel::SetText(desc, "TID_EXTRA_ENERGY_DESC", Helper::EventData()->LevelIndex() + 1);
    if (auto edition = Helper::ExtraLevelEntry()) gemText->text = std::to_string(edition->RefillEnergyPrice);
}

static void refill() {
    constexpr double untilLanded = 1.5;
    Send(ExtraLevelEvents::MainExtraLevelDialogFromInterrupting::Create(true));
    FlyingReward::Grant(Helper::GetItemEnergyId(), Helper::MaxEnergy(), Helper::ActivityTag).Fly({});
    RoutineExtensions::DoDelay([] {
        Send(ExtraLevelEvents::MainExtraLevelDialogFromInterrupting::Create(false));
        Send<ExtraLevelEvents::CheckStartExtraLevel>();
    }, untilLanded);
}

void VMainExtraLevelEnergyDialog::OnClickBuy() {
    if (!Helper::IsEventRunning()) return Helper::ShowExpiredTips();  // before he has paid
    if (Helper::IsEnergyFull()) return Helper::ShowEnergyFullTips();
    VUIManager::PopDialog(this, [] {
        auto answered = [](bool paid) {
            if (paid) refill();
        };
        Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, Helper::ExtraLevelEntry()->RefillEnergyPrice,
                                                      answered, Helper::ActivityTag));
    });
}
