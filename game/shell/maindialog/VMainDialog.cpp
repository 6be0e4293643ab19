#include "game/shell/maindialog/VMainDialog.h"

#include "game/account/VChannelInfo.h"
#include "game/account/certification/VCertificationData.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/activities/TurnEvents.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDialog, VMainDialog::TemplateName);

using namespace GameEvents;
using Keys = VValueKeyData::KeyConst;

constexpr const char* memberEntranceIsDue = "hasShowMemberBtnIdleFx";  // a preference, by its presence

static VMenuButtonManager& menu() { return VMenuButtonManager::Instance(); }

// The dialog of the eight days opens by itself while a gift waits, so their entry in the menu stays hidden.
static void hideEightDays() { menu().SetVisible(VMenuButtonId::EIGHT_DAYS_SIGN_IN, false); }

void VMainDialog::Start() {
    Elements all{uiLeftMenu,     uiRightMenu,     uiBottomMenu,    uiCoin,         uiGem,
                 uiTicket,       uiHeart,         uiPetCoin,       uiHome,         uiLayout,
                 uiMatch3,       uiGoHome,        uiGoMyPetRoom,   uiLike,         uiFestivalCurrency,
                 uiFestivalLeft, uiFestivalRight, uiFurniture,     uiRoomShortcut, uiChallengeStep,
                 uiEventMatch3,  uiFestivals,     activityButtons, settingButton,  uiFestivalTime};
    BeginStart(std::move(all), "Button-back-scheme", uiLayout);
    Listen<MemberShipProps::State>(
        [this](auto& e) { menu().SetVisible(VMenuButtonId::VIP, e.isMember && !isFirstTimeBecomeMember); });
    InitUI();
    EnterUi();
    ListenToTheHome();
    ListenToTheMenus();
    ListenToFestivals();
    CheckNewRoomHint();
    KeepCountersOfFirstPopup();
    Listen<EnterPetToyMode>([this](auto&) { OnEnterPetToyMode(); });
    Listen<PlayPetToyAnimation>([this](auto& e) { OnPlayToyAnimation(e); });
    Listen<MainDialogButtonLoaded>([this](auto&) { CheckMemberAnim(); });
    Send(MainDialogInitialized::Create(this));
}

void VMainDialog::ListenToTheMenus() {
    Listen<GameEvents::AdjustUIOnDecorationMode>([this](auto& e) {
        if (IsDecorationMode()) AdjustUIOnDecorationMode(e.showCurrencys);
    });
    Listen<UserDataProps::Level>([this](auto&) { InitUI(); });
    Listen<ChestStatusUpdated>([this](auto&) { InitUI(); });
    Listen<SocialProps::IsLoggedIn>([this](auto&) { UpdateFriendsButton(); });
    Listen<LoginFinished>([](auto&) { hideEightDays(); });
    Listen<ShowNewDay>([](auto&) { hideEightDays(); });
    Listen<CycleRewardClaimed>([](auto&) { hideEightDays(); });
    Listen<StoryEnd>([this](auto& e) { OnStoryEnd(e.storyId); });
    Listen<MainDialogBecameTop>([this](auto&) { OnMainDialogBecameTop(); });
    Listen<FirstTimeBecomeMember>([this](auto&) { OnFirstTimeBecomeMember(); });
    Listen<NewHouseUnlocked>([this](auto& e) {
        constexpr int secondHouse = 2;  // who has come so far needs no hint any more
        if (e.houseData->id() == secondHouse) UpdateStoryChangeNameRedPoint(false);
    });
    Listen<ShowOrHideImportantElementsMask>([this](auto& e) { ShowImportantElementsMask(e.isShow, e.isPlusFollow); });
}

void VMainDialog::InitUI() {
    auto house = VUserData::Current()->ownedHouses->currentHouse();
    if (uiHouseImage && house && house->entry())
        uiHouseImage->overrideSprite = VResourceManagerEx::LoadImageOrRaw(house->entry()->Avatar);
    UpdateFriendsButton();
    RefreshFestivalPlayMark();
    hideEightDays();
    UpdateSettingNotify();
    UpdateDecorationModelRedPoint();
}

void VMainDialog::UpdateFriendsButton() {
    if (goFriends) goFriends->SetActive(VSocialManagerSMS::IsLoggedIn());
}

// ---- red dots ----
void VMainDialog::UpdateDecorationModelRedPoint() {
    if (auto dot = uiFurniture->FindBelow("redpoint"))
        dot->SetActive(VUserData::Current()->ValueKeyData->GetValue(Keys::KeyDecorationModel, false));
}

void VMainDialog::UpdateSettingNotify() {
    Ref<VUserData> player = VUserData::Current();
    const bool storyAsks = player->ValueKeyData->GetValue(Keys::KeyTriggerNameStory, false);
    menu().SetNotify(VMenuButtonId::SETTING, storyAsks || !player->PlayerIconSettled);
}

