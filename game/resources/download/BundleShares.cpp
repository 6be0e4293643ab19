#include "game/resources/download/BundleShares.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"

bool IsLatestDownloaded(const std::string& bundle) {
    return bundle.empty() || IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundle)), false);
}

static float progressOf(const VUpdateTask& task) {
    switch (task.Status) {
        case VTaskStatus::Done: return 1;
        case VTaskStatus::Start:
        case VTaskStatus::Doing: return task.Progress;
        default: return 0;
    }
}

bool BundleShares::Hear(const VUpdateTask& task) {
    if (!task.UserData) return false;
    bool isHeard = false;
    for (Part& part : _parts) {
        if (part.bundle != task.UserData->AssetBundleName.FullName()) continue;
        part.progress = progressOf(task);
        isHeard = true;
    }
    return isHeard;
}

float BundleShares::Fill() const {
    float fill = 0;
    for (const Part& part : _parts) fill += part.share * part.progress;
    return fill;
}

bool BundleShares::AreAllHere() const {
    return std::ranges::all_of(_parts, [](const Part& part) { return part.progress >= 1; });
}
