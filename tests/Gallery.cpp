#include "tests/Gallery.h"

#include <gtest/gtest.h>

#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"

namespace {
constexpr size_t picturesOfEach = 4;
constexpr double secondsUntilItRests = 0.7;

struct Photographer {
    std::string folder;
    Ref<VGameDialogBase> inFront;
    double since = 0;
    Set<std::string> done;

    void Look() {
        const Ref<VGameDialogBase> top = VUIManager::GetTop();
        if (top != inFront) {
            inFront = top;
            since = Clock::realTime;
        }
        if (!top || top->isClosing || Clock::realTime - since < secondsUntilItRests || !done.Add(top->dialogName))
            return;
        auto* test = testing::UnitTest::GetInstance()->current_test_info();
        const std::string place = Format("{0}/{1}", folder, top->dialogName);
        if (!test || Files::List(place).size() >= 2 * picturesOfEach) return;
        const std::string file = Format("{0}/{1}.{2}", place, test->test_suite_name(), test->name());
        Files::Write(file + ".txt", Join(FlawsOf(top->object), "\n"));
        Host::OpenMemory();
        Host::Shot(file + ".png");
        Host::Close();
    }
};
}  // namespace

void OpenGallery(const std::string& folder) {
    auto photographer = std::make_shared<Photographer>();
    photographer->folder = folder;
    World::Every(World::Render, [photographer] { photographer->Look(); });
}
