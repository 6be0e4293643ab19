// NOT THERE YET: no button is displayed.
#pragma once
#include <string>

class VMainDialogButtonHelper {
public:
    static bool IsButtonDisplayed(const std::string& /*name*/) { return false; }
};
