#include "game/tournament/OnlineLevelInfos.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"

// {_i_=[_{_g_=1+_m_=300}_+...]}: JSON without quotes, colons and commas, whose entries are texts themselves.
void VJson::OnlineLevelInfos::ReadEncodedJsonString(const std::string& text) {
    std::string plain = text;
    for (const auto& [from, to] : {std::pair{'_', '"'}, {'=', ':'}, {'+', ','}}) std::ranges::replace(plain, from, to);
    plain = Replace(Replace(plain, "\"{", "{"), "}\"", "}");
    const Json parsed = ParseJson(plain);
    if (!parsed.contains("i")) return;
    infos.clear();
    for (const Json& entry : parsed["i"])
        infos.push_back({static_cast<int>(IntOf(entry, "g", -1)), static_cast<int>(IntOf(entry, "m", -1))});
}

int VJson::OnlineLevelInfos::GetMaxLevel(int group) const {
    const auto info = std::ranges::find(infos, group, &OnlineLevelInfo::group);
    return info == infos.end() ? -1 : info->maxLevel;
}
