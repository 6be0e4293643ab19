#include "tests/game/palace/Season.h"

#include "game/palace/VPalaceHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceSection.h"

namespace Tables = VTableManager;

static Cells with(Cells usual, const Cells& own) {
    usual.insert(usual.end(), own.begin(), own.end());  // the last one holds
    return usual;
}
static Cells chapter(const char* id, const char* month) {
    Cells cells{{"ID_ID", id},
                {"ID_CHAPTER_START_YEAR", "2026"},
                {"ID_CHAPTER_START_MONTH", month},
                {"ID_CHAPTER_START_DAY", "1"},
                {"ID_CHAPTER_PRE_NOTICE_HOURS", "48"},
                {"ID_DIAMOND_RATIO", "2.5"},
                {"ID_COLLECTION_NUM_1", "3"},
                {"ID_COLLECTION_NUM_2", "6"}};
    for (const char* slot :
         {"ID_SECTION_1", "ID_SECTION_2", "ID_SECTION_3", "ID_SECTION_4", "ID_SECTION_5", "ID_CHAPTER_EXTRA_LINE_1",
          "ID_CHAPTER_EXTRA_LINE_2", "ID_CHAPTER_EXTRA_LINE_3", "ID_CHAPTER_EXTRA_LINE_4", "ID_CHAPTER_EXTRA_LINE_5"})
        cells.push_back({slot, "-1"});
    return cells;
}
static Cells section(const char* id, const char* chest, const List<std::string>& levels) {
    static constexpr const char* slots[] = {
        "ID_SECTION_LEVEL_1", "ID_SECTION_LEVEL_2", "ID_SECTION_LEVEL_3", "ID_SECTION_LEVEL_4", "ID_SECTION_LEVEL_5",
        "ID_SECTION_LEVEL_6", "ID_SECTION_LEVEL_7", "ID_SECTION_LEVEL_8", "ID_SECTION_LEVEL_9", "ID_SECTION_LEVEL_10"};
    Cells cells{{"ID_ID", id}, {"ID_SECTION_CHEST", chest}};
    for (int i = 0; i < 10; ++i) cells.push_back({slots[i], levels.Has(i) ? levels[i] : "-1"});
    return cells;
}

void Season::FillTables(const Cells& ofSeason, const Cells& ofChapter, const Cells& ofLater) {
    const Cells palace{{"ID_ID", "1"},
                       {"ID_OTA_PATH", "Event"},
                       {"ID_OTA_BUNDLE", "palace"},
                       {"ID_START_YEAR", "2026"},
                       {"ID_START_MONTH", "1"},
                       {"ID_START_DAY", "1"},
                       {"ID_END_YEAR", "2036"},
                       {"ID_END_MONTH", "1"},
                       {"ID_END_DAY", "1"},
                       {"ID_CHAPTER_1", "5"},
                       {"ID_CHAPTER_2", "6"},
                       {"ID_CHAPTER_3", "-1"},
                       {"ID_CHAPTER_4", "-1"},
                       {"ID_PRE_NOTICE_HOURS", "48"},
                       {"ID_PALACE_NEWPLAYER_EVENT_TIMES", "48"}};
    Fill(Tables::GetPalace(), {with(palace, ofSeason)});
    const Cells places{{"ID_SECTION_1", "30"},
                       {"ID_SECTION_2", "40"},
                       {"ID_CHAPTER_EXTRA_LINE_1", "7"},
                       {"ID_PALACE_SECTION_ID_1", "30"},
                       {"ID_SECTION_LEVEL_INDEX_1", "2"}};
    Fill(Tables::GetPalaceChapter(), {with(with(chapter("5", "1"), places), ofChapter),
                                      with(with(chapter("6", "2"), {{"ID_SECTION_1", "50"}}), ofLater)});
    Fill(Tables::GetPalaceSection(),
         {section("30", "831", {"301", "302", "303"}), section("40", "841", {"401"}), section("50", "851", {"501"})});
    Fill(Tables::GetPalaceExtraLine(), {{{"ID_ID", "7"},
                                         {"ID_UNLOCK_KEY_NUM", "2"},
                                         {"ID_EXTRA_LEVEL_1", "701"},
                                         {"ID_EXTRA_LEVEL_2", "702"},
                                         {"ID_EXTRA_LEVEL_3", "-1"},
                                         {"ID_EXTRA_CHEST", "871"}}});
    VGameTableTools::Reset();
}

Season::Season(VPalaceTimeState state, Cells ofSeason, Cells ofChapter) {
    FillTables(ofSeason, ofChapter);
    Is(state);
}
void Season::Is(VPalaceTimeState state) {
    Record().ChangePalaceTime(Id, state);
    VPalaceChapterTimeData& chapter = Record().ChangePalaceChapter(Id, Chapter, state);
    if (!IsRunningState(state)) return;
    Record().CurPalaceTime().NewOpen(VPalaceHelper::GetPalaceUniqueId(Id));
    chapter.NewOpen(VPalaceHelper::GetChapterUniqueId(Chapter));
}
void Season::LogIn() {
    VTimeUtils::SyncServerTime(static_cast<int>(Clock::Utc().Unix()));
    VGameRuntime::SetLoggedIn(true);
    Send<GameEvents::LoginFinished>();
}
VPalaceData& Season::Record() { return VPalaceHelper::PalaceData(); }
