// Speaks with the game server and the maker's other services. Each request answers once, mostly in a later frame; only
// the login is ever repeated. A new request is a few lines: see Requests.h.
#pragma once
#include "game/network/Credentials.h"
#include "game/network/LoginProgress.h"
#include "game/network/MessageRecords.h"
#include "game/runtime/VComponentBase.h"
#include "game/shell/start/VersionUpdate.h"

class URLList;
struct GetUserStatisticsReply;
struct GetUserStatisticsRequest;
namespace google::protobuf {
class Message;
}  // namespace google::protobuf
namespace VelSDK {
class VNetworkHttpRequest;
}

NAMED_ENUM(IdType, USERID, NUMUSERID, FACEBOOKID, WXOPENID)

class VGameNetwork : public Singleton<VGameNetwork, VComponentBase> {
public:
    using Answer = Callback<bool, std::string>;  // with the reply, or with what went wrong
    static constexpr const char* DataID = "1";   // of the player's save on the server
    static constexpr const char* ProjectId = "nookly_china";

    // ---- the way of every request, VGameNetwork.cpp ----
    static constexpr const char* CHECK_SUM_HEAD = "checksumflag";
    static constexpr const char* QA_TEST_FLAG = "isQATesting";  // a reply with this header is not checked
    static constexpr int Timeout = 60;                          // seconds
    static void MakeHTTPRequest(const std::string& url, std::string param, bool needToken, Answer onRequestResult,
                                int timeout = Timeout);
    // Tries the addresses of the main server one after the other.
    static void PostMainServer(const std::string& query, std::string param, Answer callback);
    static std::string CalcSum(std::string_view data);
    // `signingKey` is the sum that came with the data.
    static bool CheckSum(std::string_view data, std::string_view signingKey) { return CalcSum(data) == signingKey; }

    // ---- device and player, as analytics and the store describe them, CommonInfo.cpp ----
    static Json GetCommonInfo(bool withClientCustoms);
    static Json GetSimpleCommonInfo();
    static std::string GetAndroidId();

    // ---- the session, Login.cpp; a login ends in ServerUserDataGot ----
    static inline LoginProgress login;
    MEMBER_ENUM(LoginState, None, Ok, Fail, HasToken)  // what requests have for a token
    static LoginState loginState() { return _loginState; }
    static const std::string& sessionToken() { return _sessionToken; }
    static const std::string& uid() { return _uid; }  // of the last login
    static void LoginByTokenOrDid(const std::string& sToken);
    static void LoginBySMS(const std::string& mobile, const std::string& verifyCode);
    static void LoginByAppleToken(const std::string& appleToken);
    static void LoginByChannelToken(const std::string& channelUid, const std::string& channelToken);
    // `deviceId` is not read: the credential names this device in any case.
    static void EnsureToken(CredentialType type, const std::string& deviceId, const std::string& sToken,
                            Callback<bool> callback);
    static void EndSession();  // what is still on its way for it no longer counts

    // ---- the account, AccountRequests.cpp ----
    static void PreflightSocialUserSMS(const std::string& dataId, const std::string& mobile, Answer callback);
    static void BindSocialUserSMS(const std::string& dataId, const std::string& mobile, const std::string& code,
                                  Answer callback);
    static void BindSocialUserAppleSignIn(const std::string& dataId, const std::string& appleToken, Answer callback);
    static void BindSocialUserAndroidChannel(const std::string& dataId, const std::string& channelUid,
                                             const std::string& channelToken, Answer callback);
    // `data` and `versionMap` are JSON objects, as texts: building a tree of a whole save would take several frames.
    static void Save(const std::string& data, const std::string& versionMap, Answer callback);

    // ---- what is kept of players, catalogue/PlayerRequests.cpp ----
    using Briefs = Dict<std::string, VJson::UserBrief>;  // by user id
    static void GetUserBriefs(IdType idType, const List<std::string>& ids, const List<std::string>& fields,
                              Callback<bool, Briefs> callback, Ptr<const VJson::BatchOptionsInfo> options = nullptr);
    static void IsPictureExist(const std::string& name, Callback<bool> callback);  // true when that is not known
    static void UploadPicture(std::string bytes, const std::string& name, Callback<> callback);  // silent when it fails
    static void RequestReviewData(const GetUserStatisticsRequest& request,
                                  Callback<bool, GetUserStatisticsReply> callback);

    // ---- what is newer, catalogue/UpdateRequests.cpp ----
    static void RequestDyncTables(int group, int version);  // sends DyncTableGot
    static void RequestVersionUpdate(Callback<bool, VJson::VersionUpdateContent> callback);

    // ---- certification, catalogue/CertificationRequests.cpp ----
    static void CertCheck(const VJson::VCertificationCheckRequest& request,
                          Callback<bool, VJson::VCertificationCheckResult> callback);
    static void CertQuery(const VJson::VCertificationQueryRequest& request,
                          Callback<bool, VJson::VCertificationQueryResult> callback);
    static void CertLoginOut(const VJson::VCertificationLoginOutRequest& request,
                             Callback<bool, VJson::VCertificationLoginOutResult> callback);

