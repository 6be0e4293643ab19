// One place for furniture in a room of the player's: he opens it, buys it, and dresses it with one of up to four looks.
//
// A look is known by its number, 1 to 4 (a "selectShowId"). The badges count from 0 instead (an "index"). What stands
// in for look 1 when its palace is over has the number VPalaceRoomHelper::REPLACE_FURNITURE_IDX.
#pragma once
#include "engine/data/JsonFwd.h"
#include "game/runtime/Clocks.h"

class VOwnedHousesData;
class VRoomData;

class VFurnitureGroupData : public Object {
public:
    MEMBER_ENUM(State, locked, unlocked, decorated)
    using Furniture = Row<VTableFurniture::Entry>;
    static constexpr int INVALID_FURNITURE_GROUP_ID = -1, INVALID_SELECT_SHOW_ID = -1;

    explicit VFurnitureGroupData(Ref<VRoomData> roomData, int furnitureGroupId = INVALID_FURNITURE_GROUP_ID);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& json);

    int id() const { return m_furnitureGroupId; }
    Row<VTableFurnitureGroup::Entry> entry() const { return VTableManager::GetFurnitureGroupByID(m_furnitureGroupId); }
    Ref<VRoomData> roomData() const { return m_roomData; }

    // ---- the group ----
    bool owned() const;  // it came with a pack or as a gift, and counts as bought whatever its state
    bool locked() const { return m_state == State::locked && !owned(); }
    bool unlocked() const { return m_state == State::unlocked && !owned(); }  // it is for sale
    bool decorated() const { return m_state == State::decorated || owned(); }
    bool decoratedWithLook() const { return !selectShowIdInvalid() && decorated(); }
    bool PreFurDecorated() const;  // all groups that come before it have their looks

    void unlock(bool needNotifyDataChange);
    void decorate();  // it was bought
    void decorate(bool needNotifyDataChange);
    void ForceDecorate();  // also while it is locked

    // ---- its looks ----
    int selectShowId() const { return m_selectShowId; }  // the chosen one
    bool selectShowIdInvalid() const { return m_selectShowId == INVALID_SELECT_SHOW_ID; }
    bool IsCurrentSelectId(int selectShowId) const { return m_selectShowId == selectShowId; }
    List<int> availableSelectShowIds() const;  // that can be chosen now: some belong to events
    bool hasOwnedSelectShowId(int selectShowId) const;
    bool hasOwnedReplaceId(int selectShowId) const;     // what stands in for it when its palace is over
    int GetSelectShowIdByFurId(int furnitureId) const;  // -1: none
    Furniture getDecoratedFurnitureEntry(int selectShowId) const;
    Furniture decoratedFurnitureEntry() const;  // of the chosen look
    Furniture previousFurnitureEntry() const { return getDecoratedFurnitureEntry(m_previousSelectShowId); }
    bool OwnedAFurniture() const;
    bool HasBgmFurniture() const;
    int GetOwnedFurCount() const;
    int GetTotalFurCount() const;

    void decorateWith(int selectShowId, bool isWatchingVideo);          // chooses it, and owns it from then on
    void addOwnedSelectShowId(int selectShowId, bool isWatchingVideo);  // the caller also calls notifyDataChange
    // For a look that is being paid: saved with the payment, but announced only when it is chosen.
    void addPaidSelectShowId(int selectShowId);
    void addFreeSelectShowIds(bool needNotifyDataChange);
    void DebugRemoveOwnedSelectShowId();  // those that videos earn

    // ---- what its view shows ----
    bool visible() const;
    bool iconShowing() const { return unlocked() || (decorated() && selectShowIdInvalid()); }  // it waits for him
    bool iconVisible() const;
    int NewFurnitureIndex() const { return m_newFurIndex; }
    bool HasNewFurniture() const { return m_newFurIndex != -1; }
    void addNewFurnitureIndex(int index);
    void clearNewFurnitureIndex() { addNewFurnitureIndex(-1); }

    // ---- looks that a video and a wait earn; since when on the stable local clock, -1: not started ----
    const Dict<int, StableTime>& CountDownGetIdsDic() const { return m_countDownGetIds; }
    bool HasCountDownGetFurniture() const;
    StableTime GetCountDownTimeForId(int selectShowId) const;
    void addCountDownGetIds(bool needNotifyDataChange, StableTime time);  // for all of them
    void addCountDownGetIds(int selectShowId, StableTime time);
    void UpdateCountDownGetIds(int selectShowId, StableTime time);
    void FixCountDownTime();
    bool HasCountDownFinishFurniture() const { return !m_CountDownFinishIndexIds.empty(); }
    void addCountDownFinishFurniture(int index);
    void RemoveCountDownFinishIndexId(int index);
    void clearCountDownFinishIndexIds();

    // ---- looks of wheels and palaces ----
    Ptr<VWheelData> GetWheelData(int selectShowId);  // none when no wheel has it
    void AddWheelData(int selectShowId, const Json& wheelDataJson);
    bool IsPalaceClaimedReward(int showId) const { return m_PalaceClaimedRewardShowIds.Contains(showId); }
    void AddPalaceClaimedRewardFurId(int showId);

    // ---- on their way up to the player ----
    void notifyDataChange() const;
    void notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> group) const;
    void notifyObtainFurnitureGroup() const;
    void notifyObtainFurniture(int furnitureId, bool isWatchingVideo) const;
    void notifyCurRoomBeautyChanged();

private:
    Ref<VOwnedHousesData> houses() const;
    void followMovedLook();
    void becomeDecorated();
    bool acquire(int selectShowId);            // false when it is his already, or cannot be had
    bool isAvailable(int selectShowId) const;  // AvailableLooks.cpp
    bool isReplaced(int selectShowId) const;
    int storedId(int selectShowId) const;
    bool ownsFurnitureOf(int selectShowId) const;
    void announce(int selectShowId, bool isWatchingVideo) const;
    void changeMusic();
    void withdrawAnnouncement(int index) const;

    int m_furnitureGroupId;
    State m_state = State::locked;
    int m_selectShowId = INVALID_SELECT_SHOW_ID;
    Set<int> m_ownedSelectShowIds;
    Dict<int, StableTime> m_countDownGetIds;
    Dict<int, VWheelData> m_wheelDatas;
    int m_newFurIndex = -1;
    List<int> m_CountDownFinishIndexIds;
    List<int> m_PalaceClaimedRewardShowIds;

    // Not saved.
    Ref<VRoomData> m_roomData;
    int m_previousSelectShowId = INVALID_SELECT_SHOW_ID;
    List<int> m_paidSelectShowIds;  // of which nobody has heard yet
};
