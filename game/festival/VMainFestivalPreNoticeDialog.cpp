// Tells of a festival that is about to begin.
#include "game/festival/VFestivalHelper.h"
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
    static void describe(const char* dialog) { VUIManager::PushDialogIfNotExist<VGameDialogBase>(dialog); }

    NODE(Text, TextCountdown, TextDescription);
    std::string _festivalId;
};
TYPE_NAME(VMainFestivalPreNoticeDialog, "Main_Festival_Pre_Notice_Dialog");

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
