// A place in a room, where the player buys furniture and chooses among its looks. It shows the chosen look, an icon
// while there is something to do, the marks of decoration mode and a palace key, and routes the taps on all of them.
//
// Its node is named as the group's PositionParam and holds "furniture", "icon_button" and "outline_button".
#pragma once
#include "game/resources/VResourceStatus.h"
#include "game/room/VFurnitureEffectType.h"
#include "game/runtime/VComponentBase.h"

class VFurnitureGroupData;
class VRoomView;

NAMED_ENUM(VFurnitureEntrance, NONE, FULL, FIRSTTIME, NO_SOUND)  // how a new look comes

class VFurnitureGroupView : public VComponentBase {
public:
    using EffectType = VFurnitureEntrance;
    using Furniture = Row<VTableFurniture::Entry>;

    void Init(Ref<VRoomView> roomView) { _roomView = roomView; }
    void SetData(Ref<VFurnitureGroupData> data);
    Ref<VFurnitureGroupData> GetData() const { return _data; }
    Ref<VRoomView> GetRoomView() const { return _roomView; }
    Row<VTableFurnitureGroup::Entry> groupEntry() const;
    const std::string& groupName() const { return object->name; }
    bool showGift() const { return _showGift; }
    bool isEmtpty() const { return _curFurnitureName.empty(); }

    // ---- icons and marks ----
    void UpdateUI(bool needRefreshFurniture = true, bool hideIcon = false);
    void PauseUpdateUI(bool isPaused) { pauseUpdateUI = isPaused; }
    void PauseUpdateIcon() { pauseUpdateIcon = true; }  // from a purchase until its furniture appears
    void UpdateRoomView();                              // all other groups
    void HideAllUIs();
    void HideGift();
    void SetIcon();
    void UpdateIconParent(const Ref<SceneObject>& parent);
    Vector3 GetIconWorldPos() const;
    // Of what stands for the group now, in the space of `parent`. isGetFur: that is its furniture.
    Box GetBoundRect(const Ref<SceneObject>& parent) const;
    Box GetBoundRect(const Ref<SceneObject>& parent, bool& isGetFur) const;
    std::optional<Box> AreaOfLook(Furniture furniture, const Ref<SceneObject>& parent) const;  // where it will stand
    bool HasIconAt(Vector2 point) const;                                                       // of the world
    bool CheckMoneyEnoughFurnitureGroup() const;
    void EnterDecorationMode(const Ref<SceneObject>& parent, int index);
    void ExitDecorationMode();

    // ---- taps ----
    void OnClickButton();
    void AddButton(const Ref<SceneObject>& root, bool pixelClick);
    void SetSelected(bool selected);

    // ---- palace keys ----
    void GeneratePalaceKey(int groupId);
    void CollectPalaceKey(Callback<> callback = {});  // calls back when the room's last key has landed
    bool IsKeyFlying() const { return _isKeyFlying; }

    // ---- furniture; none stands for that of the record ----
    Furniture GetFurnitureEntry() const;
    void SetFurniture(Furniture furniture, EffectType effect);
    void UpdateDecoratedFurniture(Furniture furniture, EffectType effect);
    void SetToDefaultFurniture();
    void ShowPreviewDecoratedFuniture(const std::string& preview, EffectType effect);
    const std::string& ShownArt() const { return _curFurnitureName; }
    bool IsDisplayDownloading() const;
    void OnResourceDownloadDone(const std::string& bundleName);
    void RecordLastFurniture(int furnitureId) { _lastFurId = furnitureId; }
    void ResetLastFurId() { _lastFurId = 0; }

    // ---- effects ----
    void PlayIconDisappearAnimForFirstTime();
    void ShowFurnitureOutline(bool show);
    void PlayImageBreathingAnim();
    void StopImageBreathingAnim();

    NODES(SceneObject, addOnsRoots);
    PROP(bool, forcePlayFirstTimeFx) = false;
    PROP(bool, decorationMovable) = false;  // its looks stand in different places

private:
    using ArtEffect = VFurnitureEffectType::VFurEffectType;
    struct IconVisibility {
        bool icon = false, outline = false, download = false;
    };

    void Wake() override;
    void Frame() override;
    void Disabled() override;
    void ListenToGame();
    void OnFestivalGift(const FestivalGiftPorp::FestivalGiftInfo& e);
    void UpdateGift();
    bool IsGroup(int groupId) const;
    bool HasLook() const;
    bool IsInDecorationMode() const;
    void ListenForTaps(const Ref<Graphic>& graphic, bool pixelClick);
    bool MayBeSelected();
    bool WaitsForDownload();
    void ShowTipWithTitle(const std::string& tip) const;

