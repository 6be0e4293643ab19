// A place in a room, where the player buys furniture and chooses among its looks. It knows the group's record, tells
// its parts what to show of it, and routes the taps on all of them.
//
// Its node is named as the group's PositionParam and holds "furniture", "icon_button" and "outline_button".
#pragma once
#include "game/resources/VResourceStatus.h"
#include "game/runtime/VComponentBase.h"

class VDecorationMarks;
class VFurnitureArt;
class VFurnitureGroupData;
class VFurnitureGroupIcon;
class VFurnitureHighlight;
class VFurniturePalaceKey;
class VLookEntrance;
class VRoomView;

NAMED_ENUM(VFurnitureEntrance, NONE, FULL, FIRSTTIME, NO_SOUND)  // how a new look comes

class VFurnitureGroupView : public VComponentBase {
public:
    using EffectType = VFurnitureEntrance;
    using Furniture = Row<VTableFurniture::Entry>;

    void Init(Ref<VRoomView> roomView) { _roomView = roomView; }
    Ref<VRoomView> GetRoomView() const { return _roomView; }
    bool IsInDecorationMode() const;
    const std::string& groupName() const { return object->name; }

    // ---- its parts, from its Wake on ----
    const Ref<VFurnitureArt>& Art() const { return _art; }
    const Ref<VLookEntrance>& Entrance() const { return _entrance; }
    const Ref<VFurnitureGroupIcon>& Icon() const { return _icon; }
    const Ref<VDecorationMarks>& Marks() const { return _marks; }
    const Ref<VFurniturePalaceKey>& PalaceKey() const { return _palaceKey; }

    // ---- the record ----
    void SetData(Ref<VFurnitureGroupData> data);
    Ref<VFurnitureGroupData> GetData() const { return _data; }
    Row<VTableFurnitureGroup::Entry> groupEntry() const;
    bool IsGroup(int groupId) const;
    bool CheckMoneyEnoughFurnitureGroup() const;      // to buy the group now
    VResourceStatus GetFurnitureGroupStatus() const;  // of all its looks
    bool showGift() const { return _showGift; }       // a festival's, which waits here for him
    void HideGift();

    // ---- what it shows ----
    void UpdateUI(bool needRefreshFurniture = true, bool hideIcon = false);
    void PauseUpdateUI(bool isPaused) { pauseUpdateUI = isPaused; }
    void UpdateRoomView();  // all other groups
    void HideAllUIs();
    Vector3 GetIconWorldPos() const;
    bool ShowsFurniture() const;                             // else its icon stands for it
    Box GetBoundRect(const Ref<SceneObject>& parent) const;  // of whichever does, in the space of `parent`

    // ---- its furniture; none stands for that of the record ----
    Furniture GetFurnitureEntry() const;
    void UpdateDecoratedFurniture(Furniture furniture, EffectType effect);
    void SetToDefaultFurniture();
    void ShowPreviewDecoratedFuniture(const std::string& preview, EffectType effect);
    const std::string& ShownArt() const;
    bool isEmtpty() const { return ShownArt().empty(); }  // nobody asks yet
    void OnResourceDownloadDone(const std::string& bundleName);

    // ---- taps ----
    void OnClickButton();
    void AddButton(const Ref<SceneObject>& root, bool pixelClick);
    void SetSelected(bool selected);
    void ShowFurnitureOutline();  // while it is selected

    NODES(SceneObject, addOnsRoots);
    PROP(bool, forcePlayFirstTimeFx) = false;  // its first look does not wait for its add-ons
    PROP(bool, decorationMovable) = false;     // its looks stand in different places

private:
    void Wake() override;
    ON(GameEvents::ResourceBundleDownloadDone);
    ON(GameEvents::FrunitureGroupViewUpdate, e);
    ON(FestivalGiftPorp::FestivalGiftInfo, e);
    void Refresh();
    void UpdateGift();

    void SetFurniture(Furniture furniture, EffectType effect);
    void SetFurnitureByName(const std::string& path, const List<std::string>& addOns, EffectType effect);
    void ShowNotReadyFurniture(const std::string& path);

    void ListenForTaps(const Ref<Graphic>& graphic, bool pixelClick);
    bool IsSelectableOrTell();
    bool IsDownloadedOrTell();
    void ShowTipWithTitle(const std::string& tip) const;

    Ref<VRoomView> _roomView;
    Ref<VFurnitureGroupData> _data;
    Ref<VFurnitureArt> _art;
    Ref<VLookEntrance> _entrance;
    Ref<VFurnitureHighlight> _highlight;
    Ref<VFurnitureGroupIcon> _icon;
    Ref<VDecorationMarks> _marks;
    Ref<VFurniturePalaceKey> _palaceKey;
    std::string _downloadingBundleName;  // of the furniture that it should show
    bool _isSelected = false, _showGift = false, pauseUpdateUI = false;
};
