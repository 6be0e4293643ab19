// Refuses an update that would leave players without something. The error lists what.
#pragma once
#include "engine/core/Dict.h"

namespace UpdateCheck {
// Files and pictures that its tables, templates and pictures name: they are in one of its `bundles`, or in the app
// whose content is in `released`. The present content folder is that of the update.
void ExpectWhatIsNamed(const Dict<std::string, std::string>& bundles, const std::string& released);

// The app whose content is in `released` can read `tables`: they have as many columns as its own.
void ExpectReadableTables(const std::string& tables, const std::string& released);

// The looks of furniture that the app, or an earlier version in the folder `updates`, has sold are still in `tables`.
void ExpectWhatWasSold(const std::string& tables, const std::string& updates, int version, const std::string& released);
}  // namespace UpdateCheck
