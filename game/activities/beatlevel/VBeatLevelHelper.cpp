#include "game/activities/beatlevel/VBeatLevelHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/Search.h"

using Helper = VBeatLevelHelper;
using Entry = Helper::Entry;

namespace {
const auto& record() { return Helper::BeatLevelData(); }

Entry rowOf(const std::string& parameter) {
    return VTableManager::GetBeatLevelByID(GameUtils::TryToConvertStringToInt(parameter));
}

bool brings(auto event, int beatLevelId) {
    return event->EventParam[0] == Helper::activityTag &&
           GameUtils::TryToConvertStringToInt(event->EventParam[1]) == beatLevelId;
}

Entry firstOfType(std::initializer_list<const char*> types) {
    return First(VTableManager::GetBeatLevel().entries, [&](auto row) {
        return std::ranges::any_of(types, [&](const char* type) { return row->Type == type; });
    });
}
}  // namespace

// ---- the run ----

VBeatLevelData& Helper::BeatLevelData() { return *VUserData::Current()->beatLevelData; }
Entry Helper::GetCurBeatLevelEntry() { return VTableManager::GetBeatLevelByID(record().beatLevelId()); }
bool Helper::IsActivityOpen() { return record().state() == VPeriodState::OPEN; }
int Helper::GetBeatLevelUniqueId() { return IsActivityOpen() ? record().id() : -1; }
bool Helper::IsActivityFirstOpen() { return IsActivityOpen() && !record().poped; }

int Helper::ActivityCountDown() {
    if (record().isLimitTime()) return record().endTime() - ServerTime::Now();
    const std::string type = GetBeatLevelType();
    if (type == BEATLEVEL_NEWER) return 0;
    if (type != BEATLEVEL_NEWER_FLOWER) return VActivityHelper::GetActivityEndCountdown(activityTag);
    auto ofBeginners = GetCurrentBeginnerBeatLevelEntry();
    return ofBeginners && ofBeginners->Type == type ? VBeginnerEventHelper::GetCurrentEventCountdown() : 0;
}

// ---- its type ----

std::string Helper::GetBeatLevelType() {
    auto row = GetCurBeatLevelEntry();
    return row ? row->Type : "";
}

bool Helper::IsBeatLevelTypeEqual(Type a, Type b) { return Lower(a) == Lower(b); }

bool Helper::ShowIcon(Type type) {
    auto look = BeatLevelLook::Of(type);
    return look && look->hasIcon;
}

// ---- points and chests ----

Helper::Stage Helper::StageOfChest(int chest, int points) {
    auto row = GetCurBeatLevelEntry();
    if (!row) return {};
    const int before = chest > 0 ? row->LevelPointNum[chest - 1] : 0;
    const int size = std::max(0, row->LevelPointNum[chest] - before);
    return {chest, before, std::clamp(points - before, 0, size), size};
}

Helper::Stage Helper::StageOf(int points) {
    const int last = GetBeatLevelIndex(GetBeatLevelTotalCount());
    int chest = 0;
    while (chest < last && points >= GetCurBeatLevelEntry()->LevelPointNum[chest]) ++chest;
    return StageOfChest(chest, points);
}

int Helper::GetBeatLevelTotalCount() {
    auto row = GetCurBeatLevelEntry();
    for (int chest = row ? row->LevelPointNumCount : 0; --chest >= 0;)
        if (row->LevelPointNum[chest] > 0) return row->LevelPointNum[chest];
    return 0;
}

int Helper::GetBeatLevelIndex(int points) {
    auto row = GetCurBeatLevelEntry();
    if (!row) return -1;
    int last = 0;
    for (int chest = 0; chest < row->LevelPointNumCount; ++chest) {
        if (row->LevelPointNum[chest] < 1) continue;
        last = chest;
        if (points <= row->LevelPointNum[chest]) break;
    }
    return last;
}

bool Helper::ReachRewardCount(int chest) {
    auto row = GetCurBeatLevelEntry();
    return row && record().passNum() >= row->GetLevelPointNumByIndex(chest);
}

int Helper::GetBeatLevelChestId(int chest) {
    auto row = GetCurBeatLevelEntry();
    return row ? row->GetRewardByIndex(chest) : 0;
}

bool Helper::IsFinished() { return record().passNum() >= GetBeatLevelTotalCount(); }

bool Helper::HasBeatLevelChestToClaim() {
    return IsActivityOpen() && record().IsChestGranted(GetBeatLevelIndex(record().passNum()));
}

// ---- where it comes from ----

Entry Helper::GetBeginnerBeatLevelEntryByBeginnerEventId(int beginnerEventId) {
    auto event = VTableManager::GetBeginnerEventByID(beginnerEventId);
    return event && event->EventParam[0] == activityTag ? rowOf(event->EventParam[1]) : nullptr;
}

Entry Helper::GetCurrentBeginnerBeatLevelEntry() {
    return GetBeginnerBeatLevelEntryByBeginnerEventId(VBeginnerEventHelper::CurrentEventId());
}

Entry Helper::GetBeatLevelEntryForNewer() { return firstOfType({BEATLEVEL_NEWER}); }
Entry Helper::GetBeatLevelEntryForFlower() { return firstOfType({BEATLEVEL_FLOWER, BEATLEVEL_NEWER_FLOWER}); }

Row<VTableEvent::Entry> Helper::EventOf(int beatLevelId) {
    return First(VTableManager::GetEvent().entries, [=](auto row) { return brings(row, beatLevelId); });
}

int Helper::GetRegressCalenderEventId() {
    const int offered = VGameRuntime::GameConfig()->PlayerBackBeatLevelId;
    auto event = First(VTableManager::GetEvent().entries, [=](auto row) {
        return VActivityHelper::TypeOf(row) == VActivityType::Calender && brings(row, offered);
    });
    return event ? event->Id : 0;
}

// ---- its bundle and pictures ----

std::string Helper::GetOtaBundleNameForBeatLevelId(int beatLevelId) {
    auto event = EventNow::Of(activityTag).RunningRow();
    return event && brings(event, beatLevelId) ? event->OtaBundle : "";
}

std::string Helper::FlowerReskinBundleName() { return GetOtaBundleNameForBeatLevelId(record().beatLevelId()); }

std::string Helper::GetIconPathForBeatLevelId(int beatLevelId) {
    if (auto event = VBeginnerEventHelper::CurrentRunningEvent(); event && brings(event, beatLevelId))
        return event->Icon;
    if (auto event = EventOf(beatLevelId)) return event->Icon;
    Log::Info("GetIconPath beatLevelId:{0} is empty", beatLevelId);
    return "";
}

std::string Helper::FlowerPicture(const Stage& stage) {
    if (IsFlowerFive()) return Format("Icon/flower/Flower{0}_{1}", stage.chest + 1, stage.IsFull() ? 1 : 0);
    const int number = IsOnetimeIce() ? stage.chest : stage.before + stage.points;
    const std::string name = std::to_string(number) + (stage.IsFull() ? "_1" : "");
    return Look()->isOfBundle ? Format("{0}/UI/{1}_{2}", FlowerReskinBundlePath(), name, FlowerReskinBundleName())
                              : "Icon/flower/" + name;
}
