#include "standin/device/PaymentSheet.h"

#include "game/ui/VUIManager.h"

namespace standin {
TYPE_NAME(PaymentSheet, "Stand_In_Payment");

void PaymentSheet::Show(const std::string& title, const std::string& price, Callback<bool> pays) {
    auto sheet = VUIManager::LoadTemplateToFront("Dialogs/Stand_In_Payment")->Get<PaymentSheet>();
    sheet->product->text = title;
    sheet->amount->text = price;
    sheet->_answered = std::move(pays);
}
}  // namespace standin
