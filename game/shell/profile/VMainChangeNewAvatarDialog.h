// Shows head pictures and frames that the player has just got, and leads to the profile, where he can put them on.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainChangeNewAvatarDialog : public VGameDialogBase {
public:
    using Item = Row<VTableItem::Entry>;
    struct AvatarNode {
        NODE(SceneObject, AvatarRoot);
        NODE(Image, AvatarIcon);
    };

    // Opens a dialog for each head picture and frame among these rewards, the last first.
    static void ShowNewOf(const Set<int>& itemIds, double secondsUntilFirst);
    // Opens a single dialog for all items. Nothing can be touched until it is there.
    static void ShowNewAvatarDialog(double delay, List<Item> items);

    // The single dialog is that of pictures or of frames, as the first item is. The callback comes once: when the
    // dialog is gone, or the profile that it led to.
    static void Show(const List<Item>& items, Callback<> whenClosed = {});
    void Init(const List<Item>& items);
    void InitAvatar(const AvatarNode& slot, Item item);
    static void HideAvatar(const AvatarNode& slot) { slot.AvatarRoot->SetActive(false); }
    CLICK(OnChangeAvatar);

private:
    void Wake() override;
    static Routine ShowWhenBack(List<Item> items, Set<std::string> screens, double secondsUntilFirst);
    static void PopHeadOrFrame(List<Item> items);
    static void OpenProfile(bool onFrames, const Callback<>& whenClosed);

    GROUPS(AvatarNode, AvatarList);
    int _avatarId = -1, _frameId = -1;  // of what it shows; an item that is neither counts as a picture
    Callback<> _whenClosed;
};
