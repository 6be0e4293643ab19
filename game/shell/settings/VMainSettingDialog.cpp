#include "game/shell/settings/VMainSettingDialog.h"

#include "engine/view/Screen.h"
#include "game/account/VChannelInfo.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/activities/gifts/VMainGiftCodeDialog.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/ads/VAdLogic.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/resources/VOTAConfig.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/maindialog/VRedDotManager.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shell/profile/VMainNameChangeDialog.h"
#include "game/shell/profile/VMainRaceChangeNameDialog.h"
#include "game/shell/settings/VMainFaqsDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainSettingDialog, "Main_Settings_Dialog");
TYPE_NAME(VMainSettingButton, "VMainSettingButton");

using GameUtils::Localization;

static bool hasPet() { return VUserData::Current()->PetData->HasClaimed; }
static bool isChannel(VChannelType type) { return VChannelInfo::ChannelType() == type; }

// ---- what it shows; hidden entries leave their places to the others ----
void VMainSettingDialog::Init() {
    if (quitButton) quitButton->SetActive(VPlatformUtils::Instance().GetPlatform() == "Android");
    goPetRoot->SetActive(hasPet());
    goNoPetRoot->SetActive(!hasPet());
    petRedPoint->SetActive(Preferences.GetInt(VPetHelper::OPEN_CHANGE_PET_NAME_ID) == 0);
    ShowPetName();
    if (VGameRuntime::AndroidAudit() || !VGameRuntime::server.AreKnown) HideWhatReviewsForbid();
}

void VMainSettingDialog::HideWhatReviewsForbid() {
    if (VChannelInfo::IsOfficial()) {
        NormalAccountNode->SetActive(false);
        ChannelAccountNode->SetActive(false);
    }
    if (!VChannelInfo::IsOurOwn()) {
        NormalContactUsNode->SetActive(false);
        ContactUsNode->SetActive(false);
    }
    if (isChannel(VChannelType::Game4399)) JoininObject->SetActive(false);
}

void VMainSettingDialog::Start() {
    ChooseLayout();
    BindSwitch<VSettingEvents::MusicEnabled>(musicSwitchRoot, OnMusic);
    BindSwitch<VSettingEvents::SoundEnabled>(soundSwitchRoot, OnSound);
    BindSwitch<VSettingEvents::NotificationEnabled>(notificationSwitchRoot, [this] { OnNotification(); });
    StartProfile();
    UpdateEntryRedDots();
    ClosedEvent += [] {
        auto& values = *VUserData::Current()->ValueKeyData;
        constexpr const char* key = VValueKeyData::KeyConst::KeyChangeNameSetting;
        if (values.GetValue(key, false)) values.SetValue(key, false);
    };
}

void VMainSettingDialog::ChooseLayout() {
    const bool isNormal = VChannelInfo::IsOurOwn();
    normalNode->SetActive(isNormal);
    channelNode->SetActive(!isNormal);
    shareButton->SetActive(isNormal);  // other stores allow none
    if (!isNormal) ChannelAccountNode->SetActive(isChannel(VChannelType::Oppo));
    Ref<Text> idLabel = !isNormal ? channelTxtId : hasPet() ? txtIdNoPet : txtId;
    VLocalizeLabel::SetText(idLabel, "TID_CODE_MY_PLAYERID", VUserData::Current()->GetUserId());
    VLocalizeLabel::SetText(txtWxId, "TID_CODE_WEIXIN_TITLE", VGameConfig::WX_PUBLIC_ID);
}

// ---- switches: they show what the settings tell them ----
void VMainSettingDialog::SwitchButton::SetEnabled(bool isEnable) const {
    on->SetActive(isEnable);
    off->SetActive(!isEnable);
}

VMainSettingDialog::SwitchButton VMainSettingDialog::LoadAsSwitchButton(const Ref<SceneObject>& root,
                                                                        const Action& action) {
    if (auto button = root->Get<Button>(); button && action) Listen(button->onClick, action);
    return {root->FindBelow("on"), root->FindBelow("off")};
}

template <class Property> void VMainSettingDialog::BindSwitch(const Ref<SceneObject>& root, const Action& action) {
    Listen<Property>([shown = LoadAsSwitchButton(root, action)](auto& e) { shown.SetEnabled(e.enabled); });
}

void VMainSettingDialog::OnMusic() {
    auto settings = VGameSettings::Instance();
    settings->SetMusicEnabled(!settings->musicEnabled());
}

