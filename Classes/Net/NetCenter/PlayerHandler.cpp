#include "Classes/Net/NetCenter/PlayerHandler.h"

#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/BigNumber.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/NetCenter/ByOwner.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "localdata/CloudDataManager.h"
#include "platform/Track.h"

// ---- visiting and attacking

void RequestBattlePlayer(i64 user, bool first, bool second) {
    send(MSG_REQUEST_BATTLEPLAYER{.user = user, .first = first, .second = second});
}
void RequestFinishBattle(u8 first, u32 second) {  // many modes have results of their own
    send(MSG_REQUEST_FINISHBATTLE{.second = second, .first = first},
         answeredBy<1020, 1834, 1848, 1874, 2122, 2630, 2818, 2819, 3110, 3317, 3638, 3951, 4385, 4462, 6561>);
}
void RequesBattleLosing(int kind, int a, int b) {
    send<2000, 20>(put<8, i32>(b), put<12, i32>(kind), put<16, i32>(a), unanswered);
}
void RequesDefenderBattleLosing(int kind, int a, int b, i8 c) {
    send<2001, 24>(put<8, i32>(b), put<12, i32>(kind), put<16, i32>(a), put<20, i8>(c), unanswered);
}
void RequesBattleDeathaWard() { send<2004, 8>(unanswered); }
void RequesBattleLayHero(int hero) { send<2007, 12>(put<8, i32>(hero), unanswered); }
void RequesBeginbattle() { send<2009, 8>(unanswered); }
void RequesGetbattleResource(MSG_REQUEST_GETBATTLERESOURCE& request) { send<2008>(request, unanswered); }

static const BattleAnswers s_cityBattle({Pending_Player}, {1018});
RESP(1018, BattlePlayer, Player_Attack);
RESP(1020, FinishBattle, Player_Attack);
RESP(1085, BattleStatic, Player_BattleStatic);
RESP_TO(2022, RespRacingBattleData, ArenaFrame, Server_RespRacingBattleData);
HANDLER(1763, RespRacingBegin) { ArenaFrame::m_pThis->RespRacingBegin(); }

// ---- the city and its looks

void RequestHomeLayout(const BuildingLayout& layout, bool isHolyFire) {
    MSG_REQUEST_HOMELAYOUT request{};
    request.layout = isHolyFire;
    request.user = GetUserId();
    request.packet = 1;
    request.packets = u8((layout.size() + MSG_REQUEST_HOMELAYOUT::Room - 1) / MSG_REQUEST_HOMELAYOUT::Room);
    for (const auto& [id, place] : layout) {
        request.places[request.count++] = {u16(id), u8(place.x), u8(place.y)};
        if (request.count < MSG_REQUEST_HOMELAYOUT::Room) continue;
        send<1338>(request);
        ++request.packet;
        request.count = 0;
    }
    send<1338>(request);  // the last packet, which may be empty
}
void RequestBuildingBackTimeLong(int value) {
    send(MSG_REQUEST_BUILDINGBACKTIMELONG{.value = u8(value)}, answeredBy<1058>);
}
void RequestExchangeSceneSkin(int skin, u8 second, u8 third) {
    send(MSG_REQUEST_EXCHANGESCENESKIN{.skin = skin, .second = second, .third = third});
}
void RequestSwitchSceneSkin(int skin) { send(MSG_REQUEST_SWITCHSCENESKIN{.skin = skin}); }

HANDLER(1339, RespChangeBuildingPos, MSG_RESP_CHANGEBUILDINGPOS) {
    enum { HomeLayout, HolyFireLayout };
    if (m->layout == HomeLayout) GetEditPlayer()->Server_RespChangeBuildingPos(m);
    if (m->layout == HolyFireLayout) GetEditPlayer()->Server_RespFireChangeBuildingPos(m);
}
HANDLER(1058, RespBuildingBackTime, MSG_RESP_BUILDINGBACKTIME) {
    CloudDataManager::m_pThis->SetBackup({m->day, m->second});
}
HANDLER(3701, RespSceneSkinInfo, MSG_RESP_SCENE_SKIN_INFO) {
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
    const i64 first = progress.GetPartOfNumber(0), second = progress.GetPartOfNumber(1);
    if (second < 0) return;  // the guide is complete
    send<1021, 40>(put<16, u64>(first), put<24, u64>(second), unanswered);
    NC::Notify(Track::FbTutorial, FormatText("fb_content_id:%lld", {first}));
    NC::Notify(Track::AfTutorial, FormatText("af_content_id:%lld", {first}));
}
void RequesUpdateGuideSub(int step) {
    if (step >= 0) send<1028, 20>(put<16, i32>(step), unanswered);
}
void RequestFunctionState() { sendQuestion<6166, 21>(); }
void RequestFunctionTeamState() { sendQuestion(MSG_REQUEST_FUNCTIONTEAMSTATE{.field20 = 1}); }
void RequestUpDateOptswitch(bool on) { send(MSG_REQUEST_UPDATEOPTSWITCH{.field8 = 1, .on = on}, unanswered); }
void RequestCreateRole(const std::string& name) {
    MSG_REQUEST_CREATEROLE request{};
    request.name(name);
    send(request);
}
void RequestRename(const std::string& name) {
    MSG_REQUEST_RENAME request{};
    request.name(name);
    send(request);
}
void RequestChangeAvatar(u16 avatar) { send(MSG_REQUEST_CHANGEAVATAR{.field80 = 1, .avatar = avatar}); }
void RequestChangeAvatarFrame(u16 frame) { send(MSG_REQUEST_CHANGEAVATARFRAME{.field80 = 2, .frame = frame}); }
void RequestBuyAvatarFrame(u16 frame) { send(MSG_REQUEST_BUYAVATARFRAME{.frame = frame}); }
void RequestPlayerInformation(i64 user) { sendQuestion(MSG_REQUEST_PLAYERINFORMATION{.user = user}); }
void RequestPlayerHeadInfo(i64 user) { sendQuestion(MSG_REQUEST_PLAYERHEADINFO{.field12 = 1, .user = user}); }
void RequestPlayerHeadInfos(const std::vector<i64>* users) {
    MSG_REQUEST_PLAYERHEADINFOS request{.count = u8(std::min<size_t>(users->size(), 10))};
    request.users(*users);
    sendQuestion(request);
}
void RequestCLientUnify(E_REQUEST_TYPE operation, int a, int b, int c) { sendOperation(operation, a, b, c); }
void RequestNoticeVersion() { send<1139, 9>(unanswered); }

RESP_TO(6345, RespActivityClose, GameFrame, Server_TeamActivityClose);
HANDLER(6167, RespFunctionState) {
    CashRewardFrame::m_pThis->Server_RespFunctionState(m);
    AllianceWelfareFrame::m_pThis->RespFunctionState(m);
    BattleEntraceFrame::m_pThis->RespFunctionState(m);
    GameFrame::m_pThis->Server_RespFunctionState(m);
}
