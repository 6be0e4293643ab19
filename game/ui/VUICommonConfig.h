// Pictures for clubs' colours and shadows, from content/club-pictures.json. Clubs have a badge instead, so no dialog
// shows them.
#pragma once
#include "game/runtime/Singleton.h"

class VUICommonConfig : public Singleton<VUICommonConfig> {
public:
    struct KeySprite : JsonDataBase<KeySprite> {
        SAVED(std::string, name);
        SAVED(std::string, image);
    };
    std::string GetClubShadow(const std::string& name) const;  // empty when there is none

    List<std::string> _clubColorBgs, _clubColorIconBgs;  // by the club's colour
    List<KeySprite> _clubShadows;

private:
    void Wake() override;
};
