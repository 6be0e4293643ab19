// The palace's energy. NOT THERE YET: no dialog offers more.
#pragma once

class VPalaceEnergyHelper {
public:
    static void ShowGetEnergyDialog() {}
};
