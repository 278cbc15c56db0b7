/*
 * Gathers the bonuses that the server sends for each owner before a battle and passes them to the
 * battle's processor. Each of the three handlers fills a map of its own. SetHolyBattleData only
 * reads them, so they last until BattleHolyClear or until a first message of the same kind starts
 * that map again.
 */
#include "Classes/Logic/HolyFire/Player_HolyBattles.h"

#include "Classes/Net/NetCenter/HolyHandler.h"

void Player_HolyBattles::Server_RespBattleHoly(MSG_RESP_HOLY_BATTLEDATA_INFO* message) {
    if (message->isFirst == 1) m_relics.clear();
    m_relics[message->data.owner].push_back(message->data);
}

// The data of a side may come in several messages.
template <class Side, class Records>
static void keep(std::map<i64, Side>& sides, bool isFirst, i64 owner, const Records& records) {
    // The first message drops the records of all sides, not just its owner's, so the other side's
    // must come after it.
    if (isFirst) sides.clear();
    Side& side = sides[owner];
    for (const auto& record : records) side.push_back(record);
}

void Player_HolyBattles::Server_RespEquipEffectBattleData(MSG_RESP_EQUIP_EFFECT_BATTLEDATA_INFO* message) {
    keep(m_equipment, message->isFirst == 1, message->owner, message->heroes());
}

void Player_HolyBattles::Server_RespDivinityBattleData(MSG_RESP_DIVINITY_BATTLEDATA_INFO* message) {
    keep(m_divinity, message->isFirst == 1, message->owner, message->heroes());
    for (DivinityBattleHeroData& hero : m_divinity[message->owner])
        hero.hero = u16(hero.hero);  // the message only fills two bytes
}

void Player_HolyBattles::SetHolyBattleData(IBaseProcessor* battle) const {
    if (!battle) return;
    for (const auto& [owner, relics] : m_relics) battle->SetHolySpiritDataVec(relics);
    for (const auto& [owner, heroes] : m_equipment)
        for (const EquipEffectBattleHeroData& hero : heroes) {
            // The count comes from the message, so the array's size limits it too.
            for (size_t i = 0; i < std::min<size_t>(hero.count, hero.effects.size()); ++i)
                battle->SetHolyFoundry(owner, hero.hero, hero.effects[i].id, hero.effects[i].value,
                                       hero.effects[i].kind);
            if (SceneBattleRecord* record = battle->GetRecord()) record->SetHolyFoundry(owner, hero);
        }
    for (const auto& [owner, heroes] : m_divinity)
        for (const DivinityBattleHeroData& hero : heroes) battle->SetGodDemonData(owner, &hero);
}

void Player_HolyBattles::BattleHolyClear() { *this = {}; }
