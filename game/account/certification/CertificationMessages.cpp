#include "game/account/certification/CertificationMessages.h"

#include "engine/data/Codec.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/playerdata/VUserData.h"

namespace VJson {
VCertificationCheckRequest::VCertificationCheckRequest(std::string name, std::string idNum)
    : ai(VCertificationHelper::GetAIString()),
      name(std::move(name)),
      idNum(std::move(idNum)),
      userId(VUserData::Current()->GetUserId()) {}

VCertificationQueryRequest::VCertificationQueryRequest() : ai(VCertificationHelper::GetAIString()) {}

VCertificationLoginOutRequest::VCertificationLoginOutRequest() : ai(VCertificationHelper::GetAIString()) {
    CertCollection& player = collections.emplace_back();
    player.di = VUserData::GetClientId();
    player.pi = VCertificationHelper::CertificationData().Pi();
}

CertData::CertData() = default;
VCertificationCheckResult::VCertificationCheckResult() = default;
}  // namespace VJson
