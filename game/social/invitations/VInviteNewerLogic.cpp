#include "game/social/invitations/VInviteNewerLogic.h"

#include "game/activities/chests/VChestRewardDialog.h"
#include "game/home/records/VRoomData.h"
#include "game/level/VEraseManager.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"
#include "game/social/invitations/VMainInviteBindDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VInviteNewerLogic, 740);

using Helper = VInviteNewerHelper;

static VInviteNewerData& invitations() { return *VUserData::Current()->InviteNewerData; }

void VInviteNewerLogic::registerEvents() {
    DefineProperty<InviteNewerProp::State>([] { return InviteNewerProp::State::Create(invitations().state()); });
    FollowEvent(this, Helper::activityTag, [this](const EventNow& now) { Follow(now); });
    OfferPopDialog(this, VPopEvent::invite_newer_detail, [] {
        const bool isDue = Helper::IsOpen() && !invitations().Poped && !VGameRuntime::IsOffline();
        return isDue ? Helper::ShowInviteNewerDialog() : nullptr;
    });
    OfferPopDialog(this, VPopEvent::invite_newer_end, [this] { return OfferGift(); });
    Listen<PopDialogEvents::PopEnterOrExitCondition>([](auto& e) {  // asks again when the answer was lost
        const bool isLogin = e.isEnter && e.condition == VPopCondition::logged_in;
        if (isLogin && invitations().state() == VInviteNewerState::END) Settle();
    });
}

// ---- periods ----

// A new period empties the record. What the last one still owes is asked for before, and the new one opens when that is
// paid. Without an answer it waits, and the server is asked again when he comes home.
void VInviteNewerLogic::Follow(const EventNow& now) {
    switch (now.StepFrom(invitations().IsOpen(), invitations().UniqueId())) {
        case PeriodStep::None: return;
        case PeriodStep::Reopen: Open(now, false); break;
        case PeriodStep::Close:
            invitations().Close();
            Settle();
            break;
        case PeriodStep::OpenNew:
            if (!Helper::HasAnyReward()) {
                Open(now, true);
                break;
            }
            Settle(own([this] {
                const EventNow then = EventNow::Of(Helper::activityTag);
                if (then.StepFrom(invitations().IsOpen(), invitations().UniqueId()) == PeriodStep::OpenNew)
                    Open(then, true);
            }));
            return;
    }
    NotifyProperty<InviteNewerProp::State>();
}

void VInviteNewerLogic::Open(const EventNow& now, bool isNew) {
    CheckVeteran();
    invitations().Open(now.row ? now.row->Id : 0, now.parameter, now.uniqueId, isNew);
    if (isNew) Send(GameEvents::AddNewInviteTaskProgress::Create("login", 1));
    Helper::LoadInviteInfo();
    NotifyProperty<InviteNewerProp::State>();
}

// Who is new to the game can be invited. Whether he is that is settled once, but whoever began in an earlier version is
// a veteran.
void VInviteNewerLogic::CheckVeteran() {
    using Type = VInviteNewerData::PlayerTypeEnum;
    const VUserData& player = *VUserData::Current();
    if (player.dataCreateVersion() != VGameConfig::NativeVersion) return invitations().SetPlayerType(Type::VETERAN);
    if (invitations().PlayerType() != Type::INVALID) return;
    const bool isNew = player.GetLevel() <= VGameRuntime::GameConfig()->InviteNewerOpenLevel;
    invitations().SetPlayerType(isNew ? Type::BEGINNER : Type::VETERAN);
}

void VInviteNewerLogic::Settle(Callback<> settled) {
    if (VMatch3::VEraseManager::eraseController || Helper::IsClaiming()) return;
    auto answered = loose([settled](ServerErrCode code) {
        if (Helper::IsFinal(code)) settled();
    });
    if (Helper::IsTaskMode())
        Helper::Ask({invitations().QuestData.GetChestIdsAllCanClaim(),
                     loose([] { invitations().QuestData.ResetProgress(); }), "TID_CODE_YOU_GET_INVITE_END_REWARD"},
                    answered);
    else
        Helper::AskForScoreRewards(Helper::ClaimableScoreRewards(), answered);
}

// ---- what he gets ----

static Ref<VGameDialogBase> ownDialog() {
    auto row = Helper::CurrentInviteEntry();
    return row ? VUIManager::FindDialogByName(row->OpenDialog) : nullptr;
}

