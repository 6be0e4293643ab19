#include "game/shop/bank/VMainBankPackageDialog.h"

#include <numbers>

#include "engine/ui/CanvasGroup.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/PartPrices.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBankPackageDialog, "Main_Bank_Package_Dialog");
TYPE_NAME(VMainBankHelpDialog, "Main_Bank_Help_Dialog");

static float shareOf(Row<VTableBank::Entry> bank, int amount) {
    return std::clamp(static_cast<float>(amount) / static_cast<float>(std::max(bank->BankGoldMaxNum, 1)), 0.f, 1.f);
}

void VBankLimitMark::Place(int amount, float x) {
    pointNum->text = std::to_string(amount);
    object->position.x = x;
}

void VBankLimitMark::SetDone(bool isDone) {
    doneObj->SetActive(isDone);
    contentObj->SetActive(!isDone);
}

Ref<VGameDialogBase> VMainBankPackageDialog::Show() { return VUIManager::PushDialog<VMainBankPackageDialog>(Name); }

// ---- what it shows ----

void VMainBankPackageDialog::Start() {
    for (const auto& node : {discountObj, currencyDecorateObj, decor, progressTransform->object, buttonBuy, buttonGo})
        node->SetActive(false);
    _bank = VPiggyBankHelper::GetRunningBankEntry();
    if (!_bank) return;
    auto currency = VTableManager::GetItemByID(_bank->BankCurrency);
    if (!currency) return Log::Error("piggy bank item  null");

    VPiggyBankData& record = *VPiggyBankHelper::PiggyBankData();
    _saved = record.CurrencyNum;
    currencyText->text = std::to_string(_saved);
    ShopCells::SetSprite(itemIcon, currency->Icon);
    _product = ProductOffer(VPiggyBankHelper::GetRunningIapEntry());
    if (_product)
        ProductFace::ShowDiscount(
            discountText, _product,
            static_cast<float>(PartPrices::Saved(_product, PartPrices::OfItem(_bank->BankCurrency, _saved))));
    if (record.IsFull() && !*record.IsShowExceedMaxLimitAnim)
        ShowFull();
    else
        ShowBar(record.LastShowDialogCurrencyNum);
    record.LastShowDialogCurrencyNum = _saved;
    ShowButtons();
    UpdateCountDownUi();
    Repeat(1, [this] { UpdateCountDownUi(); });
}

void VMainBankPackageDialog::ShowFull() {
    Describe();
    for (const auto& node : {discountObj, currencyDecorateObj, decor}) node->SetActive(true);
    PlayObjectAnimation(allComponentBase, "Main_Bank_package_fulled");
}

void VMainBankPackageDialog::ShowBar(int lastShown) {
    const VPiggyBankData& record = *VPiggyBankHelper::PiggyBankData();
    const bool reachesMinimum = record.IsShowExceedMinLimitAnim, reachesMaximum = record.IsShowExceedMaxLimitAnim;
    const int minimum = _bank->BankGoldMinNum;
    progressTransform->object->SetActive(true);
    progressImage->fill = shareOf(_bank, lastShown);
    const float width = progressTransform->Size().x;
    pointObjs[0]->Place(minimum, width * shareOf(_bank, minimum));
    pointObjs[1]->Place(_bank->BankGoldMaxNum, width);
    pointObjs[0]->SetDone(!reachesMinimum && (reachesMaximum ? lastShown : _saved) >= minimum);
    pointObjs[1]->SetDone(false);
    currencyDecorateObj->SetActive(!reachesMinimum && _saved >= minimum);

    if (!reachesMinimum && !reachesMaximum) Describe();
    if (reachesMinimum || reachesMaximum || lastShown != _saved) StartRoutine(Rise(lastShown));
}

void VMainBankPackageDialog::Describe() {
    if (_saved < _bank->BankGoldMinNum)
        VLocalizeLabel::SetText(descText, "TID_CODE_BANK_PCK_DESC_1", _bank->BankGoldMinNum);
    else if (_saved < _bank->BankGoldMaxNum)
        VLocalizeLabel::SetText(descText, "TID_CODE_BANK_PCK_DESC_2", _bank->BankGoldMaxNum);
    else
        VLocalizeLabel::SetText(descText, "TID_CODE_BANK_PCK_DESC_3", _bank->BankGoldMaxNum);
}

void VMainBankPackageDialog::ShowButtons() {
    (_saved >= _bank->BankGoldMinNum ? buttonBuy : buttonGo)->SetActive(true);
    if (_product) buyText->text = _product.Price();
}

void VMainBankPackageDialog::UpdateCountDownUi() {
    if (VPiggyBankHelper::IsEndless()) return countdownRoot->SetActive(false);
    if (const int left = VPiggyBankHelper::PiggyBankEventCountDown(); left > 0)
        countDownText->text = GameUtils::DurationToHMSOrDayHourIfDayLessThan(left, 2, "TID_CODE_WEEKLY_CH_TIME_SHOW",
                                                                             "TID_CODE_TIME_MORE_THAN_ONE_DAY");
}

