/*
 * Adds up damage and healing per hero and packs the sums into a message. ModifyTotal books amounts
 * under a primary id while isEnabled is set; GetTotalMsg sorts and trims the heroes of each camp
 * and shortens their sums. BattleCompleted empties the map, so sums must be read before it.
 */
#include "battle/BattleTotal.h"

#include "Classes/DBC/Find.h"
#include "battle/CBaseSoldier.h"

using Message = MSG_REQUEST_BATTLE_STATIC;

void BattleTotal::BattleCompleted() {
    isEnabled = true;
    m_heroes.clear();
}

void BattleTotal::ModifyTotal(const CBaseObject* object, E_BattleTotalType type, i32 amount) {
    if (!isEnabled || !object) return;
    // The amount moves one step up to the master; it is dropped if that is null, no hero or itself
    // summoned.
    if (object->type == Object_Pet || object->IsSummon()) object = static_cast<const CBaseSoldier*>(object)->link;
    if (!object || !object->IsHero() || object->IsSummon()) return;
    T_BattleTotalInfo& hero = m_heroes[object->primaryID];
    // A baseId of 0 marks an entry that was just created, so owner, camp and type are copied once.
    if (!hero.baseId) {
        hero.owner = object->owner;
        hero.baseId = object->baseId;
        hero.camp = object->camp;
        hero.type = u8(object->type);
    }
    // Widening before the negation keeps the lowest i32 from overflowing.
    hero.counts[type] += type == Total_Healing ? -i64(amount) : amount;
}

i64 BattleTotal::GetTotal(u16 primaryID, E_BattleTotalType type) const {
    const T_BattleTotalInfo* hero = GetHeroTotalData(primaryID);
    return hero ? hero->counts[type] : 0;
}

const T_BattleTotalInfo* BattleTotal::GetHeroTotalData(u16 primaryID) const { return Find(m_heroes, primaryID); }

u32 BattleTotal::GetRound465(i64 value, i64 divisor) {
    if (divisor <= 10) return u32(value);
    // 2,500,000 in millions gives 2, 3,500,000 gives 4 and 2,600,000 gives 3.
    const i64 whole = value / divisor, dropped = value / (divisor / 10) % 10;
    return u32(whole + (dropped > 5 || (dropped == 5 && whole % 2)));
}

// 5,300,000 becomes 5 with the unit Millions; a negative sum is shown as 0.
static u8 shorten(i64 value, u32& shown) {
    constexpr i64 Million = 1000000;
    const auto [unit, divisor] = value >= Million * Million ? std::pair(Message::MillionMillions, Million * Million)
                                 : value >= Million         ? std::pair(Message::Millions, Million)
                                                            : std::pair(Message::Ones, i64(1));
    shown = BattleTotal::GetRound465(std::max<i64>(value, 0), divisor);
    return unit;
}

static Message::Entry entryOf(const T_BattleTotalInfo& hero) {
    Message::Entry entry{};
    entry.dealtUnit = shorten(hero.counts[Total_DamageDealt], entry.dealt);
    entry.healedUnit = shorten(hero.counts[Total_Healing], entry.healed);
    entry.takenUnit = shorten(hero.counts[Total_DamageTaken], entry.taken);
    return entry;
}

Message BattleTotal::GetTotalMsg(i64 user) const {
    Message message{};
    message.head = {Message::kLength, Message::kIds[0]};
    // A user below 1 owns no hero here, so both camps are listed in full.
    const auto isOwn = [&](const auto& hero) { return user >= 1 && hero.second.owner == user; };
    const auto own = std::ranges::find_if(m_heroes, isOwn);

    for (u8 camp : {0, 1}) {
        std::vector<const T_BattleTotalInfo*> heroes;
        for (const auto& hero : m_heroes)
            if (hero.second.camp == camp && (own == m_heroes.end() || own->second.camp != camp || isOwn(hero)))
                heroes.push_back(&hero.second);
        // Sorts by damage dealt, then by damage taken; equal heroes stay in the order of their
        // ids.
        std::ranges::stable_sort(heroes, [](const T_BattleTotalInfo* a, const T_BattleTotalInfo* b) {
            return std::pair(a->counts[0], a->counts[1]) > std::pair(b->counts[0], b->counts[1]);
        });
        // The arrays of a side hold Room entries, so the loop below relies on this cut.
        heroes.resize(std::min(heroes.size(), Message::Room));

        Message::Side side{};
        Message::BaseIds ids{};
        for (size_t i = 0; i < heroes.size(); ++i) {
            side.entries[i] = entryOf(*heroes[i]);
            ids[i] = heroes[i]->baseId;
        }
        (camp ? message.attackers : message.defenders) = side;
        (camp ? message.attackerIds : message.defenderIds) = ids;
        (camp ? message.attackerCount : message.defenderCount) = u8(heroes.size());
    }
    return message;
}
