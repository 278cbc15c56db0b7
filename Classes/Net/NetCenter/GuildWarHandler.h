// War of Alliances and War of Nations, on a map of plots that line-ups march to. Most messages serve both.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/Record.h"

// GVG_Present lies outside the range of the records' u8 world fields: cast to u8, -1 becomes 255.
// Turn it into 0 or 1 before it reaches a request.
enum E_GVGWorld : int { GVG_Present = -1, GVG_Alliances = 0, GVG_Nations = 1 };

struct WIRE GVG_HERO_LINE_UP {
    u16 hero;
    u8 place, team;  // from 1; 0: none
    u32 strength, rest;
};

// The route runs through up to two relay plots between from and to. Numbered fillers carry their
// byte offset, here 30, which gives a quick check when a field is added or resized.
struct WIRE MsgGVGMapMarch {
    i64 user;
    u32 from, relay1, relay2, to, seconds;
    u8 team, type, filler30, nation;
};

// A shorter form for marches of others: it names the alliance, but neither the player nor the
// team, so it can't be matched to a single line-up.
struct WIRE MsgGVGMapMarchOther {
    i32 alliance;
    u32 from, relay1, relay2, to, seconds;
    u8 type, filler25, nation, filler27;
};

struct WIRE MsgGVGLineUPMarchInfo {
    MsgGVGMapMarch march;
    std::array<GVG_HERO_LINE_UP, 6> heroes;
    u8 count, isEntrusted;
    std::array<u8, 6> filler106;
};

struct WIRE MsgGVGLotInfo {
    i64 lord;
    u32 lot;
    i32 owner;
    u32 seconds, stone, carried24;
    u16 carried28, hp;
    u8 state, produces;
    u16 engaged, troops, allTroops;
    u8 level, home, nation, holder;
    u32 filler44;
};

// The compact form of MsgGVGLotInfo for the whole map, 24 bytes against 48. It has no lord and no
// stone, state and production share one byte, and seconds has only 16 bits, so it ends at 65535, a
// little over 18 hours.
struct WIRE MsgGVGMapLot {
    u32 lot;
    i32 owner;
    u16 seconds, engaged, troops, allTroops, hp;
    u8 level, stateAndProduces, home, nation, holder, filler23;
};

struct WIRE MsgGVGGuild {
    u32 camp;
    i32 alliance;
    std::array<char, 32> name;
};

struct WIRE MsgGVGGuildMember {
    i64 user;
    std::array<char, 32> name;
    i32 lordOf;  // the plot whose lord the member is; 0: none
    u32 filler44;
};

struct WIRE GVGGuildLotInfo {
    u32 lot, seconds;
    u8 state, level;
    u16 filler10;
};

struct WIRE GVGCityInfo {
    u16 city, count;
};

struct WIRE GVGResource {
    u32 type;
    i32 amount;
};

struct WIRE MsgGVGLabel {
    i32 lot;
    std::array<char, 100> text;
};

struct WIRE GVGGuildTask {
    u32 done;
    u16 id;
    u8 isComplete, isTaken;
};

// Names an area together with a stamp, and goes out in lists of up to ten with the season and map
// requests.
struct WIRE MsgGVGAreaInfo {
    u32 centre, stamp;
};

// Serves both ways: the request lists heroes with a strength, and the answer 4324 lists them in
// the same form.
struct WIRE MsgGVGHeroRecover {
    u16 hero, strength;
};

struct WIRE MSG_HERO_SHOW_LINE {
    u16 baseId, talent, topLevel;
    u8 level, filler7;
    u16 strength;
};

// A line-up that defends a plot, or that its owner has entrusted to the plot's lord.
struct WIRE MsgGVGLotDefendLine {
    i64 user;
    std::array<char, 64> name;
    HeadInfo head;
    std::array<MSG_HERO_SHOW_LINE, 6> heroes;
    u8 filler136, team, count, isEntrusted;
    i32 water;  // what the player's marches may still cost
    // A player can have several teams on one plot, so the user alone isn't enough. The same pair
    // of user and team names a line in the legion's order.
    bool operator==(const MsgGVGLotDefendLine& other) const { return user == other.user && team == other.team; }
};

struct WIRE GVGApplyMember {
    i64 user;
    std::array<char, 36> name;
    u8 post, isCrossed, qualifies, filler47;
};

