// After a group has got its first look: the room's bar moves on, and a chest that it reaches opens.
#pragma once
#include "game/room/dialogs/RoomProgress.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VFurnitureGroupData;

class VMainFurnitureRateRewardAnimation : public VComponentBase {
public:
    void PlayWithCallback(Action finishCallback);
};

class VMainFurnitrueRateRewardDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Furnitrue_Rate_Reward_Dialog";
    static Ref<VMainFurnitrueRateRewardDialog> Push();

    // Calls back exactly once, however the dialog goes: whether a chest was paid.
    void Init(Callback<bool> closeCallback, Ref<VFurnitureGroupData> furnitureGroupData);
    CALLED(PlayRewardSound, text) { PlaySound("ui_room_complete_reward"); }

    NODE(Image, BgMask);

private:
    void Enabled() override;
    void ShowBar(const RoomProgress& progress);
    void ShowNextChest(const RoomProgress& progress);
    void ShowDescription(Row<VTableRoom::Entry> room);
    Routine FillBar();
    void OpenChest();
    void OnShowRewardCallBack();

    NODE(Text, progressText, descText);
    NODE(Image, sliderProgress, sliderProgresslight, sliderProgressWithoutReward, sliderProgressLightWithoutReward);
    NODES(VMainFurnitureRateRewardChest, chestList);
    NODE(VMainFurnitureRateRewardAnimation, goNormalChestAnimation, goSpecialChestAnimation);
    NODE(SceneObject, checkObj, goTipParent, tipObjs);
    NODE(VSimpleRewardItem, rewardTemplate, rewardAvatarTemplate);
    PROP(float, progressTime) = 0.3f;

    std::optional<RoomProgress> _progress;  // until the bar has done its work
    RoutineHandle _filling;
    Shared<Owed<bool>> closeCallBack;
    Ref<VFurnitureGroupData> _furnitureGroupData;
    bool isAutoClose = true;  // no chest is reached
};
