// The treasure's small dialogs: how it begins, and what it has given.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainBrandChestBeginDialog : public VEventDialog {
public:
    CLICK(OnClick);

protected:
    NODE(Text, descText, btnText);
    NODE(VCountdownLabel, countDownText);

private:
    std::string ActivityTag() const override;
    void Start() override;
};

// The server is asked what the club has reached. What that gives is the player's before he sees it.
class VMainBrandChestRewardDialog : public VGameDialogBase {
public:
    CLICK(OnClickReward) { OnClose(); }

protected:
    NODE(SceneObject, partner, opened, unFinish, waiting, offline);
    NODE(VSimpleRewardItem, itemTemplate);
    NODE(Text, desc, btnDesc);

private:
    void Start() override;
    void OnAnswer(bool ok);
    bool TryShowResult();  // false: the server has to be asked
    void ShowReward();
    void ShowWithout(const std::string& textId);
};
