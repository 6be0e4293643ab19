#include "game/resources/download/VDownloadAgentHelper.h"

#include "engine/io/WebRequest.h"
#include "game/resources/loading/VBundleCache.h"

// ---- what they share ----
void VDownloadAgentHelperBase::CheckHandlers() const {
    if (!DownloadAgentHelperUpdate || !DownloadAgentHelperComplete || !DownloadAgentHelperError)
        throw Error("Download agent helper handler is invalid.");
}

void VDownloadAgentHelperBase::Send(Shared<WebRequest> request) {
    Reset();
    m_EngineWebRequest = std::move(request);
    m_EngineWebRequest->Send();
}

void VDownloadAgentHelperBase::Reset() {
    if (auto request = std::exchange(m_EngineWebRequest, nullptr)) request->Abort();
    m_LastDownloadedSize = 0;
    _isThereAlready = false;
}

void VDownloadAgentHelperBase::Frame() {
    if (std::exchange(_isThereAlready, false)) return DownloadAgentHelperComplete({.DownloadProgress = 1});
    const Shared<WebRequest> request = m_EngineWebRequest;
    if (!request) return;
    if (request->IsDone()) return Finish(request);
    if (request->received <= m_LastDownloadedSize) return;
    m_LastDownloadedSize = request->received;
    DownloadAgentHelperUpdate(
        {.DownloadedBytes = request->received, .DownloadProgress = request->Progress(), .DownloadRequest = request});
}

static std::string failureOf(const WebRequest& request) {
    if (!request.error.empty()) return request.error;
    return request.status >= 400 ? Format("HTTP/1.1 {0}", request.status) : "";
}

void VDownloadAgentHelperBase::Finish(const Shared<WebRequest>& request) {
    m_EngineWebRequest = nullptr;
    Args args{.DownloadedBytes = std::ssize(request->answer), .DownloadProgress = 1, .DownloadRequest = request};
    args.ErrorMessage = failureOf(*request);
    if (args.ErrorMessage.empty()) args.ErrorMessage = Refuse(*request);
    (args.ErrorMessage.empty() ? DownloadAgentHelperComplete : DownloadAgentHelperError)(args);
}

// ---- files ----
void VDownloadEngineWebRequestAgentHelper::Download(const std::string& downloadUri, int64_t fromPosition,
                                                    std::optional<int64_t> toPosition) {
    CheckHandlers();
    auto request = WebRequest::Get(downloadUri);
    if (fromPosition > 0 || toPosition)
        request->headers.push_back(
            {"Range", Format("bytes={0}-{1}", fromPosition, toPosition ? std::to_string(*toPosition) : "")});
    Send(request);
}

// ---- bundles ----
void VUpdateAgentHelper::Download(const std::string& downloadUri, const Hash128& hash, const VAssetBundleName& name) {
    constexpr double longestDownload = 1800;
    CheckHandlers();
    if (downloadUri.empty()) throw Error("Download agent helper downloadUri is null.");
    if (!hash.IsValid()) throw Error("Download agent helper hash is invalid.");
    _hash = hash;
    _name = name;
    if (VBundleCache::IsCached(name, hash)) return CompleteWithoutRequest();
    auto request = WebRequest::Get(downloadUri);
    request->timeout = longestDownload;
    Send(request);
}

std::string VUpdateAgentHelper::Refuse(const WebRequest& request) {
    return VBundleCache::Store(*_name, _hash, request.answer) ? "" : "The bundle is damaged or cannot be kept.";
}
