// All levels of a chapter are won. The map says what comes next.
#pragma once
#include "engine/ui/Text.h"
#include "game/ui/VGameDialogBase.h"

namespace Palace {
class MainPalaceChapterEndDialog : public VGameDialogBase {
public:
    void Init(const std::string& title, const std::string& desc, const std::string& button, Callback<> onClick);
    CLICK(OnGo) { _onClick(); }

private:
    NODE(Text, txtTitle, txtDesc, txtButton);
    Callback<> _onClick;
};
}  // namespace Palace
