#include "game/account/UserInfo.h"

#include "game/account/social/VSocialLogicBase.h"

std::string VSocial::UserInfo::GetLimitedLengthName(int len) const {
    return VSocialLogicBase::GetNameDescription(originalName, len);
}
