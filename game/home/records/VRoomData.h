// A room that the player has unlocked, with a record for each of its furniture groups.
//
// Its progress is the number of groups that count and have a look; when all have, the next room may open.
#pragma once
#include "game/home/records/VFurnitureGroupData.h"

class VHouseData;

class VRoomData : public Object {
public:
    using Groups = List<Ref<VFurnitureGroupData>>;
    static constexpr int INVALID_ROOM_ID = -1;
    static constexpr int ProgressPartComplete = -1, ProgressAllComplete = -2;

    VRoomData(Ref<VHouseData> houseData, int roomId);  // as the tables have it, its first groups open
    explicit VRoomData(Ref<VHouseData> houseData);     // to be read
    void initialize();
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& json);
    void FollowTables();  // when new tables have come
    void DropContents();  // before the room is replaced: Refs to its groups end at once

    int id() const { return m_roomId; }
    Row<VTableRoom::Entry> entry() const { return VTableManager::GetRoomByID(m_roomId); }
    bool IsOfType(std::string_view type) const;  // VGameTableTools::ROOM_TYPE_...; false without a row
    Ref<VHouseData> houseData() const { return m_houseData; }
    Ref<VOwnedHousesData> ownedHousesData() const;

    // ---- its groups, in the order of the table ----
    Groups furnitureGroups() const;
    Groups decoratedFurnitureGroups() const;
    Groups decoratedAndSelectedFurnitureGroups() const;
    Groups iconShowingFurnitureGroups() const;  // those that wait for the player
    Ref<VFurnitureGroupData> getFurnitureGroup(int furnitureGroupId) const;
    Ref<VFurnitureGroupData> GetFurGroupDataById(int furGroupId) const;  // only one that the table still has
    bool canFurnitureGroupBeUnlocked(Ref<VFurnitureGroupData> furnitureGroup) const;
    void tryUnlockFurnitureGroup(bool needNotifyDataChange);  // until as many wait as the room allows
    void RefreshFurnitureGroup();                             // marks the looks that came before the room did
    bool OwnedAnyFurniture() const;
    bool HasNewPetFurnitureAndDecorate() const;
    int GetFurGroupAllUnlockStillPriceNum() const;

    // ---- how far it is ----
    using GroupFilter = Function<bool(Row<VTableFurnitureGroup::Entry>)>;
    int GetOwnedFurGroupCount(bool isSelectFurniture, const GroupFilter& filterCallBack) const;
    int FurnitureOwnedCount() const;
    int FurnitureNextRoom() const;
    // All groups that count are needed, and there are no more: so `>=` and `==` say the same.
    bool IsFurnitureOwnedCountEnough() const { return entry() && FurnitureOwnedCount() >= FurnitureNextRoom(); }
    bool AllDecoratedAndSelectId() const { return entry() && FurnitureOwnedCount() == FurnitureNextRoom(); }
    bool IsBeautyMax() const { return AllDecoratedAndSelectId(); }
    bool allDecorated() const;                      // all groups are bought, also those that don't count
    bool decorated() const { return m_decorated; }  // it was complete once
    int RoomDecorationFinishTime() const { return m_roomDecorationFinishTime; }
    void tryMarkDecorated(bool isNotifyDataChange);
    void tryFirstDecorationNotify();

    // The chest on the way whose reward is due, from 0; else one of the two constants.
    int RoomDecorationProgress() const { return m_roomDecorationProgress; }
    void OpenRoomDecorationProgress(int status);
    void CloseRoomDecorationProgress();

    bool blueprintDisplayed() const { return m_blueprintDisplayed; }
    bool NeedDisplayBlueprint() const { return !m_blueprintDisplayed && FurnitureOwnedCount() == 0; }
    void MarkBlueprintDisplayed();

    // ---- the room after it ----
    bool IsLevelEnough() const;
    bool IsPreRoomConditionEnough() const;
    bool IsBeautyEnoughAndNotLevelEnough() const { return IsFurnitureOwnedCountEnough() && !IsLevelEnough(); }
    bool IsReady() const { return IsFurnitureOwnedCountEnough() && IsLevelEnough() && IsPreRoomConditionEnough(); }
    bool CheckNextRoomIsForeShow() const;
    bool SecondFestivalRoomUnlockable() const;
    void tryUnlockNextRoom();
    void tryUnlockDependentSelfRoom();  // the room that waits for this one's progress may open its next

    // ---- of a festival that is over, or has come back ----
    bool IsFestivalRoomReserve() const;  // the player keeps it
    bool IsRoomReturn() const { return _isRoomReturn; }
    void ChangeRoomReturn(bool isRoomReturn) { _isRoomReturn = isRoomReturn; }
    bool IsBuyRoomReturnIap() const { return _isBuyRoomReturnIap; }
    void SetIsBuyRoomReturnIap(bool isBought);
    void TryAdjustHouseReturnIapFlag();  // for packs that were bought before there was the flag

    // ---- the music that its furniture chose ----
    int LatestFurBGM() const { return _latestFurBGMs.empty() ? 0 : _latestFurBGMs.back(); }  // 0: none
    void SetLatestFurBGM(int curBgmId, int preBgmId);
    List<int> GetFurnitureBGMS() const;  // of all looks in furnished groups: he may have tried each

    // ---- on their way up to the player ----
    void notifyDataChange() const;
    void notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> furnitureGroupData) const;
    void notifyObtainFurnitureGroup(int furnitureGroupId, bool isSpecial) const;
    void notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo) const;
    void notifyRoomDecoratedMark(Ref<VRoomData> roomData) const;
    void notifyCurRoomBeautyChanged(Ref<VFurnitureGroupData> theOperatedFurnitureGroupData);
    void ClearOperatedFurnitureGroupData() { m_operatedFurnitureGroupData = nullptr; }

private:
    template <class Test> Groups groupsWhere(Test fits) const;
    int openGroupLimit() const;

    int m_roomId = INVALID_ROOM_ID;
    List<Own<VFurnitureGroupData>> m_furnitureGroups;
    List<Own<VFurnitureGroupData>> m_groupsWithoutRow;  // only for the save: newer tables have them
    bool m_decorated = false;
    int m_roomDecorationFinishTime = 0;
    bool m_blueprintDisplayed = false;
    int m_roomDecorationProgress = ProgressPartComplete;
    bool _isRoomReturn = false;
    int _houseReturnId = -1;
    bool _isBuyRoomReturnIap = false;
    List<int> _latestFurBGMs;  // the latest last

    // Not saved.
    Ref<VHouseData> m_houseData;
    Ref<VFurnitureGroupData> m_operatedFurnitureGroupData;  // whose look changed last; nobody asks for it yet
};
