#include "tests/journeys/Earned.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/signin/VLoginCycleRewardData.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "tests/Pass.h"
#include "tests/journeys/Newcomer.h"

namespace {
struct Stage {
    std::string name;  // with its period
    bool isTaken;
    Action take{};  // none: it is paid unasked, or by a dialog that opens by itself
};
using Stages = List<Stage>;

VUserData& player() { return *VUserData::Current(); }
template <class Period, class Id> std::string named(const Period& period, const Id& id) {
    return Format("{0}/{1}", period, id);
}

// ---- points and their chests ----

Stages beatLevel() {
    Stages reached;
    const VBeatLevelData& run = VBeatLevelHelper::BeatLevelData();
    auto row = VBeatLevelHelper::GetCurBeatLevelEntry();
    for (int chest = 0; row && chest < row->LevelPointNumCount; ++chest)
        if (row->LevelPointNum[chest] > 0 && run.passNum() >= row->LevelPointNum[chest])
            reached.push_back({named(run.id(), chest), run.IsChestGranted(chest)});
    return reached;
}

Stages battlePass() {
    Stages reached;
    const VBattlePassData& season = *VBattlePassHelper::EventData();
    auto pass = VTableManager::GetBattlePassByID(season.battlePassId());
    if (!pass) return reached;
    int needed = 0;
    for (auto row :
         SortedBy(&VTableBattlePassLevel::Entry::Level, VBattlePassHelper::GetBattleLevelEntries(pass->Id))) {
        needed += row->Credit;
        if (season.score < needed) break;
        for (const bool isFree : {true, false}) {
            if ((isFree ? row->ChestFreeId : row->ChestPaidId) < 1 || (!isFree && !season.isBoughtCredit)) continue;
            reached.push_back({named(season.id(), Format("{0} {1}", row->Level, isFree ? "free" : "bought")),
                               season.IsRewardClaimed(row->Level, isFree), [level = row->Level, isFree] {
                                   Send(GameEvents::ClaimBattlePassReward::Create(level, isFree, false, {}));
                               }});
        }
    }
    return reached;
}

Stages questChests() {
    Stages reached;
    const VDailyTaskData& quests = *player().dailyTaskData;
    const DateTime today = Clock::Local().Date();
    const DateTime monday = today.AddDays(-VTimeUtils::GetDayFromMonday(today.DayOfWeek()));
    for (auto chest : VTableManager::GetQuestActivityReward().entries) {
        const bool isDaily = chest->Type == "daily";
        if ((!isDaily && chest->Type != "weekly") || !VGameTableTools::IsQuestActivityReward(chest)) continue;
        if ((isDaily ? quests.DailyActivity() : quests.WeeklyActivity()) < chest->RequestNum) continue;
        reached.push_back({named((isDaily ? today : monday).Text("yyyyMMdd"), chest->Id),
                           isDaily ? quests.IsDailyChestOpened(chest->Id) : quests.IsWeeklyChestOpened(chest->Id),
                           [id = chest->Id] { Send(GameEvents::ClaimDailyTaskChest::Create(id, false)); }});
    }
    return reached;
}

Stages achievements() {
    Stages reached;
    const VAchievementData& record = VAchievementHelper::AchievementData();
    if (!record.IsAchievementEnabled()) return reached;
    for (auto row : VTableManager::GetAchievement().entries)
        if (record.GetProgress(row->Type, row->TypeParam) >= row->Param)
            reached.push_back({named("achievement", row->Id), record.IsAchievementClaimed(row->Id),
                               [id = row->Id] { Send(GameEvents::ClaimAchievement::Create(id)); }});
    for (auto chest : VTableManager::GetQuestActivityReward().entries)
        if (chest->Type == "achievement" && VGameTableTools::IsQuestActivityReward(chest) &&
            record.AchievementScore() >= chest->RequestNum)
            reached.push_back({named("chest", chest->Id), record.IsChestOpened(chest->Id),
                               [id = chest->Id] { Send(GameEvents::ClaimAchievementChest::Create(id, false)); }});
    return reached;
}

Stages recharge() {
    Stages reached;
    const VTotalRechargeData& record = VTotalRechargeHelper::UserData();
    auto row = record.IsOpen() ? VTotalRechargeHelper::CurrentRechargeEntry() : nullptr;
    for (int gear = 0; row && gear < row->GearCount; ++gear)
        if (record.ChargeNum() >= static_cast<float>(row->Gear[gear]))
            reached.push_back({named(record.Id(), gear), record.PassGear().Contains(gear),
                               [gear] { Send(TotalRechargeEvent::ClaimReward::Create(gear)); }});
    return reached;
}

Stages race() {
    Stages reached;
    const VTournamentData& record = *VTournamentHelper::TournamentData();
    auto row = VTournamentHelper::IsTournamentRaceType() ? VTournamentHelper::GetTournamentTableEntry() : nullptr;
    for (int i = 0; row && i < row->PointCount; ++i)
        if (row->Point[i] > 0 && row->Reward[i] > 0 && record.score() >= row->Point[i])
            reached.push_back({named(record.EventUniqueId(), i), record.IsProcRewardClaimed(i)});
    return reached;
}

Stages clubContest() {
    Stages reached;
    if (!VBrandTourHelper::IsBrandPk()) return reached;
    const VBrandTourData& record = *VBrandTourHelper::EventData();
    for (auto row : VBrandTourHelper::GetProcRewardList())
        if (record.TotalScore() >= row->ActivityNum)
            reached.push_back(
                {named(record.UniqueId(), row->ChestId), record.IsProcRewardClaimed(row->ChestId), [id = row->ChestId] {
                     Send(
                         VBrandTourEvent::ClaimPkReward::Create(id, VBrandTourHelper::EventData()->RankSubId(), false));
                 }});
    return reached;
}

// ---- levels and their chests ----

Stages extraLevels() {
    Stages reached;
    const VExtraLevelData& run = *VExtraLevelHelper::EventData();
    auto row = VExtraLevelHelper::ExtraLevelEntry();
    for (int i = 0; row && i < row->ChestIdCount; ++i)
        if (run.LevelIndex() >= std::max(row->ChestLevel[i], 1))
            reached.push_back({named(run.UniqueId(), i), run.IsProcRewardClaimed(row->ChestId[i])});
    return reached;
}

// A box opens by itself when he comes to its place.
void openOnTheMap() {
    Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, false, {}));
    Pass(12);
}

