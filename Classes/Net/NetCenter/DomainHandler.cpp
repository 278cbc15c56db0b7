/*
 * Turns actions in the alliance's city into messages and passes the server's answers on to the
 * players' data and the open screens. Changes to buildings, blessings and heroes go to
 * Player_Domain, the course of a defence to ConsortiaPlayer, and the battle blessings to
 * Player_AllianceAid. The senders keep no state: most name the message ids that count as their
 * answer, and the city changes when those arrive. Requests that need an alliance take its id from
 * the player's own membership, apart from the question for a city's buildings, which can name
 * another alliance.
 */
#include "Classes/Net/NetCenter/DomainHandler.h"

#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Battle/Player_AllianceAid.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"

// Read anew for each request, so a change of alliance takes effect with the next message.
static i32 myAlliance() { return GetMainPlayer()->GetConsortiaMySelf()->consortiaId; }

// ---- buildings

// All members hear of a change; some servers also answer whoever made it.
constexpr auto ByBuilding = answeredBy<2257, 3503>;

void RequestDomainBuildingInfo(int alliance) {
    sendQuestion(MSG_REQUEST_DOMAINBUILDINGINFO{.alliance = alliance}, answeredBy<3504>);
}
void RequestDomainMovebuild(int building, u16 x, u16 y) {
    send(MSG_REQUEST_DOMAINMOVEBUILD{.alliance = myAlliance(), .building = building, .x = x, .y = y}, ByBuilding);
}
void RequestDomainCreateBuild(int kind, int building, u16 x, u16 y) {
    send(MSG_REQUEST_DOMAINCREATEBUILD{.alliance = myAlliance(), .kind = kind, .building = building, .x = x, .y = y},
         ByBuilding);
}
void RequestDomainSpeedBuilding(int building) {
    send(MSG_REQUEST_DOMAINSPEEDBUILDING{.alliance = myAlliance(), .building = building}, ByBuilding);
}
void RequestDomainCheckBuilding(int building) {
    send(MSG_REQUEST_DOMAINCHECKBUILDING{.alliance = myAlliance(), .building = building}, ByBuilding);
}
// A batch is confirmed by its own broadcast, 3536, and not by the answers in ByBuilding.
void RequestDomainBuildBatchUpdate(MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE& request) { send(request, answeredBy<3536>); }

void RequestDomainBuildBatchUpdate(E_DomainOperation operation,
                                   const std::vector<MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE::Entry>& buildings) {
    using Request = MSG_REQUEST_DOMAIN_BUILD_BATCH_UPDATE;
    // Rounds up, with 60 buildings to a message: 60 need (60 + 59) / 60 = 1, 61 need 120 / 60 = 2,
    // and an empty list sends nothing.
    const size_t total = (buildings.size() + Request::Room - 1) / Request::Room;
    for (size_t i = 0; i < total; ++i) {
        // number counts from 1 while i counts from 0, so the last message has number equal to
        // total. Both are single bytes, which limits a batch to 255 messages.
        Request request{.operation = operation, .number = u8(i + 1), .total = u8(total)};
        // Hands over all that is left, not just one message's share; of 61 buildings the second
        // message starts at index 60. The offset stays inside the list because total was rounded
        // up from its size.
        request.buildings(std::span(buildings).subspan(i * Request::Room));
        RequestDomainBuildBatchUpdate(request);
    }
}

RESP(3503, DomainOperateBuild, Player_Domain);
RESP(3536, DomainBuildUpdateBroadcast, Player_Domain);
HANDLER(3504, RespDomainBuildinfo, MSG_RESP_DOMAIN_BUILDINFO) {
    // The answer carries the id of a user, and a list meant for somebody else is dropped.
    if (m->user == u64(GetUserId())) my<Player_Domain>()->Server_RespDomainBuildinfo(m);
}

// ---- blessings

