/*
 * Builds the state that the story tests start from and gives them short ways to load tables, tell
 * a story and turn a page. Rows are written as text, joined to a record of defaults, and loaded
 * into the game's own tables, so the logics read them as they would read real content.
 */
#include "tests/game/story/Telling.h"

#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/VGameRuntime.h"
#include "tests/Finger.h"
#include "tools/tables/TableSource.h"

namespace {
// Deriving from VGameRuntime gives access to its _logics, where a logic must be entered under its
// type to be found by others.
struct Registry : VGameRuntime {
    template <class Logic> static Ref<Logic> Start() {
        Ref<Logic> logic = SceneObject::Make("logic")->Add<Logic>();
        _logics[&logic->Type()] = logic;
        return logic;
    }
};

void load(auto& table, const std::string& source) { table.LoadTable(TableFromSource(table, source)); }
}  // namespace

Telling::Telling() {
    user->SetLevel(10);
    user->SetFTEPassed(VIntroGroup::IntroFourthRematch);
    user->SetFTEPassed(VIntroGroup::IntroSixthChangeRoom);
    Stories("");
    Steps("id\n1\n2\n3\n4\n5\n6");
    Fill(VTableManager::GetLevelIntro(), {});
    VEventManager::Instance()->Listen<GameEvents::IsInMySweetHome>(
        [this](auto& question) { question.callback(true, user->ownedHouses.get()); });
    // The logics come last, after the tables are filled and the question about the home has a
    // listener.
    intro = Registry::Start<VIntroLogic>();
    story = Registry::Start<VStoryLogic>();
}

void Telling::Stories(const std::string& rows) {
    // The record with the id * holds the defaults for cells left empty, so a row with nothing but
    // an id is a story of one page, step 1. The empty line keeps it apart from the rows.
    load(VTableManager::GetStory(), "id: *\nhouse_id: -1\ndialog_1: 1\n\n" + rows);
}
void Telling::Steps(const std::string& rows) {
    load(VTableManager::GetStoryContent(), "id: *\ncontent: TID_UI_OK\n\n" + rows);
}

// Replaces both tables, so stories and steps loaded earlier are gone.
Row<VTableStory::Entry> Telling::OnlyStory() {
    Stories("id\ntalk");
    Steps("id\n1");
    return VTableManager::GetStoryByID("talk");
}

bool Telling::Tell(const std::string& storyId) {
    return story->TryToTriggerStory(VTableManager::GetStoryByID(storyId));
}
std::string Telling::Running() { return Ask<GameEvents::IsThereStoryRunning, std::string>(); }
void Telling::EnterHome() { Send(PopDialogEvents::PopCondition::CreateEnterHome("")); }

void Telling::TurnPage() {
    // A tap on unfinished text would only complete it, so the text gets a second to appear first.
    World::Run(1);
    Finger::Tap({0, -400});
    World::Frame(0.02);
}
