// What the palace's screens are made of besides dialogs. None when there is no such file.
#pragma once
#include "game/resources/VResourceManager.h"

class VMainDialogUiElement;

class PalaceTemplates {
public:
    static Ref<SceneObject> LoadTemplate(const std::string& templatePath);
    static Ref<SceneObject> LoadMainTemplate(const std::string& name);               // of the present season
    static std::string LoadChapterTemplate(int chapterId, const std::string& name);  // its path, to make several
    static Ref<SceneObject> LoadResourceTemplate(const std::string& name);           // that ships with the game

    static void SetGamePalaceRoleObj(int palaceChapterId, const Ref<SceneObject>& rootTrans);
    static void AddEventButton(const std::string& name, const Ref<SceneObject>& parent);  // of content/Buttons
    static Ref<VMainDialogUiElement> LoadDialogFaceLabel(const std::string& name, const Ref<SceneObject>& labelRoot);
};
