/*
 * Sends the requests of both alliance wars and routes their answers. A request is filled from the
 * arguments, plus the current world and alliance where the caller doesn't pass them, and then
 * sent, queued or asked as a question. Answers fall into three groups: season and sign-up records
 * go to Player_GVG in every game state, map and battle records count only while the player is in
 * the war's world, and a last group reaches GVGPlayer without that check. A new handler has to be
 * put in the right group, since a gated record that comes at the wrong time is dropped.
 */
#include "Classes/Net/NetCenter/GuildWarHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

// Read at the moment of sending, so the war type has to be set before any request that relies on
// it. Functions with a world parameter use the caller's value instead.
static u8 world() { return Player_GVG::m_pThis->GetGVGType(); }
static i32 ownAlliance() { return GetGVGPlayer()->GetSelfGuildID(); }

// A kind of 0 only asks; any other value is queued. The kind is written into two fields, which
// have to agree. Either season record, 4301 or 4364, is taken as the answer.
void RequestSeasonInfo(u8 kind, const std::vector<MsgGVGAreaInfo>& areas, u8 world) {
    const Way way = kind ? Way::Queued : Way::Question;  // kind 1 enters the world
    MSG_REQUEST_SEASONINFO request{
        .picture = my<Player_Profile>()->GetHeadInfo(), .kind = kind, .sameKind = kind, .world = world};
    request.areas(areas);
    send(request, answeredBy<4301, 4364>, way);
}
void RequestGVGMapInfo(const std::vector<MsgGVGAreaInfo>& areas, u32 campTime, u8 world) {
    MSG_REQUEST_GVGMAPINFO request{.campTime = campTime, .world = world};
    request.areas(areas);
    send(request);
}
void RequestGVGApplyUpdateLineUp(const std::vector<GVG_HERO_LINE_UP>& heroes, u8 world) {
    MSG_REQUEST_GVGAPPLYUPDATELINEUP request{.applies = 1, .world = world};
    request.heroes(heroes);
    send(request, answeredBy<4310>);
}
void RequestGVGLotInfo(i32 lot, u32 stamp, u8 world) {
    sendQuestion(MSG_REQUEST_GVGLOTINFO{.lot = lot, .stamp = stamp, .world = world});
}
// Entrusting a line-up overrules the order: with entrusts 1, an attack (1) goes out as a hold (2).
// Any other value of entrusts leaves the order as it was passed.
void RequestGVGOperateLine(u8 team, u8 order, i32 lot, u8 entrusts) {
    send(MSG_REQUEST_GVGOPERATELINE{.lot = lot,
                                    .team = team,
                                    .order = entrusts == 1 ? u8(GVGOrder_Hold) : order,
                                    .world = world(),
                                    .entrusts = entrusts});
}
void RequestGVGGiveUpLot(i32 lot, u8 gives, u8 world) {
    send(MSG_REQUEST_GVGGIVEUPLOT{.lot = lot, .gives = gives, .world = world});
}
void RequestGVGEditLineUp(u8 team, const std::vector<GVG_HERO_LINE_UP>& heroes, u8 world) {
    MSG_REQUEST_GVGEDITLINEUP request{.team = team, .world = world};
    request.heroes(heroes);
    send(request, freely<4320>);
}
void RequestGVGHeroRecover(const std::vector<MsgGVGHeroRecover>& heroes, u8 world) {
    MSG_REQUEST_GVGHERORECOVER request{.world = world};
    request.heroes(heroes);
    send(request);
}
void RequestGVGGuildLotInfo(u8 kind) { sendQuestion(MSG_REQUEST_GVGGUILDLOTINFO{.kind = kind, .world = world()}); }
void RequestGVGPrivilege(i64 user, u8 grants) {
    send(MSG_REQUEST_GVGPRIVILEGE{.user = user, .grants = grants, .world = world()});
}
// Nothing is awaited here, so the caller can't count on a reply before it moves on.
void RequestGVGUserLeave() { send<4348, 16>(unanswered); }
void RequestGVGSceneSet(i32 scene, u8 world) {
    send(MSG_REQUEST_GVGSCENESET{.alliance = ownAlliance(), .scene = u8(scene), .world = world});
}
void RequestGVGQueryScene(u8 world) { sendQuestion(MSG_REQUEST_GVGQUERYSCENE{.world = world}); }
// Takes the plot and the page from what the player is looking at, so both must be set before the
// call. With no plot picked, lot goes out as 0.
void RequsetGVGLotDefendInfo(u8 kind) {
    const GVGLot* lot = GetGVGPlayer()->GetPickedLot();
    sendQuestion(MSG_REQUEST_GVGLOTDEFENDINFO{
        .lot = lot ? lot->GetId() : 0, .page = GetGVGPlayer()->GetLookPage(), .world = world(), .forLegion = kind});
}
// The same message with plot and page given by the caller, for a legion's lines; the picked plot
// plays no part.
void RequsetGVGLotTrustInfo(i32 lot, i32 page) {
    sendQuestion(MSG_REQUEST_GVGLOTDEFENDINFO{.lot = lot, .page = page, .world = world(), .forLegion = true});
}
void RequestGVGTaskInfo() { sendQuestion(MSG_REQUEST_GVGTASKINFO{.world = world()}); }
void RequestGVGBattleReportTip() { sendQuestion(Mine<4334, 16>{}); }

