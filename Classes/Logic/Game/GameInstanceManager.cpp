/*
 * Collects the attackers that the server announces and puts them on the battle map once the list
 * is complete. In a defensive battle heroes, pets and soldiers come in separate messages, and the
 * last soldier message starts _attack; a hero trial comes in one message that starts _invade at
 * once. Both ways share the same lists and empty them at the end. The camp functions stand apart
 * and work only on the heroes they are given.
 */
#include "Classes/Logic/Game/GameInstanceManager.h"

#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Battle/MonsterAttack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/InstanceHandler.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"

static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }

void GameInstanceManager::Reset() {
    m_heroes.clear();
    m_soldiers.clear();
    m_pets.clear();
    m_lastWave = 0;
}

// ---- collecting

// Messages that come after the player has left are dropped.
static bool isIn(E_Game_State state) { return GameLogic::m_pThis->GetState() == state; }

void GameInstanceManager::PushGameHero(MSG_RESP_INSTANCE_HERO* message) {
    if (!isIn(State_DefensiveBattle)) return Reset();
    // The first message of an attack clears what an earlier one left, and later ones add to it.
    // Pets are cleared here too, so they must come after the first hero message.
    if (!message->continues) Reset();
    for (const InstanceHero& hero : message->heroes()) m_heroes.push_back({hero, message->wave});
    m_lastWave = std::max(m_lastWave, message->wave);
}

void GameInstanceManager::PushGamePet(MSG_RESP_INSTANCE_PET* message) {
    if (!isIn(State_DefensiveBattle)) return Reset();
    for (const InstancePet& pet : message->pets()) m_pets.push_back(pet);
}

void GameInstanceManager::PushGameSoldier(MSG_RESP_INSTANCE_SOLDIER* message) {
    if (!isIn(State_DefensiveBattle)) return Reset();
    for (const InstanceSoldiers& soldiers : message->soldiers()) m_soldiers.push_back({soldiers, message->wave});
    m_lastWave = std::max(m_lastWave, message->wave);
    // The soldier message without "more" ends the collecting, so heroes and pets must have arrived
    // before it.
    if (!message->more) _attack();
}

void GameInstanceManager::PushGameHero(MSG_RESP_HERO_INVADE_HERO* message) {
    // An invasion comes whole, so old entries go first, even when the new message is then dropped
    // for its state or its result.
    Reset();
    if (!isIn(State_HeroTrial) || message->result) return;
    for (const auto& hero : message->heroes())
        m_heroes.push_back({{hero.baseId, hero.talent, u8(hero.skillLevel), u8(hero.level), hero.id, hero.group}, 0});
    _invade();
}

// ---- the attack

// The order of these calls must stay: they take the battle's random numbers.
void GameInstanceManager::_sendHero(const InstanceHero& entry, Kq_Point_ around) {
    constexpr i16 NoSite = -1;
    Hero* hero = monsters::makeHero(entry.baseId, entry.id, entry.level, entry.skillLevel, entry.talent);
    // Without a hero its pet is left out as well, and the others still come.
    if (!hero) return;
    // A pet belongs to the hero whose id it carries, not to a base id; the first match counts.
    const auto pet = std::ranges::find(m_pets, entry.id, [](const InstancePet& pet) { return int(pet.hero); });
    if (pet != m_pets.end()) monsters::givePet(hero, pet->baseId, pet->level, pet->skillLevel);
    monsters::send(hero, around, NoSite);
}

void GameInstanceManager::_attack() {
    monsters::withdraw();
    SceneBattleInterface::Instance()->ReSetTeamId(-1);
    DefendsiveBattleWatchFrame::m_pThis->BeginBattle();

    Kq_Point_ center{};
    // The counter is an int, because a u8 could never pass a last wave of 255.
    for (int wave = 0; wave <= m_lastWave; ++wave) {
        // One place is drawn for each wave number, even for a wave without attackers: with waves 0
        // and 2 three places are drawn. Skipping the empty one would shift the random numbers that
        // follow.
        center = battle()->region.GetRandPos();
        for (const auto& hero : m_heroes)
            if (hero.wave == wave) _sendHero(hero.entry, center);
        for (const auto& soldiers : m_soldiers)
            if (soldiers.wave == wave)
                monsters::send(soldiers.entry.baseId, soldiers.entry.level, soldiers.entry.count, center);
    }
    SceneBattleInterface::Instance()->AddMonsterAttackData();
    // The center is still that of the last wave.
    monsters::lookAt(center);
    Reset();
}

// Heroes of one group share a place. All places are drawn before the first hero is made, in the
// order in which the groups first appear: groups 2, 1, 2 take two draws, the first for group 2.
void GameInstanceManager::_invade() {
    monsters::withdraw();
    HeroBattleWatchFrame::m_pThis->BeginBattle();
    std::map<int, Kq_Point_> places;  // by group
    for (const auto& hero : m_heroes)
        if (!places.contains(hero.entry.group)) places[hero.entry.group] = battle()->region.GetRandPos();
    SceneBattleInterface::Instance()->ReSetTeamId(-1);
    // Needed because back() below must not be called on an empty list.
    if (m_heroes.empty()) return;
    for (const auto& hero : m_heroes) _sendHero(hero.entry, places[hero.entry.group]);
    SceneBattleInterface::Instance()->AddHeroAttackData();
    monsters::lookAt(places[m_heroes.back().entry.group]);
    Reset();
}

// ---- camps

// -1: no camp, or several camps with the same number of heroes.
static int mostOf(const std::map<int, int>& counts) {
    // The test for equality must come before the one for a new maximum, which would otherwise
    // count as even with itself. Counts 2, 2, 1 give the first camp, then -1, and stay there; 2,
    // 2, 3 end with the third camp, because a higher count settles the tie.
    int camp = -1, most = 0;
    for (auto [race, count] : counts) {
        if (count == most) camp = -1;
        if (count > most) std::tie(camp, most) = std::pair(race, count);
    }
    return camp;
}

const T_HeroCampLvlInfo* GameInstanceManager::GetProtectorData(const std::vector<Hero*>& heroes) {
    std::map<int, int> counts;
    std::map<int, const T_HeroCampLvlInfo*> levels;
    for (const Hero* hero : heroes) {
        if (!hero->protectorLevel || !hero->info) continue;
        const u16 race = hero->info->Race;
        // The old count is tested, so the level comes from the first counted hero of each camp,
        // and later heroes only raise the count.
        if (!counts[race]++) levels[race] = StaticDB::GetHeroCampLvlInfo(race, hero->protectorLevel);
    }
    // Races are u16, so the -1 of a tie is never a key in levels.
    return ValueOf(levels, mostOf(counts));
}

// Ids without a row in the hero table are passed over.
int GameInstanceManager::GetProtectorRace(const std::vector<int>& heroes) {
    std::map<int, int> counts;
    for (int id : heroes)
        if (const T_HeroInfo* info = StaticDB::GetHeroInfo(u16(id))) ++counts[info->Race];
    return mostOf(counts);
}
