// The circumstances of one play that are not in the level file. A mode fills it before the level starts; it goes with
// the play.
#pragma once
#include <any>

#include "game/match3/model/VEraseMapData.h"
#include "game/palace/NodeKey.h"
#include "game/tables/defs/VTableConstantWin.h"

namespace VMatch3 {
class VEraseMapExtraData {
public:
    explicit VEraseMapExtraData(Shared<VEraseMapData> mapData = nullptr);

    // ---- the level ----
    Shared<VEraseMapData> mapData;                     // its last page; the level insurance may replace it
    std::string mainLevelFileName;                     // the file that is really played
    std::string playType;                              // "main", "level_insurance" ... for the statistics
    bool isReplaceLevel = false;                       // another level than the player's next one
    bool isEnergyUnlimited = false;                    // it was when the play began, which has cost none
    Shared<VEraseMapData> firstShuffleMap;             // what the first shuffle booster lays out
    std::optional<Palace::NodeKey> extraInfo;          // the place of a palace level
    int playCount = 0;                                 // this one included
    Shared<VEraseMapData::ExtraConfig> difficultyCfg;  // the variant of the page for that count
    void SetPlayCount(int count);

    // ---- moves ----
    int difficulty = 0;  // a step up for strong players; 0 for none
    int moveLeft = 0;    // of a challenge
    int moveDelta = 0;   // on the last page
    void AdjustMove(int delta) { moveDelta = delta; }
    bool isUnlimitedStep = false;

    // ---- level insurance: who keeps failing a level gets an easier file, or more helpful colours ----
    int protectLevel = 0;                                           // for the statistics; the newer rules don't set it
    Dict<VElementName, float> defaultDropWeightModify;              // weights in place of the file's, for all creators
    Dict<int, Dict<VElementName, float>> defaultDropWeightModify2;  // by creator, in percent; only without the first
    static constexpr int MagicBoxIndex = 100;                       // of the creator that fills magic boxes
    struct Protection {
        int level = 0;                    // 1 to 3, 0 for none
        std::string file;                 // that replaced the level's; empty when only the colours change
        std::array<int, 4> conditions{};  // the levels that each of them asked for
    };
    Protection OpenProtect(int levelId, int failCount);  // the older rules
    Protection OpenProtectNew(VGameMode mode, int levelId);
    Protection OpenProtectForPalace(int levelId, int failCount);

    // ---- rules that are switched on ----
    bool shuffleWithOutColorErase = false;
    bool isNewShuffleBooster = false;
    bool isNewBomb = false;
    int isNewPlane = 0;  // the generation of rocket targeting: 0 the first, 1 the second, others the third
    bool isEnergyPlaneCarpet = false;
    bool EnableSlideDrop = false;
    bool EnableSmallRockerArea = false;
    bool StatueExchangeable = false;
    bool EnableMultiEraseCD;                   // a chain of one origin hits an element once in a while only
    bool EnableSingleClickUseBooster = false;  // a tap on the board uses the one that is selected

    // ---- what timed events collect in this play ----
    std::string festivalId, festivalType;
    int currencyId = 0, currencyPercent = 0;  // of the pieces that fall
    std::string currencyIcon;
    bool isTournamentOpend = false;
    std::string tourmentElement;  // the name of what counts
    bool isBakeCakeOpen = false;
    int BakeCakeId = 0;
    int collectedCakeForkCount = 0;  // nothing sets it: VEraseRuntimeData::bakeCakeForkCount counts
    List<VElementName> juiceList;
    bool isBrandTournamentOpend = false, isBrandTreasureOpend = false;
    std::string BrandTourTarget, BrandTreasureTarget;
    int UnSafeLvBonusDayInt = 0;  // today's date, as 20261231, when a win brings the gems for lost levels
    Row<VTableConstantWin::Entry> constantWinEntry;
    bool IsMasterAddCoin = false;  // master levels pay coins: the main furniture is not all paid yet
    bool hasExtraEnergyPlane = false;

    // ---- what its guests know of it (VEraseStepHelper.h): one value of each type ----
    template <class T> void Note(T value) { notes_.push_back(std::move(value)); }
    template <class T> Ptr<const T> Noted() const {  // none: the guest has no part in this play
        for (const std::any& note : notes_)
            if (auto value = std::any_cast<T>(&note)) return value;
        return nullptr;
    }

    // ---- how pieces look ----
    int ReplaceColor = 0, TargetColor = 0;  // the first is shown and played as the second; 0 for none
    void SetM3ElementResource(VElementName name, std::string resource) { resources_[name] = std::move(resource); }
    std::string GetM3ElementResource(VElementName name) const { return resources_.Get(name); }
    static int GetElementOrder(VElementName color);  // among colours that are otherwise equal

private:
    struct Insurance;
    void replaceFile(const std::string& name, std::string& file);  // with one that can be read
    Dict<VElementName, std::string> resources_;
    std::vector<std::any> notes_;
};
}  // namespace VMatch3
