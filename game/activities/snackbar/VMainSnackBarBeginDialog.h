// Tells once a day that the snack bar is open.
#pragma once
#include "game/activities/VEventNoticeDialog.h"

class VMainSnackBarBeginDialog : public VEventNoticeDialog {
public:
    void InitForFTE(const std::string& storyId) override;
    CLICK(OnOpen);

private:
    std::string ActivityTag() const override;
    void Start() override;

    NODE(Text, TxtDesc);
};
