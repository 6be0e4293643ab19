#include "game/tournament/VRankPlace.h"

TYPE_NAME(VRankPlace, "VRankPlace");

void VRankPlace::ShowUnknown() {
    for (const auto& mark : marks) mark->SetActive(mark == marks.back());
    numbers.back()->text = "-";
}

void VRankPlace::Show(int64_t place, int most) {
    const int shown = static_cast<int>(std::min<int64_t>(place, marks.Count())) - 1;
    for (int i = 0; i < marks.Count(); ++i) marks[static_cast<size_t>(i)]->SetActive(i == shown);
    if (shown >= 0)
        numbers[static_cast<size_t>(shown)]->text = place <= most ? std::to_string(place) : std::to_string(most) + "+";
}
