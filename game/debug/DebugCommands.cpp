#include "game/debug/DebugCommands.h"

void DebugCommands::AddAllTo(VCommonDebugDialog& dialog) {
    List<const DebugCommands*> all;
    for (auto* commands = last_; commands; commands = commands->next_) all.push_back(commands);
    std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->place_ < b->place_; });
    for (auto* commands : all)
        engine::guard("AddAllTo", [&] { commands->build_(dialog); });  // one that fails keeps no other away
}