// The legion's form of the order: it names chosen lines of several players instead of one team of
// the sender. entrusts is fixed at 3, so the hold rule of the other overload doesn't apply.
void RequestGVGOperateLine(u8 order, i32 lot, bool all, const std::vector<MsgGVGLotDefendLine>& lines) {
    constexpr u8 Legion = 3;
    constexpr size_t Most = 50;
    MSG_REQUEST_GVGOPERATELINE request{
        .user = GetUserId(), .lot = lot, .order = order, .world = world(), .entrusts = Legion, .all = all};
    for (const MsgGVGLotDefendLine& line : lines) {
        // The record has room for 50 lines. Of 60 given lines the first 50 are sent and the rest
        // are left out without a notice, so a caller with more has to split them.
        if (request.count == Most) break;
        // User and team of a line sit in two separate arrays under the same index. The count is
        // raised in the second call, after both have used it; raising it earlier would pair a user
        // with the next line's team.
        request.users(request.count, line.user);
        request.teams(request.count++, line.team);
    }
    send(request);
}
void RequestGVGCityLevelUp(i32 lot, i32 stone) {
    send(MSG_REQUEST_GVGCITYLEVELUP{.lot = lot, .stone = stone, .world = world()});
}
void RequestGVGReward(u8 reward) { send(MSG_REQUEST_GVGREWARD{.reward = reward}); }
// The answer awaited is the chat record 4330, so what was said comes back the same way as other
// chat lines. Alliance and name are the sender's own and are read here, not passed in.
void RequestGVGDoChat(u8 kind, u8 channel, const std::string& said) {
    MSG_REQUEST_GVGDOCHAT request{.alliance = ownAlliance(), .channel = channel, .kind = kind, .world = world()};
    request.name(GetMainPlayer()->GetName());
    request.text(said);
    send(request, answeredBy<4330>);
}
void RequestGVGChatData(u8 channel) { send(MSG_REQUEST_GVGCHATDATA{.channel = channel, .world = world()}); }
// The world doubles as the way: 0 and 1 mean the wars, which leaves 2 and 3 for tasks of another
// feature.
void RequestGVGTaskGetReward(u16 task) { send(MSG_REQUEST_GVGTASKGETREWARD{.task = task, .way = world()}); }
void RequestGVGSetLabel(u8 removes, i32 lot, const std::string& mark) {
    MSG_REQUEST_GVGSETLABEL request{.lot = lot, .removes = removes, .world = world()};
    request.text(mark);
    send(request);
}
void RequestGVGRegistrationInformation(u8 world) {
    sendQuestion(MSG_REQUEST_GVGREGISTRATIONINFORMATION{.world = world});
}
void RequsetGVGChatelainSet(i32 lot, i64 user, u8 operation) {
    send(MSG_REQUEST_GVGCHATELAINSET{.user = user, .lot = lot, .operation = operation, .world = world()});
}
// Needs the player's alliance record, which is read without a test, so call it only for a member
// of an alliance. Post and banner are cut to one byte.
void RequestThornsSetCamp(i32 camp) {
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    MSG_REQUEST_THORNSSETCAMP request{
        .alliance = ownAlliance(), .camp = camp, .post = u8(alliance->post), .bannerId = u8(alliance->bannerId)};
    request.name(alliance->name());
    send(request);
}
void RequestThornsTransferLot(i32 lot, i32 alliance) {
    send(MSG_REQUEST_THORNSTRANSFERLOT{.lot = lot, .alliance = alliance});
}

// ---- messages that count everywhere in the game

RESP(4301, GVGSeasonInfo, Player_GVG);
RESP(4364, ThornsSeasonInfo, Player_GVG);
RESP(4310, GVGApplyUpdateLineUp, Player_GVG);
RESP(4366, ThornsSetCamp, Player_GVG);
RESP(4369, ThornsTransferLot, Player_GVG);
RESP(4391, GVGChatelainSet, Player_GVG);

// ---- messages that only count while the player is in the war's world

static bool isInWorld() {
    // Judged when the message arrives, not when the request was sent. The report state counts as
    // well, so map changes are still taken in while a battle report is open.
    const E_Game_State state = GameLogic::m_pThis->GetState();
    return state == State_GuildWarWorld || state == State_NationsWorld || state == State_GuildWarReport;
}

