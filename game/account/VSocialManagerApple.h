// Signs in with an Apple account. NOT THERE YET: Android devices have none.
#pragma once

class VSocialManagerApple {
public:
    static bool IsSupport() { return false; }
};
