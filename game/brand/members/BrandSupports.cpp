#include "game/brand/members/BrandSupports.h"

#include "game/brand/members/VBrandData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

int BrandSupports::RequestCD() {
    const int pause = VGameRuntime::GameConfig()->BrandEnergyCooldow;
    return Clocks::LeftOf(pause, VUserData::Current()->BrandData->LastRequestTime() + pause - PhoneTime::Now());
}

BrandSupports::Support BrandSupports::AddSupportInfo(Support status) {
    _byId[status->support_id] = status;
    Support& newest = _newestOf[status->user_id.value_or("")];
    if (newest && status->create_time < newest->create_time) return nullptr;
    return std::exchange(newest, status);
}

void BrandSupports::AddSupportInfos(const List<VJson::VBrandCreateSupportStatus>& list) {
    for (const auto& status : list) AddSupportInfo(Support::Make(status));
}

BrandSupports::Support BrandSupports::GetSupportInfo(int64_t supportId) { return _byId.Get(supportId); }

BrandSupports::Support BrandSupports::GetSupportInfo(const std::string& userId) { return _newestOf.Get(userId); }
