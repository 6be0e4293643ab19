// What is asked about the palace's jigsaw, which has a picture for each of the palace's chapters.
#pragma once
#include "game/palace/jigsaw/PalaceQuestPackage.h"
#include "game/tables/defs/VTableJigsawPuzzle.h"
#include "game/ui/VGameDialogBase.h"

class VJigsawData;

class VJigsawHelper {
public:
    static constexpr int PalaceJigsawId = 1;  // the only one with quests
    static constexpr const char* activityTag = "jigsaw_puzzle";

    static VJigsawData& JigsawData();
    static Row<VTableJigsawPuzzle::Entry> JigsawCfg();  // of the present period
    static bool IsActivityOpen();
    static bool HasQuests();  // it is open, and is the one that has them

    // ---- pictures: that of chapter n is n - 1 ----
    static int GetCurPuzzleIndex();  // the last unfinished one of the chapters announced so far; -1: none
    static bool IsJigsawFinish();    // until the next chapter is announced

    // ---- its bundle. Without a name all of it ships with the game ----
    static std::string BundleName();
    static bool IsResourceReady();
    static bool IsResourceReady(const std::string& bundleName);
    static Ref<SceneObject> LoadTemplate(const std::string& name);

    static Ref<VGameDialogBase> ShowPalacePuzzleEndDialog();  // once a period

    // ---- PalaceQuests.cpp: the quests of a day ----
    using Quests = List<Jigsaw::PalaceQuestPackage>;
    static Quests RandomQuestPoolByTimes(int jigsawId, int times);  // for the draw of that number, from 1
    static Quests RandomPalaceQuestPoolByTimes(int times);
    static Jigsaw::QuestCounter CountLevel(VMatch3::VEraseRuntimeData& runtime);
};
