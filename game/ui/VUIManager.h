// The dialog stack: every page, popup and overlay that players work with.
//
//   auto d = VUIManager::PushDialog<VShopDialog>("Main_Shop_Dialog");
//   VUIManager::PushDialog<VShopDialog>("Main_Shop_Dialog", {.isTop = true});
//
// A dialog is made from its template. Its class is the one that the template names or that is registered for its name,
// else the one that the opener expects.
#pragma once
#include "engine/scene/Template.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VGameDialogBase.h"

class Image;
class VCommonPromptLayer;

struct DialogOptions {
    Callback<> callback = {};                                 // when it has appeared
    bool isTop = false;                                       // in front of all others that are not
    Callback<Ref<VGameDialogBase>> dialogAwakeCallBack = {};  // before it is on the stack
    std::string bundleName = {};                              // its template is looked for there first
};

class VUIManager : public Singleton<VUIManager, VComponentBase> {
public:
    // ---- opening; an error when there is no such dialog, or one of another class ----
    template <class T> static Ref<T> PushDialog(const std::string& name, const DialogOptions& options = {}) {
        return push(beginPush(name), options, kindOf<T>).template as<T>();
    }
    template <class T> static Ref<T> PushDialogIfNotExist(const std::string& name, const DialogOptions& options = {}) {
        return exists(name) ? nullptr : PushDialog<T>(name, options);
    }
    template <class T>
    static Ref<T> PushDialogWithFullName(const std::string& path, const DialogOptions& options = {}) {
        return pushWithFullName(path, options, kindOf<T>).template as<T>();
    }
    // co_await VUIManager::PushDialogAsync("Main_Dialog", dialog); then it is in dialog.ret.
    template <class T>
    static Routine PushDialogAsync(std::string name, RoutineRetWrapper<Ref<T>> ret, DialogOptions options = {}) {
        name = beginPush(name);
        co_await NextFrame();
        ret.ret = push(name, options, kindOf<T>, true).template as<T>();
    }
    template <class T> static Ref<T> InsertDialogBelow(const Ref<VGameDialogBase>& below, const std::string& name) {
        return insertBelow(below, name, kindOf<T>).template as<T>();
    }

    static bool HasDialog(const std::string& name, const std::string& bundleName = {});  // a template for it

    // ---- closing ----
    // Calls back when the dialog is gone. False: it was not on the stack. Then the callback comes at once, but never
    // for a name that no dialog has.
    static bool PopDialog(const Ref<VGameDialogBase>& dialog, const Callback<>& callback = {});
    static bool PopDialog(const std::string& name, const Callback<>& callback = {});
    static void ClearDialogsTillLevel(int level);  // so many are left
    static void ClearDialogsExcept(const List<std::string>& names);
    static void ClearDialogs() { ClearDialogsTillLevel(0); }

    // ---- the stack; of several dialogs with one name the lowest counts ----
    static const List<Ref<VGameDialogBase>>& Dialogs();  // bottom first
    static int GetDialogDepth() { return Dialogs().Count(); }
    static int FindDialogIndex(const Ref<VGameDialogBase>& dialog) { return Dialogs().IndexOf(dialog); }
    static bool IsDialogShow(const Ref<VGameDialogBase>& dialog) { return FindDialogIndex(dialog) >= 0; }
    static Ref<VGameDialogBase> FindDialogByName(const std::string& name);
    static bool exists(const std::string& name);  // and warns when it does
    static Ref<VGameDialogBase> GetTop() { return GetTopWithOut(""); }
    static Ref<VGameDialogBase> GetTopWithOut(const std::string& name);
    static Ref<VGameDialogBase> FindLoadingUI();  // the login screen
    static bool HasLoginUI() { return bool(FindLoadingUI()); }
    static void ForceDialogTop(const std::string& name);
    static void ResetOrder();  // after a change of what it depends on
    static void OnBackKey();
    static std::string DumpUIStack();
    static void Dump();
    static inline std::string lastTimePushDialogName;

    // ---- templates that are no dialogs; none, and a line in the log, when there is no such template ----
    static Ref<SceneObject> LoadTemplateToFront(const std::string& path);
    static Ref<SceneObject> LoadButton(const std::string& name);
    static Ref<SceneObject> CreateIntroMaskLayer();
    static inline Ref<VCommonPromptLayer> CommonPromptLayer;

    // ---- the layers ----
    Ref<SceneObject> contentTrans, topUITrans;
    Ref<Image> maskLayer;       // darkens what lies below the topmost dialog that wants it
    Ref<Image> transMaskLayer;  // keeps touches off while a dialog closes
    Box safeArea;               // x from the left, y from the top
    void AdjustSafeArea();
    static void MakeMask(Image& image);  // as dark as the maskLayer

    // Templates may have variants for screens of another shape.
    using UIResolutionType = VUIResolutionType;
    struct UIResolution {
        UIResolutionType type{};
        float minAspectRatio = 0, maxAspectRatio = 0;  // width / height
        std::string suffix;                            // of the templates
    };
    static inline List<UIResolution> _uiResoutions;
    Ptr<const UIResolution> currentUIResolution;

private:
    static Ref<VGameDialogBase> knownDialog(SceneObject& o);  // its class, when its template or its name tells it
    struct DialogKind {
        engine::AddComponent add;
        bool (*fits)(const Ref<VGameDialogBase>& dialog);
    };
    template <class T> static Component* addUnlessKnown(SceneObject& object) {
        return knownDialog(object) ? nullptr : object.Add<T>().get();
    }
    template <class T> static bool isOfKind(const Ref<VGameDialogBase>& dialog) { return bool(dialog.as<T>()); }
    template <class T> static constexpr DialogKind kindOf{&addUnlessKnown<T>, &isOfKind<T>};

    static std::string beginPush(std::string name);  // the name that it opens by
    static Ref<VGameDialogBase> push(const std::string& name, const DialogOptions& options, const DialogKind& kind,
                                     bool async = false);
    static Ref<VGameDialogBase> pushWithFullName(const std::string& path, const DialogOptions& options,
                                                 const DialogKind& kind);
    static Ref<VGameDialogBase> insertBelow(const Ref<VGameDialogBase>& below, const std::string& name,
                                            const DialogKind& kind);
    static void show(const Ref<VGameDialogBase>& dialog, const DialogOptions& options, bool async);
    static Callback<> whenOpened(const Ref<VGameDialogBase>& dialog, const Callback<>& callback);
    static void remove(const List<Ref<VGameDialogBase>>& dialogs);
    static void OptimizeFullScreenDialog();

    static Ref<VGameDialogBase> LoadDialog(const std::string& name, const DialogOptions& options,
                                           const DialogKind& kind, bool async = false);
    static Ref<VGameDialogBase> LoadDialogWithFullName(const std::string& path, bool isTop, const DialogKind& kind);

    void Wake() override;
    void FadeMask(float from, float to, float seconds);

    static inline List<Ref<VGameDialogBase>> _dialogs;
    static inline bool _preserveMask = false;  // the last dialog that closed left the mask to the next one
    static void OrderIntroMask();
    Ref<SceneObject> introMaskLayer;
};
