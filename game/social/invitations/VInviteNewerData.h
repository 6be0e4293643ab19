// Invitations. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VInviteNewerData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    std::string InviteNewerCode;
    List<std::string> InvitedUserIds, useFailCodes;
    bool OldPlayer = false;
    const List<std::string>& GetUseFailCodes() const { return useFailCodes; }
    void RemoveUseFailCode(const std::string& code) { useFailCodes.Remove(code); }
};
