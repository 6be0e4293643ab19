// Tells whoever shows a day or a period of a timed event that it has turned: in the same frame, when all rules have
// moved on, and before the next picture.
#pragma once
#include "game/runtime/VLogicBase.h"

class VTurnLogic : public VLogicBase {
    ON(GameEvents::ActivityStateUpdated, e);
    ON(GameEvents::NormalDayRefresh);
    void registerEvents() override;
    void LateFrame() override;

    void LookAtAllPeriods();
    void LookAtTheWallCalendar();  // some rules keep to the device's days
    void TellOfNewPeriods();

    Dict<std::string, int> _periods;  // by tag, the id of the period that runs; 0: none
    Set<std::string> _changedTags;
    int _dayOnTheWall = 0;
    bool _isNewDay = false;
};
