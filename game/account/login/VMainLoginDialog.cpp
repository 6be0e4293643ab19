#include "game/account/login/VMainLoginDialog.h"

#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"
#include "game/account/Masked.h"
#include "game/account/VChannelInfo.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/account/social/VSocialLogic.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/festival/FestivalNow.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/ui/VUIManager.h"
#include "game/ui/audio/VAudioManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainLoginDialog, "Main_Login_Dialog");
TYPE_NAME(VMainLoginDialog, "Main_Festival_Login_Dialog");

static constexpr double musicDelay = 1.2, skipDelay = 5;

static bool musicIsOn() { return VGameSettings::Instance()->musicEnabled(); }

const char* VMainLoginDialog::TemplateOfTheDay() {
    bool festival = Preferences.GetInt(FestivalNow::CURRENT_FESTIVAL_IS_SPECIAL_LOADING) == 1 &&
                    !FestivalNow::FestivalArtForPlayer().empty();
    return festival ? "Main_Festival_Login_Dialog" : "Main_Login_Dialog";
}

// There may be two: a new player may still have the screen of the start below this one.
Ref<VMainLoginDialog> VMainLoginDialog::OfLogOut() {
    for (auto& dialog : VUIManager::Dialogs())
        if (auto login = dialog.as<VMainLoginDialog>(); login && login->LoginOpenScene() == OpenScene::FromLogout)
            return login;
    return nullptr;
}

bool VMainLoginDialog::isLogoutIng() {
    auto login = OfLogOut();
    return login && !login->_hasChosenWay;
}

void VMainLoginDialog::Wake() {
    VChannelProcessHelper::CreateInstance();  // it hears what the channel tells from the first screen on
    movieBg->SetActive(VGameRuntime::ShouldPlayMovie());
    logoBackground->SetActive(!FestivalNow::FestivalArtResId().empty());
    goLoginIn->SetActive(false);
    goSelectLoginWay->SetActive(false);
    goAppleSignIn->SetActive(VChannelInfo::ChannelType() == VChannelType::AppStore);
    goOppoSignIn->SetActive(VChannelInfo::ChannelType() == VChannelType::Oppo);
    goMobile->SetActive(!VChannelProcessHelper::IsHideMobileLogin());
}

void VMainLoginDialog::Init(OpenScene scene) {
    _openScene = scene;
    UpdateLoginTipUi();
    if (scene == OpenScene::FromStart) OpenFromStart();
    if (scene == OpenScene::FromLogout) OpenFromLogout();
}

void VMainLoginDialog::OpenFromStart() {
    _startTime = Clock::realTime;
    VGameSettings::Instance()->InitAudioInfo();
    if (VGameRuntime::ShouldPlayMovie()) {
        Delay(skipDelay, [this] { skipButton->SetActive(true); });
    } else {
        Delay(musicDelay, [this] { StartMusic(); });
        RegisterScheduledTips();
    }
    ShowProgress(0);
    loadingNode->SetActive(true);
    PlayAnimation(enterAnim, [this] {
        _hasEntered = true;
        EndWhenReady();
    });
}

void VMainLoginDialog::OpenFromLogout() {
    VAudioManager::Instance()->MusicSetting(false);
    Callback<> afterSilence = own([this] {
        VAudioManager::Instance()->MusicSetting(musicIsOn());  // even when this dialog is closed by now
        if (gone()) return;
        VAudioManager::Instance()->StopAudios();
        StartMusic();
    });
    RoutineExtensions::DoDelay(afterSilence, musicDelay);
    loadingNode->SetActive(false);
    PlayAnimation(enterAnim, [this] {
        goSelectLoginWay->SetActive(true);
        PlayAnimation(showLogoAnim);
    });
    ClosedEvent += [] { Send<GameEvents::FromLogoutLoginDialogClose>(); };
}

void VMainLoginDialog::Removed() {
    Log::Info("destroy login dialog");
    Send<GameEvents::LoginUIClosed>();
}

// ---- music ----
static void fade(const Ref<AudioSource>& music, float to, float seconds) {
    Tween::Value(music, [music] { return music->volume; }, [music](float v) { music->volume = v; }, to, seconds);
}

void VMainLoginDialog::StartMusic() {
    if (!musicIsOn()) return;
    loopingAudio->volume = 0;
    loopingAudio->Play();
    fade(loopingAudio, 1, loopingFadeInTime);
}

// ---- loading ----
void VMainLoginDialog::ShowProgress(float part) {
    progressBar->fill = part;
    progressMark->position.x = progressBar->Rectangle().Size().x * (part - 0.5f);
    loadingPercent->text = Format("{0}%", RoundToInt(part * 100));
}

void VMainLoginDialog::ProgressAction(float endAmount, float seconds, Callback<> finish) {
    _initFillAmount = Clamp01(endAmount);
    ShowProgress(0);
    Tween::Value(this, 0.f, _initFillAmount, seconds, [this](float part) { ShowProgress(part); }).Ease(Ease::Linear);
    RoutineExtensions::DoDelay(std::move(finish), seconds);
}

void VMainLoginDialog::SetLoadingProgress(float progress) {
    ShowProgress(_initFillAmount + (1 - _initFillAmount) * progress);
}

