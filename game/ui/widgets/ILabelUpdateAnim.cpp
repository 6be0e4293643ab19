/*
 * Brings a counter's new number onto its label, either by a tween that rewrites the text on the
 * way or in one go. Both ways build the text with NumberText and then tell the owner, if there is
 * one.
 */
#include "game/ui/widgets/ILabelUpdateAnim.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/ui/counters/VUserResLabel.h"

std::string ILabelUpdateAnim::NumberText(int64_t number, const std::string& formatString) {
    return formatString.empty() ? GameUtils::ToLocalizedString(number, "F0") : Format(formatString, number);
}

void LabelUpdateAnimCommon::Run(const Ref<VUserResLabel>& owner, const Ref<Text>& label, int64_t from, int64_t to,
                                const std::string& formatString) {
    // Holds copies of the label and the format, as the tween still calls it after Run has
    // returned.
    auto write = [label, formatString](int64_t number) { label->text = NumberText(number, formatString); };
    _action.Kill(true);  // it may have been another counter's
    write(from);
    _action = Tween::Value(label, from, to, duration, write);
    // The owner hears that the run has begun, not that it has ended.
    if (owner) owner->OnRunLabelSyncAnim();
}

void LableUpdateAnimNone::Run(const Ref<VUserResLabel>& owner, const Ref<Text>& label, int64_t, int64_t to,
                              const std::string& formatString) {
    label->text = NumberText(to, formatString);
    if (owner) owner->OnRunLabelSyncAnim();
}