Stages weeklyChallenge() {
    Stages reached;
    const VUserChallengeData& week = VChallengeHelper::Data();
    if (!week.IsOpen()) return reached;  // it has forgotten them
    // A box is taken when he has walked on with its moves and has claimed its chest.
    for (const VChallengeNode& node : VChallengeHelper::GetNodeList())
        if (node.type == VChallengeNode::NodeType::GIFT_BOX && node.position <= week.position())
            reached.push_back({named(Format("{0}.{1}", *week.id, *week.resetTimes), node.id),
                               node.position < week.position() && week.IsRewardClaimed(node.id), openOnTheMap});
    return reached;
}

// ---- days ----

Stages months() {
    Stages reached;
    if (!VNewFeatureUtils::IsFeatureUnlocked("monthly_sign_in")) return reached;
    VMonthlySignInData& record = VMonthlySignInData::Current();
    const int today = VMonthlySignInData::Today();
    const std::string month = GameDate::Now().Text("yyyyMM");
    reached.push_back(
        {named(month, today), record.IsDayClaimed(today), [today] { Send(GameEvents::MonthlySignIn::Create(today)); }});
    if (record.ClaimedCount() >= VMonthlySignInData::Month()->MinSignInTimes)
        reached.push_back({named(month, "whole"), record.MonthlyBonusClaimed(),
                           [] { VMonthlySignInLogic::ClaimMonthlySignInBonus(); }});
    return reached;
}

Stages firstDays() {
    Stages reached;
    const VSevenDaysRewardData& record = VSevenDaysRewardData::Current();
    auto take = [] { Send(GameEvents::SevenRewardReceive::Create([](int) { return Ref<SceneObject>(); })); };
    for (int day = 1; day <= record.lastUnlockDays(); ++day)
        reached.push_back({named("day", day), day <= record.lastGotDays(), take});
    return reached;
}

Stages eightDays() {
    if (!VNewFeatureUtils::IsFeatureUnlocked("eight_days_login")) return {};
    return {{named("day", VLoginCycleRewardData::GetNormalDayMark()), !VLoginCycleRewardData::Current().HasNewReward(),
             [] { Send(GameEvents::CycleRewardClaimReward::Create(Vector3())); }}};
}

