// What the player's points, stars and days entitle him to, by the tables and what his record has counted, and whether
// he has had it. What is left when a period goes must have been paid by then, unless the rules let it go.
#pragma once
#include "engine/core/List.h"

class Earned {
public:
    explicit Earned(std::string file) : _file(std::move(file)) {}  // in which later runs of the test go on
    void Look();                        // notes what he has reached and taken; may be called in the frame of a payment
    void TakeAll();                     // sends what the buttons of the dialogs send
    static void SellJuice();            // all that he has the fruit for
    List<std::string> Missing() const;  // refused, or gone without having been paid
    List<std::string> Summary() const;

private:
    std::string _file;
};
