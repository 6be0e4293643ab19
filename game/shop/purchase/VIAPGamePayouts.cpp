#include "game/shop/purchase/VIAPGamePayouts.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VFileUtil.h"

static std::string newTrackNumber() { return Format("{0}_{1}", PhoneTime::Now(), Random::Range(1, INT32_MAX)); }

VIAPGamePayout::VIAPGamePayout(std::string productId, std::string type, std::string subType, int quantity,
                               std::string slot, float value, float valueBefore)
    : productId(std::move(productId)),
      type(std::move(type)),
      subType(std::move(subType)),
      quantity(quantity),
      slot(std::move(slot)),
      value(value),
      valueBefore(valueBefore),
      velTrackNo(newTrackNumber()),
      isFirst(true) {}

std::string VIAPGamePayout::ToString() const {
    return Format("IAP >> payout: velTrackNo = {0}, pId = {1}, tId = {2}", velTrackNo, productId, transactionId);
}

// ---- the file ----

static VIAPGamePayouts readPayouts(const std::string& path) {
    const std::string text = VFileUtil::ReadString(path).value_or("");
    Json json;
    if (!TryParseJson(text, json) || !json.is_object()) throw Error("the payouts cannot be read");
    return VIAPGamePayouts::FromJSON(json);
}

VIAPGamePayouts VIAPGamePayouts::Load(const std::string& filePath) {
    VIAPGamePayouts journal;
    if (!Files::IsMissing(filePath)) {
        Log::Info("IAP >> LoadPayouts");
        if (!engine::guard("IAP >> LoadPayouts", [&] { journal = readPayouts(filePath); })) Files::KeepAside(filePath);
    }
    journal.FilePath = filePath;
    return journal;
}

VIAPGamePayouts VIAPGamePayouts::FromJSON(const Json& json) {
    VIAPGamePayouts journal;
    for (int index = 0; json.contains(std::to_string(index)); ++index) {
        auto payout = Shared<VIAPGamePayout>::Make();
        payout->FromJson(json[std::to_string(index)]);
        payout->velTrackNo = newTrackNumber();
        journal._payouts.push_back(payout);
    }
    return journal;
}

Json VIAPGamePayouts::ToJSON() const {
    Json json = Json::object();
    for (const auto& payout : _payouts) Append(json, std::to_string(json.size()), ToJson(*payout));
    return json;
}

void VIAPGamePayouts::Save() const {
    constexpr int indent = 2;
    if (!FilePath.empty() && !Files::Write(FilePath, PrintJson(ToJSON(), indent)))
        Log::Error("IAP >> the payouts could not be written");
}

void VIAPGamePayouts::Save(std::string filePath) {
    FilePath = std::move(filePath);
    Save();
}

// ---- changes ----

void VIAPGamePayouts::AddPayout(VIAPGamePayout payout) {
    _curPayout = Shared<VIAPGamePayout>::Make(std::move(payout));
    _payouts.push_back(_curPayout);
    Save();
}

void VIAPGamePayouts::SetTransIdForCurrentPayout(const std::string& transId, const std::string& productId) {
    if (!_curPayout || _curPayout->productId != productId) return;
    _curPayout->transactionId = transId;
    Save();
}

void VIAPGamePayouts::CompletePayout(const std::string& transId) {
    _payouts.Remove(GetPayoutByTransactionId(transId));
    Save();
}

void VIAPGamePayouts::CancelPayoutIfExist() {
    if (!_curPayout) return;
    _payouts.Remove(_curPayout);
    Save();
}

// ---- questions ----

Shared<VIAPGamePayout> VIAPGamePayouts::GetPayoutByTransactionId(const std::string& transId) const {
    for (const auto& payout : _payouts)
        if (payout->transactionId == transId) return payout;
    return nullptr;
}

std::string VIAPGamePayouts::GetTrackNoByTransactionId(const std::string& transId) const {
    auto payout = GetPayoutByTransactionId(transId);
    return payout ? payout->velTrackNo : "";
}

bool VIAPGamePayouts::GetIsFirstByTransactionId(const std::string& transId) const {
    auto payout = GetPayoutByTransactionId(transId);
    return payout && payout->isFirst;
}
