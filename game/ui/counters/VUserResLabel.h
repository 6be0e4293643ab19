// A counter that follows a balance. While a reward flies to it, it holds what it shows: UserResSyncPause makes it skip
// the next value, and UserResSyncAnim makes it ask for the balance again and run there.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/ui/counters/VUserResourceTarget.h"

class ILabelUpdateAnim;

class VUserResLabel : public VUserResourceTarget {
public:
    void SetInitValue(int64_t value) { _initValue = value; }  // before it starts: shown in place of the balance
    virtual VItemType GetItemType() const { return VItemType::INVALID; }
    virtual void OnRunLabelSyncAnim() {}  // a label animation begins

protected:
    void Init();                                      // each counter calls it when it starts
    int64_t WithoutWhatFlies(int64_t balance) const;  // for its first number
    void Sync(const Ref<Text>& label, int64_t count, const std::string& formatString = {});
    virtual void OnSyncAnim(const GameEvents::UserResSyncAnim& e);
    virtual void OnSyncPause() { _skipsNextValue = _isHeldBack = true; }

    bool _isHeldBack = false;  // what it shows
    std::optional<int64_t> _initValue;

private:
    static constexpr int64_t NothingShown = -111111111;
    bool _skipsNextValue = false;
    Shared<ILabelUpdateAnim> _anim;  // for the next change
    int64_t _currentDisplayCount = NothingShown;
};
