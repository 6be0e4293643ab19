#include "game/shop/VMainShopDialog.h"

#include "engine/scene/Application.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/ProductFace.h"
#include "game/shop/VMainSpecialNoShopDialog.h"
#include "game/shop/ui/ShopSelection.h"
#include "game/shop/ui/VShopGemItem.h"
#include "game/shop/ui/VShopShowItems.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainShopDialog, "Main_Shop_Dialog");

Ref<VMainShopDialog> VMainShopDialog::Show(const std::string& openedFrom) {
    auto shop = VUIManager::PushDialogIfNotExist<VMainShopDialog>("Main_Shop_Dialog");
    if (shop) shop->slot = openedFrom;
    return shop;
}

void VMainShopDialog::ShowFromGemCounter() {
    if (!VGameRuntime::IsIAPEnabled()) return VMainSpecialNoShopDialog::ShowDialogFromMain();
    if (Show()) Send(BiEvents::VGB_SendBeginnerBi::Create("iap_shop"));
}

void VMainShopDialog::Start() {
    Init();
    Listen<GameEvents::IAP_PurchaseSuccessFinal>([this](auto&) { OnClose(); });
    Send<GameEvents::IAP_OpenMainShop>();
    Listen<GameEvents::BattlePassEnd>([this](auto&) { RefreshItemWhenBattlePassEnd(); });
}

void VMainShopDialog::Init() {
    Listen<GameEvents::FestivalStart>([this](auto&) { RefreshCurrentItems(); });
    Listen<GameEvents::FestivalEnd>([this](auto&) { RefreshCurrentItems(); });
    CreateItems();
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::gem));
}

// ---- the cards ----

void VMainShopDialog::CreateItems() {
    allItems.clear();
    const auto packs = ShopSelection::Packs();
    for (Product pack : packs) AddItem(GetPackageTemplate(pack), pack);

    const auto gemPacks = ShopSelection::GemPacks();
    const auto topGemPacks = ShopSelection::TopGemPacks(gemPacks);
    for (Product pack : topGemPacks) AddItem(gemTemplate, pack);
    for (Product pack : gemPacks)
        if (!topGemPacks.Contains(pack)) AddItem(gemTemplate, pack);
    RefreshCurrentItems();
    Present(ShopSelection::RecommendedPacks(packs), topGemPacks);
}

Ref<SceneObject> VMainShopDialog::GetPackageTemplate(Product pack) const {
    if (pack->Type == VGameTableTools::IAP_TYPE_MEMBER_CARD) return packageMemberCardTemplate;
    if (VGameTableTools::IsPackWithItems(pack)) return packageTemplate;
    if (pack->Type != VGameTableTools::IAP_TYPE_BATTLE_PASS) return packageGemTemplate;
    auto pass = VBattlePassHelper::GetBattlePassEntry();
    bool isThemed = pass && VBattlePassHelper::GetBattlePassType(pass->Id) != VBattlePassType::kecheng;
    return isThemed ? packageBattlePassPlaneTemplate : packageBattlePassTemplate;
}

void VMainShopDialog::AddItem(const Ref<SceneObject>& pattern, Product product) {
    auto view = Clone(pattern, pattern->Parent())->Get<VShopItemBase>();
    view->object->SetActive(false);
    view->Init(product, this, slot);
    allItems.push_back(view);
}

Ref<VShopItemBase> VMainShopDialog::ViewOf(Product product) const {
    return *std::ranges::find(allItems, product, [](auto& view) { return view->entry; });
}

static void startRecommending(Row<VTableIapStore::Entry> pack) {
    const char* until = ShopSelection::MemberCardRecommendedUntil;
    if (pack->Type != VGameTableTools::IAP_TYPE_MEMBER_CARD || Preferences.Has(until) || VGameRuntime::IOSAudit) return;
    Preferences.SetInt(until, (PhoneTime::Now() + VGameRuntime::GameConfig()->MemberCardRecommendMaxTime).Number());
}

