// The payment store. NOT THERE YET: never connected, unless a test says so.
#pragma once
#include "engine/core/Dict.h"

struct VIAPCommonField {
    std::string gameId, userId;
};

class VIAP {
public:
    static inline VIAPCommonField CommonField;
    struct Price {
        std::string text;
        float value;
    };
    static inline std::optional<Dict<int, Price>> prices;  // by iap_store row
    static bool Initialized() { return prices.has_value(); }
    static std::string GetLocalizedPriceById(int id, float& price) {
        auto known = prices->Find(id);
        if (!known) return "";
        price = known->value;
        return known->text;
    }
};
