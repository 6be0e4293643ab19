#include "game/level/dialogs/reprompt/VM3GameContinueReprompt.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/reprompt/VGameContinueHelper.h"
#include "game/level/dialogs/reprompt/VM3GameContinueRepromptBinder.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/palace/firstwin/VFirstWinHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VM3GameContinueRepromptBinder::ConstantWinBinder, "ConstantWinBinder");
TYPE_NAME(VM3GameContinueRepromptBinder::BattlePassBinder, "BattlePassBinder");
TYPE_NAME(VM3GameContinueRepromptBinder::BeatLevelBinder, "BeatLevelBinder");
TYPE_NAME(VM3GameContinueRepromptBinder::OtherEventBinder, "OtherEventBinder");
TYPE_NAME(VM3GameContinueRepromptBinderFirstWin, "VM3GameContinueRepromptBinderFirstWin");
TYPE_NAME(VM3GameContinueRepromptBinderConstantWinPalace, "VM3GameContinueRepromptBinderConstantWinPalace");

namespace VM3GameContinueReprompt {
using namespace LevelDialogs;
using namespace VM3GameContinueRepromptBinder;
using Confirm = VGameContinueHelper::Confirm;

static void Report(const std::string& key, const std::string& value) {
    Log::Error("{0}  {1}", key, value);
    Send(GameEvents::DebugSetValue::Create(key, value));
}

// ---- all panels ----
void Panel::Init(IRepromptContainer& container, Shared<Play> runtime, Confirm confirm, bool isDebugMode) {
    _runtimeData = std::move(runtime);
    _cfgConfirm = confirm;
    if (confirm->Type == "event") _cfgEvent = VTableManager::GetEventByID(ParseInt(confirm->TypeParam));
    if (isDebugMode) _debug.emplace();
    root = VGameContinueHelper::LoadTemplate(confirm);
    if (!root) throw Error(Format("the template of confirmation {0} is missing", confirm->Id));
    GameUtils::MakeParentAndNormal(container.RepromptRoot(), root);
    root->SetActive(false);
    OnInit();
}

bool Panel::DoReprompt() {
    if (std::exchange(_promptCounter, 1) > 0) return false;
    Show();
    return true;
}

void Panel::Show() {
    if (root->ActiveItself()) return;
    root->SetActive(true);
    if (auto animation = root->Get<Animation>()) {
        animation->Play();
        Send(GameEvents::PlaySound::Create(ButtonSound::Open));
    }
}

void Panel::DebugRefresh(const DebugValues& values) {
    _debug = values;
    OnInit();
    Show();
}

// ---- the kinds ----
class None : public Reprompt {
    bool IsInvalid() const override { return true; }
    bool DoReprompt() override { return false; }
};

class ConstantWin : public Panel {
    void OnInit() override {
        auto& binder = ExtractBinder<ConstantWinBinder>();
        const auto tiers = _debug ? VConstantWinHelper::GetConstantWinEntries(_debug->winType)
                                  : VConstantWinHelper::GetConstantWinEntries();
        const int tier = std::max(0, std::min(Tier(tiers), tiers.Count() - 1));
        const bool ends = WouldEnd();
        binder.status1Root->SetActive(ends);
        binder.status2Root->SetActive(!ends);

        ControlGroup& current = ends ? *binder.constWinStatus : *binder.constWinStatusFrom;
        current.imgContent->sprite = current.imgFrame->sprite = LoadSprite(binder.rankImages[tier]);
        ShowIf(current.imgSubContent, true);
        if (ends) return;
        const int winsKept = tiers[tier]->ReduceLevel;
        const int lowerTier = winsKept == 0 ? 0 : VConstantWinHelper::GetConstantWinLevel(winsKept);
        binder.constWinStatusTo->imgContent->sprite = LoadSprite(binder.rankImages[lowerTier]);
        ShowIf(binder.constWinStatusTo->imgSubContent, false);
    }

    int Tier(const List<Row<VTableConstantWin::Entry>>& tiers) const {
        if (!_debug)
            return VConstantWinHelper::GetConstantWinLevel(VUserData::Current()->constantWinData->constantWinCount());
        auto isReached = [this](auto row) { return row->ConstantWinLevel <= _debug->winCount; };
        return static_cast<int>(std::ranges::count_if(tiers, isReached)) - 1;
    }

    bool WouldEnd() const {
        if (_debug) return _debug->isStatus1;
        const VUserConstantWinData& streak = *VUserData::Current()->constantWinData;
        if (streak.winType() == VConstantWinType::REDUCE || streak.winType() == VConstantWinType::REDUCESPECIAL)
            return VConstantWinHelper::GetConstantWinLevel(streak.constantWinCount()) == 0;
        return streak.winType() != VConstantWinType::INVALID && streak.constantWinCount() > 0;
    }

