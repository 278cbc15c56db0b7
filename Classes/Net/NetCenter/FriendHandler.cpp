/*
 * Sends the requests about friends, applicants, blocked players and the Friendship Dial, and
 * routes their answers. A request for many users is built first, then gets its list, and is sent
 * last. Answers about people go to Player_Friends, those about the dial and the gifts between
 * friends to Player_Frd.
 */
#include "Classes/Net/NetCenter/FriendHandler.h"

#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Net/Message.h"

void RequestFriendStatus(int kind, const std::vector<i64>& users) {
    MSG_REQUEST_FRIENDSTATUS request{.kind = kind};
    request.users(users);
    // Statuses, 1209, or a list of friends, 1205, can answer this, so both are named.
    sendQuestion(request, answeredBy<1209, 1205>);
}
void RequestAddfriend(int removes, i64 user) { send(MSG_REQUEST_ADDFRIEND{.removes = removes, .user = user}); }
void RequestBatchAddfriend(const std::vector<i64>& users) {
    MSG_REQUEST_BATCHADDFRIEND request{};
    request.users(users);
    send(request, answeredBy<1222>);
}
void RequestDealAddFriendEXAuth(int refuses, i64 user) {
    send(MSG_REQUEST_DEALADDFRIENDEXAUTH{.refuses = refuses, .user = user}, answeredBy<1224, 1226>);
}
void RequestBatchDealAddFriendEXAuth(int refuses, const std::vector<i64>& users) {
    MSG_REQUEST_BATCHDEALADDFRIENDEXAUTH request{.refuses = refuses};
    request.users(users);
    send(request, answeredBy<1224, 1226>);  // 1226: some of them ask no longer
}
void RequestGetApplyFriendList() { sendQuestion<1225, 184>(); }
void RequestRecentContact(const std::vector<i64>& users) {
    MSG_REQUEST_RECENTCONTACT request{};
    request.users(users);
    sendQuestion(request);
}
void RequestGetBlackList() { sendQuestion<1231, 504>(); }
// The record puts it the other way round: add true is sent as removes 0, add false as removes 1.
void RequestAddBlackList(i64 user, bool add) { send(MSG_REQUEST_ADDBLACKLIST{.removes = !add, .user = user}); }
void RequestPlayerFriend(i64 user, bool revives) { send(MSG_REQUEST_PLAYERFRIEND{.user = user, .revives = revives}); }

void RequestFrdLoveDialInfo(u8 refreshes) { send(MSG_REQUEST_FRDLOVEDIALINFO{.refreshes = refreshes}); }
void RequestFriendLoveOperate(FriendLoveOperate operation, i64 user, const std::vector<i64>& users) {
    MSG_REQUEST_FRIENDLOVEOPERATE request{.user = user, .operation = operation};
    request.users(users);
    send(request);
}
void RequestFriendLoveTurnDial(u8 kind) { send(MSG_REQUEST_FRIENDLOVETURNDIAL{.kind = kind}); }

void RequestInviteTeamDefend(i64 user, i32 power) {
    send(MSG_REQUEST_INVITETEAMDEFEND{.user = user, .power = power}, unanswered);
}
void RequestInviteTeamDungeon(i64 user, u16 kind) {
    send(MSG_REQUEST_INVITETEAMDUNGEON{.user = user, .kind = kind}, unanswered);
}

HANDLER(1205, RespFriendList, MSG_RESP_FRIENDLIST) {
    auto* friends = my<Player_Friends>();
    // Two lists share the number 1205. Kind 4 is the recommendation; any other kind, such as 0 for
    // a page, goes to the friend list.
    m->kind == FriendList_Recommended ? friends->Server_RecommendFriendList(m) : friends->Server_RespFriendList(m);
}
HANDLER(1224, RespDealAddFriendEXAuth, MSG_RESP_DEALADDFRIENDEXAUTH) {
    // A record with any other isAnswer is dropped here, and Player_Friends does not hear of it.
    if (m->isAnswer == 1) my<Player_Friends>()->Server_RespDealAddFriendEXAuth(m);
}
RESP(1209, FriendStatus, Player_Friends);
RESP(1222, AddFriendEX, Player_Friends);
RESP(1226, GetApplyFriendList, Player_Friends);
RESP(1228, RecentContact, Player_Friends);
RESP(1232, GetBlackList, Player_Friends);
// RESP_TO takes both names, because the handler's name and the method's name differ here.
RESP_TO(1230, RespAddBlackLis, Player_Friends, Server_RespAddBlackList);
RESP(1244, PlayerFriend, Player_Friends);

RESP(1235, FrdLoveDialInfo, Player_Frd);
RESP(1237, FriendLoveOperate, Player_Frd);
RESP(1239, FriendLoveTurnDial, Player_Frd);
