// What the three kinds of sign-in have in common. Each also tells with a static IsLoggedIn whether it is present.
#pragma once
#include "game/account/UserInfo.h"
#include "game/runtime/Singleton.h"

class VSocialManagerBase : public Component {
public:
    using ActionResult = VSocial::ActionResult;
    virtual void LogOut() = 0;
    bool Binding = false;  // one of its kind is under way
};
