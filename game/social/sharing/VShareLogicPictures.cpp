// Photos of the home and of the album, and of the screen as it is.
#include "engine/core/Digest.h"
#include "engine/data/JsonWriter.h"
#include "engine/io/Files.h"
#include "engine/view/Device.h"
#include "engine/view/Photo.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/sharing/VShareLogic.h"

// As much of the view as a picture of that shape can show.
static Shared<Texture> photoOf(const SceneObject& shown, const Box& view, int width, int height) {
    const float shape = static_cast<float>(width) / static_cast<float>(height);
    const Vector2 size{std::min(view.w, view.h * shape), std::min(view.h, view.w / shape)};
    const Box seen{view.Center().x - size.x / 2, view.Center().y - size.y / 2, size.x, size.y};
    // All is painted already at the size in which players see it.
    const Shared<Texture> picture = Device::Photo(shown, seen, size);
    return picture->width == width && picture->height == height ? picture : Photo::Resized(*picture, width, height);
}

// The same text has the same on every device: who shares a room twice need not upload it again.
static int hashOf(std::string_view text) {
    const std::string digest = Md5(text);
    uint32_t hash = 0;
    for (size_t i = 0; i < sizeof(hash); ++i) hash = hash << 8 | static_cast<unsigned char>(digest[i]);
    return static_cast<int>(hash);
}

static std::string uploadName(std::string_view contents) {
    return Format("{0}sharepic{1}.jpg", VGameRuntime::GameConfig()->ShareResourceVersion, hashOf(contents));
}

std::string VShareLogic::SaveToImage(const std::string& fileName, const Texture& picture) {
    const std::string path = Files::DataFolder() + "/" + (fileName.empty() ? "capture.jpg" : fileName);
    return Files::Write(path, Photo::Jpeg(picture)) ? path : "";
}

void VShareLogic::SharePicture(const SceneObject& shown, const Box& view, const std::string& name) {
    KeepPhoto(photoOf(shown, view, IMAGE_WIDTH, IMAGE_HEIGHT), name);
}

void VShareLogic::KeepPhoto(const Shared<Texture>& photo, const std::string& name) {
    _shareTex = photo;
    Pictures::Add(PhotoName, _shareTex);
    UploadToServer(name);
}

void VShareLogic::UploadToServer(const std::string& name) {
    _shareTexName = name;
    VGameNetwork::IsPictureExist(name, loose([name, picture = _shareTex](bool exists) {
                                     if (!exists) VGameNetwork::UploadPicture(Photo::Jpeg(*picture), name, {});
                                 }));
}

void VShareLogic::On(GameEvents::ShareCaptureImage& e) {
    auto root = Ask<GameEvents::QueryRoomRootNode, Ref<SceneObject>>();
    if (!root) return e.onSaveDone("");
    auto room = e.needAdjustRoomUis ? GameUtils::FindChildTypeRecursive<VRoomView>(root) : nullptr;
    if (room) room->HideAllUIs();
    const std::string path = SaveToImage(e.fileName, *photoOf(*root, Screen::world, e.width, e.height));
    JsonWriter record;
    VUserData::Current()->ownedHouses->currentRoom()->ToJson(record);
    SharePicture(*root, Screen::world, uploadName(record.Finish()));
    if (room) room->UpdateAllUIs(true, false);
    e.onSaveDone(path);
}

// It fills the picture, however large it is on screen.
void VShareLogic::On(GameEvents::ShareStoryPhoto& e) {
    const Box view = e.photoRootTrans->Get<Rect>()->WorldArea();
    const Shared<Texture> picture = photoOf(*e.photoRootTrans, view, e.width, e.height);
    const std::string path = SaveToImage(e.fileName, *picture);
    SharePicture(*e.photoRootTrans, view, uploadName(Files::Read(path).value_or("")));
    e.onSaveDone(path);
}

void VShareLogic::On(GameEvents::CaptureScreen& e) { e.callBack(SaveToImage(e.fileName, *Device::Read())); }
