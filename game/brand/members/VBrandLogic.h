// The player's club: what he does there goes to the server, and what the server says comes into the record. It also
// looks for news in the chat, and lets members ask each other for energy.
#pragma once
#include "game/activities/chests/OpensOneChest.h"
#include "game/network/NetworkTypes.h"
#include "game/runtime/Clocks.h"

namespace VJson {
struct VBrandChatInfo;
struct VBrandInfo;
struct VBrandSendChatMsg;
struct VBrandSendChatMsgResult;
}  // namespace VJson

class VBrandLogic : public OpensOneChest<BrandEvents::BrandChestSetOpen, BrandEvents::BrandChestIsOpen> {
private:
    void registerEvents() override;

    // ---- what the server learns about the player ----
    ON(GameEvents::LoginFinished);
    ON(GameEvents::UserDataLoaded);
    ON(UserDataProps::Level);
    ON(UserDataProps::AvatarUrl) { UploadMemberInfo(); }
    ON(UserDataProps::Name) { UploadMemberInfo(); }
    ON(UserDataProps::PlayerFrame) { UploadMemberInfo(); }
    ON(UserDataProps::PlayerIcon) { UploadMemberInfo(); }
    ON(VEliteTourEvent::OnRankScoreUpdate) { UploadMemberInfo(); }
    void UploadMemberInfo();

    // ---- the way in ----
    ON(BrandEvents::LoadBrandResAndDo, e);
    ON(BrandEvents::TryOpenBrandDialog, e);
    ON(BrandEvents::TryOpenBrandPreviewDialog);
    Routine LoadBundle(Callback<bool> answer, Hold waiting);
    Ref<VGameDialogBase> AnnounceUnlock();
    void OpenFindDialog(int tabIndex);

    // ---- membership ----
    ON(BrandEvents::CheckBrand);
    ON(BrandEvents::GetBrandInfo, e);
    ON(BrandEvents::CreateBrand, e);
    ON(BrandEvents::UpdateBrand, e);
    ON(BrandEvents::GetRecommendBrandInfo);
    ON(BrandEvents::SearchBrandInfo, e);
    ON(BrandEvents::JoinBrand, e);
    ON(BrandEvents::QuickJoinBrand);
    ON(BrandEvents::OnQuitBrand, e);
    ON(BrandEvents::QuitBrandResult, e);
    ON(BrandEvents::BrandKickedOut);
    ON(BrandEvents::BrandTakeFirstJoinGift);
    void Enter(const std::string& guildId, const std::string& role, const Shared<VJson::VBrandInfo>& brand);
    void LeaveLocally(bool forced);
    void FollowServer(const std::string& guildId, const std::optional<std::string>& role);
    static void TakeGemsForFounding(int price);

    // ---- VBrandLogicChat.cpp: messages and help ----
    ON(BrandEvents::BrandStateUpdate) { CheckNewMsg(); }
    ON(BrandEvents::GetChatList, e);
    ON(BrandEvents::ChatListGot);
    ON(BrandEvents::SendChatMsg, e);
    ON(BrandEvents::SendBattlePassGiftChatMsg, e);
    ON(BrandEvents::BrandSetMsgInvisible, e);
    ON(BrandEvents::BrandSetShielded, e);
    ON(BrandEvents::SetChatBattlePassMaxClaimedNum, e);
    ON(BrandEvents::RequestHelp);
    ON(BrandEvents::GetSupportInfo);
    ON(BrandEvents::HelpSupport, e);
    void LookForNews();
    void CheckNewMsg();
    void AddGetChatListCD();
    void ResetGetChatListCD() { getChatListCD = ShortestPause; }
    void SendMessage(const VJson::VBrandChatInfo& message, Callback<const VJson::VBrandSendChatMsgResult&> onReply);
    void TakeAnswer(const VJson::VBrandSendChatMsgResult& reply);
    void ReportFullRequest();

    PhoneTime _lastCheckTime;
    bool _sendingMsg = false;  // no look for news meanwhile
    PhoneTime _lastSendingMsgTime;
    static constexpr int ShortestPause = 5;
    int getChatListCD = ShortestPause;  // seconds between two looks for news
    PerPlayer<ServerTime> lastGetMsgTime, lastSupportRefreshTime;
};