enum E_GVGChat : u8 { GVGChat_World, GVGChat_Alliance, GVGChat_System, GVGChat_News, GVGChat_Closed, GVGChat_Open };
enum E_GVGChatKind : u8 { GVGChat_Text, GVGChat_Emoji, GVGChat_Position };
// text has 130 bytes, two more than the 128 that a chat request can carry.
struct WIRE GVGChatLine {
    i64 user;
    u32 time, filler12;
    u8 kind, type;
    std::array<char, 32> name;
    std::array<char, 130> text;
    HeadInfo head;
};

struct WIRE GVGBattleReportHero {
    u32 baseId;
    u8 level, strength;
    u16 filler6;
};

// heroes always takes up its six places; count tells how many of them are filled.
struct WIRE GVGReportSide {
    std::array<char, 32> name, alliance;
    std::array<GVGBattleReportHero, 6> heroes;
    u8 count, kind;  // kind 0: a player, 1 and 2: guards
    u16 filler114;
};

enum E_GVGResult : u8 { GVGResult_AttackerWon, GVGResult_DefenderWon };  // other values: there was no battle
// Each report holds both sides in full and so takes 256 bytes. Only three fit into a record: a
// fourth would end at 16 + 4 * 256 = 1040, past the 1024 bytes.
struct WIRE GVGBattleReport {
    u32 id;
    i32 age, lot, hp;
    u8 lost, level, filler18, result, hasDefended;
    std::array<u8, 3> filler21;
    GVGReportSide attacker, defender;
    bool operator==(const GVGBattleReport& other) const { return id == other.id; }
};

struct WIRE GVGGuildBattleReport {
    std::array<char, 32> first, second;
    u32 filler64;
    i32 age, lot;
    u8 isLost, opponent, firstBanner, secondBanner;  // opponent 0: an alliance
    u32 filler80;
    // This report has no id of its own, so plot and age together stand in for one.
    bool operator==(const GVGGuildBattleReport& other) const { return lot == other.lot && age == other.age; }
};

// ---- a war as its players know it

union MSG_RESP_GVG_SEASON_INFO {
    RECORD(584, 4301);
    AT(4, u8 isForWorld, post; u16 rankLimit; i64 user; i32 season; std::array<i32, 3> ranks);
    AT(32, u32 left, hourTime; std::array<u32, 3> protection; u8 status, hasSignedUp, heroCount, resourceCount);
    LIST(56, GVG_HERO_LINE_UP, 30, heroes, heroCount);
    LIST(416, GVGResource, 5, resources, resourceCount);
    // The three marches are sent without a count, unlike the lists above, so a reader has to look
    // at all three rows.
    ROWS(456, MsgGVGMapMarch, 3, marches, 3);
    AT(552, i32 rewardLevel, ownLot, rewards; u32 imperialScore, unionScore; u8 signUps, allianceSigned; u16 hasRoom;
       u8 scene, isOn);
    AT(578, std::array<u8, 3> entrusted);
};

// Carries much the same as 4301, but at other places: isForWorld is byte 5 here and byte 4 there,
// and the heroes start at 64 instead of 56. Neither record can be read through the other's type.
union MSG_RESP_THORNS_SEASON_INFO {
    RECORD(592, 4364);
    AT(4, u8 isOn, isForWorld, post, filler7; i64 user; i32 season);
    AT(28, u32 left, hourTime; std::array<u32, 3> protection; u32 points, otherPoints, unionScore);
    AT(60, u8 status, hasSignedUp, heroCount, resourceCount);
    LIST(64, GVG_HERO_LINE_UP, 30, heroes, heroCount);
    LIST(424, GVGResource, 5, resources, resourceCount);
    ROWS(464, MsgGVGMapMarch, 3, marches, 3);
    AT(560, i32 rewardLevel, ownLot, rewards; u8 signUps, allianceSigned; u16 hasRoom; u8 camp, nation;
       std::array<u16, 2> camps; u16 transferTime, rankLimit; u8 outcome, scene; std::array<u8, 3> entrusted;
       u8 isKingdomOpen);
};

union MSG_RESP_GVG_APPLY_UPDATE_LINE_UP {
    RECORD(32, 4310);
    AT(4, u8 result, filler5, signUps, allianceSigned; i64 user);
    AT(22, std::array<u16, 2> camps; u8 world);
};

// Holds both people concerned: granter gives or takes the right, user is the one it is about.
union MSG_RESP_GVG_PRIVILEGE {
    RECORD(24, 4342);
    AT(4, u8 result, grants, world, filler7; i64 granter, user);
};

union MSG_RESP_THORNS_SET_CAMP {
    RECORD(28, 4366);
    AT(4, i32 result);
    AT(16, i32 camp; std::array<i32, 2> camps);
};

