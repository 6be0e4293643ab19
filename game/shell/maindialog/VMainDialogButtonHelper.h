#pragma once
#include <string>

class VMainDialogButtonHelper {
public:
    static bool IsButtonDisplayed(const std::string& name);  // in the right column itself, not folded away
};
