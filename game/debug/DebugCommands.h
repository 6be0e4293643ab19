// A feature's controls in the debug dialog. They stand in a file of their own beside its code, which no list names:
//
//   // game/shop/bank/PiggyBankDebug.cpp
//   static const DebugCommands bank(95, [](VCommonDebugDialog& dialog) {
//       int& count = dialog.Keep(0);
//       dialog.AddInputField("添加存钱罐货币", Typed(count), ItemGroup::None, {.placeholder = "itemCount"});
//       dialog.AddButton("添加存钱罐货币", [&count] { Save(count); }, ItemGroup::None);
//   });
//
// The function runs when the dialog is made, which only `./run --debug` does: players pay nothing for it.
#pragma once
#include "game/debug/VCommonDebugDialog.h"

class DebugCommands {
public:
    using Build = void (*)(VCommonDebugDialog& dialog);

    // Controls with a lower place come first.
    DebugCommands(int place, Build build) : place_(place), build_(build), next_(std::exchange(last_, this)) {}
    DebugCommands(const DebugCommands&) = delete;
    DebugCommands& operator=(const DebugCommands&) = delete;

    static void AddAllTo(VCommonDebugDialog& dialog);

private:
    static inline constinit const DebugCommands* last_ = nullptr;
    int place_;
    Build build_;
    const DebugCommands* next_;
};
