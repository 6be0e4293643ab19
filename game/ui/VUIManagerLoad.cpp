// Where dialogs, buttons and layers come from.
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/view/Screen.h"
#include "game/festival/FestivalNow.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/VResourceStatus.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/ui/DialogColors.h"
#include "game/ui/VUIManager.h"

using Dialog = Ref<VGameDialogBase>;

static std::string fileName(const std::string& path) { return path.substr(path.rfind('/') + 1); }

// The variant for this screen's shape, else the plain one; empty when there is neither.
static std::string fileOf(const std::string& path) {
    auto resolution = VUIManager::Instance()->currentUIResolution;
    if (resolution && HasTemplate(path + resolution->suffix)) return path + resolution->suffix;
    return HasTemplate(path) ? path : "";
}

static Ref<SceneObject> load(const std::string& file, const Ref<SceneObject>& layer, engine::AddComponent add) {
    Log::Info("[UIManager] load template {0}", file);
    return engine::instantiate(file, layer, add);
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

// The folders that a dialog may come from; the first one that has it counts.
static List<std::string> folders(const std::string& bundleName, bool canWait) {
    auto isReady = [canWait](const std::string& bundle) {
        return IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundle)), !canWait);
    };
    List<std::string> all;
    if (!bundleName.empty() && isReady(bundleName)) all.push_back("Event/" + bundleName);
    all.push_back("");
    std::string festival = bundleName.empty() ? FestivalNow::CurrentRunningFestival() : bundleName;
    if (!festival.empty()) all.push_back("Festival/" + festival);
    if (bundleName.empty())
        for (auto event : VTableManager::GetEvent().entries) {
            const std::string& bundle = event->OtaBundle;
            if (!GameUtils::IsConfigStringNull(bundle) && isReady(bundle)) all.push_back("Event/" + bundle);
        }
    all.insert(all.end(), {"Pet/base", "Pet/Ota"});  // the sounds of pets lie in "Pet/ota"
    return all;
}

// The top layer has no mask: there a dialog brings its own, which comes and goes with it.
static void shade(const Ref<SceneObject>& dialog) {
    Ref<SceneObject> shade = SceneObject::Make("shade", dialog);
    shade->SetSiblingIndex(0);
    shade->Add<LayoutElement>()->ignoreLayout = true;
    Ref<Image> image = shade->Add<Image>();
    image->Rectangle().size = Screen::world.Size() * 2;  // also while the dialog is small
    VUIManager::MakeMask(*image);
}

static std::string pathOf(const std::string& name, const std::string& bundleName, bool canWait) {
    for (auto& folder : folders(bundleName, canWait)) {
        std::string path = folder + (folder.empty() ? "" : "/") + "Dialogs/" + name;
        if (!fileOf(path).empty()) return path;
    }
    return "Dialogs/" + name;
}

bool VUIManager::HasDialog(const std::string& name, const std::string& bundleName) {
    return !fileOf(pathOf(name, bundleName, false)).empty();
}

Dialog VUIManager::LoadDialog(const std::string& name, const DialogOptions& options, const DialogKind& kind,
                              bool async) {
    return LoadDialogWithFullName(pathOf(name, options.bundleName, async), options.isTop, kind);
}

Dialog VUIManager::LoadDialogWithFullName(const std::string& path, bool isTop, const DialogKind& kind) {
    const std::string name = fileName(path), file = fileOf(path);
    if (file.empty()) {
        Log::Warning("Dialog load " + name + " failed");
        throw Error("Dialog load " + name + " failed");
    }
    auto ui = Instance();
    Ref<SceneObject> o = load(file, ui->contentTrans, kind.add);
    Dialog dialog = o->Get<VGameDialogBase>();
    if (!dialog || !kind.fits(dialog)) {
        std::string reason =
            dialog ? "its opener does not expect a " + dialog->Type().name : "its template has an error";
        Destroy(o);
        throw Error("Dialog load " + name + " failed: " + reason);
    }
    if (const Dialog below = GetTop()) WearColorsOf(*o, *below->object);
    o->GetOrAdd<CanvasGroup>();  // clips fade all of it
    dialog->dialogName = name;
    if (file != path) dialog->resolutionType = ui->currentUIResolution->type;
    dialog->isTopUI |= isTop;
    if (!dialog->isTopUI) return dialog;
    o->SetParent(ui->topUITrans);
    if (!dialog->isIgnoreMask && !dialog->isFullScreen) shade(o);
    return dialog;
}

// ---- others ----
Ref<SceneObject> VUIManager::LoadTemplateToFront(const std::string& path) {
    const std::string file = fileOf(path);
    if (!file.empty()) return load(file, Instance()->topUITrans, addRegistered);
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
    if (!ui->introMaskLayer) return nullptr;
    ui->introMaskLayer->SetParent(ui->object);
    ui->introMaskLayer->SetSiblingIndex(ui->topUITrans->SiblingIndex());
    OrderIntroMask();
    return ui->introMaskLayer;
}
