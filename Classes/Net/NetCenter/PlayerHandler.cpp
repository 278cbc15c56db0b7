/*
 * Sends the player's general requests and routes their answers: battles against other players, the
 * city's layouts and skins, guide progress, name and avatar, and the state of features. What is
 * reported in the course of a battle goes out as unanswered, while the end of a battle names each
 * record that may bring the result. Some records serve several receivers and are sorted here by
 * owner or by layout, and the state of features goes to four frames.
 */
#include "Classes/Net/NetCenter/PlayerHandler.h"

#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/BigNumber.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/NetCenter/ByOwner.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "localdata/CloudDataManager.h"
#include "platform/Track.h"

// ---- visiting and attacking

void RequestBattlePlayer(i64 user, bool revives, bool usesItem) {
    send(MSG_REQUEST_BATTLEPLAYER{.user = user, .revives = revives, .usesItem = usesItem});
}
void RequestFinishBattle(u8 gaveUp, u32 ms) {  // many modes have results of their own
    // 1020 is the result of a battle against a city. A mode with a result record of its own needs
    // its number in this list as well.
    send(MSG_REQUEST_FINISHBATTLE{.ms = ms, .gaveUp = gaveUp},
         answeredBy<1020, 1834, 1848, 1874, 2122, 2630, 2818, 2819, 3110, 3317, 3638, 3951, 4385, 4462, 6561>);
}
void RequesBattleLosing(int kind, int id, int place) {
    send(MSG_REQUEST_BATTLELOSING{.place = place, .kind = kind, .id = id}, unanswered);
}
void RequesDefenderBattleLosing(int kind, int id, int place, i8 destroyed) {
    send(MSG_REQUEST_DEFENDERBATTLELOSING{.place = place, .kind = kind, .id = id, .destroyed = destroyed}, unanswered);
}
void RequesBattleDeathaWard() { send<2004, 8>(unanswered); }
void RequesBattleLayHero(int hero) { send(MSG_REQUEST_BATTLELAYHERO{.hero = hero}, unanswered); }
void RequesBeginbattle() { send<2009, 8>(unanswered); }
void RequesGetbattleResource(MSG_REQUEST_GETBATTLERESOURCE& request) { send(request, unanswered); }

// Built when the program starts. It ties the pending battle kind Pending_Player to 1018, the
// answer handled on the next line.
static const BattleAnswers s_cityBattle({Pending_Player}, {1018});
RESP(1018, BattlePlayer, Player_Attack);
RESP(1020, FinishBattle, Player_Attack);
RESP(1085, BattleStatic, Player_BattleStatic);
RESP_TO(2022, RespRacingBattleData, ArenaFrame, Server_RespRacingBattleData);
// This record is a mere signal; no field of it is read.
HANDLER(1763, RespRacingBegin) { ArenaFrame::m_pThis->RespRacingBegin(); }

// ---- the city and its looks

void RequestHomeLayout(const BuildingLayout& layout, bool isHolyFire) {
    constexpr size_t Room = MSG_REQUEST_HOMELAYOUT::Room;
    // The number of packets is rounded up: 260 buildings give (260 + 249) / 250 = 2, the first
    // with 250 places and the second with 10. isHolyFire becomes layout 0 or 1, the same numbers
    // by which RespChangeBuildingPos sorts the answers.
    MSG_REQUEST_HOMELAYOUT request{.packet = 1, .packets = u8((layout.size() + Room - 1) / Room), .layout = isHolyFire};
    for (const auto& [id, place] : layout) {
        // Adds one place and raises count, on which the test for a full packet relies.
        request.places({u16(id), u8(place.x), u8(place.y)});
        if (request.count < Room) continue;
        send(request);
        ++request.packet;
        // The same request is used for the next packet, so its places are filled from the start
        // again.
        request.count = 0;
    }
    send(request);  // the last packet, which may be empty
}
void RequestBuildingBackTimeLong(int onlyAsks) {
    send(MSG_REQUEST_BUILDINGBACKTIMELONG{.onlyAsks = u8(onlyAsks)}, answeredBy<1058>);
}
void RequestExchangeSceneSkin(int skin, u8 forGood, u8 count) {
    send(MSG_REQUEST_EXCHANGESCENESKIN{.skin = skin, .forGood = forGood, .count = count});
}
void RequestSwitchSceneSkin(int skin) { send(MSG_REQUEST_SWITCHSCENESKIN{.skin = skin}); }

