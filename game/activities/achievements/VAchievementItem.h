// A series of achievements in the list, at the tier that is open.
#pragma once
#include "game/runtime/VComponentBase.h"

class VAchievementItem : public VComponentBase {
public:
    using Entry = Row<VTableAchievement::Entry>;

    void Init(Entry entry, Callback<> clickCallBack);
    void Refresh();
    void SetSelected(bool isSelected);
    Entry AchievementEntry() const { return _entry; }
    CLICK(OnSelect) { Callback<>{_clickCallBack}(); }  // a copy: the click may bind this row anew

private:
    void Removed() override;
    void FreeIcons();

    NODE(Image, imgIcon);
    NODE(Text, txtTitle, txtProgress);
    NODE(SceneObject, goChoose, goFinish, goCanClaim);
    Entry _entry;
    Callback<> _clickCallBack;
};
