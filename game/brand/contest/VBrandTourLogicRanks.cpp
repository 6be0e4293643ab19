#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/contest/VBrandTourLogic.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

using Helper = VBrandTourHelper;
using VJson::VBrandRankListData;
using VJson::VBrandRankStatus;
using VJson::VBrandUserRankData;

namespace {
constexpr double DataRequestMinInterval = 20;

std::string contestNow() { return std::to_string(Helper::EventData()->UniqueId()); }
const Requests::About contest[] = {{"/v2/guild/get_guild_rank", &contestNow}, {"/v2/guild/get_user_rank", &contestNow}};

template <class Cached> bool isFresh(const Cached& cached) {
    return cached.list && ServerTime::Now() - cached.askedAt <= DataRequestMinInterval;
}

// A list without his club says nothing of its place.
void keepPlace(const VBrandRankListData& brands) {
    const VJson::VBrandRankData* own = brands.OwnBrand();
    if (own || !VBrandHelper::IsInBrand())
        Helper::EventData()->SetSelfBrandRank(own ? static_cast<int>(own->rank) : -1);
}

// The server may not have heard yet of the level that he has just won, nor does a kept list know it.
const Shared<VBrandUserRankData>& withOwnPoints(const Shared<VBrandUserRankData>& members) {
    const std::string self = VUserData::Current()->GetUserId();
    for (VJson::VBrandUserRankItemData& member : *members->rank_data)
        if (member.UserId() == self) member.score = std::max<int64_t>(member.score, Helper::EventData()->Score());
    VJson::PutInOrder(*members->rank_data);
    return members;
}

bool canAsk() { return !VGameRuntime::IsOffline() && VBrandHelper::IsInBrand() && Helper::TournamentEntry(); }
}  // namespace

void VBrandTourLogic::ForgetLists() {
    _brands = {};
    _members = {};
}

// ---- of the running period ----

void VBrandTourLogic::AskForStatus(const Callback<std::optional<VBrandRankStatus>>& callback) {
    auto answered = [this, callback](bool ok, const VBrandRankStatus& status) {
        if (!ok || !status.open) return callback(std::nullopt);
        Helper::IsBrandInTournament = status.is_active;
        const bool isFirst = EventData()->UpdateLastRankData(status.rank_id.value_or(""), status.period.value_or(""),
                                                             status.stop_time, status.rank_sub_id.value_or(""));
        if (isFirst && Helper::IsBrandPk()) ReportBegin();
        callback(status);
    };
    VGameNetwork::RequestBrandRankStatus(Helper::TournamentEntry()->RankId, own(answered));
}

// Without a club or the network there is no list, which counts as no failure.
void VBrandTourLogic::RequestBrandTourInfo(const Callback<bool, BrandList>& callback) {
    if (isFresh(_brands)) return callback(true, _brands.list);
    if (canAsk() && _debugTournament) return callback(true, DebugBrands());
    if (!canAsk() || !Helper::IsEventOpen()) return callback(true, nullptr);
    AskForStatus(own([this, callback](const std::optional<VBrandRankStatus>& status) {
        if (!status || !Helper::TournamentEntry()) return callback(false, nullptr);
        auto onList = [this, callback](bool ok, const VBrandRankListData& reply) {
            if (!ok || !reply.rank_data) return callback(false, nullptr);
            _brands = {BrandList::Make(reply), ServerTime::Now()};
            keepPlace(reply);
            callback(true, _brands.list);
            if (!Helper::IsBrandPk()) ReportBegin();
        };
        VGameNetwork::RequestBrandRankList(Helper::TournamentEntry()->RankId, own(onList));
    }));
}

// The callback hears whether the list is new: a kept one comes with false.
void VBrandTourLogic::RequestBrandUserRank(const Callback<bool, MemberList>& callback) {
    if (isFresh(_members)) return callback(false, withOwnPoints(_members.list));
    if (canAsk() && _debugTournament) return callback(true, DebugMembers());
    if (!canAsk() || !Helper::IsEventOpen()) return callback(false, nullptr);
    AskForStatus(own([this, callback](const std::optional<VBrandRankStatus>& status) {
        if (!status || !Helper::TournamentEntry()) return callback(false, nullptr);
        auto onList = [this, callback](bool ok, const VBrandUserRankData& reply) {
            if (!ok || !reply.rank_data) return callback(false, nullptr);
            _members = {MemberList::Make(reply), ServerTime::Now()};
            callback(true, withOwnPoints(_members.list));
        };
        VGameNetwork::RequestBrandUserRankList(Helper::TournamentEntry()->RankId, status->period.value_or(""),
                                               own(onList));
    }));
}

// ---- for testers ----

template <class Row> static void follow(List<Row>& rows, int64_t (*scoreOf)(const Row& row)) {
    for (Row& row : rows)
        if (row.isDebug) row.score = scoreOf(row);
    VJson::PutInOrder(rows);
}

void VBrandTourLogic::On(VBrandTourEvent::DebugBrandTournament&) {
    _debugTournament = true;
    ForgetLists();
}

