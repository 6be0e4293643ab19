#include "game/shop/ProductOffer.h"

#include "game/shop/ProductFace.h"
#include "game/tables/queries/ShopQueries.h"

std::string ProductOffer::Price() const { return ProductFace::Price(*this); }

std::string ProductOffer::PriceWithoutDiscount() const {
    std::string price, withoutDiscount;
    ShopQueries::GetSalePackPrice(*this, price, withoutDiscount);
    return withoutDiscount;
}
