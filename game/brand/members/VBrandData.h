// The club that the player is in, as the server said it last.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VBrandData : public SaveRecord<VBrandData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    const std::string& GuildId() const { return _guildId; }  // empty: in none
    std::string Role() const { return _role.value_or(""); }
    bool IsInBrand() const { return !_guildId.empty(); }
    bool IsOwner() const;
    void SaveBrandInfo(const std::string& guildId, const std::optional<std::string>& role);
    void QuitBrand();

    // ---- gems for a club that he founds: owed from the moment he asks for it, since the answer may get lost ----
    bool OwesFounding() const { return _owesFounding; }
    void SetOwesFounding(bool owes);

    // ---- once in a player's life ----
    bool IsGiftTaken() const { return _isGiftTaken; }  // for joining his first one
    void TakeFirstJoinGift();
    bool IsBrandUnlockTriggered() const { return _isBrandUnlockTriggered; }
    void TriggerBrandUnlock();

    // ---- energy that he asks the others for ----
    PhoneTime LastRequestTime() const { return _lastRequestTime; }
    int64_t LastRequestSupportId() const { return _lastRequestId; }  // 0: none
    void RequestForHelp(int64_t supportId);

private:
    SAVED(std::string, _guildId);
    SAVED(std::optional<std::string>, _role);
    SAVED(bool, _isGiftTaken) = false;

public:
    // The newest message when he first read the chat: what the server told before does not concern him.
    SAVED_AS("_enterChatSeqId", Tracked<int64_t>, EnterChatSeqId) { _userData };

private:
    SAVED(bool, _isBrandUnlockTriggered) = false;
    SAVED(PhoneTime, _lastRequestTime);

public:
    SAVED_AS("_todayAcceptHelpCount", Tracked<int>, TodayAcceptHelpCount) { _userData };

private:
    SAVED(int64_t, _lastRequestId) = 0;
    SAVED(bool, _owesFounding) = false;
};
