#include "game/brand/members/VBrandLogic.h"

#include "engine/data/Json.h"
#include "game/account/VAccountManager.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/brand/find/VMainBrandDialog.h"
#include "game/brand/find/VMainBrandPreviewDialog.h"
#include "game/brand/members/BrandPrompts.h"
#include "game/brand/members/ClubChanged.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/network/VGameNetwork.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimerManager.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VBrandLogic, 870);

using BrandPrompts::ProcessErrorCode;

namespace {
VBrandData& record() { return *VBrandHelper::BrandData(); }

void report(const std::string& action) { Send(BiEvents::VGB_GuildAction::Create(record().GuildId(), action)); }

bool canUpload() { return VGameRuntime::HasLoggedIn() && !VAccountManager::Instance()->IsDataUnstable(); }

// ---- the player, as the server keeps him ----

VJson::VExtraMemberInfo extraOfPlayer() {
    VJson::VExtraMemberInfo extra;
    extra.is_bought_credit = VUserData::Current()->battlePassData->isBoughtCredit;
    if (!VEliteTournamentHelper::IsEventRunning()) return extra;
    const auto elite = VEliteTournamentHelper::EventData();
    extra.elite_unique_id = elite->UniqueId();
    extra.elite_score = elite->Score();
    return extra;
}

VJson::VBrandMemberInfo playerAs(const std::string& role) {
    auto user = VUserData::Current();
    VJson::VBrandMemberInfo member;
    member.user_id = user->GetUserId();
    member.nick_name = user->GetUserName();
    member.avatar = VJson::PlayersAvatar();
    member.role = role;
    member.level = member.total_level = user->GetLevel();
    member.info = extraOfPlayer();
    return member;
}

VJson::VBrandMemberUpdateInfo newsOfPlayer() {
    VJson::VBrandMemberUpdateInfo news;
    news.nick_name = VUserData::Current()->GetUserName();
    news.avatar = VJson::PlayersAvatar();
    news.avatar_frame = std::to_string(VUserData::Current()->PlayerHeadFrameId());
    news.info = extraOfPlayer();
    return news;
}

// The server may have done what he has asked for.
void lookAgainAfterLostReply() {
    BrandPrompts::TellOfLostReply();
    Send<BrandEvents::CheckBrand>();
}

List<Shared<VJson::VBrandInfoSimple>> sharedOnes(const List<VJson::VBrandInfoSimple>& brands) {
    List<Shared<VJson::VBrandInfoSimple>> shared;
    for (const auto& brand : brands) shared.push_back(Shared<VJson::VBrandInfoSimple>::Make(brand));
    return shared;
}
}  // namespace

void VBrandLogic::registerEvents() {
    VBrandHelper::FollowMembership();
    OfferPopDialog(this, VPopEvent::new_feature_brand, [this] { return AnnounceUnlock(); });
    constexpr double betweenLooks = 2.5;
    Repeat(betweenLooks, [this] { LookForNews(); });
}

// ---- what the server learns about the player ----

void VBrandLogic::On(GameEvents::LoginFinished&) {
    if (!canUpload()) return;
    if (VBrandHelper::IsBrandUnlock()) {
        Send<BrandEvents::CheckBrand>();
        if (VBrandHelper::IsInBrand()) {
            Send<BrandEvents::GetSupportInfo>();
            VGameNetwork::UpdateMemberInfo(newsOfPlayer(), {});
        }
    }
    VGameNetwork::UpdateMemberRecord(VUserData::Current()->GetLevel(), {});
    Preferences.SetInt(VBrandHelper::KEY_DEBUG_MEMBERS, 0);
}

void VBrandLogic::On(GameEvents::UserDataLoaded&) { VBrandHelper::FollowMembership(); }

void VBrandLogic::On(UserDataProps::Level&) {
    if (VGameRuntime::HasLoggedIn()) VGameNetwork::UpdateMemberRecord(VUserData::Current()->GetLevel(), {});
}

void VBrandLogic::UploadMemberInfo() {
    if (canUpload() && VBrandHelper::IsBrandUnlock() && VBrandHelper::IsInBrand())
        VGameNetwork::UpdateMemberInfo(newsOfPlayer(), {});
}

