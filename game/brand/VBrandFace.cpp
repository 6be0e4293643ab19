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

static std::string shortened(const std::string& name, int most) {
    const std::u32string letters = Characters(name);
    return most == 0 || std::ssize(letters) <= most ? name : Utf8(letters.substr(0, static_cast<size_t>(most))) + "...";
}

void VBrandFace::Show(int logoId, const std::string& name, int64_t lastRank) {
    ShowLogo(logoId);
    const bool hasWon = lastRank == 1;
    GameUtils::ShowBrandLogoFrame(frame,
                                  hasWon ? VBrandHelper::TourRankBrandLogoFrame : VBrandHelper::DefaultBrandLogoFrame);
    if (!clubName) return;
    GameUtils::ReplaceSystemChsFont(clubName);
    VLocalizeLabel::SetPlainText(clubName, PlayersText(shortened(name, mostLetters)));
}

void VBrandFace::ShowLogo(int logoId) {
    auto row = VBrandHelper::GetBrandLogo(logoId);
    logo->sprite = row ? row->Icon : "";
}
