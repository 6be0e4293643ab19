// The energy of the palace: how much there can be, and when it is filled.
#pragma once
#include "game/palace/VPalaceEnergyData.h"

class VGameDialogBase;

class VPalaceEnergyHelper {
public:
    static constexpr int MinEnergy = 0;
    static constexpr int ENERGY_OF_LEVEL = 1;  // of the main line; side lines cost nothing
    static int MaxEnergy();
    static VPalaceEnergyData& EnergyData();
    static bool IsEnergyFull() { return EnergyData().EnergyNum() >= MaxEnergy(); }
    static bool IsEnergyEmpty() { return EnergyData().EnergyNum() < 1; }
    static int CurrentFillDate() { return EnergyData().FillDate(); }
    static bool CanFillEnergy() { return EnergyData().LastFillDate() < CurrentFillDate(); }
    static void ShowGetEnergyDialog();
    static std::string DebugLogEnergyTime();
};
