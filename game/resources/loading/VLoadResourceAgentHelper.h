// Opens one bundle at a time, on a thread where the game has such.
#pragma once
#include <future>

#include "engine/io/ZipFile.h"
#include "game/resources/records/VAssetBundleInfo.h"

class VLoadResourceAgentHelper {
public:
    void Open(const VAssetBundleInfo& bundle);
    bool IsDone() const;
    struct Opened {
        Shared<ZipFile> Resource;  // none when it failed
        std::string ErrorMessage;
    };
    Opened Take();
    void Reset() { m_Request = {}; }

private:
    std::future<Opened> m_Request;
};
