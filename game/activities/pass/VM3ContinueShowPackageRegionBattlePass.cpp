// The pass beside the offer to go on, which brings moves for the level too.
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/dialogs/VBoosterTarget2.h"
#include "game/level/dialogs/VM3ContinueShowPackageRegion.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VPackageExtendShowHelp.h"
#include "game/ui/text/VLocalizeLabel.h"

class VM3ContinueShowPackageRegionBattlePass : public IContinuePackage {
    void UpdateUi() override {
        auto pass = _packageEntry->CfgBattlePass;
        const bool bringsMoves = VBattlePassHelper::IsFreeSteps(VBattlePassHelper::GetExtraChestRewardItem(pass->Id));
        VLocalizeLabel::SetText(txtBattlePassName, pass->PassName);
        moteStepIcon->SetActive(bringsMoves);
        VLocalizeLabel::SetText(
            txtDesc, bringsMoves ? "TID_CODE_BATTLE_PASS_CONTINUE_DES" : "TID_CODE_BATTLE_PASS_CONTINUE_DES_2",
            VBoosterTargetMoreStep::ConfigRestoreStepNum());
    }

    void OnClick() override {
        const int period = VBattlePassHelper::EventData()->id();
        const bool isOver = !VBattlePassHelper::IsActivityOpen() ||
                            (period != VBattlePassHelper::NoSeason && period != _packageEntry->EventUID) ||
                            VPackageExtendShowHelp::GetPackageCountDown(*_packageEntry) < 1;
        if (isOver) {
            GameUtils::Prompt("TID_CODE_FESTIVAL_TICKET_NOT_AVAILABLE");
            return object->SetActive(false);
        }
        if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
        IContinuePackage::OnClick();
    }

    NODE(Text, txtBattlePassName, txtDesc);
    NODE(SceneObject, moteStepIcon);
};
TYPE_NAME(VM3ContinueShowPackageRegionBattlePass, "VM3ContinueShowPackageRegionBattlePass");
