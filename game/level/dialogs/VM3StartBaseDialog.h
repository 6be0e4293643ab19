// What all dialogs before a level show: its number and difficulty, its goals, and the boosters to take along.
// The derived classes start the level.
#pragma once
#include "game/activities/TurnEvents.h"
#include "game/activities/streak/VConstantWinType.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/VM3BoosterItem.h"
#include "game/level/dialogs/VM3ExtraRewardPanel.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/ui/VUIManager.h"

class VM3ConstantWinBaseContainer;

// The steps of tutorials that point at a booster.
struct BoosterHightlightCfg : JsonDataBase<BoosterHightlightCfg> {
    SAVED(std::string, boosterName);
    SAVED(List<std::string>, introSteps);
};

class VM3StartBaseDialog : public VGameDialogBase {
public:
    using Boosters = List<VMatch3::ReplaceBooster>;

    // In the weekly challenge `id` is the stage, and `index` the level in it.
    virtual void Init(VMatch3::VGameMode mode, int id, int index, const std::string& hintBoosterId);
    int LevelId() const { return _levelId; }
    Boosters GetUsedBoosters() const;  // the level takes them from the player
    bool CanPlayWithVideo() const;
    void UseBooster(const std::string& boosterId);
    Ref<VM3BoosterItem> ItemOf(const std::string& boosterId) const;  // none when it is not offered here

    float Appear(Callback<> callback = {}) override;
    float Disappear(Callback<> callback = {}, bool needDestroy = true) override;

protected:
    void Wake() override;
    void TakePages(VMatch3::VEraseRuntimeData::Pages pages);  // without those whose file is missing
    void InitTargets();
    void UpdateBoosters();
    void InitRecommendBooster(const std::string& boosterId);
    void ForceSelectBooster(const std::string& boosterId);
    static void ResetRecommendBoosterTime();
    void InitStartStepComponent();
    void HideStartStepComponents();
    virtual void ShowEventsAnew();  // when an event has turned
    bool SetConstantContainer();    // shows the panel of the win streak; false without one

    VMatch3::VGameMode _mode{};
    int _levelId = 0, _stageId = 0, _stageLevelindex = 0;
    bool _isCoinLevel = false;
    VMatch3::VEraseRuntimeData::Pages _eraseMapDatas;
    std::string _mainLevelFileName;
    Row<VTableM3Level::Entry> _m3Level;
    List<Ref<VM3BoosterItem>> boosterItemList;
    Ref<VM3BoosterItem> _recommendBooster;
    Ref<VM3ConstantWinBaseContainer> compContainer;
    NODE(Text, normalLevelTitle);

private:
    ON(GameEvents::ShowNewPeriod, e);
    int LoadLevel(int id, int index);  // answers with the difficulty
    int LoadEliteLevel();
    void ShowDifficulty(int grade, int id);
    void ShowExtraReward();
    void ShowGoals();
    void AddBoosterItem(int index);
    void OnClickBooster(const Ref<VM3BoosterItem>& item);
    void OfferBooster(const Ref<VM3BoosterItem>& item, const VTableBooster::Entry& booster);
    void ShowLostLevelBonus();
    bool UpdateLostLevelBonus();  // false when none is open
    Ref<SceneObject> GetContainerRootByWinType(VConstantWinType type) const;
    std::string GetTemplateByWinType(VConstantWinType type) const;

    NODES(SceneObject, targets);
    NODE(VM3BoosterItem, boosterTemplate);
    NODE(SceneObject, boosterParent);
    OPTIONAL_NODE(SceneObject, boosterChoice);
    NODES(SceneObject, boosterParents);
    PROP(List<BoosterHightlightCfg>, introHighlights);
    NODE(SceneObject, normalLevelGo, hardLevelGo, superHardLevelGo, masterTitleRoot);
    NODE(Text, hardLevelTitle, superHardLevelTitle, hardTitle, superHardTitle);
    NODE(SceneObject, extraUnSafeBonusGo);
    NODE(Text, extraUnSafeTextCount, extraUnSafeTextGem, extraUnSafeCountDown);
    NODE(SceneObject, commonContainerRoot, reduceContainerRoot, reskinContainerRoot);
    NODE(SceneObject, reduceSpecialContainerRoot, preClearContainerRoot, common6ContainerRoot);
    PROP(std::string, commonConstantUI);
    PROP(std::string, reduceConstantUI);
    OPTIONAL_NODE(VM3ExtraRewardPanel, extraRewardPanel);

    List<Row<VTableBooster::Entry>> preBoosterList;
    VMatch3::VEraseStepHelper::Components _comps;
    int64_t _frameOfComps = -1;
    int _grade = 0;  // how hard the level is
};
