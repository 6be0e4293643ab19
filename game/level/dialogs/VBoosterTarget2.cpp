#include "game/level/dialogs/VBoosterTarget2.h"

#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

FLY_TARGET(VBoosterTarget2);
FLY_TARGET(VBoosterTargetMoreStep);

void VBoosterTarget2::Wake() {
    OnAwake();
    if (syncOnWake) Sync(-1);
}

void VBoosterTarget2::Sync(int count, const Function<int(int)>& modify) {
    if (!txtCount) return;
    if (count < 0) count = VUserData::Current()->m3UserData->GetBoosterCount(BoosterId());
    txtCount->text = std::to_string(modify ? modify(count) : count);
}

int VBoosterTargetMoreStep::ConfigRestoreStepNum() { return VGameRuntime::GameConfig()->M3BuyStepNum; }

void VBoosterTargetMoreStep::SetMoreSprite(int moreStep, const Ref<Image>& image) {
    if (moreStep < 0) moreStep = ConfigRestoreStepNum();
    if (moreStep != 5 && moreStep != 15) Log::Error("unknown:{0}", std::exchange(moreStep, 5));
    image->sprite = VResourceManagerEx::LoadImageOrRaw(Format("Icon/common/icon_booster_step_plus{0}", moreStep));
}

void VBoosterTargetMoreStep::OnAwake() {
    boosterId = ID;
    if (!useItemIcon || !stepMore) return;
    stepMore->Root()->SetActive(true);
    if (auto item = VGameTableTools::GetBoosterItemCfg(VItemType::BOOSTER, ID))
        stepMore->imgContent->sprite = item->Icon;
}

void VBoosterTargetMoreStep::Init(VMatch3::VMapMode mode, int moreStep) {
    if (timeMore) timeMore->Root()->SetActive(mode == VMatch3::VMapMode::TIME);
    if (!stepMore) return;
    stepMore->Root()->SetActive(mode == VMatch3::VMapMode::MOVE);
    SetMoreSprite(moreStep, stepMore->imgContent);
}
