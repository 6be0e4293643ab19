#include "game/activities/review/VReviewData.h"

#include "engine/data/Codec.h"
#include "game/activities/GetUserStatistics.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/PlayersText.h"

using Tools = VGameTableTools;
using Rooms = List<Ref<VRoomData>>;

static VOwnedHousesData& homesOfPlayer() { return *VUserData::Current()->ownedHouses; }

// ---- what the data service has counted ----

void VReviewData::InitRemoteData(const UserAchievement& counted) {
    auto limited = [](int64_t number) { return static_cast<int>(std::clamp<int64_t>(number, 0, INT32_MAX)); };
    _totalCoin = limited(counted.coin_gain);
    _totalCombineBooster = limited(counted.booster_fuse);
    _firstDate = counted.first_date;
    Log::Info("[VReviewData] InitRemoteData totalCoin:{0},TotalCombineBooster:{1},firstDate:{2}", _totalCoin,
              _totalCombineBooster, counted.first_date);
    _remoteDataReady = true;
    NotifyDataChange();
}

DateTime VReviewData::FirstDate() const {
    DateTime date = ServerTime::Now().Utc();
    if (_firstDate) DateTime::TryParse(*_firstDate, date);
    return date;
}

// ---- what the save tells ----

static Rooms countedRooms() {
    return Where(homesOfPlayer().GetAllUnlockRoomDatas(), [](auto& room) {
        return room->IsOfType(Tools::ROOM_TYPE_MAIN) || room->IsOfType(Tools::ROOM_TYPE_PET) ||
               (room->IsOfType(Tools::ROOM_TYPE_FESTIVAL) && room->IsFestivalRoomReserve());
    });
}

static int countOfType(const Rooms& rooms, const char* type) {
    return static_cast<int>(std::ranges::count_if(rooms, [type](auto& room) { return room->IsOfType(type); }));
}

static Ref<VRoomData> openPetRoom() {
    auto room = VPetHelper::GetPetRoomEntry();
    return room ? homesOfPlayer().getUnlockedRoom(room) : nullptr;
}

void VReviewData::InitLocalData() {
    const Rooms rooms = countedRooms();
    _unlockMainRoomCount = countOfType(rooms, Tools::ROOM_TYPE_MAIN);
    _festivalReserveCount = countOfType(rooms, Tools::ROOM_TYPE_FESTIVAL);
    _decoratedRoomCount =
        static_cast<int>(std::ranges::count_if(rooms, [](auto& room) { return room->allDecorated(); }));
    _furnitureCount = 0;
    for (const auto& room : rooms) _furnitureCount += room->FurnitureOwnedCount();
    _finishedLevel = VUserData::Current()->GetFinishedLevel();
    auto secondHouse = VTableManager::GetHouseByID(2);
    _isHouse2Unlock = secondHouse && homesOfPlayer().isHouseUnlocked(secondHouse);
    _isInBrand = VBrandHelper::IsInBrand();
    if (auto brand = VBrandHelper::DetailData(); _isInBrand && brand) _logoId = brand->LogoId();
    _isPetRoomUnlock = bool(openPetRoom());
    _keyword = GetKeyWord();
    _shared = false;
    _localDataReady = true;
    NotifyDataChange();
}

std::string VReviewData::CachePetName() const { return PlayersText(VUserData::Current()->PetData->PetName()); }
std::string VReviewData::CacheUserName() const { return PlayersText(VUserData::Current()->GetUserName()); }

// ---- the keyword ----

static bool isWholeHomeDecorated() {
    return std::ranges::all_of(VOwnedHousesData::sortedRoomEntries(), [](auto row) {
        if (row->Type != Tools::ROOM_TYPE_MAIN || row->IsForeshow == 1) return true;
        Ref<VRoomData> room;
        return homesOfPlayer().isRoomUnlocked(row, room) && room->allDecorated();
    });
}

static int keptFestivalRooms() { return countOfType(countedRooms(), Tools::ROOM_TYPE_FESTIVAL); }

static int lastLevelOfTheGame() {
    const auto& levels = VTableManager::GetM3Level().entries;
    const int last = levels.Count() == 0 ? 0 : levels[levels.Count() - 1]->Id;
    Log::Info("[VReviewData] clear_all max level:{0}", last);
    return last;
}

bool VReviewData::IsMatchKeyword(const std::string& type, const std::string& param) const {
    const int level = VUserData::Current()->GetFinishedLevel();
    int number = 0;
    const bool isNumber = TryParse(param, number);
    if (type == "default") return true;
    if (type == "clear_all") return level >= lastLevelOfTheGame();
    if (type == "decorate_all") return isWholeHomeDecorated();
    if (type == "level") return isNumber && level >= number;
    if (type == "achievement") {
        if (!isNumber) Log::Error("[VReviewData try parse param error in achievement!]");
        return isNumber && VAchievementHelper::AchievementData().IsAchievementAcommplished(number);
    }
    if (type == "festival") {
        if (!isNumber) Log::Error("[VReviewData try parse param error in festival!]");
        return isNumber && keptFestivalRooms() >= number;
    }
    if (type != "pet_furniture") return false;
    auto room = openPetRoom();
    return isNumber && room && room->FurnitureOwnedCount() >= number;
}

List<Row<VTableKeyword::Entry>> VReviewData::MatchingKeywords() const {
    auto matching = SortedBy(&VTableKeyword::Entry::Order, Where(VTableManager::GetKeyword().entries, [this](auto row) {
        return IsMatchKeyword(row->ConditionType, row->ConditionParam);
    }));
    if (matching.empty()) Log::Error("[VReviewData] keyword find error!");
    return Where(matching, [&](auto row) { return row->Order == matching.front()->Order; });
}

std::optional<std::string> VReviewData::GetKeyWord() const {
    Log::Info("[VReviewData] GetKeyWord");
    const auto candidates = MatchingKeywords();
    if (candidates.empty()) return {};
    Random::Seeded ofThisPeriod(UniqueId());
    return candidates[Random::Range(0, candidates.Count())]->Text;
}

std::string VReviewData::DumpKeywords() const {
    const auto chosen = GetKeyWord();
    if (!chosen) return {};
    std::string text = "筛选:\n";
    for (auto row : VTableManager::GetKeyword().entries)
        text += Format("{0}-{1}-{2}-{3}\n", GameUtils::Localization(row->Text), row->ConditionType, row->ConditionParam,
                       IsMatchKeyword(row->ConditionType, row->ConditionParam));
    text += "备选词:";
    for (auto row : MatchingKeywords()) text += GameUtils::Localization(row->Text) + "|";
    return text + "\n选中词:" + GameUtils::Localization(*chosen);
}

// ---- the period ----

bool VReviewData::Close() {
    const bool isFirst = VBaseEventData::Close();
    if (isFirst) ClearData();
    return isFirst;
}

void VReviewData::ClearData() {
    Log::Info("[VReviewData] ClearData");
    _remoteDataReady = _localDataReady = false;
    NotifyDataChange();
}

void VReviewData::SetShared(bool shared) {
    _shared = shared;
    NotifyDataChange();
}
