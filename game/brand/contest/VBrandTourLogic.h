// The clubs' contest: levels bring it points, the server ranks the clubs, and who has brought enough gets their reward.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/brand/contest/VBrandTourData.h"
#include "game/brand/members/ClubChanged.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/ui/VGameDialogBase.h"

namespace VJson {
struct VBrandRankListData;
struct VBrandRankStatus;
struct VBrandUserRankData;
}  // namespace VJson

class VBrandTourLogic : public VBaseEventLogic<VBrandTourData> {
public:
    using BrandList = Shared<VJson::VBrandRankListData>;
    using MemberList = Shared<VJson::VBrandUserRankData>;

private:
    // ---- the framework of timed events ----
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    Ptr<VBrandTourData> EventData() const override;
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    bool CheckBlockNoticeEvent(VActivityState activityState) override;
    bool Close() override;
    List<std::string> GetEventManuallyBundleNames() override;
    void RefreshEventStateAfterHandle() override;
    void UpdateStatus();

    ON(GameEvents::LoginFinished);
    ON(GameEvents::UserDataLoaded);
    ON(UserDataProps::Level) { RefreshEventState(); }
    ON(BrandEvents::BrandResourceLoaded) { RefreshEventState(); }
    ON(VBrandTourEvent::SettlementCompleted) { RefreshEventState(); }

    // ---- the player changes clubs ----
    ON(BrandEvents::ClubChanged, e);
    void OnJoinBrand();

    // ---- points ----
    ON(VBrandTourEvent::AddBrandTourScore, e);
    ON(VBrandTourEvent::UpdateBrandTourScore, e) { SendBrandTourInfo(e.Callback); }
    void BringPoints();
    void SendBrandTourInfo(const Callback<bool>& callback);

    // ---- VBrandTourLogicRanks.cpp: the server's lists ----
    ON(VBrandTourEvent::RequestBrandTournamentRank, e) { RequestBrandTourInfo(e.callback); }
    ON(VBrandTourEvent::RequestBrandUserRank, e) { RequestBrandUserRank(e.callback); }
    ON(VBrandTourEvent::RequestHistoryBrandTournamentRank, e);
    ON(VBrandTourEvent::RequestHistoryBrandUserRank, e);
    ON(VBrandTourEvent::RequestBrandSettlementData, e);
    void RequestBrandTourInfo(const Callback<bool, BrandList>& callback);
    void RequestBrandUserRank(const Callback<bool, MemberList>& callback);
    // Asks whether the server has a list of the running period, and notes its name. Without one the callback gets none.
    void AskForStatus(const Callback<std::optional<VJson::VBrandRankStatus>>& callback);
    void ForgetLists();
    BrandList DebugBrands();
    MemberList DebugMembers();
    void ReportBegin();
    void ReportEnd(int64_t pointsOfClub, int rank);

    // ---- VBrandTourLogicRewards.cpp: the end, and chests on the way ----
    ON(VBrandTourEvent::ClaimSettlement, e) { Settle(e.RankListData, e.RankUserData); }
    ON(VBrandTourEvent::ClaimBrandTournamentReward, e);
    ON(VBrandTourEvent::ClaimPkReward, e);
    void Settle(const BrandList& brands = nullptr, const MemberList& members = nullptr);
    void PayChestsOnTheWay();
    void ReportPkEnd(const VJson::VBrandRankListData& brands, const VJson::VBrandUserRankData& members);

    // ---- dialogs ----
    ON(VBrandTourEvent::OnClickBrandTournamentBtn);
    ON(VBrandTourEvent::DebugBrandTournament);
    ON(VBrandTourEvent::OpenBrandTournamentMainDialog) { OpenMainDialog(); }
    ON(VBrandTourEvent::OpenBrandTourBeginDialog) { OpenBeginDialog(); }
    ON(VBrandTourEvent::OpenBrandTournamentEndDialog) { OpenEndDialog(); }
    ON(VBrandTourEvent::OpenPkHelpDialog);
    Ref<VGameDialogBase> OpenMainDialog();
    Ref<VGameDialogBase> OpenBeginDialog();
    Ref<VGameDialogBase> OpenEndDialog();

    PerPlayer<bool> _arePointsSent = false;  // all that he has
    bool _debugTournament = false;           // testers see the dialogs on any day, with made-up lists

    template <class List> struct Cached {
        List list;
        ServerTime askedAt;
    };
    PerPlayer<Cached<BrandList>> _brands;
    PerPlayer<Cached<MemberList>> _members;
};
