// What a page shows, and how it is answered.
#include "game/story/dialogs/VStoryDialogBase.h"

#include "engine/data/Json.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/TextReveal.h"
#include "game/story/VStoryHelper.h"
#include "game/story/dialogs/VStoryRole.h"

// These page types share one class, whose methods branch on IsOneOf; type 7 has its own subclass.
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_0_Dialog");
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_1_Dialog");
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_2_Dialog");
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_3_Dialog");
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_4_Dialog");
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_6_Dialog");
TYPE_NAME(VStoryDialogBase, "Main_Story_Type_8_Dialog");

using GameUtils::IsConfigStringNull;
using enum StoryPage;

// A null cell becomes an empty string, which ShowOptions and PlayContentAnim take as nothing to
// show.
static std::string translated(const std::string& cell) {
    return IsConfigStringNull(cell) ? "" : GameUtils::LocalizationForStory(cell);
}

bool VStoryDialogBase::IsOneOf(std::initializer_list<StoryPage> pages) const {
    return std::ranges::find(pages, PageOf(_cfg)) != pages.end();
}

void VStoryDialogBase::Init(StoryRow story, StepRow cfg, const List<Box>& highlightRects, bool newPhotoGot) {
    SetIgnoreMask(true);
    isPassBackButtonEvent = true;
    // Story and step are set before the calls below, since IsOneOf, SetAutoplay and RefreshUI all
    // read them.
    _story = story;
    _cfg = cfg;
    _text = Writing::Going;
    goContent->SetActive(false);
    SetMask(highlightRects);
    // A Silent page gets its timer whatever the player prefers. The others need the preference, a
    // positive AutoPlayTime and a listed type; Choice is not listed, as it waits for an option.
    if (IsOneOf({Silent}) || (WantsAutoplay() && cfg->AutoPlayTime > 0 && IsOneOf({Talk, Scene, PhoneCall, Narration})))
        SetAutoplay(true);
    RefreshUI();
    if (newPhotoGot) ShowNewPhotoTip();
    PlayEnterAnimation();
    // Both events close the page directly, not through Continue, so this path adds no
    // StoryNextStep of its own.
    Listen<GameEvents::StoryForceFinishAll>([this](auto&) { OnClose(); });
    Listen<GameEvents::StoryCloseCurrentDialog>([this](auto&) { OnClose(); });
    ReportForTesters();
}

void VStoryDialogBase::Removed() {
    for (const Ref<Image>& image : {imgBg, imgMid})
        if (image) VResourceManagerEx::DestroyRawImageTexture(image);
    if (!_nextBackground.empty()) VResourceManagerEx::DestroyRawImageTexture(_nextBackground);  // the story was skipped
}

// ---- what it shows ----
void VStoryDialogBase::SetMask(const List<Box>& rects) {
    constexpr float rim = 16;
    if (!imgMask) return;
    imgMask->object->SetActive(!rects.empty());
    // An empty list switches the whole mask off instead of leaving one without holes.
    if (rects.empty()) return;
    List<RectWithMargin> holes;
    for (const Box& rect : rects) holes.push_back({rect, rim});
    imgMask->SetHoles(std::move(holes));
}

void VStoryDialogBase::RefreshUI() {
    if (!IsOneOf({Choice, Phone, ChoiceHub})) InitAutoplay();
    if (IsOneOf({Silent})) {
        goTapToContinue->SetActive(false);
        goSpeech->SetActive(false);
    }
    goSkip->SetActive(IsSkippedAlong(_story) && !IsOneOf({Choice, Phone}));
    _content = translated(_cfg->Content);
    // The full text waits in _content while the visible field starts empty, for ShowMsgAnim to
    // fill.
    txtContent->text.clear();

    ShowBackground();
    if (IsConfigStringNull(_cfg->UiMidImage))
        imgMid->color.a = 0;
    else
        imgMid->sprite = VResourceManagerEx::LoadImageOrRaw(_cfg->UiMidImage);
    InitRoleUI();
    if (IsOneOf({Choice, ChoiceHub})) ShowOptions();
    if (IsOneOf({Phone, PhoneCall})) ShowPhone();
}

void VStoryDialogBase::ShowBackground() {
    const std::string type = Lower(_cfg->UiBgType);
    // With other types imgBg is left as it is.
    if (type != "common" && type != "animation") return;
    if (IsOneOf({Blueprint}) || IsConfigStringNull(_cfg->UiBgRes)) {
        imgBg->color = Color().WithAlpha(0);
    } else if (type == "animation") {
        CreateAnimatedBackground();
    } else {
        auto show = [image = imgBg](std::string sprite) { image->overrideSprite = sprite; };
        VStoryHelper::LoadStoryImageAsync(_cfg->UiBgRes, loose(show), true);
    }
}

