#include "tests/journeys/Receipts.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/World.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/tables/queries/Search.h"
#include "tests/journeys/SaveStamps.h"

namespace {
// Where a source notes its payments: the fields that name the period and the stage. Without them each payment leaves
// the record as it never was before. "snack_bar" needs no row, as its record is called after it: "_snackBarData".
struct Book {
    std::string record, period{}, stage{};
};

const std::multimap<std::string, Book> books = {
    {"", {"_iapData"}},
    {"FestivalFirstTimeGift", {"_giftClaimedFestival"}},
    {"RoomCompleteReward", {"_ownedHouses"}},
    {"achievement", {"_achievementData", "", "_claimeds"}},
    {"achievement", {"_achievementData", "", "_openedChests"}},
    {"battle_pass", {"_battlePassData", "_id", "RewardClaimed"}},
    {"battlepass_on", {"_iapData"}},
    {"beat_level", {"_beatLevelData", "_id", "_gotRewardDic"}},
    {"brand_pk", {"_brandTourData"}},
    {"challenge_chest", {"_challengeData"}},
    {"challenge_win", {"_challengeData"}},
    {"chest", {"_challengeData"}},
    {"common_rank", {"_tournamentData", "_eventUniqueId", "_isReceiveJoinRankReward"}},
    {"common_rank", {"_tournamentData", "_closeEventUniqueId", "_lastRankId"}},  // paid when the tournament is over
    {"daily_activity", {"_dailyTaskData"}},
    {"daily_quest", {"_dailyTaskData"}},
    {"decoration_finish", {"_ownedHouses"}},
    {"festival_package_group", {"_packageGroupData"}},
    {"festival_room_complete", {"_festivalData"}},
    {"festival_start", {"_ownedHouses"}},
    {"flower_level", {"_beatLevelData", "_id", "_gotRewardDic"}},
    {"giftReward", {"_festivalGiftData"}},
    {"gift_code", {"_redeemGroupCodeIds"}},
    {"guild_tournament", {"_brandTourData"}},
    {"hard_level", {"_m3UserData"}},
    {"iap", {"_iapData"}},
    {"iap_bank", {"_iapData"}},
    {"iap_festival_gift", {"_festivalData"}},
    {"join_brand", {"_brandData"}},
    {"juice", {"_juiceActiveData"}},
    {"level", {"_m3UserData"}},
    {"login_8days", {"_loginCycleRewardData", "", "_lastRewardDay"}},
    {"lost_recall", {"_lostLevelData", "", "_unSafe"}},
    {"mail", {"_userMailData", "", "_consumedIds"}},
    {"master_level", {"_m3UserData"}},
    {"master_tournament", {"_eliteTourData"}},
    {"monthly", {"_monthlySignInData", "_currentMonth", "laimed"}},      // fields with "claimed" and with "Claimed"
    {"monthly", {"_monthlySignInData", "_currentMonth", "_owedBonus"}},  // paid when the month is over
    {"palace package", {"_palaceData"}},
    {"palace_first_win", {"_palaceData"}},
    {"palace_lucky_draw", {"_luckyDrawData"}},
    {"palace_main", {"_palaceData"}},
    {"palace_puzzle", {"_jigsawData", "_id", "_puzzleDebris"}},
    {"palace_quest", {"_jigsawData"}},
    {"photo", {"_albumData", "", "_claimedAlbums"}},
    {"pop_up", {"_totalRechargeData", "_id", "_passGear"}},
    {"pop_up", {"_lotteryData"}},
    {"sale_package", {"_salePackageData"}},
    {"seven_login", {"_sevenDaysData", "", "_lastGotDays"}},
    {"snack_bar_recipe", {"_snackBarData"}},
    {"story_", {"_passedStories"}},  // any source that begins so: the id of a story follows
    {"story_mail", {"_storyMailData", "", "_claimedIds"}},
    {"super_hard_level", {"_m3UserData"}},
    {"tournament_race", {"_tournamentData", "_eventUniqueId", "_procRewards"}},
    {"tournament_race", {"_tournamentData", "_closeEventUniqueId", "_lastRankId"}},  // paid when the race is over
    {"treasure", {"_brandTreasureData"}},
    {"video_spin", {"_userLuckyWheelData"}},
    {"weekend_reward", {"_weekendRewardData", "_id", "_ifCollectedArr"}},
    {"weekly_activity", {"_dailyTaskData"}},
};

// Paid for what the player does there and then, as buying or watching an advert: each time anew, so no record notes it.
const Set<std::string> paidEachTime = {"fill_energy", "gem", "gem_reward_video", "player_back_chest"};

// The level that runs has noted what its last goal has paid; its bonus adds to that at the end.
const Set<std::string> addedToByABonus = {"level", "master_level", "master_tournament"};

// Sources that pay several prizes at once, which may be the same.
bool drawsSeveral(const std::string& stage) {
    static constexpr const char* all[] = {"bake_cake|", "gift_wheel|", "palace_lucky_draw|"};
    return std::ranges::any_of(all, [&](const char* source) { return stage.starts_with(source); });
}

// What is bought for the running level ends with the game, so no save has to hold it.
bool isForThisLevel(const std::string& slot) {
    return slot.starts_with("continue") || slot.starts_with("coin_level") || slot == "reset_challenge_level";
}

std::string recordCalledAfter(const std::string& source) {
    std::string name = "_";
    for (const std::string& word : Split(source, '_'))
        name += name == "_" ? word : Upper(word.substr(0, 1)) + word.substr(1);
    return name + "Data";
}

List<Book> booksOf(const std::string& source, const Json& save) {
    auto [first, end] = books.equal_range(!books.contains(source) && source.starts_with("story_") ? "story_" : source);
    List<Book> all;
    for (; first != end; ++first) all.push_back(first->second);
    const std::string own = recordCalledAfter(source);
    if (all.empty() && save.contains(own)) all.push_back({own});
    return all;
}

std::string saveOnDisk() {
    return Files::Read(VUserDataLogic::localFilePath() + VUserData::GetClientId()).value_or("");
}

bool isFlag(const Json& value) { return value.is_boolean() || value == "True" || value == "False"; }

// The leaves whose path has this part. A list of ids may hold each at any place.
void collect(const Json& node, const std::string& path, const Function<bool(const std::string&)>& isWanted,
             std::map<std::string, std::string>& leaves) {
    if (!node.is_structured()) {
        if (isWanted(path)) leaves[path] = PrintJson(node);
        return;
    }
    int place = 0;
    for (auto& [key, value] : node.items()) {
        const bool isId = node.is_array() && !value.is_structured() && !isFlag(value);
        const std::string name = node.is_object() ? key : isId ? PrintJson(value) : std::to_string(place);
        collect(value, path + "/" + name, isWanted, leaves);
        ++place;
    }
}

std::string receiptIn(const Book& book, const Json& before, const Json& after) {
    const Json had = before.value(book.record, Json()), has = after.value(book.record, Json());
    if (had == has) return "";
    if (book.stage.empty()) return Hex(Md5(PrintJson(has)));
    auto isStage = [&](const std::string& path) { return path.find(book.stage) != path.npos; };
    std::map<std::string, std::string> old, now;
    collect(had, "", isStage, old);
    collect(has, "", isStage, now);
    std::string stages;
    for (auto& [path, value] : now)
        if (auto known = old.find(path); known == old.end() || known->second != value) stages += path + "=" + value;
    if (stages.empty()) return "";
    return book.period.empty() ? stages : PrintJson(has[book.period]) + " " + stages;
}

std::string receiptOf(const std::string& source, const Json& before, const Json& after) {
    std::string all;
    for (const Book& book : booksOf(source, after)) all += receiptIn(book, before, after);
    return all;
}
}  // namespace

