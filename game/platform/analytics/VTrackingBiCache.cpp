/*
 * Queues printed records, numbers them and mirrors the queue to a file. Load comes first and
 * restores the queue with its last number; CacheRecord then appends at the back, and
 * MakeRecordDataToSend copies from the front without removing. Only ConfirmSend removes records,
 * so a batch that fails can be taken again. Positions are worked out from _seqId and the count,
 * which is why both must change together.
 */
#include "game/platform/analytics/VTrackingBiCache.h"

#include "engine/core/Clock.h"
#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/playerdata/VXOREncryption.h"

using Scrambler = VXOREncryption::EncryptorDecryptor;

VTrackingBiCache::VTrackingBiCache(std::string savePath, bool encrypt)
    : _savePath(std::move(savePath)), _encrypt(encrypt), _initLogId(RandomUuid()) {}

void VTrackingBiCache::Load() {
    _seqId = 0;
    _cachedRecords.clear();
    if (Files::IsMissing(_savePath)) return Log::Info("[BI] no cache bi file!");
    const auto file = Files::Read(_savePath);
    if (!file) return Log::Error("[BI] load local bi cache error: the file cannot be read");
    if (!file->empty() && !read(_encrypt ? Scrambler::EncryptDecrypt(*file) : *file))
        return Log::Warning("[BI] bi cache invalid!");
    Log::Info("[BI] load local bi cache success");
    _lastTimeFlushSeqId = _seqId;
    _lastTimeFlushBeginSeqId = oldestSeqId();
}

bool VTrackingBiCache::read(std::string_view text) {
    const Json file = ParseJson(text);
    const Json& records = ChildOf(file, "records");
    // Both parts are checked before a member changes, so a refused file leaves an empty queue with
    // _seqId at 0.
    if (!ChildOf(file, "seqId").is_number_integer() || !records.is_array()) return false;
    _seqId = IntOf(file, "seqId");
    for (const Json& record : records) _cachedRecords.push_back(PrintJson(record));
    return true;
}

// Erasing first moves a key that the record brought along, such as the logId of the basic
// information, to the end with its new value.
static void setAsLast(Json& record, const char* key, Json value) {
    record.erase(key);
    Append(record, key, std::move(value));
}

void VTrackingBiCache::CacheRecord(Json record) {
    // This stands before the counting, so a dropped record leaves no gap in the numbers. A record
    // is still taken at a count of 500, so the queue can reach 501.
    if (count() > MAX_CACHE) return;
    ++_seqId;
    ++_logCount;
    setAsLast(record, "logId", GetLogId());
    setAsLast(record, "seqId", _seqId);
    _cachedRecords.push_back(PrintJson(record));
    CheckAndFlush();
}

// With _seqId 25 and 12 records, the queue holds 14 to 25. Confirming 23 leaves 2 newer ones and
// removes 10, that is 14 to 23. Confirming 23 again covers none and changes nothing.
void VTrackingBiCache::ConfirmSend(int64_t id) {
    const int64_t newer = std::max<int64_t>(_seqId - id, 0);
    const int64_t covered = count() - newer;
    if (covered <= 0) return;
    _cachedRecords.erase(_cachedRecords.begin(), _cachedRecords.begin() + covered);
    if (newer > 0) Log::Info("[BiCache]: confirm id {0}, remove count: {1}", id, covered);
    CheckAndFlush();
}

void VTrackingBiCache::CheckAndFlush() {
    if (Clock::realTime >= _nextFlush) Flush();
}

void VTrackingBiCache::Flush() {
    // A new record raises _seqId and a confirmed one moves the oldest number, so comparing both
    // ends notices either change.
    if (_seqId == _lastTimeFlushSeqId && oldestSeqId() == _lastTimeFlushBeginSeqId) return;
    constexpr double secondsBetweenWrites = 10;
    // Set before the write, so that after a failure CheckAndFlush also waits. The marks below then
    // stay old, and the change still counts as unwritten.
    _nextFlush = Clock::realTime + secondsBetweenWrites;

    std::string text = R"({"seqId":)" + std::to_string(_seqId) + R"(,"records":)" + MakeRecordData() + "}";
    if (_encrypt) text = Scrambler::EncryptDecrypt(text);
    if (!Files::WriteBehind(_savePath, text)) return;
    _lastTimeFlushSeqId = _seqId;
    _lastTimeFlushBeginSeqId = oldestSeqId();
    Log::Info("[BiCache]: flush cache to disk, count {0}", count());
}

// With _seqId 25 and 12 records, 10 are taken and recId becomes 25 - 12 + 10 = 23, the number to
// hand to ConfirmSend later.
std::string VTrackingBiCache::MakeRecordDataToSend(int64_t& recId) const {
    const int64_t taken = std::min<int64_t>(count(), BATCH_COUNT);
    recId = _seqId - count() + taken;
    return arrayOfFirst(taken);
}

std::string VTrackingBiCache::arrayOfFirst(int64_t wanted) const {
    std::string text = "[";
    for (size_t i = 0; i < static_cast<size_t>(wanted); ++i) {
        if (i > 0) text += ',';
        text += _cachedRecords[i];
    }
    text += ']';
    return text;
}
