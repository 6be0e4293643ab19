// A message without a title, with one button that closes it.
#pragma once
#include "game/ui/VCommonMessageDialog.h"

struct MessageOptions {
    bool isTop = false;
    std::string button = "TID_UI_CONFIRM";
    Callback<int> pressed = {};
};

Ref<VCommonMessageDialog> ShowMessage(const std::string& textId, const MessageOptions& options = {});