union MSG_RESP_GVG_TRANSFER_LOT {
    RECORD(16, 4369);
    AT(4, u8 result, filler5; u16 transferTime);
};

union MSG_RESP_GVG_CHATELAIN_SET {
    RECORD(32, 4391);
    AT(4, u16 result; u8 action);
    AT(16, i64 user; i32 lot);
};

// ---- its map

union MSG_RESP_GVG_MAP_INFO {
    RECORD(24, 4303);
    AT(4, u32 stamp);
    AT(16, u8 result);
};

union MSG_RESP_GVG_MAP_GUILD_INFO {
    RECORD(1024, 4304);
    AT(4, u8 count, filler5, isGateClosed);
    LIST(16, MsgGVGGuild, 25, guilds, count);
};

union MSG_RESP_GVG_MAP_GUILD_LOT_INFO {
    RECORD(1024, 4325);
    // With count 5 and pending 2, cities 0 and 1 are still waiting and cities 2 to 4 produce. The
    // order of the list therefore carries meaning and mustn't be changed before it is read.
    AT(4, u8 count, pending);  // the first `pending` cities produce nothing yet
    LIST(16, GVGCityInfo, 252, cities, count);
};

// Forty plots of 24 bytes end at 976, where the count follows. A larger map needs several records,
// so a single one can't be taken for the whole picture.
union MSG_RESP_GVG_MAP_LOT_INFO {
    RECORD(979, 4305);
    AT(4, u32 stamp);
    AT(976, u8 count, isWholeMap, isRefresh);
    LIST(16, MsgGVGMapLot, 40, lots, count);
};

union MSG_RESP_GVG_MAP_OTHER_MARCH_INFO {
    RECORD(1024, 4306);
    AT(17, u8 count);
    LIST(24, MsgGVGMapMarchOther, 35, marches, count);
};

union MSG_RESP_GVG_MAP_MARCH_INFO {
    RECORD(1024, 4307);
    AT(17, u8 count);
    LIST(24, MsgGVGMapMarch, 31, marches, count);
};

union MSG_RESP_GVG_LOT_INFO {
    RECORD(66, 4312);
    AT(4, u32 stamp);
    AT(16, MsgGVGLotInfo lot; u8 result, redraws);
};

union MSG_RESP_GVG_LINE_UP_INFO {
    RECORD(137, 4314);
    AT(24, MsgGVGLineUPMarchInfo lineUp; u8 result);
};

union MSG_RESP_GVG_MAP_GUILD_MEMBER_INFO {
    RECORD(1024, 4349);
    AT(4, u8 count);
    LIST(16, MsgGVGGuildMember, 21, members, count);
};

// Plot numbers are signed here but unsigned in MsgGVGMapLot, so convert one of them before
// comparing.
union MSG_RESP_THORNS_MAP_VIEW_LOT_INFO {
    RECORD(817, 4367);
    AT(816, u8 count);
    LIST(16, i32, 200, lots, count);
};

// lineUp keeps its place even when there is none to report; look at hasLineUp before using it. The
// resources have their own count, the last byte.
union MSG_RESP_GVG_SYNC_DATA {
    RECORD(186, 4336);
    AT(4, u32 points, otherPoints, imperialScore, unionScore);
    AT(72, MsgGVGLineUPMarchInfo lineUp; u8 hasLineUp, count);
    LIST(32, GVGResource, 5, resources, count);
};

// The values are written out because they come from the server and leave out 4. Code that switches
// on them needs to cope with a number that has no name.
enum E_LotChange : u8 { Lot_Lost = 0, Lot_Gained = 1, Lot_Same = 2, Lot_Upgraded = 3, Lot_OtherLord = 5 };
// Totals of the war and, if hasLot is set, one changed plot. change tells what happened to it, and
// formerLevel allows a comparison with the level inside lot.
union MSG_RESP_GVG_SYNC_GUILD_DATA {
    RECORD(93, 4337);
    AT(4, std::array<u32, 2> protection;
       u32 allianceGate, nationsGate, points, otherPoints, imperialScore, unionScore, area; MsgGVGLotInfo lot;
       u16 transferTime; u8 hasLot, change, formerLevel);
};

// ---- orders

union MSG_RESP_GVG_OPERATE_LINE {
    // The resources follow straight behind the line-up: 16 + 112 = 128, and five of 8 bytes reach
    // 168. A change to MsgGVGLineUPMarchInfo would move them.
    RECORD(168, 4316);
    AT(4, u8 result, count, filler6, operation);
    AT(16, MsgGVGLineUPMarchInfo lineUp);
    LIST(128, GVGResource, 5, resources, count);
};