void VMainSettingDialog::OnSound() {
    auto settings = VGameSettings::Instance();
    settings->SetSoundEnabled(!settings->soundEnabled());
    Send(GameEvents::PlaySound::Create(ButtonSound::Button));
}

void VMainSettingDialog::OnNotification() {
    auto answered = own([this](Ref<VMainNotificationDialog> asksForPermission) {
        auto settings = VGameSettings::Instance();
        if (!asksForPermission)
            settings->SetNotificationEnabled(!settings->notificationEnabled());
        else if (!gone())
            OnClose();
    });
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::Hand, answered));
}

// ---- the profile ----
void VMainSettingDialog::StartProfile() {
    const bool isGolden = PlayerLook::IsNameGolden();
    for (auto& label : {txtName, txtNameNoPet, txtPetName}) label->object->SetActive(!isGolden);
    for (auto& label : {txtGoldenName, txtGoldenNameNoPet, txtPetGoldenName}) label->object->SetActive(isGolden);
    for (auto& label : {txtName, txtNameNoPet, txtPetName, txtGoldenName, txtGoldenNameNoPet, txtPetGoldenName})
        GameUtils::ReplaceSystemChsFont(label);
    Listen<UserDataProps::Name>([this](auto& e) { ShowName(e.name); });
    UpdateRedDot();

    using enum VDecoratorType;
    PlayerLook::RepairIdsInUse();
    for (VDecoratorType type : {HeadSculpture, HeadFrame}) ShowDecorator(type, PlayerLook::IdInUse(type));
    Listen<GameEvents::TournamentSetHeadPic>([this](auto& e) { ShowDecorator(HeadSculpture, e.iconId); });
    Listen<GameEvents::TournamentSetFramePic>([this](auto& e) { ShowDecorator(HeadFrame, e.IconId); });
    Listen<ChangeNameDialogEvent::CheckRedDot>([this](auto&) { UpdateRedDot(); });
    Listen<PetEvents::NotifyChangePetName>([this](auto&) { petRedPoint->SetActive(false); });
    Listen<VSettingEvents::CurrentLanguage>([this](auto&) { ShowPetName(); });
    Listen<UserDataProps::PetName>([this](auto&) { ShowPetName(); });
}

// Who has no name yet gets the usual one for good.
void VMainSettingDialog::ShowName(const std::string& name) {
    Ref<VUserData> player = VUserData::Current();
    const bool hasNone = player->GetUserName().empty();
    const std::string shown = hasNone ? Localization("TID_UI_PLAYER_NAME") : name;
    for (auto& label : {txtName, txtNameNoPet, txtGoldenName, txtGoldenNameNoPet}) label->text = PlayersText(shown);
    if (hasNone) player->SetUserName(shown);
}

void VMainSettingDialog::ShowPetName() {
    for (auto& label : {txtPetName, txtPetGoldenName})
        label->text = PlayersText(Localization(VUserData::Current()->PetData->PetName()));
}

void VMainSettingDialog::ShowDecorator(VDecoratorType type, int id) {
    const bool isFrame = type == VDecoratorType::HeadFrame;
    PlayerLook::Show(type, id, isFrame ? imgHeadFrame : imgHeadPic);
    PlayerLook::Show(type, id, isFrame ? imgHeadFrameWithPet : imgHeadPicWithPet);
}

void VMainSettingDialog::UpdateRedDot() {
    Ref<VUserData> player = VUserData::Current();
    const bool hasNews = !player->PlayerIconSettled || player->headIconManagerData->HasNewDecorator();
    const bool shows = hasNews && player->GetLevel() >= VGameRuntime::GameConfig()->ChangeNameTipsLevel;
    goChangeNameRedPoint->SetActive(shows);
    goChangeNameRedPointNoPet->SetActive(shows);
}

void VMainSettingDialog::OnChangeName() {
    VUIManager::PushDialog<VMainRaceChangeNameDialog>("Main_Race_Change_Name_Dialog")->Init();
    VUserData::Current()->PlayerIconSettled = true;
    UpdateRedDot();
    VMenuButtonManager::Instance().SetNotify(VMenuButtonId::SETTING, false);
}

void VMainSettingDialog::OnChangePetName() {
    Preferences.SetInt(VPetHelper::OPEN_CHANGE_PET_NAME_ID, 1);
    Send<PetEvents::NotifyChangePetName>();
    VMainNameChangeDialog::TryOpen(ChangeNameMode::PetName);
}

