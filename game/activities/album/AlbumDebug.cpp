/*
 * Adds two groups of controls to the debug dialog, one for the album as a whole and one for the
 * palace's page. Each group is a static object whose function fills the dialog when called. Typed
 * text lives in strings that the dialog keeps, and the buttons read them when pressed. The photo
 * buttons change the current VAlbumData; the expiry button flips a static value of the palace tab
 * instead.
 */
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VAlbumPalaceTabContent.h"
#include "game/debug/DebugCommands.h"
#include "game/debug/TypedText.h"

static void emptyAlbums() {  // so that their chests can be won again too
    VAlbumData::Current().ClearPhoto();
    VAlbumData::Current().ClearAlbum();
}

// The photo "99999" is left to the command that adds a single one.
static void collectAllPhotos() {
    for (auto photo : VTableManager::GetPhoto().entries)
        if (photo->Id != "99999") VAlbumData::Current().AddPhoto(photo->Id);
}

static const DebugCommands albumCommands(216, [](VCommonDebugDialog& dialog) {
    // The field and the button below hold on to this string by reference after the function has
    // returned, so it cannot be a local variable.
    std::string& photoId = dialog.Keep(std::string());
    dialog.AddButton("[相册]全部照片", &collectAllPhotos, ItemGroup::Group4);
    dialog.AddButton("[相册]清空照片", &emptyAlbums, ItemGroup::Group4);
    dialog.AddInputField("照片Id", Typed(photoId), ItemGroup::Group4);
    dialog.AddButton("[相册]获得照片", [&photoId] { VAlbumData::Current().AddPhoto(photoId); }, ItemGroup::Group4);
});

// ---- the palace's page ----

// Ids that are numbers, with anything else between them: "12, 15;20".
static void collectPhotos(std::string ids) {
    // "12, 15;20" becomes "12  15 20"; the two spaces can give an empty piece, which the loop
    // passes over. The character is taken as unsigned because isdigit is undefined for negative
    // values.
    std::ranges::replace_if(ids, [](unsigned char c) { return !isdigit(c); }, ' ');
    for (const std::string& id : Split(ids, ' '))
        if (!id.empty()) VAlbumData::Current().AddPhoto(id);
}

static std::string expiryLabel() {
    return Format("宫殿过期(相册)：{0}", VAlbumPalaceTabContent::GetPalaceEventIsExpiredDebugValue());
}

static const DebugCommands palaceAlbumCommands(401, [](VCommonDebugDialog& dialog) {
    constexpr auto tab = ItemGroup::GroupPalace;
    std::string& photoIds = dialog.Keep(std::string());
    dialog.AddButton("重置宫殿相册", [] { VAlbumData::Current().ClearPalaceAlbum(); }, tab);
    dialog.AddButton("照片全是新的", [] { VAlbumData::Current().RenewPhoto(); }, tab);
    dialog.AddInputField("照片id", Typed(photoIds), tab, {.placeholder = "photoId"});
    dialog.AddButton("激活照片", [&photoIds] { collectPhotos(photoIds); }, tab);

    // The callback needs the button that AddButton has yet to return, so an empty reference is
    // kept first and filled afterwards.
    auto& expiry = dialog.Keep(Ref<SceneObject>());
    expiry = dialog.AddButton(expiryLabel(), [&expiry] {
        const bool isExpired = VAlbumPalaceTabContent::GetPalaceEventIsExpiredDebugValue();
        VAlbumPalaceTabContent::SetPalaceEventIsexpiredDebugValue(!isExpired);
        // Read after the value was set, so the label shows the new state.
        expiry->GetBelow<Text>(true).front()->text = expiryLabel();
    }, tab);
});
