#include "game/brand/members/VBrandData.h"

#include "game/runtime/Clocks.h"

bool VBrandData::IsOwner() const { return Lower(Role()) == "leader"; }

void VBrandData::SaveBrandInfo(const std::string& guildId, const std::optional<std::string>& role) {
    if (guildId == _guildId && role == _role) return;
    if (guildId != _guildId) EnterChatSeqId = 0;
    _guildId = guildId;
    _role = role;
    NotifyDataChange();
}

void VBrandData::QuitBrand() { SaveBrandInfo("", std::nullopt); }

void VBrandData::SetOwesFounding(bool owes) {
    if (std::exchange(_owesFounding, owes) != owes) NotifyDataChange();
}

void VBrandData::TakeFirstJoinGift() {
    _isGiftTaken = true;
    NotifyDataChange();
}

void VBrandData::TriggerBrandUnlock() {
    _isBrandUnlockTriggered = true;
    NotifyDataChange();
}

void VBrandData::RequestForHelp(int64_t supportId) {
    _lastRequestId = supportId;
    _lastRequestTime = PhoneTime::Now();
    NotifyDataChange();
}
