// A member in the list of a club. In the player's own club it is a VMainBrandMemberItem, which its leader may tap.
#pragma once
#include "game/shell/profile/VPlayerFace.h"
#include "game/tournament/VRankPlace.h"

namespace VJson {
struct VBrandMemberInfo;
}

class VBrandMemberListItem : public VComponentBase {
public:
    // Who has more points of the elite tournament, then who is further, then who is there longer.
    static bool StandsBefore(const VJson::VBrandMemberInfo& one, const VJson::VBrandMemberInfo& other);
    void SetItemData(int index, const VJson::VBrandMemberInfo& data);

protected:
    NODE(VPlayerFace, player);
    NODE(VRankPlace, place);
    NODE(Text, TxtLevel, TxtHelpCount, TxtEliteScore);
    NODE(SceneObject, GoEliteRoot, goOwner);
};
