#include "game/palace/PalaceFolders.h"

#include "game/palace/VPalaceHelper.h"
#include "game/runtime/VPath.h"

static std::string joined(const List<std::string>& parts) { return VPath::GetCombinePath(parts); }

// ---- of the present season ----
std::string PalaceFolders::PalaceMainRootPath() {
    return joined({VPalaceHelper::CurrentPlaceOtaPath(), VPalaceHelper::CurrentPlaceBundleName()});
}
std::string PalaceFolders::PalaceDialogPathPrefix() { return joined({PalaceMainRootPath(), "Dialogs"}); }
std::string PalaceFolders::PalaceTemplatesPath() { return joined({PalaceMainRootPath(), TemplatesFolderName}); }
std::string PalaceFolders::PalaceMainTemplateFullPath(const std::string& templateName) {
    return joined({PalaceTemplatesPath(), templateName});
}
std::string PalaceFolders::GetPlaceMainTextureLoadPath(const std::string& textureName) {
    return joined({PalaceMainRootPath(), TexturesFolderName, textureName});
}

// ---- of a chapter ----
std::string PalaceFolders::GetPalaceChapterRootPath(int chapterId) {
    return joined(
        {VPalaceHelper::GetPalaceChapterOtaPath(chapterId), VPalaceHelper::GetPalaceChapterBundleName(chapterId)});
}
std::string PalaceFolders::GetChapterDialogLoadPath(int chapterId) {
    return joined({GetPalaceChapterRootPath(chapterId), "Dialogs"});
}
std::string PalaceFolders::GetChapterTemplateLoadPath(int chapterId) {
    return joined({GetPalaceChapterRootPath(chapterId), TemplatesFolderName});
}
std::string PalaceFolders::GetChapterTextureLoadPath(int palaceChapterId, const std::string& textureName) {
    return joined({GetPalaceChapterRootPath(palaceChapterId), TexturesFolderName, textureName});
}
