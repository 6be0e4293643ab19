// What floats above a furniture group while there is something to do: a round icon with its marks, the outline of an
// empty spot, and a button in place of furniture that is still to be downloaded.
#pragma once
#include "game/resources/VResourceStatus.h"
#include "game/room/VFurnitureGroupPart.h"

class VFurnitureGroupIcon : public VFurnitureGroupPart {
public:
    void SetIcon();                                         // the picture of the group's type
    void UpdateIconParent(const Ref<SceneObject>& parent);  // there it is in front of all furniture of the room
    Ref<SceneObject> Button() const { return _iconButtonTrans; }
    Ref<SceneObject> ButtonOrOutline() const { return IsShown() ? _iconButtonTrans : _outlineButtonTrans; }
    bool IsShown() const { return _iconButtonTrans && _iconButtonTrans->ActiveItself(); }
    bool HasIconAt(Vector2 point) const;  // of the world

    struct Visibility {
        bool icon = false, outline = false, download = false;
    };
    void SetIconVisible(Visibility wanted);
    void PlayIconAnim();
    void SetAnimDelay(float seconds) { _decorationIconAnimDelayTime = seconds; }
    // The group was bought: the icon goes, and stays away until its first look comes.
    void PlayIconDisappearAnimForFirstTime();
    void ResumeAfterFirstLook();

    // ---- its marks ----
    Ref<SceneObject> MakeMark(const std::string& path,
                              const std::string& name = {});  // inactive; none without template
    void ShowGift(bool isGift);
    void UpdateRedPoint();
    void UpdateCanBuyUi();
    void CarryDecorationMarks(bool withRedPoint);  // of the icon itself nothing is seen then

    // ---- furniture that is still to be downloaded ----
    void AddDownloadingIconButton();
    void RemoveDownloadingIconButton();
    bool HasDownloadingIconButton() const { return bool(_downloadingButtonTrans); }
    bool IsDisplayDownloading() const { return _downloadingButtonTrans && _downloadingButtonTrans->ActiveItself(); }
    void SetIconDownloadState(VResourceStatus status);
    void RefreshDownloadState();

private:
    void Wake() override;
    void Disabled() override;
    ON(GameEvents::UserResNotify) { UpdateCanBuyUi(); }
    ON(GameEvents::ObtainFurnitureGroup, e);
    bool Show(Visibility wanted);  // whether any of the three has appeared
    void EndDelay();
    void ResetIconFromAnim();
    void UpdateNewTag();

    Ref<SceneObject> _iconButtonTrans, _outlineButtonTrans, _downloadingButtonTrans;
    Ref<SceneObject> redPoint, _hasNewTag, _iconDownloadTrans, _giftMark, _tipBuyFxGo;
    std::optional<Visibility> _delayed;  // what will appear at the end of the delay
    float _decorationIconAnimDelayTime = 0;
    bool _isChangeIconParent = false;
    bool pauseUpdateIcon = false;  // from a purchase until its first look comes
};
