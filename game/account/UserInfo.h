// Who the player is at the service that he signed in with. NOT THERE YET: all but these.
#pragma once
#include <string>

namespace VSocial {
class UserInfo {
public:
    std::string id, originalName;
};
}  // namespace VSocial
