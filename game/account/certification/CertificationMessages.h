// What is said to the certification service, and what it answers. Requests fill themselves in.
#pragma once
#include "engine/data/Record.h"

namespace VJson {
struct VCertificationCheckRequest : JsonDataBase<VCertificationCheckRequest> {
    VCertificationCheckRequest(std::string name, std::string idNum);
    SAVED(std::string, ai);  // tells the requests apart
    SAVED(std::string, name);
    SAVED(std::string, idNum);
    SAVED(std::string, userId);
};

struct VCertificationQueryRequest : JsonDataBase<VCertificationQueryRequest> {
    VCertificationQueryRequest();
    SAVED(std::string, ai);
};

struct CertCollection : JsonDataBase<CertCollection> {
    SAVED(std::string, di);                 // the device
    SAVED(std::optional<std::string>, pi);  // the player, as the service knows him
};

struct VCertificationLoginOutRequest : JsonDataBase<VCertificationLoginOutRequest> {
    VCertificationLoginOutRequest();
    SAVED(List<CertCollection>, collections);
    SAVED(std::string, ai);
};

struct CertResult : JsonDataBase<CertResult> {
    SAVED(std::optional<int>, status);  // a CertificationState
    SAVED(std::optional<std::string>, pi);
};

struct CertData : JsonDataBase<CertData> {
    CertData();
    SAVED(CertResult, result);
};

struct VCertificationLoginOutResult : JsonDataBase<VCertificationLoginOutResult> {
    SAVED(int, errcode) = 0;
    SAVED(std::string, errmsg);
};

struct VCertificationCheckResult : JsonDataBase<VCertificationCheckResult> {
    VCertificationCheckResult();
    // A reply may leave the status out, and 0 in its place would certify the player.
    bool HasStatus() const { return errcode == 0 && data.result.status; }
    SAVED(int, errcode) = 0;
    SAVED(std::string, errmsg);
    SAVED(CertData, data);
};

struct VCertificationQueryResult : VCertificationCheckResult {};
}  // namespace VJson
