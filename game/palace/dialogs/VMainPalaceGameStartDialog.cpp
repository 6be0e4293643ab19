#include "game/palace/dialogs/VMainPalaceGameStartDialog.h"

#include "game/palace/VPalaceEnergyHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceLevel.h"

TYPE_NAME(VMatch3::VMainPalaceGameStartDialog, "Main_Palace_Game_Start_Dialog");

namespace VMatch3 {
constexpr int energyOfLevel = VPalaceEnergyHelper::ENERGY_OF_LEVEL;

static std::string titleOf(const Palace::NodeKey& node) {
    const auto& place = node.indexKey;
    auto chapter = VTableManager::GetPalaceChapterByID(node.palaceChapterId);
    auto line = VGameTableTools::GetPalaceSubLineCfg(node.palaceChapterId, place.sectionIndex, place.mainIndex);
    if (!node.IsMain() && line) return GameUtils::Localization(line->Title);
    return chapter ? GameUtils::Localization(chapter->ChapterTitle) : "";
}

void VMainPalaceGameStartDialog::Show(VGameMode mode, int levelId, const std::optional<Palace::NodeKey>& node,
                                      const std::string& boosterId) {
    _mode = mode;
    _levelId = levelId;
    _levelParam = node.value_or(Palace::NodeKey());
    normalBtn->SetActive(_levelParam.IsMain());
    extralBtn->SetActive(!_levelParam.IsMain());
    palaceEnergy->text = std::to_string(-energyOfLevel);
    LevelDialogs::Translate(normalLevelTitle, "TID_CODE_PALACE_START_TITLE", titleOf(_levelParam),
                            _levelParam.indexKey.levelLineIndex);
    if (auto level = VTableManager::GetPalaceLevelByID(levelId)) {
        _mainLevelFileName = level->LevelFile;
        TakePages({VGameTableTools::LoadEraseMap(_mainLevelFileName)});
    }
    InitTargets();
    UpdateBoosters();
    InitRecommendBooster(boosterId);
    InitStartStepComponent();
}

// The energy is paid at once; then its icon has time to fly.
void VMainPalaceGameStartDialog::Play() {
    constexpr double flight = 0.8;
    if (_willEnterGame) return;
    if (_levelParam.IsMain()) {
        if (VPalaceEnergyHelper::EnergyData().EnergyNum() < energyOfLevel)
            return VPalaceEnergyHelper::ShowGetEnergyDialog();
        Send(PalaceEvents::CostPalaceEnergy::Create(energyOfLevel, {}));
        Send(GameEvents::FlyUserResourceAnim::Create(VGameTableTools::GetItemIdOfType(VItemType::PALACE_ENERGY),
                                                     normalBtn->WorldPosition(), energyOfLevel, {}, true, 0.2f,
                                                     VPalaceLogic::CostPalaceEnergySoundName));
    }
    _willEnterGame = true;
    Delay(_levelParam.IsMain() ? flight : 0, [this] { StartLevel(); });
}

void VMainPalaceGameStartDialog::StartLevel() {
    PlayAnimation(closeAnimName, [this] {
        Send(GameEvents::ErasePlayLevel::Create(_mainLevelFileName, _levelId, _eraseMapDatas, GetUsedBoosters(),
                                                _endsLastGame, _mode, _levelParam));
    });
}
}  // namespace VMatch3
