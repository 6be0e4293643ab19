// Takes the code of who has invited the player.
#pragma once
#include "engine/ui/InputField.h"
#include "game/ui/VGameDialogBase.h"

class VMainInviteBindDialog : public VGameDialogBase {
public:
    static constexpr int MAX_LENGTH = 15;
    CLICK(OnSubmit);

private:
    void Start() override;
    void OnAnswer(const std::string& code, bool success);
    static void Thank(const std::string& code);

    NODE(Text, codePageDesc);
    NODE(InputField, inputField);
    bool clicking = false;  // a code waits for its answer
};