union MSG_RESP_GVG_GIVE_UP_LOT {
    RECORD(22, 4318);
    AT(4, u32 lot);
    AT(16, u32 seconds; u8 kind, result);
};

union MSG_RESP_GVG_EDIT_LINE_UP {
    RECORD(8, 4320);
    AT(4, u8 result);
};

union MSG_RESP_GVG_UPGRADE_LOT {
    RECORD(104, 4322);
    AT(4, u8 result, count);
    AT(56, MsgGVGLotInfo lot);
    LIST(16, GVGResource, 5, resources, count);
};

union MSG_RESP_GVG_HERO_RECOVER {
    RECORD(176, 4324);
    AT(4, u8 result, heroCount, resourceCount);
    LIST(16, MsgGVGHeroRecover, 30, heroes, heroCount);
    LIST(136, GVGResource, 5, resources, resourceCount);
};

// Up to 84 plots fit; a longer list comes in several records, and isLast marks its end.
union MSG_RESP_GVG_GUILD_LOT_INFO {
    RECORD(1024, 4340);
    AT(4, u8 count, filler5, isLast);
    LIST(16, GVGGuildLotInfo, 84, lots, count);
};

union MSG_RESP_GVG_REWARD {
    RECORD(20, 4327);
    AT(4, u8 result, kind);
    AT(16, i32 rewards);
};

// ---- what members tell each other

union MSG_RESP_GVG_LABEL_INFO {
    RECORD(1024, 4350);
    AT(4, u16 count);
    LIST(16, MsgGVGLabel, 9, labels, count);
};

union MSG_RESP_GVG_SET_LABEL {
    RECORD(8, 4352);
    AT(4, u8 result, isSet);
};

// The same labels as in 4350, but the list begins at byte 8 instead of 16, so the two need
// separate types.
union MSG_RESP_GVG_SYNC_LABEL {
    RECORD(1024, 4353);
    AT(4, u16 count);
    LIST(8, MsgGVGLabel, 9, labels, count);
};

union MSG_RESP_GVG_GUILDTASK {
    RECORD(1024, 4344);
    AT(4, u8 count);
    AT(16, i32 refresh);
    LIST(20, GVGGuildTask, 125, tasks, count);
};

union MSG_RESP_GVG_GUILDTASK_COMPLETE {
    RECORD(8, 4347);
    AT(4, u16 task);
};

// Two lists with a count each: counts[0] for the player's own reports, counts[1] for the
// alliance's. Each has room for ten ids of 4 bytes, so the second starts at 16 + 40 = 56.
union MSG_RESP_GVG_REPORTID {
    RECORD(96, 4335);
    AT(4, std::array<u8, 2> counts);
    ROWS(16, u32, 10, own, counts[0]);
    ROWS(56, u32, 10, alliance, counts[1]);
};

union MSG_RESP_GVG_GUILDTASK_REWARD {
    RECORD(97, 4346);
    AT(4, u8 result, isGiven; u16 task);
    AT(96, u8 source);  // 2 and 3: another feature's task
};

union MSG_RESP_GVG_GETCHAT {
    RECORD(928, 4330);
    AT(4, u8 channel, count, filler6, isLast);
    LIST(8, GVGChatLine, 5, lines, count);
};

union MSG_RESP_GVG_REPORT {
    RECORD(1024, 4332);
    AT(4, u8 count, isLast);
    LIST(16, GVGBattleReport, 3, reports, count);
};

union MSG_RESP_GVG_GUILDREPORT {
    RECORD(1024, 4333);
    AT(4, u8 count, isLast);
    LIST(16, GVGGuildBattleReport, 12, reports, count);
};

// A page holds up to 20 members, so 45 would take three pages, the last with 5. page starts at 1,
// so subtract 1 before using it as an index.
union MSG_RESP_GVG_GUILD_APPLY_INFO {
    RECORD(1024, 4357);
    AT(4, u8 result, count, page, pages);  // page: from 1
    LIST(24, GVGApplyMember, 20, members, count);
};

// count is for the lines in this record, at most six. total is a number of its own with 16 bits,
// as the lines are fetched page by page.
union MSG_RESP_GVG_LOT_DEFEND_INFO {
    RECORD(883, 4363);
    AT(4, u8 result, page, filler6, count);
    LIST(16, MsgGVGLotDefendLine, 6, lines, count);
    AT(880, u16 total; u8 isForLegion);
};