// ---- the way in ----

void VBrandLogic::On(BrandEvents::LoadBrandResAndDo& e) {
    const Callback<bool> answer = loose([callback = e.Callback](bool isReady) {
        callback(isReady);
        if (isReady) Send<BrandEvents::BrandResourceLoaded>();
    });
    if (!VBrandHelper::IsResourceDownloaded()) return answer(false);
    if (VBrandHelper::IsResourceReady()) return answer(true);
    Hold waiting = e.Callback ? VMainWaitingDialog::Wait() : Hold();
    StartRoutine(LoadBundle(answer, waiting));
}

Routine VBrandLogic::LoadBundle(Callback<bool> answer, Hold waiting) {
    co_await VResourceManagerEx::PreloadResources({VBrandHelper::Bundle}, {});
    waiting.End();
    answer(VBrandHelper::IsResourceReady());
}

void VBrandLogic::On(BrandEvents::TryOpenBrandDialog& e) {
    if (!Ask<GameEvents::CheckNetworkAccessibleState>()) return;
    Send(BrandEvents::LoadBrandResAndDo::Create(own([this, tabIndex = e.TabIndex](bool isReady) {
        if (isReady && !VBrandHelper::IsInBrand()) return OpenFindDialog(tabIndex);
        if (isReady && VBrandHelper::DetailData()) {
            VUIManager::PushDialogWithFullName<VGameDialogBase>("Brand/Dialogs/Main_Brand_System_Dialog");
            return;
        }
        Log::Info("[BrandLogic] its bundle or its details are not here yet");
        GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
        if (isReady) VBrandHelper::RefreshDetailData();
    })));
}

void VBrandLogic::OpenFindDialog(int tabIndex) {
    VUIManager::PushDialogWithFullName<VMainBrandDialog>("Brand/Dialogs/Main_Brand_Dialog")->Init(tabIndex);
    constexpr int betweenChecks = 2;
    const PhoneTime now = PhoneTime::Now();
    if (std::abs(now - _lastCheckTime) < betweenChecks) return;
    _lastCheckTime = now;
    Send<BrandEvents::CheckBrand>();
}

void VBrandLogic::On(BrandEvents::TryOpenBrandPreviewDialog&) {
    if (VBrandHelper::IsBrandUnlock()) return;
    VUIManager::PushDialogWithFullName<VMainBrandPreviewDialog>("Brand/Dialogs/Main_Brand_Preview_Dialog")->Init();
}

Ref<VGameDialogBase> VBrandLogic::AnnounceUnlock() {
    const bool isDue = VBrandHelper::IsBrandUnlock() && !record().IsBrandUnlockTriggered();
    if (!isDue || !VBrandHelper::IsResourceReady()) {
        if (isDue && VBrandHelper::IsResourceDownloaded()) Send(BrandEvents::LoadBrandResAndDo::Create({}));
        return nullptr;
    }
    record().TriggerBrandUnlock();
    report("guild_open");
    return VBrandHelper::IsInBrand()
               ? nullptr
               : VUIManager::PushDialogWithFullName<VGameDialogBase>("Brand/Dialogs/Main_Brand_Open_Dialog");
}

// ---- membership ----

void VBrandLogic::Enter(const std::string& guildId, const std::string& role, const Shared<VJson::VBrandInfo>& brand) {
    record().SaveBrandInfo(guildId, role);
    VBrandHelper::FollowMembership();
    VBrandHelper::SetDetailData(brand);
}

void VBrandLogic::On(BrandEvents::CheckBrand&) {
    if (!Application::hasNetwork) return;
    auto onReply = own([this](bool ok, const VJson::VBrandCheckResult& reply) {
        if (!ok || !VJson::IsOk(reply.err_code)) return;
        Log::Info("[BrandLogic] in the brand {0}", reply.BrandId());
        FollowServer(reply.BrandId(), reply.data ? reply.data->role : std::nullopt);
        if (!VBrandHelper::IsInBrand()) return;
        Send<BrandEvents::BrandStateUpdate>();
        Send(BrandEvents::GetChatList::Create(0));
    });
    VGameNetwork::CheckBrand(onReply);
}