HANDLER(1339, RespChangeBuildingPos, MSG_RESP_CHANGEBUILDINGPOS) {
    enum { HomeLayout, HolyFireLayout };
    // A record with any other layout number is dropped.
    if (m->layout == HomeLayout) GetEditPlayer()->Server_RespChangeBuildingPos(m);
    if (m->layout == HolyFireLayout) GetEditPlayer()->Server_RespFireChangeBuildingPos(m);
}
HANDLER(1058, RespBuildingBackTime, MSG_RESP_BUILDINGBACKTIME) {
    // The answer goes to CloudDataManager alone, as the time of the stored backup.
    CloudDataManager::m_pThis->SetBackup({m->day, m->second});
}
HANDLER(3701, RespSceneSkinInfo, MSG_RESP_SCENE_SKIN_INFO) {
    // The player's own record goes on in full. Of another player just the active skin is used, and
    // while a battle runs the record is dropped.
    if (m->owner == GetUserId())
        my<Player_SceneSkin>()->Server_RespSceneSkinInfo(m);
    else if (!IsBattleRunning())
        GetChoosePlayer()->SetSceneSkinId(m->active);
}
RESP(3702, UpdateSceneSkin, Player_SceneSkin);
RESP(3704, ExchangeSceneSkin, Player_SceneSkin);
RESP(3706, SwitchSceneSkin, Player_SceneSkin);

// ---- the player

void RequesUpdateGuide(const BigNumber& progress) {
    // The progress is a number in two i64 parts, the low one first. If the top bit of the upper
    // part is set, that part is negative and the function ends before anything is sent or tracked.
    const i64 first = progress.GetPartOfNumber(0), second = progress.GetPartOfNumber(1);
    if (second < 0) return;  // the guide is complete
    send(MSG_REQUEST_UPDATEGUIDE{.low = first, .high = second}, unanswered);
    // Both trackers get the low part alone, so progress that changes just the upper part reports
    // the same id again.
    NC::Notify(Track::FbTutorial, FormatText("fb_content_id:%lld", {first}));
    NC::Notify(Track::AfTutorial, FormatText("af_content_id:%lld", {first}));
}
void RequesUpdateGuideSub(int step) {
    if (step >= 0) send(MSG_REQUEST_UPDATEGUIDESUB{.step = step}, unanswered);
}
// This question and the next share record 6166 and differ in ofTeam, which is left out here. Their
// answer 6167 has one handler for both.
void RequestFunctionState() { sendQuestion<6166, 21>(); }
void RequestFunctionTeamState() { sendQuestion(MSG_REQUEST_FUNCTIONSTATE{.ofTeam = 1}); }
void RequestUpDateOptswitch(bool on) {
    constexpr u8 MayBeCopied = 1;  // the only option: whether others may copy the city's layout
    send(MSG_REQUEST_UPDATEOPTSWITCH{.option = MayBeCopied, .on = on}, unanswered);
}
void RequestCreateRole(const std::string& name) {
    MSG_REQUEST_CREATEROLE request{};
    request.name(name);
    send(request);
}
// Name, avatar and frame are all changed with record 1060. The avatar and frame requests set
// `kind` to say what is meant; a rename sets just the name.
void RequestRename(const std::string& name) {
    MSG_REQUEST_RENAME request{};
    request.name(name);
    send(request);
}
void RequestChangeAvatar(u16 avatar) { send(MSG_REQUEST_RENAME{.kind = Rename_Avatar, .avatar = avatar}); }
void RequestChangeAvatarFrame(u16 frame) { send(MSG_REQUEST_RENAME{.kind = Rename_Frame, .frame = frame}); }
void RequestBuyAvatarFrame(u16 frame) { send(MSG_REQUEST_BUYAVATARFRAME{.frame = frame}); }
void RequestPlayerInformation(i64 user) { sendQuestion(MSG_REQUEST_PLAYERINFORMATION{.user = user}); }
// Goes through the list version, so a single user is asked for with the same record. The list may
// be local, because its users are put into the request before this returns.
void RequestPlayerHeadInfo(i64 user) {
    const std::vector users{user};
    RequestPlayerHeadInfos(&users);
}
// `users` is read at once and must not be null.
void RequestPlayerHeadInfos(const std::vector<i64>* users) {
    MSG_REQUEST_PLAYERHEADINFOS request{};
    request.users(*users);
    sendQuestion(request);
}
// The arguments have no fixed meaning here; they depend on the operation.
void RequestCLientUnify(E_REQUEST_TYPE operation, int a, int b, int c) { sendOperation(operation, a, b, c); }
void RequestNoticeVersion() { send<1139, 9>(unanswered); }

RESP_TO(6345, RespActivityClose, GameFrame, Server_TeamActivityClose);
// All four frames get the same message, in this order.
HANDLER(6167, RespFunctionState) {
    CashRewardFrame::m_pThis->Server_RespFunctionState(m);
    AllianceWelfareFrame::m_pThis->RespFunctionState(m);
    BattleEntraceFrame::m_pThis->RespFunctionState(m);
    GameFrame::m_pThis->Server_RespFunctionState(m);
}
