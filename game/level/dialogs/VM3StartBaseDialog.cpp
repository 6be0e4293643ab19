#include "game/level/dialogs/VM3StartBaseDialog.h"

#include "engine/data/Codec.h"
#include "game/account/VPrivilegeManager.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VM3ConstantWinBaseContainer.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/level/BoosterRules.h"
#include "game/level/PlayRules.h"
#include "game/level/dialogs/VGameBuyBoosterPackageDialog.h"
#include "game/match3/model/BoardEnums.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/story/tutorials/VIntroTargetButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteLevelHelper.h"
#include "game/tournament/VEliteTourData.h"
#include "game/tournament/VEliteTournamentHelper.h"

using namespace LevelDialogs;
using namespace VMatch3;

void VM3StartBaseDialog::Wake() {
    for (auto row : VTableManager::GetBooster().entries)
        if (row->Id.starts_with("pre")) preBoosterList.push_back(row);
    std::ranges::stable_sort(preBoosterList, {}, [](auto row) { return row->Order; });
    ShowIf(boosterTemplate, false);
}

void VM3StartBaseDialog::Init(VGameMode mode, int id, int index, const std::string&) {
    _mode = mode;
    _recommendBooster = nullptr;
    _grade = LoadLevel(id, index);
    ShowDifficulty(_grade, id);
    ShowExtraReward();
    ShowGoals();
    UpdateBoosters();
    ShowLostLevelBonus();
    InitStartStepComponent();
}

// ---- the level ----
int VM3StartBaseDialog::LoadLevel(int id, int index) {
    if (_mode == VGameMode::CHALLENGE) {
        _stageId = id;
        _stageLevelindex = index;
        if (auto stage = VTableManager::GetM3StageWeeklyByID(id))
            TakePages({VGameTableTools::LoadEraseMap(stage->GetM3FileByIndex(index))});
    }
    if (!IsMainLine(_mode)) return NO_GRADE;
    _levelId = id;
    if (_mode == VGameMode::ELITE) return LoadEliteLevel();
    TakePages(VGameTableTools::LoadLevelMapDatas(id, _mainLevelFileName));
    _m3Level = VTableManager::GetM3LevelByID(id);
    return _m3Level->HardLevel;
}

int VM3StartBaseDialog::LoadEliteLevel() {
    VEliteLevelHelper::PrepareLevel(_levelId);
    const VEliteLevelHelper::Level& level = VEliteTournamentHelper::EventData()->CurrentLevelData;
    TakePages({VGameTableTools::LoadEraseMap(level.LevelFile)});
    DEBUG_INFO("RealLevelName", level.LevelFile);
    return level.HardLevel;
}

void VM3StartBaseDialog::TakePages(VEraseRuntimeData::Pages pages) {
    std::erase(pages, nullptr);
    _eraseMapDatas = std::move(pages);
    _isCoinLevel = !_eraseMapDatas.empty() && _eraseMapDatas.back()->IsCoinLevel();
}

void VM3StartBaseDialog::ShowDifficulty(int grade, int id) {
    masterTitleRoot->SetActive(_mode == VGameMode::MASTER);
    if (_mode == VGameMode::NORMAL || _mode == VGameMode::ELITE) {
        ShowFrame(grade, normalLevelGo, hardLevelGo, superHardLevelGo);
        for (auto& title : {normalLevelTitle, hardLevelTitle, superHardLevelTitle})
            Translate(title, "TID_CODE_LEVEL", id);
        Translate(hardTitle, "TID_UI_HARD_LEVEL_TITLE");
        Translate(superHardTitle, "TID_UI_SUPER_HARD_LEVEL_TITLE");
    } else if (_mode == VGameMode::CHALLENGE || _mode == VGameMode::MASTER) {
        ShowFrame(NORMAL_GRADE, normalLevelGo, hardLevelGo, superHardLevelGo);
        Translate(normalLevelTitle, "TID_CODE_STAGE_NUM", id);
        ShowIf(normalLevelTitle, _mode == VGameMode::CHALLENGE);
    }
}

void VM3StartBaseDialog::ShowExtraReward() {
    if (extraRewardPanel) extraRewardPanel->Init(_mode, _grade, _m3Level ? _m3Level->GemReward : 0);
}

