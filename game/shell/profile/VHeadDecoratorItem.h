// The cells of the profile's two lists.
#pragma once
#include "game/shell/profile/PlayerLook.h"

class VHeadDecoratorItem : public VComponentBase {
public:
    void SetSelected(bool selected);  // selecting it takes the mark off a new one
    int Id() const { return _id; }
    bool IsLocked() const { return _isLock; }
    bool IsDefault() const { return _isDefault; }
    const std::string& Description() const { return _description; }  // an id: how it is got

protected:
    template <class Entry> void Fill(VDecoratorType type, Row<Entry> row) {
        _type = type;
        _id = row->Id;
        _isDefault = row->IsDefault == 1;
        _isLock = !PlayerLook::IsOwned(type, row);
        _description = row->GetDesc;
        Show(row->Type == "festival" || row->Type == "battle_pass");
    }

    NODE(Image, image);
    OPTIONAL_NODE(Image, frame);
    NODE(SceneObject, hook, useMark, newMark, lockMark, limitMark);
    OPTIONAL_NODE(SceneObject, greyMask);

private:
    void Show(bool isLimit);

    VDecoratorType _type{};
    int _id = 0;
    bool _isDefault = false, _isLock = false;
    std::string _description;
};

class VHeadIconItem : public VHeadDecoratorItem {
public:
    void InitWithEntry(Row<VTableHeadSculpture::Entry> row, bool selected);
    void Selected(bool selected) { SetSelected(selected); }
    int iconId() const { return Id(); }
};

class VHeadFrameItem : public VHeadDecoratorItem {
public:
    void Init(Row<VTableHeadFrame::Entry> row) { Fill(VDecoratorType::HeadFrame, row); }
    int FrameId() const { return Id(); }
};
