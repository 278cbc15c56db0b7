#include "Classes/Net/NetCenter/FriendHandler.h"

#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Net/Message.h"

void RequestFriendStatus(int kind, const std::vector<i64>& users) {
    sendQuestion<1208, 744>(put<8, u32>(kind), list<24, i64, 90>(users).counted<12, u16>(), answeredBy<1209, 1205>);
}
void RequestAddfriend(int kind, i64 user) { send<1221, 36>(put<8, u32>(kind), put<24, i64>(user)); }
void RequestBatchAddfriend(const std::vector<i64>& users) {
    send<1248, 92>(list<8, i64, 10>(users).counted<88, u8>(), answeredBy<1222>);
}
void RequestDealAddFriendEXAuth(int refuses, i64 user) { send<1223, 36>(put<8, u32>(refuses), put<24, i64>(user)); }
void RequestBatchDealAddFriendEXAuth(int refuses, const std::vector<i64>& users) {
    send<1247, 180>(put<8, u32>(refuses), list<16, i64, 10>(users).counted<176, u8>(), answeredBy<1224>);
}
void RequestGetApplyFriendList() { sendQuestion<1225, 184>(); }
void RequestRecentContact(const std::vector<i64>& users) {
    sendQuestion<1227, 504>(list<24, i64, 60>(users).counted<8, u32>());
}
void RequestGetBlackList() { sendQuestion<1231, 504>(); }
void RequestAddBlackList(i64 user, bool add) { send<1229, 36>(put<8, u32>(!add), put<24, i64>(user)); }
void RequestPlayerFriend(i64 user, bool revived) { send<1243, 25>(put<16, i64>(user), put<24, u8>(revived)); }

void RequestFrdLoveDialInfo(u8 refreshes) { send<1234, 12>(put<8, u8>(refreshes)); }
void RequestFriendLoveOperate(FriendLoveOperate operation, i64 user, const std::vector<i64>& users) {
    send<1236, 744>(put<8, i64>(user), list<16, i64, 90>(users).counted<736, u8>(), put<737, u8>(operation));
}
void RequestFriendLoveTurnDial(u8 kind) { send<1238, 12>(put<8, u8>(kind)); }

void RequestInviteTeamDefend(i64 user, i32 power) {
    send<2739, 72>(put<16, i64>(user), put<64, i32>(power), unanswered);
}
void RequestInviteTeamDungeon(i64 user, u16 room) {
    send<2634, 80>(put<16, i64>(user), put<62, u16>(room), unanswered);
}

HANDLER(1205, RespFriendList, MSG_RESP_FRIENDLIST) {
    auto* friends = my<Player_Friends>();
    m->kind == FriendList_Recommended ? friends->Server_RecommendFriendList(m) : friends->Server_RespFriendList(m);
}
HANDLER(1224, RespDealAddFriendEXAuth, MSG_RESP_DEALADDFRIENDEXAUTH) {
    if (m->isAnswer == 1) my<Player_Friends>()->Server_RespDealAddFriendEXAuth(m);
}
RESP(1209, FriendStatus, Player_Friends);
RESP(1222, AddFriendEX, Player_Friends);
RESP(1226, GetApplyFriendList, Player_Friends);
RESP(1228, RecentContact, Player_Friends);
RESP(1232, GetBlackList, Player_Friends);
RESP_TO(1230, RespAddBlackLis, Player_Friends, Server_RespAddBlackList);
RESP(1244, PlayerFriend, Player_Friends);

RESP(1235, FrdLoveDialInfo, Player_Frd);
RESP(1237, FriendLoveOperate, Player_Frd);
RESP(1239, FriendLoveTurnDial, Player_Frd);
