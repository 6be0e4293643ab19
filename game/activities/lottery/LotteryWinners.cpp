// The ticker of the lottery. Real wins of other players are not known to the game: all but the player's own are
// invented here, at random moments, as if others had won.
#include "engine/data/Json.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Random.h"

namespace {
constexpr const char* PrefKeyFakeLotteryInfo = "key_fake_lottery_info";
constexpr const char* PrefKeyFakeLotteryTime = "key_fake_lottery_time";
constexpr const char* PrefKeyFakeLotteryInterval = "key_fake_lottery_interval";

struct Prize {
    int itemId, limit;  // so many are won a day: invented winners leave one for the player
};
constexpr Prize PRIZES[] = {{2000000001, 5}, {2000000002, 10}, {2000000003, 50}};

// The winners of each prize, by its item id as text.
Json keptWinners() {
    Json winners;
    if (!TryParseJson(Preferences.GetString(PrefKeyFakeLotteryInfo), winners) || !winners.is_object())
        return Json::object();
    return winners;
}

void addWinner(Json winners, int userId, int itemId) {
    if (winners.empty()) Log::Info("<GiftMoney> Create New Lottery Data!");
    Log::Info("<GiftMoney> Current Lottery Data: {0}", PrintJson(winners));
    Json& ofPrize = winners[std::to_string(itemId)];
    if (!ofPrize.is_array()) ofPrize = Json::array();
    ofPrize.push_back(userId);
    Preferences.SetString(PrefKeyFakeLotteryInfo, PrintJson(winners));
    Log::Info("<GiftMoney> Record Lottery Info: {0}", PrintJson(winners));
}

// None when all have been won.
std::optional<int> drawPrize(const Json& winners) {
    List<int> ids, room;
    for (const Prize& prize : PRIZES) {
        const int won = static_cast<int>(ChildOf(winners, std::to_string(prize.itemId).c_str()).size());
        if (won >= prize.limit - 1) continue;
        ids.push_back(prize.itemId);
        room.push_back(prize.limit - 1 - won);
    }
    if (ids.empty()) return {};
    return GameUtils::RandomElementByWeight(ids, room);
}

bool isRushHour(int hour) { return (hour >= 10 && hour <= 12) || (hour >= 20 && hour <= 22); }

void addInventedWinner(const Json& winners) {
    const GameDate now = GameDate::Now();
    const int minutes = isRushHour(now.Hour()) ? Random::Range(6, 10) : Random::Range(20, 40);
    Preferences.SetInt(PrefKeyFakeLotteryTime, now.Unix());
    Preferences.SetInt(PrefKeyFakeLotteryInterval, minutes * 60);
    Log::Info("<GiftMoney> Lottery Info Next Interval: {0}", minutes * 60);
    const auto prize = drawPrize(winners);
    if (!prize) return;
    const int userId = Random::Range(110000, 200000);
    Log::Info("<GiftMoney> New Lottery Info: UserId {0}, ItemId {1}", userId, *prize);
    addWinner(winners, userId, *prize);
}
}  // namespace

List<VLotteryHelper::FakeLotteryInfo> VLotteryHelper::DumpFakeLotteryInfo() {
    List<FakeLotteryInfo> all;
    const Json winners = keptWinners();
    for (const Prize& prize : PRIZES)
        for (const Json& id : ChildOf(winners, std::to_string(prize.itemId).c_str()))
            if (id.is_number_integer()) all.push_back({id.get<int>(), prize.itemId});
    return all;
}

// Keeps the digits that MaskedId shows: the first three and the last three.
void VLotteryHelper::AddNewRealLotteryInfo(int rewardId) {
    const std::string& id = VUserData::Current()->GetUserId();
    const std::string last = id.substr(id.size() - std::min<size_t>(3, id.size()));
    addWinner(keptWinners(),
              GameUtils::TryToConvertStringToInt(id.substr(0, 3)) * 1000 + GameUtils::TryToConvertStringToInt(last),
              rewardId);
}

void VLotteryHelper::AddFakeLotteryInfoWhenDue() {
    const GameDate now = GameDate::Now();
    const GameDate last = GameDate::FromStamp(Preferences.GetInt(PrefKeyFakeLotteryTime));
    if (last.Date() != now.Date()) {  // each day begins with a new list
        const bool isFirst = !Preferences.Has(PrefKeyFakeLotteryTime);
        Log::Info("<GiftMoney> Add New Lottery Info: {0}", isFirst ? "First Day!" : "New Day!");
        return addInventedWinner(Json::object());
    }
    if (now - last <= Preferences.GetInt(PrefKeyFakeLotteryInterval)) return;
    Log::Info("<GiftMoney> Add New Lottery Info: Hit Interval!");
    addInventedWinner(keptWinners());
}
