// What everybody asks about the snack bar: whether it is open, what a level brings, and what can be cooked of it.
#pragma once
#include "game/activities/PeriodOfPlayer.h"
#include "game/activities/snackbar/VSnackBarEventData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/defs/VTableSnackBar.h"

class VSnackBarHelper : public PeriodOfPlayer<VSnackBarHelper> {
public:
    struct RandomResult {  // a material, and how much of it
        int Id = 0, Count = 0;
    };
    using Recipe = VSnackBarEventData::Recipe;
    using Stock = Dict<int, int>;  // by material
    static constexpr const char* ActivityTag = "snack_bar";
    static constexpr const char* HelpPopKey = "snack_help_pop_key";  // Preferences: the help has opened by itself

    static Ptr<VSnackBarEventData> EventData();
    static Row<VTableSnackBar::Entry> SnackBarCfg();
    static bool IsOtaBundleReady() { return VEventHelper::IsOtaDownloadedOrReady(BundleName(), true); }

    // ---- the dishes of the day ----
    static bool IsReachTheTarget();
    static bool IsShopOpen();  // it closes for the day once its target is reached
    static int CookLimit();    // the target: so many dishes
    static int TargetChest();  // the chest that the target pays

    // ---- what a level brings ----
    static bool IsMaterialUnlock() { return _isMaterialUnlock; }  // the pot beside the board is full
    static RandomResult GenerateRecipeMaterial();
    static std::string PictureOf(int materialId);
    static void CollectRecipeMaterial(int id, int count, const std::string& levelUuid);

    // ---- what can be cooked ----
    struct Ingredient {
        int id = 0, units = 0;
    };
    static List<Ingredient> MaterialsOf(Recipe recipe);  // its lines that are filled
    static bool IsMaterialEnough(Recipe recipe) { return IsMaterialEnough(recipe, EventData()->GetMaterialCopy()); }
    static bool IsMaterialEnough(Recipe recipe, const Stock& stock);
    static bool HaveRecipeToCook();
    static bool HaveEnoughMaterialForTarget();  // for all that is missing today

    static bool CheckCanSettlement() { return IsEndStoryDue(); }
    static bool IsShowCloseStory(bool /*isEnterHome*/) { return CheckCanSettlement(); }

private:
    friend class VSnackBarGameNode;  // fills the pot
    static inline PerPlayer<bool> _isMaterialUnlock = false;
    static bool CoversEachRecipe(int times, const Stock& stock);
    static bool CanCook(int dishes, Stock& stock, int firstRecipe);
};
