// One moment that is played on in several ways. Each is a run, or several, and what they leave is compared: the save of
// the one who plays at the end, and what he has seen.
#pragma once
#include "engine/data/JsonFwd.h"
#include "tests/game/account/Accounts.h"

class Branches : public Accounts {
protected:
    struct Outcome {
        std::map<std::string, std::string> save;  // each value by its path
        List<std::string> seen = {};
    };
    ~Branches() override;
    void BranchHere();  // each Branch begins in this moment
    Outcome Branch(const Action& runs);

    // For the last run of a Branch: what he sees between Begin and End is compared.
    void Begin();
    void LookAround();  // stays at home for a while, reads what opens by itself, and looks at each offer
    void End() const;   // also keeps the save for the comparison

    static std::map<std::string, std::string> ValuesOf(const Json& save);

    // Counts that are smaller, texts that differ, what is missing, and moments that are still to come for too long.
    static std::string Lacks(const Outcome& is, const Outcome& shouldBe);

    // `butFor` names parts of what may differ between any two runs.
    static List<std::string> Differences(const Outcome& is, const Outcome& shouldBe, const List<std::string>& butFor);

private:
    void Read(double seconds);
    void NoteScreen();
    std::string KeptIn() const { return dataFolder + "-kept"; }
    List<std::string> _seen;
};
