/*
 * Derives the status of a bundle from its wanted, shipped and downloaded versions. The setters
 * come first, each once at most since a second call throws, and RefreshStatus follows.
 */
#include "game/resources/records/VCheckInfo.h"

#include "game/resources/loading/VBundleCache.h"

void VCheckInfo::set(std::optional<VVersionInfo>& info, const VVersionInfo& version, const char* what) const {
    if (info) throw Error(Format("You must set {0} info of '{1}' only once.", what, AssetBundleName.FullName()));
    info = version;
}
void VCheckInfo::SetVersionInfo(const VVersionInfo& version) { set(TargetVersionInfo, version, "version"); }
void VCheckInfo::SetReadOnlyInfo(const VVersionInfo& version) {
    set(ReadOnlyInfo, version, "readonly");
    Local = version;
}
void VCheckInfo::SetReadWriteInfo(const VVersionInfo& version) {
    set(ReadWriteInfo, version, "read-write");
    Local = version;
}

void VCheckInfo::RefreshStatus() {
    Status = statusOf();
    NeedRemove = Status == VCheckStatus::Disuse && ReadWriteInfo;
    // The cache can hold the wanted version B while the installed record still names A. Local then
    // has to become B, because Apply installs what Local says.
    if (Status == VCheckStatus::StorageInReadWrite) Local = Remote();
    if (Status != VCheckStatus::Disuse)
        Log::Info("VResourceManagerEx RefreshStatus AssetBundleName:{0} hash:{1} status:{2}",
                  AssetBundleName.FullName(), Local.Hash.Text(), NameOf(Status));
}

VCheckStatus VCheckInfo::statusOf() const {
    using enum VCheckStatus;
    if (!TargetVersionInfo) return Disuse;
    const Hash128& wanted = Remote().Hash;
    // The order decides: a shipped copy that fits wins over a cached one.
    if (ReadOnlyInfo && ReadOnlyInfo->Hash == wanted) return StorageInReadOnly;
    if (VBundleCache::IsCached(AssetBundleName, wanted)) return StorageInReadWrite;
    if (ReadOnlyInfo) return NeedUpdateReadOnlyChange;
    // A downloaded version with the wanted hash gets here only if the cache no longer has it, so
    // it is fetched anew.
    return ReadWriteInfo && ReadWriteInfo->Hash != wanted ? NeedUpdateReadWriteChange : NeedUpdateAdd;
}
