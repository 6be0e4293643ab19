// How players see each other: picture, frame and name, which is golden with a battle pass. The kit's piece is {Player:
// name}.
#pragma once
#include "game/runtime/VComponentBase.h"

class UIRankItemData;

class VPlayerFace : public VComponentBase {
public:
    struct Player {
        std::string uid, name;
        int picture = -1, frame = -1;  // rows of head_sculpture and head_frame; others show the usual ones
        bool hasBattlePass = false;
        std::string pictureUrl{};  // for a picture that no row has
    };
    void Show(const Player& player);  // this player himself is shown as his own record has him, also when that changes
    void Show(const UIRankItemData& row);

protected:
    PROP(std::string, ownName);  // the text id of what stands in place of the player's own; empty: his name
    NODE(Image, picture);
    OPTIONAL_NODE(Image, frame);
    OPTIONAL_NODE(Text, plainName, goldenName);

private:
    void Wake() override;
    void FollowOneself();
    void ShowPicture(const Player& player);
    void ShowFrame(int id);
    void ShowName(const std::string& name, bool isGolden);

    bool _isOneself = false, _isFollowing = false;
};
