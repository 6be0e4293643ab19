#include "game/activities/streak/VGameReduceConstantDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VGameReduceConstantDialog, "Game_Reduce_Constant_Dialog");

using VMatch3::VElementName;
using Helper = VConstantWinHelper;

// Which way a line points is drawn anew each time.
static VElementName kindOf(VElementName element) {
    return element == VElementName::LINE_V ? VElementName::LINE_H : element;
}

void VGameReduceConstantDialog::InitBoosters(const Cells& cells) {
    const auto highest = Helper::GetConstantWinEntries().back();
    _free = Helper::GetConstantWinLevel(Helper::GetConstantWinCount()) + 1;
    Set<VMatch3::VCoordinate> taken;
    for (int slot = 0; slot < slots.Count(); ++slot) {
        const std::string name = slot < highest->ExtraBoosterCount ? highest->ExtraBooster[slot] : "";
        slots[slot]->SetActive(!name.empty());
        if (name.empty()) continue;
        goBoosters[slot]->sprite = LevelDialogs::BoosterIcon(name);
        ShowWithoutColours(goBoosters[slot], slot >= _free);
        goLocks[slot]->SetActive(slot >= _free);
        if (slot >= _free) continue;
        const VElementName made = kindOf(VMatch3::VEraseDefine::BoosterToElements(name)[0]);
        for (auto& [cell, element] : cells) {
            if (kindOf(element) != made || taken.Has(cell)) continue;
            taken.Add(cell);
            AddBoosterTransform(cell, goBoosters[slot]->object);
            break;
        }
    }
}

void VGameReduceConstantDialog::ShowBoosters() {
    Send(GameEvents::PlaySound::Create("m_reduce_constant_appear"));
    constexpr float between = 0.1f;
    for (int slot = 0; slot < std::min(_free, slots.Count()); ++slot)
        PopUp(goBoosters[slot]->object, between * static_cast<float>(slot));
}
