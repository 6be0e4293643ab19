// For whoever leads to content that may still have to be fetched. `go` is called at once when it is there, else when
// the player has watched the download; without a network he is told so, and it is not called.
#pragma once
#include "engine/core/Callback.h"

void GoWhenDownloaded(const Function<bool()>& isReady, const Callback<>& go);
