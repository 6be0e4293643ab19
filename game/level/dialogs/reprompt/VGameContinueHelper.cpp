#include "game/level/dialogs/reprompt/VGameContinueHelper.h"

#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/festival/FestivalNow.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/resources/VResourceManager.h"

using namespace VMatch3;

// ---- what is at stake ----
// Events that pay points for the win itself: who leaves before his first move is not asked a second time for them.
static bool IsForWinning(const std::string& kind) {
    return kind == "battle_pass" || kind == "brand_tournament" || kind == "brand_treasure_chest";
}

static bool IsAtStake(const std::string& kind, const VEraseRuntimeData& play) {
    if (!VEraseStepHelper::IsGuest(kind)) Log::Error("<ContinueConfirm> Invalid event type = {0}!", kind);
    return (play.moveUsed > 0 || !IsForWinning(kind)) && VEraseStepHelper::AtStake(kind, play).has_value();
}

static bool IsConfirmRow(VGameContinueHelper::Confirm row) {
    if (!row) Log::Error("<ContinueConfirm> Entry is null!");
    return bool(row);
}

static void ReportInvalidType(const VTableGameContinueConfirm::Entry& row) {
    Log::Error("<ContinueConfirm> Invalid type = {0} for game continue confirm entry = {1}!", row.Type, row.Id);
}

std::string VGameContinueHelper::EventKindOf(Confirm row) {
    if (row->Type == "festival") return row->Type;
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
    const std::string name = Format("{0} - {1} - {2}", row->Id, row->Name, row->Order);
    auto skip = [&](const char* reason) {
        Log::Info("<ContinueConfirm> Skip: {0}: {1}", name, reason);
        return false;
    };
    if (row->Type == "festival") {
        if (!play.hasFestivalActivity()) return skip("FestivalNotActive");
        if (FestivalNow::CurrentRunningFestival().empty()) return skip("FestivalEndedMeanwhile");
        if (!VGameContinueHelper::IsEventPromptAvailable(row, play)) return skip("ZeroFestivalCurrency");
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
        if (const std::string festival = FestivalNow::CurrentRunningFestival(); !festival.empty())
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
