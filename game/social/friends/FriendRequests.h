// What a player asks for with a tap, and what he and the analytics hear of it.
#pragma once
#include "game/network/NetworkTypes.h"
#include "game/social/SocialMessages.h"
#include "game/social/friends/VSocialFriendInfo.h"

namespace FriendRequests {
// An answer is told by its code; without one it was the network.
struct Tips {
    const char* done = "";     // empty: none
    const char* already = "";  // sent today
};
using Done = Callback<>;
void SendTo(const Shared<VSocialFriendInfo>& info, VFriendNotifyType type, const Tips& tips, Done done = {},
            const std::string& idempotentKey = {}, const Shared<VJson::FriendNotifyExtInfo>& extra = {});
void Apply(const std::string& uid, const std::string& slot, Done done = {});  // to become friends
void Search(const std::string& uid, Done done);                               // finds who has that id, and asks him
void Handle(const Shared<VSocialFriendInfo>& notify, VFriendHandleOp op, Done done = {});

void GiveEnergy(const Shared<VSocialFriendInfo>& info, Done done = {});
void AskForEnergy(const Shared<VSocialFriendInfo>& info, Done done = {});
void Like(const Shared<VSocialFriendInfo>& info, Done done = {});
void VisitPet(const Shared<VSocialFriendInfo>& info);
void InviteToBrand(const Shared<VSocialFriendInfo>& info);  // into the player's own
// Its card, where he may join it. An invitation into one that is gone, or his already, has no use.
void OpenBrand(const std::string& guildId, Done useless = {});
std::string DayForAnalytics();
std::string ResultForAnalytics(ServerErrCode code, const char* success);  // of becoming friends; empty: none
void TellOfEnergy(const Shared<VSocialFriendInfo>& notify, const std::string& what, int afterNum);  // the analytics

int CountOf(ServerErrCode code, const Dict<std::string, ServerErrCode>& codes);  // in the answers to many
}  // namespace FriendRequests
