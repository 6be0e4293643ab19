// Dialogs and templates of the palace. Each season has a folder, and so has each chapter; what no row says lies in the
// game's own.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"

class VMainDialogUiElement;

class VPalaceDialogHelper {
public:
    static constexpr const char *TexturesFolderName = "Textures", *TemplatesFolderName = "Widgets";
    static constexpr const char* ResourceTemplatePaths = "Widgets/Journey";  // these ship with the game

    // ---- folders and files ----
    static std::string PalaceMainRootPath();  // of the present season
    static std::string GetPalaceChapterRootPath(int chapterId);
    static std::string PalaceDialogPathPrefix();
    static std::string PalaceTemplatesPath();
    static std::string PalaceMainTemplateFullPath(const std::string& templateName);
    static std::string GetPlaceMainTextureLoadPath(const std::string& textureName);
    static std::string GetChapterTemplateLoadPath(int chapterId);
    static std::string GetChapterDialogLoadPath(int chapterId);
    static std::string GetChapterTextureLoadPath(int palaceChapterId, const std::string& textureName);

    // ---- dialogs ----
    static bool HasPalaceDialog(const std::string& name);  // a template for it
    template <class T> static Ref<T> PushPalaceDialog(const std::string& name, const DialogOptions& options = {}) {
        return VUIManager::PushDialogWithFullName<T>(PalaceDialogPathPrefix() + "/" + name, options);
    }
    template <class T>
    static Ref<T> PushChapterDialog(int chapterId, const std::string& name, const DialogOptions& options = {}) {
        return VUIManager::PushDialogWithFullName<T>(GetChapterDialogLoadPath(chapterId) + "/" + name, options);
    }
    template <class T>
    static Ref<T> PushPalaceDialogIfNotExist(const std::string& name, const DialogOptions& options = {}) {
        return IsOpen(name) ? nullptr : PushPalaceDialog<T>(name, options);
    }
    // Those that the tables name; none without a row.
    static Ref<VGameDialogBase> ShowPreviewsDialog();
    static Ref<VGameDialogBase> ShowChapterPreviewsDialogs(int preChapterId, int showChapterId,
                                                           Ref<Palace::IPalaceMap> imap);
    static Ref<VGameDialogBase> ShowChapterStartDialogs(int palaceChapterId);

    // ---- templates; none when there is no such file ----
    static Ref<SceneObject> LoadTemplate(const std::string& templatePath);
    static Ref<SceneObject> LoadMainTemplate(const std::string& name) {
        return LoadTemplate(PalaceMainTemplateFullPath(name));
    }
    static Ref<SceneObject> LoadResourceTemplate(const std::string& name);
    static std::string LoadChapterTemplate(int chapterId, const std::string& name);  // its path, to make several
    static void SetGamePalaceRoleObj(int palaceChapterId, const Ref<SceneObject>& rootTrans);
    static void AddEventButton(const std::string& name, const Ref<SceneObject>& parent);  // of content/Buttons
    static Ref<VMainDialogUiElement> LoadDialogFaceLabel(const std::string& name, const Ref<SceneObject>& labelRoot);

private:
    static bool IsOpen(const std::string& name);  // and says so
};
