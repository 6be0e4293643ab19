// How a club looks: its badge, golden for the winner of the last contest, and its name. The kit's piece is {Club:
// name}.
#pragma once
#include "game/runtime/VComponentBase.h"

namespace VJson {
struct VBrandInfo;
}

class VBrandFace : public VComponentBase {
public:
    void Show(const VJson::VBrandInfo& brand);
    void Show(int logoId, const std::string& name, int64_t lastRank);  // 1: it has won the last contest
    void ShowLogo(int logoId);
    void SetNameShown(bool isShown) { clubName->object->SetActive(isShown); }

protected:
    PROP(int, mostLetters) = 20;  // of its name: fewer where there is little room
    NODE(Image, logo, frame);
    OPTIONAL_NODE(Text, clubName);
};
