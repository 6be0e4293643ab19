// How fast downloads have been of late.
#pragma once
#include <deque>

#include "engine/core/Error.h"

class VDownloadCounter {
public:
    // Reckons the speed every updateInterval seconds, over the last recordInterval seconds.
    VDownloadCounter(float updateInterval, float recordInterval);
    float CurrentSpeed() const { return m_CurrentSpeed; }  // bytes a second

    void RecordDownloadedLength(int64_t length);
    void Update(float realElapseSeconds);
    void Reset();

private:
    struct VDownloadCounterNode {
        int64_t length;
        float age;
    };
    const float m_UpdateInterval, m_RecordInterval;
    std::deque<VDownloadCounterNode> m_DownloadCounterNodes;
    float m_CurrentSpeed = 0, m_Accumulator = 0, m_TimeLeft = 0;
};
