// Tells why the next room of a festival is locked, or how long still.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainFestivalRoomNextDialog : public VGameDialogBase {
public:
    void Init(const std::string& description, const std::string& title = {}, const std::string& button = {});
    void InitForUnlockCountdown(Row<VTableRoom::Entry> room);
    CLICK(OnGoto);

private:
    void showCountdown();

    NODE(Text, txtDesc, txtTitle, txtButton);
    Row<VTableRoom::Entry> _entry;
};
