/*
 * Writes records to a plain local file through an unencrypted VTrackingBiCache. Init opens the
 * first file and must run before LogEvent, which uses the cache without checking for it; NewLog
 * switches to another file.
 */
#include "game/platform/analytics/VTrackingProviderLog.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/runtime/VTimerManager.h"

namespace VelSDK {
void VTrackingProviderLog::Init() {
    constexpr double secondsBetweenChecks = 2;
    Open("testBi.json");
    VTimerManager::Instance()->ScheduleTimedCallback(secondsBetweenChecks, loose([this] { FlushEvents(); }));
    Log::Info("Init TrackingProviderLog");
}

// Keep goes first, because Open replaces the cache object and with it the records still in memory.
void VTrackingProviderLog::NewLog(const std::string& postFix) {
    Keep();
    Open("testBi_" + postFix + ".json");
}

void VTrackingProviderLog::Open(const std::string& fileName) {
    _cache.emplace(Files::DataFolder() + "/" + fileName, false);
    // Loading takes up what the file already holds, so new records continue its numbers.
    _cache->Load();
}

void VTrackingProviderLog::LogEvent(const VTrackingArgs& args) {
    Json record = Json::object();
    record["type"] = args.Name;
    for (auto& [key, value] : args.ToDic().items())
        if (!value.is_null()) record[key] = VTrackingArgs::TextForm(value);
    // The values have become texts by now, 12 as "12", unlike in the in-house records.
    _cache->CacheRecord(std::move(record));
}
}  // namespace VelSDK
