// The wheel that purchases turn: once, or ten times in one go. Without a spin it leads to the shop.
#pragma once
#include "game/activities/wheels/VBaseWheelDialog.h"
#include "game/activities/wheels/VGiftWheelProgress.h"

class VMainGiftLuckyWheelDialog : public VBaseWheelDialog {
public:
    using OpenScene = VGiftWheelOpenScene;
    static constexpr int MULTIPLE_SPINS = 10;

    void Init(FindWheel findWheel, OpenScene openScene);
    void OnClickSpin() override;
    CLICK(OnClickMultipleSpin);
    CLICK(OnClickSkipAnim) { isSkipAnim = true; }  // of the spins that follow
    CLICK(OnClickHelp);
    void OnClose() override;

private:
    std::string ActivityTag() const override;
    void ShowNewPeriod() override;
    void RefreshButtons() override;
    std::string MainRewardInWords();
    void OnFinishSpin(int index) override;
    void EndOfShow() override;
    void Spin(int count);
    void TurnToNext();
    void ShowRewards();
    void GoToShop();

    NODE(Text, btnOneText, textLeftCount, textMainCountDesc, textMainPriceDesc);
    NODE(VGiftWheelProgress, wheelProgress);
    NODE(SceneObject, skipGo, chongzhiObj);
    OpenScene _openScene{};
    int _turned = 0;  // how many of the spins that were won together have been shown
    bool isSkipAnim = false;
};
