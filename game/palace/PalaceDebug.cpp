#include "game/activities/chests/VChestUtils.h"
#include "game/debug/DebugCommands.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceFurnitureGotoDialog.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceCollection.h"
#include "game/tables/defs/VTablePalaceQuizGroup.h"

using Helper = VPalaceHelper;

static constexpr auto palaceTab = ItemGroup::GroupPalace;
static VPalaceData& testersPalace() { return Helper::PalaceData(); }

// The place on the map that the commands mean.
struct PalacePlace : Component {
    int chapter = 1, section = 1, main = 1, sub = 1, chest = -1, keys = 0;
    Palace::NodeIndexKey Key() const { return {section, main, sub, chest}; }
};
static PalacePlace& placeOf(VCommonDebugDialog& dialog) { return *dialog.object->GetOrAdd<PalacePlace>(); }

// ---- what the player has ----
static std::string describePalace() {
    VPalaceData& palace = testersPalace();
    std::string text = palace.ToString();
    if (!Helper::IsPalaceRunning() && !Helper::IsPalacePreNotice()) return text;
    auto add = [&](const char* name, const FormatArg& value) { text += Format("\n{0}:{1}", name, value.text); };
    auto addNumber = [&](const char* name, double value) { add(name, ToText(value)); };
    addNumber("notFirstEnterStoryCountDown", palace.StoryData.GetNotFirstEnterChapterTriggerCountDown());
    addNumber("recentChapterId", palace.RecentChapterId);
    addNumber("ShowChapterPreviewFlag", palace.ShowChapterPreviewFlag);
    addNumber("ShowChapterStartFlag", palace.ShowChapterStartFlag);
    addNumber("ShowMainPreviewFlag", palace.GetPalacePreviewFlag(Helper::CurPalaceId()));
    add("newPlayerEndTime", GameDate::FromStamp(palace.NewPlayerData.NewPlayerEndTime()).Text());
    add("newPlayerEndCoolingTime", LocalDate::Of(palace.NewPlayerData.NewPlayerEndCoolingTime()).Text());
    addNumber("NewPlayerEndCountDown", palace.NewPlayerData.GetNewPlayerEndCountDown());
    addNumber("NewPlayerEndCoolingCountDown", palace.NewPlayerData.GetNewPlayerEndCoolingCountDown());
    addNumber("NewPlayerInitUniqueId", palace.NewPlayerData.NewPlayerInitUniqueId());
    addNumber("CurrentPalaceEndCountdown", Helper::CurrentPalaceEndCountdown());
    addNumber("CheckPalaceEndCountdown", Helper::GetPalaceEndCountDownForId(Helper::CurPalaceId(), false));
    return text;
}

static void LogPalace(VCommonDebugDialog& dialog) {
    const std::string levels = testersPalace().ProgressData.LogLevelRecords();
    dialog.SetLine("LogLevelRecords", levels);
    Log::Info(levels);
}

// ---- into the palace; when no season runs, the clock turns to a day after the start of the first one ----
static void beginSeason(int chapter) {
    const GameDate start = Helper::GetPalaceStartTime(Helper::PalaceId);
    const int ahead = ToInt(start - GameDate::Now().AddDays(-1));
    const char* offset = VTimeUtils::KEY_NORMAL_TIME_OFFSET_SEC;
    Preferences.SetInt(offset, Preferences.GetInt(offset) + ahead);
    const int uniqueId = Helper::GetUniqueId(start);
    // It also stands in for the palace's id, until the VPalaceLogic opens the season by the new date.
    testersPalace().NewOpenPalace(uniqueId, false);
    testersPalace().ChangePalaceChapter(uniqueId, chapter, VPalaceTimeState::Running);
    testersPalace().NewOpenPalaceChapter(chapter, uniqueId);
}

static void enterPalace(VCommonDebugDialog& dialog, int chapter) {
    if (!Helper::IsPalaceRunning()) beginSeason(chapter);
    Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapter));
    dialog.OnShow();
}

static void openSideLine(const PalacePlace& at) {
    using Palace::EStatus;
    if (!testersPalace().ProgressData.TryOpenSubLine(at.chapter, at.section, at.main, true)) return;
    auto line = testersPalace().ProgressData.TryGetActivatedSubLevel(at.chapter, at.section, at.main);
    if (!line) return;
    testersPalace().ProgressData.EraseFlags(line, EStatus::TheNewestNode | EStatus::PlaySubUnlockAnim);
    Send(PalaceEvents::PalaceEventSubLineUnlockAnim::Create(at.chapter, line->ToNodeIndexKey(), true, {}));
}