    // VFurnitureGroupViewIcons.cpp
    void SetIconVisible(bool iconVisible, bool outlineVisible, bool downloadVisible);
    bool ShowIcons(IconVisibility wanted);  // whether one of them is new
    void EndIconDelay();
    void ResetIconFromAnim();
    void PlayIconAnim();
    Ref<SceneObject> MakeMark(const std::string& path, const std::string& name = {});
    void UpdateNewTag();
    void UpdateRedPoint();
    void UpdateCanBuyUi();
    VResourceStatus GetFurnitureGroupStatus() const;
    void SetIconDownloadState(VResourceStatus status);
    void MakeDecorationMarks();
    void UpdateInDecorationUi();
    void ShowOwnedLooks();
    bool HoldsPalaceKey() const;
    void SetPalaceKeyVisible(bool visible);
    void FlyPalaceKey(const Ref<SceneObject>& target, Vector3 from, const Callback<>& callback);

    // VFurnitureGroupViewArt.cpp
    void ShowArtOf(Furniture furniture, bool notReadyFallback, EffectType effect);
    void SetFurnitureByName(std::string path, List<std::string> addOns, bool notReadyFallback, EffectType effect);
    void ClearArt();
    void PlaceMainArt(const Ref<SceneObject>& art, EffectType effect);
    void PlaceAddOn(const Ref<SceneObject>& art, int index, EffectType effect);
    Ref<Image> ChangeTemplate(const Ref<SceneObject>& art, const Ref<SceneObject>& root);
    void MoveGroupTo(Vector3 position);
    void MakeTappable(const Ref<SceneObject>& art, const Ref<SceneObject>& picture);
    void ShowNotReadyFurniture(const std::string& path);
    void AddDownloadingIconButton();
    void RefreshMaskNextFrame();
    void RefreshFurnitureMask(const Ref<SceneObject>& root, bool removeAllChild);
    void PaintLooksAhead() const;

    // VFurnitureGroupViewEffects.cpp
    void PlayEntrance(EffectType effect);
    void PlayAppearFx(EffectType effect);
    void PlayFirstTimeFx();
    void PlaySwitchAnim();
    void PlayFirstTimeAnim();
    void PlayUnfoldAnim(ArtEffect type);
    void PlayUnfoldAnimForSpecificTransform(const Ref<SceneObject>& art, ArtEffect type);
    void UnrollOverPrevious(const Ref<SceneObject>& art, ArtEffect type);
    static Routine WhenPainted(Action then);
    void Unroll(const Ref<SceneObject>& art, ArtEffect type);
    void PlayOwnAnimation(const Ref<SceneObject>& art);
    Ref<SceneObject> ShowAppearEffect(const Ref<SceneObject>& art, ArtEffect type);
    List<Ref<SceneObject>> PlacedArts() const;
    List<Ref<Image>> FurnitureImages() const;
    void RefreshFurnitureBreathingAnim();
    double GenBreathingStartTime() const;
    void SetTint(float level);
    void After(double realSeconds, Action step);

    Ref<VRoomView> _roomView;
    Ref<VFurnitureGroupData> _data;
    bool _isSelected = false, _showGift = false;
    bool pauseUpdateUI = false, pauseUpdateIcon = false;

    Ref<SceneObject> _iconButtonTrans, _outlineButtonTrans, _downloadingButtonTrans;
    Ref<SceneObject> redPoint, _hasNewTag, _iconDownloadTrans, _giftMark, _tipBuyFxGo;  // marks on the icon
    std::optional<IconVisibility> _delayedIcons;                                        // they are about to appear
    bool _isChangeIconParent = false;

    Ref<SceneObject> _lockFurnitureTrans, _countDownFurnitureTrans, _changeFurnitureTrans, _tipDownFurnitureTrans;
    bool _isDecorationShowIconAnim = false;
    float _decorationIconAnimDelayTime = 0;

    Ref<SceneObject> _palaceKeyObj;
    RoutineHandle _keyIdle;
    bool _isClickPalaceKey = false, _isKeyFlying = false;

    Ref<SceneObject> _furnitureTrans;
    std::string _curFurnitureName, _downloadingBundleName;
    List<std::string> _curAddOns;
    Ref<Image> _furnitureImage;
    List<Ref<Image>> _addOnsImages;
    int _artRequest = 0;  // counts the changes: what is loaded for an earlier one is dropped
    int _lastFurId = 0;

    std::optional<double> _startBreathingTime;  // real time; none while it does not breathe
};
