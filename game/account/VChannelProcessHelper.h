// What a channel asks for at the login. NOT THERE YET: nothing.
#pragma once

class VChannelProcessHelper {
public:
    static bool IsHideMobileLogin() { return false; }
};
