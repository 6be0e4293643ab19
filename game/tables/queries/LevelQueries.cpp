#include "game/activities/streak/VConstantWinHelper.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBreakLevelGroup.h"
#include "game/tables/defs/VTableM3Msg.h"
#include "game/tables/defs/VTableM3Swap.h"
#include "game/tournament/VEliteTourData.h"

namespace Tables = VTableManager;
using Intro = Row<VTableLevelIntro::Entry>;
using VMatch3::VGameMode;

// Takes the next file of the level's group that the player has not had yet; none when his levels are not replaced.
static std::optional<std::string> replacementOf(const VTableM3Level::Entry& level, VMatch3::VM3UserData& player) {
    if (!player.canReplaceLevel || level.BreakLevelGroup < 0) return {};
    if (!player.replaceLevel->empty()) return *player.replaceLevel;
    auto streak = VConstantWinHelper::GetConstantWinEntry();
    auto group = Tables::GetBreakLevelGroupByID(level.BreakLevelGroup);
    if (!streak || streak->IsBreak != 1 || !group) return {};

    auto used = LevelQueries::GetUsedBreakLevels(player.replaceGroup);
    auto files = Split(group->LevelName, ';');
    for (int i = player.GetReplaceGroupLevelIndex(group->Id) + 1; i < files.Count(); ++i) {
        if (files[i].empty() || used.Has(files[i])) continue;
        player.AddReplaceGroup(group->Id, i);
        player.replaceLevel = files[i];
        return files[i];
    }
    return {};
}

std::string LevelQueries::GetLevelFile(VGameMode mode, int level) {
    if (mode == VGameMode::ELITE) return VUserData::Current()->EliteTourData->CurrentLevelData.LevelFile;
    auto row = Tables::GetM3LevelByID(level);
    if (!row) return {};
    auto replacement =
        mode == VGameMode::NORMAL ? replacementOf(*row, *VUserData::Current()->m3UserData) : std::nullopt;
    return replacement.value_or(row->LevelFile);
}

Set<std::string> LevelQueries::GetUsedBreakLevels(const Dict<int, int>& replaceGroup) {
    Set<std::string> used;
    for (auto& [id, last] : replaceGroup) {
        auto group = Tables::GetBreakLevelGroupByID(id);
        if (!group) continue;
        auto files = Split(group->LevelName, ';');
        for (int i = 0; i <= last && i < files.Count(); ++i) used.Add(files[i]);
    }
    return used;
}

namespace {
// The home, its buttons and the start of a level ask for the same pages again and again; reading one takes a
// millisecond.
class ReadPages {
public:
    // A copy: whoever plays a page changes it.
    LevelQueries::Page Get(const std::string& fileName, const std::string& text) {
        auto known = pages_.find(fileName);
        if (known == pages_.end() || known->second.text != text) {
            if (pages_.size() == most) pages_.clear();
            known = pages_.insert_or_assign(fileName, One{text, VMatch3::VEraseMapData::Read(text, fileName)}).first;
        }
        const LevelQueries::Page& page = known->second.page;
        return page ? LevelQueries::Page::Make(*page) : nullptr;
    }

private:
    static constexpr size_t most = 8;
    struct One {
        std::string text;
        LevelQueries::Page page;
    };
    std::map<std::string, One> pages_;
};
}  // namespace

LevelQueries::Page LevelQueries::LoadEraseMap(const std::string& fileName) {
    static ReadPages known;
    auto text = Resources::Text("Levels/" + fileName);
    return text ? known.Get(fileName, *text) : nullptr;
}

static std::string mainFile(const VTableM3Level::Entry& level) {
    bool keepsLastVersion = VUserData::Current()->m3UserData->useLastVersionLevel;
    if (keepsLastVersion && !GameUtils::IsConfigStringNull(level.LastVersionLevel)) return level.LastVersionLevel;
    if (LevelQueries::NeedIntroBoosterShuffle(level.Id)) return level.LevelFile + "_b_shuffle";
    return LevelQueries::GetLevelFile(VGameMode::NORMAL, level.Id);
}

