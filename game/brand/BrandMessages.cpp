#include "game/brand/BrandMessages.h"

#include "engine/core/Digest.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"

namespace VJson {
VBrandMemberInfo::VBrandMemberInfo() = default;
VBrandInfo::VBrandInfo() = default;
VBrandInfoSimple::VBrandInfoSimple() = default;
VBrandCheckResult::VBrandCheckResult() = default;
VBrandCreateInfo::VBrandCreateInfo() = default;
VBrandCreatResult::VBrandCreatResult() = default;
VGetBrandResult::VGetBrandResult() = default;
VBrandMemberUpdateInfo::VBrandMemberUpdateInfo() = default;
VGetRecommandBrandListResult::VGetRecommandBrandListResult() = default;
VBrandSearchResult::VBrandSearchResult() = default;
VBrandJoinInfo::VBrandJoinInfo() = default;
VBrandQuickJoinInfo::VBrandQuickJoinInfo() = default;
VBrandQuickJoinResult::VBrandQuickJoinResult() = default;
VBrandChatInfo::VBrandChatInfo() = default;
VBrandSendChatMsg::VBrandSendChatMsg() = default;
VBrandSendChatMsgResult::VBrandSendChatMsgResult() = default;
VBrandGetChatListResult::VBrandGetChatListResult() = default;
VBrandCreateSupportResult::VBrandCreateSupportResult() = default;
VBrandGetSupportInfoResult::VBrandGetSupportInfoResult() = default;
VBrandHelpSupportInfoResult::VBrandHelpSupportInfoResult() = default;
VBrandUserRankItemData::VBrandUserRankItemData() = default;
VBrandUserRankData::VBrandUserRankData() = default;
VBrandRankData::VBrandRankData() = default;
VBrandRankListData::VBrandRankListData() = default;
VBrandActivityListInfo::VBrandActivityListInfo() = default;
VBrandActivityRankInfo::VBrandActivityRankInfo() = default;

std::string VBrandChatInfo::Content() const { return msg_type == PlayersText ? UrlDecode(content.value_or("")) : ""; }

void VBrandChatInfo::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    extra = ChildOf(from, "extra");
}
}  // namespace VJson
