// What opens by itself: the festival's dialog, the news that its currency is enough, and its pass.
#include "game/festival/EnoughCurrency.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VFestivalLogic.h"
#include "game/festival/VMainFestivalCurrencyCompleteDialog.h"
#include "game/festival/packs/FestivalOffers.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/PopFlow.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

using Dialog = Ref<VGameDialogBase>;
using Festival = VFestivalHelper::Festival;

// The queue does not hear a late answer. So what has to be loaded first is a flow, for which it waits.
static Dialog whenLoaded(Function<Dialog(bool isLoaded)> open) {
    if (VFestivalHelper::IsResourceLoaded()) return open(true);
    return PopFlow(loose([open](Callback<> next) {
        Send(GameEvents::LoadFesivalResAndDo::Create(loose([open, next](bool isLoaded) {
            if (Dialog dialog = open(isLoaded))
                dialog->ClosedEvent += next;
            else
                next();
        })));
    }));
}

// ---- the festival's own dialog ----
static bool isDetailDue(Festival festival) {
    const int shownOn = Preferences.GetInt(VFestivalHelper::GetStoryTriggerKey(festival->PlatformId));
    if (festival->ShowLevel > 0) return shownOn == 0 && VUserData::Current()->GetLevel() >= festival->ShowLevel;
    return shownOn != GameDate::Now().DayOfYear();
}

static Dialog offerDetail() {
    if (!VFestivalHelper::FestivalActive()) return nullptr;
    auto festival = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    if (!isDetailDue(festival) || festival->FestivalUi.empty()) return nullptr;
    return whenLoaded(
        [festival](bool isLoaded) { return isLoaded ? VFestivalHelper::ShowFestivalUi(festival) : nullptr; });
}

// ---- its currency is enough ----
// In words, while the festival's own dialog is still downloaded.
static Dialog tellCurrencyIsEnough(Festival festival, VCurrencyEnoughState scope) {
    if (!VTableManager::GetItemByID(festival->CurrencyId)) return nullptr;
    const std::string id = festival->PlatformId;
    auto answered = [id](int button) {
        if (button == 0) GoToFestivalHouse(id);
    };
    auto dialog = VCommonMessageDialog::Show(false, true, loose(answered), true);
    VLocalizeLabel::SetText(dialog->titleLabel, "TID_CODE_FESTIVAL_CURRENCY_COMPLETE_TITLE");
    VLocalizeLabel::SetText(dialog->buttonOneLabel, "TID_CODE_GO");
    EnoughCurrency::Tell(dialog->messageLabel, id, scope);
    return dialog;
}

static Dialog offerCurrencyComplete() {
    const std::string id = VFestivalHelper::FestivalM3RelatedId();
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    if (!festival || VFestivalHelper::CheckFilterCompleteFestivalId(id)) return nullptr;
    const auto [scope, knowsThatItIsEnough] = VFestivalHelper::GetCurrencyEnough(id);
    if (knowsThatItIsEnough || scope == VCurrencyEnoughState::None) return nullptr;
    if (!VFestivalHelper::HoldsEnough(id, scope)) {
        VUserData::Current()->festivalData->ForgetCurrencyEnough(id);  // he is told again
        return nullptr;
    }
    return whenLoaded([festival, scope = scope](bool isLoaded) -> Dialog {
        if (!isLoaded) return tellCurrencyIsEnough(festival, scope);
        auto dialog =
            VUIManager::PushDialog<VMainFestivalCurrencyCompleteDialog>("Main_Festival_Currency_Complete_Dialog");
        if (dialog) dialog->Init(festival->PlatformId, scope);
        return dialog;
    });
}

// ---- its pass ----
static Dialog offerOvertime(VPopCondition occasion) {
    const int today = VTimeUtils::TimeToDateInt(LocalDate::Now());
    if (Preferences.GetInt(VFestivalHelper::KEY_PASS_SHOWN_ON) == today) return nullptr;
    if (!VFestivalHelper::HasFestivalRoomEntered(VFestivalHelper::LatestFestivalId()) ||
        !VFestivalHelper::ShouldDisplayOvertimeSalePack(true))
        return nullptr;
    Dialog dialog = VFestivalHelper::ShowFestivalOvertimePack(false, NameOf(occasion));
    Preferences.SetInt(VFestivalHelper::KEY_PASS_SHOWN_ON, today);  // also when its bundle is missing
    Preferences.Save();
    return dialog;
}

void VFestivalLogic::offerPopUps() {
    OfferFestivalDialog(this, VPopEvent::festival_detail, [](VPopCondition) { return offerDetail(); });
    OfferFestivalDialog(this, VPopEvent::festival_currency_complete,
                        [](VPopCondition) { return offerCurrencyComplete(); });
    OfferFestivalDialog(this, VPopEvent::overtime_festival, offerOvertime);
}
