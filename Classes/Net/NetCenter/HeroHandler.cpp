/*
 * Turns calls from the game into hero requests and hands the answers to the objects that keep the
 * state. A sender either fills a record from its arguments or passes on one that a screen has
 * filled; the result comes back separately, through a handler under its own message id. Answers
 * are split by topic: growth, talents, posts and training each have a player object of their own,
 * while records that name an owner may concern another player.
 */
#include "Classes/Net/NetCenter/HeroHandler.h"

#include <span>

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Net/NetCenter/ByOwner.h"
#include "Classes/Net/NetCenter/OtherCityHandler.h"
#include "battle/BindHeroMessages.h"

// ---- drawing heroes

void RequestHeroInfo() { send<1500, 8>(unanswered); }
void RequestCreateHero(u8 kind, u8 draws) { send(MSG_REQUEST_CREATEHERO{.kind = kind, .draws = draws}); }
void RequestCreateHeroEx(u8 kind, u8 draws) { send(MSG_REQUEST_CREATEHEROEX{.kind = kind, .draws = draws}); }
void RequestExchangeHeroChip(int baseId) { send(MSG_REQUEST_EXCHANGEHEROCHIP{.baseId = baseId}); }
void RequestExchangeHeroChipEx(int baseId) { send(MSG_REQUEST_EXCHANGEHEROCHIPEX{.baseId = baseId}); }
void RequestBatchExchangeHeroChip(u8 asCards, int hero, int count) {
    send(MSG_REQUEST_BATCHEXCHANGEHEROCHIP{.asCards = asCards, .hero = hero, .count = count});
}
void RequestAddHeroGrid(int count) { send(MSG_REQUEST_ADDHEROGRID{.count = u8(count)}); }
void RequestHeroManualExchange(int hero, u16 count) {
    send(MSG_REQUEST_HEROMANUALEXCHANGE{.hero = u16(hero), .count = count});
}

// ---- growth

void RequestUpgradeHero(u32 hero, const u32* consumed, u8 count) {
    constexpr u8 Most = 5;
    // The request has room for five consumed heroes. A longer list is dropped whole rather than
    // cut, and the caller isn't told; an empty one is still sent.
    if (count > Most) return;
    const std::span heroes(consumed, count);
    MSG_REQUEST_UPGRADEHERO request{.hero = hero};
    request.heroes(heroes);
    send(request);
}
void RequestUpgradeHeroStar(int hero) {
    send(MSG_REQUEST_UPGRADEHEROSTAR{.hero = hero});
    // Posted as soon as send returns, whatever it returned, so listeners learn that the request
    // was made and not that the star was gained.
    NC::Notify(HeroRequestSent);
}
// The record is dereferenced at once, so it must not be null; the same holds for the other senders
// that take a record by pointer.
void RequestHeroAwake(MSG_REQUEST_HERO_AWAKE* request) { send(*request); }
void RequestAutoHeroUpgrade(MSG_REQUEST_AUTOHEROUPGRADE* request) { send(*request); }
void RequestHeroTopLvUpgrade(int hero) { send(MSG_REQUEST_HEROTOPLVUPGRADE{.hero = hero}); }
void RequestHeroTopLvAutoUpgrade(MSG_REQUEST_HEROTOPLV_AUTOUPGRADE* request) { send(*request); }
void RequestReviveHero(u32 hero) { send(MSG_REQUEST_REVIVEHERO{.hero = hero}); }
void RequestUseConsumeItem(u32 target, const ItemInfo* items, i16 count) {
    // A negative count would turn into a huge unsigned length. It becomes 0 instead, and the
    // request goes out without items.
    const std::span used(items, std::max<i16>(count, 0));
    MSG_REQUEST_USECONSUMEITEM request{.target = target};
    request.used(used);
    send(request);
}

// ---- talents

void RequestRefreshHeroTalent(u32 hero, int mode) {
    constexpr int Keep = 1;
    const MSG_REQUEST_REFRESHHEROTALENT request{.mode = mode, .hero = hero};
    send(request, {}, mode == Keep ? Way::Now : Way::Queued);
}
// The id is cut to one byte here, unlike in the other talent requests: 300 would be sent as 44.
void RequestUpgradeHeroTalent(u32 hero) { send(MSG_REQUEST_UPGRADEHEROTALENT{.hero = u8(hero)}); }
void RequestRefreshHeroTalentSkip(MSG_REQUEST_REFRESHHEROTALENT2_SKIP* request) { send(*request); }
void RequestActiveTalentSkill(u32 hero, int slot) {
    send(MSG_REQUEST_ACTIVETALENTSKILL{.hero = hero, .slot = u8(slot)});
}
void RequestResetHeroSkill(u32 hero) { sendOperation<1507>(63, hero); }

// ---- posts, line-ups, training

void RequestSetHeroBase(int post, int hero) { send(MSG_REQUEST_SETHEROBASE{.post = post, .hero = hero}); }
void RequestSetHeroTotemBase(int totem, int hero, int value) {
    send(MSG_REQUEST_SETHEROTOTEMBASE{.totem = totem, .hero = hero, .value = u8(value)});
}
void RequestBuildingBindHero(u32 building, const u32* heroes, u8 count) {
    const std::span bound(heroes, count);
    // The ids come in as u32, but the record keeps each bound hero in a single byte and has room
    // for three.
    MSG_REQUEST_BUILDINGBINDHERO request{.building = u16(building)};
    request.bound(bound);
    send(request);
}
void RequestStationedHero(int station, const std::vector<int>& heroes) {
    MSG_REQUEST_STATIONEDHERO request{.station = u16(station)};
    request.heroes(heroes);
    send(request);
}

