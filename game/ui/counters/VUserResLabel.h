// A counter shows the balance less what is still flying to it, and runs to each number that follows.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/ui/counters/VUserResourceTarget.h"

class ILabelUpdateAnim;

class VUserResLabel : public VUserResourceTarget {
public:
    void SetInitValue(int64_t value) { _initValue = value; }  // before it starts: the balance until it is told anew
    virtual VItemType GetItemType() const { return VItemType::INVALID; }
    virtual void OnRunLabelSyncAnim() {}  // a label animation begins

protected:
    void Init();  // each counter calls it when it starts
    void Sync(const Ref<Text>& label, int64_t balance, const std::string& formatString = {});
    virtual int64_t AmountOnTheWay() const;
    virtual void OnSyncPause() {}  // something sets off to it
    virtual void OnSyncAnim(const GameEvents::UserResSyncAnim& e);

    std::optional<int64_t> _initValue;

private:
    Shared<ILabelUpdateAnim> _anim;  // for the next change
    std::optional<int64_t> _currentDisplayCount;
};
