// A line is a chain of timed packs, in which the next depends on whether the last was bought. Each row of
// beginner_pack_line is a state; the state 0 is the end.
#pragma once
#include "game/runtime/StateMachine.h"
#include "game/shop/ShopTypes.h"
#include "game/tables/defs/VTableBeginnerPackLine.h"

class PackageLineState : public StateBase<int> {
public:
    using Product = Row<VTableIapStore::Entry>;
    explicit PackageLineState(Row<VTableBeginnerPackLine::Entry> config = nullptr);

    bool IsEndState() const { return !Config; }
    bool IsProductActive() const;
    bool IsProductUnlocked() const;
    void Report(const char* slot) const;

    void OnStateEnter(const std::any& args) override;
    void OnStateUpdate() override;
    void OnStateExit() override;
    std::string ToString() const override;

    const Row<VTableBeginnerPackLine::Entry> Config;
    Product IapEntry;

private:
    void RefreshProduct();
    void TriggerProduct();
    void ExitState(PackageLineAction action);
    int GetProductLeftTime() const;
    bool IsInPackageCD() const;

    bool IsExit = false;  // it has asked to be left
};

class PackageLineStateManager : public StateMachine<int, PackageLineAction> {
public:
    static PackageLineStateManager& Instance();  // of the rows as they were at its first use
    Ptr<PackageLineState> CurrentPackageLine() const { return static_cast<PackageLineState*>(CurrentState.get()); }
    Ptr<PackageLineState> PrevPackageLine() const { return static_cast<PackageLineState*>(PrevState.get()); }
    bool IsPackageLineEnded() const;

private:
    PackageLineStateManager();
};