    // ---- analytics, catalogue/AnalyticsRequests.cpp ----
    static void SendInHouseBi(std::string batch, int64_t sequenceId, Callback<bool, int64_t, std::string> callback);

    // ---- ranks and mails, catalogue/RankAndMailRequests.cpp ----
    // Calls back with true and no ranks when the server refuses.
    static void RequestRank(const std::string& rankId, int64_t start, int64_t end, int nearCount,
                            Callback<bool, std::optional<VJson::RankData>> callback, const std::string& subId = {});
    // Calls back with true for any answer, a refusal too.
    static void UpdateRank(const std::string& rankId, const std::string& userId, int64_t score, int mode,
                           const List<int64_t>& extra, Callback<bool> callback);
    static void GetRankInfo(const std::string& rankId, Callback<bool, VJson::RankInfo> callback);
    static void LoadMail(Callback<bool, List<VJson::Mail>> callback);
    static void ReadMail(const List<std::string>& mailIds, int action, Callback<bool> callback);
    static void SendMail(const VJson::MailContent& mail, const std::string& receiver, int expirySeconds,
                         Callback<bool> callback = {});
    static void SendMails(const VJson::MailContent& mail, const List<std::string>& receivers, int expirySeconds,
                          Callback<bool> callback = {});

    // ---- timed events, catalogue/ActivityRequests.cpp ----
    static void RedeemVerify(const std::string& code, Callback<std::optional<VJson::RedeemCodeInfo>> callback);
    static void LoadInviteInfo(const std::string& activityId, Callback<bool> callback);  // into the player's record
    static void UseInviteCode(const std::string& activityId, const std::string& inviteCode, Callback<bool> callback);
    // Both requests for invitations' rewards call back with None when there was no answer.
    static void GetInviteReward(const std::string& activityId, const List<int>& rewardIds,
                                Callback<ServerErrCode> callback);
    static void RecordInviteReward(const std::string& activityId, const List<int>& rewardIds,
                                   Callback<ServerErrCode> callback);
    static void GetUserTag(Callback<bool> callback);  // whether the player was away for long; noted in his record
    static void Lottery(int count, Answer callback);
    static void LotteryFinal(Answer callback);

    // ---- purchases, catalogue/PurchaseRequests.cpp ----
    static void RegisterIAPUser();
    static void GetSubscriptionStatus(const std::string& userId, Answer callback);
    static void PayCNGetPendingOrderList(Answer callback);
    static void PayCNCreateOrder(
        const std::string& store, const std::string& cost, const std::string& title, const std::string& productId,
        Callback<bool, std::string, std::string> callback);  // the signed data or what went wrong; the order
    static void PayCNCancelOrderReply(const std::string& orderId, Answer callback);
    static void PayCNConsumeOrder(const std::string& orderId, Answer callback);
    static void PayQueryOrder(const std::string& orderId, Callback<bool, std::string> callback);  // its product
    static void PayCNIapSign(const std::string& store, const std::string& data,
                             Callback<bool, Dict<std::string, std::string>> callback);

    // ---- friends, catalogue/FriendRequests.cpp ----
    using Codes = Dict<std::string, ServerErrCode>;  // what became of each id
    // Calls back with the friends' ids, their likes and the player's own.
    static void GetGameFriendList(Callback<bool, List<std::string>, List<int>, int> callback);
    static void GetGameFriendRecommendList(Callback<bool, List<std::string>> callback);
    static void GetGameFriendNotifyList(Callback<bool, List<VJson::FriendNotifyInfo>, int> callback);
    static void SendGameFriendSendNotify(VFriendNotifyType type, const List<std::string>& receivers,
                                         Callback<bool, Codes> callback, std::string idempotentKey = {},
                                         Ptr<const VJson::FriendNotifyExtInfo> extra = nullptr);
    static void SendGameFriendHandleNotify(const List<std::string>& notifyIds, VFriendHandleOp operation,
                                           Callback<bool, Codes> callback);
    static void SendGameFriendRemove(const List<std::string>& userIds, Callback<bool, Codes> callback);
    static void SendRecruitFriend(int friendCount, Callback<bool> callback);