// ---- the battlefield that an alliance has chosen

union MSG_RESP_GVG_SCENE_SET {
    RECORD(40, 4359);
    AT(8, i64 user);
    AT(20, u8 result, scene, hasCamps, filler23; std::array<u32, 3> alliances; std::array<u16, 2> camps);
};

// camps has a meaning only if hasCamps is set, as in the answer to setting a scene.
union MSG_RESP_QUERY_SCENE_GUILD_NUM {
    RECORD(36, 4361);
    AT(16, std::array<u32, 3> alliances; u8 hasCamps);
    AT(32, std::array<u16, 2> camps);
};

void RequestSeasonInfo(u8 kind, const std::vector<MsgGVGAreaInfo>& areas, u8 world);
void RequestGVGMapInfo(const std::vector<MsgGVGAreaInfo>& areas, u32 campTime, u8 world);
void RequestGVGApplyUpdateLineUp(const std::vector<GVG_HERO_LINE_UP>& heroes, u8 world);
void RequestGVGLotInfo(i32 lot, u32 stamp, u8 world);
enum E_GVGOrder : u8 { GVGOrder_Home = 0, GVGOrder_Attack = 1, GVGOrder_Hold = 2 };
// Two functions share this name. This one takes a team and is for the sender's own line-up; the
// one further down takes a list of lines.
void RequestGVGOperateLine(u8 team, u8 order, i32 lot, u8 entrusts);
void RequestGVGGiveUpLot(i32 lot, u8 gives, u8 world);
void RequestGVGEditLineUp(u8 team, const std::vector<GVG_HERO_LINE_UP>& heroes, u8 world);
void RequestGVGHeroRecover(const std::vector<MsgGVGHeroRecover>& heroes, u8 world);
void RequestGVGGuildLotInfo(u8 kind);
void RequestGVGPrivilege(i64 user, u8 grants);
void RequestGVGUserLeave();
void RequestGVGSceneSet(i32 scene, u8 world);
void RequestGVGQueryScene(u8 world);
void RequsetGVGLotDefendInfo(u8 kind);
void RequestGVGTaskInfo();
void RequestGVGBattleReportTip();
void RequestGVGOperateLine(u8 order, i32 lot, bool all, const std::vector<MsgGVGLotDefendLine>& lines);  // for a legion
void RequestGVGCityLevelUp(i32 lot, i32 stone);
enum E_GVGReward : u8 { GVGReward_Union, GVGReward_Imperial, GVGReward_Personal };
void RequestGVGReward(u8 reward);
void RequestGVGDoChat(u8 kind, u8 channel, const std::string& text);
void RequestGVGChatData(u8 channel);
void RequestGVGTaskGetReward(u16 task);
void RequestGVGSetLabel(u8 removes, i32 lot, const std::string& text);
void RequestGVGRegistrationInformation(u8 world);
void RequsetGVGLotTrustInfo(i32 lot, i32 page);
enum E_Chatelain : u8 { Chatelain_Dismiss, Chatelain_Appoint, Chatelain_Replace };
void RequsetGVGChatelainSet(i32 lot, i64 user, u8 operation);
void RequestThornsSetCamp(i32 camp);
void RequestThornsTransferLot(i32 lot, i32 alliance);

// The list sits in the middle of the record and its count behind it, at byte 176. An area takes 8
// bytes, so ten of them fill bytes 88 to 167, up to the picture.
union MSG_REQUEST_SEASONINFO {
    RECORD(183, 4300);
    AT(168, HeadInfo picture; u32 filler172;
       u8 count, kind, sameKind, filler179[3], world);  // kind 1: enters the world
    LIST(88, MsgGVGAreaInfo, 10, areas, count);
};

union MSG_REQUEST_GVGMAPINFO {
    RECORD(102, 4302);
    AT(96, u32 campTime; u8 count, world);
    LIST(16, MsgGVGAreaInfo, 10, areas, count);
};

union MSG_REQUEST_GVGAPPLYUPDATELINEUP {
    RECORD(371, 4308);
    AT(368, u8 applies, count, world);  // applies: always 1
    LIST(8, GVG_HERO_LINE_UP, 30, heroes, count);
};

union MSG_REQUEST_GVGLOTINFO {
    RECORD(25, 4311);
    AT(16, i32 lot; u32 stamp; u8 world);
};

