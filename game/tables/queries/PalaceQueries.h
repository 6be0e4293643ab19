// The palace and its side games.
#pragma once
#include "game/palace/jigsaw/PalaceQuestPackage.h"
#include "game/tables/defs/VTableLuckyDrawJackpot.h"
#include "game/tables/defs/VTablePalaceExtraLine.h"
#include "game/tables/queries/Search.h"

struct PalaceQueries {
    // The side line that opens after a main level; section and level count from 1.
    static Row<VTablePalaceExtraLine::Entry> GetPalaceSubLineCfg(int chapterId, int section, int level);

    using JigsawQuests = Dict<int, Jigsaw::PalaceQuestPackage>;     // by quest
    static const JigsawQuests& ReloadJigsawQuestCfg(int jigsawId);  // reads it once; the tables' reload drops it
    static Jigsaw::PalaceQuestPackage GetJigsawQuestCfg(int jigsawId, int questId);
    static List<Jigsaw::PalaceQuestPackage> GetJigsawQuestCfgs(int jigsawId);

    // ---- of the lucky draw that runs: game/activities/luckydraw/JackpotQueries.cpp ----
    static Rows<VTableLuckyDrawJackpot> GetJackpotByJackpotId(int jackpotId);
    static Rows<VTableLuckyDrawJackpot> GetSortedJackpotByJackpotId(int jackpotId);
};