// Running events may change the goals that are shown. They may also end before the level begins, so the page keeps its
// own goals.
void VM3StartBaseDialog::ShowGoals() {
    if (_eraseMapDatas.empty()) return InitTargets();
    VEraseMapData& page = *_eraseMapDatas.back();
    const auto own = page.targets;
    VEraseStepHelper::OnShowGoals(_mode, _levelId, page);
    InitTargets();
    page.targets = own;
}

void VM3StartBaseDialog::InitTargets() {
    if (_isCoinLevel) return;
    List<VLevelTargetData> sums;
    List<VLvTarget> specials;
    auto named = [](const std::string& name) { return ParseEnum<VLvTarget>(name).value_or(VLvTarget{}); };
    auto add = [&](VLvTarget target, int count) {
        auto sum = std::ranges::find(sums, target, &VLevelTargetData::target);
        if (sum == sums.end()) return sums.push_back({.target = target, .totalNeed = count});
        sum->totalNeed += count;
    };
    for (auto& page : _eraseMapDatas) {
        for (auto& target : page->targets) add(named(target.name), target.count);
        const auto& pair = page->specialSwapTarget;
        if (pair.specialElement1.empty() || pair.specialElement2.empty()) continue;
        add(VLvTarget::SPECIAL_SWAP, pair.count);
        if (specials.empty()) specials = {named(pair.specialElement1), named(pair.specialElement2)};
    }
    auto slots = ShowTargets(targets, sums, specials);
    for (int i = 0; i < slots.Count(); ++i) slots[i].ShowMissing(sums[i].totalNeed);
}

// ---- boosters ----
void VM3StartBaseDialog::UpdateBoosters() {
    const VM3UserData& record = *VUserData::Current()->m3UserData;
    ShowIf(boosterChoice, std::ranges::any_of(preBoosterList, [&](auto row) {
        return record.IsBoosterUnlocked(row->Id);  // three locks are no choice
    }));
    for (int i = 0; i < preBoosterList.Count(); ++i) {
        if (!boosterItemList.Has(i)) AddBoosterItem(i);
        boosterItemList[i]->UpdateUI(preBoosterList[i]);
    }
}

void VM3StartBaseDialog::AddBoosterItem(int index) {
    Ref<VM3BoosterItem> item =
        Clone(boosterTemplate, boosterParents.Has(index) ? boosterParents[index] : boosterParent);
    item->object->name = boosterTemplate->object->name;
    item->SetRecommentChoose(false);
    item->object->SetActive(true);
    boosterItemList.push_back(item);
    Listen(item->button->onClick, [this, item] { OnClickBooster(item); });
    for (const BoosterHightlightCfg& highlight : introHighlights) {
        if (highlight.boosterName != preBoosterList[index]->Id) continue;
        item->object->GetOrAdd<VIntroHighlight>()->bindIntroSteps = highlight.introSteps;
        item->object->GetOrAdd<VIntroTargetButton>()->bindIntroSteps = highlight.introSteps;
    }
}

Ref<VM3BoosterItem> VM3StartBaseDialog::ItemOf(const std::string& boosterId) const {
    for (auto& item : boosterItemList)
        if (item->boosterId == boosterId) return item;
    return nullptr;
}

void VM3StartBaseDialog::OnClickBooster(const Ref<VM3BoosterItem>& item) {
    PlaySound("m_pre_booster_choose");
    item->Animate("UI_Game_Start_booster_click");
    auto booster = VTableManager::GetBoosterByID(item->boosterId);
    const VM3UserData& record = *VUserData::Current()->m3UserData;
    auto tell = [&](const char* tip) {
        Send(GameEvents::PromptShowTip::Create(GameUtils::Localization(tip, booster->UnlockLevel)));
    };
    if (!record.IsBoosterUnlocked(booster->Id)) return tell("TID_CODE_UNLOCK_ITEM");
    if (BoosterRules::IsUnlimited(booster->Id)) return tell("TID_CODE_UNLIMITED_ITEM_DESC");
    if (record.GetBoosterCount(booster->Id) < 1) return OfferBooster(item, *booster);
    item->Select(!item->IsSelected());
    UpdateBoosters();
}