void VMainDialog::UpdateStoryChangeNameRedPoint(bool isStory) {
    auto& values = *VUserData::Current()->ValueKeyData;
    values.SetValue(Keys::KeyTriggerNameStory, isStory);
    if (isStory) values.SetValue(Keys::KeyChangeNameSetting, true);
    UpdateSettingNotify();
}

void VMainDialog::OnStoryEnd(const std::string& storyId) {
    constexpr const char* hintsAtNames = "house1_room1_b_photo";
    Ref<VUserData> player = VUserData::Current();
    if (!player || storyId != hintsAtNames) return;
    if (!player->ValueKeyData->HasKey(Keys::KeyTriggerNameStory) && player->nameChangedTimes < 1)
        UpdateStoryChangeNameRedPoint(true);
}

// ---- what other features put on it ----
void VMainDialog::AddButton(const Ref<SceneObject>& button, VMainDialogButtonLogic::ButtonPos position) {
    using enum VMainDialogButtonLogic::ButtonPos;
    if (!button) return Log::Error("<MainButton> VMainDialog.AddButton: Button is Null!");
    switch (position) {
        case Left: button->SetParent(LeftButtonRoot); break;
        case Right: button->SetParent(RightButtonRoot); break;
        case RightBottom: button->SetParent(RightBottomButtonRoot); break;
        default: Log::Error("<MainButton> VMainDialog.AddButton: Invalid Position!");
    }
    button->position = {};
    button->scale = {1, 1, 1};
    Log::Info("<MainButton> VMainDialog.AddButton: '{0}' Added!", button->name);
}

void VMainDialog::SetUiPalaceStar(const Ref<SceneObject>& counter) {
    if (!counter) return;
    uiPalaceStar = counter;
    ALL_UI_ELEMENTS.Remove(counter);
    ALL_UI_ELEMENTS.push_back(counter);
}

void VMainDialog::ShowDesc(bool needShow, Vector3 position, const std::string& name, const std::string& description) {
    const Vector2 place = WorldToCanvas(position);
    descTip->position = {place.x, place.y};
    descTip->GetOrAdd<Rect>()->SetAnchors({0, 0}, {0, 0});
    descTip->SetActive(needShow);
    VLocalizeLabel::SetText(decoName, name);
    VLocalizeLabel::SetText(decoDesc, description);
}

void VMainDialog::ShowImportantElementsMask(bool isShow, bool isPlusFollow) {
    importantElementsMask->SetActive(isShow);
    if (auto plus = isPlusFollow ? uiGem->FindBelow("plus") : nullptr) plus->SetActive(!isShow);
}

// The menu has clips for each set of its entries: "2" is with the one for the real name, "noplayer" without the
// player's card. Stores want no card while they review this version, but for Oppo, which has the usual menu then.
std::string VMainDialog::MenuVariant() {
    const bool asksForName =
        VCertificationHelper::IsCertificationOpen() && !VUserData::Current()->CertificationData->Certificated();
    if (!VGameRuntime::AndroidAudit()) return asksForName ? "_2" : "";
    if (VChannelInfo::IsOfficial()) return asksForName ? "_2noplayer" : "_noplayer";
    return VChannelInfo::ChannelType() == VChannelType::Oppo ? "" : "_noplayer";
}

// ---- the members' button ----
void VMainDialog::CheckMemberAnim() {
    auto buttons = VGameRuntime::GetLogic<VMainDialogButtonLogic>();
    if (!buttons) return;
    Ref<SceneObject> button = buttons->FindButtonByName("Button-vip");
    if (!button) return Log::Error("<MainButton> VMainDialog.CheckMemberAnim: Cannot find VIP button!");
    memberBtnAppearAnim = button->Get<Animation>();
    if (!memberBtnAppearAnim)
        return Log::Error("<MainButton> VMainDialog.CheckMemberAnim: Cannot find animation component on VIP button!");
    Log::Info("<MainButton> VMainDialog.CheckMemberAnim: MemberBtnAppearAnim Found!");
}

void VMainDialog::OnFirstTimeBecomeMember() {
    isFirstTimeBecomeMember = true;
    Preferences.SetInt(memberEntranceIsDue, 0);
}

void VMainDialog::OnMainDialogBecameTop() {
    const bool justJoined = std::exchange(isFirstTimeBecomeMember, false);
    if (!justJoined && !Preferences.Has(memberEntranceIsDue)) return;
    Preferences.Delete(memberEntranceIsDue);
    menu().SetVisible(VMenuButtonId::VIP, true);
    if (!justJoined || !memberBtnAppearAnim) return StopMemberAppearAnim();
    memberBtnAppearAnim->Play("UI_main_button_VIP");
    Delay(3.5, [this] { StopMemberAppearAnim(); });
}

void VMainDialog::StopMemberAppearAnim() {
    if (memberBtnAppearAnim) {
        memberBtnAppearAnim->SetEnabled(false);
        for (const char* effect : {"rays", "glow"}) memberBtnAppearAnim->object->Find(effect)->SetActive(false);
    }
    menu().SetNewFeature(VMenuButtonId::VIP, true);
}
