// Speaks with the game server and the maker's other services. Each request answers once, in a later frame; only the
// login is ever repeated. A new request is a few lines: see Requests.h.
#pragma once
#include "game/network/Credentials.h"
#include "game/runtime/VComponentBase.h"
#include "game/shell/start/VersionUpdate.h"

class URLList;
struct GetUserStatisticsReply;
struct GetUserStatisticsRequest;
namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf
namespace VelSDK {
class VNetworkHttpRequest;
}
namespace VJson {
struct BatchOptionsInfo;
struct UserBrief;
struct VCertificationCheckRequest;
struct VCertificationCheckResult;
struct VCertificationLoginOutRequest;
struct VCertificationLoginOutResult;
struct VCertificationQueryRequest;
struct VCertificationQueryResult;
}  // namespace VJson

NAMED_ENUM(IdType, USERID, NUMUSERID, FACEBOOKID, WXOPENID)

class VGameNetwork : public Singleton<VGameNetwork, VComponentBase> {
public:
    using Answer = Callback<bool, std::string>;  // with the reply, or with what went wrong
    static constexpr const char* DataID = "1";   // of the player's save on the server
    static constexpr const char* ProjectId = "nookly_china";

    // ---- the way of every request, VGameNetwork.cpp ----
    static constexpr const char* CHECK_SUM_HEAD = "checksumflag";
    static constexpr const char* QA_TEST_FLAG = "isQATesting";  // a reply with this header is not checked
    static constexpr int Timeout = 60;
    static void MakeHTTPRequest(const std::string& url, std::string param, bool needToken, Answer onRequestResult,
                                int timeout = Timeout);
    static void PostMainServer(const std::string& query, std::string param,
                               Answer callback);  // tries all its addresses
    static std::string CalcSum(std::string_view data);
    static bool CheckSum(std::string_view data, std::string_view signingKey) { return CalcSum(data) == signingKey; }

    // ---- device and player, as analytics and the store describe them, CommonInfo.cpp ----
    static Json GetCommonInfo(bool withClientCustoms);
    static Json GetSimpleCommonInfo();
    static void AddCommonFieldsToObj(Json& content);  // all as texts
    static std::string GetAndroidId();

    // ---- the session, Login.cpp; a login ends in ServerUserDataGot ----
    MEMBER_ENUM(LoginState, None, Ok, Fail, HasToken)
    static inline LoginState loginState = LoginState::None;
    static inline std::string sessionToken;
    static inline std::string uid;  // of the last login
    static void LoginByTokenOrDid(const std::string& sToken);
    static void LoginBySMS(const std::string& mobile, const std::string& verifyCode);
    static void LoginByAppleToken(const std::string& appleToken);
    static void LoginByChannelToken(const std::string& channelUid, const std::string& channelToken);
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
    // Both are JSON objects, as texts: building a tree of a whole save would take several frames.
    static void Save(const std::string& data, const std::string& versionMap, Answer callback);

    // ---- other players, pictures, tables and versions, MiscRequests.cpp ----
    using Briefs = Dict<std::string, VJson::UserBrief>;  // by user id
    static void GetUserBriefs(IdType idType, const List<std::string>& ids, const List<std::string>& fields,
                              Callback<bool, Briefs> callback, Ptr<const VJson::BatchOptionsInfo> options = nullptr);
    static void IsPictureExist(const std::string& name, Callback<bool> callback);  // true when that is not known
    static void UploadPicture(std::string bytes, const std::string& name, Callback<> callback);  // silent when it fails
    static void RequestDyncTables(int group, int version);                                       // sends DyncTableGot
    static void RequestVersionUpdate(Callback<bool, VJson::VersionUpdateContent> callback);
    static void RequestReviewData(const GetUserStatisticsRequest& request,
                                  Callback<bool, GetUserStatisticsReply> callback);

    // ---- certification and analytics, ServiceRequests.cpp ----
    static void CertCheck(const VJson::VCertificationCheckRequest& request,
                          Callback<bool, VJson::VCertificationCheckResult> callback);
    static void CertQuery(const VJson::VCertificationQueryRequest& request,
                          Callback<bool, VJson::VCertificationQueryResult> callback);
    static void CertLoginOut(const VJson::VCertificationLoginOutRequest& request,
                             Callback<bool, VJson::VCertificationLoginOutResult> callback);
    static void SendInHouseBi(std::string batch, int64_t sequenceId, Callback<bool, int64_t, std::string> callback);

    // ---- the socket, which nobody connects, socket/SocketMessages.cpp ----
    using TocHandler = Callback<const google::protobuf::Message&>;
    static void AddHandler(const google::protobuf::Descriptor* type, TocHandler handler);
    static std::string SendMessage(const google::protobuf::Message& message);  // the bytes that a client would send

private:
    static inline Dict<const google::protobuf::Descriptor*, Signal<const google::protobuf::Message&>> handlerDic;

    struct FailoverPost;
    static void OnSendRequest(VelSDK::VNetworkHttpRequest& request);
    static void PostInternal(const Shared<FailoverPost>& post);
    static void OnPostFailed(const Shared<FailoverPost>& post, const std::string& url, const std::string& text);
    static void ReportLogin(const std::string& url, bool result, const std::string& text);

    static void LoginImp(const Json& credential, const std::string& sToken);
    static void OnLoginReply(const Json& reply, const std::string& sToken, bool isFirstLogin);
    static void RepeatLogin(const std::string& sToken);
    static bool OnTokenReply(const Json& reply);
    static inline int _session = 0;  // counts logins and ends of sessions
    static inline int _unknownProjectRepeats = 0;
    static inline DateTime _beginLoginTime;
    static inline int _retryTimes = 0;  // addresses that failed since then
    static inline bool _firstLoginInThisSession = true;
};
