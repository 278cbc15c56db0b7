/*
 * Keeps the bonuses of a battle in maps and works those of the modes into the figures of heroes
 * and buildings. SetSceneAddtional() files a bonus under its key; CalcAddtional() looks the keys
 * up and changes the object in place, so bonuses have to be set before the object enters. What
 * relics give is only stored here by owner and handed back by the getters.
 */
#include "battle/BattleBonus.h"

#include "Classes/DBC/Find.h"
#include "battle/CBaseBuilding.h"

using Bonus = Kq_Scene_Addtional;

// ---- from modes

static constexpr u8 OfBuildings = 100;

// The key leaves out the amount, so a fixed value and a percentage for the same target share one
// entry, and deleting removes both. Bonuses for all get id 0 because CalcAddtional() looks them up
// with 0.
BattleBonus::Key BattleBonus::keyOf(const Bonus& bonus) {
    const u16 id = bonus.objects == Bonus::For_All ? 0 : bonus.object;
    return {bonus.owner, bonus.camp, bonus.objects, id, bonus.attribute};
}

bool BattleBonus::SetSceneAddtional(const Bonus* bonus) {
    if (bonus->camp > 1 || bonus->objects > Bonus::For_All || bonus->isPercentage > 1) return false;
    // A fixed value may be negative, which lowers an Add_ attribute; a percentage must be at least
    // 1.
    if (bonus->isPercentage ? bonus->value < 1 : !bonus->value) return false;
    // The greatest hit points of all buildings count among the heroes' values here: alone, they change nothing.
    if (bonus->objects == Bonus::For_All)
        (bonus->attribute <= OfBuildings + Set_MaxHP ? m_hasForHeroes : m_hasForBuildings) = true;
    Amount& amount = m_amounts[keyOf(*bonus)];
    (bonus->isPercentage ? amount.percent : amount.value) = bonus->value;
    return true;
}

void BattleBonus::DelSceneAddtional(const Bonus* bonus) { m_amounts.erase(keyOf(*bonus)); }

// Bonuses go from general to special: for all, for a kind, for one object. So a value set for one object replaces the
// others.
void BattleBonus::CalcAddtional(CBaseObject* object) {
    if (!object->IsHero() && !object->IsBuilding()) return;
    if (object->IsHero() ? m_hasForHeroes : m_hasForBuildings) addTo(object, Bonus::For_All, 0);
    addTo(object, Bonus::For_BaseId, object->baseId);
    addTo(object, Bonus::For_Key, object->key);
}

static i32 toHP(i64 value) { return i32(std::min<i64>(value, INT32_MAX)); }

void BattleBonus::addTo(CBaseObject* object, u8 objects, u16 id) const {
    const auto amountOf = [&](int attribute) {
        const u8 offset = object->IsBuilding() ? OfBuildings : 0;
        // The owner is 0 in this lookup, so bonuses filed under another owner don't take part.
        const Amount* amount = Find(m_amounts, {0, object->camp, objects, id, u8(attribute + offset)});
        return amount ? *amount : Amount{};
    };
    const auto changed = [&](int attribute, i64 figure) {
        const auto [value, percent] = amountOf(attribute);
        // The percentage is the new share of the old figure: 5000 turns 1000 into 500. A positive
        // value goes before it.
        return value > 0 ? value : percent > 0 ? figure * percent / 10000 : figure;
    };
    object->SetMaxHP(toHP(changed(Set_MaxHP, object->GetMaxHP())));
    object->attack = u32(changed(Set_Attack, object->attack));
    // Comes after the maximum, which caps it: if the maximum is cut from 1000 to 600, an object
    // with 1000 enters with 600.
    object->SetCurrHP(i32(std::min<i64>(changed(Set_HP, object->GetCurrHP()), object->GetMaxHP())));
    object->mana = u16(changed(Set_MP, object->mana));
    if (const i32 skill = amountOf(Set_Skill).value; skill > 0 && object->IsBuilding())
        static_cast<CBaseBuilding*>(object)->skill = u16(skill);
    // From parts per ten thousand to percent: 2500 becomes 25.
    if (const i32 percent = amountOf(Set_DamageTaken).percent; percent > 0)
        object->spell.ModifyLessenDamage_(i16(percent / 100), true);

    for (int attribute = Add_MaxHP; attribute <= Add_Crit; ++attribute) raise(object, attribute, amountOf(attribute));
    // Comes on top of the attribute's own bonus: with 1000 for each, an attack of 1000 goes to
    // 1100, then to 1210.
    const Amount toAll = amountOf(Add_ToAll);
    for (int attribute = Add_Crit; attribute >= Add_MaxHP; --attribute) raise(object, attribute, toAll);
}