    std::string LoadSprite(const std::string& icon) const {
        const bool isBundled = _cfgEvent && !_cfgEvent->OtaBundle.empty();
        const std::string path = isBundled ? Format("{0}/{1}/Icon/{2}", "Event", _cfgEvent->OtaBundle, icon)
                                           : Format("Icon/reprompt/{0}", icon);
        const std::string sprite = VResourceManager::CreateSync<Sprite>(path);
        if (sprite.empty()) Report(path, Format("is missing for {0} {1}", _cfgConfirm->Id, _cfgConfirm->TemplateName));
        return sprite;
    }
};

class BattlePass : public Panel {
    void OnInit() override {
        auto& binder = ExtractBinder<BattlePassBinder>();
        const bool levelsUp = _debug ? _debug->isStatus1 : VGameContinueHelper::BattlePassIsStatus1(*_runtimeData);
        Translate(binder.txtDesc, levelsUp ? "TID_CODE_CONTINUE_CONFIRM_TIPS_3" : "TID_CODE_CONTINUE_CONFIRM_TIPS_4",
                  GameUtils::Localization(_cfgEvent->Title));
        binder.status1Root->SetActive(levelsUp);
        binder.status2Root->SetActive(!levelsUp);
        if (levelsUp)
            ShowNextLevel(binder);
        else
            ShowScores(binder);
    }

    void ShowScores(BattlePassBinder& binder) const {
        const int level = _runtimeData->levelId;
        const VMatch3::VGameMode mode = _runtimeData->gameMode;
        Write(binder.status2From->txtContent,
              _debug ? _debug->leftScore : VBattlePassHelper::GetCurrentLevelCount(level, mode));
        Write(binder.status2To->txtContent,
              _debug ? _debug->rightScore : VBattlePassHelper::CalcAddScore(level, mode, true));
    }

    void ShowNextLevel(BattlePassBinder& binder) const {
        const VBattlePassData& pass = *VBattlePassHelper::EventData();
        const int next = VBattlePassHelper::GetLevelByScore(_debug ? _debug->score : pass.score) + 1;
        Write(binder.txtStatus1Progress, Format("{0}/{0}", VBattlePassHelper::GetScoreOnThisLevel(next)));
        binder.slrStatus1Progress->fill = 1;
        const int passId = _debug ? _debug->passId : VBattlePassHelper::GetBattlePassEntry()->Id;
        auto level = VBattlePassHelper::GetBattlePassLevelEntry(passId, next);
        const bool isPaid = _debug ? _debug->isPaid : pass.isBoughtCredit;
        const int chestId = isPaid ? level->ChestPaidId : level->ChestFreeId;
        const bool isPortrait = ShowPortrait(chestId, binder.chestInfo->imgContent);
        binder.chestInfo->Root()->SetActive(isPortrait);
        binder.itemInfo->Root()->SetActive(!isPortrait);
        if (!isPortrait) ShowChest(chestId, *binder.itemInfo);
    }

    // False when the chest holds anything but one portrait or frame.
    static bool ShowPortrait(int chestId, const Ref<Image>& image) {
        const auto rewards = VChestUtils::GetRewards(chestId);
        if (rewards.Count() != 1) return false;
        auto item = VTableManager::GetItemByID(rewards.begin()->first);
        const VItemType type = VUserDataUtils::GetSubType(item);
        if (type == VItemType::HEAD_FRAME) image->sprite = item->Icon;
        if (type != VItemType::HEAD_SCULPTURE) return type == VItemType::HEAD_FRAME;
        int id = -1;
        TryParse(item->TypeParam, id);
        if (auto portrait = VTableManager::GetHeadSculptureByID(id)) GameUtils::ShowAvatar(portrait->PicRes, image);
        return true;
    }

