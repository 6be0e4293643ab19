// Refuses an update that would leave players without something. The error lists what.
#pragma once
#include "engine/core/Dict.h"

namespace UpdateCheck {
// Files and pictures that its tables, templates and pictures name: they are in one of its `bundles`, or in the app
// whose content is in `released`. The present content folder is that of the update.
void ExpectWhatIsNamed(const Dict<std::string, std::string>& bundles, const std::string& released);

// Furniture that the app, or an earlier version in the folder `updates`, has sold: it is still in `tables`.
void ExpectWhatWasSold(const std::string& tables, const std::string& updates, int version, const std::string& released);
}  // namespace UpdateCheck
