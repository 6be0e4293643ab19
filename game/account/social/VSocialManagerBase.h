// What the three kinds of sign-in have in common. Each also tells with a static IsLoggedIn whether it is present.
#pragma once
#include "game/account/UserInfo.h"
#include "game/runtime/Singleton.h"

class VSocialManagerBase : public Component {
public:
    using ActionResult = VSocial::ActionResult;
    virtual void LogOut() = 0;

    // Whether a binding of this kind is under way. It begins when a code is asked for, or with the sign-in.
    bool Binding() const { return _isBinding; }
    void BeginBinding() { _isBinding = true; }
    void EndBinding() { _isBinding = false; }

private:
    bool _isBinding = false;
};
