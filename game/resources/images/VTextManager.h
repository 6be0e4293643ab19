// Texts from the web. One that ships with the game under the same file name is taken instead. Nobody asks for any yet.
#pragma once
#include "game/resources/images/VAssetManagerBase.h"
#include "game/runtime/Singleton.h"

namespace VelSDK {
class VTextManager : public Singleton<VTextManager, VAssetManagerBase> {
public:
    void GetText(const std::string& url, Callback<const std::optional<std::string>&> callback);

private:
    std::string GetAssetDirectory() const override { return "text_manager"; }
    bool IsInMemory(const std::string& url) const override { return _texts.Has(url); }
    bool TakeIntoMemory(const std::string& url, const std::string& content) override;

    Dict<std::string, std::string> _texts;  // by address
};
}  // namespace VelSDK
