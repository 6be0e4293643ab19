// The energy that members of the player's club ask each other for, as far as this run knows it.
#pragma once
#include "game/brand/BrandMessages.h"

class BrandSupports {
public:
    using Support = Shared<VJson::VBrandCreateSupportStatus>;
    static int RequestCD();                         // seconds until the player may ask again
    static Support AddSupportInfo(Support status);  // answers the member's older request, if it replaces one
    static void AddSupportInfos(const List<VJson::VBrandCreateSupportStatus>& list);
    static Support GetSupportInfo(int64_t supportId);
    static Support GetSupportInfo(const std::string& userId);  // the newest of that member
    static void ClearSupportInfo() { _byId.Clear(); }          // the newest of each member stays

private:
    static inline Dict<int64_t, Support> _byId;
    static inline Dict<std::string, Support> _newestOf;  // by who has asked
};
