// Leads to the game's pages on three social networks. For players: only its namespace sounds like a testers' tool.
#pragma once
#include "game/ui/VGameDialogBase.h"

namespace DebugEvents::community {
NAMED_ENUM(ECommunityType, Facebook, Twitter, Instagra)

class VCommunityItem : public VComponentBase {
public:
    void Init(const std::string& key, ECommunityType type, Callback<ECommunityType> clickCallBack);

private:
    NODE(Text, textDesc);
    NODE(Button, btnGo);
};

class VCommunityDialog : public VGameDialogBase {
public:
    static void onClickGo(ECommunityType type);

private:
    void Start() override;

    NODES(VCommunityItem, items);
    NODE(Text, textTitle);
};
}  // namespace DebugEvents::community