void RequestDomainBuffUpgrade(int buff) { send(MSG_REQUEST_DOMAINBUFFUPGRADE{.alliance = myAlliance(), .buff = buff}); }
void RequestDomainBuyBuffer(int buff, int operation) {
    send(MSG_REQUEST_DOMAINBUYBUFFER{.alliance = myAlliance(), .buff = u16(buff), .operation = u8(operation)});
}

RESP(3509, DomainBuffUpgrade, Player_Domain);
RESP(3513, DomainBuyBuffer, Player_Domain);
RESP(3514, DomainBufferInfo, Player_Domain);
// Unlike the blessings above, these belong to a battle and go to Player_AllianceAid.
RESP(3526, DomainBattleBuffer, Player_AllianceAid);

// ---- heroes

void RequestSetGuildHeroBase(int building, int hero) {
    send(MSG_REQUEST_SETGUILDHEROBASE{.building = building, .hero = hero}, answeredBy<2257, 3561>);
}
void RequestGuildHeroChange(u16 mark) { send(MSG_REQUEST_GUILDHEROCHANGE{.mark = mark}, answeredBy<2257, 3545>); }
void RequestGuildHeroStar(u16 hero) { send(MSG_REQUEST_GUILDHEROSTAR{.hero = hero}, answeredBy<2257, 3543>); }
void RequestGuildDonate(u8 kind, u16 hero, u16 option) {
    // One request is one donation, as times is fixed at 1.
    send(MSG_REQUEST_GUILDDONATE{.hero = hero, .option = option, .times = 1, .kind = kind});
}

RESP(3550, GuildHeroInfo, Player_Domain);
RESP(3541, GuildDonateNum, Player_Domain);
HANDLER(3537, RespGuildDonateList, MSG_RESP_GUILD_DONATE_LIST) {
    GetConsortiaPlayer()->RespGuildDonateList(m);
    // The frame is refreshed after the data has the new list, and only while it is shown.
    if (auto* heroes = CD_HeroFrame::m_pThis.Shown()) heroes->Refresh();
}
// These results need no handling: the changed hero comes as news.
HANDLER(3543, RespGuildHeroStar) {}
HANDLER(3545, RespGuildHeroChange) {}
HANDLER(3561, RespSetGuildHeroBase) {}

HANDLER(3539, RespGuildDonate, MSG_RESP_GUILD_DONATE) {
    enum { Given = 0, Over = 9 };
    constexpr int Thanks = 110077, Tomorrow = 115152;
    // Result 9 shows its own message and then leaves at the next line; other results except 0
    // leave without a word.
    if (m->result == Over) ShowMsg(Tomorrow);
    if (m->result != Given) return;
    ShowMsg(Thanks);
    CD_HeroFrame::m_pThis->RespGuildDonate(m);
}

// ---- the defence

void RequestGuildDefend(int level) { send(MSG_REQUEST_GUILDDEFEND{.level = level}); }
void RequestGuildDefendGetReward(int level, E_GuildDefendReward kind) {
    send(MSG_REQUEST_GUILDDEFENDGETREWARD{.level = level, .kind = u8(kind)});
}

// ConsortiaPlayer gets the whole defence, from its start through buildings, heroes and waves to
// the result. The reward, 3558, goes to Player_Domain instead.
RESP_TO(3552, RespGuildDefend, ConsortiaPlayer, ServerRespGuildDefend);
RESP_TO(3553, RespGuildDefendBuild, ConsortiaPlayer, ServerRespGuildDefendBuild);
RESP_TO(3554, RespGuildDefendHero, ConsortiaPlayer, ServerRespGuildDefendHero);
RESP_TO(3555, RespGuildDefendMonsterSoldier, ConsortiaPlayer, ServerRespGuildDefendMonsterSoldier);
RESP_TO(3556, RespGuildDefendMonsterHero, ConsortiaPlayer, ServerRespGuildDefendMonsterHero);
RESP_TO(3559, RespGuildDefendResult, ConsortiaPlayer, ServerRespGuildDefendResult);
RESP(3558, GuildDefendGetReward, Player_Domain);
