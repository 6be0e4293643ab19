#include "game/ui/VUICommonConfig.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"

void VUICommonConfig::Wake() {
    Json pictures = ParseJson(Resources::Text("club-pictures").value_or(""));
    engine::readKey(pictures, "_clubColorBgs", _clubColorBgs);
    engine::readKey(pictures, "_clubColorIconBgs", _clubColorIconBgs);
    engine::readKey(pictures, "_clubShadows", _clubShadows);
}

std::string VUICommonConfig::GetClubShadow(const std::string& name) const {
    auto found = std::ranges::find(_clubShadows, name, &KeySprite::name);
    return found == _clubShadows.end() ? "" : found->image;
}
