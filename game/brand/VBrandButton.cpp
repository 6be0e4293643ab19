#include "game/brand/VBrandButton.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/events/Ask.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VBrandButton, "VBrandButton");
TYPE_NAME(VBrandNoticeButton, "VBrandNoticeButton");
static const HomeButton brandButtons[] = {
    {"Button-Brand", HomeColumn::RightBottom, 20, [] { return VGameRuntime::GameConfig()->BrandUnlockLevel; }},
    {"Button-Brand-Preview", HomeColumn::RightBottom, 30, [] { return VGameRuntime::GameConfig()->BrandShowLevel; }},
};

static std::string giftForJoining() { return "+" + std::to_string(VGameRuntime::GameConfig()->BrandFirstJionGift); }

// ---- the bundle ----

void VBrandButtonBase::Start() {
    Listen(VResourceManagerEx::ResourceUpdateChange,
           [this](Shared<VUpdateTask> task, std::string) { ResourceCallback(task); });
    CheckState();
}

void VBrandButtonBase::CheckState() {
    const bool isThere = VBrandHelper::IsResourceDownloaded();
    ProgressNode->SetActive(!isThere);
    if (isThere) Send(BrandEvents::LoadBrandResAndDo::Create({}));  // ahead of the tap
}

void VBrandButtonBase::ResourceCallback(const Shared<VUpdateTask>& task) {
    if (!task->UserData || task->UserData->AssetBundleName.FullName() != VBrandHelper::Bundle) return;
    if (task->Status == VTaskStatus::Done) return CheckState();
    const bool isOnItsWay = task->Status == VTaskStatus::Start || task->Status == VTaskStatus::Doing;
    ProgressBar->fill = isOnItsWay ? task->Progress : 0;
}

void VBrandButtonBase::OnClick() {
    if (!Ask<GameEvents::CheckNetworkAccessibleState>()) return;
    if (!VBrandHelper::IsResourceDownloaded()) {
        auto isDownloaded = [] { return VBrandHelper::IsResourceDownloaded(); };
        return Send(GameEvents::ShowDownloadingDetail::Create(isDownloaded, loose([button = Ref(this)] {
            if (button) button->OnClick();
        })));
    }
    Send(BrandEvents::LoadBrandResAndDo::Create(loose([button = Ref(this)](bool isReady) {
        if (isReady && button) button->Open();
    })));
}

// ---- the button into the clubs ----

void VBrandButton::CheckState() {
    VBrandButtonBase::CheckState();
    const bool hasNoClub = VBrandHelper::IsResourceDownloaded() && !VBrandHelper::IsInBrand();
    const int unread = VBrandHelper::unreadMsgCount();
    TxtUnreadCount->text = GameUtils::FormatNumberWithPlus(unread);
    GoUnRead->SetActive(VBrandHelper::IsResourceDownloaded() && VBrandHelper::IsInBrand() && unread > 0);
    GoRedPoint->SetActive(hasNoClub && VBrandHelper::IsGiftTaken());
    GoFirstJoinGift->SetActive(hasNoClub && !VBrandHelper::IsGiftTaken());
    JoinRewardLabel->text = giftForJoining();
}

// ---- the button to their preview ----

void VBrandNoticeButton::CheckState() {
    const bool isDue = VBrandHelper::IsBrandShown() && !VBrandHelper::IsBrandUnlock();
    object->SetActive(isDue);
    if (!isDue) return;
    VBrandButtonBase::CheckState();
    RewardNode->SetActive(VBrandHelper::IsResourceDownloaded());
    JoinRewardLabel->text = giftForJoining();
}
