#include "game/tournament/VTourRankDataTool.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/defs/VTableRobot.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"

namespace {
constexpr int SECONDS_OF_A_MINUTE = 60;
constexpr int FIRST_ROBOT = 10000, FIRST_FAKE_PLAYER = 20000;  // their ids

// Names and looks that each go to one only, as long as there are enough.
template <class T> T takeOne(List<T>& list) { return list.Take(static_cast<size_t>(Random::Range(0, list.Count()))); }

std::string takeName(List<std::string>& names, const char* kind) {
    const std::string name = names.empty() ? VTournamentHelper::GetRandomPlayerName() : takeOne(names);
    const bool isForTesters = VGameConfig::BuildEnv == "local" || VGameConfig::BuildEnv == "alpha";
    return isForTesters ? name + kind : name;
}

class Looks {
public:
    Looks() : _icons(VTournamentHelper::GetRobotHeadIcons()), _frames(VTournamentHelper::GetRobotHeadFrames()) {}
    Shared<UIRankItemData> Make(int uid, int64_t score, int64_t rank, const std::string& name) {
        if (_icons.empty()) _icons = VTournamentHelper::GetRobotHeadIcons();
        const int icon = _icons.empty() ? -1 : takeOne(_icons)->Id;
        const int frame = _frames.empty() ? -1 : GameUtils::RandomElement(_frames)->Id;
        return Shared<UIRankItemData>::Make(std::to_string(uid), score, rank, name, "", "", icon, -1, frame, false);
    }

private:
    List<Row<VTableHeadSculpture::Entry>> _icons;
    List<Row<VTableHeadFrame::Entry>> _frames;
};

struct Course {
    int64_t start = 0, now = 0;
};

// It scores at moments of its own, as somebody does who plays now and then.
int timesScored(Row<VTableRobot::Entry> robot, Course course) {
    int times = 0;
    int64_t left = course.now - course.start;
    while (left > 0 && times < robot->ScoreChangeMaxTimes) {
        const int minutes = Random::Range(robot->ScoreChangeIntervalMin, robot->ScoreChangeIntervalMax + 1);
        left -= std::max(1, minutes) * SECONDS_OF_A_MINUTE;
        if (left >= 0) ++times;
    }
    return times;
}

int64_t scoreOf(Row<VTableRobot::Entry> robot, Course course,
                const std::optional<VTourRankDataTool::Rules::Limit>& limit) {
    List<int> gains;  // drawn before the moments, so that they stay the same as time goes by
    for (int i = 0; i < robot->ScoreChangeMaxTimes; ++i)
        gains.push_back(Random::Range(robot->ScoreMin, robot->ScoreMax + 1));
    const int times = timesScored(robot, course);
    int64_t score = 0;
    for (int i = 0; i < times; ++i) {
        const int64_t next = score + gains[i];
        if (limit && score > limit->points && next > limit->playerScore) break;
        score = next;
    }
    return score;
}

void putInOrder(UIRankData& list) {
    std::ranges::stable_sort(list.rankList, [](const auto& one, const auto& other) {
        return one->score != other->score ? one->score > other->score : one->rank < other->rank;
    });
    list.CountAnew();
}
}  // namespace

void VTourRankDataTool::FillRankListWithRobot(UIRankData& list, Tournament row, const Rules& rules) {
    if (!row) return;
    List<std::string> names = VTournamentHelper::GetPlayerNamesCurLang();
    GenerateRobot(list, names, row, rules);
    GenerateFakePlayer(list, names, row);
    std::string rows;
    for (const auto& each : list.rankList)
        rows += Format("Fix uid:{0} joinOrder:{1} score:{2} name:{3}\n", each->uid, each->joinOrder, each->score,
                       each->userName);
    Log::Info("Tour FixRank \n{0}", rows);
}

void VTourRankDataTool::GenerateRobot(UIRankData& list, List<std::string>& playerNames, Tournament row,
                                      const Rules& rules) {
    constexpr int ranksOfAKind = 100;  // behind real players with the same score
    const int64_t open = list.rankOpenTime + rules.offsetTime, close = list.rankCloseTime + rules.offsetTime;
    const int seed = static_cast<int>(list.rankOpenTime);
    Random::Seeded whileWeDraw(seed);
    Looks looks;
    int number = 0, kind = 0;
    for (const auto& [robotId, count] : VTournamentHelper::GetRobots(row)) {
        ++kind;
        for (int i = 0; i < count; ++i, ++number) {
            const std::string name = takeName(playerNames, "_robot");
            auto robot = VTableManager::GetRobotByID(robotId);
            if (!robot) continue;
            auto data = looks.Make(FIRST_ROBOT + number, 0, ranksOfAKind * kind + i, name);
            const int64_t playsFor = int64_t{robot->ScoreChangeLatestTime} * VTimeUtils::One_Hour_Second;
            // Where the tournament is too short for all of its play, it has begun before.
            const Course course{std::min(open, close - playsFor), std::min(rules.now, close)};
            Random::Seeded whileItPlays(seed + 1 + number);
            data->score = scoreOf(robot, course, rules.limit);
            list.rankList.push_back(data);
        }
    }
    putInOrder(list);
}

void VTourRankDataTool::GenerateFakePlayer(UIRankData& list, List<std::string>& playerNames, Tournament row) {
    constexpr int otherThanRobots = 100;
    Random::Seeded whileWeDraw(static_cast<int>(list.rankOpenTime) + otherThanRobots);
    Looks looks;
    for (int uid = FIRST_FAKE_PLAYER; list.rankList.Count() < row->PalyerNum; ++uid)
        list.rankList.push_back(looks.Make(uid, 0, list.rankList.Count() + 1, takeName(playerNames, "_fake")));
}

// ---- the group of a race ----

// Groups are blocks of those who joined one after the other. Who has no order takes any place, the player's own too:
// then the group has one more.
static List<std::string> findPartners(const UIRankData& list, int groupSize) {
    const std::string& own = VUserData::Current()->GetUserId();
    List<std::string> partners{own};
    auto self = std::ranges::find(list.rankList, own, [](const auto& row) { return row->uid; });
    if (self == list.rankList.end()) {
        Log::Error("rank list dose not contain self!");
        return partners;
    }
    if (groupSize < 1) return partners;
    const int64_t first = groupSize * (((*self)->joinOrder - 1) / groupSize) + 1;
    for (int64_t order = first; order < first + groupSize; ++order) {
        auto partner = std::ranges::find_if(list.rankList, [&](const auto& row) {
            return (row->joinOrder == order || row->joinOrder == 0) && !partners.Contains(row->uid);
        });
        if (partner != list.rankList.end()) partners.push_back((*partner)->uid);
    }
    return partners;
}

void VTourRankDataTool::FixRaceTour(UIRankData& list, Tournament row) {
    auto record = VTournamentHelper::TournamentData();
    const int groupSize = row->PalyerNum - VTournamentHelper::GetRobotCount(row);
    const bool isKnown = record->partners->Count() >= std::max(1, groupSize) &&
                         record->partners->Contains(VUserData::Current()->GetUserId());
    if (!isKnown) record->partners = findPartners(list, groupSize);
    list.FixToSubRank(record->partners);
}
