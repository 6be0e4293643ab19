#include "game/activities/streak/VGameReduceConstantDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VGameReduceConstantDialog, "Game_Reduce_Constant_Dialog");

using VMatch3::VElementName;
using Helper = VConstantWinHelper;

// Which way a line booster clears is drawn anew for each board, so both ways are one kind here.
static VElementName kindOf(VElementName element) {
    return element == VElementName::LINE_V ? VElementName::LINE_H : element;
}

static std::optional<VMatch3::VCoordinate> takeCell(VGameConstantWinBaseDialog::Cells& cells, VElementName made) {
    for (auto& [cell, element] : cells)
        if (kindOf(element) == made) {
            const VMatch3::VCoordinate taken = cell;
            cells.Remove(taken);
            return taken;
        }
    return std::nullopt;
}

void VGameReduceConstantDialog::InitBoosters(const Cells& cells) {
    constexpr double toBeSeen = 2;
    const auto highest = Helper::GetConstantWinEntries().back();
    _free = Helper::GetConstantWinLevel() + 1;
    Cells rest = cells;
    for (int slot = 0; slot < slots.Count(); ++slot) {
        const std::string name = slot < highest->ExtraBoosterCount ? highest->ExtraBooster[slot] : "";
        slots[slot]->SetActive(!name.empty());
        if (name.empty()) continue;
        goBoosters[slot]->sprite = LevelDialogs::BoosterIcon(name);
        ShowWithoutColours(goBoosters[slot], slot >= _free);
        goLocks[slot]->SetActive(slot >= _free);
        if (slot >= _free) continue;
        const VElementName made = kindOf(VMatch3::VEraseDefine::BoosterToElements(name)[0]);
        if (auto cell = takeCell(rest, made))
            AddBoosterTransform(*cell, goBoosters[slot]->object);
        else  // the board had no room for it
            Delay(toBeSeen, [icon = goBoosters[slot]] { Tween::Alpha(icon->object, 0, 0.3f); });
    }
}

void VGameReduceConstantDialog::ShowBoosters() {
    Send(GameEvents::PlaySound::Create("m_reduce_constant_appear"));
    constexpr float between = 0.1f;
    for (int slot = 0; slot < std::min(_free, slots.Count()); ++slot)
        PopUp(goBoosters[slot]->object, between * static_cast<float>(slot));
}
