// What the three kinds of sign-in have in common. Each also tells with a static IsLoggedIn whether it is present.
#pragma once
#include "game/account/UserInfo.h"
#include "game/runtime/Singleton.h"

class VSocialManagerBase : public Component {
public:
    using ActionResult = VSocial::ActionResult;
    virtual void LogOut() = 0;

    // One of its kind is under way, from the code or the sign-in that it begins with.
    bool Binding() const { return _isBinding; }
    void BeginBinding() { _isBinding = true; }
    void EndBinding() { _isBinding = false; }

private:
    bool _isBinding = false;
};