void VM3StartBaseDialog::OfferBooster(const Ref<VM3BoosterItem>& item, const VTableBooster::Entry& booster) {
    Callback<bool, int> bought = own([this, item](bool success, int) {
        if (!success || gone()) return;
        item->Animate("UI_Game_Start_booster_num");
        item->Select(true);
        UpdateBoosters();
    });
    auto product = VTableManager::GetIapStoreByID(booster.IapStoreId);
    const std::string transactionId = product ? IapTableEntryExtension::GetPlatformIdentifier(product) : "";
    const bool isWeekly = _mode == VGameMode::CHALLENGE;
    const bool sellsPackages = VGameRuntime::Feature()->IsBoosterPackageOpen == 1 ||
                               VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenLatestFestival);
    if (sellsPackages && VUserData::Current()->GetGems() < booster.BuyPrice) {
        auto offer = VUIManager::PushDialog<VGameBuyBoosterPackageDialog>("Game_Buy_Booster_Package_Dialog");
        Send(BiEvents::VGB_SendIapItemBi::Create(transactionId, booster.Id, "panel1", "show"));
        return offer->Init(booster.Id, bought, isWeekly, false);  // the challenge sells single ones
    }
    auto offer = VUIManager::PushDialog<VM3BuyBoosterDialog>("Game_Buy_Booster_Dialog");
    Send(BiEvents::VGB_SendIapItemBi::Create(transactionId, booster.Id, "panel", "show"));
    offer->Init(booster.Id, bought, isWeekly);
}

void VM3StartBaseDialog::UseBooster(const std::string& boosterId) {
    const VM3UserData& record = *VUserData::Current()->m3UserData;
    auto item = ItemOf(boosterId);
    if (!item || !record.IsBoosterUnlocked(boosterId) || record.GetBoosterCount(boosterId) < 1) return;
    item->Select(true);
    UpdateBoosters();
}

void VM3StartBaseDialog::InitRecommendBooster(const std::string& boosterId) {
    _recommendBooster = ItemOf(boosterId);
    if (_recommendBooster) _recommendBooster->SetRecommentChoose(true);
}

void VM3StartBaseDialog::ForceSelectBooster(const std::string& boosterId) {
    _recommendBooster = ItemOf(boosterId);
    if (!_recommendBooster) return;
    _recommendBooster->Select(true);
    UpdateBoosters();
}

void VM3StartBaseDialog::ResetRecommendBoosterTime() {
    if (Preferences.GetString(BoosterRules::KEY_SHOW_RECOMMEND_BOOSTER).empty()) return;
    Preferences.SetString(BoosterRules::KEY_SHOW_RECOMMEND_BOOSTER, "");
    Preferences.Save();
}

auto VM3StartBaseDialog::GetUsedBoosters() const -> Boosters {
    Boosters used;
    for (auto& item : boosterItemList)
        if (item->IsTakenAlong()) used.push_back({ReplaceBoosterGetType::Buy, item->boosterId});
    return used;
}

bool VM3StartBaseDialog::CanPlayWithVideo() const {
    constexpr int always = 1, afterALoss = 2;
    if (!IsMainLine(_mode)) return false;
    const int rule = _mode == VGameMode::NORMAL ? _m3Level->PreBoosterRv : afterALoss;
    const bool hasLost = VUserData::Current()->m3UserData->GetPlayCount(_levelId) > 0;
    if (rule != always && !(rule == afterALoss && hasLost)) return false;
    return Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::levelBooster) && Application::hasNetwork;
}

// ---- what timed events add ----
Ref<SceneObject> VM3StartBaseDialog::GetContainerRootByWinType(VConstantWinType type) const {
    switch (type) {
        case VConstantWinType::REDUCE: return reduceContainerRoot;
        case VConstantWinType::COMMONRESKIN: return reskinContainerRoot;
        case VConstantWinType::REDUCESPECIAL: return reduceSpecialContainerRoot;
        case VConstantWinType::PRECLEAR: return preClearContainerRoot;
        case VConstantWinType::COMMON6: return common6ContainerRoot;
        default: return commonContainerRoot;
    }
}

std::string VM3StartBaseDialog::GetTemplateByWinType(VConstantWinType type) const {
    auto logged = [](const char* name) {  // the log tells of the rarer panels
        const std::string path = VConstantWinHelper::GetRunningOtaTemplatePath(name);
        Log::Info("++++" + path);
        return path;
    };
    switch (type) {
        case VConstantWinType::REDUCE: return reduceConstantUI;
        case VConstantWinType::COMMONRESKIN: return VConstantWinHelper::GetRunningOtaTemplatePath("event_Reskin");
        case VConstantWinType::REDUCESPECIAL: return logged("event_reduce_special");
        case VConstantWinType::PRECLEAR: return logged("event_clear_constant");
        case VConstantWinType::COMMON6: return logged("event_constant_common_6");
        default: return commonConstantUI;
    }
}