VBrandTourLogic::BrandList VBrandTourLogic::DebugBrands() {
    const std::string rankId = Helper::TournamentEntry()->RankId;
    if (!_brands.list) _brands.list = BrandList::Make(VBrandRankListData::DebugCreate(rankId));
    follow(*_brands.list->rank_data, &Helper::GetBrandTournamentScore);
    keepPlace(*_brands.list);
    return _brands.list;
}

VBrandTourLogic::MemberList VBrandTourLogic::DebugMembers() {
    const std::string rankId = Helper::TournamentEntry()->RankId;
    if (!_members.list) _members.list = MemberList::Make(VBrandUserRankData::DebugCreate(rankId));
    follow(*_members.list->rank_data, &Helper::GetMemberTournamentScore);
    return _members.list;
}

// ---- of one that is over ----

void VBrandTourLogic::On(VBrandTourEvent::RequestHistoryBrandTournamentRank& e) {
    if (e.rankId.empty() || e.rankPreid.empty() || VGameRuntime::IsOffline()) return e.callback(false, nullptr);
    auto onList = own([this, callback = e.callback](bool ok, const VBrandRankListData& reply) {
        // The server takes a moment to make the final list: the player asks again, until the contest expires.
        const bool isReady = ok && reply.rank_data && !reply.rank_data->empty();
        if (!isReady) return callback(false, nullptr);
        const VJson::VBrandRankData* club = reply.OwnBrand();
        if (club) {
            keepPlace(reply);
            ReportEnd(club->score, static_cast<int>(club->rank));
        } else if (Helper::IsEventSettling()) {
            Settle();  // his club had no part in it
        }
        callback(true, BrandList::Make(reply));
    });
    VGameNetwork::RequestHistoryBrandRankList(e.rankId, e.rankPreid, onList);
}

void VBrandTourLogic::On(VBrandTourEvent::RequestHistoryBrandUserRank& e) {
    if (e.rankId.empty() || e.rankPreid.empty() || VGameRuntime::IsOffline()) return e.callback(false, nullptr);
    auto answered = [callback = e.callback](bool ok, const VBrandUserRankData& reply) {
        const bool isThere = ok && reply.rank_data;
        callback(isThere, isThere ? MemberList::Make(reply) : nullptr);
    };
    VGameNetwork::RequestBrandUserRankList(e.rankId, e.rankPreid, loose(answered));
}

void VBrandTourLogic::On(VBrandTourEvent::RequestBrandSettlementData& e) {
    if (!Helper::IsEventSettling()) return e.Callback(false, nullptr, nullptr);
    const std::string rankId = EventData()->RankId(), period = EventData()->RankPeriod();
    auto onBrands = own([rankId, period, callback = e.Callback](bool ok, const BrandList& brands) {
        if (!ok || !brands->OwnBrand()) return callback(false, nullptr, nullptr);
        auto onMembers = loose([callback, brands](bool isThere, const MemberList& members) {
            callback(isThere, isThere ? brands : nullptr, members);
        });
        Send(VBrandTourEvent::RequestHistoryBrandUserRank::Create(rankId, period, onMembers));
    });
    Send(VBrandTourEvent::RequestHistoryBrandTournamentRank::Create(rankId, period, onBrands));
}

// ---- analytics ----

void VBrandTourLogic::ReportBegin() {
    const auto brand = VBrandHelper::DetailData();
    const std::string eventId = std::to_string(EventData()->EventId());
    const std::string period = std::to_string(EventData()->UniqueId());
    if (Helper::IsBrandPk()) {
        auto report = loose([=, group = EventData()->RankSubId()](const Shared<VJson::VGetBrandResult>&) {
            const auto known = VBrandHelper::DetailData();
            const int members = known ? known->CurrentMemberCount() : 0;
            Send(BiEvents::VGB_GuildCombatBegin::Create(eventId, period, group, members));
        });
        return brand ? report(nullptr) : Send(BrandEvents::GetBrandInfo::Create(true, false, report));
    }
    if (!brand || !Helper::IsBrandInTournament || *EventData()->IsSendBeginBi) return;
    EventData()->IsSendBeginBi = true;
    Send(BiEvents::VGB_Guild_Tournament_Begin::Create(eventId, period, EventData()->RankSubId(),
                                                      EventData()->SelfBrandRank(), brand->CurrentMemberCount()));
}

// The members' final list tells the points and the place of the player himself.
void VBrandTourLogic::ReportEnd(int64_t pointsOfClub, int rank) {
    if (Helper::IsBrandPk() || *EventData()->IsSendEndBi || !VBrandHelper::DetailData()) return;
    auto onMembers = [=, this, group = EventData()->RankSubId(), points = EventData()->Score()](
                         bool ok, const MemberList& members) {
        if (!ok || *EventData()->IsSendEndBi) return;
        const auto* player = members->Player();
        EventData()->IsSendBeginBi = EventData()->IsSendEndBi = true;
        Send(BiEvents::VGB_Guild_Tournament_End::Create(
            std::to_string(EventData()->EventId()), std::to_string(EventData()->UniqueId()), group,
            player ? static_cast<int>(player->score) : points, static_cast<int>(pointsOfClub),
            player ? static_cast<int>(player->rank) : -1, rank, members->rank_data->Count()));
    };
    Send(VBrandTourEvent::RequestHistoryBrandUserRank::Create(EventData()->RankId(), EventData()->RankPeriod(),
                                                              own(onMembers)));
}
