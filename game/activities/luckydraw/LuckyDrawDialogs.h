// What tells of the lucky draw: its start, its rewards with their chances, and that all special ones are won.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VMainPalaceLuckyDrawStartDialog : public VGameDialogBase {
public:
    static Ref<VMainPalaceLuckyDrawStartDialog> Show();  // it counts as shown from then on
    CLICK(OnBtnStart);

private:
    void Start() override;
    NODE(VCountdownLabel, countDownLabel);
};

// Two rewards with their chances: a row in the list of the help.
class VLuckyDrawHelpRewardItem : public VComponentBase {
public:
    using Reward = VLuckyDrawHelper::Reward;
    void SetItem(Reward reward1, Reward reward2, const Dict<int, double>& chances);

private:
    static void SetText(const Ref<Text>& name, const Ref<Text>& probability, Reward reward, double chance);
    NODE(Text, name1, probability1, name2, probability2);
};
class VMainPalaceLuckyDrawHelpDialog : public VGameDialogBase {
public:
    static void Show();

private:
    void Start() override;
    NODE(ListView, rewards);
    NODE(Text, rule);
};

class VMainPalaceLuckyDrawGetAllDialog : public VGameDialogBase {
public:
    static Ref<VMainPalaceLuckyDrawGetAllDialog> Show();

private:
    void Start() override;
    NODE(Text, chapterName);
};