// The packs come one by one, the gems in pairs; the row is centred as it will be when all are there.
void VMainShopDialog::Present(const List<Product>& packs, const List<Product>& gemPacks) {
    auto show = [this](Product product, int step) {
        ViewOf(product)->object->SetActive(true);
        PlayOpenAnim(ViewOf(product), static_cast<float>(step) * AnimInterval);
    };
    for (int i = 0; i < packs.Count(); ++i) {
        startRecommending(packs[i]);
        show(packs[i], i);
    }
    for (int i = 0; i < gemPacks.Count(); ++i) show(gemPacks[i], packs.Count() + i / 2);
    LayoutGroup::Settle(*layoutRoot);
    contentRoot->object->position = {(contentRootParent->Size().x - contentRoot->Size().x) / 2, 0, 0};
    for (const auto& view : allItems) view->object->SetActive(false);
}

void VMainShopDialog::OnExpand() {
    scrollRect->SetEnabled(true);
    std::ranges::stable_sort(
        allItems, {}, [order = VShopShowItems::OrderOfThisPlayer()](auto& view) { return (*view->entry).*order; });
    for (int i = 0; i < allItems.Count(); ++i) {
        allItems[i]->object->SetActive(false);
        allItems[i]->object->SetSiblingIndex(i);
        PlayOpenAnim(allItems[i], static_cast<float>(i) * AnimInterval);
    }
    contentRoot->object->position = {};
    expandButton->SetActive(false);
}

void VMainShopDialog::RefreshCurrentItems() {
    for (const auto& view : allItems)
        if (auto gems = view.as<VShopGemItem>()) gems->InitFestivalUI(ProductFace::RunningFestival());
}

void VMainShopDialog::On(GameEvents::ShowNewPeriod& e) {
    if (e.activityTag == VBattlePassHelper::ActivityTag) RefreshItemWhenBattlePassEnd();
}

void VMainShopDialog::RefreshItemWhenBattlePassEnd() {
    PlayCloseAnims();
    StartRoutine(DelayCreate());
}

Routine VMainShopDialog::DelayCreate() {
    co_await Seconds(0.5);
    for (const auto& view : std::exchange(allItems, {})) Destroy(view->object);
    co_await Seconds(0.1);
    if (!allItems.empty()) co_return;  // the pass has ended and the next one begun: both ask for new cards
    CreateItems();
    if (!expandButton->ActiveItself()) OnExpand();  // the player had expanded the shop
}

void VMainShopDialog::PlayOpenAnim(const Ref<VShopItemBase>& view, float delay) {
    Delay(delay, [this, view] {
        if (!view) return;
        view->object->SetActive(true);
        PlayObjectAnimation(view->object, "form_alpha_open");
    });
}

void VMainShopDialog::PlayCloseAnims() {
    Delay(AnimInterval, [this] {
        for (const auto& view : allItems)
            if (view->object->ActiveItself()) PlayObjectAnimation(view->object, "form_alpha_close");
    });
}

// ---- closing ----

void VMainShopDialog::OnClose() {
    if (!VUIManager::IsDialogShow(this) || isClosing) return;
    PlayCloseAnims();
    VUIManager::PopDialog(this, hasPurchaseAction ? Callback<>() : Callback<>(AfterClose));
}

void VMainShopDialog::AfterClose() {
    if (Ask<GameEvents::VGA_CheckRvAvailability>(VRvType::gem) && Application::hasNetwork &&
        Ask<GameEvents::CheckPushGemRvAvailable>()) {
        VRvExtra extra;
        extra.fromClickIcon = false;
        return Send(GameEvents::VGA_TryShowRv::Create(VRvType::gem, extra));
    }
    Send(GameEvents::BeginnerPackageTryRecommmend::Create("close_shop", [](Ref<VGameDialogBase>) {}));
}
