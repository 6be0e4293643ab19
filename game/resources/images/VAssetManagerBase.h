// Fetches files from addresses anywhere on the web, and keeps them. One at a time; who asked last is served first.
#pragma once
#include "engine/core/Dict.h"
#include "engine/scene/SceneObject.h"

namespace VelSDK {
class VAssetManagerBase : public Component {
public:
    int MaxConcurrentRequests = 1;
    void PromoteRequestToHighest(const std::string& url);  // if it still waits

    static std::string GetCorrectUrl(const std::string& url);  // without the blanks around it
    std::string GetFilePath(const std::string& url) const;     // of the kept file, which need not be there

protected:
    // From memory, from the disk or from the web: whether it is in memory now. Who asks for what is on its way gets the
    // same answer.
    void Fetch(const std::string& url, Callback<bool> onDone);

    virtual std::string GetAssetDirectory() const = 0;
    virtual bool IsInMemory(const std::string& url) const = 0;
    virtual bool TakeIntoMemory(const std::string& url, const std::string& content) = 0;  // false: it is of no use

private:
    bool ReadKept(const std::string& url);
    void BeginNext();
    Routine Download(std::string url);

    Dict<std::string, List<Callback<bool>>> _waiting;  // by address: also those that are being fetched
    List<std::string> _queuedRequests;                 // the last is the next
    int _executingRequests = 0;
};
}  // namespace VelSDK
