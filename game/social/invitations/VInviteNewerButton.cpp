// The invitations' button on the home screen.
#include "game/activities/buttons/VEventButton.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"

using Helper = VInviteNewerHelper;

class VInviteNewerButton : public VEventButton {
    CLICK(OnClickButton);
    ON(GameEvents::UpdateInivtedCount) { UpdateUI(); }
    ON(GameEvents::UpdateNewInviteReward) { UpdateUI(); }
    void Start() override;
    std::string ActivityTag() const override { return Helper::activityTag; }
    bool ShouldShowButton() const override { return Helper::IsOpen(); }
    void UpdateOtherUI() override { newPoint->SetActive(Helper::HasAnyReward()); }

    NODE(SceneObject, newPoint);
};
TYPE_NAME(VInviteNewerButton, "VInviteNewerButton");
static const HomeButton inviteNewerButton("Button-invite", HomeColumn::Right, 200, Helper::activityTag);

void VInviteNewerButton::Start() {
    VEventButton::Start();
    Listen<InviteNewerProp::State>([this](auto&) { UpdateUI(); });
}

void VInviteNewerButton::OnClickButton() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_FRIEND_INVITE_NO_INTERNET");
    if (!Helper::IsOpen()) return;
    Helper::InviteNewerData()->QuestData.EventDayFirstEnterHome = false;
    Helper::ShowInviteNewerDialog("common");
}
