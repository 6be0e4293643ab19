// The first screen: it shows how far loading is, and after a log-out the ways to log in.
#pragma once
#include "engine/audio/AudioSource.h"
#include "game/account/AccountTypes.h"
#include "game/ui/VGameDialogBase.h"

class VMainLoginDialog : public VGameDialogBase {
public:
    using OpenScene = VLoginOpenScene;
    static const char* TemplateOfTheDay();  // a festival may have its own
    void Init(OpenScene scene);
    OpenScene LoginOpenScene() const { return _openScene; }
    static Ref<VMainLoginDialog> OfLogOut();  // the screen that a log-out has opened, if any
    static bool isLogoutIng();                // after a log-out, the player has not yet chosen how to log in

    // ---- start-up ----
    void ProgressAction(float endAmount, float seconds, Callback<> finish);  // fills the bar up to endAmount
    void SetLoadingProgress(float progress);  // shown in the part of the bar beyond endAmount
    void FinishAnim(Callback<> callback);     // all is loaded: the screen ends and the login begins
    void OnMovieEnd();

    CLICK(OnSkipMovie);
    CLICK(OnClickAppleLogin);
    CLICK(OnClickOppoLogin);
    CLICK(OnClickMobileLogin);
    CLICK(OnClickGuestLogin);
    CLICK(OnClickAge);
    CLICK(ShowLoginSelect);
    void ShowLoginOngoing(const std::string& mobileNum, const std::string& appleId);  // tells who is logging in

private:
    void Wake() override;
    void Frame() override;
    void Removed() override;
    void OpenFromStart();
    void OpenFromLogout();
    void ShowProgress(float part);
    void EndWhenReady();
    void RegisterScheduledTips();
    void UpdateLoginTipUi();
    void StartMusic();

    // ---- after a log-out ----
    ON(GameEvents::SocialConfirmLogInSMS, e) { OnSignIn(e.confirmUse, e.slot); }
    ON(GameEvents::SocialConfirmLogInAppleSignIn, e) { OnSignIn(e.confirmUse, e.slot); }
    ON(GameEvents::SocialConfirmLogInAndroidChannel, e) { OnSignIn(e.confirmUse, e.slot); }
    void OnSignIn(bool confirmUse, const std::string& slot);
    void PlayOn();

    NODE(Image, progressBar);
    NODE(SceneObject, progressMark);  // moves along with the end of the bar
    NODE(Text, loadingHint, loadingPercent);
    NODE(SceneObject, loadingNode, logoBackground, movieBg, skipButton);
    NODES(SceneObject, imgsMovieEndEllips, goArrayTips);
    NODE(AudioSource, loopingAudio, logoAudio);
    PROP(float, loopingFadeInTime) = 1.5f;
    PROP(float, loopingFadeOutTime) = 2.5f;

    NODE(SceneObject, goSelectLoginWay, goLoginIn, goAppleSignIn, goOppoSignIn, goMobile);
    NODE(Text, txtLoginInfo, loginTipText);
    NODE(SceneObject, lastAppleLoginTipObj, lastChannelLoginTipObj, lastMobileLoginTipObj, lastGuestLoginTipObj);

    PROP(std::string, enterAnim) = "LOADING_1";
    PROP(std::string, stopAnim) = "LOADING_2";
    PROP(std::string, showLogoAnim) = "LOADING_3";

    OpenScene _openScene{};
    bool _hasChosenWay = false;
    double _startTime = 0;
    float _initFillAmount = 0;                       // how full the bar was before anything was loaded
    bool _hasEntered = false, _isAllLoaded = false;  // the screen ends when both are true
    Callback<> _finishCallback;
};
