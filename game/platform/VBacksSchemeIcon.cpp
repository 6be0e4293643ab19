#include "game/platform/VBacksSchemeIcon.h"

#include "game/account/VChannelInfo.h"
#include "game/platform/PayCN.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBacksSchemeIcon, "VBacksSchemeIcon");

// The publisher's other apps, by a part of their schemes.
static constexpr std::pair<const char*, const char*> _knownScheme[] = {{"sistervideo", "TID_UI_BACK_TO_VIDEO"},
                                                                       {"sisternews", "TID_UI_BACK_TO_NEWS"},
                                                                       {"sisterbooks", "TID_UI_BACK_TO_BOOKS"},
                                                                       {"sistermusic", "TID_UI_BACK_TO_MUSIC"},
                                                                       {"sistergames", "TID_UI_BACK_TO_GAMES"}};

void VBacksSchemeIcon::Start() {
    Listen(VelSDK::PayCN::OnGameServiceCallBack,
           [this](VPayResult code, const std::string& data) { OnGameServiceCallBack(code, data); });
    Listen<SDKManagerEvents::UpdateBackScheme>([this](auto&) {
        Log::Info("VBacksSchemeIcon SDKManagerEvents.UpdateBackScheme");
        UpdateUi();
    });
    UpdateUi();
}

void VBacksSchemeIcon::UpdateUi() {
    if (gone()) return Log::Error("VBacksSchemeIcon is null");
    bool mayLeadBack = VChannelInfo::IsOurOwn();
    std::string text = mayLeadBack ? GetBackText() : "";
    object->SetActive(!text.empty());
    if (!text.empty()) VLocalizeLabel::SetText(descText, text);
}

std::string VBacksSchemeIcon::GetBackText() {
    std::string scheme = VPlatformUtils::Instance().GetBackScheme();
    if (scheme.empty()) return {};
    Log::Info("VBacksSchemeIcon backScheme:{0}", scheme);
    for (auto [part, text] : _knownScheme)
        if (scheme.find(part) != scheme.npos) return text;
    return TID_BACK_COMMON;
}

void VBacksSchemeIcon::OnGameServiceCallBack(VPayResult code, const std::string& data) {
    bool isNotice = code == VPayResult::GAME_SERVICE_COMMON;  // other answers may hold the player's token
    Log::Info("VBacksSchemeIcon OnGameServiceCallBack code:{0} data:{1}", code, isNotice ? data : "");
    if (!isNotice || !GameUtils::JsonStrToDictionary(data).Has("backScheme")) return;
    Log::Info("VBacksSchemeIcon OnGameServiceCallBack backScheme");
    UpdateUi();
}

void VBacksSchemeIcon::OnClickBack() {
    VPlatformUtils::Instance().BackToJumpApp();
    UpdateUi();
}
