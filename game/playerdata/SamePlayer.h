// True as long as the record is played that was played when this was made: a log-out, a sign-in and another phone's
// save put another in its place. Answers to requests are compared by themselves (network/Requests.h). Whatever else
// comes late and changes a record asks this:
//
//   Store::Buy(id, own([this, same = SamePlayer()](bool paid) { if (paid && same) ... }));
#pragma once

class SamePlayer {
public:
    explicit operator bool() const { return _record == _records; }

private:
    friend class VUserDataLogic;
    static inline int _records = 0;  // that have had their turn in this run
    int _record = _records;
};
