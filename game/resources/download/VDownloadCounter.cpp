#include "game/resources/download/VDownloadCounter.h"

VDownloadCounter::VDownloadCounter(float updateInterval, float recordInterval)
    : m_UpdateInterval(updateInterval), m_RecordInterval(recordInterval) {
    if (updateInterval <= 0) throw Error("Update interval is invalid.");
    if (recordInterval <= 0) throw Error("Record interval is invalid.");
}

void VDownloadCounter::RecordDownloadedLength(int64_t length) {
    if (length > 0) m_DownloadCounterNodes.push_back({length, 0});
}

void VDownloadCounter::Update(float realElapseSeconds) {
    if (m_DownloadCounterNodes.empty()) return;
    m_Accumulator = std::min(m_Accumulator + realElapseSeconds, m_RecordInterval);
    m_TimeLeft -= realElapseSeconds;
    for (VDownloadCounterNode& node : m_DownloadCounterNodes) node.age += realElapseSeconds;
    while (!m_DownloadCounterNodes.empty() && m_DownloadCounterNodes.front().age >= m_RecordInterval)
        m_DownloadCounterNodes.pop_front();
    if (m_DownloadCounterNodes.empty()) return Reset();
    if (m_TimeLeft > 0) return;

    int64_t received = 0;
    for (const VDownloadCounterNode& node : m_DownloadCounterNodes) received += node.length;
    m_CurrentSpeed = m_Accumulator > 0 ? static_cast<float>(received) / m_Accumulator : 0;
    m_TimeLeft += m_UpdateInterval;
}

void VDownloadCounter::Reset() {
    m_DownloadCounterNodes.clear();
    m_CurrentSpeed = m_Accumulator = m_TimeLeft = 0;
}
