// Asks the server about a gift code. The home logic grants what it gives, and records it.
#pragma once
#include "engine/ui/InputField.h"
#include "game/ui/VGameDialogBase.h"

class VMainGiftCodeDialog : public VGameDialogBase {
public:
    static constexpr int MAX_LENGTH = 10;
    CLICK(OnClickRedeem);

private:
    void Wake() override;
    void OnValueChanged(const std::string& text);

    NODE(InputField, codeInputField);
    NODE(SceneObject, channelBg, defualtBg);
};
