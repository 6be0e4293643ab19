#include "tests/Gallery.h"

#include <gtest/gtest.h>

#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Surroundings.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"

namespace {
constexpr int picturesOfEach = 4;
constexpr double untilFirstLook = 0.7;
constexpr double betweenLooks = 0.4;
constexpr double patience = 5;

// What the dialog shows, and how clearly: it has come to rest when this stays the same.
List<std::pair<int64_t, int>> visibleParts(const Ref<SceneObject>& dialog) {
    List<std::pair<int64_t, int>> parts;
    for (const engine::Seen& seen : engine::everythingSeen())
        if (seen.renderer->object->IsBelow(dialog))
            parts.push_back({seen.renderer->object->id, static_cast<int>(seen.in.alpha * 10)});
    return parts;
}

// Stands behind the dialogs of tests that have no home.
Ref<SceneObject> makeBackdrop() {
    auto wall = SceneObject::Make("backdrop")->Add<SpriteRenderer>();
    wall->sprite = "@room";
    wall->size = Screen::world.Size();
    wall->order = -10000;
    return wall->object;
}

void takePicture(const std::string& file) {
    const Ref<SceneObject> backdrop = makeBackdrop();
    Host::OpenMemory();
    Host::Shot(file);
    Host::Close();
    Destroy(backdrop);
}

// Those that stay on top are in front of what was opened later.
Ref<VGameDialogBase> dialogInFront() {
    const List<Ref<VGameDialogBase>>& dialogs = VUIManager::Dialogs();
    auto staysOnTop = [](auto& dialog) { return dialog->object->IsBelow(VUIManager::Instance()->topUITrans); };
    auto found = std::find_if(dialogs.rbegin(), dialogs.rend(), staysOnTop);
    return found == dialogs.rend() ? VUIManager::GetTop() : *found;
}

// A dialog may need some seconds until it can be used: it fades in, counts, or waits for a tutorial. So he looks again
// until all is well, and only what stays wrong is told. The flaws of a dialog that was left earlier go into a .passing
// file in place of the .txt.
class Photographer {
public:
    explicit Photographer(const std::string& folder) : folder_(folder) {}

    void Look() {
        const Ref<VGameDialogBase> top = dialogInFront();
        if (top != inFront_) {
            inFront_ = top;
            since_ = Clock::realTime;
            nextLook_ = since_ + untilFirstLook;
            partsBefore_.clear();
        }
        if (!top || top->isClosing || Clock::realTime < nextLook_ || done_.Has(top->dialogName)) return;
        nextLook_ = Clock::realTime + betweenLooks;
        const std::string file = fileFor(*top);
        if (file.empty()) return;
        const List<std::string> flaws = FlawsOf(top->object);
        const List<std::pair<int64_t, int>> parts = visibleParts(top->object);
        const bool isAtRest = flaws.empty() && parts == partsBefore_;
        const bool isBusy =
            VGameRuntime::IsIntroRunning() || VGameRuntime::moviePlaying() || VMainWaitingDialog::waitingDepth > 0;
        if (isBusy) since_ = Clock::realTime;  // tutorials allow only what they point at, a film or a wait nothing
        const bool isLastLook = isAtRest || Clock::realTime - since_ > patience;
        partsBefore_ = parts;
        if (!isLastLook && Files::Exists(file + ".png")) return;
        Files::Write(file + (isLastLook ? ".txt" : ".passing"), Join(flaws, "\n"));
        takePicture(file + ".png");
        if (!isLastLook) return;
        Files::Delete(file + ".passing");
        done_.Add(top->dialogName);
    }

private:
    std::string fileFor(const VGameDialogBase& dialog) const {
        auto* test = testing::UnitTest::GetInstance()->current_test_info();
        if (!test) return "";
        const std::string place = Format("{0}/{1}", folder_, dialog.dialogName);
        const std::string file = Format("{0}/{1}.{2}", place, test->test_suite_name(), test->name());
        const auto atRest =
            std::ranges::count_if(Files::List(place), [](auto& name) { return name.ends_with(".txt"); });
        return atRest >= picturesOfEach && !Files::Exists(file + ".png") ? "" : file;
    }

    std::string folder_;
    Ref<VGameDialogBase> inFront_;
    double since_ = 0;
    double nextLook_ = 0;
    List<std::pair<int64_t, int>> partsBefore_;
    Set<std::string> done_;
};
}  // namespace

void OpenGallery(const std::string& folder) {
    auto photographer = std::make_shared<Photographer>(folder);
    World::Every(World::Render, [photographer] { photographer->Look(); });
}

void ShowInGallery(const std::string& name) {
    const char* folder = std::getenv("GALLERY");
    const Ref<VGameDialogBase> top = dialogInFront();
    if (!folder || !top) return;
    const std::string file = Format("{0}/{1}/{2}", folder, top->dialogName, name);
    Files::Write(file + ".passing", Join(FlawsOf(top->object), "\n"));
    takePicture(file + ".png");
}
