// Asks for name and identity number, and does not wait for the service. Only a bundle or a tester opens it.
#pragma once
#include "engine/ui/InputField.h"
#include "game/ui/VGameDialogBase.h"

class VMainRealNameDialog : public VGameDialogBase {
public:
    void Init(const std::string& slot);
    CLICK(OnClickCheckRealName);
    CLICK(OnCloseRealName);
    NODE(InputField, nameInputField, cardInputField);

private:
    void Start() override;
    std::string _slot;
};
