// The elite tournament: opens for those who have won all levels that the server has released, lets elite levels score,
// and rewards the places once it is over.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/tournament/UIRankData.h"
#include "game/tournament/VBaseTourLogic.h"
#include "game/tournament/VEliteTourData.h"
#include "game/ui/VGameDialogBase.h"

namespace VJson {
struct RankData;
}

class VEliteTournamentLogic : public VBaseTourLogic<VEliteTourData, UIRankData> {
public:
    void RequestRankList(Callback<bool, Shared<UIRankData>> callback, const std::string& rankSubId) override;
    void SendUserRank(Callback<bool> callback) override;

private:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    Ptr<VEliteTourData> EventData() const override;
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    bool CheckBlockNoticeEvent(VActivityState activityState) override;
    List<std::string> GetEventManuallyBundleNames() override;

    // ---- released levels ----
    ON(VEliteTourEvent::LevelInfosGot, e);
    ON(VEliteTourEvent::LevelInfosGetDebug, e) { TakeLevelInfos(e.levelInfos); }
    ON(GameEvents::GroupTableReloaded) { RefreshEventState(); }
    void TakeLevelInfos(const Shared<VJson::OnlineLevelInfos>& infos);

    // ---- the ranking ----
    ON(GameEvents::LoginFinished);
    ON(GameEvents::GameToHome);
    ON(VEliteTourEvent::RequestRankList, e);
    ON(VEliteTourEvent::AddRankScore, e);
    void ListNewestScore();
    void ShowServerRank(const VJson::RankData& reply, const Callback<bool, Shared<UIRankData>>& callback);
    void EnterRank(const UIRankData& list);
    PerPlayer<bool> _isNewestScoreSent = false;

    // ---- the end ----
    ON(VEliteTourEvent::TryToReceiveRankAward);
    bool IsLastRankExpire() const;
    void CompleteSettlement();

    // ---- dialogs ----
    ON(VEliteTourEvent::ShowEliteRankDialog, e) { ShowDetailDialog(e.callback); }
    Ref<VGameDialogBase> OnTryPopDialog(VPopEvent kind);
    Ref<VGameDialogBase> OfferSettlement();
    Ref<VGameDialogBase> ShowSettlement();
    Ref<VGameDialogBase> TryPopTourStartDialog();
    Ref<VGameDialogBase> TryPopTourDetailDialog();
    Ref<VGameDialogBase> TryPopNewLevel();
    Ref<VGameDialogBase> ShowDetailDialog(const Callback<Callback<>>& callback);
};