// Here the percentage is added to the whole, unlike in changed(): 5000 turns 1000 into 1500. Any
// value but 0, even a negative one, displaces the percentage.
i64 BattleBonus::plus(i64 figure, Amount amount) {
    return amount.value ? figure + amount.value : ScaledBy(figure, 10000 + i64(amount.percent), 10000);
}

void BattleBonus::raise(CBaseObject* object, int attribute, Amount amount) {
    if (!amount.value && !amount.percent) return;
    const auto raise = [&](i32& figure) { figure = i32(plus(figure, amount)); };
    switch (attribute) {
        case Add_MaxHP:
            object->SetMaxHP_A(toHP(plus(object->GetMaxHP(), amount)));
            // The current hit points get the same bonus: a fixed 200 turns 600 of 1000 into 800 of
            // 1200.
            return object->SetCurrHP(toHP(plus(object->GetCurrHP(), amount)));
        case Add_Attack:
            object->attack = u32(plus(object->attack, amount));
            return;
        case Add_Tenacity:
            return raise(object->tenacityLevel);
        case Add_CritDamage:
            return raise(object->critDamageLevel);
        case Add_Dodge:
            return raise(object->dodge);
        case Add_Roquet:
            return raise(object->roquet);
        case Add_Crit:
            return raise(object->critLevel);
    }
}

// ---- from relics

void BattleBonus::SetHolySpiritAttribute(i64 owner, const std::array<u32, 7>& values) {
    const auto [hp, attack, tenacity, critDamage, dodge, roquet, crit] = values;
    m_spiritAttributes[owner] = {i32(hp),    i32(attack), i32(tenacity), i32(critDamage),
                                 i32(dodge), i32(roquet), i32(crit)};
}

SrtHolySpiritAttribute BattleBonus::GetHolySpiritAttribute(i64 owner) const {
    const auto* values = Find(m_spiritAttributes, owner);
    return values ? *values : SrtHolySpiritAttribute{};
}

void BattleBonus::SetHolySpiritBuffer(i64 owner, u16 id, i32 value) {
    constexpr u8 WholeBuffer = 255;
    if (!id) return;
    SrtHolySpiritBuffer& buffer = m_spiritBuffers[owner];
    const bool isType = id <= 1000;
    // Above 1000 the id itself is stored as the value, and the value passed in is dropped: id 1500
    // gives type 255 with 1500. Both vectors grow together, so equal indexes belong together.
    buffer.types.push_back(isType ? u8(id) : WholeBuffer);
    buffer.values.push_back(isType ? value : id);
}

const SrtHolySpiritBuffer* BattleBonus::GetHolySpiritBuffer(i64 owner) const { return Find(m_spiritBuffers, owner); }

void BattleBonus::SetHolyFoundry(i64 owner, u16 part, u16 id, i32 value) {
    // The entry is made before the id is tested, so even after a call with id 1000
    // GetHolyFoundry() returns a record, not null.
    SrtHolyFoundryInfo& info = m_foundry[{owner, part}];
    if (id > 999) return;
    info.types.push_back(u8(id));
    info.values.push_back(value);
}

const SrtHolyFoundryInfo* BattleBonus::GetHolyFoundry(i64 owner, u16 part) const {
    return Find(m_foundry, {owner, part});
}

void BattleBonus::SetHolyFoundrySkill(i64 owner, u16 part, u16 skill, i32 value) {
    m_foundry[{owner, part}].skills[skill] = i16(value);
}

const std::map<u16, i16>* BattleBonus::GetHolyFoundrySkill(i64 owner, u16 part) const {
    const auto* info = GetHolyFoundry(owner, part);
    return info ? &info->skills : nullptr;
}

void BattleBonus::SetGodDemonData(i64 owner, const DivinityBattleHeroData* data) {
    if (data) m_godDemons[{owner, data->hero}] = data->attributes;
}

const GodDemonInfo* BattleBonus::GetGodDemonData(i64 owner, i32 hero) const { return Find(m_godDemons, {owner, hero}); }
