// Carries single HTTP exchanges, and knows nothing of what they say. Each caller is answered once, in a later frame.
#pragma once
#include "engine/io/WebRequest.h"
#include "game/runtime/Singleton.h"

namespace VelSDK {
// One POST of JSON.
class VNetworkHttpRequest {
public:
    using Handler = Callback<bool, std::string, Shared<WebRequest>>;  // with the reply, or with what went wrong
    VNetworkHttpRequest(std::string url, std::string param, bool needToken, Handler onRequestResult, int timeout);

    bool NeedToken;
    const std::string& Param() const { return param; }
    void SetHeader(const std::string& name, std::string value);  // an error when it has that one already
    static Routine DoRequest(Shared<VNetworkHttpRequest> request);

private:
    Shared<WebRequest> CreateEngineWebRequest();
    static void AddSendingUrl(const std::string& url);
    static void RemoveSendingUrl(const std::string& url);
    static void OutputSendingUrl();

    Handler OnRequestResult;
    std::string url, param;
    int timeout;  // seconds
    Dict<std::string, std::string> mHeaders;
    static inline List<std::string> _sendingUrls;
};

class VHttpManager : public Singleton<VHttpManager> {
public:
    using Handler = VNetworkHttpRequest::Handler;
    void MakeHTTPRequest(std::string url, std::string param, Handler onRequestResult, int timeout);
    // OnSendRequest adds the headers, within this call.
    void MakeHTTPRequest(std::string url, std::string param, const Function<void(VNetworkHttpRequest&)>& OnSendRequest,
                         Handler onRequestResult, int timeout);

    // ---- plain calls without a time-out; a failure comes with the reply too ----
    using Answer = Callback<bool, std::string>;
    static void Get(std::string url, const std::string& token, Answer callback);
    static void Post(std::string url, std::string data, const std::string& token, Answer callback);
    static void Upload(std::string url, std::string filename, std::string data, Answer callback);  // a PNG
    static void StartRequest(Shared<WebRequest> request, Answer callback);

private:
    static Routine DoRequest(Shared<WebRequest> request, Answer callback);
};
}  // namespace VelSDK