// ---- entries with red dots ----
void VMainSettingDialog::UpdateEntryRedDots() {
    for (auto& dot : {NormalRedeemRedDot, ChannelRedeemRedDot}) dot->SetActive(VRedDotManager::ShouldNotifyRedeem());
    for (auto& dot : {NormalAccountRedDot, ChannelAccountRedDot}) dot->SetActive(VRedDotManager::ShouldNotifyAccount());
}

bool VMainSettingDialog::TryEnterRedeem() {
    const int fromLevel = VGameRuntime::GameConfig()->RedeemCodeLv;
    if (VUserData::Current()->GetLevel() < fromLevel) {
        GameUtils::Prompt(Localization("TID_CODE_GIFT_CODE_LV", fromLevel));
        return false;
    }
    Preferences.SetInt(VRedDotManager::KeyNotifyRedeem, 1);
    Send<GameEvents::NotifyUpdateSettingRedDot>();
    return true;
}

void VMainSettingDialog::OnClickRedeem() {
    if (!TryEnterRedeem()) return;
    UpdateEntryRedDots();
    VUIManager::PushDialogIfNotExist<VMainGiftCodeDialog>("Main_Gift_Code_Dialog");
}

void VMainSettingDialog::OnClickAccount() {
    Preferences.SetInt(VRedDotManager::KeyNotifyAccount, 1);
    UpdateEntryRedDots();
    Send<GameEvents::NotifyUpdateSettingRedDot>();
    Send<GameEvents::ShowPlayerCardDialog>();
}

void VMainSettingButton::Start() {
    UpdateRedDot();
    Listen<GameEvents::NotifyUpdateSettingRedDot>([this](auto&) { UpdateRedDot(); });
}

void VMainSettingButton::UpdateRedDot() {
    RedDot->SetActive(VRedDotManager::ShouldNotifyRedeem() ||
                      (VRedDotManager::ShouldNotifyAccount() && VChannelProcessHelper::IsShowLoginBtn()));
}

// ---- the other entries ----
void VMainSettingDialog::OnLanguage() { VUIManager::PushDialog<VGameDialogBase>("Main_Language_Dialog"); }
void VMainSettingDialog::OnPrivacy() { VUIManager::PushDialog<VGameDialogBase>("Main_Privacy_Dialog"); }
void VMainSettingDialog::OnCommuity() { VUIManager::PushDialog<VGameDialogBase>("Main_Community_Dialog"); }
void VMainSettingDialog::OnClickAge() { VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Age_Labeling_Dialog"); }

void VMainSettingDialog::OnFAQ() {
    if (auto faqs = VUIManager::PushDialogIfNotExist<VMainFaqsDialog>("Main_Faqs_Dialog")) faqs->Init();
}

void VMainSettingDialog::OnContactUs() {
    auto& device = VPlatformUtils::Instance();
    const std::string facts = Localization(
        "TID_CODE_EMAIL_BODY1", VGameConfig::AppVersion, VGameConfig::NativeVersion, VUserData::Current()->GetUserId(),
        device.GetUUID(), device.GetPlatform() + " " + device.GetPlatformVersion(), device.GetDeviceName(),
        device.GetTimeZone(), static_cast<int>(Screen::width), static_cast<int>(Screen::height),
        device.GetSystemLanguage(), VOTAConfig::CurrentOTAVersion);
    device.SendEmail(Localization("TID_CODE_EMAIL_TITLE", VGameConfig::AppVersion),
                     Localization("TID_CODE_EMAIL_BODY") + "\n" + facts, VGameConfig::SupportEmail);
    VAdLogic::SetLeavingApplicationReason(VAdLogic::PAUSE_FOR_CONTACTUS);
}

void VMainSettingDialog::OnCopyUserId() {
    const std::string id = VUserData::Current()->GetUserId();
    VPlatformUtils::Instance().SetClipboard(id);
    Delay(1, [] { GameUtils::Prompt("TID_UI_PLAYERID_COPY_TIPS"); });
    VPlatformUtils::Instance().NativeShare(Localization("TID_UI_PLAYERID_COPY_TITLE"), id, "", "");
}

void VMainSettingDialog::OnJoinQQ() {
    VPlatformUtils::Instance().JoinQQGroup(VGameConfig::QQ_GROUP_ID, VGameConfig::QQ_ANDROID_KEY);
}
