/*
 * Routes answers about names, heads and frames to Player_Profile, shown heroes to Player and
 * search results to PlayerSearchFrame, and sends the requests for the last two.
 */
#include "Classes/Net/NetCenter/ProfileHandler.h"

#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Profile/PlayerSearchFrame.h"

RESP(1061, Rename, Player_Profile);
RESP(6347, AvatarFrameInfo, Player_Profile);
RESP(6348, UpdateAvatarFrameInfo, Player_Profile);
RESP(6350, BuyAvatarFrame, Player_Profile);
RESP_TO(1074, RespPlayerHeadInfos, Player_Profile, Server_RespPlayerHeads);

HANDLER(1077, ReqPlayerBriefIntro, MSG_RESP_PLAYER_PROFILE) { GetMainPlayer()->GetProfile() = *m; }

void RequestShowHeroList(MSG_REQUEST_PLAYER_PROFILE_HERO& request) { send(request); }
RESP_TO(1081, RespShowHeroList, Player, SetShowHeroList);

// A name may fill its whole field.
void RequestSearchUser(int kind, const char* name, i64 user) {
    MSG_REQUEST_SEARCHUSER request{.user = user, .kind = u8(kind)};
    // Copies at most 32 bytes and adds no terminator: a name of 3 bytes writes 3, one of 40 only
    // its first 32. The name must not be null, as string_view measures it.
    std::string_view(name).copy(request.name.data(), request.name.size());
    send(request);
}
RESP_TO(1120, RespSearchUser, PlayerSearchFrame, RespSearchUser);
