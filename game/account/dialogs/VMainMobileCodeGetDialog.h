// Signs in with a mobile number: the player asks for a code, and types it in.
#pragma once
#include "engine/ui/InputField.h"
#include "game/runtime/Clocks.h"
#include "game/ui/VGameDialogBase.h"

class VMainMobileCodeGetDialog : public VGameDialogBase {
public:
    static constexpr const char *KeyLastGetCodeTime = "last_get_code_time",
                                *KeyLastUsedPhoneNumber = "last_used_phone_number";
    static constexpr int CodeLength = 4, PhoneNumberLength = 11;
    static constexpr int SendCodeInterval = 30;  // seconds

    CLICK(OnClickClose) { CloseDialog(); }
    CLICK(OnClickGetCode);
    CLICK(OnClickLogin);
    NODE(InputField, compInputPhone, compInputCode);

private:
    void Start() override;
    ON(GameEvents::SocialConfirmLogInSMS, e);
    void OnCodeRequested(bool isSent);
    void UpdateCountdown();

    NODE(Button, btnGetCode);
    NODE(Text, txtButtonText, txtDescription);
    StableTime _lastGetCodeTime;
    std::string _phone;  // that the code was asked for
};
