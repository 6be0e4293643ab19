#include "game/network/VHttpManager.h"

#include "engine/view/CalmFrame.h"

namespace VelSDK {
static const WebRequest::Header jsonType{"Content-Type", "application/json; charset=UTF-8"};

static bool hasFailed(const WebRequest& request) { return request.status == 0 || request.status >= 400; }

// ---- a POST of JSON ----

VNetworkHttpRequest::VNetworkHttpRequest(std::string url, std::string param, bool needToken, Handler onRequestResult,
                                         int timeout)
    : NeedToken(needToken),
      OnRequestResult(std::move(onRequestResult)),
      url(std::move(url)),
      param(std::move(param)),
      timeout(timeout) {}

void VNetworkHttpRequest::SetHeader(const std::string& name, std::string value) {
    if (mHeaders.Has(name)) throw Error("the header " + name + " is set already");
    mHeaders[name] = std::move(value);
}

Shared<WebRequest> VNetworkHttpRequest::CreateEngineWebRequest() {
    Log::Info("WWW req: " + url);
    auto request = WebRequest::Post(url, std::move(param));  // it may be a whole save
    request->timeout = timeout;
    if (!request->body.empty()) request->headers.push_back(jsonType);
    for (auto& [name, value] : mHeaders) request->headers.push_back({name, value});
    return request;
}

Routine VNetworkHttpRequest::DoRequest(Shared<VNetworkHttpRequest> request) {
    const std::string& url = request->url;
    Shared<WebRequest> exchange = request->CreateEngineWebRequest();
    AddSendingUrl(url);
    exchange->Send();
    co_await Finished(exchange);
    co_await CalmFrame();
    RemoveSendingUrl(url);
    if (hasFailed(*exchange)) {
        std::string error = exchange->error.empty() ? Format("HTTP {0}", exchange->status) : exchange->error;
        Log::Warning("WWW {0} err: {1} {2}", url, error, exchange->status);
        request->OnRequestResult(false, error, exchange);
    } else {
        Log::Info("WWW rsp: " + url);
        request->OnRequestResult(true, exchange->answer, exchange);
    }
}

void VNetworkHttpRequest::AddSendingUrl(const std::string& url) {
    _sendingUrls.push_back(url);
    OutputSendingUrl();
}

void VNetworkHttpRequest::RemoveSendingUrl(const std::string& url) {
    _sendingUrls.Remove(url);
    OutputSendingUrl();
}

void VNetworkHttpRequest::OutputSendingUrl() {
    std::string text = Format("sending url:{0}", _sendingUrls.Count());
    for (int place = 1; const std::string& url : _sendingUrls) text += Format("\nsending url {0}. {1}", place++, url);
    Log::Info(text + "\n");
}

void VHttpManager::MakeHTTPRequest(std::string url, std::string param, Handler onRequestResult, int timeout) {
    auto request = Shared<VNetworkHttpRequest>::Make(std::move(url), std::move(param), false, onRequestResult, timeout);
    StartRoutine(VNetworkHttpRequest::DoRequest(request));
}

void VHttpManager::MakeHTTPRequest(std::string url, std::string param,
                                   const Function<void(VNetworkHttpRequest&)>& OnSendRequest, Handler onRequestResult,
                                   int timeout) {
    auto request = Shared<VNetworkHttpRequest>::Make(std::move(url), std::move(param), true, onRequestResult, timeout);
    OnSendRequest(*request);
    StartRoutine(VNetworkHttpRequest::DoRequest(request));
}

// ---- plain calls ----

static Shared<WebRequest> withToken(Shared<WebRequest> request, const std::string& token) {
    if (!token.empty()) request->headers.push_back({"authorization", "bearer " + token});
    return request;
}

void VHttpManager::Get(std::string url, const std::string& token, Answer callback) {
    StartRequest(withToken(WebRequest::Get(std::move(url)), token), std::move(callback));
}

void VHttpManager::Post(std::string url, std::string data, const std::string& token, Answer callback) {
    auto request = WebRequest::Post(std::move(url), std::move(data));
    request->headers.push_back(jsonType);
    StartRequest(withToken(request, token), std::move(callback));
}

void VHttpManager::Upload(std::string url, std::string filename, std::string data, Answer callback) {
    WebRequest::Part file{"file", std::move(data), std::move(filename), "image/png"};
    StartRequest(WebRequest::PostForm(std::move(url), {file}), std::move(callback));
}

void VHttpManager::StartRequest(Shared<WebRequest> request, Answer callback) {
    Instance()->StartRoutine(DoRequest(std::move(request), std::move(callback)));
}

Routine VHttpManager::DoRequest(Shared<WebRequest> request, Answer callback) {
    request->Send();
    co_await Finished(request);
    co_await CalmFrame();
    if (hasFailed(*request))
        Log::Warning("http err:url={0}, code={1},text={2}", request->url, request->status, request->answer);
    callback(!hasFailed(*request), request->answer);
}
}  // namespace VelSDK
