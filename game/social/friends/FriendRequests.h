// What a player asks for with a tap, and what he and the analytics hear of it.
#pragma once
#include "game/network/NetworkTypes.h"
#include "game/social/SocialMessages.h"
#include "game/social/friends/VSocialFriendInfo.h"

namespace FriendRequests {
// What the player reads when the server has answered.
struct Tips {
    const char* done = "";     // empty: no tip
    const char* already = "";  // he has sent the same today
};
using Done = Callback<>;
// The server knows by the key what is sent again; without one, by the day.
void SendTo(const Shared<VSocialFriendInfo>& info, VFriendNotifyType type, const Tips& tips, Done done = {},
            const std::string& idempotentKey = {}, const Shared<VJson::FriendNotifyExtInfo>& extra = {});
void Apply(const std::string& uid, const std::string& slot, Done done = {});  // to become friends
void Search(const std::string& uid, Done done);                               // finds who has that id, and asks him
void Handle(const Shared<VSocialFriendInfo>& notify, VFriendHandleOp op, Done done = {});

void GiveEnergy(const Shared<VSocialFriendInfo>& info, Done done = {});
void AskForEnergy(const Shared<VSocialFriendInfo>& info, Done done = {});
void Like(const Shared<VSocialFriendInfo>& info, Done done = {});
void VisitPet(const Shared<VSocialFriendInfo>& info);
void InviteToBrand(const Shared<VSocialFriendInfo>& info);  // into the player's own club
// Opens the club's card, where he may join. Calls `useless` when the club is gone, or he is in it already.
void OpenBrand(const std::string& guildId, Done useless = {});
std::string DayForAnalytics();
std::string ResultForAnalytics(ServerErrCode code, const char* success);  // of a friend request; empty: not reported
// To analytics, with the day on which the notification came.
void TellOfEnergy(const Shared<VSocialFriendInfo>& notify, const std::string& what, int afterNum);

int CountOf(ServerErrCode code, const Dict<std::string, ServerErrCode>& codes);  // how often it is there
}  // namespace FriendRequests
