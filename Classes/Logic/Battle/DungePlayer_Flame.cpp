// Battles of the Holy Fire: against monsters of a level, or against a player who is robbed.
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"

// The defenders come first, in a message that only fills the hero and pet lists; the message of
// the battle then takes them from there. It sets opponent and team, lets one of the two
// _defendFlame methods enter the heroes with their protector, and changes the game state at the
// end.
constexpr i64 Nobody = -1;

void DungePlayer::Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message) {
    for (const MSG_BATTLE_HERO_INFO& record : message->heroes()) {
        Hero* hero = BattleHeroToHero(record);
        if (!hero) continue;
        // Heroes and pets are stored under the lower 16 bits of their ids, and the binding uses
        // the same shortened numbers, so that it finds both.
        GetHeroList()[u16(hero->id)] = hero;
        if (!hero->pet) continue;
        GetPetList()[u16(hero->pet->id)] = hero->pet;
        _bindHeroPet(u16(hero->id), u16(hero->pet->id));
    }
}

void DungePlayer::Server_RespFlamePlunderBattle(const MSG_RESP_FLAME_PLUNDER_BATTLE* message) {
    const bool isPlayer = message->kind == message->Player;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    SetName("");
    // A target of 4294967301 becomes 5. This must be set before _defendFlame, which reads the id
    // again as the protector's owner.
    SetUserId(isPlayer ? i32(message->target) : Nobody);  // the battle knows him by the lower half of his id
    battles->ReSetTeamId(GetUserId());
    battles->SetDefenderBattlePower(0, 10000);
    // For monsters the target isn't a player but the number of the dungeon, which selects the
    // level's row.
    isPlayer ? _defendFlame() : _defendFlame(message->target);
    GameStateMgr::m_pThis->PushGameState(isPlayer ? State_FlameRaid : State_FlamePlunder);
    GameAIManager::Instance()->setCurrHome(this);
    if (!isPlayer) return;
    HolyFireBattleFrame::m_pThis->Server_RespFlamePlunderBattle(message);
    HolyFireBattleFrame::m_pThis->SendBuffNode(message->buffs[0], message->buffs[1]);
}

void DungePlayer::_defendFlame() {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    _bindHeroes([battles](Hero* hero, u16 site) { battles->PushDefenderHero(hero, site); });
    std::vector<Hero*> bound;  // those at totems count, too
    // Built from the whole list instead of in the callback above: a hero counts if there is a
    // building at his site.
    for (const auto& [id, hero] : GetHeroList())
        if (GetBuilding(hero->GetHeroSiteID())) bound.push_back(hero);
    battles->PushProtector(Camp_Defender, GetUserId(), bound);
}

// Monsters have the protector of their level, with its bonuses.
void DungePlayer::_defendFlame(i64 dungeon) {
    const T_HolyFireLevelInfo* info =
        StaticDB::GetHolyFireLevel(Player_HolyFire::m_pThis->GetInfo().difficulty, u16(dungeon));
    // Without a table row the zeroed level stands in: the monsters still fight, but with no
    // bonuses. As a named object it lives as long as the reference to it.
    const T_HolyFireLevelInfo none{}, &level = info ? *info : none;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    // Done before the heroes are bound, so that they enter the battle with this level.
    for (const auto& [id, hero] : GetHeroList()) hero->SetProtectorLv(u8(level.MonsterCamp));
    _bindHeroes([&](Hero* hero, u16 site) { battles->PushCampDungeonHero(hero, site, level.UpHp, level.UpAdd); });
    if (const T_HeroCampLvlInfo* protector = StaticDB::GetHeroCampLvlInfo(level.CampType, u8(level.MonsterCamp)))
        battles->PushProtector(Camp_Defender, Nobody, *protector);
}
