// Who a player is, and when he plays, at the certification service.
#include "game/account/certification/CertificationMessages.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/VGameConfig.h"

using namespace Requests;
using namespace VJson;

void VGameNetwork::CertCheck(const VCertificationCheckRequest& request,
                             Callback<bool, VCertificationCheckResult> callback) {
    Ask(VGameConfig::CertificationServer + "/idcard/authentication/check", ToJson(request), Style::Record, callback);
}

void VGameNetwork::CertQuery(const VCertificationQueryRequest& request,
                             Callback<bool, VCertificationQueryResult> callback) {
    Ask(VGameConfig::CertificationServer + "/idcard/authentication/query", ToJson(request), Style::Record, callback);
}

void VGameNetwork::CertLoginOut(const VCertificationLoginOutRequest& request,
                                Callback<bool, VCertificationLoginOutResult> callback) {
    Ask(VGameConfig::CertificationServer + "/behavior/collection/loginout", ToJson(request), Style::Record, callback);
}
