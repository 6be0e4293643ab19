// Opens the year in review from the home.
#pragma once
#include "game/activities/buttons/VEventButtonOTA.h"
#include "game/activities/review/VReviewHelper.h"

class VMainReviewButton : public VEventButtonOTA {
    std::string ActivityTag() const override { return VReviewHelper::ActivityTag; }
    std::string BundleName() const override { return VReviewHelper::BundleName(); }
    bool ShouldShowButton() const override { return VReviewHelper::IsEventRunning() || VReviewHelper::IsEventWait(); }
    void ClickAction() override { Send<ReviewEvents::VShowReviewDialog>(); }
};
