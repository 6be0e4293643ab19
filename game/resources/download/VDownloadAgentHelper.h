// Carries one download at a time for an agent, which hears how it goes.
#pragma once
#include <future>

#include "engine/core/Hash128.h"
#include "engine/scene/SceneObject.h"
#include "game/resources/records/VAssetBundleName.h"

class WebRequest;

struct VDownloadAgentHelperEventArgs {
    int64_t DownloadedBytes = 0;
    float DownloadProgress = 0;  // 0 to 1
    std::string ErrorMessage{};
    Shared<WebRequest> DownloadRequest{};
};

class VDownloadAgentHelperBase : public Component {
public:
    using Args = VDownloadAgentHelperEventArgs;
    Signal<const Args&> DownloadAgentHelperUpdate;  // more bytes have come
    Signal<const Args&> DownloadAgentHelperComplete;
    Signal<const Args&> DownloadAgentHelperError;

    void Reset();  // abandons what is on its way

protected:
    void CheckHandlers() const;
    void Send(Shared<WebRequest> request);
    void CompleteWithoutRequest() { _isThereAlready = true; }  // in the next frame
    // The last word on what has come, perhaps in a thread: why it is not what was asked for, or an empty text.
    virtual std::future<std::string> Examine(const Shared<WebRequest>& /*request*/) { return {}; }

private:
    void Frame() override;
    void Removed() override { Reset(); }
    void Finish(const Shared<WebRequest>& request);
    void FinishExamination();
    void Report(const Args& args);

    Shared<WebRequest> m_EngineWebRequest;
    int64_t m_LastDownloadedSize = 0;
    std::future<std::string> _examination;
    Args _examined;
    bool _isThereAlready = false;
};

// Any file. Both positions are part of it.
class VDownloadEngineWebRequestAgentHelper : public VDownloadAgentHelperBase {
public:
    void Download(const std::string& downloadUri, int64_t fromPosition = 0, std::optional<int64_t> toPosition = {});
};

// A bundle, which goes into the cache of bundles. One that is there already is not fetched again.
class VUpdateAgentHelper : public VDownloadAgentHelperBase {
public:
    void Download(const std::string& downloadUri, const Hash128& hash, const VAssetBundleName& name);

private:
    std::future<std::string> Examine(const Shared<WebRequest>& request) override;
    Hash128 _hash;
    std::optional<VAssetBundleName> _name;
};