void VMainLoginDialog::FinishAnim(Callback<> callback) {
    if (musicIsOn() && !VGameRuntime::ShouldPlayMovie()) fade(loopingAudio, 0, loopingFadeOutTime);
    _isAllLoaded = true;
    _finishCallback = std::move(callback);
    EndWhenReady();
}

void VMainLoginDialog::EndWhenReady() {
    if (!_hasEntered || !_isAllLoaded) return;
    if (musicIsOn() && !VGameRuntime::movieJustPlayed()) logoAudio->Play();
    PlayAnimation(stopAnim, [this] {
        Send<GameEvents::StartLogin>();
        Send<GameEvents::GameStart>();
        std::exchange(_finishCallback, nullptr)();
    });
}

void VMainLoginDialog::Frame() {
    constexpr int cycle = 6;  // seconds: the dots come one by one, and then all of them stay for a while
    const int second = Clock::Local().Second() % cycle;
    for (size_t i = 0; i < imgsMovieEndEllips.size(); ++i)
        imgsMovieEndEllips[i]->SetActive(second >= static_cast<int>(i));
}

void VMainLoginDialog::RegisterScheduledTips() {
    for (auto& tip : goArrayTips) tip->SetActive(false);
    constexpr double times[] = {3, 6, 10};
    for (size_t i = 0; i < std::min(goArrayTips.size(), std::size(times)); ++i)
        Delay(times[i], [this, i] {
            for (auto& tip : goArrayTips) tip->SetActive(tip == goArrayTips[i]);
        });
}

void VMainLoginDialog::OnMovieEnd() {
    movieBg->SetActive(false);
    loadingHint->object->SetActive(true);
    RegisterScheduledTips();
}

void VMainLoginDialog::OnSkipMovie() {
    if (Clock::realTime - _startTime <= skipDelay) return;
    VGameRuntime::Instance()->StopMovie();
    Destroy(skipButton);
}

// ---- ways to log in ----
// Marks the way that was taken last time, among those that this channel has.
void VMainLoginDialog::UpdateLoginTipUi() {
    VChannelType type = VChannelInfo::ChannelType();
    bool isApple = type == VChannelType::AppStore, isOppo = type == VChannelType::Oppo;
    bool afterLogout = _openScene == OpenScene::FromLogout;
    bool shown = afterLogout && (isApple || isOppo || VChannelInfo::IsOfficial());
    bool apple = false, mobile = false, channel = false;
    if (afterLogout)
        Send(GameEvents::CheckLastLoginState::Create(loose([&](bool byApple, bool byMobile, bool byChannel) {
            apple = byApple && isApple;
            mobile = byMobile && shown && !isOppo;
            channel = byChannel && isOppo;
        })));
    lastAppleLoginTipObj->SetActive(apple);
    lastMobileLoginTipObj->SetActive(mobile);
    lastChannelLoginTipObj->SetActive(channel);
    lastGuestLoginTipObj->SetActive(shown && !apple && !mobile && !channel);
    loginTipText->object->SetActive(shown);
    if (!shown) return;
    const char* store = isApple ? "IOS" : isOppo ? "OPPO" : "ANDROID";
    int tip = 1 + (mobile || channel) + 2 * apple;  // 1: as a guest, 2: by number or channel, 3: by Apple, 4: by both
    VLocalizeLabel::SetText(loginTipText, Format("TID_CODE_{0}_LOADING_TIPS_{1}", store, tip));
}

void VMainLoginDialog::OnClickAppleLogin() {
    _hasChosenWay = true;
    Send<GameEvents::SocialManualBindAppleSignIn>();
}
void VMainLoginDialog::OnClickOppoLogin() {
    _hasChosenWay = true;
    Send(GameEvents::SocialManualBindChannel::Create(VChannelType::Oppo));
}
void VMainLoginDialog::OnClickMobileLogin() {
    _hasChosenWay = true;
    Send<GameEvents::ShowMobileLoginDialogOnTop>();
}
void VMainLoginDialog::OnClickGuestLogin() {
    _hasChosenWay = true;
    PlayOn();
}

void VMainLoginDialog::PlayOn() {
    Send<GameEvents::PlayHomeMusic>();
    CloseDialog();
    Send<GameEvents::RetriggerEnterHomeStory>();
}

// The guest has bound a new account. One that has a save brings its home, which closes this screen.
void VMainLoginDialog::OnSignIn(bool confirmUse, const std::string& slot) {
    if (confirmUse && slot == VSocialLogic::SLOT_OF_BINDING && _openScene == OpenScene::FromLogout) PlayOn();
}

void VMainLoginDialog::ShowLoginSelect() {
    if (VSocialManagerApple::IsSupport()) goSelectLoginWay->SetActive(true);
}

void VMainLoginDialog::OnClickAge() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Age_Labeling_Dialog", {.isTop = true});
}

void VMainLoginDialog::ShowLoginOngoing(const std::string& mobileNum, const std::string& appleId) {
    goLoginIn->SetActive(true);
    std::string who = mobileNum.empty() ? appleId : MaskedMobile(mobileNum);
    if (!who.empty()) VLocalizeLabel::SetText(txtLoginInfo, "TID_CODE_LOGINING_NUM", who);
}
