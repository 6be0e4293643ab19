/*
 * Takes the mean in a first pass and the variance around it in a second; an empty list gives 0 for
 * both.
 */
#include "game/editor/IAIAnalysis.h"

namespace VMatch3Editor {
Spread Spread::Of(const List<float>& values) {
    const auto count = static_cast<float>(values.size());
    Spread spread;
    for (float value : values) spread.mean += value / count;
    for (float value : values) spread.variance += (value - spread.mean) * (value - spread.mean) / count;
    return spread;
}
}  // namespace VMatch3Editor