// The inputs show at first what the place holds, but for the keys: their number counts once it is typed.
static void addPlaceInputs(VCommonDebugDialog& dialog, PalacePlace& at) {
    auto addInput = [&](const std::string& name, const std::string& key, TextHandler typed, const char* value) {
        dialog.AddButton("后面的输入是:\n" + name, [name] { Log::Info("{0} is typed into the next control", name); },
                         palaceTab);
        dialog.AddInputField(key, std::move(typed), palaceTab, {.value = value});
    };
    auto add = [&](const std::string& name, const std::string& key, int& number, int otherwise, const char* value) {
        addInput(name, key, Typed(number, {.empty = Unread::Fails, .otherwise = otherwise}), value);
    };
    addInput("章节id", "宫殿章节id", [&at](const std::string& text) {
        int chapter = 1;
        TryParse(text, chapter);
        if (!VTableManager::GetPalaceChapterByID(chapter)) throw Error("the palace has no chapter " + text);
        at.chapter = chapter;
    }, "1");
    add("section index", "section索引", at.section, 1, "1");
    add("主线索引", "主线索引", at.main, 1, "1");
    add("支线索引", "支线索引", at.sub, 1, "1");
    add("箱子索引", "箱子索引", at.chest, 1, "-1");
    add("钥匙数量", "钥匙数量", at.keys, 10, "-1");
}

static const DebugCommands palaceLevelCommands(400, [](VCommonDebugDialog& dialog) {
    PalacePlace& at = placeOf(dialog);
    dialog.AddLine("palaceData", &describePalace);
    addPlaceInputs(dialog, at);
    // A button that changes how far the player has come, and then shows it.
    auto add = [&](const std::string& label, void (*change)(const PalacePlace& at)) {
        dialog.AddButton(label, [&dialog, &at, change] {
            change(at);
            LogPalace(dialog);
        }, palaceTab);
    };
    dialog.AddButton("打印宫殿关卡进度", [&dialog] { LogPalace(dialog); }, palaceTab);
    dialog.AddButton("加载宫殿地图\n(章节id)", [&dialog, &at] { enterPalace(dialog, at.chapter); }, palaceTab);
    dialog.AddButton("刷新地图", [] {
        Log::Info("the map shows what was changed when it is entered again: 加载宫殿地图");
    }, palaceTab);
    add("清理当前章节的所有进度", [](auto& at) { testersPalace().ProgressData.ClearChapterRecord(at.chapter); });
    add("主线进度加1", [](auto& at) { testersPalace().ProgressData.PassedMainLevel(at.chapter); });
    add("设置主线进度\n(章节id,section,主线)",
        [](auto& at) { testersPalace().ProgressData.SetLevelRecord(at.chapter, at.section, at.main, -1, -1); });
    add("强制显示支线\n(章节id,section索引,主线,支线)",
        [](auto& at) { testersPalace().ProgressData.SetLevelRecord(at.chapter, at.section, at.main, at.sub, -1); });
    add("尝试解锁支线\n(章节id,section,主线)", &openSideLine);
    add("支线进度+1\n(章节id,section,主线)",
        [](auto& at) { testersPalace().ProgressData.PassedSubLevel(at.chapter, at.section, at.main); });
    // Both chests are that of the side line at this level: a section's own comes with its last level.
    add("强制激活主线箱子\n(章节id,section,主线)",
        [](auto& at) { testersPalace().ProgressData.SetLevelRecord(at.chapter, at.section, at.main, -1, 1); });
    add("强制激活支线箱子\n(章节id,section,主线)",
        [](auto& at) { testersPalace().ProgressData.SetLevelRecord(at.chapter, at.section, at.main, at.sub, 1); });
    add("移除最新标记\n(章节id,section,主线,支线,箱子)",
        [](auto& at) { testersPalace().ProgressData.EraseNewestFlags(at.chapter, at.Key()); });
    add("移除所有宫殿story记录", [](auto&) { testersPalace().ClearPalaceStory(); });
    add("设置钥匙", [](auto& at) { testersPalace().KeyData.IncreaseKeyNumber(at.keys); });
    auto addSwitch = [&](const char* label, bool& isOn) {
        dialog.AddButton(label, [&isOn] { isOn = !isOn; }, palaceTab);
    };
    addSwitch("初始定位模式", Helper::LocatePreviousLevelNodeWhenMapLoaded);
    addSwitch("sub解锁定位模式", Helper::LocateLevelNodeWhenSubLineBecomeToVisible);
    add("取消主线最新状态", [](auto& at) {
        if (auto node = testersPalace().ProgressData.GetActivatedMainLevel(at.chapter))
            testersPalace().ProgressData.EraseNewestFlags(at.chapter, node->ToNodeIndexKey());
    });
    add("清理结束弹窗标记", [](auto& at) { testersPalace().ProgressData.SetChapterEndPopped(at.chapter, 0); });
    add("使用硬编码假数据", [](auto&) { testersPalace().ProgressData.FakePalaceData(); });
});

