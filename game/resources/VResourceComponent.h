// Runs the bundles: comparisons, downloads and loads.
#pragma once
#include "game/runtime/VComponentBase.h"

class VResourceComponent : public VComponentBase {
private:
    static constexpr int m_LoadResourceAgentHelperCount = 3;     // assets that are loaded at the same time,
    static constexpr int m_LoadBundleAgentHelperCount = 3;       // bundles that are,
    static constexpr int m_UpdaterResourceAgentHelperCount = 3;  // and bundles that are fetched

    void Wake() override;
    void Frame() override;
    void Removed() override;
    void AddUpdaterAgentHelper(int index);
};
