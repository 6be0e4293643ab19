// The rules of the win streak: a count of wins reaches levels, and the present level's row says what the next board
// starts with.
#pragma once
#include "game/activities/streak/VConstantWinType.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableConstantWin.h"

class VGameConstantWinBaseDialog;
class VGameDialogBase;
class VUserConstantWinData;

// A kind of streak: its rows in constant_win, and its templates.
struct ConstantWinKind {
    VConstantWinType type;
    const char* name;  // in tables
    bool isOfBundle;   // its templates lie in the event's bundle
    const char *detail, *bottom, *inGame;
    const char* flags;  // on the play button
};

class VConstantWinHelper {
public:
    using WinType = VConstantWinType;
    using Entry = Row<VTableConstantWin::Entry>;
    static constexpr const char* activityTag = "constant_win";
    static constexpr const char* LastConstantWinIdPrefKey = "last_constant_win_id";

    static VUserConstantWinData& Data();
    static int GetConstantWinCount();  // 0 while none is open
    static int GetEndCountdown();
    static bool IsNewbieConstantWinFinished();

    // ---- kinds ----
    static const ConstantWinKind* KindOf(WinType type);
    static WinType GetConstantWinType(const std::string& name);
    static std::string GetConstantWinTypeString(WinType type);
    static bool IsReducing(WinType type) { return type == WinType::REDUCE || type == WinType::REDUCESPECIAL; }

    // ---- levels, from 0; -1: he has not reached the first. Of the present kind unless another is named ----
    static List<Entry> GetConstantWinEntries();
    static List<Entry> GetConstantWinEntries(const std::string& kind);
    static int GetMaxConstantWincount() { return MostWins(GetConstantWinEntries()); }
    static int GetConstantWinLevel(int wins) { return LevelOf(GetConstantWinEntries(), wins); }
    static int GetConstantWinLevel() { return GetConstantWinLevel(GetConstantWinCount()); }  // -1 while none is open
    static Entry GetConstantWinEntry();                                                      // for the next board
    static int GetConstantEntryItemCount(int wins);
    static int GetConstantEntryItemCount(Entry row);
    static bool GivesBooster(Entry row, int slot);
    static int GetConstantWinAnimationIndex(bool success);

    // For any rows, as the palace's streak has some of its own.
    static int LevelOf(const List<Entry>& rows, int wins);
    static int MostWins(const List<Entry>& rows);  // that reach a level; -1: there is none

    // ---- analytics ----
    static void ReportLevelChange(int levelBefore);
    static void Report(int addNum, int times, const std::string& event);
    static std::string IdOfEvent();  // empty: it has no row

    // ---- its event, and the bundle with its templates ----
    static Row<VTableEvent::Entry> GetRunningTableEventEntry();
    static std::string GetRunningOtaName();
    static std::string GetRunningOtaTemplatePath(const std::string& name);
    static std::string GetFlagsTemplatePath();  // of the present kind

    // ---- its dialogs ----
    static bool HasItsDialogs();  // those of a bundle come later to a phone that has just taken over the record
    static Ref<VGameDialogBase> ShowConstantWinDetailDialog();
    static Ref<VGameDialogBase> ShowConstantWinBottomDialog();
    static Ref<VGameConstantWinBaseDialog> ShowInGameConstantWinDialog();
};
