#include "game/account/certification/RealNameForm.h"

#include "engine/core/Text.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/runtime/VGameRuntime.h"

namespace RealNameForm {
const char* Submit(const std::string& name, const std::string& card, const std::string& slot, Callback<bool> isJudged) {
    if (!name.empty() || !card.empty()) Report(slot, "input");
    if (VGameRuntime::IsOffline()) return "TID_UI_REAL_NAME_OFFLINE";
    if (name.empty() || card.empty()) return "TID_UI_INPUT_EMPTY";
    if (Characters(card).size() < CardLength) return "TID_UI_ID_NUM_ERROR";
    auto birthday = VCertificationHelper::CheckCardReturnAge(card);
    if (!birthday || !VCertificationHelper::CheckChineseText(name)) return "TID_UI_NAME_ID_NO_MATCH";
    Send(GameEvents::CertificationChangeRealNameInfo::Create(name, card, birthday->AsWritten(), slot,
                                                             std::move(isJudged)));
    return nullptr;
}

void Report(const std::string& slot, const char* step) { Send(BiEvents::VGB_SendAntiAddiction::Create(slot, step)); }

void ReportEndUnlessCertified(const std::string& slot) {
    if (!VCertificationHelper::CertificationData().Certificated()) Report(slot, "end");
}

bool MayOfferLogin() { return VChannelProcessHelper::IsShowLoginBtn(); }

const char* LoginButtonText() {
    return VCertificationHelper::IsLoggedIn() ? "TID_UI_TIME_OUT_TRANS_LOGIN" : "TID_UI_OPPO_SDK_LOGIN";
}
}  // namespace RealNameForm
