#include "game/brand/contest/VBrandTourLogic.h"

#include "game/activities/pass/PassGift.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VBrandTourLogic, 880);

using Helper = VBrandTourHelper;

// ---- the framework of timed events ----

std::string VBrandTourLogic::ActivityTag() const { return Helper::ActivityTag; }
bool VBrandTourLogic::IsEventRunning() const { return Helper::IsEventOpen(); }
Ptr<VBrandTourData> VBrandTourLogic::EventData() const { return Helper::EventData(); }

void VBrandTourLogic::Init() {
    OfferPopDialog(this, VPopEvent::brand_pk_start, [this]() -> Ref<VGameDialogBase> {
        const bool isDue = Helper::IsEventOpen() && !EventData()->HasPopupBeginDialog();
        return isDue && Helper::IsResourceReady(Helper::GetBundleName()) ? OpenBeginDialog() : nullptr;
    });
    OfferPopDialog(this, VPopEvent::brand_pk_end, [this]() -> Ref<VGameDialogBase> {
        const bool isDue = Helper::IsEventSettling() && Helper::IsResourceReady(Helper::GetBundleName());
        return isDue ? OpenEndDialog() : nullptr;
    });
    Repeat(1, [this] { UpdateStatus(); });
}

bool VBrandTourLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    return VBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) || Helper::IsEventSettling() ||
           !VBrandHelper::IsBrandUnlock();
}

// An announcement would end the settlement unpaid.
bool VBrandTourLogic::CheckBlockNoticeEvent(VActivityState) { return Helper::IsEventSettling(); }

bool VBrandTourLogic::Close() {
    if (!VBaseEventLogic::Close()) return false;
    EventData()->StartSettlement(EventData()->CloseUniqueId());
    return true;
}

List<std::string> VBrandTourLogic::GetEventManuallyBundleNames() {
    if (!Helper::IsEventSettling()) return {};
    return {Helper::GetBundleName()};
}

// Points are brought again when he won them without the server, or when the answer with the list was lost.
void VBrandTourLogic::RefreshEventStateAfterHandle() {
    const bool isListed = _arePointsSent && !EventData()->RankPeriod().empty();
    if (!isListed && Helper::IsEventPlayable() && EventData()->Score() > 0) BringPoints();
}

// Nobody pays what the server has forgotten, nor somebody without a club.
void VBrandTourLogic::UpdateStatus() {
    if (EventData()->SettlementId() > 0 && (Helper::IsEventExpired() || !VBrandHelper::IsInBrand())) Settle();
}

void VBrandTourLogic::On(GameEvents::LoginFinished&) {
    RequestBrandTourInfo(loose([](bool, const BrandList&) { Send<VBrandTourEvent::NotifySelfBrandRank>(); }));
}

void VBrandTourLogic::On(GameEvents::UserDataLoaded&) {
    ForgetLists();
    _arePointsSent = false;
}

// ---- the player changes clubs ----

void VBrandTourLogic::On(BrandEvents::ClubChanged& e) {
    if (e.isInOne) {
        OnJoinBrand();
    } else {
        ForgetLists();
        EventData()->SetSelfBrandRank(-1);
        EventData()->IsSendBeginBi = false;
    }
    Send<VBrandTourEvent::NotifySelfBrandRank>();
}

static void reportPoints(int points, const std::string& uid) {
    const VBrandTourData& record = *Helper::EventData();
    Send(BiEvents::VGB_GuildPoint::Create(std::to_string(record.EventId()), std::to_string(record.UniqueId()), uid,
                                          points, record.Score()));
}

void VBrandTourLogic::OnJoinBrand() {
    PassGift::SendWhatIsOwed();  // he may have bought the battle pass while he had no club
    ForgetLists();
    // Until the calendar is known the contest counts as closed, so its period is asked: the points are lost all the
    // same.
    if (EventData()->UniqueId() > 0 && !EventData()->IsRealClose()) {
        const int lost = EventData()->Score();
        EventData()->ClearScore();
        reportPoints(-lost, "");
    }
    if (EventData()->SettlementId() > 0) Settle();  // the place of this club is not that of his last one
    EventData()->ClearLastRankData();
    Helper::IsBrandInTournament = false;
    RequestBrandTourInfo({});
}

// ---- points ----

void VBrandTourLogic::On(VBrandTourEvent::AddBrandTourScore& e) {
    if (e.Score < 1) {
        if (e.isDebug) EventData()->AddScore(e.Score);
        return RequestBrandTourInfo({});
    }
    if (!Helper::IsEventPlayable()) return Log::Info("<BrandTour> Cannot Add Score When Event Is Closed.");
    Helper::SetLastScore(e.Score);
    EventData()->AddScore(e.Score);
    _arePointsSent = false;
    BringPoints();
    reportPoints(e.Score, e.Uid);
}

// The list is asked for because the record then keeps its name, by which it is found once the contest is over.
void VBrandTourLogic::BringPoints() {
    SendBrandTourInfo(own([this](bool ok) {
        if (ok) return RequestBrandTourInfo({});
        Log::Info("<BrandTour> Send Tournament Info Failed!");
    }));
}

void VBrandTourLogic::SendBrandTourInfo(const Callback<bool>& callback) {
    auto row = Helper::TournamentEntry();
    if (!row || VGameRuntime::IsOffline() || !VBrandHelper::IsInBrand()) return callback(false);
    if (_debugTournament) return callback(true);
    if (!Helper::IsEventOpen() || EventData()->Score() < 1) return callback(false);
    _arePointsSent = true;
    VGameNetwork::BrandUpdateUserRankScore(row->RankId, EventData()->Score(), own([this, callback](bool ok) {
        _arePointsSent = ok;
        callback(ok);
    }));
}

// ---- dialogs ----

void VBrandTourLogic::On(VBrandTourEvent::OnClickBrandTournamentBtn&) {
    if (_debugTournament)
        Send<VBrandTourEvent::OpenBrandTournamentMainDialog>();
    else if (Helper::IsEventSettling())
        Send<VBrandTourEvent::OpenBrandTournamentEndDialog>();
    else if (!Helper::IsEventOpen())
        return;
    else if (!VBrandHelper::IsInBrand() || !Helper::IsBrandInTournament || !EventData()->HasPopupBeginDialog())
        Send<VBrandTourEvent::OpenBrandTourBeginDialog>();
    else
        Send<VBrandTourEvent::OpenBrandTournamentMainDialog>();
}

static Ref<VGameDialogBase> open(const char* ofPk, const char* ofTournament) {
    if (!Helper::PresentType()) return nullptr;
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>(Helper::IsBrandPk() ? ofPk : ofTournament,
                                                             {.bundleName = Helper::GetBundleName()});
}

Ref<VGameDialogBase> VBrandTourLogic::OpenMainDialog() {
    return open("Main_Brand_Pk_Dialog", "Main_Brand_Tour_Detail_Dialog");
}

Ref<VGameDialogBase> VBrandTourLogic::OpenBeginDialog() {
    EventData()->PopupBeginDialog();
    return open("Main_Brand_Pk_Begin_Dialog", "Main_Brand_Tournament_Begin_Dialog");
}

Ref<VGameDialogBase> VBrandTourLogic::OpenEndDialog() {
    return open("Main_Brand_Pk_End_Dialog", "Main_Brand_Tour_Detail_Dialog");
}

void VBrandTourLogic::On(VBrandTourEvent::OpenPkHelpDialog&) {
    open("Main_Brand_Pk_Help_Dialog", "Main_Brand_Tour_Help_Dialog");
}
