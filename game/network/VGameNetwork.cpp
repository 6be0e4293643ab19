#include "game/network/VGameNetwork.h"

#include "engine/core/Clock.h"
#include "engine/core/Digest.h"
#include "engine/view/CalmFrame.h"
#include "game/network/VHttpManager.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VTimerManager.h"

using VelSDK::VHttpManager;

// ---- one request ----

std::string VGameNetwork::CalcSum(std::string_view data) { return Hex(Md5(data, VGameConfig::MD5_SIGING_KEY)); }

void VGameNetwork::OnSendRequest(VelSDK::VNetworkHttpRequest& request) {
    if (request.NeedToken && !_sessionToken.empty()) {
        request.SetHeader("authorization", "bearer " + _sessionToken);
        request.SetHeader("appId", VGameConfig::REAL_NAME_CERT_APPID);
        request.SetHeader("bizId", VGameConfig::REAL_NAME_CERT_BIZID);
        Log::Info("session headers set");
    }
    request.SetHeader(CHECK_SUM_HEAD, CalcSum(request.Param()));
}

static bool isExempt(const std::string& url) {
    const std::string exempt[] = {VGameConfig::IAPServer(), VGameConfig::BIServer,
                                  VGameConfig::MainServer() + "/v2/account", VGameConfig::DalvoServer};
    return std::ranges::any_of(exempt, [&](auto& part) { return !part.empty() && url.find(part) != url.npos; });
}

static bool passesCheck(const WebRequest& exchange) {
    if (!exchange.AnswerHeader(VGameNetwork::QA_TEST_FLAG).empty() || isExempt(exchange.url)) return true;
    std::string sum = exchange.AnswerHeader(VGameNetwork::CHECK_SUM_HEAD);
    if (sum.empty() || VGameNetwork::CheckSum(exchange.answer, sum)) return true;
    Log::Error("Request failed, checksum not match! url = {0}, checkSum = {1}", exchange.url, sum);
    return false;
}

void VGameNetwork::MakeHTTPRequest(const std::string& url, std::string param, bool needToken, Answer onRequestResult,
                                   int timeout) {
    auto answered = [onRequestResult](bool ok, std::string text, const Shared<WebRequest>& exchange) {
        onRequestResult(ok && passesCheck(*exchange), std::move(text));
    };
    VHttpManager::Handler check = loose(answered);
    if (needToken)
        VHttpManager::Instance()->MakeHTTPRequest(url, std::move(param), &OnSendRequest, check, timeout);
    else
        VHttpManager::Instance()->MakeHTTPRequest(url, std::move(param), check, timeout);
}

// ---- one after the other, until an address answers ----

struct VGameNetwork::FailoverPost {
    URLList& addresses;
    std::string query, param;
    Answer callback;
    int retry;       // addresses left in this round
    int retryRound;  // rounds left after it
};

void VGameNetwork::PostMainServer(const std::string& query, std::string param, Answer callback) {
    URLList& addresses = VGameConfig::MainServerList;
    PostInternal(Shared<FailoverPost>::Make(addresses, query, std::move(param), callback, addresses.RetryCount(),
                                            addresses.RetryRound));
}

void VGameNetwork::PostInternal(const Shared<FailoverPost>& post) {
    std::string url = post->addresses.Url() + post->query;
    Log::Info("LoginProcedure >> post try, {0}, retry = {1}, retryRound = {2}", url, post->retry, post->retryRound);
    MakeHTTPRequest(url, post->param, true, loose([post, url](bool ok, std::string text) {
        if (!ok) return OnPostFailed(post, url, text);
        Log::Info("post ok");
        ReportLogin(url, true, text);
        post->addresses.Save();
        // The reply holds a whole save: looking into it for the report is enough for one frame.
        RoutineExtensions::Execute(FrameOfItsOwn(),
                                   loose([post, text = std::move(text)] { post->callback(true, text); }));
    }));
}

void VGameNetwork::OnPostFailed(const Shared<FailoverPost>& post, const std::string& url, const std::string& text) {
    bool hasOtherAddress = post->addresses.Next();
    if (hasOtherAddress) {
        ++_retryTimes;
        if (--post->retry > 0) return PostInternal(post);
    }
    if (post->retryRound > 0) {
        --post->retryRound;
        post->retry = post->addresses.RetryCount();
        auto nextRound = loose([post] {
            PostInternal(post);
            return true;
        });
        VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(post->addresses.RetryRoundDelay, nextRound);
        return;
    }
    ReportLogin("", false, text);
    Log::Info(hasOtherAddress ? "post fail!" : Format("bad url:{0}", url));
    post->callback(false, text);
}

// The "err_code" of a reply, found without reading the whole save behind it.
static std::string codeIn(std::string_view reply) {
    constexpr std::string_view key = "\"err_code\"";
    const size_t said = reply.find(key);
    if (said == reply.npos) return {};
    const size_t opened = reply.find_first_not_of(": ", said + key.size());
    if (opened == reply.npos || reply[opened] != '"') return {};
    const size_t closed = reply.find('"', opened + 1);
    return closed == reply.npos ? std::string() : std::string(reply.substr(opened + 1, closed - opened - 1));
}

// A reply holds the token and the save: analytics gets no more of it than its code, even when it is broken.
static std::string reportable(bool result, const std::string& text) {
    bool isReply = result || text.find_first_of("{\"") != text.npos;
    return isReply ? codeIn(text) : text;
}

void VGameNetwork::ReportLogin(const std::string& url, bool result, const std::string& text) {
    double seconds = Clock::Local() - _beginLoginTime;
    Send(BiEvents::VGB_SendLoginNetwork::Create(url, result, seconds, _retryTimes, reportable(result, text)));
}
