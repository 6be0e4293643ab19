// What chests have given. It grants when it opens, so that nothing is lost, and the rewards fly when it closes.
//
//   VChestRewardDialog::Push()->Init(List<int>{3, 4}, {.slot = "tournament", .title = "TID_CHEST_3"});
#pragma once
#include "game/activities/chests/ChestRewards.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

struct ChestRewardOptions {
    Vector3 chestPosition{};  // from where the chest flies in
    std::string chestIcon{};  // a template of Dialogs/chest; none: only the rewards appear
    std::string slot{};       // the source that the grants name
    std::string title{}, desc{};
    bool isGranted = false;  // by the opener, who also lets them fly
    bool noDelayAnimation = false;
    bool rawTxt = false;  // title and desc are no ids
    const char* sound = "ui_beat_level_reward";
};

class VChestRewardDialog : public VGameDialogBase {
public:
    static Ref<VChestRewardDialog> Push();
    // Over a dialog that hides the counters: they hold, and all that was given flies when that one closes.
    static Ref<VChestRewardDialog> PushOver(const Ref<VGameDialogBase>& below, const ChestRewards::Items& items,
                                            ChestRewardOptions options);
    void Init(int chestId, const std::string& slot);  // with that chest's own picture and texts
    void Init(const List<int>& chestIDList, const ChestRewardOptions& options);
    void Init(const ChestRewards::Items& chestItems, const ChestRewardOptions& options);
    void SetTitle(const std::string& textId);
    void SetDesc(const std::string& textId);
    const Dict<int, int>& RewardDic() const { return _rewardDic; }  // how many, by item

    void OnClose() override;
    float OnPush(Callback<> callback) override;

protected:
    virtual Ref<SceneObject> ShowReward(int itemId, int count);  // what it flies from
    virtual void FlyRewards();

private:
    static constexpr int GRID_COUNT = 6;  // more cells are smaller

    void Start() override;
    void ShowRewards();
    void ShowChest();
    void ShowText(const Ref<Text>& label, const std::string& text) const;

    NODE(SceneObject, chestRoot, parentTrans);
    NODE(VSimpleRewardItem, elementObj);
    NODE(Text, titleTxt, descTxt);

    ChestRewardOptions _options;
    Dict<int, int> _rewardDic;
    List<FlyingReward> _granted;
    Dict<int, Ref<SceneObject>> itemsObjs;
    double _openTimeStamp = Clock::time;
};
