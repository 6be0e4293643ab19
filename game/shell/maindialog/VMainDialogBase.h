// What the two home screens have in common: a room, and around it a display that makes way for whatever else wants the
// screen. It does so in three ways: all of it is switched off for a story; its elements slide out; and a bar that a
// popup shows above itself is switched off meanwhile.
#pragma once
#include "game/shell/maindialog/IMainDialog.h"
#include "game/ui/VGameDialogBase.h"

class VNewRoomHint;

class VMainDialogBase : public VGameDialogBase, public IMainDialog {
public:
    using Elements = List<Ref<SceneObject>>;

    // ---- the room ----
    Ref<SceneObject> GetUiDecorationParent() const override { return uiDecorationParent; }
    void EnterMainDialog() override;
    Ref<VRoomView> GetRoomView() const override;
    bool HasDecorationSelectShowing() const override;
    bool HasDecorationShowing() const;  // any panel, also one that closes

    // ---- the display ----
    void SetUiElementInvisible();
    void SetUiElementVisible();
    bool IsPhotoMode() const { return _isPhotoMode; }  // popups leave the display alone
    bool IsDisplayOn() const { return !uiElementsRoots.empty() && uiElementsRoots[0]->ActiveItself(); }
    static void PlayUiAnimImmediately(const Elements& elements, bool visible);
    static void PlayUiElementAnimImmediately(const Ref<SceneObject>& element, bool visible);
    void PlayUiAnimVisually(const Elements& elements, bool visible);
    static bool PlayUiElementAnimVisually(const Ref<SceneObject>& element, bool visible);  // whether it slides
    Elements GetAllUiElementsBut(const Elements& exceptions) const;
    virtual Elements GetExceptListFromFaceElementTypes(FaceElementTypes types, Elements list = {}) const;

    // ---- buttons ----
    CLICK(OnCoin);
    CLICK(OnHome);
    CLICK(OnGoHome) { Send<GameEvents::GoBackToMySweetHome>(); }
    CLICK(OnPanelElement);

    void OnBecomeTop(bool fromPush = false) override;

    // ---- nobody needs these yet ----
    static int GetCurrenRoomBeauty();                // how much furniture he owns there
    static Vector2 WorldToCanvas(Vector3 position);  // a point beside it, from the lower left corner
    // No touch gets through until the completion, which this replaces, is called.
    void DoSomethingWithoutInterruption(const Action& action, Callback<>& completion);

    NODE(SceneObject, uiRightMenu, uiCoin, uiGem, uiHeart, uiHome, uiMatch3, uiGoHome);
    NODES(SceneObject, uiElementsRoots);
    NODE(SceneObject, uiBackgroundPanelElements);  // keeps touches off a friend's room
    NODE(SceneObject, uiBackgroundPanelAll);       // keeps touches off everything
    NODE(SceneObject, uiDecorationParent, roomParentNode);
    NODE(Animation, playHintAnim);

protected:
    // ---- the steps of a start, in their order ----
    void BeginStart(Elements all, const std::string& backButton, const Ref<SceneObject>& backButtonParent);
    void EnterUi();
    void ListenToTheHome();
    void CheckNewRoomHint();
    void KeepCountersOfFirstPopup();

    // ---- what the two home screens do differently ----
    virtual Elements FriendButtons() const = 0;  // only for somebody else's home
    virtual Elements FriendDisplay() const { return FriendButtons(); }
    virtual Elements Bars() const = 0;          // stay while a look is chosen
    virtual bool KeepsDisplayAway() const = 0;  // a popup that closes does not bring it back
    virtual bool ReturnsAfterPopup(const Ref<SceneObject>& /*bar*/) const { return true; }
    virtual void AdjustUIOnDecorationMode(bool /*showCurencys*/) {}

    Ref<VRoomView> PlaceRoom(const Ref<VRoomView>& view);
    static Routine LoadRoom(Ref<VMainDialogBase> dialog, Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view);
    static Ref<VRoomData> CurrentRoom();
    bool IsDecorationMode() const;
    void SlideDisplay(bool visible, Elements exceptions = {});
    RoutineHandle After(double seconds, Action action);  // real time; also while a full screen covers this one

    Elements ALL_UI_ELEMENTS;

private:
    void Wake() override;
    void Removed() override;
    void EnterFriendMode();
    void AnnounceTop();
    void ShowNewRoomHint(Ptr<VNewRoomHint> hint);
    void SetViewMode(bool on);
    void AdjustUiOnDecorationSelectPanelVisibilityChanged(bool visible);
    static void ShowDecorationButtons(bool show);

    bool IgnoresPopups() const;
    void MakeRoomForPopup(FaceElementTypes shownAbove);
    void ReturnAfterPopup(Elements exceptions);
    void EndReturn();

    Ref<SceneObject> _redMarkOnHomeButton;
    bool _isFriendMode = false, _isPhotoMode = false, _isPopupShow = false;
    Elements _barsAway;       // switched off for the popups that are open
    Elements _barsReturning;  // switched on when the layer above popups has hidden its own
    RoutineHandle _faceElementCallback;
};
