#include "game/room/dialogs/VMainRoomPhotoDialog.h"

#include "engine/io/Files.h"
#include "engine/view/Photo.h"
#include "engine/view/Screen.h"
#include "game/account/VChannelInfo.h"
#include "game/platform/VPlatformUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameConfig.h"
#include "game/social/sharing/VShareLogic.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRoomPhotoDialog, "Main_Room_Photo_Dialog");
TYPE_NAME(VMainRoomPhotoRequestDialog, "Main_Room_Photo_Request_Dialog");

static int photoWidth() { return static_cast<int>(Screen::width); }
static int photoHeight() { return static_cast<int>(Screen::height); }

// Its hours count to twelve, which is enough to tell his photos apart.
static std::string firstFileName() {
    return Format("p_{0}_0.jpg", LocalDate::Of(StableTime::Now()).Text("yyMMddhhmmss"));
}

void VMainRoomPhotoDialog::Wake() { shareBtn->SetActive(VChannelInfo::IsOurOwn()); }

// ---- taking it ----

void VMainRoomPhotoDialog::Init(bool decorateFinished, Callback<> callback, bool isOwnedPermission) {
    Log::Info("TakePhoto decorateFinished:{0} isOwnedPermission:{1}", decorateFinished, isOwnedPermission);
    _isDecorateFinished = decorateFinished;
    _callback.emplace(std::move(callback));
    auto share = VTableManager::GetShareByID(ShareId());
    Begin(isOwnedPermission, share ? share->FrRes : "");
    VLocalizeLabel::SetText(shareDesc, isOwnedPermission ? "TID_UI_SHARE_TO_1" : "TID_UI_SHARE_TO_2");

    auto taken = own([this, isOwnedPermission](std::string path) {
        if (!gone() && !path.empty()) StartRoutine(ShowPhoto(path));
        Keep(path, isOwnedPermission && !_isDecorateFinished);
    });
    Send(GameEvents::ShareCaptureImage::Create(firstFileName(), taken, false, photoWidth(), photoHeight()));
}

void VMainRoomPhotoDialog::InitForStoryPhotoShare(bool isOwnedPermission, const std::string& photoSpr,
                                                  std::string storyPhotoId) {
    constexpr float captureScale = 1.3504951f;  // from the screen to the picture; VShareLogic measures that itself
    _isStoryPhoto = true;
    _storyPhotoId = std::move(storyPhotoId);
    auto photo = VTableManager::GetPhotoByID(_storyPhotoId);
    Begin(isOwnedPermission, photo ? photo->ShareSloganRes : "");
    roomPhoto->sprite = photoSpr;
    FitPhoto();

    auto taken = own([this, isOwnedPermission](std::string path) { Keep(path, isOwnedPermission); });
    Send(GameEvents::ShareStoryPhoto::Create(firstFileName(), taken, photoWidth(), photoHeight(), roomPhoto->object,
                                             captureScale));
}

void VMainRoomPhotoDialog::Begin(bool isOwnedPermission, const std::string& sloganFile) {
    saveBtn->SetActive(!isOwnedPermission);
    if (tipText) tipText->object->SetActive(false);
    PlaySound("ui_photo");
    slogan->object->SetActive(!GameUtils::IsConfigStringNull(sloganFile));
    if (!slogan->object->ActiveItself()) return;
    slogan->sprite = VResourceManagerEx::LoadImageOrRaw("Share/base/fg/" + sloganFile.substr(0, sloganFile.rfind('.')));
    slogan->SetNativeSize();
}

void VMainRoomPhotoDialog::Keep(const std::string& path, bool savesItself) {
    if (gone()) {
        Files::Delete(path);
        return;
    }
    m_filePath = path;
    _isTaken = true;
    if (savesItself) SaveSoon();
}

Routine VMainRoomPhotoDialog::ShowPhoto(std::string path) {
    auto photo = Photo::Open(path);
    while (!photo->IsDone()) co_await NextFrame();
    roomPhoto->texture = *photo->Result();
    if (roomPhoto->texture) FitPhoto();
}