// A join or a leaving whose answer was lost, or that happened on another device, becomes known here. It is told to all
// in the call that changes the record, so that no kill comes between: points for the last club are not the next one's.
void VBrandLogic::FollowServer(const std::string& guildId, const std::optional<std::string>& role) {
    const std::string before = record().GuildId();
    record().SaveBrandInfo(guildId, role);
    VBrandHelper::FollowMembership();
    const bool hasJoined = guildId != before && !guildId.empty();
    if (hasJoined && record().IsOwner() && record().OwesFounding()) {
        const int64_t left = VUserData::Current()->GetGems();  // he may have spent some since, and owes no more
        TakeGemsForFounding(static_cast<int>(std::min<int64_t>(VGameRuntime::GameConfig()->BrandCreatGem, left)));
    }
    record().SetOwesFounding(false);
    if (!guildId.empty()) VBrandHelper::RefreshDetailData();
    if (hasJoined) {
        auto joined = Shared<VJson::VBrandJoinResult>::Make();
        joined->err_code = "OK";
        joined->guild_id = guildId;
        Send(BrandEvents::OnJoinBrandResult::Create(joined));
        Send(BrandEvents::ClubChanged::Create(true));
    } else if (guildId != before) {
        const std::string self = VUserData::Current()->GetUserId();
        Send(BrandEvents::QuitBrandResult::Create(ServerErrCode::OK, self, false));
    }
}

void VBrandLogic::On(BrandEvents::GetBrandInfo& e) {
    if (!Application::hasNetwork) return e.ResultCallback(nullptr);
    const std::string guildId = e.GuildId.empty() ? record().GuildId() : e.GuildId;
    Hold waiting = e.NeedShowWaiting ? VMainWaitingDialog::Wait() : Hold();
    auto onReply = own([waiting, callback = e.ResultCallback](bool, const VJson::VGetBrandResult& reply) mutable {
        waiting.End();
        if (!reply.Success()) ProcessErrorCode(reply.err_code);
        const bool isOwn = reply.Success() && reply.guild_info && reply.guild_info->GuildId() == record().GuildId();
        if (isOwn) {
            record().SaveBrandInfo(record().GuildId(), reply.guild_info->GetSelfRole());
            VBrandHelper::SetDetailData(Shared<VJson::VBrandInfo>::Make(*reply.guild_info));
        }
        auto result = Shared<VJson::VGetBrandResult>::Make(reply);
        callback(result);
        Send(BrandEvents::OnGetBrandInfoResult::Create(result));
    });
    VGameNetwork::GetBrandInfo(guildId, e.IsSelfBrand, onReply);
}

void VBrandLogic::On(BrandEvents::CreateBrand& e) {
    if (!Application::hasNetwork) return Send(BrandEvents::OnCreateBrandResult::Create(nullptr));
    VJson::VBrandCreateInfo request;
    request.badge_id = e.Logo;
    request.name = e.Name;
    request.desp = e.Desc;
    request.min_join_level = e.RequireLevel;
    request.allow_join = e.CanJoin;
    request.user_info = playerAs("leader");
    const bool owedBefore = record().OwesFounding();  // an earlier try was never answered
    record().SetOwesFounding(true);
    auto onReply = [this, owedBefore, waiting = VMainWaitingDialog::Wait()](
                       bool ok, const VJson::VBrandCreatResult& reply) mutable {
        waiting.End();
        if (!ok) return lookAgainAfterLostReply();
        const bool isInOne = VJson::CodeOf(reply.err_code) == ServerErrCode::HasJoinGuild;  // perhaps by that try
        record().SetOwesFounding(owedBefore && isInOne);
        if (reply.Success() && reply.guild_info) {
            // A check may have been quicker. Then the gems are taken already.
            if (reply.guild_info->GuildId() != record().GuildId())
                TakeGemsForFounding(VGameRuntime::GameConfig()->BrandCreatGem);
            Enter(reply.guild_info->GuildId(), "leader", Shared<VJson::VBrandInfo>::Make(*reply.guild_info));
            report("guild_build");
        } else {
            Send<BrandEvents::CheckBrand>();
            ProcessErrorCode(reply.err_code);
        }
        Send(BrandEvents::OnCreateBrandResult::Create(Shared<VJson::VBrandCreatResult>::Make(reply)));
        if (reply.Success()) Send(BrandEvents::ClubChanged::Create(true));
        Send<BrandEvents::BrandStateUpdate>();
    };
    VGameNetwork::CreateBrand(request, own(onReply));
}

