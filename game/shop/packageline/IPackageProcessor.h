// Decides which pack of one family is on offer: the beginner's, those of a line, or the limited ones.
#pragma once
#include "game/ui/VGameDialogBase.h"

NAMED_ENUM(ProcessorTypes, None, Beginner, PackageLine, Limited)

class IPackageProcessor {
public:
    using Product = Row<VTableIapStore::Entry>;
    virtual ~IPackageProcessor() = default;

    virtual ProcessorTypes ProcessorType() const = 0;
    virtual bool IsFinished() = 0;  // it has nothing more to offer; asking may begin an offer that is due
    virtual Ref<VGameDialogBase> OnTryToPopPackage(VPopCondition condition) = 0;
    // Without isManual the player has not asked for it, and it may be too soon. The slots are for analytics.
    virtual Ref<VGameDialogBase> OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                                    bool isManual) = 0;
    virtual void OnIapFinished(Product bought) = 0;
    virtual bool OnUpdate() { return false; }  // each second, until it answers true
    virtual void OnInit(bool forceRefresh) = 0;
    virtual void OnDispose() {}
    virtual std::string OnDump() const { return {}; }
    virtual Product GetCurrentPackage() = 0;
};
