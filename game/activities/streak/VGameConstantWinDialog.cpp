#include "game/activities/streak/VGameConstantWinDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGameConstantWinDialog, "Game_Constant_Win_Dialog");
TYPE_NAME(VGameConstantWinDialog, "Game_Constant_Win_Reskin_Dialog");
TYPE_NAME(VGameCommon6ConstantDialog, "Game_Common_6_Constant_Win_Dialog");

using Helper = VConstantWinHelper;

int VGameConstantWinDialog::Level() const { return Helper::GetConstantWinLevel(Wins()); }
int VGameConstantWinDialog::Wins() const { return Helper::GetConstantWinCount(); }

void VGameConstantWinDialog::InitBoosters(const Cells& cells) {
    VLocalizeLabel::SetText(wins, "TID_CODE_SHARE_CONSTANT", Wins());
    const int shown = std::min(Level(), balls.Count() - 1);
    for (int i = 0; i < balls.Count(); ++i) balls[i]->SetActive(i == shown);
    _count = FillIcons(boosters, cells);
}

void VGameConstantWinDialog::ShowBoosters() {
    constexpr float seconds = 0.65f, between = 0.06f, far = 210;
    for (int i = 0; i < _count; ++i) {
        boosters[i]->object->SetActive(true);
        Tween::Move(boosters[i], DirectionOf(i, _count) * far, seconds)
            .Ease(Ease::OutBack)
            .Delay(between * static_cast<float>(i));
    }
}

Vector2 VGameConstantWinDialog::DirectionOf(int icon, int count) const {
    constexpr Vector2 up{0, 1}, down{0, -1}, left{-1, 0}, right{1, 0};
    if (count == 2) return icon == 0 ? left : right;
    constexpr Vector2 all[] = {down, right, left, up};
    return all[icon % 4];
}

Vector2 VGameCommon6ConstantDialog::DirectionOf(int icon, int count) const {
    constexpr float wide = 1.5f, pi = std::numbers::pi_v<float>;
    const float along = (static_cast<float>(icon) + 0.5f) / static_cast<float>(count) * pi;
    return Vector2{-std::cos(along), std::sin(along)} * wide;
}
