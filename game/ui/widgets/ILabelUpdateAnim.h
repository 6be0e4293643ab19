// How a counter gets from the old balance to the new one. Whoever pays something out chooses:
//
//   Send(GameEvents::UserResSyncAnim::Create<LabelUpdateAnimCommon>(VItemType::COIN, true));
#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"

class VUserResLabel;

class ILabelUpdateAnim {
public:
    virtual ~ILabelUpdateAnim() = default;
    virtual void Run(const Ref<VUserResLabel>& owner, const Ref<Text>& label, int64_t from, int64_t to,
                     const std::string& formatString) = 0;

    // What a counter shows: the number in the place of {0}, and without a format the number alone.
    static std::string NumberText(int64_t number, const std::string& formatString);
};

// Counts up, or down.
class LabelUpdateAnimCommon : public ILabelUpdateAnim {
public:
    void Run(const Ref<VUserResLabel>& owner, const Ref<Text>& label, int64_t from, int64_t to,
             const std::string& formatString) override;
    float duration = 0.2f;

private:
    Tween _action;
};

// Jumps.
class LableUpdateAnimNone : public ILabelUpdateAnim {
public:
    void Run(const Ref<VUserResLabel>& owner, const Ref<Text>& label, int64_t from, int64_t to,
             const std::string& formatString) override;
};
