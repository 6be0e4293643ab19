#include "game/activities/beatlevel/VGameBeatLevelFlowerRewardDialog.h"

TYPE_NAME(VGameBeatLevelFlowerRewardDialog, "VGameBeatLevelFlowerRewardDialog");
TYPE_NAME(VGameBeatLevelFlowerRewardDialog, "M3_Beat_Level_Flower_Reward_Dialog");
TYPE_NAME(VGameBeatLevelFlowerRewardDialog, "M3_Beat_Level_Flower_Reward_New_Dialog");
TYPE_NAME(VGameBeatLevelFlowerRewardDialog, "M3_Beat_Level_Flower_Reskin_Reward_Dialog");
TYPE_NAME(VGameBeatLevelFlowerRewardDialog, "M3_Beat_Level_Onetime_Ice_Reward_Dialog");

using Helper = VBeatLevelHelper;

void VGameBeatLevelFlowerRewardDialog::Init(const VBeatLevelData::Win& win, Callback<> callback) {
    ClosedEvent += std::move(callback);
    const Helper::Stage stage = Helper::StageOf(win.before);
    flower->sprite = Helper::FlowerPicture(stage);
    waters->Show(stage);
    box->SetActive(false);
    PlayOpeningSound(win.HasChest());
    StartRoutine(Play(win));
}

void VGameBeatLevelFlowerRewardDialog::PlayOpeningSound(bool hasChest) {
    if (Helper::Look()->isOfBundle) return;  // a bundle may show ice, and these are sounds of flowers
    const char* water = Helper::IsFlowerFive() ? "ui_new_flower_water" : "ui_beat_level_flower";
    PlaySound(hasChest ? "ui_beat_level_flower_chest" : water);
}

Routine VGameBeatLevelFlowerRewardDialog::Play(VBeatLevelData::Win win) {
    constexpr double toGrow = 1.5, toLook = 1.5, toOpen = 2.4;
    co_await Seconds(WaitFlowerFx);
    const int chest = Helper::StageOf(win.before).chest;
    const Helper::Stage now = Helper::StageOfChest(chest, win.before + win.added);
    waters->FillTo(now);
    flower->sprite = Helper::FlowerPicture(now);
    PlayObjectAnimation(flower->object, "beat_level_flower_grow");
    co_await Seconds(toGrow);
    if (win.HasChest()) ShowChest(win.items);
    co_await Seconds(win.HasChest() ? toOpen : toLook);
    _animationDone = true;
    if (!win.HasChest()) OnClose();
}

void VGameBeatLevelFlowerRewardDialog::ShowChest(const ChestRewards::Items& items) {
    box->SetActive(true);
    PlayAnimation("M3_Beat_Level_Reward_appear_flower_box");
    if (Helper::IsFlowerFive()) PlaySound("ui_new_flower_package_open");
    constexpr double untilTheLidOpens = 1.6;
    if (Helper::Look()->isOfBundle)
        Delay(untilTheLidOpens, [] { Send(GameEvents::PlaySound::Create(ButtonSound::Open)); });
    ChestRewards::FillCells(items, templateReward, rewardGrid);
    templateReward->object->SetActive(false);
}

void VGameBeatLevelFlowerRewardDialog::OnClose() {
    if (_animationDone) VGameDialogBase::OnClose();
}
