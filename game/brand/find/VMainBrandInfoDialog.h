// A club's card, with its members. Every list of clubs leads to it.
#pragma once
#include "engine/ui/ListView.h"
#include "game/brand/VBrandFace.h"
#include "game/ui/VGameDialogBase.h"

namespace VJson {
struct VBrandInfoSimple;
}

class VMainBrandInfoDialog : public VGameDialogBase {
public:
    static void Open(const Shared<VJson::VBrandInfoSimple>& brand, const std::string& reason);
    void Init(const Shared<VJson::VBrandInfoSimple>& brandInfo, const std::string& reason);
    CLICK(OnJoin);

protected:
    NODE(VBrandFace, club);
    NODE(Text, TxtBrandUUID, TxtBrandDesc, TxtMemberNum, TxtBrandState, TxtBrandLevel, TxtRequireLevel, TxtHelpCount);
    NODE(ListView, LoopListView);

private:
    Shared<VJson::VBrandInfoSimple> _data;
    std::string _reason;
};