bool VM3StartBaseDialog::SetConstantContainer() {
    for (const Node& root : {commonContainerRoot, reduceContainerRoot, reskinContainerRoot, reduceSpecialContainerRoot,
                             preClearContainerRoot, common6ContainerRoot})
        root->SetActive(false);
    const VUserConstantWinData& streak = *VUserData::Current()->constantWinData;
    const bool countsHere = _mode != VGameMode::CHALLENGE;  // no win there, and no booster for one
    if (streak.state() != VPeriodState::OPEN || !countsHere) return false;
    const VConstantWinType type = streak.winType();
    const Node root = GetContainerRootByWinType(type);
    root->SetActive(true);
    if (const std::string path = GetTemplateByWinType(type); !compContainer && !path.empty())
        if (Node panel = Place(path, root)) compContainer = panel->Get<VM3ConstantWinBaseContainer>();
    return bool(compContainer);
}

void VM3StartBaseDialog::ShowLostLevelBonus() {
    Translate(extraUnSafeTextCount, "TID_CODE_BONUS_LEVEL_NUM", VLostLevelHelp::GetUnSafeLvBonusCount());
    Write(extraUnSafeTextGem, Format("+{0}", VLostLevelHelp::GetUnSafeLvBonusGem()));
    if (UpdateLostLevelBonus()) Repeat(1, [this] { return !UpdateLostLevelBonus(); });
}

// The bonus ends at midnight.
bool VM3StartBaseDialog::UpdateLostLevelBonus() {
    const bool paysHere = _mode == VGameMode::NORMAL || _mode == VGameMode::MASTER;
    const bool isOpen = paysHere && VLostLevelHelp::GetOpenUnSafeLvBonusDayInt() > 0;
    extraUnSafeBonusGo->SetActive(isOpen);
    Write(extraUnSafeCountDown, GameUtils::DurationToHMSOrDayUnified(VLostLevelHelp::GetRewardCountDown()));
    return isOpen;
}

void VM3StartBaseDialog::InitStartStepComponent() {
    _frameOfComps = Clock::frame;
    _comps = VEraseStepHelper::TryLoadEraseStepComps(_mode, VEraseStep::GameStart, this);
    VEraseStepHelper::Tell(_comps, &IEraseStepComponent::PlayAppearAnimation);
}

// The event that a mode's levels belong to; empty: none.
static std::string eventOf(VGameMode mode) {
    switch (mode) {
        case VGameMode::ELITE: return VEliteTournamentHelper::ActivityTag;
        case VGameMode::CHALLENGE: return VChallengeHelper::activityTag;
        case VGameMode::EXTRALEVEL: return VExtraLevelHelper::ActivityTag;
        default: return "";
    }
}

// Several events may turn in one frame. All rules have moved on before the first is told, so the guests come anew once.
void VM3StartBaseDialog::On(GameEvents::ShowNewPeriod& e) {
    if (isClosing) return;
    if (e.activityTag == eventOf(_mode)) {
        GameUtils::Prompt("TID_UI_EVENT_FINISHED");  // and its levels with it
        return OnClose();
    }
    if (_frameOfComps != Clock::frame) ShowEventsAnew();
}

void VM3StartBaseDialog::ShowEventsAnew() {
    for (auto& guest : std::exchange(_comps, {}))
        if (guest) Destroy(guest->object);
    InitStartStepComponent();
    ShowExtraReward();
    ShowGoals();
}

void VM3StartBaseDialog::HideStartStepComponents() {
    VEraseStepHelper::Tell(_comps, &IEraseStepComponent::PlayDisappearAnimation);
}

float VM3StartBaseDialog::Appear(Callback<> callback) {
    VEraseStepHelper::Tell(_comps, &IEraseStepComponent::PlayAppearAnimation);
    return VGameDialogBase::Appear(std::move(callback));
}

float VM3StartBaseDialog::Disappear(Callback<> callback, bool needDestroy) {
    HideStartStepComponents();
    return VGameDialogBase::Disappear(std::move(callback), needDestroy);
}
