// A club in a list, with the way to its card.
#pragma once
#include "game/brand/VBrandFace.h"

namespace VJson {
struct VBrandInfoSimple;
}

class VBrandListItem : public VComponentBase {
public:
    void SetItemData(const Shared<VJson::VBrandInfoSimple>& data, const std::string& reason);
    CLICK(OnJoin);

protected:
    NODE(VBrandFace, club);
    NODE(Text, TxtMemberNum);

private:
    Shared<VJson::VBrandInfoSimple> _data;
    std::string _reason;  // where he saw it
};
