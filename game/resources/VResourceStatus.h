#pragma once
#include "engine/core/NamedEnum.h"

// The state of a bundle; None: not a bundle of its own.
NAMED_ENUM(VResourceStatus, None = -1, DownloadWait, Downloading, BundleUnuse, BundleReady, ResourceDiscard)
