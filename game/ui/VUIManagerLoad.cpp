// Where dialogs, buttons and layers come from.
#include "game/ui/VUIManager.h"

using Dialog = Ref<VGameDialogBase>;

static std::string fileName(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// The variant for this screen's shape, else the plain one; empty when there is neither.
static std::string fileOf(const std::string& path) {
    auto resolution = VUIManager::Instance()->currentUIResolution;
    if (resolution && HasTemplate(path + resolution->suffix)) return path + resolution->suffix;
    return HasTemplate(path) ? path : "";
}

// The class that is registered for the template's name.
static Component* addRegistered(SceneObject& o) {
    auto resolution = VUIManager::Instance()->currentUIResolution;
    std::string name = o.name;
    if (resolution && name.ends_with(resolution->suffix)) name.resize(name.size() - resolution->suffix.size());
    return IsTypeName(name) ? AddByName(o, name).get() : nullptr;
}

// ---- dialogs ----
Dialog VUIManager::knownDialog(SceneObject& o) {
    Dialog dialog = o.Get<VGameDialogBase>();
    return dialog ? dialog : Ref<Component>(addRegistered(o)).as<VGameDialogBase>();
}

Dialog VUIManager::LoadDialog(const std::string& name, const DialogOptions& options, const DialogKind& kind) {
    List<std::string> folders{"Dialogs/", "Pet/base/Dialogs/", "Pet/Ota/Dialogs/"};
    if (!options.bundleName.empty()) folders.insert(folders.begin(), "Event/" + options.bundleName + "/Dialogs/");
    for (auto& folder : folders)
        if (!fileOf(folder + name).empty()) return LoadDialogWithFullName(folder + name, options.isTop, kind);
    return LoadDialogWithFullName("Dialogs/" + name, options.isTop, kind);
}

Dialog VUIManager::LoadDialogWithFullName(const std::string& path, bool isTop, const DialogKind& kind) {
    const std::string name = fileName(path), file = fileOf(path);
    if (file.empty() && !kind.drawsItself && !IsTypeName(name)) throw Error("Dialog load " + name + " failed");
    auto ui = Instance();
    Ref<SceneObject> o = engine::instantiate(file.empty() ? path : file, ui->contentTrans, kind.add);
    Dialog dialog = o->Get<VGameDialogBase>();
    if (!dialog || !kind.fits(*dialog)) {
        std::string reason =
            dialog ? "its opener does not expect a " + dialog->Type().name : "its template has an error";
        Destroy(o);
        throw Error("Dialog load " + name + " failed: " + reason);
    }
    dialog->dialogName = name;
    dialog->isTopUI |= isTop;
    if (dialog->isTopUI) o->SetParent(ui->topUITrans);
    return dialog;
}

// ---- others ----
Ref<SceneObject> VUIManager::LoadTemplateToFront(const std::string& path) {
    const std::string name = fileName(path), file = fileOf(path);
    if (!file.empty() || IsTypeName(name))
        return engine::instantiate(file.empty() ? path : file, Instance()->topUITrans, addRegistered);
    Log::Warning("Dialog load " + path + " failed");
    return nullptr;
}

Ref<SceneObject> VUIManager::LoadButton(const std::string& name) {
    Ref<SceneObject> button = LoadTemplateToFront("Buttons/" + name);
    if (!button) Log::Error("<MainButton> VUIManager.LoadButton: Load {0} Failed!", name);
    return button;
}

Ref<SceneObject> VUIManager::CreateIntroMaskLayer() {
    auto ui = Instance();
    if (!ui->introMaskLayer) ui->introMaskLayer = LoadTemplateToFront("Intro/Intro_Mask_Layer");
    if (ui->introMaskLayer) ui->introMaskLayer->SetParent(ui->object);
    return ui->introMaskLayer;
}
