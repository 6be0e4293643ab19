// The shop: one row of cards. It opens with a few that are chosen for this player, and expands to all.
#pragma once
#include "engine/ui/ScrollRect.h"
#include "game/activities/TurnEvents.h"
#include "game/ui/VGameDialogBase.h"

class VShopItemBase;

class VMainShopDialog : public VGameDialogBase {
public:
    static Ref<VMainShopDialog> Show(const std::string& openedFrom = "iap_shop");  // none when it is open already
    static void ShowFromGemCounter();  // where nothing can be bought: a notice and other ways to gems
    CLICK(OnExpand);
    void OnClose() override;

    std::string slot;
    bool hasPurchaseAction = false;  // a card was tapped to buy: then no offer follows when the shop closes

private:
    ON(GameEvents::ShowNewPeriod, e);
    using Product = Row<VTableIapStore::Entry>;
    void Wake() override { scrollRect->SetEnabled(false); }
    void Start() override;
    void Init();

    void CreateItems();
    Ref<SceneObject> GetPackageTemplate(Product pack) const;
    void AddItem(const Ref<SceneObject>& pattern, Product product);
    void Present(const List<Product>& packs, const List<Product>& gemPacks);
    Ref<VShopItemBase> ViewOf(Product product) const;
    void RefreshCurrentItems();
    void RefreshItemWhenBattlePassEnd();
    Routine DelayCreate();

    void PlayOpenAnim(const Ref<VShopItemBase>& view, float delay);
    void PlayCloseAnims();
    static void AfterClose();

    NODE(SceneObject, gemTemplate, packageTemplate, packageGemTemplate, packageMemberCardTemplate);
    NODE(SceneObject, packageBattlePassTemplate, packageBattlePassPlaneTemplate, expandButton, layoutRoot);
    NODE(ScrollRect, scrollRect);
    NODE(Rect, contentRootParent, contentRoot);
    static constexpr float AnimInterval = 0.1f;
    List<Ref<VShopItemBase>> allItems;
};
