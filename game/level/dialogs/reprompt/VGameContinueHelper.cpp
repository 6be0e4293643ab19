#include "game/level/dialogs/reprompt/VGameContinueHelper.h"

#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/level/PlayRules.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/palace/firstwin/VFirstWinHelper.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"

using namespace VMatch3;

// ---- what is at stake ----
static bool HasFestivalCurrencyOf(const VEraseRuntimeData& play, const char* festivalType) {
    return play.hasFestivalActivity() && play.festivalCurrencyCount > 0 &&
           play.extraMapData->festivalType == festivalType;
}

static bool IsBattlePassAtStake(const VEraseRuntimeData& play) {
    if (!VBattlePassHelper::VerifyRuntimeData(play, false, true, IsMainLine)) return false;
    return VGameContinueHelper::BattlePassIsStatus1(play) ||
           VBattlePassHelper::EventData()->GetPlayCountByLevel(play.levelId) < 3;
}

static bool IsAtStake(const std::string& kind, const VEraseRuntimeData& play) {
    if (VEraseStepHelper::IsGuest(kind)) return VEraseStepHelper::AtStake(kind, play).has_value();
    const VEraseMapExtraData& settings = *play.extraMapData;
    const bool inPalace = play.gameMode == VGameMode::PALACE;
    if (kind == "constant_win")
        return !inPalace && settings.constantWinEntry && VUserData::Current()->constantWinData->constantWinCount() > 0;
    if (kind == "battle_pass") return IsBattlePassAtStake(play);
    if (kind == "house_return") return HasFestivalCurrencyOf(play, "house_return");
    if (kind == "first_win")
        return inPalace && VFirstWinHelper::IsEventRunning() && VM3LevelStatisticsData::GetPlayCountByRuntime(play) < 2;
    if (kind == "constant_win_palace")
        return inPalace && VConstantWinPalaceHelper::IsEventRunning() &&
               VConstantWinPalaceHelper::EventData()->ConstantWinCount() > 0;
    Log::Error("<ContinueConfirm> Invalid event type = {0}!", kind);
    return false;
}

bool VGameContinueHelper::BattlePassIsStatus1(const Play& runtime) {
    const int score = VBattlePassHelper::EventData()->score;
    return VBattlePassHelper::CheckIsLevelUp(
        score, score + VBattlePassHelper::GetCurrentLevelCount(runtime.levelId, runtime.gameMode));
}

static bool IsConfirmRow(VGameContinueHelper::Confirm row) {
    if (!row) Log::Error("<ContinueConfirm> Entry is null!");
    return bool(row);
}

static void ReportInvalidType(const VTableGameContinueConfirm::Entry& row) {
    Log::Error("<ContinueConfirm> Invalid type = {0} for game continue confirm entry = {1}!", row.Type, row.Id);
}

std::string VGameContinueHelper::EventKindOf(Confirm row) {
    const int id = ParseInt(row->TypeParam);
    if (row->Type == "event") {
        if (auto event = VTableManager::GetEventByID(id)) return event->EventParam[0];
        Log::Error("<ContinueConfirm> Cannot find event entry for id = {0}!", id);
    } else if (row->Type == "beginner_event") {
        if (auto event = VTableManager::GetBeginnerEventByID(id)) return event->EventParam[0];
        Log::Error("<ContinueConfirm> Cannot find beginner event entry for id = {0}!", id);
    } else {
        Log::Error("<ContinueConfirm> Invalid game continue confirm type {0}!", row->Type);
    }
    return {};
}

bool VGameContinueHelper::IsEventPromptAvailable(Confirm row, const Play& runtime) {
    const std::string kind = IsConfirmRow(row) ? EventKindOf(row) : "";
    return !kind.empty() && runtime.extraMapData && IsAtStake(kind, runtime);
}

