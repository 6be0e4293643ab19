// Announces an elite tournament. Its ranking follows.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEliteTournamentOpenDialog : public VGameDialogBase {
public:
    static constexpr const char* TEMPLATE = "Main_All_Pass_Elite_Tournament_Open_Dialog";
    void OnClose() override;

private:
    void Start() override;
    NODE(Text, TxtTitle);
};
