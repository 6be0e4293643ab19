// Analytics records that nobody has taken yet, oldest first, and the file that keeps them over a restart.
#pragma once
#include <deque>

#include "engine/data/JsonFwd.h"

class VTrackingBiCache {
public:
    static constexpr int MAX_CACHE = 500;  // with more than these it drops what comes
    static constexpr int BATCH_COUNT = 10;

    VTrackingBiCache(std::string savePath, bool encrypt);
    void Load();

    int64_t seqId() const { return _seqId; }  // the last that was handed out
    bool hasRecords() const { return !_cachedRecords.empty(); }
    const std::string& biCacheFile() const { return _savePath; }
    std::string GetLogId() const { return _initLogId + "_" + std::to_string(_logCount); }

    void CacheRecord(Json record);
    void ConfirmSend(int64_t id);  // those up to this one have arrived
    void CheckAndFlush();          // writes the file at most every ten seconds
    void Flush();                  // writes the file when something has changed

    // Both are the text of a JSON array.
    std::string MakeRecordData() const { return arrayOfFirst(count()); }
    std::string MakeRecordDataToSend(int64_t& recId) const;  // `recId` becomes the number of its last record

private:
    int64_t count() const { return static_cast<int64_t>(_cachedRecords.size()); }
    int64_t oldestSeqId() const { return hasRecords() ? _seqId - count() + 1 : -1; }
    std::string arrayOfFirst(int64_t wanted) const;
    bool read(std::string_view text);

    std::string _savePath;
    bool _encrypt;
    std::string _initLogId;  // tells this run's records from those of others
    int _logCount = 0;

    // Printed once, so that the file costs a frame no more than a copy. Their numbers run up to _seqId without a gap.
    std::deque<std::string> _cachedRecords;
    int64_t _seqId = 0;

    double _nextFlush = 0;  // by the real time
    int64_t _lastTimeFlushSeqId = 0, _lastTimeFlushBeginSeqId = -1;
};
