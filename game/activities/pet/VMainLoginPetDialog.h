// The pet comes: it is announced, explained, and then it is there.
#pragma once
#include "game/ui/VGameDialogBase.h"

// Tells how long it is until the pet comes.
class VLoginPetWaitingDialog : public VGameDialogBase {
protected:
    virtual void ShowTime(const std::string& left) = 0;
    void Enabled() override;

private:
    bool UpdateCountdown();  // true: it has come
};

class VMainLoginPetPreDialog : public VLoginPetWaitingDialog {
public:
    static void ShowForHisTap();
    CLICK(OnHelp);
    void OnClose() override;

private:
    void Start() override;
    void ShowTime(const std::string& left) override;

    OPTIONAL_NODE(Text, m_Counting);
    bool PlayerShow = false;  // he has tapped for it
};

class VMainLoginPetHelpDialog : public VLoginPetWaitingDialog {
public:
    CLICK(OnContinue) { CloseDialog(); }

private:
    void ShowTime(const std::string& left) override;

    NODE(Text, m_TipText);
};

// The pet is the player's as soon as he sees this dialog.
class VMainLoginPetDialog : public VGameDialogBase {
public:
    void OnAppearFinished() override;
    CLICK(ClaimPet);

private:
    void Start() override;

    bool _claimed = false;
};
