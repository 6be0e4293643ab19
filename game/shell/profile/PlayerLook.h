// How the player is shown: a head picture ("sculpture") in a frame, and his name.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/shell/VDecoratorType.h"

namespace PlayerLook {
int IdInUse(VDecoratorType type);
void RepairIdsInUse();  // an id that no table knows becomes the usual one
void Show(VDecoratorType type, int id, const Ref<Image>& image);
bool IsNameGolden();  // by the battle pass

bool IsCollected(VDecoratorType type, int id);
template <class Entry> bool IsOwned(VDecoratorType type, Row<Entry> row) {
    return row->IsDefault == 1 || IsCollected(type, row->Id);
}
}  // namespace PlayerLook

// The order of the profile's lists: those he collected, those that everybody has, those he lacks. Below 0: x first.
template <class Entry, VDecoratorType type> struct PlayerDecoratorComparer {
    static int Compare(Row<Entry> x, Row<Entry> y) {
        const bool ownsX = PlayerLook::IsOwned(type, x);
        if (ownsX != PlayerLook::IsOwned(type, y)) return ownsX ? -1 : 1;
        return x->IsDefault == y->IsDefault ? x->Order - y->Order : x->IsDefault - y->IsDefault;
    }
    bool operator()(Row<Entry> x, Row<Entry> y) const { return Compare(x, y) < 0; }
};
using PlayerHeadEntryComparer = PlayerDecoratorComparer<VTableHeadSculpture::Entry, VDecoratorType::HeadSculpture>;
using PlayerFrameEntryComparer = PlayerDecoratorComparer<VTableHeadFrame::Entry, VDecoratorType::HeadFrame>;

// Keeps two images showing what the player wears.
class VPlayerAvatar : public VComponentBase {
    void Start() override;
    void Refresh();

    NODE(Image, head, headFrame);
};
