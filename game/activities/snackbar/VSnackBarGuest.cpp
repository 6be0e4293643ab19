// What levels bring for the snack bar: a material, whose pot beside the board fills with each move.
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/resources/VResourceManagerEx.h"

using namespace VMatch3;
using Helper = VSnackBarHelper;

class VSnackBarGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (Helper::IsShopOpen()) settings.Note(Helper::GenerateRecipeMaterial());
    }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const auto drop = play.Noted<Helper::RandomResult>();
        if (!drop || !Helper::IsShopOpen() || !Helper::IsMaterialUnlock()) return {};
        return LevelStake{.count = drop->Count,
                          .icon = VResourceManagerEx::LoadImageOrRaw(Helper::PictureOf(drop->Id))};
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        const auto drop = runtime->Noted<Helper::RandomResult>();
        if (drop && Helper::IsShopOpen()) Helper::CollectRecipeMaterial(drop->Id, drop->Count, runtime->UUID);
    }

    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData> runtime) override {
        if (step == VEraseStep::GameStart || !runtime->Noted<Helper::RandomResult>()) return nullptr;
        if (step == VEraseStep::InGame)
            return VEraseStepHelper::LoadBeside(dialog, Helper::GetResPath("Widgets/SnackBarGameNode"));
        return Helper::IsShopOpen() ? VEraseStepHelper::LoadBeside(dialog, Helper::GetResPath("Widgets/SnackBarNode"))
                                    : nullptr;
    }
};

static const LevelGuest<VSnackBarGuest> guest(40);