static bool isOwn(const Ref<VGameDialogBase>& dialog) {
    return dialog && (dialog == ownDialog() || dialog.as<VMainInviteBindDialog>());
}

void VInviteNewerLogic::Give(const ChestRewards::Items& items, const std::string& description, Callback<> seen) {
    StartRoutine(ShowWhenItFits({items, description, std::move(seen)}, ChestRewards::Grant(items, Helper::slot)));
}

Routine VInviteNewerLogic::ShowWhenItFits(Gift gift, List<FlyingReward> rewards) {
    const SamePlayer same;
    auto isInFront = [] { return isOwn(VUIManager::GetTop()); };
    co_await Until([isInFront] { return isInFront() || std::ranges::none_of(VUIManager::Dialogs(), &isOwn); });
    if (!same) co_return;
    if (!isInFront()) {
        _gifts.push_back(gift);  // the counters show at once what he has
        co_return;
    }
    const auto below = ownDialog();
    const auto dialog = Show(gift);
    ChestRewards::FlyAfter(below ? below : dialog, rewards);
}

Ref<VGameDialogBase> VInviteNewerLogic::Show(const Gift& gift) {
    auto dialog = VChestRewardDialog::Push();
    dialog->Init(gift.items, {.title = "TID_UI_INVITE_REWARD_TITLE", .desc = gift.description, .isGranted = true});
    dialog->ClosedEvent += loose([seen = gift.seen, shown = dialog->RewardDic()] {
        Set<int> ids;
        for (auto& [id, count] : shown) ids.Add(id);
        VMainChangeNewAvatarDialog::ShowNewOf(ids, 0);
        seen();
    });
    return dialog;
}

Ref<VGameDialogBase> VInviteNewerLogic::OfferGift() {
    if (_gifts.empty()) return nullptr;
    const Gift gift = _gifts.front();
    _gifts.erase(_gifts.begin());
    return Show(gift);
}

// ---- what happens in the game ----

void VInviteNewerLogic::On(GameEvents::GameToHome&) {
    if (!VGameRuntime::IsOffline() && Helper::IsOpen()) Helper::LoadInviteInfo();
    Follow(EventNow::Of(Helper::activityTag));
}

void VInviteNewerLogic::On(GameEvents::LoginFinished&) {
    if (!Helper::IsOpen()) return;
    if (VUserData::Current()->GetLevel() > VGameRuntime::GameConfig()->InviteReturnerLevel)
        VGameNetwork::GetUserTag(loose([](bool canReturn) {
            if (canReturn) invitations().ReturnToTheGame();
        }));
    Helper::LoadInviteInfo(loose([] { Helper::SendBoundCode(); }));
    Send(GameEvents::AddNewInviteTaskProgress::Create("login", 1));
}

void VInviteNewerLogic::On(GameEvents::RoomDecoratedMark& e) {
    constexpr int FristRoomId = 1;
    if (e.data && e.data->id() == FristRoomId && !invitations().IsVeteran()) invitations().FinishRoom = true;
}

void VInviteNewerLogic::On(GameEvents::NormalDayRefresh&) {
    if (invitations().ReturnPlayer) invitations().ReturnPlayerLogin = true;
    if (Helper::IsOpen() && Helper::IsTaskMode()) invitations().QuestData.NormalDayRefresh();
}

void VInviteNewerLogic::On(GameEvents::AddNewInviteTaskProgress& e) {
    if (!Helper::IsOpen() || !Helper::IsTaskMode()) return;
    invitations().QuestData.AddTaskTypeProgress(e.taskType, e.count);
    Send<GameEvents::UpdateNewInviteReward>();
}

// A membership counts once in a period.
void VInviteNewerLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    auto product = VOrderNotes::OfPresentPlayer().Bought(e.id);
    if (!product || !Helper::IsOpen() || !Helper::IsTaskMode()) return;
    VInviteNewerQuestData& quests = invitations().QuestData;
    const bool isMembership = product->Type == "member_card";
    if (isMembership && quests.PurchaseMember) return;
    if (isMembership) quests.PurchaseMember = true;
    if (invitations().InviteCodeInput) quests.PurchaseTimes += 1;
    Send(GameEvents::AddNewInviteTaskProgress::Create("pay", 1));
}