    // ---- brands, catalogue/BrandRequests.cpp ----
    static void CheckBrand(Callback<bool, VJson::VBrandCheckResult> callback);
    static void CreateBrand(const VJson::VBrandCreateInfo& request, Callback<bool, VJson::VBrandCreatResult> callback);
    static void UpdateBrand(const VJson::VBrandUpdateInfo& request, Answer callback);
    static void GetBrandInfo(const std::string& guildId, bool isSelf, Callback<bool, VJson::VGetBrandResult> callback);
    static void UpdateMemberInfo(const VJson::VBrandMemberUpdateInfo& request, Answer callback);
    static void UpdateMemberRecord(int level, Answer callback);
    static void GetRecommendBrandList(const VJson::VBrandRecommandInfo& request,
                                      Callback<bool, VJson::VGetRecommandBrandListResult> callback);
    static void SearBrand(const std::string& keyword, Callback<bool, VJson::VBrandSearchResult> callback);
    static void JoinBrand(const VJson::VBrandJoinInfo& request, Callback<bool, VJson::VBrandJoinResult> callback);
    static void QuickJoin(const VJson::VBrandQuickJoinInfo& request,
                          Callback<bool, VJson::VBrandQuickJoinResult> callback);
    static void LeaveBrand(const Json& request, Answer callback);
    static void BrandChatNewMsg(const Json& request, Callback<bool, VJson::VBrandChatNewMsgResult> callback);
    static void BrandSendChatMsg(const Json& request, Callback<bool, VJson::VBrandSendChatMsgResult> callback);
    static void BrandGetChatList(const Json& request, Callback<bool, VJson::VBrandGetChatListResult> callback);
    static void ReportChat(const VJson::VBrandChatInfo& message);
    static void CreateSupport(const VJson::VBrandCreateSupport& request,
                              Callback<bool, VJson::VBrandCreateSupportResult> callback);
    static void GetSupportInfo(const VJson::VBrandGetSupportInfo& request,
                               Callback<bool, VJson::VBrandGetSupportInfoResult> callback);
    static void HelpSupportInfo(const VJson::VBrandHelpSupportInfo& request,
                                Callback<bool, VJson::VBrandHelpSupportInfoResult> callback);
    static void GuildActivityBrandChatBattlePassGift(const VJson::VBrandChatBattlePassGiftRequest& request,
                                                     Callback<bool, VJson::VBrandChatBattlePassGiftResult> callback);
    static void RequestBrandRankStatus(const std::string& rankId, Callback<bool, VJson::VBrandRankStatus> callback);
    static void RequestBrandUserRankList(const std::string& rankId, const std::string& period,
                                         Callback<bool, VJson::VBrandUserRankData> callback);
    static void RequestBrandRankList(const std::string& rankId, Callback<bool, VJson::VBrandRankListData> callback);
    static void RequestBrandRankList(const std::string& rankId, int start, int end,
                                     Callback<bool, VJson::VBrandRankListData> callback);
    static void RequestHistoryBrandRankList(const std::string& rankId, const std::string& period,
                                            Callback<bool, VJson::VBrandRankListData> callback);
    static void BrandUpdateUserRankScore(const std::string& rankId, int64_t score, Callback<bool> callback);
    static void GetGuildActivityInfo(const List<int>& activityIds,
                                     Callback<bool, VJson::VBrandActivityListInfo> callback);
    static void GetGuildActivityGetRankInfo(const VJson::VBrandActivityRequestInfo& request,
                                            Callback<bool, VJson::VBrandActivityRankInfo> callback);
    static void GuildActivityUpdateRankScore(const VJson::VBrandActivityRequestInfo& request,
                                             Callback<bool, VJson::VBrandActivityUpdateRankScore> callback);
    static void GuildActivityGetUserInfo(const VJson::VBrandActivityRequestInfo& request,
                                         Callback<bool, VJson::VBrandActivityGetUserInfo> callback);

    // ---- the socket, which nobody connects, socket/SocketMessages.cpp ----
    template <class Data> static inline Signal<const Data&> handlerDic;  // of a message, or of news of the connection
    static std::string SendMessage(const google::protobuf::Message& message);  // the bytes that a client would send

    // ---- nobody calls these yet ----
    static void AddCommonFieldsToObj(Json& content);  // all as texts
    static void RequestUncompletedConsumableIAP(const Json& request, Answer callback);
    static void IAPDone(const Json& transactions, Answer callback);
    static void CheckBrandNameRepeat(const std::string& name, Callback<bool, VJson::VBrandCheckNameResult> callback);
    template <class Data> static void AddHandler(Callback<const Data&> handler) {
        handlerDic<Data> += std::move(handler);
    }

private:
    struct FailoverPost;
    static void OnSendRequest(VelSDK::VNetworkHttpRequest& request);
    static void PostInternal(const Shared<FailoverPost>& post);
    static void OnPostFailed(const Shared<FailoverPost>& post, const std::string& url, const std::string& text);
    static void ReportLogin(const std::string& url, bool result, const std::string& text);

    static void LoginImp(const Json& credential, const std::string& sToken);
    static void OnLoginReply(const Json& reply, const std::string& sToken, bool isFirstLogin);
    static void RepeatLogin(const std::string& sToken);
    static bool OnTokenReply(const Json& reply);
    static void TakePurchaseSwitch(const Json& reply);
    static inline LoginState _loginState = LoginState::None;
    static inline std::string _sessionToken, _uid;
    static inline int _session = 0;  // counts logins and ends of sessions
    static inline int _unknownProjectRepeats = 0;
    static inline DateTime _beginLoginTime;
    static inline int _retryTimes = 0;  // how often the login has gone on to another address
    static inline bool _firstLoginInThisSession = true;
};
