// How each kind of element behaves on screen: content/Match3/ElementConfig.json, through VEraseConfig::elementConfig.
#pragma once
#include "engine/data/Record.h"
#include "game/match3/model/BoardEnumsFwd.h"

namespace VMatch3 {
struct VElementCfgItem : PlainRecord<VElementCfgItem> {
    SAVED(std::string, eleName);
    SAVED(std::string, tap_anim);
    SAVED(std::string, tap_fx);
    SAVED(float, erase_delay) = 0;  // seconds from effect and sound to the clip
    SAVED(std::string, erase_anim);
    SAVED(bool, erase_fade) = true;
    SAVED(std::string, erase_fx);
    SAVED(std::string, erase_sound);
    SAVED(bool, anim_pass) = false;                   // what lies under it plays its clips too
    SAVED_AS("template", std::string, viewTemplate);  // in place of the one that m3_element names

    VElementCfgItem Copy() const { return *this; }
};

class VElementConfig : public PlainRecord<VElementConfig> {
public:
    VElementConfig();
    SAVED(List<VElementCfgItem>, elementConfigs);

    void Sync();  // after the entries have changed
    const VElementCfgItem& GetConfig(VElementName name) const;

private:
    NOT_SAVED(VElementCfgItem, _empty);
    NOT_SAVED(Dict<VElementName, size_t>, _mapCfg);
};
}  // namespace VMatch3
