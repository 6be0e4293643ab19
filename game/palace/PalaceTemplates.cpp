#include "game/palace/PalaceTemplates.h"

#include "game/palace/PalaceFolders.h"
#include "game/palace/VPalaceHelper.h"
#include "game/runtime/VPath.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/VUserResourceTarget.h"

using Templates = PalaceTemplates;

Ref<SceneObject> Templates::LoadTemplate(const std::string& templatePath) {
    auto made = VResourceManager::CreateSync<SceneObject>(templatePath);
    if (!made) {
        Log::Error("can not load:{0}", templatePath);
        return nullptr;
    }
    made->position = {};
    made->scale = {1, 1, 1};
    return made;
}

Ref<SceneObject> Templates::LoadMainTemplate(const std::string& name) {
    return LoadTemplate(PalaceFolders::PalaceMainTemplateFullPath(name));
}

Ref<SceneObject> Templates::LoadResourceTemplate(const std::string& name) {
    return LoadTemplate(VPath::GetCombinePath({PalaceFolders::ResourceTemplatePaths, name}));
}

std::string Templates::LoadChapterTemplate(int chapterId, const std::string& name) {
    const std::string path = VPath::GetCombinePath({PalaceFolders::GetChapterTemplateLoadPath(chapterId), name});
    return VPalaceHelper::SendErrorMsg(HasTemplate(path), "can not load:" + path) ? "" : path;
}

void Templates::SetGamePalaceRoleObj(int palaceChapterId, const Ref<SceneObject>& rootTrans) {
    auto nameOf = [](int chapterId) { return Format("game_palace_role_{0}", chapterId); };
    const bool isThere = HasTemplate(PalaceFolders::PalaceMainTemplateFullPath(nameOf(palaceChapterId)));
    auto role = LoadMainTemplate(nameOf(isThere ? palaceChapterId : 1));
    if (!role) return;
    role->name = "game_palace_role";
    role->SetParent(rootTrans);
}

void Templates::AddEventButton(const std::string& name, const Ref<SceneObject>& parent) {
    auto button = VUIManager::LoadButton(name);
    if (!button) return;
    button->SetParent(parent);
    button->position = {};
    button->scale = {1, 1, 1};
}

// What flies to the counter lands where the dialog shows it.
Ref<VMainDialogUiElement> Templates::LoadDialogFaceLabel(const std::string& name, const Ref<SceneObject>& labelRoot) {
    auto label = LoadResourceTemplate(name);
    if (!label) return nullptr;
    label->SetParent(labelRoot);
    auto target = First(label->GetBelow<VUserResourceTarget>(true));
    if (target && target->flyTarget) target->flyTarget->MoveBelow(labelRoot);
    auto element = label->Get<VMainDialogUiElement>();
    if (element) element->AssignHelper();
    return element;
}
