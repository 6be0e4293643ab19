// What the beginner's pack and the limited packs share: one is triggered, runs its time, and begins a cool-down.
#pragma once
#include "game/shop/packageline/IPackageProcessor.h"

class VUserIAPData;

class TimedPackProcessor : public IPackageProcessor {
public:
    void OnIapFinished(Product bought) override;
    bool TryTriggerPackage(int id);
    Product FindValidPackage() const;

protected:
    explicit TimedPackProcessor(const std::string& name) : _tag("[PackageLineLogic][" + name + "] ") {}
    virtual bool IsMine(Product product) const = 0;
    static VUserIAPData& Purchases();
    static void ReportFirstShowing(Product pack, bool isManual);
    void Note(const std::string& step) const { Log::Info(_tag + step); }

private:
    std::string _tag;
};
