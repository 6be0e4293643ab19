// While a festival runs, up to two pieces of furniture a day bring a present for who buys them in the normal way.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VFestivalGiftData : public SaveRecord<VFestivalGiftData, PlainOfPlayer> {
public:
    struct GiftInfo : PlainRecord<GiftInfo> {
        SAVED(int, roomId) = 0;
        SAVED(bool, isFurniture) = false;  // one look, else the whole group
        SAVED(int, furnitureGroupId) = 0;
        SAVED(int, selectshowIndex) = 0;  // from 0; of a group 0
        SAVED(bool, got) = false;
        SAVED(ServerTime, refreshTime);  // when it was chosen
        bool IsIn(int room, int groupId) const { return roomId == room && furnitureGroupId == groupId; }
        bool IsOf(int groupId, bool ofLook, int index) const {
            return furnitureGroupId == groupId && isFurniture == ofLook && selectshowIndex == index;
        }
    };
    using SaveRecord::SaveRecord;

    // ---- those of today; they show only while they are opened ----
    bool opend() const { return _isOpened; }
    void SetOpend(bool isOpened) { _isOpened = isOpened; }
    int Id() const { return id; }  // the day, as 20260310
    const List<GiftInfo>& GiftList() const { return giftList; }
    bool IsGiftHouse(Row<VTableHouse::Entry> house) const;
    bool IsGiftRoom(int roomId) const;
    bool IsGiftFurnitureGroup(int roomId, int groupId) const;
    bool IsGiftFurnitureGroupRegardlessGot(int roomId, int groupId) const;
    bool IsGiftFurniture(int roomId, int groupId, int selectShowIndex) const;
    bool IsGiftAllGot() const;                                // also without any
    bool TakeGift(int groupId, bool isFurniture, int index);  // false: there is none, or he has had it
    void Refresh(int festivalGiftId, List<GiftInfo> gifts);

    // ---- what was given lately does not come again soon ----
    bool IsInHistory(int groupId, bool isFurniture, int selectshowIndex) const;
    const List<GiftInfo>& History() const { return history; }
    void CheckClearHistory();

private:
    SAVED_AS("_id", int, id) = 0;
    SAVED_AS("_giftList", List<GiftInfo>, giftList);
    SAVED_AS("_history", List<GiftInfo>, history);
    NOT_SAVED(bool, _isOpened) = false;
};
