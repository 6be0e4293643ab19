/*
 * Gathers in one list what the game tells its tracking manager and what it sends to the publisher
 * as native custom events. From connects both paths; Last and Take turn the records into text for
 * tests to compare.
 */
#include "tests/Reported.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "standin/device/Device.h"

Reported& Reported::From(standin::Device& device) {
    Reported& reported = VTrackingManager::RegisterProvider<Reported>();
    device.When(VTrackingProviderLUX::NativeName, "customEvent", [&reported](const NativeCall& call) {
        Json parameters = Json::object();
        // Only the first "=" divides: "a=1&b=x=y" gives a "1" and b "x=y". A piece without one
        // becomes both key and value.
        for (auto& pair : Split(call[1].Text(), '&'))
            parameters[pair.substr(0, pair.find('='))] = pair.substr(pair.find('=') + 1);
        reported.records.push_back({call[0].Text(), parameters});
    });
    return reported;
}

void Reported::LogEvent(const VTrackingArgs& args) {
    Json own = args.ToDic();
    if (own.contains("logId")) {
        const Json basic = VTrackingArgs::AddBasicBiInfo();
        for (auto& [key, value] : basic.items()) own.erase(key);
    }
    records.push_back({args.Name, own});
}

std::string Reported::Last(const std::string& name) const {
    for (auto record = records.rbegin(); record != records.rend(); ++record)
        if (record->name == name) return PrintJson(*record->own);
    return "";
}

std::string Reported::Take() {
    List<std::string> lines;
    // The exchange empties the list, so the next call begins after these records.
    for (auto& record : std::exchange(records, {})) {
        List<std::string> words{record.name};
        for (auto& value : *record.own)
            if (value != "") words.push_back(value.is_string() ? value.get<std::string>() : value.dump());
        lines.push_back(Join(words, " "));
    }
    return Join(lines, "; ");
}
