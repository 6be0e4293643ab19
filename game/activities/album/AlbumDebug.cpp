#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VAlbumPalaceTabContent.h"
#include "game/debug/DebugCommands.h"
#include "game/debug/TypedText.h"

static void collectAllPhotos() {
    for (auto photo : VTableManager::GetPhoto().entries)
        if (photo->Id != "99999") VAlbumData::Current().AddPhoto(photo->Id);
}

static const DebugCommands albumCommands(316, [](VCommonDebugDialog& dialog) {
    std::string& photoId = dialog.Keep(std::string());
    dialog.AddButton("[相册]全部照片", &collectAllPhotos, ItemGroup::Group4);
    dialog.AddButton("[相册]清空照片", [] { VAlbumData::Current().ClearPhoto(); }, ItemGroup::Group4);
    dialog.AddInputField("照片Id", Typed(photoId), ItemGroup::Group4);
    dialog.AddButton("[相册]获得照片", [&photoId] { VAlbumData::Current().AddPhoto(photoId); }, ItemGroup::Group4);
});

static const DebugCommands palaceAlbumCommands(403, [](VCommonDebugDialog& dialog) {
    dialog.AddButton(
        "宫殿过期(相册)",
        [&dialog] {
            const bool isExpired = !VAlbumPalaceTabContent::GetPalaceEventIsExpiredDebugValue();
            VAlbumPalaceTabContent::SetPalaceEventIsexpiredDebugValue(isExpired);
            dialog.SetLine("宫殿过期(相册)", isExpired ? "True" : "False");
        },
        ItemGroup::GroupPalace);
});
