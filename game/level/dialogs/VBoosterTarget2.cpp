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
    if (syncOnWake) Sync();
}

void VBoosterTarget2::Sync(std::optional<int> count) {
    if (!txtCount) return;
    if (!count) count = VUserData::Current()->m3UserData->GetBoosterCount(BoosterId());
    txtCount->text = std::to_string(*count);
}

int VBoosterTargetMoreStep::ConfigRestoreStepNum() { return VGameRuntime::GameConfig()->M3BuyStepNum; }

void VBoosterTargetMoreStep::SetMoreSprite(const Ref<Image>& image) {
    constexpr int few = 5, many = 15;  // there is an icon for each of them
    int moreStep = ConfigRestoreStepNum();
    if (moreStep != few && moreStep != many) {
        Log::Error("unknown:{0}", moreStep);
        moreStep = few;
    }
    image->sprite = VResourceManagerEx::LoadImageOrRaw(Format("Icon/common/icon_booster_step_plus{0}", moreStep));
}

void VBoosterTargetMoreStep::OnAwake() {
    boosterId = ID;
    if (!useItemIcon || !stepMore) return;
    stepMore->Root()->SetActive(true);
    if (auto item = VGameTableTools::GetBoosterItemCfg(VItemType::BOOSTER, ID))
        stepMore->imgContent->sprite = item->Icon;
}

void VBoosterTargetMoreStep::Init(VMatch3::VMapMode mode) {
    if (timeMore) timeMore->Root()->SetActive(mode == VMatch3::VMapMode::TIME);
    if (!stepMore) return;
    stepMore->Root()->SetActive(mode == VMatch3::VMapMode::MOVE);
    SetMoreSprite(stepMore->imgContent);
}
