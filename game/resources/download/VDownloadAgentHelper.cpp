#include "game/resources/download/VDownloadAgentHelper.h"

#include "engine/io/Files.h"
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
    _examination = {};
}

void VDownloadAgentHelperBase::Frame() {
    if (std::exchange(_isThereAlready, false)) return DownloadAgentHelperComplete({.DownloadProgress = 1});
    if (_examination.valid()) return FinishExamination();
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
    _examined = {.DownloadedBytes = std::ssize(request->answer),
                 .DownloadProgress = 1,
                 .ErrorMessage = failureOf(*request),
                 .DownloadRequest = request};
    if (_examined.ErrorMessage.empty()) _examination = Examine(request);
    if (_examination.valid())
        FinishExamination();
    else
        Report(std::exchange(_examined, {}));
}

void VDownloadAgentHelperBase::FinishExamination() {
    if (_examination.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) return;
    _examined.ErrorMessage = _examination.get();
    Report(std::exchange(_examined, {}));
}

void VDownloadAgentHelperBase::Report(const Args& args) {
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

// To check and to write megabytes takes longer than a frame has.
std::future<std::string> VUpdateAgentHelper::Examine(const Shared<WebRequest>& request) {
    auto store = [name = *_name, hash = _hash, bundle = std::move(request->answer)]() -> std::string {
        return VBundleCache::Store(name, hash, bundle) ? "" : "The bundle is damaged or cannot be kept.";
    };
    return std::async(Files::HasThread() ? std::launch::async : std::launch::deferred, std::move(store));
}
