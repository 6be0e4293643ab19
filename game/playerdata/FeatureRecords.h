// What features keep in the player's record without a name in its header: so a new one compiles only those who use it.
//
//   PLAYER_RECORD("_picnicData", VPicnicData);                   in VPicnicData.cpp
//   VUserData::Current()->Get<VPicnicData>()->baskets = 3;       where its header is included
#pragma once
#include "game/playerdata/PlayerRecord.h"

class FeatureRecords {
public:
    explicit FeatureRecords(Ref<VUserData> userData);  // one of each kind
    template <class T> Ptr<T> Get() const {
        if (placeOf<T> < 0) throw Error(engine::typeName(engine::typeText<T>()) + " lacks its PLAYER_RECORD");
        return records_[placeOf<T>].template As<T>();
    }

    static bool HasKey(const std::string& key);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

    template <class T> struct Kind {
        explicit Kind(const char* key) {
            placeOf<T> = add(key, [](Ref<VUserData> userData) { return AnySubRecord(new T(userData)); });
        }
    };

private:
    using Make = AnySubRecord (*)(Ref<VUserData>);
    static int add(const char* key, Make make);
    template <class T> static inline int placeOf = -1;
    List<AnySubRecord> records_;
};
#define PLAYER_RECORD(key, T) static const FeatureRecords::Kind<T> ENGINE_CAT(kindOfRecord, __COUNTER__)(key)
