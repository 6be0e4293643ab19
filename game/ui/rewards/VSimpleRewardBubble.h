// Pops up above a chest and shows what is in it, until the player taps elsewhere or some seconds have passed.
// "Widgets/Reward_Bubble" is a template for it.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VSimpleRewardBubble : public VComponentBase {
public:
    void InitReward(int chestId);  // of one that is drawn: all that may come
    virtual void InitReward(const List<VChestRewardItem>& rewards);
    void SetDescription(const std::string& textId);

    // Each callback runs when its clip is over.
    void Show(Callback<> showCallback = {}, Callback<> hideCallback = {});
    void Hide(Callback<> hideCallback = {});  // without one, that of Show
    void Clear();                             // empty, back in its place and hidden at once

    // ---- where it stands ----
    void SetLocalPos(Vector3 pos);
    void SetWorldPos(Vector3 pos) { object->SetWorldPosition(pos); }
    void ResetPos() { SetLocalPos(_originalLocalPos); }
    void SetDeltaX(float x) { SetLocalPos(_originalLocalPos + Vector3{x, 0}); }
    void SetX(float x) { SetWorldPos({x, _originalWorldPos.y, _originalWorldPos.z}); }

    // Shows what is in one of its owner's chests, above that; nothing happens when it shows that one already.
    void ShowChest(int index, int chestId, Vector3 worldPosition);
    // The number of the chest that it is shown for; -1 when its hiding clip is over.
    void AssignIndex(int index) { BubbleIndex = index; }
    int BubbleIndex = -1;
    bool IsShownFor(int index) const { return BubbleIndex == index && object->ActiveItself(); }

    // ---- its clips, by name ----
    PROP(std::string, ShowAnimationName) = "A_qipao_appear";
    PROP(std::string, HideAnimationName) = "A_qipao_disappear";
    PROP(float, ShowDuration) = 5;

    NODE(SceneObject, RewardItemRoot);
    NODE(VSimpleRewardItem, RewardItemTemplate);
    OPTIONAL_NODE(Text, Description);
    List<Ref<VSimpleRewardItem>> RewardItemList;

    // ---- nobody calls these yet ----
    void SetAnchoredPosition(Vector3 pos) { object->position = {pos.x, pos.y, object->position.z}; }
    void SetShowAnimation(const std::string& clip) { ShowAnimationName = checked(clip); }
    void SetHideAnimation(const std::string& clip) { HideAnimationName = checked(clip); }

protected:
    void Start() override;

private:
    void Enabled() override;
    void Frame() override;
    void EndHiding();
    void Vanish();
    static const std::string& checked(const std::string& clip);
    void stop();

    Vector3 _originalLocalPos, _originalWorldPos;
    enum class Phase { Hidden, Shown, Going };  // Going: from Hide on, until its clip is over
    Phase _phase = Phase::Hidden;
    Callback<> _hideCallback;
};
