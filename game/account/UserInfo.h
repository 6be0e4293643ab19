// Who the player is at the services that he has signed in with.
#pragma once
#include <string>

namespace VSocial {
enum class ActionResult { Success, Fail, Cancel };  // how a request to such a service ended

struct UserInfo {
    std::string id{}, originalName{}, email{};
    std::string mobile{};
    std::string appleUid{}, appleToken{};
    std::string channelUid{}, channelToken{};
    std::string sessionToken{};  // of the game's account

    std::string name() const { return GetLimitedLengthName(15); }  // as it is shown
    std::string GetLimitedLengthName(int len) const;
};
}  // namespace VSocial