Receipts::Receipts(std::string file) : _file(std::move(file)) {
    VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>([this](auto& e) {
        _ofThisFrame.push_back(
            {e.reason.value_or(""), Format("{0} x{1} {2}", e.itemId, e.itemCount, e.itemParam.value_or(""))});
    });
    VEventManager::Instance()->Listen<GameEvents::UserCheckAndCostItem>([this](auto& e) {
        if (!isForThisLevel(e.slot))
            _boughtInThisFrame.push_back(Format("{0} x{1} for {2}", e.itemType, e.count, e.slot));
    });
    VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([this](auto& e) { _hasBonus = e.success; });
    World::Every(World::Render, [this] {  // the save is written by then
        // What a dialog that has just been shown changes after that is in the next frame's save, and judged with it.
        if (auto player = VUserData::Current(); player && player->ShouldNotifyDataChange()) return;
        const std::string save = saveOnDisk();
        const List<Payment> payments = _ofThisFrame;
        if (!payments.empty()) File(save);
        if (save != _lastSave) LookForUnpaid(save, !payments.empty());
        if (!_boughtInThisFrame.empty()) LookForWhatWasBought(save);
        _lastSave = save;
        _hasBonus = false;
        if (onPaid)
            for (const Payment& payment : payments) onPaid(payment.source);
    });
}

