#pragma once
#include "engine/core/NamedEnum.h"

// The state of a bundle. BundleUnuse: it is on the device, but not loaded; ResourceDiscard: it is not to be fetched;
// None: not a bundle of its own.
NAMED_ENUM(VResourceStatus, None = -1, DownloadWait, Downloading, BundleUnuse, BundleReady, ResourceDiscard)

// Whether it is on the device; with checkReady also loaded.
inline bool IsThere(VResourceStatus status, bool checkReady) {
    return status == VResourceStatus::None || status == VResourceStatus::BundleReady ||
           (status == VResourceStatus::BundleUnuse && !checkReady);
}
