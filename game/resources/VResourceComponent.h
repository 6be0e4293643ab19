// Runs the bundles: comparisons, downloads and loads.
#pragma once
#include "game/runtime/VComponentBase.h"

class VResourceComponent : public VComponentBase {
private:
    static constexpr int m_LoadResourceAgentHelperCount = 3;     // so many assets are loaded at the same time
    static constexpr int m_LoadBundleAgentHelperCount = 3;       // so many bundles are loaded at the same time
    static constexpr int m_UpdaterResourceAgentHelperCount = 3;  // so many bundles are fetched at the same time

    void Wake() override;
    void Frame() override;
    void Removed() override;
    void AddUpdaterAgentHelper(int index);
};