// Loads the following page's picture early, for the "common" type only. Its name stays in
// _nextBackground until Continue hands it over or Removed destroys it.
void VStoryDialogBase::ReadyBackgroundOf(StepRow next) {
    if (Lower(next->UiBgType) != "common" || IsConfigStringNull(next->UiBgRes)) return;
    auto keep = [this](const std::string& sprite) { _nextBackground = sprite; };
    VStoryHelper::LoadStoryImageAsync(next->UiBgRes, own(keep), true);
}

// Options that were taken before stay hidden.
void VStoryDialogBase::ShowOptions() {
    const JsonValue taken = VUserData::Current()->GetStoryOptionRecord(_story->Id);
    const std::pair<Ref<SceneObject>, Ref<Text>> buttons[] = {
        {goOption1, txtOption1}, {goOption2, txtOption2}, {goOption3, txtOption3}};
    for (int option = 1; auto& [button, caption] : buttons) {
        // Options count from 1 in the record but from 0 in the table: option 2 reads index 1 and
        // is hidden if its text is empty or the record has the key "2".
        caption->text = translated(_cfg->GetOptionByIndex(option - 1));
        button->SetActive(!caption->text.empty() && !(*taken).contains(std::to_string(option)));
        ++option;
    }
}

void VStoryDialogBase::ShowPhone() {
    if (!IsConfigStringNull(_cfg->MobileBg)) imgMobileBg->sprite = VResourceManagerEx::LoadImageOrRaw(_cfg->MobileBg);
    txtMobileTitle->text = translated(_cfg->MobileTitle);
    txtMobileName->text = translated(_cfg->MobileName);
}

void VStoryDialogBase::InitRoleUI() {
    enum { Left = 1, Right, Middle };
    if (IsConfigStringNull(_cfg->RoleTemplate)) return;
    const int position = _cfg->RolePosition;
    // This check also guards the index into anchors below, which has exactly three places.
    if (position < Left || position > Middle)
        return Log::Error("Story content {0} should have a role but it has a wrong role pos", _cfg->Id);
    if (position == Left && LeftArrow) LeftArrow->SetActive(false);
    if (position == Right && RighttArrow) RighttArrow->SetActive(false);

    // Right is 2, so it takes index 1, which is goPos3; Middle is 3 and takes goPos2.
    const Ref<SceneObject> anchors[] = {goPos1, goPos3, goPos2};  // the template counts from left to right
    _roleGo = VResourceManager::CreateSync<SceneObject>(_cfg->RoleTemplate, anchors[position - Left]);
    if (!_roleGo)
        return Log::Error("Story content {0} should have a role but {1} could not be found", _cfg->Id,
                          _cfg->RoleTemplate);
    // A role without a Skeleton gets no VStoryRole, so _storyRole can stay null and has to be
    // tested before use.
    if (!_roleGo->GetBelow<Skeleton>(true).empty()) _storyRole = _roleGo->Add<VStoryRole>();
    ShowRolesPhone();
    if (auto labels = _roleGo->GetBelow<Text>(true); !labels.empty()) labels.front()->text = translated(_cfg->RoleName);
    // With a non-zero RoleAniOpen the role is built and labelled but left inactive here.
    _roleGo->SetActive(_cfg->RoleAniOpen == 0);
}

// Needs _roleGo, so InitRoleUI calls it only after the creation has succeeded.
void VStoryDialogBase::ShowRolesPhone() {
    Ref<SceneObject> picture = _roleGo->Find("text_di/Image");
    if (!picture) return;
    bool isCalling = IsOneOf({PhoneCall}) && !IsConfigStringNull(_cfg->MobileTarget);
    picture->SetActive(isCalling);
    if (isCalling) picture->Get<Image>()->overrideSprite = VResourceManagerEx::LoadImageOrRaw(_cfg->MobileTarget);
}

void VStoryDialogBase::ShowNewPhotoTip() {
    auto tip = VResourceManager::CreateSync<SceneObject>("Dialogs/Main_Album_Get_Tips_Dialog", newPhotoTip);
    PlayObjectAnimation(tip, "album_appear");
}

void VStoryDialogBase::ReportForTesters() const {
    Ref<Skeleton> skeleton = _storyRole ? _storyRole->Figure() : nullptr;
    std::string line = Format("story {0}, step {1}, role {2}, skin {3}, wanted {4}, playing {5}, driven {6}",
                              _story->Id, _cfg->Id, _cfg->RoleTemplate, skeleton ? skeleton->skin : "null",
                              _cfg->RoleAnimation, skeleton ? skeleton->Playing() : "null", bool(_storyRole));
    Log::Info("storyContent:{0}", line);
    DEBUG_INFO("storyContent", line);
}

