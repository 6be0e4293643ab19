#include "game/shell/settings/VCommunityDialog.h"

#include "engine/scene/Application.h"
#include "game/runtime/VGameConfig.h"
#include "game/ui/text/VLocalizeLabel.h"

namespace DebugEvents::community {
TYPE_NAME(VCommunityDialog, "Main_Community_Dialog");

void VCommunityItem::Init(const std::string& key, ECommunityType type, Callback<ECommunityType> clickCallBack) {
    VLocalizeLabel::SetText(textDesc, key);
    Listen(btnGo->onClick, [type, clickCallBack] { clickCallBack(type); });
}

void VCommunityDialog::Start() {
    VLocalizeLabel::SetText(textTitle, "TID_UI_COMMUNITY");
    if (items.Count() != 3) return Log::Error("VCommunityItem count is error");
    auto go = [](ECommunityType type) { onClickGo(type); };
    items[0]->Init("TID_UI_COMMUNITY_FB_DESC", ECommunityType::Facebook, go);
    items[1]->Init("TID_UI_COMMUNITY_TWITTER_DESC", ECommunityType::Twitter, go);
    items[2]->Init("TID_UI_COMMUNITY_INS_DESC", ECommunityType::Instagra, go);
}

void VCommunityDialog::onClickGo(ECommunityType type) {
    Log::Info("onClickGo {0}", NameOf(type));
    switch (type) {
        case ECommunityType::Facebook: return Application::openUrl(VGameConfig::FackBook_Url);
        case ECommunityType::Twitter: return Application::openUrl(VGameConfig::Twitter_Url);
        case ECommunityType::Instagra: return Application::openUrl(VGameConfig::Instagra_Url);
    }
}
}  // namespace DebugEvents::community
