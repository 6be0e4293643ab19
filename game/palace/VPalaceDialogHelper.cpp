#include "game/palace/VPalaceDialogHelper.h"

#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceChapterDialogs.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/VPath.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "game/ui/counters/VUserResourceTarget.h"

using Dialogs = VPalaceDialogHelper;
using Path = VPath;

// ---- folders and files ----
std::string Dialogs::PalaceMainRootPath() {
    return Path::GetCombinePath({VPalaceHelper::CurrentPlaceOtaPath(), VPalaceHelper::CurrentPlaceBundleName()});
}

std::string Dialogs::GetPalaceChapterRootPath(int chapterId) {
    return Path::GetCombinePath(
        {VPalaceHelper::GetPalaceChapterOtaPath(chapterId), VPalaceHelper::GetPalaceChapterBundleName(chapterId)});
}

std::string Dialogs::PalaceDialogPathPrefix() { return Path::GetCombinePath({PalaceMainRootPath(), "Dialogs"}); }
std::string Dialogs::PalaceTemplatesPath() { return Path::GetCombinePath({PalaceMainRootPath(), TemplatesFolderName}); }
std::string Dialogs::PalaceMainTemplateFullPath(const std::string& templateName) {
    return Path::GetCombinePath({PalaceTemplatesPath(), templateName});
}

std::string Dialogs::GetPlaceMainTextureLoadPath(const std::string& textureName) {
    return Path::GetCombinePath({PalaceMainRootPath(), TexturesFolderName, textureName});
}

std::string Dialogs::GetChapterTemplateLoadPath(int chapterId) {
    return Path::GetCombinePath({GetPalaceChapterRootPath(chapterId), TemplatesFolderName});
}

std::string Dialogs::GetChapterDialogLoadPath(int chapterId) {
    return Path::GetCombinePath({GetPalaceChapterRootPath(chapterId), "Dialogs"});
}

std::string Dialogs::GetChapterTextureLoadPath(int palaceChapterId, const std::string& textureName) {
    return Path::GetCombinePath({GetPalaceChapterRootPath(palaceChapterId), TexturesFolderName, textureName});
}

// ---- dialogs ----
bool Dialogs::HasPalaceDialog(const std::string& name) { return HasTemplate(PalaceDialogPathPrefix() + "/" + name); }
bool Dialogs::IsOpen(const std::string& name) {
    if (!VUIManager::FindDialogByName(name)) return false;
    Log::Warning(Format("The dialog: {0} has existed!", name));
    return true;
}

Ref<VGameDialogBase> Dialogs::ShowPreviewsDialog() {
    auto palace = VTableManager::GetPalaceByID(VPalaceHelper::CurPalaceId());
    return palace ? VUIManager::PushDialog<VGameDialogBase>(palace->PreviewDialog) : nullptr;
}

Ref<VGameDialogBase> Dialogs::ShowChapterPreviewsDialogs(int preChapterId, int showChapterId,
                                                         Ref<Palace::IPalaceMap> /*imap*/) {
    auto chapter = VTableManager::GetPalaceChapterByID(preChapterId);
    if (!chapter) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainPalaceChapterPreviewDialog>(chapter->ChapterPreviewDialog);
    dialog->Init(preChapterId, showChapterId);
    return dialog;
}

Ref<VGameDialogBase> Dialogs::ShowChapterStartDialogs(int palaceChapterId) {
    auto chapter = VTableManager::GetPalaceChapterByID(palaceChapterId);
    if (!chapter) return nullptr;
    auto dialog = PushPalaceDialog<VMainPalaceChapterStartDialog>(chapter->ChapterStartDialog);
    dialog->Init(palaceChapterId);
    return dialog;
}

// ---- templates ----
Ref<SceneObject> Dialogs::LoadTemplate(const std::string& templatePath) {
    auto made = VResourceManager::CreateSync<SceneObject>(templatePath);
    if (!made) {
        Log::Error("can not load:{0}", templatePath);
        return nullptr;
    }
    made->position = {};
    made->scale = {1, 1, 1};
    return made;
}

Ref<SceneObject> Dialogs::LoadResourceTemplate(const std::string& name) {
    return LoadTemplate(Path::GetCombinePath({ResourceTemplatePaths, name}));
}

std::string Dialogs::LoadChapterTemplate(int chapterId, const std::string& name) {
    const std::string path = Path::GetCombinePath({GetChapterTemplateLoadPath(chapterId), name});
    return VPalaceHelper::SendErrorMsg(HasTemplate(path), "can not load:" + path) ? "" : path;
}

void Dialogs::SetGamePalaceRoleObj(int palaceChapterId, const Ref<SceneObject>& rootTrans) {
    auto nameOf = [](int chapterId) { return Format("game_palace_role_{0}", chapterId); };
    const bool isThere = HasTemplate(PalaceMainTemplateFullPath(nameOf(palaceChapterId)));
    auto role = LoadMainTemplate(nameOf(isThere ? palaceChapterId : 1));
    if (!role) return;
    role->name = "game_palace_role";
    role->SetParent(rootTrans);
}

void Dialogs::AddEventButton(const std::string& name, const Ref<SceneObject>& parent) {
    auto button = VUIManager::LoadButton(name);
    if (!button) return;
    button->SetParent(parent);
    button->position = {};
    button->scale = {1, 1, 1};
}

// What flies to the counter lands where the dialog shows it.
Ref<VMainDialogUiElement> Dialogs::LoadDialogFaceLabel(const std::string& name, const Ref<SceneObject>& labelRoot) {
    auto label = LoadResourceTemplate(name);
    if (!label) return nullptr;
    label->SetParent(labelRoot);
    auto target = First(label->GetBelow<VUserResourceTarget>(true));
    if (target && target->flyTarget) target->flyTarget->MoveBelow(labelRoot);
    auto element = label->Get<VMainDialogUiElement>();
    if (element) element->AssignHelper();
    return element;
}
