#include "game/brand/VBrandFace.h"

#include "game/brand/members/VBrandHelper.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBrandFace, "VBrandFace");

void VBrandFace::Show(const VJson::VBrandInfo& brand) {
    Show(brand.LogoId(), brand.Name(), brand.extra ? brand.extra->last_period_tour_rank : 0);
}

void VBrandFace::Show(int logoId, const std::string& name, int64_t lastRank) {
    ShowLogo(logoId);
    GameUtils::ShowBrandLogoFrame(frame, VBrandHelper::FrameOf(lastRank));
    if (!clubName) return;
    GameUtils::ReplaceSystemChsFont(clubName);
    VLocalizeLabel::SetPlainText(clubName, PlayersText(name, mostLetters));
}

void VBrandFace::ShowLogo(int logoId) {
    auto row = VBrandHelper::GetBrandLogo(logoId);
    logo->sprite = row ? row->Icon : "";
}
