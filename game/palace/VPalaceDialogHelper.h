// The palace's own dialogs. Whoever shows them also needs its folders and templates, and finds them under this name.
#pragma once
#include "game/palace/PalaceFolders.h"
#include "game/palace/PalaceTemplates.h"
#include "game/ui/VUIManager.h"

class VPalaceDialogHelper : public PalaceFolders, public PalaceTemplates {
public:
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
        return VUIManager::exists(name) ? nullptr : PushPalaceDialog<T>(name, options);
    }
    // Dialogs that the tables name; none without a row. Previews ship with the game, as the bundle may come
    // later.
    static Ref<VGameDialogBase> ShowPreviewsDialog();
    static Ref<VGameDialogBase> ShowChapterPreviewsDialogs(int preChapterId, int showChapterId,
                                                           Ref<Palace::IPalaceMap> imap);
    static Ref<VGameDialogBase> ShowChapterStartDialogs(int palaceChapterId);
};