// All of it is seen, as large as the frame leaves room for.
void VMainRoomPhotoDialog::FitPhoto() {
    const Vector2 photo = roomPhoto->PreferredSize(), room = Rect::AreaOf(roomPhoto->object->Parent().get()).Size();
    roomPhoto->Rectangle().SetSize(photo * std::min(room.x / photo.x, room.y / photo.y));
    roomPhoto->object->SetActive(true);
}

// ---- saving it ----

void VMainRoomPhotoDialog::SaveSoon() {
    Delay(1, [this] { onSave(); });
}

void VMainRoomPhotoDialog::onSave() {
    if (m_isSavingPhoto || !_isTaken) return;
    if (m_filePath.empty()) return GameUtils::Prompt("TID_CODE_NOT_ENOUGH_SPACE_TIPS_DESC");
    Log::Info("TakePhoto onSave");
    Send(GameEvents::VGTP_RequestGalleryPermission::Create(own([this](bool granted) {
        if (gone()) return;
        if (granted) return SaveToGallery();
        VUIManager::PushDialog<VMainRoomPhotoRequestDialog>("Main_Room_Photo_Request_Dialog");
    })));
}

// The gallery takes no name twice, so a copy under the next one stays for another time.
void VMainRoomPhotoDialog::SaveToGallery() {
    if (std::exchange(m_isSavingPhoto, true)) return;
    Files::Write(getNewFilePath(), Files::Read(m_filePath).value_or(""));
    VPlatformUtils::Instance().SaveImageToGallery(VGameConfig::kProjectName, m_filePath);
}

std::string VMainRoomPhotoDialog::getNewFilePath() const {
    return Format("{0}{1}.jpg", m_filePath.substr(0, m_filePath.rfind('_') + 1), m_photoIndex + 1);
}

void VMainRoomPhotoDialog::On(SDKManagerEvents::SaveImageToGalleryDone& e) {
    if (!std::exchange(m_isSavingPhoto, false)) return;
    if (tipText) {  // where nothing says that it was saved, the button stays
        tipText->object->SetActive(e.successful);
        saveBtn->SetActive(!e.successful);
    }
    Files::Delete(std::exchange(m_filePath, getNewFilePath()));
    ++m_photoIndex;
}

// ---- sharing it ----

std::string VMainRoomPhotoDialog::ShareId() const {
    if (_isStoryPhoto) return "album_photo_share";
    return _isDecorateFinished ? "room_complete_photo_share" : "room_photo_share";
}

void VMainRoomPhotoDialog::onShare(const std::string& platformName) {
    if (platformName.empty()) return Send(GameEvents::SharePhoto::Create(ShareId(), _storyPhotoId));
    if (auto platform = VShareLogic::CheckSharePlatform(platformName))
        Send(GameEvents::SharePhoto::Create(ShareId(), *platform, false, _storyPhotoId));
}

// ---- going ----

void VMainRoomPhotoDialog::OnClose() {
    VUIManager::PopDialog(this);
    Send<GameEvents::VGTP_CloseRoomPhotoDialog>();
}

void VMainRoomPhotoDialog::OnDisappearFinished() {
    VGameDialogBase::OnDisappearFinished();
    _callback.reset();
}

// The device may still be reading the photo that it saves.
static void deleteWhenSaved(const std::string& photo) {
    auto bus = VEventManager::Instance();
    if (!bus) return;
    const auto listener = Shared<Shared<VEventListener>>::Make();
    *listener = bus->Listen<SDKManagerEvents::SaveImageToGalleryDone>([=](auto&) {
        Files::Delete(photo);
        VEventManager::Instance()->RemoveListener(std::exchange(*listener, nullptr));
    });
}

void VMainRoomPhotoDialog::Removed() {
    if (m_filePath.empty()) return;
    if (m_isSavingPhoto) deleteWhenSaved(m_filePath);
    Files::Delete(m_isSavingPhoto ? getNewFilePath() : m_filePath);
}

// ---- without the permission ----

void VMainRoomPhotoRequestDialog::Start() {
    iosObj->SetActive(false);
    androidObj->SetActive(true);
}

void VMainRoomPhotoRequestDialog::OnClickOpenSetting() {
    CloseDialog();
    VPlatformUtils::Instance().OpenNotificationSettings();  // the phone's page with all permissions of the app
}