void VBrandLogic::TakeGemsForFounding(int price) {
    auto onPaid = loose([](bool paid) {
        if (!paid) Log::Error("[BrandLogic] the new brand could not be paid");
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, price, onPaid));
}

void VBrandLogic::On(BrandEvents::UpdateBrand& e) {
    if (!Application::hasNetwork) return e.callback(false);
    VJson::VBrandUpdateInfo request;
    request.guild_id = e.guildId;
    request.badge_id = e.logoId;
    request.name = e.name;
    request.desp = e.desc;
    request.min_join_level = e.requestLevel;
    request.allow_join = e.canJoin;
    VGameNetwork::UpdateBrand(request, loose([callback = e.callback](bool ok, const std::string& text) {
        callback(ok && TextOf(ParseJson(text), "err_code") == "OK");
    }));
}

void VBrandLogic::On(BrandEvents::GetRecommendBrandInfo&) {
    if (!Application::hasNetwork) return Send(BrandEvents::OnGetRecommendBrandResult::Create({}));
    VJson::VBrandRecommandInfo request;
    request.max_guild_count = VGameRuntime::GameConfig()->RecommendBrandNum;
    VGameNetwork::GetRecommendBrandList(request, own([](bool, const VJson::VGetRecommandBrandListResult& reply) {
        if (!reply.Success()) ProcessErrorCode(reply.err_code);
        const auto brands = sharedOnes(reply.guild_info);
        Send(BrandEvents::OnGetRecommendBrandResult::Create(brands));
    }));
}

void VBrandLogic::On(BrandEvents::SearchBrandInfo& e) {
    if (!Application::hasNetwork) return Send(BrandEvents::OnSearchBrandResult::Create({}));
    auto onReply = own([waiting = VMainWaitingDialog::Wait()](bool, const VJson::VBrandSearchResult& reply) mutable {
        waiting.End();
        if (!reply.Success()) ProcessErrorCode(reply.err_code);
        Send(BrandEvents::OnSearchBrandResult::Create(sharedOnes(reply.guild_info)));
    });
    VGameNetwork::SearBrand(e.Keyword, onReply);
}

void VBrandLogic::On(BrandEvents::JoinBrand& e) {
    if (!Application::hasNetwork) return Send(BrandEvents::OnJoinBrandResult::Create(nullptr));
    VJson::VBrandJoinInfo request;
    request.join_guild_id = e.BrandInfo->GuildId();
    request.info = playerAs("member");
    auto onReply = own([this, brand = e.BrandInfo, reason = e.reasion, waiting = VMainWaitingDialog::Wait()](
                           bool, const VJson::VBrandJoinResult& reply) mutable {
        waiting.End();
        if (reply.Success()) {
            Enter(reply.guild_id.value_or(""), "member", Shared<VJson::VBrandInfo>::Make(*brand));
            report("guild_join");
            Send(BiEvents::VGB_Brand_Join::Create(record().GuildId(), reason));
        } else {
            ProcessErrorCode(reply.err_code, reply.KickOutCd());
            Send<BrandEvents::CheckBrand>();
        }
        Send(BrandEvents::OnJoinBrandResult::Create(Shared<VJson::VBrandJoinResult>::Make(reply)));
        if (reply.Success()) Send(BrandEvents::ClubChanged::Create(true));
        Send<BrandEvents::BrandStateUpdate>();
    });
    VGameNetwork::JoinBrand(request, onReply);
}