// ---- the bar rises; by routines, as tweens may be killed and the input would stay off ----

void VMainBankPackageDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    _hasAppeared = true;
}

static float speedingUp(float share) { return 1 - std::cos(share * std::numbers::pi_v<float> / 2); }
static float slowingDown(float share) { return std::sin(share * std::numbers::pi_v<float> / 2); }

Routine VMainBankPackageDialog::Rise(int lastShown) {
    UpdateButtonBlockRaycast(false);
    co_await Until([this] { return _hasAppeared; });
    auto record = VPiggyBankHelper::PiggyBankData();
    if (*record->IsShowExceedMinLimitAnim) {
        record->IsShowExceedMinLimitAnim = false;
        co_await FillBar(0.5f, speedingUp);
        co_await ReachMark(pointObjs[0]);
        PlaySound("ui_piggy_bank_put_gem");
        Delay(1.13, [this] {  // when the clip below comes to rest
            currencyDecorateObj->SetActive(true);
            Describe();
        });
        co_await Play(allComponentBase, "Main_Bank_package_enter");
    } else if (*record->IsShowExceedMaxLimitAnim) {
        record->IsShowExceedMaxLimitAnim = false;
        if (lastShown < _bank->BankGoldMinNum) StartRoutine(PassMinimum());
        co_await FillBar(0.8f, slowingDown);
        co_await ReachMark(pointObjs[1]);
        PlaySound("ui_piggy_bank_full");
        Delay(0.2, [this] {  // when the clip below is at its largest
            decor->SetActive(true);
            Describe();
        });
        co_await Play(allComponentBase, "Main_Bank_package_full");
        ShowFull();
    } else {
        co_await FillBar(0.5f, speedingUp);
    }
    UpdateButtonBlockRaycast(true);
}

Routine VMainBankPackageDialog::FillBar(float seconds, float (*wayAt)(float share)) {
    PlaySound("ui_piggy_bank_rate_grow");
    const float from = progressImage->fill, to = shareOf(_bank, _saved);
    for (float age = 0; age < seconds;) {
        co_await NextFrame();
        age = std::min(age + Clock::delta, seconds);
        progressImage->fill = std::lerp(from, to, wayAt(age / seconds));
    }
}

Routine VMainBankPackageDialog::PassMinimum() {
    co_await Until([this] { return progressImage->fill >= shareOf(_bank, _bank->BankGoldMinNum); });
    co_await ReachMark(pointObjs[0]);
}

Routine VMainBankPackageDialog::ReachMark(Ref<VBankLimitMark> mark) {
    PlaySound("ui_piggy_bank_point");
    mark->SetDone(true);
    co_await Play(mark->object, "Main_bank_point_change");
}

Routine VMainBankPackageDialog::Play(Ref<SceneObject> node, std::string clip) {
    auto isOver = Shared<bool>::Make();
    if (PlayObjectAnimation(node, clip, [isOver] { *isOver = true; })) co_await Until([isOver] { return *isOver; });
}

// ---- its buttons ----

void VMainBankPackageDialog::UpdateButtonBlockRaycast(bool takesInput) {
    _takesInput = takesInput;
    object->GetOrAdd<CanvasGroup>()->interactable = takesInput;
}

void VMainBankPackageDialog::OnClickBuy() {
    const bool isOpen = VPiggyBankHelper::IsPiggyBankActive() && VPiggyBankHelper::GetRunningActivityEntry();
    if (isOpen && _product && VPiggyBankHelper::IsCanBuyIap()) Send(GameEvents::IAP_BuyProduct::Create(_product, ""));
}

void VMainBankPackageDialog::OnClickGo() { VGameStartButton::CloseAndPrepareNextLevel(this); }

void VMainBankPackageDialog::OnClickHelp() {
    PlayAnimation("Main_Bank_Package_disappear_up");
    VUIManager::PushDialog<VMainBankHelpDialog>(VMainBankHelpDialog::Name);
    UpdateButtonBlockRaycast(false);
}

void VMainBankPackageDialog::ComeBack() {
    PlayAnimation("Main_Bank_Package_appear_up", [this] { UpdateButtonBlockRaycast(true); });
}

void VMainBankPackageDialog::OnClose() {
    if (_takesInput) VGameDialogBase::OnClose();
}

// ---- the help ----

void VMainBankHelpDialog::Start() {
    VLocalizeLabel::SetText(titleText, "TID_UI_BANK_HELP_TITLE");
    if (auto bank = VPiggyBankHelper::GetRunningBankEntry())
        VLocalizeLabel::SetText(descText, "TID_CODE_BANK_HELP_DESC", bank->BankGoldMinNum, bank->BankGoldMaxNum);
}

void VMainBankHelpDialog::OnClose() {
    VGameDialogBase::OnClose();
    if (auto bank = VUIManager::FindDialogByName(VMainBankPackageDialog::Name).as<VMainBankPackageDialog>())
        bank->ComeBack();
}
