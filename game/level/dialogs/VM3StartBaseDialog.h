// The dialogs before a level. NOT THERE YET: their contents; they start a main level by Play.
#pragma once
#include "game/tables/queries/LevelQueries.h"
#include "game/ui/VUIManager.h"

class VM3StartBaseDialog : public VGameDialogBase {
public:
    virtual void Init(VMatch3::VGameMode mode, int id, int /*index*/, const std::string& /*hintBoosterId*/) {
        _mode = mode;
        _levelId = id;
    }

protected:
    void PlayLevel(bool endLastGame) {
        std::string file;
        auto pages = LevelQueries::LoadLevelMapDatas(_levelId, file);
        if (_mode == VMatch3::VGameMode::MASTER)
            return Send(GameEvents::ErasePlayMaster::Create(file, _levelId, pages, {}, endLastGame));
        Send(GameEvents::ErasePlayLevel::Create(file, _levelId, pages, {}, endLastGame, _mode, {}));
    }
    VMatch3::VGameMode _mode{};
    int _levelId = 0;
};
