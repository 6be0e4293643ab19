// The journal of purchases that were begun on this device and have not ended. It feeds analytics only: the money is
// protected by the transactions in the save and by the lists of pending orders.
#pragma once
#include "engine/data/Record.h"

struct VIAPGamePayout : PlainRecord<VIAPGamePayout> {
    VIAPGamePayout() = default;  // to be read from the file
    VIAPGamePayout(std::string productId, std::string type, std::string subType, int quantity, std::string slot,
                   float value, float valueBefore);
    std::string ToString() const;

    SAVED(std::string, productId);
    SAVED(std::string, jsonData);
    SAVED(std::string, type);
    SAVED(std::string, subType);
    SAVED(int, quantity) = 0;
    SAVED(std::string, slot);
    SAVED(float, value) = 0;             // the player's gems after the purchase
    SAVED(float, valueBefore) = 0;       // the player's gems before the purchase
    SAVED(std::string, transactionId);   // empty until it is paid
    NOT_SAVED(std::string, velTrackNo);  // for the log
    NOT_SAVED(bool, isFirst) = false;    // begun in this run
};

class VIAPGamePayouts {
public:
    static VIAPGamePayouts Load(const std::string& filePath);  // one that cannot be read is kept aside
    static VIAPGamePayouts FromJSON(const Json& json);
    Json ToJSON() const;
    void Save() const;  // a failure is logged, and stops no purchase
    void Save(std::string filePath);

    // Each change is saved.
    void AddPayout(VIAPGamePayout payout);
    void SetTransIdForCurrentPayout(const std::string& transId, const std::string& productId);
    void CompletePayout(const std::string& transId);
    void CancelPayoutIfExist();

    Shared<VIAPGamePayout> GetPayoutByTransactionId(const std::string& transId) const;
    std::string GetTrackNoByTransactionId(const std::string& transId) const;
    bool GetIsFirstByTransactionId(const std::string& transId) const;
    const ::List<Shared<VIAPGamePayout>>& List() const { return _payouts; }

    std::string FilePath;  // empty: it is not saved

private:
    ::List<Shared<VIAPGamePayout>> _payouts;
    Shared<VIAPGamePayout> _curPayout;  // the one that was added last
};
