// Somebody who wants to see everything: he opens what the home screen offers, touches each button that he finds behind
// it once, wins the levels that it leads to, and comes home again.
#pragma once
#include "engine/core/List.h"
#include "tests/Touchable.h"
#include "tests/journeys/Newcomer.h"

class Visitor {
public:
    Visitor();
    static List<std::string> Offers();      // the buttons of events and offers, also those that are folded away
    static List<std::string> Tiles();       // all others that he sees at home, by what they call
    void TryOut(const std::string& offer);  // opens an offer, explores what is behind it, and comes home
    void Open(const std::string& offer);    // opens an offer or a tile, and waits until something can be touched there
    void Explore();                         // touches what is new to him, until he is at home again
    void ComeHome();
    void TouchAgain() { _known.Remove(_lastTouch); }  // his last touch was worth it: he forgets that he knows it
    int curiosity = 25;                               // the most touches of one Explore
    bool isHasty = false;             // what is new to him he touches with two fingers at once, and then once more
    Action answersQuestions = [] {};  // for dialogs that the back key does not close, as the one about two saves

private:
    static bool IsAtHome();
    static void WinLevel();
    static bool IsShowUnderWay();
    bool TouchSomethingNew();
    std::optional<Touchable> LookFor(const std::string& offer);
    void Touch(const Touchable& one, bool hastily = false);
    void GoOn();
    void CloseWhatIsOpen();
    void Complain(const std::string& about) const;

    Newcomer _manners;        // what he does in stories and tutorials, and where nothing is new
    Set<std::string> _known;  // buttons that he has touched
    std::string _lastTouch;
    List<std::string> _diary;
};
