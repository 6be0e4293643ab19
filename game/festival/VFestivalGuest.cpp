// The currency that falls in levels, of a festival or of the house that returns: what giving up would lose of it, and
// by how much hard levels and a festival's overtime pay more.
#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/tables/VGameTableTools.h"

using namespace VMatch3;

class LevelCurrencyGuest : public IEraseStepCompHandler {
    bool IsEnable(VGameMode) const override { return true; }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const bool isAtStake = play.hasFestivalActivity() && play.festivalCurrencyCount > 0 &&
                               play.extraMapData->festivalType == ActivityTag();
        if (!isAtStake) return {};
        auto currency = VTableManager::GetItemByID(play.extraMapData->currencyId);
        return LevelStake{.count = play.festivalCurrencyCount, .icon = currency ? currency->Icon : ""};
    }
};

class VFestivalGuest : public LevelCurrencyGuest {
    std::string ActivityTag() const override { return "festival"; }

    std::optional<LevelExtra> PaysMore(VGameMode, int grade) const override {
        if (VFestivalHelper::IsCurrencyEnough(VFestivalHelper::CurrentRunningFestival())) return {};
        int percent = M3LevelTableEntryExtension::ExtraOf(grade).festivalPercent;
        auto festival = VGameTableTools::GetFestivalByFestivalId(VFestivalHelper::FestivalM3RelatedId());
        if (VFestivalHelper::IsDuringFestivalOvertime()) {
            auto latest = VGameTableTools::GetFestivalByFestivalId(VFestivalHelper::LatestFestival());
            percent = std::max(percent, latest ? latest->OvertimeCurrencyMultiple * 100 - 100 : 0);
        } else if (percent == 0 || !festival) {
            return {};
        }
        auto currency = festival ? VTableManager::GetItemByID(festival->CurrencyId) : nullptr;
        return LevelExtra{currency ? currency->Icon : "", LevelDialogs::Times(percent / 100 + 1)};
    }
};

class VHouseReturnGuest : public LevelCurrencyGuest {
    std::string ActivityTag() const override { return VHouseReturnHelper::ActivityTag; }
};

static const LevelGuest<VFestivalGuest> festivalGuest(15);
static const LevelGuest<VHouseReturnGuest> houseReturnGuest(16);
