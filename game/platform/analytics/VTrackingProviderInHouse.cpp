/*
 * Brings records into the form that the server wants, queues them in the cache and sends them in
 * batches. A timer calls FlushEvents, the network answers through OnSent, and only a success
 * removes the batch from the cache. The _sending flag links the two and keeps a single batch on
 * its way.
 */
#include "game/platform/analytics/VTrackingProviderInHouse.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/VTimerManager.h"

// A long id of digits, or one of hexadecimal digits with a single "e", would come back as another.
static bool survivesAsFraction(const std::string& text) {
    // A double keeps 15 significant decimal digits, and a text such as "12e4" would turn into
    // 120000.
    constexpr int exactDigits = 15;
    const auto digits = std::ranges::count_if(text, [](char c) { return c >= '0' && c <= '9'; });
    return digits <= exactDigits && text.find_first_of("eE") == text.npos;
}

// The server gets a text that reads as JSON as that value: "112" as a number.
static Json asTheServerWantsIt(const Json& value) {
    if (!value.is_string()) return value;
    const auto& text = value.get_ref<const std::string&>();
    // This comes before the parser because "True", as TextForm writes it, is not JSON. The size
    // check spares long texts the lowering.
    if (text.size() <= 5 && (Lower(text) == "true" || Lower(text) == "false")) return Lower(text) == "true";
    Json read;
    // What does not parse stays text, and so does "null", which would otherwise lose its content.
    if (!TryParseJson(text, read) || read.is_null()) return value;
    if (read.is_number_float() && !survivesAsFraction(text)) return value;
    return read;
}

VTrackingProviderInHouse::VTrackingProviderInHouse() : _cache(Files::DataFolder() + "/biCacheNew", true) {}

void VTrackingProviderInHouse::Init() {
    constexpr double secondsBetweenBatches = 2;
    _cache.Load();
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(secondsBetweenBatches, loose([this] { FlushEvents(); }));
    Log::Info("Init tracking provider InHouse.");
}

void VTrackingProviderInHouse::LogEvent(const VTrackingArgs& args) {
    if (args.Name.empty()) return;
    Json record = Json::object();
    for (auto& [key, value] : args.ToDic().items())
        if (!value.is_null() && key != KEY_TYPE) Append(record, key, asTheServerWantsIt(value));
    Append(record, KEY_TYPE, args.Name);
    _cache.CacheRecord(std::move(record));
}

void VTrackingProviderInHouse::FlushEvents() {
    // A second batch during a send would carry the same records, as they stay at the front until
    // they are confirmed.
    if (!_cache.hasRecords() || _sending) return;
    int64_t maxSeqId = 0;
    std::string batch = _cache.MakeRecordDataToSend(maxSeqId);
    // Set before the call: if the answer came during it, setting the flag afterwards would block
    // all later batches.
    _sending = true;
    Log::Info("[BiCache]: sending, recId = {0}", maxSeqId);
    auto sent = loose([this](bool success, int64_t id, const std::string& message) { OnSent(success, id, message); });
    VGameNetwork::SendInHouseBi(std::move(batch), maxSeqId, sent);
}

void VTrackingProviderInHouse::OnSent(bool success, int64_t maxSeqId, const std::string& message) {
    _sending = false;
    Log::Info("[BiCache]: sending done, recId = {0}", maxSeqId);
    if (success) {
        Log::Info("[BiCache]: sending ok");
        _cache.ConfirmSend(maxSeqId);
    } else {
        // The records stay queued for the next tick of the timer. ConfirmSend is not called here,
        // so the file gets its chance to be written this way.
        _cache.CheckAndFlush();
        Log::Info("[BiCache]: sending error: {0}", message);
    }
}