    static void ShowChest(int chestId, ControlGroup& cell) {
        auto chest = VTableManager::GetChestByID(chestId);
        ShowIf(cell.txtContent, chest->IconClose.empty());
        ShowIf(cell.imgSubContent, false);
        if (!chest->IconClose.empty()) return VGameTableTools::ShowChestIcon(false, chestId, cell.imgContent, false);
        auto item = VTableManager::GetItemByID(chest->ItemId[0]);
        const VItemType type = VUserDataUtils::GetSubType(item);
        const bool lasts = type == VItemType::UNLIMITED_BOOSTER || type == VItemType::UNLIMITED_ENERGY;
        cell.imgContent->sprite = item->Icon;
        Write(cell.txtContent,
              lasts ? GameUtils::UnlimitedEnergyDurationToHMS(chest->Num[0]) : std::to_string(chest->Num[0]));
        ShowIf(cell.imgSubContent, type == VItemType::UNLIMITED_BOOSTER);
    }
};

static Row<VTableBeatLevel::Entry> BeatLevelOf(Confirm confirm) {
    const int id = ParseInt(confirm->TypeParam);
    const auto& parameters = confirm->Type == "event" ? VTableManager::GetEventByID(id)->EventParam
                                                      : VTableManager::GetBeginnerEventByID(id)->EventParam;
    return VTableManager::GetBeatLevelByID(ParseInt(parameters[1]));
}

class BeatLevel : public Panel {
    void OnInit() override {
        auto& binder = ExtractBinder<BeatLevelBinder>();
        Write(binder.from->txtContent, BeatLevelOf(_cfgConfirm)->BeatTimePoint[0]);
        Write(binder.to->txtContent, BeatLevelOf(_cfgConfirm)->BeatTimePoint[1]);
    }
};

class FirstWin : public Panel {
    void OnInit() override {
        auto chest = VTableManager::GetChestByID(VFirstWinHelper::FirstWinCfg()->FirstWinChest);
        Write(ExtractBinder<VM3GameContinueRepromptBinderFirstWin>().Target->txtContent, chest->Num[0]);
    }
};

class ConstantWinPalace : public Panel {
    void OnInit() override {
        const int wins = VConstantWinPalaceHelper::EventData()->ConstantWinCount();
        if (wins < 1) return;
        auto& tiers = ExtractBinder<VM3GameContinueRepromptBinderConstantWinPalace>().ConstantWinGos;
        for (int i = 0; i < tiers.Count(); ++i)
            tiers[i]->SetActive(i == VConstantWinPalaceHelper::GetConstantWinLevel(wins));
    }
};

// Festivals and all events that only count something.
class OtherEvent : public Panel {
    void OnInit() override {
        ControlGroup& target = *ExtractBinder<OtherEventBinder>().target;
        const std::string kind =
            _cfgConfirm->Type == "festival" ? "festival" : VGameContinueHelper::EventKindOf(_cfgConfirm);
        const auto stake = VMatch3::VEraseStepHelper::AtStake(kind, *_runtimeData);
        Write(target.txtContent, _debug ? _debug->collectedCount : stake ? stake->count : CollectedCount(kind));
        if (const std::string emblem = Emblem(kind); !emblem.empty()) target.imgContent->sprite = emblem;
        if (stake && stake->isWhole) Write(target.txtContent, "");
        if (stake && !stake->icon.empty()) ShowIcon(target, *stake);
    }

    // What a festival pays with, or what the event's button at home shows.
    std::string Emblem(const std::string& kind) const {
        if (_cfgEvent && kind != "house_return") return _cfgEvent->Icon;
        if (_cfgConfirm->Type == "beginner_event")
            return VTableManager::GetBeginnerEventByID(ParseInt(_cfgConfirm->TypeParam))->Icon;
        if (!_runtimeData->hasFestivalActivity()) return "";
        auto currency = VTableManager::GetItemByID(_runtimeData->extraMapData->currencyId);
        return currency ? currency->Icon : "";
    }

    int CollectedCount(const std::string& kind) const {
        if (kind == "festival" || kind == "house_return") return _runtimeData->festivalCurrencyCount;
        Report("<ContinueConfirm> GetEventCollectedCount(). unsupport event type:", kind);
        return 1;
    }

    static void ShowIcon(ControlGroup& target, const VMatch3::LevelStake& stake) {
        for (auto& image : {target.imgContent, target.imgFrame}) {
            image->sprite = stake.icon;
            if (stake.scale <= 0) continue;
            image->object->scale = {stake.scale, stake.scale, stake.scale};
            image->SetNativeSize();
        }
    }
};

// ---- the choice ----
static Ref<Panel> AddPanel(SceneObject& host, Confirm confirm) {
    if (int id = 0; !TryParse(confirm->TypeParam, id)) {
        Log::Error("<ContinueConfirm> confirm cfg:{0} => TypeParam:{1} has error", confirm->Id, confirm->TypeParam);
        return nullptr;
    }
    if (confirm->Type == "festival") return host.Add<OtherEvent>();
    if (confirm->Type != "event" && confirm->Type != "beginner_event") {
        Log::Error("unknown VTableGameContinueConfirm.Type:" + confirm->Type);
        return nullptr;
    }
    const std::string kind = VGameContinueHelper::EventKindOf(confirm);
    if (kind == "constant_win") return host.Add<ConstantWin>();
    if (kind == "battle_pass") return host.Add<BattlePass>();
    if (kind == "first_win") return host.Add<FirstWin>();
    if (kind == "constant_win_palace") return host.Add<ConstantWinPalace>();
    if (kind == "beat_level" && BeatLevelOf(confirm)->Type == "onetime_ice") return host.Add<BeatLevel>();
    return host.Add<OtherEvent>();
}

Ref<Reprompt> Factory(const Shared<Play>& runtime, IRepromptContainer& container, int confirmId, bool isDebugMode) {
    Ref<Panel> panel;
    try {
        Confirm confirm = VTableManager::GetGameContinueConfirmByID(confirmId);
        if (!confirm) confirm = VGameContinueHelper::GetPromptActivity(*runtime);
        if (confirm) panel = AddPanel(*container.sceneObject(), confirm);
        if (panel) panel->Init(container, runtime, confirm, isDebugMode);
    } catch (const std::exception& failure) {  // the player must be able to give up
        Report("<ContinueConfirm>", failure.what());
        Send(DebugEvents::LogExceptionInfo::Create(failure.what(), ""));
        Destroy(panel);
    }
    if (panel) return panel;
    return container.sceneObject()->Add<None>();
}
}  // namespace VM3GameContinueReprompt