// ---- the text ----
template <class Reveal> Routine VStoryDialogBase::ShowMsgAnim() {
    co_await Seconds(0.5);
    FitFont(*txtContent, _content);
    // Continue can set _text to Hurried while this routine waits between two pieces; the loop then
    // ends and the whole text is written at once.
    for (Reveal reveal(_content); !reveal.IsComplete() && _text != Writing::Hurried;) {
        txtContent->text = reveal.Next();
        co_await Seconds(0.008);
    }
    txtContent->text = _content;
    SetContentCompleted();
}

void VStoryDialogBase::PlayContentAnim() {
    // Two routines running together would both write to txtContent.
    _currentAnim.Stop();
    // An empty text must still become Complete, or Continue would mark it Hurried with no routine
    // there to finish it.
    if (_content.empty()) return SetContentCompleted();
    _currentAnim = StartRoutine(isAlignMiddleUp ? ShowMsgAnim<LaidOutReveal>() : ShowMsgAnim<PlainReveal>());
}

void VStoryDialogBase::SetContentCompleted() {
    _text = Writing::Complete;
    txtContent->IgnoreRichTextAlpha = true;
}

// ---- the answer ----
void VStoryDialogBase::Continue(bool force) {
    // After a tap has hurried the text, further calls are ignored for TEXT_INTERRUPT_CD, so a
    // quick double tap does not also turn the page.
    if (_textInterruptTime && Clock::realTime - *_textInterruptTime < TEXT_INTERRUPT_CD) return;
    if (_text != Writing::Complete) {
        _text = Writing::Hurried;
        _textInterruptTime = Clock::realTime;
        return;
    }
    // With force, the timer can turn a page that is still Opening; without it the call is dropped.
    // An answered page refuses both, so a step is not sent twice.
    if (_stage == Stage::Answered || (_stage == Stage::Opening && !force)) return;
    _stage = Stage::Answered;
    // Removed destroys whatever _nextBackground names, so the name is dropped before this page
    // goes.
    _nextBackground.clear();  // the next page will have it
    SetAutoplay(false);
    if (Ask<GameEvents::IsOpenDialogInStoryEnd>(_cfg->Id)) {  // the page stays until that dialog is there
        Send<GameEvents::StoryNextStep>();
        // Handlers of the event just sent may have done away with this page, hence the test before
        // it is used again.
        if (!gone()) AfterOrWhenInactive(0, [this] { OnClose(); });
        return;
    }
    // Added before OnClose, so that closing the page is what sends the story on.
    ClosedEvent += [] { Send<GameEvents::StoryNextStep>(); };
    OnClose();
}

void VStoryDialogBase::Choose(int option) {
    // Options count only on an open page, and the first one taken blocks the rest; otherwise two
    // choices would each add a StoryNextStory.
    if (_stage != Stage::Open) return;
    _stage = Stage::Answered;
    Log::Info("OnOpt{0}", option);
    ClosedEvent += loose([option] { Send(GameEvents::StoryNextStory::Create(option)); });
    OnClose();
}

void VStoryDialogBase::OnSkip() {
    if (_stage == Stage::Answered) return;  // its answer is on the way, and would turn a page of the story after
    Log::Info("OnSkip");
    _isSkipping = true;
    Send<GameEvents::StorySkip>();
}

void VStoryDialogBase::OnClose() {
    VGameDialogBase::OnClose();
    // Continue, Choose and the two closing events all come through here, so no timer is left to
    // answer a closed page.
    SetAutoplay(false);
}

// ---- pages that turn themselves ----
void VStoryDialogBase::OnAutoplayClick() {
    Log::Info("OnAutoplayClick");
    // The preference is flipped first because the two calls below go by its new value.
    Preferences.SetInt(KEY_AUTOPLAYING, WantsAutoplay() ? 0 : 1);
    SetAutoplay(WantsAutoplay());
    InitAutoplay();
}

// The timer fires once a page. A text that is still being written is only completed then, and waits for a tap.
void VStoryDialogBase::SetAutoplay(bool on) {
    if (!on) return _autoPlayHandler.Stop();
    // A running timer is kept, so switching on again does not restart the wait.
    if (_autoPlayHandler.Running()) return;
    // An AutoPlayTime of 3 gives an interval of 4; a Silent page with 0 still waits 1.
    _autoPlayHandler = Repeat(_cfg->AutoPlayTime + 1, [this] {
        // The preference is asked again when the timer fires, not just when it was started.
        if (WantsAutoplay() || IsOneOf({Silent})) Continue(true);
        return true;
    });
}

void VStoryDialogBase::InitAutoplay() {
    if (!goAutoplayRoot) return;
    // Silent pages turn regardless of the preference, so they offer no switch for it.
    goAutoplayRoot->SetActive(_cfg->AutoPlayTime > 0 && !IsOneOf({Silent}));
    goAutoplaying->SetActive(WantsAutoplay());
    goNotAutoplaying->SetActive(!WantsAutoplay());
}
