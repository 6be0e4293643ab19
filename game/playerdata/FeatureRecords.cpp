#include "game/playerdata/FeatureRecords.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"

struct RecordKind {
    std::string key;
    AnySubRecord (*make)(Ref<VUserData>);
};
static List<RecordKind>& kinds() {  // they are added before main
    static List<RecordKind> all;
    return all;
}

int FeatureRecords::add(const char* key, Make make) {
    kinds().push_back({key, make});
    return kinds().Count() - 1;
}

FeatureRecords::FeatureRecords(Ref<VUserData> userData) {
    for (const RecordKind& kind : kinds()) {
        const auto records = std::ranges::count(kinds(), kind.key, &RecordKind::key);
        if (records > 1 || VUserData::HasKey(kind.key)) Log::Error("{0} is the key of two records", kind.key);
        records_.push_back(kind.make(userData));
    }
}

bool FeatureRecords::HasKey(const std::string& key) {
    return std::ranges::any_of(kinds(), [&](const RecordKind& kind) { return kind.key == key; });
}

void FeatureRecords::ToJson(JsonWriter& to) const {
    for (int i = 0; i < records_.Count(); ++i) engine::writeKey(to, kinds()[i].key.c_str(), records_[i]);
}

void FeatureRecords::FromJson(const Json& from) {
    for (int i = 0; i < records_.Count(); ++i) {
        const std::string& key = kinds()[i].key;
        try {
            engine::readKey(from, key.c_str(), records_[i]);
        } catch (const std::exception& e) {
            throw Error(key + ": " + e.what());
        }
    }
}
