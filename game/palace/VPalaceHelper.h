// What others ask about the palace. NOT THERE YET: there is none, unless a test says so.
#pragma once
#include <string>

class VPalaceHelper {
public:
    static inline std::string bundle, collectionBundle;
    static std::string CurrentPlaceBundleName() { return bundle; }
    static std::string CollectionBundleName() { return collectionBundle; }
    static bool IsCollectionResourceDownloadedOrReady(bool /*checkReady*/, int /*palaceId*/) { return true; }
};
