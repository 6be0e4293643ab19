// The year in review opens once the data service has told what it counted of the player.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/review/VReviewHelper.h"

class VGameDialogBase;
struct GetUserStatisticsReply;

class VReviewLogic : public VBaseEventLogic<VReviewData> {
public:
    Ptr<VReviewData> EventData() const override { return VReviewHelper::EventData(); }
    std::string ActivityTag() const override { return VReviewHelper::ActivityTag; }
    bool IsEventRunning() const override { return VReviewHelper::IsEventRunning(); }

private:
    static constexpr const char* PopKey = "Review_Pop_Key_";  // the period follows
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    ON(ReviewEvents::VShowReviewDialog);

    bool MayCollect() const;
    void TryRequestReviewData();
    void OnStatistics(bool isAnswered, GetUserStatisticsReply reply);
    void AskAgainLater();
    bool CanShow() const { return IsEventRunning() && EventData()->RemoteDataReady(); }
    Ref<VGameDialogBase> OnTryPopDialog();
    static Ref<VGameDialogBase> OnTryShowReviewDialog();

    bool _requestSending = false;  // also in the pause after a failure
};
