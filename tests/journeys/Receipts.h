// All that comes into the save, over all runs of a test, by source, period and stage. Whatever pays notes that in the
// same frame in a record of its own, so that a kill keeps both or neither. That note is the receipt: what has none, or
// one that was given before, can be paid twice; and a note without a payment is a reward that was never paid.
// What he pays for is held to the same: he has it in the frame that takes his money.
#pragma once
#include <map>

#include "engine/core/List.h"

class Receipts {
public:
    explicit Receipts(std::string file);  // in which later runs of the test go on
    static List<std::string> Complaints(const std::string& file);
    static std::map<std::string, int> CountBySource(const std::string& file);

    Function<void(const std::string& source)> onPaid;  // called when the save with the payment is written

private:
    struct Payment {
        std::string source, what;
    };
    using Marks = std::map<std::string, std::string>;
    void File(const std::string& save);
    void LookForUnpaid(const std::string& save, bool hasPaid);
    void LookForWhatWasBought(const std::string& save);

    std::string _file, _lastSave;
    List<Payment> _ofThisFrame;
    List<std::string> _boughtInThisFrame;
    bool _hasBonus = false;  // a won level has ended in this frame
    Marks _marks;            // of all rewards that the save calls taken
};
