// Offers more moves: for gems, for a booster that the player owns, or in the weekly challenge in place of the wait.
#pragma once
#include "game/ads/VRvType.h"
#include "game/level/dialogs/VBoosterTarget2.h"
#include "game/level/dialogs/VM3ContinueBaseDialog.h"
#include "game/level/dialogs/reprompt/Reprompt.h"

class IContinuePackage;

class VM3GameContinueDialog : public VM3ContinueBaseDialog, public IRepromptContainer {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) override;
    void InitWithSecondaryConfirm(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer);
    static bool OnlyDisplayBoosterMoreStep(const VMatch3::VEraseRuntimeData& runtime);
    Ref<IContinuePackage> GetShowPackageRegion() const { return _showPackageRegion; }

    void OnPurchase() override;
    void OnClose() override;
    CLICK(OnWeeklyWatchRV) { Send(GameEvents::VGA_ShowRv::Create(VRvType::resetWeeklyCh, {})); }
    CLICK(OnCheckBoard, virtual);
    float Appear(Callback<> appeared = {}) override;
    void OnBecomeTop(bool fromPush = false) override;

    Ref<SceneObject> RepromptRoot() const override { return _repromptParent; }
    Ref<SceneObject> sceneObject() const override { return object; }

protected:
    void ShowOffer();  // what every mode shows
    void InitContinueButton();
    void InitTargets();
    void TellWhatButtonsGive();
    void InitShowPackageRegion();
    void AppearFilled();
    NODE(Text, costGem);

private:
    ON(GameEvents::ResetWeeklyChAfterWatchinRV) { OnRVWatched(); }
    ON(GameEvents::IAP_BuyProduct, e);
    ON(GameEvents::IAP_PurchaseVerified, e);
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    void Start() override { PlaySound("m_fail"); }
    void PurchaseCallback() override { ReportPop("add_step"); }
    Shared<VMatch3::VEraseRuntimeData> RepromptPlay() const override { return runtimeData; }

    void InitLevelDifficulty();
    void ShowEnergyAtStake();
    void InitWeekly();
    float FlyBoosterSoon();  // after how many seconds
    void FlyBooster(const Hold& flight);
    void ContinueWithBooster();
    void BuyWeeklyMoves();
    void OnRVWatched();
    void PopAndRestoreMoves();
    bool IsRegionIap(int iapId) const;
    bool GoesOnWithBooster() const;
    void ReportPop(const char* step) const;

    NODES(SceneObject, targets);
    NODES(SceneObject, boosters);
    NODE(SceneObject, commonButtonRoot, time, move, normalLevelGo, hardLevelGo, superHardLevelGo);
    NODE(SceneObject, _repromptParent, _normalPromptRoot, boosterShowContentRoot);
    NODE(Text, targetUncollectedDesc, power);
    NODE(Image, moveImg);
    NODE(VBoosterTargetMoreStep, moreStepFlySrc, moreStepFlyDest);
    OPTIONAL_NODE(Text, limitedEnergyDesc, unLimitedEnergyDesc, desc, desc1, txtRecoverSteps);
    OPTIONAL_NODE(Text, normalLevelTitle, hardLevelTitle, superHardLevelTitle);
    OPTIONAL_NODE(SceneObject, boosterPlus, boosterButtonRoot, boosterResLabel, boosterShowContentFx1);
    OPTIONAL_NODE(Text, videoGives, purchaseGives);
    OPTIONAL_NODE(SceneObject, energyAtStake);
    OPTIONAL_NODE(SceneObject, rvDialogButtonRoot, buttonVideo, diamondVideo, bigDiamondVideo);
    OPTIONAL_NODE(SceneObject, packageRegionParentTrans, packageRegionParentTransMiddleRight);

    Row<VTableWeeklyChMovesWaiting::Entry> weeklyMoveEntry;
    int _gemsToContinue = 0;
    Color _hardColor = LevelDialogs::ColorOf(LevelDialogs::NORMAL_GRADE);
    Ref<IContinuePackage> _showPackageRegion;
    bool _useBoosterMoreStep = false;
    enum class Stage { Empty, Filled, Appeared } _stage = Stage::Empty;
    bool _skipAppear() const { return _stage == Stage::Empty; }  // pushed, but not yet filled by Init
    bool _hasBoughtMoves = false;                                // with the pass beside the price
};
