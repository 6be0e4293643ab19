// Stands where a payment store would ask for the money, and says that it takes none.
#pragma once
#include "engine/ui/Text.h"
#include "standin/device/Sheet.h"

namespace standin {
class PaymentSheet : public Sheet {
public:
    static void Show(const std::string& title, const std::string& price, Callback<bool> pays);

private:
    CLICK(OnPay) { Answer(true); }
    CLICK(OnCancel) { Answer(false); }

    NODE(Text, product, amount);
};
}  // namespace standin