union MSG_REQUEST_GVGOPERATELINE {
    RECORD(480, 4315);
    // lines only reserves the 450 bytes that users and teams share: 50 * 8 + 50 * 1. Without it,
    // entrusts, count and all would land inside the two arrays.
    AT(8, i64 user; i32 lot; u8 team, order, filler22, world, lines[450], entrusts, count, all);
    ROWS(24, i64, 50, users, count);  // the legion's chosen lines; with all set, every line goes
    // Row 3, for example, has its user at 24 + 3 * 8 = 48 and its team at 424 + 3 = 427.
    ROWS(424, u8, 50, teams, count);
};

union MSG_REQUEST_GVGGIVEUPLOT {
    RECORD(24, 4317);
    AT(16, i32 lot; u8 gives, world);
};

union MSG_REQUEST_GVGEDITLINEUP {
    RECORD(92, 4319);
    AT(88, u8 team, count, world);
    LIST(16, GVG_HERO_LINE_UP, 6, heroes, count);
};

union MSG_REQUEST_GVGHERORECOVER {
    RECORD(140, 4323);
    AT(136, u8 count, filler137, world);
    LIST(16, MsgGVGHeroRecover, 30, heroes, count);
};

union MSG_REQUEST_GVGGUILDLOTINFO {
    RECORD(24, 4339);
    AT(8, u64 me; u8 kind, world);
};

union MSG_REQUEST_GVGPRIVILEGE {
    RECORD(32, 4341);
    AT(8, u64 me; i64 user; u8 grants, world);
};

union MSG_REQUEST_GVGSCENESET {
    RECORD(24, 4358);
    AT(8, u64 me; i32 alliance; u8 scene, world);
};

union MSG_REQUEST_GVGQUERYSCENE {
    RECORD(24, 4360);
    AT(8, u64 me; u8 world);
};

union MSG_REQUEST_GVGTASKINFO {
    RECORD(24, 4343);
    AT(8, u64 me; u8 world);
};

union MSG_REQUEST_GVGCITYLEVELUP {
    RECORD(32, 4321);
    AT(8, u64 me; i32 lot, stone; u8 world);
};

union MSG_REQUEST_GVGREWARD {
    RECORD(24, 4326);
    AT(16, u8 reward);
};

union MSG_REQUEST_GVGDOCHAT {
    RECORD(192, 4328);
    // filler24 makes room for the name and the text below, which end at 56 and 184, and so puts
    // world at 24 + 164 = 188.
    AT(8, u64 me; i32 alliance; u8 filler20[2], channel, kind, filler24[164], world);
    TEXT(24, 32, name);
    TEXT(56, 128, text);
};

union MSG_REQUEST_GVGCHATDATA {
    RECORD(24, 4329);
    AT(16, u8 channel, world);
};

union MSG_REQUEST_GVGTASKGETREWARD {
    RECORD(24, 4345);
    AT(8, u64 me; u8 filler16[2]; u16 task; u8 way);  // way 2 and 3: a task of the endless journey
};

// The text lies over filler20 and has the same 100 bytes as the text of MsgGVGLabel, so a mark
// that fits here fits there too.
union MSG_REQUEST_GVGSETLABEL {
    RECORD(124, 4351);
    AT(8, u64 me; i32 lot; u8 filler20[100], removes, world);
    TEXT(20, 100, text);
};

union MSG_REQUEST_GVGREGISTRATIONINFORMATION {
    RECORD(24, 4356);
    AT(8, u64 me; u8 world);
};

// The name takes the place of filler16, bytes 16 to 47, and alliance follows at 48.
union MSG_REQUEST_THORNSSETCAMP {
    RECORD(58, 4365);
    AT(8, u64 me; u8 filler16[32]; i32 alliance, camp; u8 post, bannerId);
    TEXT(16, 32, name);  // the alliance's
};

union MSG_REQUEST_THORNSTRANSFERLOT {
    RECORD(24, 4368);
    AT(8, u64 me; i32 lot, alliance);
};

// Serves two requests: the plot the player is looking at, and a plot named by the caller with
// forLegion set. The answer 4363 returns the page and isForLegion, by which the two can be told
// apart.
union MSG_REQUEST_GVGLOTDEFENDINFO {
    RECORD(33, 4362);
    AT(8, u64 me; i32 lot, page; u8 world, forLegion);
};

// operation takes a value of E_Chatelain, and user is the player whom it concerns.
union MSG_REQUEST_GVGCHATELAINSET {
    RECORD(30, 4390);
    AT(8, u64 me; i64 user; i32 lot; u8 operation, world);
};
