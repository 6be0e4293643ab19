#include "game/activities/weekly/VChallengeHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"

using Helper = VChallengeHelper;
using NodeType = VChallengeNode::NodeType;

template <class Entry> static Row<Entry> lastOf(const RowList<Entry>& rows) {
    return rows.Count() > 0 ? rows[rows.Count() - 1] : nullptr;
}

VUserChallengeData& Helper::Data() { return *VUserData::Current()->challengeData; }

// ---- the map ----

List<VChallengeNode> Helper::GetNodeList() {
    List<VChallengeNode> nodes;
    int levels = 0;
    for (auto level : VTableManager::GetM3StageWeekly().entries) {
        nodes.push_back({nodes.Count(), NodeType::LEVEL, level->Id});
        if (++levels % LV_COUNT_PER_BOX == 0)
            nodes.push_back({nodes.Count(), NodeType::GIFT_BOX, levels / LV_COUNT_PER_BOX});
    }
    return nodes;
}

VChallengeNode Helper::GetCurrentNode() {
    const auto nodes = GetNodeList();
    const int position = Data().position();
    return nodes.Has(position) ? nodes[position] : VChallengeNode{0, NodeType::END, 0};
}

bool Helper::IsFinalChest() { return GetNodeList().Count() == Data().position() + 1; }

int Helper::FinalChestId() {
    auto last = lastOf(VTableManager::GetWeeklyChChest().entries);
    return last ? last->Id : 0;
}

int Helper::GetCurrentStageId() {
    const int position = Data().position();
    return position - position / (LV_COUNT_PER_BOX + 1);
}

bool Helper::IsPassedStage(int stage) { return Data().position() >= stage + (stage - 1) / LV_COUNT_PER_BOX; }

int Helper::PassedLevels() { return std::min(GetCurrentStageId(), LevelCount()); }

List<int> Helper::PassedBoxes() {
    List<int> boxes;
    for (auto& node : GetNodeList())
        if (node.type == NodeType::GIFT_BOX && node.position < Data().position()) boxes.push_back(node.id);
    return boxes;
}

List<VChallengeNode> Helper::BoxesToOpen() {
    return Where(GetNodeList(), [](const VChallengeNode& node) {
        const bool isBox = node.type == NodeType::GIFT_BOX && VTableManager::GetWeeklyChChestByID(node.id);
        return isBox && node.position <= Data().position() && !Data().IsRewardClaimed(node.id);
    });
}

// ---- moves ----

bool Helper::MovesComeBack() { return !IsPassedStage(VGameRuntime::GameConfig()->WeeklyChStageClearNum); }

Row<VTableWeeklyChMovesWaiting::Entry> Helper::NextWait() {
    auto row = VTableManager::GetWeeklyChMovesWaitingByID(Data().resetStepTimes + 1);
    return row ? row : lastOf(VTableManager::GetWeeklyChMovesWaiting().entries);
}

int Helper::GemsForWait(int seconds) {
    const double secondsOfFiveGems = std::max(1, VGameRuntime::GameConfig()->Exchange5gemsSec);
    return ToInt(std::ceil(seconds / secondsOfFiveGems * 5));
}

int Helper::GetCurrentRcvCd() {
    auto wait = NextWait();
    return wait ? wait->WaitingTime : 0;
}

int Helper::GetCurrentRcvLeftTime() {
    return std::max(0, Data().recoveryStartTime() + GetCurrentRcvCd() - ServerTime::Now());
}

int Helper::GetCurrentRcvGem() { return GemsForWait(GetCurrentRcvLeftTime()); }

std::string Helper::PendingMovesKey() { return Format("{0}{1}", VUserData::Current()->GetUserId(), *Data().id); }

// ---- its room, its map's resources ----

bool Helper::isRoomUnlock() {
    auto room = VTableManager::GetRoomByID(EVENT_ROOM_ID);
    return room && VUserData::Current()->ownedHouses->isRoomUnlocked(room);
}

bool Helper::IsResourceReady() { return IsThere(VResourceManagerEx::CheckAssetState(BUNDLE_PATH), false); }

// ---- the week ----

// Days from Monday, of the game's date.
static int today() { return VTimeUtils::GetDayFromMonday(GameDate::Now().DayOfWeek()); }

static int secondsToMidnight(int daysAhead) {
    const GameDate now = GameDate::Now();
    return daysAhead * VTimeUtils::One_Day_Second - static_cast<int>(now - now.Date());
}

int Helper::GetOpenRemainTime() { return secondsToMidnight(FRIDAY - today()); }
int Helper::GetCloseRemainTime() { return secondsToMidnight(DAYS - today()); }
int Helper::GetDayToOpen() { return FRIDAY - today(); }

int Helper::GetDayToOpen(int dayOfWeek) {
    return dayOfWeek < 0 || dayOfWeek >= DAYS ? 0 : FRIDAY - VTimeUtils::GetDayFromMonday(dayOfWeek);
}

bool Helper::IsOver() {
    return !Data().IsOpen() || EventNow::Of(activityTag).StepFrom(true, Data().id) != PeriodStep::None;
}

int Helper::GetChallengeId(int activityId) { return VActivityHelper::GetLoopActivityUniqueId(activityId); }
