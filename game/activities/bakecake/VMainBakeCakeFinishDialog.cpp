// At the end of a period what is left of its cakes turns into energy. The event's last story leads to it.
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainBakeCakeFinishDialog : public VGameDialogBase {
public:
    void InitForFTE(const std::string& storyId) override;

private:
    NODE(Text, RewardNum);
};

TYPE_NAME(VMainBakeCakeFinishDialog, "Main_Bake_Cake_Finish_Dialog");

void VMainBakeCakeFinishDialog::InitForFTE(const std::string& storyId) {
    VLocalizeLabel::SetPlainText(RewardNum, GameUtils::UnlimitedEnergyDurationToHMS(VBakeCakeHelper::EnergyForCakes()));
    Send(BakeCakeEvents::BakeCakeSettlement::Create(storyId));
}