void VBrandLogic::On(BrandEvents::QuickJoinBrand&) {
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    VJson::VBrandQuickJoinInfo request;
    request.info = playerAs("member");
    auto onReply = [this, waiting = VMainWaitingDialog::Wait()](bool ok,
                                                                const VJson::VBrandQuickJoinResult& reply) mutable {
        waiting.End();
        if (!ok) return lookAgainAfterLostReply();
        if (!reply.Success() || !reply.guild_info) return ProcessErrorCode(reply.err_code);
        Enter(reply.guild_id.value_or(""), "member", Shared<VJson::VBrandInfo>::Make(*reply.guild_info));
        Send(BrandEvents::QuickJoinBrandResult::Create(Shared<VJson::VBrandQuickJoinResult>::Make(reply)));
        Send(BrandEvents::ClubChanged::Create(true));
        report("guild_join");
        Send(BiEvents::VGB_Brand_Join::Create(record().GuildId(), "quick"));
        Send<BrandEvents::BrandStateUpdate>();  // else its chat stays empty for some seconds
    };
    VGameNetwork::QuickJoin(request, own(onReply));
}

// ---- leaving ----

void VBrandLogic::On(BrandEvents::OnQuitBrand& e) {
    VJson::VBrandLeaveInfo request;
    request.guild_id = record().GuildId();
    request.member_id = e.userId;
    request.forced = e.userId != VUserData::Current()->GetUserId();
    auto onReply = [userId = e.userId, waiting = VMainWaitingDialog::Wait()](bool ok, const std::string& text) mutable {
        waiting.End();
        if (!ok) return lookAgainAfterLostReply();
        const ServerErrCode code = VJson::CodeOf(TextOf(ParseJson(text), "err_code"));
        Send(BrandEvents::QuitBrandResult::Create(code, userId, false));
    };
    VGameNetwork::LeaveBrand(ToJson(request), own(onReply));
}

void VBrandLogic::On(BrandEvents::QuitBrandResult& e) {
    if (e.res == ServerErrCode::NotHaveGuildYet) return Send<BrandEvents::BrandKickedOut>();
    if (e.res != ServerErrCode::OK) return ProcessErrorCode(e.res);
    if (e.userId == VUserData::Current()->GetUserId())
        LeaveLocally(e.forced);
    else
        CheckNewMsg();
    report("guild_exit");  // names no club when he has left himself
}

void VBrandLogic::On(BrandEvents::BrandKickedOut&) {
    Send(BrandEvents::QuitBrandResult::Create(ServerErrCode::OK, VUserData::Current()->GetUserId(), true));
    Send<BrandEvents::CheckBrand>();  // he may have moved to another one on another phone
}

void VBrandLogic::LeaveLocally(bool forced) {
    Send(BrandEvents::ClubChanged::Create(false));
    const bool isNews = VBrandHelper::IsInBrand();  // else the check has found out, and nobody is led anywhere
    record().QuitBrand();
    VBrandHelper::FollowMembership();
    if (forced && isNews && !VMatch3::VEraseManager::IsInM3()) GameUtils::Prompt("TID_CODE_BRAND_EXPELLED_INFO");
    Send(BrandEvents::ChatListGot::Create(false));
    Send<BrandEvents::BrandRefreshActiveUsers>();
    Send<BrandEvents::BrandRefreshUnreadMsg>();
    if (!isNews) return;
    Delay(0.5, [] {
        if (VMatch3::VEraseManager::IsInM3() || VGameRuntime::IsIntroRunning()) return;
        auto home = VUIManager::GetTop().as<VMainDialog>();
        if (home && !home->HasDecorationShowing()) Send(BrandEvents::TryOpenBrandDialog::Open());
    });
}

// ---- the gift for joining the first one ----

void VBrandLogic::On(BrandEvents::BrandTakeFirstJoinGift&) {
    if (VBrandHelper::IsGiftTaken()) return;
    const int gems = VGameRuntime::GameConfig()->BrandFirstJionGift;
    const int gem = VGameTableTools::GetItemIdOfType(VItemType::GEM);
    const ChestRewards::Items items{{.ItemEntry = VTableManager::GetItemByID(gem), .Count = gems}};
    const std::string slot = record().IsOwner() ? "create_brand" : "join_brand";
    record().TakeFirstJoinGift();
    ChestRewards::FlyAfterTop(ChestRewards::Grant(items, slot));
    VChestRewardDialog::Push()->Init(
        items, {.title = "TID_CODE_BRAND_JOIN_FIRST", .desc = "TID_CODE_BRAND_JOIN_FIRST_DESC", .isGranted = true});
    Send(BrandEvents::CollectFirstReward::Create({{gem, gems}}));
}
