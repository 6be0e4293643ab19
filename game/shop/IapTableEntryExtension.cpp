#include "game/shop/IapTableEntryExtension.h"

#include "game/platform/VPlatformUtils.h"

std::string IapTableEntryExtension::GetPlatformIdentifier(Row<VTableIapStore::Entry> entry) {
    bool isApple = VPlatformUtils::Instance().GetPlatform() == "iOS";
    return isApple ? entry->ProductIdentifierIos : entry->ProductIdentifierAndroid;
}

Row<VTableIapStore::Entry> IapTableEntryExtension::GetIapEntryByIdentifier(const std::string& identifier) {
    for (auto entry : VTableManager::GetIapStore().entries)
        if (entry->ProductIdentifierIos == identifier || entry->ProductIdentifierAndroid == identifier) return entry;
    return nullptr;
}

int IapTableEntryExtension::GetIapIdByIdentifier(const std::string& identifier) {
    auto entry = GetIapEntryByIdentifier(identifier);
    return entry ? entry->Id : 0;
}

void IapTableEntryExtension::ForAllBoosters(Row<VTableIapStore::Entry> entry,
                                            const Function<void(std::string, int)>& callback) {
    callback("unlimited_energy", entry->UnlimitedEnergy);
    callback("pre_double_bomb", entry->PreDoubleBomb);
    callback("pre_line_erase", entry->PreLineErase);
    callback("pre_color_erase", entry->PreColorErase);
    callback("in_one_erase", entry->InOneErase);
    callback("in_line_erase", entry->InLineErase);
    callback("in_bomb_set", entry->InBombSet);
    callback("in_shuffle", entry->InShuffle);
    callback("fill_energy", entry->FillEnergy);
}
