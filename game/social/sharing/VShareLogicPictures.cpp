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
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/sharing/VShareLogic.h"

// A text has the same number on every device: who shares a room twice need not upload it again.
static int hashOf(std::string_view text) {
    const std::string digest = Md5(text);
    uint32_t hash = 0;
    for (size_t i = 0; i < sizeof(hash); ++i) hash = hash << 8 | static_cast<unsigned char>(digest[i]);
    return static_cast<int>(hash);
}

static int picturesVersion() { return VGameRuntime::GameConfig()->ShareResourceVersion; }

static std::string uploadName(int version, std::string_view contents) {
    return Format("{0}sharepic{1}.jpg", version, hashOf(contents));
}

// Empty when it cannot be written.
static std::string writeJpeg(const std::string& fileName, const Texture& picture) {
    const std::string path = Files::DataFolder() + "/" + (fileName.empty() ? "capture.jpg" : fileName);
    return Files::Write(path, Photo::Jpeg(picture)) ? path : "";
}

// What was photographed for one player is nothing to the next.
Routine VShareLogic::Save(std::string fileName, Shared<Texture> picture, Callback<std::string> saved) {
    const SamePlayer same;
    auto file = Painting<std::string>::Order(Painters::OfPicturesAhead, [=] { return writeJpeg(fileName, *picture); });
    while (!file->IsDone()) co_await NextFrame();
    saved(same ? *file->Result() : "");
}

// The file that he keeps, and a smaller one to be shared. Without a name that one is called by what it shows.
Routine VShareLogic::Develop(Shared<Texture> photo, Form form, std::string name, Callback<std::string> saved) {
    const SamePlayer same;
    _shareTex = nullptr;  // who is quick must not share the photo before
    struct Prints {
        std::string path, name;
        Shared<Texture> toShare;
    };
    auto prints = Painting<Prints>::Order(Painters::OfPicturesAhead, [=, version = picturesVersion()] {
        const std::string path = writeJpeg(form.fileName, *Photo::Fitted(photo, form.width, form.height));
        return Prints{path, name.empty() ? uploadName(version, Files::Read(path).value_or("")) : name,
                      Photo::Fitted(photo, IMAGE_WIDTH, IMAGE_HEIGHT)};
    });
    while (!prints->IsDone()) co_await NextFrame();
    if (!same) co_return saved("");
    const Prints& done = *prints->Result();
    KeepPhoto(done.toShare, done.name);
    saved(done.path);
}

void VShareLogic::KeepPhoto(const Shared<Texture>& photo, const std::string& name) {
    _shareTex = photo;
    Pictures::Add(PhotoName, _shareTex);
    _shareTexName = name;
    VGameNetwork::IsPictureExist(name, own([this, name, photo](bool exists) {
        if (!exists && !gone()) StartRoutine(Upload(photo, name));
    }));
}

Routine VShareLogic::Upload(Shared<Texture> photo, std::string name) {
    auto file = Painting<std::string>::Order(Painters::OfPicturesAhead, [photo] { return Photo::Jpeg(*photo); });
    while (!file->IsDone()) co_await NextFrame();
    VGameNetwork::UploadPicture(*file->Result(), name, {});
}

// All is painted already at the size in which players see it.
Routine VShareLogic::PhotographRoom(Form form, bool hidesItsButtons, Callback<std::string> saved) {
    const Box view = Screen::world;
    const auto paper = Photo::Paper(view.Size());
    while (!paper->IsDone()) co_await NextFrame();
    auto root = Ask<GameEvents::QueryRoomRootNode, Ref<SceneObject>>();
    if (!root) co_return saved("");
    const Shared<Texture> photo = *paper->Result();
    auto room = hidesItsButtons ? GameUtils::FindChildTypeRecursive<VRoomView>(root) : nullptr;
    if (room) room->HideAllUIs();
    Device::Photo(*root, view, *photo);
    if (room) room->UpdateAllUIs(true, false);
    JsonWriter record;
    VUserData::Current()->ownedHouses->currentRoom()->ToJson(record);
    co_await Develop(photo, form, uploadName(picturesVersion(), record.Finish()), saved);
}

void VShareLogic::On(GameEvents::ShareCaptureImage& e) {
    _photographing = StartRoutine(PhotographRoom({e.fileName, e.width, e.height}, e.needAdjustRoomUis, e.onSaveDone));
}

// It fills the picture, however large it is on screen.
void VShareLogic::On(GameEvents::ShareStoryPhoto& e) {
    const Box view = e.photoRootTrans->Get<Rect>()->WorldArea();
    const Shared<Texture> photo = Device::Photo(*e.photoRootTrans, view, view.Size());
    _photographing = StartRoutine(Develop(photo, {e.fileName, e.width, e.height}, "", e.onSaveDone));
}

void VShareLogic::On(GameEvents::CaptureScreen& e) { StartRoutine(Save(e.fileName, Device::Read(), e.callBack)); }
