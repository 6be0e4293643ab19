// The treasure that a club fills together: won levels bring it points, and the server tells when it is full.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/brand/members/ClubChanged.h"
#include "game/brand/treasure/VBrandTreasureData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/ui/VGameDialogBase.h"

namespace VJson {
struct VBrandActivityRankInfo;
}

class VBrandTreasureLogic : public VBaseEventLogic<VBrandTreasureData> {
private:
    using Answer = Callback<bool>;

    // ---- the framework of timed events ----
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    Ptr<VBrandTreasureData> EventData() const override;
    void Init() override;
    void RefreshEventStateBeforeHandle() override;
    void RefreshEventStateAfterHandle() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    void HandleAfterEventOpen(VActivityState activityState) override;
    bool CheckBlockNoticeEvent(VActivityState activityState) override;
    bool Close() override;
    List<std::string> GetEventManuallyBundleNames() override;
    bool CheckRankExpireClear();  // drops a reward that was not taken for 15 days; whether it did
    void RefreshUnlessClosed();
    ON(UserDataProps::Level);
    ON(GameEvents::UserDataLoaded) { _arePointsSent = false; }
    ON(BrandEvents::BrandResourceLoaded) { RefreshEventState(); }
    ON(BrandEvents::BrandStateUpdate) { RefreshUnlessClosed(); }
    ON(BrandEvents::BrandRefreshActiveUsers) { RefreshUnlessClosed(); }

    // ---- the player changes clubs ----
    ON(BrandEvents::ClubChanged, e) { OnResetBrand(e.isInOne); }
    void OnResetBrand(bool isJoinBrand);

    // ---- what the server is told, and asked ----
    ON(BrandTreasureEvent::AddBrandTreasureScore, e) { OnAddBrandTreasureScore(e.addScore, {}); }
    ON(BrandTreasureEvent::GetGuildActivityGetRankInfo, e);
    ON(BrandTreasureEvent::GetGuildActivityGetUserInfo, e) { OnGuildActivityGetUserInfo(e.callBack); }
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    // Requests: an `Answer` hears whether the server has accepted.
    void OnAddBrandTreasureScore(int score, const Callback<>& callBack);  // counts points, and sends them
    void OnGuildActivityUpdateRankScore(const Answer& callBack);          // sends all his points
    void OnGetGuildActivityGetRankInfo(const Callback<Shared<VJson::VBrandActivityRankInfo>>& callBack);
    void OnGuildActivityGetUserInfo(const Answer& callBack);  // asks for his reward
    void CheckBrandActivityStatus(const Answer& callBack);    // asks for his reward, unless it is known or asked for
    // Calls back. With `isRequestScore` the server first hears that he takes part, unless it knows.
    void CheckEnterBrandActivity(const Callback<>& callBack, bool isRequestScore);

    // ---- dialogs, rewards ----
    ON(BrandTreasureEvent::OnClickBrandTreasureBtn);
    ON(BrandTreasureEvent::OpenBrandChestDetailDialog) { TryShowMainBrandChestDetailDialog(); }
    ON(BrandTreasureEvent::OpenBrandChestRewardDialog);
    ON(BrandTreasureEvent::ClaimChestReward, e);
    ON(BrandTreasureEvent::SettlementCompleted, e);
    Ref<VGameDialogBase> CheckFirstShowBeginDialog();
    Ref<VGameDialogBase> ShowMainBrandChestRewardDialog();
    void TryShowMainBrandChestDetailDialog();

    // ---- analytics ----
    void SendBrandChestBeginBi(const std::string& action) const;
    void SendBrandChestEndBi(const std::string& action, const std::string& result) const;
    void SendBrandChestPoint(int addNum) const;

    bool _isCheckServerRequest = false;
    PerPlayer<bool> _arePointsSent = false;  // all that he has
    PerPlayer<ServerTime> _lastRefreshStatusDataTime;
};
