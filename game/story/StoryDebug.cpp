#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/StoryRows.h"
#include "game/story/VIntroLogic.h"
#include "game/story/VIntroManager.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/ui/VUIManager.h"

// Plays stories page by page, whether or not their time has come. The player does not pass them by that.
class StoryTest : public VComponentBase {
public:
    void DebugShowStory(int first, int more) {  // `more`: how many after the first; -1: all
        const int last = VTableManager::GetStory().entries.Count() - 1;
        _story = first;
        _last = more < 0 ? last : std::min(last, first + more);
        _page = 0;
        _stops = _skipsStory = false;
        ShowPage();
    }

    // Turns the page that is open, but for a hub of choices, which waits for the tester.
    static void DebugSkipStory() {
        for (int type = 0; type < static_cast<int>(StoryPage::ChoiceHub); ++type) {
            auto page = VUIManager::FindDialogByName(templateOf(type));
            if (page) return page->OnClose();
        }
    }
    void SkipWholeStory() {
        _skipsStory = true;
        DebugSkipStory();
    }
    void Stop() {
        _stops = true;
        DebugStopStoryLoopedCallback();
        DebugSkipStory();
    }

    // Turns a page every so many seconds. A second call ends that.
    void SkipOnAndOn(double seconds) {
        if (_testStoryLoopedCallback.Running()) return DebugStopStoryLoopedCallback();
        _testStoryLoopedCallback = Repeat(seconds, &DebugSkipStory);
    }

private:
    static std::string templateOf(int type) { return Format("Main_Story_Type_{0}_Dialog", type); }
    void DebugStopStoryLoopedCallback() { _testStoryLoopedCallback.Stop(); }

    // A story without another page is over.
    void ShowPage() {
        for (; _story <= _last; ++_story, _page = 0) {
            StoryRow story = VTableManager::GetStory().entries[static_cast<size_t>(_story)];
            StepRow page = VTableManager::GetStoryContentByID(story->GetDialogByIndex(_page));
            if (page) return Show(story, page);
        }
        DebugStopStoryLoopedCallback();
    }

    void Show(StoryRow story, StepRow page) {
        const int type = PageOf(page) == StoryPage::Silent ? 0 : page->Type;
        auto dialog = VUIManager::PushDialog<VStoryDialogBase>(templateOf(type));
        dialog->Init(story, page, {}, false);
        Listen(dialog->ClosedEvent, [this] { GoOn(); });
    }

    void GoOn() {
        if (_stops) return DebugStopStoryLoopedCallback();
        if (std::exchange(_skipsStory, false)) {
            ++_story;
            _page = 0;
        } else {
            ++_page;
        }
        ShowPage();
    }

    int _story = 0, _last = 0, _page = 0;
    bool _stops = false, _skipsStory = false;
    RoutineHandle _testStoryLoopedCallback;
};

// "story_3:2" is that story and two more, "story_3" that one, and without a name all are played. An unknown name stands
// for the first story.
static void playStories(StoryTest& test, const std::string& typed) {
    const List<std::string> parts = Split(typed, ':');
    std::string id;
    int more = -1;
    if (!typed.empty() && parts.Count() <= 2) {
        more = parts.Count() == 2 ? ParseInt(parts[1]) : 0;
        id = parts[0];
    }
    int first = 0;
    auto& all = VTableManager::GetStory().entries;
    for (int i = 0; i < all.Count() && first == 0; ++i)
        if (all[static_cast<size_t>(i)]->Id == id) first = i;
    test.DebugShowStory(first, more);
}

static const DebugCommands storyCommands(316, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::Group4;
    std::string& story = dialog.Keep(std::string());
    auto test = dialog.object->Add<StoryTest>();
    dialog.AddInputField("测试剧情", Typed(story), group, {.placeholder = "测试剧情参数"});
    dialog.AddButton("测试剧情Ex", [&] { Send(GameEvents::DebugTriggerStory::Create(story)); }, group);
    dialog.AddButton("标记剧情完成", [&] { VUserData::Current()->DebugSetStoryPassed(story); }, group);
    dialog.AddButton("测试剧情", [&story, test] { playStories(*test, story); }, group);
    dialog.AddButton("跳过测试剧情内容", &StoryTest::DebugSkipStory, group);
    dialog.AddButton("跳过测试剧情", [test] { test->SkipWholeStory(); }, group);
    dialog.AddButton("终止测试剧情", [test] { test->Stop(); }, group);
    dialog.AddButton("自动测试剧情", [&story, test] {
        double seconds = 0;
        TryParse(story, seconds);
        test->SkipOnAndOn(seconds);
    }, group);
});

static void queryTutorial(VCommonDebugDialog& dialog, const std::string& name) {
    auto group = ParseEnum<VIntroGroup>(name);
    if (!group) {
        dialog.SetLine("引导信息", "转换失败");
        throw Error("no tutorial is called " + name);
    }
    dialog.SetLine("引导信息", Format("group intValue={0},isPassed:{1}", static_cast<int>(*group),
                                      VUserData::Current()->IsFTEPassed(*group)));
}

static const DebugCommands tutorialQueryCommands(322, [](VCommonDebugDialog& dialog) {
    std::string& name = dialog.Keep(std::string());
    dialog.AddInputField("查询引导状态", Typed(name), ItemGroup::Group4, {.placeholder = "查询引导id"});
    dialog.AddButton("查询引导状态", [&] { queryTutorial(dialog, name); }, ItemGroup::Group4);
});

// ---- out of the way, or back again ----
static void passTutorials(VCommonDebugDialog& dialog, bool alsoStories) {
    VUserData::Current()->DebugSetAllFTEData();
    if (alsoStories) VUserData::Current()->DebugSetAllStoryPassed();
    Send<GameEvents::FteForceFinishAll>();
    if (alsoStories) Send(GameEvents::StoryForceFinishAll::Create(false));
    dialog.OnShow();
}

static const DebugCommands passedCommands(52, [](VCommonDebugDialog& dialog) {
    constexpr auto group = ItemGroup::Group4;
    dialog.AddButton("屏蔽引导剧情", [&] { passTutorials(dialog, true); }, group);
    dialog.AddButton("屏蔽引导", [&] { passTutorials(dialog, false); }, group);
    dialog.AddButton("加载所有引导", [] { VGameRuntime::GetLogic<VIntroLogic>()->ForceLoadAllIntros(); }, group);
    dialog.AddButton("清除引导和剧情数据", [] { VUserData::Current()->SwapStoryAndFTEData(); }, group);
});
