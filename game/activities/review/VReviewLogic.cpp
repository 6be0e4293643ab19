#include "game/activities/review/VReviewLogic.h"

#include "game/activities/EventNow.h"
#include "game/activities/GetUserStatistics.h"
#include "game/activities/review/VMainReviewDialog.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VReviewLogic, 1010);

// The base hears of the event too, and first: the state is fresh when the statistics are asked for.
void VReviewLogic::Init() {
    OfferPopDialog(this, VPopEvent::user_review_start, [this] { return OnTryPopDialog(); });
    FollowEvent(this, ActivityTag(), [this](const EventNow&) { TryRequestReviewData(); });
}

bool VReviewLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    return !EventData()->RemoteDataReady() || TimedEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

// ---- the statistics ----

// What is collected between two periods would be old in the next one.
bool VReviewLogic::MayCollect() const {
    return !EventData()->RemoteDataReady() && EventNow::Of(ActivityTag()).IsOpenToPlayer();
}

void VReviewLogic::TryRequestReviewData() {
    if (_requestSending || !MayCollect()) return;
    _requestSending = true;
    GetUserStatisticsRequest request;
    request.project = "nookly_china";
    request.user_id = VUserData::Current()->GetUserId();
    VGameNetwork::RequestReviewData(request, own([this](bool isAnswered, GetUserStatisticsReply reply) {
        if (!gone()) OnStatistics(isAnswered, std::move(reply));
    }));
}

void VReviewLogic::OnStatistics(bool isAnswered, GetUserStatisticsReply reply) {
    if (!isAnswered) {
        Log::Info("[VReviewLogic] TryRequestReviewData failed");
        return AskAgainLater();
    }
    if (!reply.user_achievement && !reply.err_code.empty()) {
        Log::Info("[VReviewLogic] TryRequestReviewData failed error:{0}", reply.err_code);
        if (reply.err_code != "MongoError") return AskAgainLater();
        reply.GetDataFromLocal();  // the event opens also while the service's database does not answer
    }
    _requestSending = false;
    if (!reply.user_achievement || !MayCollect()) return;
    EventData()->InitRemoteData(*reply.user_achievement);
    RefreshEventState();
}

void VReviewLogic::AskAgainLater() {
    constexpr double pause = 5;
    Delay(pause, [this] {
        _requestSending = false;
        TryRequestReviewData();
    });
}

// ---- its dialog ----

// By itself only once in a period.
Ref<VGameDialogBase> VReviewLogic::OnTryPopDialog() {
    const std::string key = PopKey + std::to_string(EventData()->UniqueId());
    if (!CanShow() || Preferences.GetInt(key) != 0) return nullptr;
    Preferences.SetInt(key, 1);
    return OnTryShowReviewDialog();
}

Ref<VGameDialogBase> VReviewLogic::OnTryShowReviewDialog() {
    Log::Info("[VReviewLogic] OnTryShowDialog");
    auto dialog = VUIManager::PushDialog<VMainReviewDialog>(VMainReviewDialog::TEMPLATE,
                                                            {.bundleName = VReviewHelper::BundleName()});
    dialog->Init();
    return dialog;
}

void VReviewLogic::On(ReviewEvents::VShowReviewDialog&) {
    if (CanShow()) OnTryShowReviewDialog();
}
