// A player who touches only what he sees: he follows the hand, reads stories, and closes what he does not understand.
#pragma once
#include "tests/RealGame.h"

namespace VMatch3 {
class VBotAI;
}

class Newcomer {
public:
    bool skipsStories = false;
    bool wantsHome = false;  // he closes what would lead into a level
    Action movesAPiece;      // on a board that waits for him
    Action whenAtHome;       // nothing is asked of him there
    Action whenInThePalace;  // on its map and in its rooms; he leaves at once when this is empty

    void DoWhatTheScreenAsks();

    static bool IsLed();  // by a lesson or a story
    static void FollowTheHand();
    void ReadThePage() const;
    void CloseWhatIsInFront();                                                         // by the button that leads on
    static bool TapButton(const Ref<SceneObject>& below, const std::string& handler);  // false when there is none
    static bool BuyFurniture();                                         // of the room in view; false when he can't
    static void MoveAsTheBotWould(VMatch3::VBotAI& bot, int strength);  // 1 to 5

private:
    static void LookAround(const Action& thenDo);

    Ref<VGameDialogBase> _refusedBy;
};
