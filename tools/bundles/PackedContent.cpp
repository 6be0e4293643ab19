#include "tools/bundles/PackedContent.h"

#include "engine/io/Files.h"
#include "engine/io/Resources.h"

PackedContent::PackedContent(int version, const std::string& olderList) {
    if (!_list.Init(olderList)) throw Error("the older list of the content is damaged");
    _list.Version = static_cast<uint32_t>(version);
}

static std::string keyOf(const std::string& path) {
    return "assets/resources/" + Lower(path.substr(0, path.rfind('.')));
}

void PackedContent::Add(const std::string& bundle, std::vector<ZipFile::Entry> files,
                        std::vector<ZipFile::Entry> alsoInTheApp) {
    const VAssetBundleName name(bundle);
    _list.RemoveAssetForResourceName(name);
    for (const ZipFile::Entry& file : files) _list.SetAsset(keyOf(file.name), name);
    std::ranges::move(alsoInTheApp, std::back_inserter(files));
    std::string archive = ZipFile::Pack(std::move(files));
    _list.SetBundle(Shared<VAssetBundleInfo>::Make(name, VLoadType::LoadFromCache, std::ssize(archive),
                                                   Hash128::Of(archive), false, static_cast<int>(_list.Version)));
    _bundles[bundle] = std::move(archive);
}

Dict<std::string, std::string> PackedContent::Files() const {
    Dict<std::string, std::string> files = _bundles;
    files["list"] = _list.Bytes();
    return files;
}

std::vector<ZipFile::Entry> FilesBelow(const std::string& folder) {
    std::vector<ZipFile::Entry> files;
    for (const std::string& path : Resources::Below(folder))
        files.push_back({path, Files::Read(Resources::Folder() + "/" + path).value()});
    return files;
}
