/*
 * Starts battles of the campaign and of the camp's towers, sweeps stages, claims rewards, and
 * distributes the answers. The opposing side of a battle arrives in several messages, which
 * DungePlayer collects; the two BattleAnswers list which ids belong to which kind of battle.
 * Progress and rewards go to the classes that keep them.
 */
#include "Classes/Net/NetCenter/DungenHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "battle/BindHeroMessages.h"
#include "localdata/UserLocalData.h"

void RequestEctypeInfo(u16 dungen, bool revives) { send(MSG_REQUEST_ECTYPEINFO{.dungen = dungen, .revives = revives}); }
void RequestAddEctypeNum() { send<1807, 8>(); }
void RequestEctypeReward(int chest) { send(MSG_REQUEST_ECTYPEREWARD{.chest = chest}); }
void RequestCampDungeonInfo(u16 floor, int tower, int unnamed) {
    send(MSG_REQUEST_CAMPDUNGEONINFO{.floor = floor, .tower = tower, .unnamed16 = unnamed});
}
void RequestCampDungeonDayReward(int item) { send(MSG_REQUEST_CAMPDUNGEONDAYREWARD{.item = item}); }
void RequestUpdateCampDungeon() { sendQuestion<1826, 8>(answeredBy<1822>); }

// The heroes of the saved line-up get the experience.
void RequestEctypeClean(u16 dungen, u16 sweeps) {
    // sweeps travels as a single byte, so it has to stay within 255.
    MSG_REQUEST_ECTYPECLEAN request{.dungen = dungen, .sweeps = u8(sweeps)};
    request.heroes(UserLocalData::s_pInstance->GetFreeHeroIds(ULD_CLEAN_HERO));
    send(request, answeredBy<1811>);
}

// A new message for the opposing side needs an entry here as well as its handler below.
static const BattleAnswers s_stageBattle({Pending_Dungen}, {1801, 1804, 1805, 1806, 1809, 1857, 1860});
// DungePlayer's methods say Dungen where the messages say Ectype, so RESP_TO names the method.
RESP_TO(1801, EctypeInfo, DungePlayer, Server_RespDungenInfo);
RESP_TO(1804, EctypeBuilding, DungePlayer, Server_RespDungenBuilding);
RESP_TO(1805, EctypeSoldier, DungePlayer, Server_RespDungenSoldier);
RESP_TO(1806, EctypeHero, DungePlayer, Server_RespDungenHero);
RESP_TO(1857, EctypePet, DungePlayer, Server_RespDungenPet);
RESP(1860, EctypeSoulArms, DungePlayer);
RESP_TO(1809, EctypeBuildingPlus, DungePlayer, Server_RespDungenBuildingPlus);

RESP(1808, AddEctypeNum, Player);
RESP(1811, EctypeClean, Player_Attack);
RESP(1814, EctypeReward, Player);
RESP(1815, EctypeSectionReward, Player);

// Both receive the message whatever its kind, as campaign and tower defence share this record of
// passed stages.
HANDLER(1803, RespPassEctype, MSG_RESP_PASSECTYPE) {
    GetMainPlayer()->Server_RespPassDungens(m);
    my<Player_TowerDefence>()->Server_RespPassTowerDefense(m);
}

// Four pending states share these answers. 1822 and 1824 are left out, as they concern progress
// and rewards and not a battle.
static const BattleAnswers s_towerBattle({Pending_CampDungeon, Pending_CampDungeonPlus, Pending_HolyFire,
                                          Pending_HolyFire2},
                                         {1817, 1818, 1820, 1821});
HANDLER(1817, RespCampDungeonInfo, MSG_RESP_CAMP_DUNGEON_INFO) {
    // Towers numbered above CampTower_Forbidden are not passed to DungePlayer.
    if (m->tower <= CampTower_Forbidden) GetDungePlayer()->Server_RespCampDungeonInfo(m);
}

RESP(1818, CampDungeonBuilding, DungePlayer);
RESP(1820, CampDungeonHero, DungePlayer);
RESP(1821, CampDungeonPet, DungePlayer);
RESP(1822, UpdateCampDungeon, Player_Camp);
RESP(1824, CampDungeonDayReward, Player_Camp);
