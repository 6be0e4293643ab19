#include "game/resources/images/VAssetManagerBase.h"

#include "engine/core/Digest.h"
#include "engine/io/Files.h"
#include "engine/io/WebRequest.h"
#include "game/resources/images/FromStrangers.h"

namespace VelSDK {
std::string VAssetManagerBase::GetCorrectUrl(const std::string& url) { return std::string(Trim(url)); }

std::string VAssetManagerBase::GetFilePath(const std::string& url) const {
    return Format("{0}/{1}/{2}", Files::DataFolder(), GetAssetDirectory(), Hex(Md5(GetCorrectUrl(url))));
}

bool VAssetManagerBase::ReadKept(const std::string& url) {
    const std::string path = GetFilePath(url);
    const auto content = Files::Read(path);
    if (!content) return false;
    if (TakeIntoMemory(url, *content)) return true;
    Files::Delete(path);
    return false;
}

void VAssetManagerBase::Fetch(const std::string& url, Callback<bool> onDone) {
    const std::string address = GetCorrectUrl(url);
    if (address.empty()) return onDone(false);
    if (IsInMemory(address) || ReadKept(address)) return onDone(true);

    const bool isOnItsWay = _waiting.Has(address);
    _waiting[address].push_back(std::move(onDone));
    if (isOnItsWay) return PromoteRequestToHighest(address);
    _queuedRequests.push_back(address);
    BeginNext();
}

void VAssetManagerBase::PromoteRequestToHighest(const std::string& url) {
    const std::string address = GetCorrectUrl(url);
    if (_queuedRequests.Remove(address)) _queuedRequests.push_back(address);
}

void VAssetManagerBase::BeginNext() {
    while (_executingRequests < MaxConcurrentRequests && !_queuedRequests.empty()) {
        ++_executingRequests;
        StartRoutine(Download(_queuedRequests.Take(_queuedRequests.size() - 1)));
    }
}

Routine VAssetManagerBase::Download(std::string url) {
    constexpr int ok = 200;
    auto request = FromStrangers::Get(url);
    request->Send();
    co_await Finished(request);
    const bool isHere = request->error.empty() && request->status == ok && TakeIntoMemory(url, request->answer);
    if (isHere) Files::WriteBehind(GetFilePath(url), request->answer);
    --_executingRequests;
    const auto waiting = _waiting.At(url);
    _waiting.Remove(url);
    for (const Callback<bool>& onDone : waiting) engine::guard("download", [&] { onDone(isHere); });
    BeginNext();
}
}  // namespace VelSDK