List<LevelQueries::Page> LevelQueries::LoadLevelMapDatas(int level, std::string& fileName) {
    fileName.clear();
    List<Page> pages;
    auto row = Tables::GetM3LevelByID(level);
    if (!row) {
        Log::Error("can't find m3 level: {0}", level);
        return pages;
    }

    auto add = [&](const std::string& file, const char* missing) {
        if (auto page = LoadEraseMap(file))
            pages.push_back(page);
        else
            Log::Error("[LoadLevelMapDatas] load level failed! {0}", missing);
    };
    if (row->TutorialCompleteIsShow == 1 || !VUserData::Current()->m3UserData->IsIntroFinished(level))
        for (auto& file : row->TutorialLevelFile)
            if (!file.empty()) add(file, "- GetTutorialLevelFile");

    fileName = mainFile(*row);
    Send(GameEvents::DebugSetValue::Create("RealLevelName", fileName));
    if (auto page = LoadEraseMap(fileName)) {
        pages.push_back(page);
    } else {
        fileName = row->LevelFile;
        add(fileName, "-- mainLevelFileName");
    }
    return pages;
}

bool LevelQueries::CheckLevelMapOwnedTargetElement(int level, const std::string& element) {
    std::string fileName;
    auto pages = LoadLevelMapDatas(level, fileName);
    return !pages.empty() && std::ranges::any_of(pages.back()->creators, [&](auto& creator) {
        return std::ranges::any_of(creator.elements, [&](auto& weight) { return weight.k == element; });
    });
}

bool LevelQueries::IfPassEndLevel() {
    auto player = VUserData::Current();
    return player && player->GetFinishedLevel() >= GetMaxLevel();
}

int LevelQueries::GetLevelForLevelIntro(Intro intro, int group) {
    int column = Tables::GetLevelIntro().ColumnIndex("ID_GROUP_" + std::to_string(group));
    return column < 0 ? -1 : intro->GetGroupByIndex(column - VTableLevelIntro::ID_GROUP_0);
}

// The first tutorial that the level has in the player's test group, of those that fit.
template <class F> static Intro introOf(int level, F fits) {
    int group = VGameRuntime::CurrentABTestGroup();
    return First(Tables::GetLevelIntro().entries,
                 [&](auto intro) { return fits(intro) && LevelQueries::GetLevelForLevelIntro(intro, group) == level; });
}

Intro LevelQueries::GetLevelIntro(int level, bool inGame) {
    return introOf(level, [&](auto intro) {
        return intro->IsPreIntro == (inGame ? 0 : 1) && intro->IsExtra == 0 && intro->IsPalace.empty();
    });
}

bool LevelQueries::HasInM3LevelIntro(int level) {
    return bool(introOf(level, [](auto intro) { return intro->IsPreIntro == 0; }));
}

Intro LevelQueries::GetPalaceLevelIntro(int palaceId, int chapterId, int level) {
    auto chapter = Format("{0};{1}", palaceId, chapterId);
    return introOf(level, [&](auto intro) { return intro->IsPreIntro == 0 && intro->IsPalace == chapter; });
}

Intro LevelQueries::GetExtraLevelIntro(int level) {
    return introOf(level, [](auto intro) { return intro->IsPreIntro == 0 && intro->IsExtra == 1; });
}

bool LevelQueries::NeedIntroBoosterShuffle(int level) {
    auto shuffle = Tables::GetBoosterByID("in_shuffle");
    return shuffle && shuffle->UnlockLevel == level && GetLevelIntro(level, true);
}

int LevelQueries::GetMsgEnumByString(const std::string& message) {
    return Tables::GetM3Msg().ColumnIndex("ID_" + Upper(message));
}

int LevelQueries::GetSwapEnumByString(const std::string& group) {
    return Tables::GetM3Swap().ColumnIndex("ID_" + Upper(group));
}

Row<VTableM3Help::Entry> LevelQueries::GetHelpEntry(const std::string& group) {
    return First(Tables::GetM3Help().entries, [&](auto help) { return help->Group == group; });
}

std::string LevelQueries::TranslateLevelCompAniType(const std::string& animation) {
    return animation == "beatles" ? "_car" : animation == "car" ? "_car2" : "_motor";
}