void touchTheDaysGift() {
    VWeekendRewardHelper::ShowWeekendRewardDialog();
    Pass(1.5);
    Newcomer::TapButton(VUIManager::GetTop()->object, "OnButton");
}

Stages weekends() {
    const int today = VWeekendRewardHelper::Today();
    if (!VWeekendRewardHelper::IsWeekendRewardOpen() || today < 0) return {};
    return {{named(VWeekendRewardHelper::Data().id(), today), VWeekendRewardHelper::Data().IsCollected(today),
             touchTheDaysGift}};
}

// Who holds a ticket when the lottery is over has its last draw coming to him.
Stages lottery() {
    const VLotteryData& record = VLotteryHelper::LotteryData();
    if (record.FinalId->empty() || !VLotteryHelper::IsActivityCleared()) return {};
    return {{named(record.Id(), "the last draw"), record.HasFinalResult}};
}

struct Source {
    const char* name;
    Stages (*reached)();
    bool goesUntaken = false;  // by the rules, what he has not taken ends with its day, week or period
};
constexpr Source sources[] = {
    {"beat level", beatLevel},      {"battle pass", battlePass},   {"quests", questChests, true},
    {"achievements", achievements}, {"recharge", recharge, true},  {"race", race},
    {"club contest", clubContest},  {"extra levels", extraLevels}, {"weekly challenge", weeklyChallenge},
    {"month", months, true},        {"first days", firstDays},     {"eight days", eightDays, true},
    {"weekend", weekends, true},    {"lottery", lottery, true},
};

// What has become of each stage.
constexpr const char *waits = "waits", *taken = "taken", *gone = "gone", *missing = "MISSING";
using Notes = std::map<std::string, std::string>;
Notes read(const std::string& file) {
    const Json page = ParseJson(Files::Read(file).value_or(""));
    return page.is_object() ? page.get<Notes>() : Notes();
}
std::string key(const Source& source, const Stage& stage) { return Format("{0}: {1}", source.name, stage.name); }
}  // namespace

void Earned::Look() {
    Notes notes = read(_file);
    for (const Source& source : sources) {
        Set<std::string> reached;
        for (const Stage& stage : source.reached()) {
            reached.Add(key(source, stage));
            notes[key(source, stage)] = stage.isTaken ? taken : waits;
        }
        for (auto& [name, state] : notes)
            if (name.starts_with(std::string(source.name) + ": ") && state == waits && !reached.Has(name))
                state = source.goesUntaken ? gone : missing;
    }
    Files::Write(_file, PrintJson(notes));
}

static std::optional<Stage> nextToTake(const Source& source, const Set<std::string>& asked) {
    for (const Stage& stage : source.reached())
        if (!stage.isTaken && stage.take && !asked.Has(key(source, stage))) return stage;
    return std::nullopt;
}

// What he takes may bring him to more, as points do to a chest.
void Earned::TakeAll() {
    Set<std::string> asked;
    for (const Source& source : sources)
        while (const auto stage = nextToTake(source, asked)) {
            asked.Add(key(source, *stage));
            stage->take();
            Pass(0.25);
        }
    Look();
    Notes notes = read(_file);
    for (const std::string& name : asked)
        if (notes[name] == waits) notes[name] = missing;
    Files::Write(_file, PrintJson(notes));
}

void Earned::SellJuice() {
    for (const JuiceOrder& order : VJuiceActiveHelper::Menu().orders)
        if (VJuiceActiveHelper::IsJuiceOpen() && !VJuiceActiveHelper::JuiceActiveData().IsCollected(order.id) &&
            VJuiceActiveHelper::CheckCanCollect(order))
            Send(JuiceActiveEvent::CollectOrder::Create(order.id, loose([](bool) {})));
}

List<std::string> Earned::Missing() const {
    List<std::string> all;
    for (auto& [name, state] : read(_file))
        if (state == missing) all.push_back(name);
    return all;
}

List<std::string> Earned::Summary() const {
    List<std::string> lines;
    const Notes notes = read(_file);
    for (const Source& source : sources) {
        std::map<std::string, int> counts;
        for (auto& [name, state] : notes)
            if (name.starts_with(std::string(source.name) + ": ")) ++counts[state];
        lines.push_back(Format("{0}: {1} taken, {2} wait, {3} gone by the rules, {4} missing", source.name,
                               counts[taken], counts[waits], counts[gone], counts[missing]));
    }
    return lines;
}
