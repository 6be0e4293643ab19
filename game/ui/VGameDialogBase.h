// The base of every dialog: how it opens and closes, and what the stack wants to know of it.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/ui/UiTypes.h"

NAMED_ENUM(VUIResolutionType, DEFAULT, SQUARE)  // shapes of screens

class VGameDialogBase : public VComponentBase {
public:
    using DialogTypes = VDialogType;

    CLICK(OnClose, virtual) { CloseDialog(); }  // the player asks for it
    void CloseDialog();
    // The dark mask stays for the dialog that follows.
    void CloseAndPreserveMask(Callback<> callback = {}, bool nextPopup = true);

    // In this order. A dialog that others take from the stack raises no ClosedBeginEvent.
    Signal<> AppearEvent, ClosedBeginEvent, DisappearEvent, ClosedEvent;
    void CallCloseEvent() { ClosedEvent(); }

    // What flies to one of its counters ends with it, and when the next dialog covers it.
    void SetFlyFx(Ref<SceneObject> fx);
    void ForceDestroyFlyFx();

    // ---- hooks; whoever overrides one of the first group calls it too ----
    virtual void OnBecomeTop(bool fromPush = false);
    virtual void OnAppearFinished() { AppearEvent(); }
    virtual void OnDisappearFinished() { DisappearEvent(); }  // only after a closing clip
    virtual void SetVisible(bool visible);

    virtual void OnLoseTop() {}
    virtual void OnAppearStart() {}
    virtual void OnVisible(bool /*isVisible*/) {}
    virtual void OnBackKey();                                   // presses the back button
    virtual void InitForFTE(const std::string& /*storyId*/) {}  // a story opened it
    virtual void InitForDailyTask(int /*dailyTaskId*/) {}       // a daily task opened it

    // ---- opening and closing; they answer with the seconds that it takes, and always call back ----
    virtual float OnPush(Callback<> callback);
    virtual float OnPop(Callback<> callback);
    virtual float Appear(Callback<> callback = {});
    virtual float Disappear(Callback<> callback = {}, bool needDestroy = true);
    float PushTime() const { return LengthOf(openAnimName); }
    float PopTime() const { return LengthOf(closeAnimName); }

    // ---- what the template says ----
    PROP(std::string, openAnimName) = "dialog_open";
    PROP(std::string, closeAnimName) = "dialog_close";
    PROP(ButtonSound, openSound) = ButtonSound::Open;
    PROP(ButtonSound, closeSound) = ButtonSound::Close;
    PROP(DialogTypes, DialogType) = DialogTypes::None;
    PROP(FaceElementTypes, FaceElements) = FaceElementTypes::None;  // that stay in view above it
    PROP(bool, isTopUI) = false;                                    // above all others that are not
    PROP(bool, isFullScreen) = false;                               // those below it are switched off
    PROP(bool, isIgnoreMask) = false;                               // it needs no dark mask; set it with SetIgnoreMask
    PROP(bool, hideFlyFx) = true;                                   // what flies ends when it opens or closes
    void SetIgnoreMask(bool ignore);

    // ---- what its class or its opener says ----
    bool sendPushEvent = true;                     // the game hears that it opens
    bool IsIgnorePopMaskFade = false;              // the dark mask goes at once when it closes
    bool applyTimescale = false;                   // its clips go as fast as the board
    bool isPassBackButtonEvent = false;            // the dialog below hears the back key too
    bool popDialogNeedUpdateAllRoomUis = true;     // the marks over the furniture return when it closes
    float PushDelayTime = 0;                       // seconds until it appears
    List<Ref<SceneObject>> flyFx;                  // what flies to it
    Callback<Callback<>> getDelayTimePopCallBack;  // what comes after it waits until this calls back

    // ---- what the stack knows ----
    std::string dialogName;              // that it was opened by
    VUIResolutionType resolutionType{};  // of the variant that it was made from
    bool isClosing = false;              // plays its last clip
    bool isDelayed = false;              // waits for its PushDelayTime
    bool isCovered = false;              // switched off by a full-screen dialog above it
    bool PreserveMask = false;           // leaves the dark mask to the dialog that follows

protected:
    void PlaySound(const std::string& name);
    void AdjustBottomIfIsIPhoneX(float pixels);  // where a notch takes room

private:
    float LengthOf(const std::string& clip) const;
    void TryShowBanner();
    void TryHideBanner();
    bool m_bannerShowing = false;
};
