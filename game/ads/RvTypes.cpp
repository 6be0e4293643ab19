// All kinds of rewarded videos.
#include "game/activities/lottery/VLotteryData.h"
#include "game/ads/RvTypeGem.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VRvType.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

namespace {
// Each video is a draw of the lottery, which has another one free every day.
class RvTypeGiftMoney : public RvTypeBase {
public:
    using RvTypeBase::RvTypeBase;
    bool CanIncreaseCount() const override { return GetRemainingCount() > 0; }
    int GetRemainingCount() const override {
        constexpr int freeDraws = 1;
        const int drawsToday = VUserData::Current()->LotteryData->LastLotteryIndex();
        return freeDraws + VGameRuntime::GameConfig()->GiftMoneyVideoDayNum - drawsToday;
    }
};

void pickAll(const VRvExtra&, int) { Send(GameEvents::DoPickAll::Create("video")); }
void giveEnergy(const VRvExtra&, int number) {
    Send(GameEvents::WatchRvEnergyCallBack::Create(true, number));
    VAdLogic::DebugLog("Ad >> HandlePreReward: type = energy, WatchRvEnergyCallBack sent.");
}
void giveNoEnergy(const VRvExtra&) { Send(GameEvents::WatchRvEnergyCallBack::Create(false, 0)); }
void playOn(const VRvExtra& extra, int number) { extra.continued(true, false, number); }
void dontPlayOn(const VRvExtra& extra) { extra.continued(false, true, 0); }
void answerYes(const VRvExtra& extra, int) { extra.rewarded(true); }
void answerNo(const VRvExtra& extra) { extra.rewarded(false); }
void resetChallenge(const VRvExtra&, int) { Send<GameEvents::ResetWeeklyChAfterWatchinRV>(); }
void giveStartSteps(const VRvExtra&, int number) { Send(GameEvents::VGA_GameStartRvAddStep::Create(number)); }
void giveNoStartSteps(const VRvExtra&) { Send<GameEvents::VGA_ShowRvFail>(); }
void raiseDailyReward(const VRvExtra&, int) { Send<GameEvents::DailyTaskWatchVideoSuccess>(); }

// clang-format off
constexpr RvRule RV_RULES[] = {
    // type                     slot                            row                     cells   delay reward            failure           informs
    {VRvType::levelChest,       "level_chest_reward_video",     "level_chest",          -1, -1, 0.03, pickAll},
    {VRvType::challengeChest,   "challenge_chest_reward_video", "challenge_chest",      -1, -1, 0.5,  pickAll},
    {VRvType::gem,              "gem_reward_video",             "gem",                  -1,  0, 0,    nullptr,          nullptr,          true},
    {VRvType::energy,           "energy_reward_video",          "energy",                0,  0, 0,    giveEnergy,       giveNoEnergy},
    {VRvType::addSteps,         "add_step_reward_video",        "add_steps_time",        0,  0, 0.5,  playOn,           dontPlayOn,       true},
    {VRvType::addTime,          "add_time_reward_video",        "add_steps_time",        1,  1, 0.5,  playOn,           dontPlayOn,       true},
    {VRvType::getFurniture,     "get_furniture_video",          "get_furniture",        -1, -1, 0,    answerYes,        answerNo},
    {VRvType::resetWeeklyCh,    "reset_weekly_ch",              "reset_weekly_ch",      -1, -1, 0,    resetChallenge},
    {VRvType::gameStartAddStep, "add_steps_time_first",         "add_steps_time_first",  0, -1, 0.1,  giveStartSteps,   giveNoStartSteps},
    {VRvType::addDailyReward,   "add_daily_reward",             "add_daily_reward",     -1, -1, 0,    raiseDailyReward},
    {VRvType::levelBooster,     "level_booster",                "level_booster",        -1, -1, 0,    answerYes,        answerNo,         true},
    {VRvType::luckyWheel,       "lucky_wheel",                  "lucky_wheel",          -1, -1, 0,    answerYes,        answerNo,         true},
    {VRvType::weekendReward,    "weekend_reward",               "weekend_reward",       -1, -1, 0,    answerYes,        answerNo,         true},
    {VRvType::giftMoney,        "gift_money",                   "gift_money",           -1, -1, 0,    answerYes,        answerNo,         true},
};
// clang-format on

Shared<RvTypeBase> makeRvType(const RvRule& rule) {
    if (rule.type == VRvType::gem) return Shared<RvTypeGem>::Make(rule);
    if (rule.type == VRvType::giftMoney) return Shared<RvTypeGiftMoney>::Make(rule);
    return Shared<RvTypeBase>::Make(rule);
}
}  // namespace

const List<Shared<RvTypeBase>>& VAdLogic::RvTypes() {
    static const List<Shared<RvTypeBase>> RV_TYPE = [] {
        List<Shared<RvTypeBase>> all;
        for (const RvRule& rule : RV_RULES) all.push_back(makeRvType(rule));
        return all;
    }();
    return RV_TYPE;
}

Shared<RvTypeBase> VAdLogic::GetRvType(RvType rvType) {
    for (const auto& kind : RvTypes())
        if (kind->rvType() == rvType) return kind;
    return nullptr;
}

std::string VAdLogic::GetEntryIdFromRvType(RvType rvType) {
    return IsValidRvType(rvType) ? GetRvType(rvType)->EntryId() : "";
}

Row<VTableAdsVideo::Entry> VAdLogic::GetEntryFromRvType(RvType rvType) {
    return IsValidRvType(rvType) ? GetRvType(rvType)->entry() : nullptr;
}

int VAdLogic::GetRemainingCountFromRvType(RvType rvType) {
    return IsValidRvType(rvType) ? GetRvType(rvType)->GetRemainingCount() : 0;
}
