// Where the palace's files lie: in the folder that the row of a season or chapter names, else in the game's own.
#pragma once
#include <string>

class PalaceFolders {
public:
    static constexpr const char *TexturesFolderName = "Textures", *TemplatesFolderName = "Widgets";
    static constexpr const char* ResourceTemplatePaths = "Widgets/Journey";  // templates that ship with the game

    // ---- of the present season ----
    static std::string PalaceMainRootPath();
    static std::string PalaceDialogPathPrefix();
    static std::string PalaceTemplatesPath();
    static std::string PalaceMainTemplateFullPath(const std::string& templateName);
    static std::string GetPlaceMainTextureLoadPath(const std::string& textureName);

    // ---- of a chapter ----
    static std::string GetPalaceChapterRootPath(int chapterId);
    static std::string GetChapterDialogLoadPath(int chapterId);
    static std::string GetChapterTemplateLoadPath(int chapterId);
    static std::string GetChapterTextureLoadPath(int palaceChapterId, const std::string& textureName);
};