void RequestSetHeroLineup(MSG_REQUEST_SETHEROLINEUP* request) { send(*request, unanswered); }

void RequestHeroTrain(u16 slot, const std::vector<u16>& heroes, const std::vector<u16>& items) {
    constexpr size_t Most = 50;
    std::map<u16, u16> counts;
    // Equal items become one entry with a count, in ascending order of item: 9, 7, 7 gives {7, 2}
    // and {9, 1}. Only the first 50 are counted, so the entries can't outnumber the record's 50
    // rows.
    for (size_t i = 0; i < std::min(items.size(), Most); ++i) ++counts[items[i]];
    std::vector<ItemInfo> used;
    for (auto [item, count] : counts) used.push_back({item, count});
    // Both numbers are set by hand. itemCount is taken before equal items are merged: 9, 7, 7
    // gives 3, though only two entries follow.
    MSG_REQUEST_HEROTRAIN request{.slot = slot, .heroCount = u8(heroes.size()), .itemCount = u8(items.size())};
    request.heroes(heroes);
    request.used(used);
    send(request);
}
bool RequestHeroTrainReward(u16 slot) { return send(MSG_REQUEST_HEROTRAINREWARD{.slot = slot}); }

// ---- answers

RESP_BY_OWNER(1559, HeroInfo, MSG_RESP_HEROINFOEX);
RESP_BY_OWNER(1336, BuildingBindHero, MSG_RESP_BUILDINGBINDHERO);
RESP_BY_OWNER(4211, StationedHeroInfo, MSG_RESP_HERO_STATIONED_INFO);

// Only details of the user's own heroes are taken; with another owner the message is dropped.
HANDLER(1560, RespExtendHeroinfo, MSG_RESP_EXTENDHEROINFOEX) {
    if (m->owner == GetUserId()) my<Player_Hero>()->Server_RespExtendHeroinfo(m);
}
// The same record as for 1560, but its separate id already decides the receiver, so owner isn't
// looked at.
HANDLER(1535, RespExtendHeroinfoEnemy, MSG_RESP_EXTENDHEROINFOEX) { GetChoosePlayer()->Server_RespExtendHeroinfo(m); }

RESP_TO(1513, RespHeroAddHeroGrid, Player_Hero, Server_RespAddHeroGrid);
RESP(1517, TakeHero, Player_Hero);

RESP(1507, UpgradeHero, Player_HeroGrowth);
RESP(1509, UpgradeHeroStar, Player_HeroGrowth);
RESP(1545, HeroAwake, Player_HeroGrowth);
RESP(1571, AutoHeroUpgrade, Player_HeroGrowth);
RESP(6201, HeroTopLvUpgrade, Player_HeroGrowth);
RESP(6217, HeroTopLvAutoUpgrade, Player_HeroGrowth);
RESP(1522, MosterAwardHeroExp, Player_HeroGrowth);
RESP_TO(2503, RespUpgradeHeroExp, Player_HeroGrowth, UpgradeHeroExp);

RESP_TO(1521, RespHeroRefreshHeroTalent, Player_HeroTalent, Server_RespFreshTalent);
RESP_TO(1573, RespRefreshHeroTalentSkip, Player_HeroTalent, Server_RespFreshTalentSkip);
RESP(1543, UpgradeTalent, Player_HeroTalent);
RESP(1558, ActiveTalentSkill, Player_HeroTalent);

RESP(1505, SetHeroBase, Player_HeroPosts);
RESP(1551, SetHeroTotemBase, Player_HeroPosts);
RESP(4210, StationedHero, Player_HeroPosts);
RESP(1519, ReviveHero, Player_Hero);
RESP(1067, HeroAutoRevive, Player_Hero);
RESP(1422, HeroTrainDB, Player_HeroTrain);
RESP(1424, HeroTrain, Player_HeroTrain);
RESP(1426, HeroTrainReward, Player_HeroTrain);
RESP(1527, SetHeroLineup, CHeroTeamMgr);

RESP_TO(1044, RespBattleBaseHero, SceneBattleInterface, SetBattleBaseHero);
RESP(2015, BattleNoMatchHead, Player_Battle);
RESP(2016, BattleFpsData, Player_ModeBattles);

std::vector<UnchartedHero> MSG_RESP_UNCHARTED_SYNC_LINEUP::heroes() const {
    // A tenth entry would start at byte 56 + 9 * 88 = 848, beyond the record's 841 bytes, so at
    // most 9 are read whatever count says.
    constexpr int First = 56, Size = 88, Most = 9;
    std::vector<UnchartedHero> heroes;
    // The id is put together low byte first: 0x2C, 0x01 gives 300. The position is byte 5 of the
    // entry.
    for (const u8* entry = bytes + First; heroes.size() < std::min<size_t>(count, Most); entry += Size)
        heroes.push_back({static_cast<i16>(entry[0] | entry[1] << 8), entry[5]});
    return heroes;
}
