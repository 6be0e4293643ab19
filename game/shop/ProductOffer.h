// A product as a window sells it: the window makes its offer when it opens, writes its price and lets a tap buy it. So
// he pays and gets what he has read, also when new tables have come since.
#pragma once
#include "game/tables/defs/VTableIapStore.h"

class ProductOffer : public Row<VTableIapStore::Entry> {
public:
    using Product = Row<VTableIapStore::Entry>;
    ProductOffer() = default;
    // `contents`: another product, which this one brings, as in a house that has returned.
    explicit ProductOffer(Product sold, Product contents = nullptr) : Product(sold), _contents(contents) {}

    std::string Price() const;
    std::string PriceWithoutDiscount() const;
    Product Contents() const { return _contents; }

private:
    Product _contents;
};