static constexpr const char* complaint = "! ";

void Receipts::File(const std::string& save) {
    const Json before = _lastSave.empty() ? Json::object() : VUserDataLogic::ParseSave(_lastSave);
    const Json after = VUserDataLogic::ParseSave(save);
    const std::string earlier = Files::Read(_file).value_or("\n");  // a stage is looked for at the begin of a line
    std::string text = earlier;
    std::map<std::string, std::map<std::string, int>> linesByStage;
    for (const Payment& payment : std::exchange(_ofThisFrame, {})) {
        const std::string receipt = receiptOf(payment.source, before, after);
        const std::string stage = Format("{0}|{1}|", payment.source, receipt), line = stage + payment.what;
        text += line + "\n";
        ++linesByStage[stage][line];
        if (paidEachTime.Has(payment.source) || (_hasBonus && addedToByABonus.Has(payment.source))) continue;
        if (booksOf(payment.source, after).empty())
            text += complaint + ("nobody knows where this is noted: " + line) + "\n";
        else if (receipt.empty())
            text += complaint + ("paid, but not noted: " + line) + "\n";
        else if (earlier.find("\n" + stage) != earlier.npos)
            text += complaint + ("paid twice: " + line) + "\n";
    }
    for (auto& [stage, lines] : linesByStage)  // two fingers may take all of it twice
        if (!drawsSeveral(stage) && std::ranges::all_of(lines, [](auto& line) { return line.second % 2 == 0; }))
            text += complaint + ("paid twice at once: " + lines.begin()->first) + "\n";
    Files::Write(_file, text);
}

static bool isMark(const std::string& path) {
    static const char* signs[] = {"_gotRewardDic/",       "RewardClaimed/",
                                  "_procRewards/",        "_claimedFlags/",
                                  "_passGear/",           "_claimeds/",
                                  "_claimedIds/",         "_consumedIds/",
                                  "_ifCollectedArr/",     "_claimedRewards/",
                                  "_openedChests/",       "_openedDailyChests/",
                                  "_openedWeeklyChests/", "_giftClaimedFestival/",
                                  "_isGiftTaken",         "_isReceiveJoinRankReward"};
    return std::ranges::any_of(signs, [&](const char* sign) { return path.find(sign) != path.npos; });
}

void Receipts::LookForUnpaid(const std::string& save, bool hasPaid) {
    Marks marks;
    if (!save.empty()) collect(VUserDataLogic::ParseSave(save), "", isMark, marks);
    std::string text;
    if (!hasPaid && !_marks.empty())
        for (auto& [path, value] : marks)
            if (value != "\"False\"" && value != "false" && (!_marks.contains(path) || _marks[path] != value))
                text += complaint + Format("noted, but not paid: {0}={1}\n", path, value);
    _marks = std::move(marks);
    if (!text.empty()) Files::Write(_file, Files::Read(_file).value_or("\n") + text);
}

void Receipts::LookForWhatWasBought(const std::string& save) {
    static const char* balances[] = {"_coins", "_gems", "_tickets", "_petCoins", "_festivalCurrencys"};
    // These records change with whatever he does.
    static const char* diaries[] = {"_lastOnlineTime",  "_dailyTaskData",  "_achievementData",
                                    "_inviteNewerData", "_activeDaysData", "_valueKeyData"};
    Json before = VUserDataLogic::ParseSave(_lastSave), after = VUserDataLogic::ParseSave(save);
    bool hasPaid = false;
    for (const char* key : balances) hasPaid |= before[key] != after[key];
    for (Json* page : {&before, &after}) {
        for (const char* key : balances) page->erase(key);
        for (const char* key : diaries) page->erase(key);
        for (const char* key : saveStamps) page->erase(key);
    }
    if (hasPaid) {
        const std::string what = Join(_boughtInThisFrame, ", ") + "\n";
        const std::string line = before == after ? complaint + ("paid for, and not there: " + what) : "bought|" + what;
        Files::Write(_file, Files::Read(_file).value_or("\n") + line);
    }
    _boughtInThisFrame.clear();
}

List<std::string> Receipts::Complaints(const std::string& file) {
    return Where(Split(Files::Read(file).value_or(""), '\n'), [](auto& line) { return line.starts_with(complaint); });
}

std::map<std::string, int> Receipts::CountBySource(const std::string& file) {
    std::map<std::string, int> counts;
    for (const std::string& line : Split(Files::Read(file).value_or(""), '\n'))
        if (!line.empty() && !line.starts_with(complaint)) ++counts[line.substr(0, line.find('|'))];
    return counts;
}
