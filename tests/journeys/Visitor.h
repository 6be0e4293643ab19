// Somebody who wants to see everything: he opens what the home screen offers, touches each button that he finds behind
// it once, wins the levels that it leads to, and comes home again.
#pragma once
#include "engine/core/List.h"
#include "tests/Touchable.h"
#include "tests/journeys/Newcomer.h"

class Visitor {
public:
    Visitor();
    static List<std::string> Offers();  // the buttons of events and offers, also those that are folded away
    static List<std::string> Tiles();   // all others that he sees at home, by what they call
    void TryOut(const std::string& offer);
    void Open(const std::string& offer);  // only this, until something can be touched
    void Explore();                       // touches what is behind it
    void ComeHome();
    void TouchAgain() { _known.Remove(_lastTouch); }  // what he has touched last, as it was worth it
    int curiosity = 25;                               // so much he touches behind each offer
    bool isHasty = false;                             // behind it he touches with two fingers, and then once more
    Action answersQuestions = [] {};                  // that no key closes, as the one about two saves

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

    Newcomer _manners;        // for stories, tutorials, and what has nothing new
    Set<std::string> _known;  // what he has touched
    std::string _lastTouch;
    List<std::string> _diary;
};
