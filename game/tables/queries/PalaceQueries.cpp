#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableJigsawPuzzle.h"

namespace Tables = VTableManager;
using SideLine = Row<VTablePalaceExtraLine::Entry>;

static Dict<PalaceLinePlace, SideLine> GenPalaceExtraQueryDict() {
    Dict<PalaceLinePlace, SideLine> lines;
    for (auto chapter : Tables::GetPalaceChapter().entries)
        for (int i = 0; i < chapter->ChapterExtraLineCount; ++i) {
            int id = chapter->ChapterExtraLine[i], sectionId = chapter->PalaceSectionId[i];
            if (id < 0) continue;
            const int level = chapter->SectionLevelIndex[i];
            const int section = std::max(IndexOf(chapter->Section, sectionId), 0) + 1;  // an unknown one is the first
            PalaceLinePlace place{chapter->Id, section, level};
            if (lines.Has(place))
                Log::Error("({0}, {1}, {2}) -> chapterId:{0} ,sectionId:{3} sectionLevelIndex:{2} extraId:{4}",
                           chapter->Id, section, level, sectionId, id);
            else
                lines[place] = Tables::GetPalaceExtraLineByID(id);
        }
    return lines;
}

SideLine PalaceQueries::GetPalaceSubLineCfg(int chapterId, int section, int level) {
    auto& lines = QueryCaches::fresh._palaceSubLines;
    if (!lines) lines = GenPalaceExtraQueryDict();
    auto line = lines->Get({chapterId, section, level});
    if (line && line->UnlockKeyNum < 1)
        Log::Error("VTablePalaceExtraLine id:{0}.UnlockKeyNum is wrong:{1}", line->Id, line->UnlockKeyNum);
    return line;
}

const PalaceQueries::JigsawQuests& PalaceQueries::ReloadJigsawQuestCfg(int jigsawId) {
    return Remember(QueryCaches::fresh._jigsawQuests, jigsawId, [&] {
        JigsawQuests quests;
        if (auto jigsaw = Tables::GetJigsawPuzzleByID(jigsawId))
            for (auto quest : Tables::GetPalaceQuest().entries)
                if (quest->QuestGroupType == jigsaw->QuestGroup)
                    quests[quest->Id] = Jigsaw::PalaceQuestPackage::Gen(quest);
        return quests;
    });
}

Jigsaw::PalaceQuestPackage PalaceQueries::GetJigsawQuestCfg(int jigsawId, int questId) {
    if (auto quest = ReloadJigsawQuestCfg(jigsawId).Find(questId)) return *quest;
    Log::Error("can not found jigsaw quest by JigsawId:{0} QuestId:{1}", jigsawId, questId);
    return {};
}

List<Jigsaw::PalaceQuestPackage> PalaceQueries::GetJigsawQuestCfgs(int jigsawId) {
    List<Jigsaw::PalaceQuestPackage> all;
    for (auto& [id, quest] : ReloadJigsawQuestCfg(jigsawId)) all.push_back(quest);
    return all;
}