// Builds a handler that passes the record to the GVGPlayer method of the same name, and drops it
// outside the world without keeping it for later. The record's type is a separate argument because
// it can't be formed from the message name. The closing static_assert takes up the semicolon after
// each use.
#define WORLD(Id, Message, Record)                                \
    HANDLER(Id, Resp##Message, Record) {                          \
        if (isInWorld()) GetGVGPlayer()->Server_Resp##Message(m); \
    }                                                             \
    static_assert(true)

WORLD(4303, GVGMapInfo, MSG_RESP_GVG_MAP_INFO);
WORLD(4304, GVGMapGuildInfo, MSG_RESP_GVG_MAP_GUILD_INFO);
WORLD(4305, GVGMapLotInfo, MSG_RESP_GVG_MAP_LOT_INFO);
WORLD(4306, GVGMapOtherMarchInfo, MSG_RESP_GVG_MAP_OTHER_MARCH_INFO);
WORLD(4307, GVGMapMarchInfo, MSG_RESP_GVG_MAP_MARCH_INFO);
WORLD(4312, GVGLotInfo, MSG_RESP_GVG_LOT_INFO);
WORLD(4314, GVGLineUpInfo, MSG_RESP_GVG_LINE_UP_INFO);
WORLD(4316, GVGOperateLine, MSG_RESP_GVG_OPERATE_LINE);
WORLD(4318, GVGGiveUpLot, MSG_RESP_GVG_GIVE_UP_LOT);
WORLD(4320, GVGEditLineUp, MSG_RESP_GVG_EDIT_LINE_UP);
WORLD(4322, GVGUpgradeLot, MSG_RESP_GVG_UPGRADE_LOT);
WORLD(4324, GVGHeroRecover, MSG_RESP_GVG_HERO_RECOVER);
WORLD(4325, GVGMapGuildLotInfo, MSG_RESP_GVG_MAP_GUILD_LOT_INFO);
WORLD(4330, GetGVGChatData, MSG_RESP_GVG_GETCHAT);
WORLD(4332, GVGBattleReportShelf, MSG_RESP_GVG_REPORT);
WORLD(4333, GVGBattleReportGuild, MSG_RESP_GVG_GUILDREPORT);
WORLD(4335, GVGBattleReportTip, MSG_RESP_GVG_REPORTID);
WORLD(4336, GVGSyncData, MSG_RESP_GVG_SYNC_DATA);
WORLD(4337, GVGSyncGuildData, MSG_RESP_GVG_SYNC_GUILD_DATA);
WORLD(4340, GVGGuildLotInfo, MSG_RESP_GVG_GUILD_LOT_INFO);
WORLD(4344, GVGTaskInfo, MSG_RESP_GVG_GUILDTASK);
WORLD(4349, GVGMapGuildMemberInfo, MSG_RESP_GVG_MAP_GUILD_MEMBER_INFO);
WORLD(4350, GVGLabelInfo, MSG_RESP_GVG_LABEL_INFO);
WORLD(4352, GVGSetLabel, MSG_RESP_GVG_SET_LABEL);
WORLD(4353, GVGSyncLabel, MSG_RESP_GVG_SYNC_LABEL);
// Has the same gate as WORLD, but is written out because the record goes to Player_GVG instead of
// GVGPlayer.
HANDLER(4342, RespGVGPrivilege, MSG_RESP_GVG_PRIVILEGE) {
    if (isInWorld()) Player_GVG::m_pThis->Server_RespGVGPrivilege(m);
}

// From here on there is no check of the game state. These GVGPlayer methods can run while the map
// isn't shown, so they mustn't rely on it.
HANDLER(4327, RespGVGReward, MSG_RESP_GVG_REWARD) { GetGVGPlayer()->Server_RespGVGReward(m); }
HANDLER(4346, RespGVGTaskGetReward, MSG_RESP_GVG_GUILDTASK_REWARD) { GetGVGPlayer()->Server_RespGVGTaskGetReward(m); }
HANDLER(4357, RespGVGRegistrationInformation, MSG_RESP_GVG_GUILD_APPLY_INFO) {
    GetGVGPlayer()->Server_RespGVGRegistrationInformation(m);
}
HANDLER(4363, RespGVGLotDefendInfo, MSG_RESP_GVG_LOT_DEFEND_INFO) { GetGVGPlayer()->Server_RespGVGLotDefendInfo(m); }
HANDLER(4347, RespGVGTaskComplete, MSG_RESP_GVG_GUILDTASK_COMPLETE) { GetGVGPlayer()->Server_RespGVGTaskComplete(m); }
HANDLER(4359, RespGVGSceneSet, MSG_RESP_GVG_SCENE_SET) { GetGVGPlayer()->Server_RespGVGSceneSet(m); }
HANDLER(4361, RespGVGQueryScene, MSG_RESP_QUERY_SCENE_GUILD_NUM) { GetGVGPlayer()->Server_RespGVGQueryScene(m); }
HANDLER(4367, RespThornsMapViewLotInfo, MSG_RESP_THORNS_MAP_VIEW_LOT_INFO) {
    GetGVGPlayer()->Server_RespThornsMapViewLotInfo(m);
}
