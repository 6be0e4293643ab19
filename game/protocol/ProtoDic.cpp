/*
 * Fills the three tables that lead from a message class to its id on the socket, from the id back
 * to the class, and from the class to an empty message from which new ones are made. Setup must
 * run before the lookups in the header can find anything. It calls Register once for each class,
 * and that writes the three tables together so that they agree. The ids are fixed numbers agreed
 * with the other side of the connection, so an existing one cannot be changed here alone.
 */
#include "game/protocol/ProtoDic.h"

#include "game/protocol/Messages.h"
#include "protocol/ad.pb.h"
#include "protocol/admin.pb.h"
#include "protocol/bag.pb.h"
#include "protocol/error.pb.h"
#include "protocol/fight.pb.h"
#include "protocol/friend.pb.h"
#include "protocol/gm.pb.h"
#include "protocol/guild.pb.h"
#include "protocol/login.pb.h"
#include "protocol/mail.pb.h"
#include "protocol/misc.pb.h"
#include "protocol/rank.pb.h"
#include "protocol/tour.pb.h"

namespace Proto {
// The descriptor serves as the key because the library keeps one for each generated class as long
// as the program runs. Pointers can thus be compared, and message.GetDescriptor() leads to the
// same entry as the class itself.
template <class Message> void ProtoDic::Register(int msgid) {
    // The default instance belongs to the library and is shared. Callers must not free it; they
    // call its New() and own what that returns.
    _parsers[Message::descriptor()] = &Message::default_instance();
    _type2protoid[Message::descriptor()] = msgid;
    // An id may stand for one class only. With a second class under it, the later one would take
    // this entry, while both would still be given out under the same id.
    _protoid2type[msgid] = Message::descriptor();
}

void ProtoDic::Setup() {
    // The exchange sets the flag and hands back its old value, so a second call leaves at once.
    if (std::exchange(_init, true)) return;
    // After this line LoginReq leads to 3, and 3 leads back to LoginReq.
    Register<Msg::LoginReq>(3);
    Register<Msg::LoginRsp>(4);
    // The ids jump from 4 to 259. What lies between is unregistered, so ContainProtoId is false
    // for it and GetProtoTypeByProtoId raises an error.
    Register<Msg::AdConfReq>(259);
    Register<Msg::AdConfRsp>(260);
    Register<Msg::AdminReq>(261);
    Register<Msg::AdminRsp>(262);
    Register<Msg::GameAdminReq>(263);
    // Not every Rsp has a Req before it: the five Sync messages from here on have no request in
    // this table.
    Register<Msg::SyncMoneyRsp>(264);
    Register<Msg::SyncBallRsp>(265);
    Register<Msg::SyncClubRsp>(266);
    Register<Msg::SyncItemRsp>(267);
    Register<Msg::SyncChestRsp>(268);
    Register<Msg::UseItemReq>(269);
    Register<Msg::UseItemRsp>(270);
    Register<Msg::ChestOpenReq>(271);
    Register<Msg::ChestOpenRsp>(272);
    Register<Msg::ChestFreshReq>(273);
    Register<Msg::ChestFreshRsp>(274);
    Register<Msg::UpgradeClubReq>(275);
    Register<Msg::UpgradeClubRsp>(276);
    Register<Msg::BuyBallReq>(277);
    Register<Msg::BuyBallRsp>(278);
    Register<Msg::GoodsFreshReq>(279);
    Register<Msg::GoodsFreshRsp>(280);
    Register<Msg::MallBuyReq>(281);
    Register<Msg::MallBuyRsp>(282);
    Register<Msg::ErrorMsg>(283);
    // Odd or even tells nothing about the direction: UseItemReq has 269, but MatchReq has 284.
    Register<Msg::MatchReq>(284);
    Register<Msg::MatchRsp>(285);
    Register<Msg::MatchCancelReq>(286);
    Register<Msg::MatchCancelRsp>(287);
    Register<Msg::EnterRoomRsp>(288);
    Register<Msg::FightInfoRsp>(289);
    Register<Msg::HitStartRsp>(290);
    Register<Msg::HitActionMsg>(291);
    Register<Msg::HitResultReq>(292);
    Register<Msg::HitResultRsp>(293);
    Register<Msg::HitEndReq>(294);
    Register<Msg::HitEndRsp>(295);
    Register<Msg::FightFinishReq>(296);
    Register<Msg::FightFinishRsp>(297);
    Register<Msg::HitCountDownRsp>(298);
    Register<Msg::RoomCmdReq>(299);
    Register<Msg::RoomCmdRsp>(300);
    Register<Msg::ChangeBallReq>(301);
    Register<Msg::ChangeBallRsp>(302);
    Register<Msg::RestartReq>(303);
    Register<Msg::RestartRsp>(304);
    Register<Msg::ReconnectReq>(305);
    Register<Msg::ReconnectRsp>(306);
    Register<Msg::FriendFightReq>(307);
    Register<Msg::FriendFightRsp>(308);
    Register<Msg::FbIdToUidReq>(309);
    Register<Msg::FbIdToUidRsp>(310);
    Register<Msg::SendCoinsReq>(311);
    Register<Msg::SendCoinsRsp>(312);
    Register<Msg::InviteFriendsReq>(313);
    Register<Msg::InviteFriendsRsp>(314);
    Register<Msg::SentCoinUidListReq>(315);
    Register<Msg::SentCoinUidListRsp>(316);
    Register<Msg::GmReq>(317);
    Register<Msg::GmRsp>(318);
    Register<Msg::GuildCmdReq>(319);
    Register<Msg::GuildCmdRsp>(320);
    Register<Msg::GuildInfoRsp>(321);
    Register<Msg::GuildMemberRsp>(322);
    Register<Msg::GuildCreateReq>(323);
    Register<Msg::GuildCreateRsp>(324);
    // The id of an answer cannot be had by adding 1 to that of the request: 326 is GuildFindReq
    // and no answer to this one.
    Register<Msg::GuildModifyReq>(325);
    Register<Msg::GuildFindReq>(326);
    Register<Msg::GuildFindRsp>(327);
    // 328 and 329 are left out, so the ids are no unbroken row and must not be counted up from the
    // position in this list.
    Register<Msg::BindFacebookReq>(330);
    Register<Msg::BindFacebookRsp>(331);
    Register<Msg::AuthReq>(332);
    Register<Msg::AuthRsp>(333);
    Register<Msg::LogoutReq>(334);
    Register<Msg::LogoutRsp>(335);
    Register<Msg::KickOutMsg>(336);
    Register<Msg::ForceUpgradeRsp>(337);
    Register<Msg::FacebookAwardReq>(338);
    Register<Msg::SyncPropRsp>(339);
    Register<Msg::AskDataReq>(340);
    Register<Msg::SyncFightInfoRsp>(341);
    Register<Msg::UserBriefReq>(342);
    Register<Msg::UserBriefRsp>(343);
    Register<Msg::UserStatusReq>(344);
    Register<Msg::UserStatusRsp>(345);
    Register<Msg::MailFreshReq>(346);
    Register<Msg::MailFreshRsp>(347);
    Register<Msg::MailSendReq>(348);
    Register<Msg::MailSendRsp>(349);
    Register<Msg::MailCollectReq>(350);
    Register<Msg::MailCollectRsp>(351);
    Register<Msg::HeartbeatReq>(352);
    Register<Msg::HeartbeatRsp>(353);
    Register<Msg::BroadcastRsp>(354);
    // This is the request that VUserDataLogic fills when the current avatar is to be synced.
    Register<Msg::SetAvatarReq>(355);
    Register<Msg::SetAvatarRsp>(356);
    Register<Msg::SyncAvatarRsp>(357);
    Register<Msg::SyncVipRsp>(358);
    Register<Msg::VipRewardReq>(359);
    Register<Msg::VipRewardRsp>(360);
    Register<Msg::RewardVideoReq>(361);
    Register<Msg::RewardVideoRsp>(362);
    Register<Msg::NewDayReq>(363);
    Register<Msg::NewDayRsp>(364);
    Register<Msg::CommandReq>(365);
    Register<Msg::CommandRsp>(366);
    Register<Msg::RankListReq>(367);
    Register<Msg::RankListRsp>(368);
    Register<Msg::RankUpdateReq>(369);
    Register<Msg::UnlockTourRsp>(370);
    Register<Msg::SyncTourRsp>(371);
    Register<Msg::PingMsg>(372);
    Register<Msg::RobotDataReq>(373);
    Register<Msg::ChangeNameReq>(374);
    Register<Msg::ChangeNameRsp>(375);
    Register<Msg::RobotHitResultReq>(376);
    Register<Msg::RoomChatMsg>(377);
    Register<Msg::BonusOpenReq>(378);
    Register<Msg::BonusOpenRsp>(379);
    Register<Msg::BonusSignupReq>(380);
    Register<Msg::BonusSignupRsp>(381);
    Register<Msg::BonusUploadReq>(382);
    Register<Msg::BonusUploadRsp>(383);
    Register<Msg::BonusAwardReq>(384);
    Register<Msg::BonusAwardRsp>(385);
    Register<Msg::BonusRankReq>(386);
    // The highest id so far. A further message needs the header of its .proto file above and a
    // line here, or GetProtoIdByProtoType raises an error for it.
    Register<Msg::BonusRankRsp>(387);
}
}  // namespace Proto
