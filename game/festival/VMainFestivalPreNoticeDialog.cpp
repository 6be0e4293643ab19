// Tells of a festival that is about to begin.
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VFestivalImage.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainFestivalPreNoticeDialog : public VGameDialogBase {
public:
    void OnClose() override;
    CLICK(OnClickRoomActivity) { describe("Main_Festival_Pre_Notice_Room_Dialog"); }
    CLICK(OnClickSaleActivity) { describe("Main_Festival_Pre_Notice_Package_Dialog"); }
    CLICK(OnClickGiftActivity) { describe("Main_Festival_Pre_Notice_Festival_Gift_Dialog"); }
    CLICK(OnClickShopActivity) { describe("Main_Festival_Pre_Notice_Sale_Pck_Extra_Gift_Dialog"); }
    CLICK(OnClickAlbumActivity) { describe("Main_Festival_Pre_Notice_Album_Dialog"); }
    CLICK(OnClickConstantWinActivity) { describe("Main_Festival_Pre_Notice_Successive_Dialog"); }
    CLICK(OnClickTournamentActivity) { describe("Main_Festival_Pre_Notice_Competition_Dialog"); }
    CLICK(OnClickWheelActivity) { describe("Main_Festival_Pre_Notice_Spin_Dialog"); }

private:
    ON(GameEvents::FestivalStart, e) {
        if (e.festivalId == _festivalId) OnClose();
    }
    void Start() override;
    void UpdateCountdown();
    void describe(const char* dialog) const {
        VUIManager::PushDialogIfNotExist<VGameDialogBase>(dialog, {.bundleName = _festivalId});
    }

    NODE(Text, TextCountdown, TextDescription);
    std::string _festivalId;
};
TYPE_NAME(VMainFestivalPreNoticeDialog, "VMainFestivalPreNoticeDialog");

void VMainFestivalPreNoticeDialog::Start() {
    _festivalId = VFestivalHelper::FestivalArtResId();
    auto festival = HouseQueries::GetFestivalByFestivalId(_festivalId);
    if (!festival) return;
    VLocalizeLabel::SetText(TextDescription, festival->PreNoticeDesc);
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
}

void VMainFestivalPreNoticeDialog::UpdateCountdown() {
    const int seconds = ToInt(VFestivalHelper::GetFestivalStartCountDown(_festivalId));
    TextCountdown->text = GameUtils::DurationToHMSOrDayUnified(seconds);
}

void VMainFestivalPreNoticeDialog::OnClose() {
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::FestivalNotice, {}));
    VGameDialogBase::OnClose();
}

// Describes one of the things that a festival brings, under a picture of that festival's own.
class VMainFestivalPreNoticeDescDialog : public VGameDialogBase {
public:
    // Nobody calls this yet: each template has its text.
    void SetDescription(const std::string& textId) { VLocalizeLabel::SetText(TextDescription, textId); }

private:
    // The festival has not begun, so its picture does not show by itself.
    void Start() override {
        if (ImageHeader && !ImageHeader->object->ActiveItself()) ImageHeader->ForceSetFestivalImage();
    }
    NODE(Text, TextDescription);
    OPTIONAL_NODE(VFestivalImage, ImageHeader);
};
TYPE_NAME(VMainFestivalPreNoticeDescDialog, "VMainFestivalPreNoticeDescDialog");

// One of the things that the dialog lists. Its template says what it shows and whom it calls. Nobody calls the
// functions yet: they are for a list that code fills.
class VMainFestivalPreNoticeActivity : public VComponentBase {
public:
    void SetActivityImage(const std::string& path) {
        ImageActivity->sprite = VResourceManager::CreateSync<Sprite>(path);
    }
    void SetActivityName(const std::string& textId) { VLocalizeLabel::SetText(TextActivity, textId); }
    void SetClickCallback(Callback<> clicked) { ButtonActivity->onClick += std::move(clicked); }

private:
    NODE(Image, ImageActivity);
    NODE(Button, ButtonActivity);
    NODE(Text, TextActivity);
};
TYPE_NAME(VMainFestivalPreNoticeActivity, "VMainFestivalPreNoticeActivity");