// ---- its collection ----
static void collect(const List<int>& ids) {
    for (int id : ids) testersPalace().CollectionData.DebugAddCollection(id);
    Send<PalaceEvents::CheckCollectionRedPoint>();
}

static List<int> collectionOf(int chapter) {
    List<int> ids;
    for (auto row : VTableManager::GetPalaceCollection().entries)
        if (row->ChapterId == chapter) ids.push_back(row->Id);
    return ids;
}

static const DebugCommands palaceCollectionCommands(402, [](VCommonDebugDialog& dialog) {
    PalacePlace& at = placeOf(dialog);
    int& collectionId = dialog.Keep(-1);
    dialog.AddInputField("添加收藏品", Typed(collectionId), palaceTab,
                         {.placeholder = "收藏品Id", .type = InputType::Integer});
    dialog.AddButton("添加收藏品", [&] { collect({collectionId}); }, palaceTab);
    dialog.AddButton("添加收藏品，整章节", [&at] { collect(collectionOf(at.chapter)); }, palaceTab);
    dialog.AddButton("重置收藏品", [] { testersPalace().CollectionData.DebugClearData(); }, palaceTab);
    dialog.AddButton("宫殿收藏品分享", [] {  // shared as by who has just begun: the collection is emptied first
        testersPalace().CollectionData.DebugClearData();
        Send(GameEvents::SharePalaceChapterCollection::Create("palace_collection_share_1"));
    }, palaceTab);
});

// ---- its questions, its packs, its furniture ----
static void takeBackDecorators() {
    auto remove = [](VDecoratorType type, const VChestRewardItem& item) {
        VUserData::Current()->headIconManagerData->Remove(type, ParseInt(item.ItemEntry->TypeParam));
    };
    for (auto chapter : VTableManager::GetPalaceChapter().entries)
        for (int chest : chapter->PalacePackChest)
            for (const VChestRewardItem& item : VChestUtils::GenerateChestItems(chest)) {
                const VItemType kind = VUserDataUtils::GetSubType(item.ItemEntry);
                if (kind == VItemType::HEAD_SCULPTURE) remove(VDecoratorType::HeadSculpture, item);
                if (kind == VItemType::HEAD_FRAME) remove(VDecoratorType::HeadFrame, item);
            }
}

static void shareQuestion(int quizId) {
    if (auto quiz = VTableManager::GetPalaceQuizGroupByID(quizId))
        Send(GameEvents::SharePalaceQuiz::Create(quiz->Question));
}

static const DebugCommands palaceOfferCommands(405, [](VCommonDebugDialog& dialog) {
    PalacePlace& at = placeOf(dialog);
    const TypedNumber orOne{.empty = Unread::Fails, .otherwise = 1};
    int &quizId = dialog.Keep(1), &furnitureId = dialog.Keep(-1);
    dialog.AddInputField("分享问答", Typed(quizId, orOne), palaceTab,
                         {.placeholder = "问答题目ID", .type = InputType::Integer});
    dialog.AddButton("分享问答", [&] { shareQuestion(quizId); }, palaceTab);
    dialog.AddButton("清除预告弹版标记", [] { testersPalace().ForgetPreview(Helper::CurPalaceId()); }, palaceTab);

    dialog.AddButton("log礼包", [&dialog] {
        dialog.SetLine("LogPalacePackage", testersPalace().PackageData.LogPackage());
        Log::Info(testersPalace().PackageData.LogPackage());
    }, palaceTab);
    dialog.AddButton("重置礼包时间", [] { testersPalace().PackageData.ResetChapterIapPackage(); }, palaceTab);
    dialog.AddButton("清理礼包购买记录", [] {
        testersPalace().PackageData.ClearSoldOutChestId();
        takeBackDecorators();
    }, palaceTab);
    dialog.AddButton("测试弹出礼包购买", [&at] { Palace::VPalacePackageHelper::ShowPackageDialog(at.chapter); },
                     palaceTab);
    dialog.AddButton("设置章节礼包", [&at] { testersPalace().PackageData.ActivateNewChapterPackageDebug(at.chapter); },
                     palaceTab);
    dialog.AddInputField("家具获得", Typed(furnitureId, orOne), palaceTab,
                         {.placeholder = "家具id", .type = InputType::Integer});
    dialog.AddButton("家具获得测试弹版", [&] { VMainPalaceFurnitureGotoDialog::Show(furnitureId); }, palaceTab);
    dialog.AddButton("宫殿体力日志",
                     [&dialog] { dialog.SetLine("宫殿体力", VPalaceEnergyHelper::DebugLogEnergyTime()); }, palaceTab);
});