// ---- the choice ----
static bool Qualifies(VGameContinueHelper::Confirm row, const VEraseRuntimeData& play) {
    std::string name = Format("{0} - {1} - {2}", row->Id, row->Name, row->Order);
    auto skip = [&](const char* reason) {
        Log::Info("<ContinueConfirm> Skip: {0}: {1}", name, reason);
        return false;
    };
    if (row->Type == "festival") {
        if (!play.hasFestivalActivity()) return skip("FestivalNotActive");
        if (VFestivalHelper::CurrentRunningFestival().empty()) return skip("FestivalEndedMeanwhile");
        if (play.festivalCurrencyCount < 1) return skip("ZeroFestivalCurrency");
        if (!HasFestivalCurrencyOf(play, "festival")) {
            name += Format(" - {0}", play.extraMapData->currencyId);
            return skip("ZeroFestivalCurrency");
        }
    } else if (row->Type == "event") {
        if (!VEventHelper::IsEventRunning(ParseInt(row->TypeParam))) return skip("EventNotRunning");
        if (!VEventHelper::IsEventResReady(ParseInt(row->TypeParam))) return skip("EventResourceNotReady");
        if (!VGameContinueHelper::IsEventPromptAvailable(row, play)) return skip("EventConditionNotMet");
    } else if (row->Type == "beginner_event") {
        if (ParseInt(row->TypeParam) != VBeginnerEventHelper::CurrentEventId()) return skip("BeginnerEventNotRunning");
        if (!VGameContinueHelper::IsEventPromptAvailable(row, play)) return skip("BeginnerEventConditionNotMet");
    } else {
        ReportInvalidType(*row);
        return false;
    }
    Log::Info("<ContinueConfirm> Prompt {0} Found: {1}!", row->Type == "festival" ? "Festival" : "Activity", name);
    return true;
}

auto VGameContinueHelper::GetPromptActivity(const Play& runtime) -> Confirm {
    List<Confirm> rows;
    for (auto row : VTableManager::GetGameContinueConfirm().entries) rows.push_back(row);
    std::ranges::stable_sort(rows, {}, [](Confirm row) { return row->Order; });
    for (Confirm row : rows) {
        if (!Qualifies(row, runtime)) continue;
        Send(GameEvents::DebugSetValue::Create(
            "Continue Confirm Entry:", Format("Id = {0}, Name = {1}, Order = {2}", row->Id, row->Name, row->Order)));
        return row;
    }
    return nullptr;
}

// ---- its template ----
constexpr const char* BUILT_IN = "Reprompt/";

std::string VGameContinueHelper::GetTemplatePath(Confirm row) {
    if (!IsConfirmRow(row)) return {};
    auto inBundle = [&](const char* folder, const std::string& bundle) {
        return Format("{0}/{1}/Templates/{2}", folder, bundle, row->TemplateName);
    };
    if (row->Type == "festival") {
        if (const std::string festival = VFestivalHelper::CurrentRunningFestival(); !festival.empty())
            return inBundle("Festival", festival);
        Log::Error("<ContinueConfirm> No running festival found!");
        return {};
    }
    if (row->Type != "event" && row->Type != "beginner_event") {
        ReportInvalidType(*row);
        return {};
    }
    const std::string kind = EventKindOf(row);
    if (kind.empty()) return {};
    if (row->Type == "event") {
        if (kind == "house_return" && !VHouseReturnHelper::GetCurFestivalId().empty())
            return inBundle("Festival", VHouseReturnHelper::GetCurFestivalId());
        const std::string& bundle = VTableManager::GetEventByID(ParseInt(row->TypeParam))->OtaBundle;
        if (!bundle.empty()) return inBundle("Event", bundle);
    }
    return BUILT_IN + row->TemplateName;
}

Ref<SceneObject> VGameContinueHelper::LoadTemplate(Confirm row) {
    if (!IsConfirmRow(row)) return nullptr;
    const std::string path = GetTemplatePath(row);
    if (path.empty()) {
        Log::Error("<ContinueConfirm> No template path for entry = {0}!", row->Id);
        return nullptr;
    }
    Log::Info("<ContinueConfirm> Load {0}", path);
    const Ref<SceneObject> own = VResourceManager::CreateSync<SceneObject>(path);  // most bundles have none
    return own ? own : VResourceManager::CreateSync<SceneObject>(BUILT_IN + row->TemplateName);
}
