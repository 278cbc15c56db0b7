// What cards, talents, runes and legacies do to a battle.
#include "Classes/DBC/Find.h"
#include "battle/EndlessTowerProcessor.h"

// Works both ways: times is 1 when an effect starts and -1 when a higher level replaces it. A
// removal must pass the same effect that was added, or the sums no longer match the effects in
// force.
void EndlessTowerProcessor::ExpBonus::add(const T_TowerEffectInfo& effect, int times) {
    lordFlag += effect.lordExp.flag * times;
    lordValue += effect.lordExp.value * times;
    heroFlag += effect.heroExp.flag * times;
    heroValue += effect.heroExp.value * times;
}

// A hero who already has the skill is left alone, so its On_Placed cast isn't repeated. Sources
// aren't counted: one takeSkill ends the skill, whichever card, star or rune gave it.
void EndlessTowerProcessor::giveSkill(CBaseSoldier* hero, u16 skill) {
    if (hero->FindSecondarySkillID(skill)) return;
    hero->SetSecondarySkillID(skill, 0);
    magic.CastMagicFromSystem(skill, true, hero, On_Placed, 0, false);
}

// Runes ask for the skill's buffs to go as well, effect cards follow isRemove, and stars leave the
// buffs in place.
void EndlessTowerProcessor::takeSkill(CBaseSoldier* hero, u16 skill, bool withBuffs) {
    if (!hero->FindSecondarySkillID(skill)) return;
    if (withBuffs) magic.RemoveSpellBuffer(hero, skill);
    hero->DelSecondarySkillID(skill);
}

// ---- cards

void EndlessTowerProcessor::ApplyCard(const EffectCards& cards) {
    for (const KqEffectCard& card : cards) {
        card.isHeros() ? ApplyStarCard(card) : ApplyEffectCard(card);
        // ApplyCardInit plays this list again, so the order of the entries has to stay as it is.
        if (IsJourney() && card.type != Card_Overflow) m_journeyCards.push_back(card);
    }
}

static bool fits(const T_TowerEffectInfo& effect, const CBaseSoldier* hero) {
    return effect.fits([=](i32 id) { return id == hero->baseId; }, [=](i32 race) { return race == hero->race; });
}

// A higher level of an effect replaces the level before.
void EndlessTowerProcessor::ApplyEffectCard(const KqEffectCard& card) {
    // Card levels start at 1 and the table's at 0, so card level 3 reads entry 2. Level 0 gives
    // null, which is how a first card finds nothing to undo.
    const auto infoOf = [&](int level) {
        return level < 1 ? nullptr : EndlessTowerConfig::GetTowerEffectInfo(card.id, u8(level - 1));
    };
    // The old level is undone before the new one comes. A skill that both levels share is
    // therefore taken and given afresh, with its cast.
    if (const T_TowerEffectInfo* before = infoOf(card.level - 1)) {
        m_bonus.add(*before, -1);
        for (CBaseSoldier* hero : heroes())
            if (before->skillMarkId && fits(*before, hero)) takeSkill(hero, before->skillMarkId, before->isRemove);
    }
    const T_TowerEffectInfo* effect = infoOf(card.level);
    if (!effect) return;
    if (card.type == Card_Effect) {
        const auto known = std::ranges::find_if(
            m_cardInfo, [&](const KqEffectCard& entry) { return entry.id == card.id && entry.type == Card_Effect; });
        if (known == m_cardInfo.end())
            m_cardInfo.push_back({card.id, Card_Effect, card.level, 0, 0, 0});
        else
            known->level = card.level;
    }
    // Awards are paid once per level and aren't taken back when a later level replaces this one.
    if (!effect->award.empty()) UpdateAward(effect->award, {});
    m_bonus.add(*effect, 1);
    for (CBaseSoldier* hero : heroes())
        if (effect->skillMarkId && fits(*effect, hero)) giveSkill(hero, effect->skillMarkId);
}

// The star comes from the hero and not from the card: he gets one more than he has. If he isn't in
// the battle nothing happens to him, but a journey still records the card.
void EndlessTowerProcessor::ApplyStarCard(const KqEffectCard& card) {
    CBaseSoldier* hero = heroOf(card.hero);
    if (!hero) return;
    const auto type = eEffectCardType(card.type);
    const auto star = u8(hero->towerStar + 1);
    UpdateHeroStar(hero, type, star, true);
    listener->UpdateHeroStar(hero, type, star);
}

// Serves creation as well as star cards. HeroInit passes false for casts, since it casts On_Placed
// for all his skills together afterwards.
void EndlessTowerProcessor::UpdateHeroStar(CBaseSoldier* hero, eEffectCardType type, u8 star, bool casts) {
    const auto infoOf = [hero](u8 star) {
        return EndlessTowerConfig::GetTowerStarInfo(hero->talent, hero->towerValue, star);
    };
    const auto eachSkill = [](const T_TowerStarInfo& info, auto&& act) {
        // The first zero ends the list.
        for (u16 skill : info.natural) {
            if (!skill) break;
            act(skill);
        }
    };
    // Stars replace each other and don't add up: going from 2 to 3 takes the skills of star 2
    // before those of star 3 are given. At creation both numbers are equal, so nothing is taken.
    if (hero->towerStar < star) {
        if (const T_TowerStarInfo* before = infoOf(hero->towerStar))
            eachSkill(*before, [&](u16 skill) { takeSkill(hero, skill, false); });
        hero->towerStar = star;
    }
    const auto known = std::ranges::find_if(
        m_cardInfo, [&](const KqEffectCard& entry) { return entry.id == hero->baseId && entry.type == Card_Star; });
    if (known == m_cardInfo.end()) {
        m_cardInfo.push_back({hero->baseId, type, star, hero->baseId, 0, 0});
    } else {
        known->level = star;
        known->type = type;
    }
    const T_TowerStarInfo* info = infoOf(star);
    if (!info) return;
    // With 0 he keeps the skill he had before.
    if (info->skillMarkId) hero->skill = info->skillMarkId;
    eachSkill(*info, [&](u16 skill) {
        if (casts)
            giveSkill(hero, skill);
        else if (!hero->FindSecondarySkillID(skill))
            hero->SetSecondarySkillID(skill, 0);
    });
}

// Entry i of talentLevels is talent i + 1 of the group, and level 0 skips it. The highest starType
// found decides which kind of stars the hero has.
void EndlessTowerProcessor::TalentTree(CBaseSoldier* hero, const Kq_TowerHero_Data& data, int group) {
    int attack = 0;
    for (size_t i = 0; i < data.talentLevels.size(); ++i) {
        const u8 level = data.talentLevels[i];
        const T_TowerTalentInfo* info =
            level ? EndlessTowerConfig::GetTowerTalentInfo(group, u8(i + 1), level) : nullptr;
        if (!info) continue;
        hero->towerValue = std::max(hero->towerValue, info->starType);
        if (info->skillMarkId && !hero->FindSecondarySkillID(info->skillMarkId))
            hero->SetSecondarySkillID(info->skillMarkId, 0);
        attack += info->attack;
    }
    // A negative sum is ignored; cast to u32 it would become a huge number.
    if (attack > 0) hero->attack += u32(attack);
}

// ---- what earlier stages of the journey have brought

void EndlessTowerProcessor::PushJourneyCard(u8 type, u16 id, u16 hero) {
    // The level is left at 0 because ApplyCardInit works it out from the order of the list.
    if (IsJourney() && type != Card_Overflow) m_journeyCards.push_back({id, type, 0, hero, 0, KqEffectCard::AnyEntry});
}

// Cards are applied one by one, in the order in which the player took them, so that levels rise again.
void EndlessTowerProcessor::ApplyCardInit() {
    std::map<u16, u8> levels;
    // The list is taken out first because ApplyCard fills it again during the loop.
    for (KqEffectCard card : std::exchange(m_journeyCards, {})) {
        // Effect cards with the ids 7, 9, 7 get the levels 1, 1 and 2, so the second 7 replaces
        // the first. Other cards carry 0.
        card.level = card.type == Card_Effect ? ++levels[card.id] : 0;
        card.index = KqEffectCard::AnyEntry;
        m_effects.GetEffectCard(card);
        ApplyCard({card});
    }
}

// ---- runes

void EndlessTowerProcessor::SetRuneLevel(u8 rune, u8 level) {
    // Rune 0 marks an empty slot and so has no level.
    if (rune && rune < m_runeLevels.size()) m_runeLevels[rune] = level;
}

// Runes that don't all fit are lost.
void EndlessTowerProcessor::carry(u8 rune, int count) {
    if (rune >= m_carriedRunes.size()) return;
    // 250 + 10 is 260, which u8 turns into 4, so the count stays at 250. A negative sum is refused
    // in the same way.
    const int sum = m_carriedRunes[rune] + count;
    if (sum == u8(sum)) m_carriedRunes[rune] = u8(sum);
}

std::array<u8, 3> EndlessTowerProcessor::GetHeroRunes(u16 hero) const { return ValueOf(m_heroRunes, hero); }

void EndlessTowerProcessor::PushJourneyRune(u8 rune, u8 count) { carry(rune, count); }

void EndlessTowerProcessor::PushJourneyHeroRune(u32 packed) {
    // One byte each, with the hero on top: 0x05030201 gives hero 5 the runes 1, 2 and 3 in slots 0
    // to 2.
    if (IsJourney() && packed) m_heroRunes[u8(packed >> 24)] = {u8(packed), u8(packed >> 8), u8(packed >> 16)};
}

void EndlessTowerProcessor::ApplyRuneInit() {
    for (const auto& [id, runes] : m_heroRunes) {
        CBaseSoldier* hero = heroOf(id);
        // The runes of a hero who isn't in the battle stay in m_heroRunes.
        if (!hero) continue;
        listener->UpdateHeroRune(hero, runes);
        for (u8 rune : runes)
            if (rune) ApplyRune(hero, 0, rune);
    }
}

void EndlessTowerProcessor::ApplyRune(CBaseSoldier* hero, u8 before, u8 rune) {
    // No table entry gives nullopt, which differs from an empty list: for the old rune it ends the
    // exchange, for the new one it gives no skills.
    const auto skillsOf = [this](u8 rune) {
        const u8 level = rune < m_runeLevels.size() ? m_runeLevels[rune] : u8(0);
        const auto* skills = EndlessTowerConfig::GetEndlessRune(rune, level);
        return skills ? std::optional(std::vector<u16>(skills->begin(), std::ranges::find(*skills, 0))) : std::nullopt;
    };
    // Taking must come before giving. The other way round, giveSkill would pass over a skill that
    // both runes share, and takeSkill would then remove it.
    if (before) {
        const auto old = skillsOf(before);
        if (!old) return;
        for (u16 skill : *old) takeSkill(hero, skill, true);
    }
    for (u16 skill : skillsOf(rune).value_or(std::vector<u16>())) giveSkill(hero, skill);
}

// All checks come before the first change, so false means that nothing has changed.
bool EndlessTowerProcessor::RequestWearRune(u8 id, u8 rune, u8 slot) {
    if (rune >= m_carriedRunes.size() || !m_carriedRunes[rune] || !m_effects.FindHeroBaseID(id)) return false;
    std::array<u8, 3> runes = ValueOf(m_heroRunes, id);
    if (std::ranges::count(runes, rune)) return false;
    // A slot past the end asks for the first empty one: with the runes {4, 0, 9}, slot 255 becomes
    // 1. If none is empty the result is 3, which the next line refuses.
    if (slot >= runes.size()) slot = u8(std::ranges::find(runes, 0) - runes.begin());
    if (slot >= runes.size()) return false;
    const u8 before = std::exchange(runes[slot], rune);
    if (before) carry(before, 1);
    carry(rune, -1);
    m_heroRunes[id] = runes;
    if (CBaseSoldier* hero = heroOf(id)) {
        listener->UpdateHeroRune(hero, runes);
        ApplyRune(hero, before, rune);
    }
    return true;
}

// ---- legacies

void EndlessTowerProcessor::SetGodLegacyLevel(u8 legacy, u8 level) {
    if (level) m_legacyLevels[legacy] = level;
}

void EndlessTowerProcessor::DealGodLegacy(E_Legacy type) {
    // The levels are turned into legacies by the first call after they were set; later calls find
    // the map empty.
    for (const auto& [id, level] : std::exchange(m_legacyLevels, {})) {
        const T_EndlessPara* legacy = EndlessTowerConfig::GetGodLegacy(id, level);
        const bool isOfJourney = legacy && (legacy->code == Legacy_Runes || legacy->code == Legacy_SecondRune);
        if (legacy && (IsJourney() || !isOfJourney)) m_legacies[legacy->code].push_back(*legacy);
    }
    const auto found = m_legacies.find(type);
    if (found == m_legacies.end()) return;
    for (const T_EndlessPara& legacy : found->second)
        if (legacy.values[0]) applyLegacy(legacy);
    // Other kinds act once and are erased. Boxes and runes wait for the wave in values[0], so with
    // waves 5 and 10 the list outlives the call at wave 5 and goes at wave 10.
    const bool isForWaves = type == Legacy_Boxes || type == Legacy_Runes;
    const auto isComing = [this](const T_EndlessPara& legacy) { return legacy.values[0] > journey.wavesStarted; };
    if (!isForWaves || std::ranges::none_of(found->second, isComing)) m_legacies.erase(found);
}

void EndlessTowerProcessor::applyLegacy(const T_EndlessPara& legacy) {
    const auto [a, b, c, d] = legacy.values;
    const bool isItsWave = journey.wavesStarted == a;
    switch (legacy.code) {
        case Legacy_Skill:
            for (u16 skill : legacy.values) {
                if (!skill) break;
                const Kq_Point_ centre = GetBattlefieldCenter();
                // Without para the skill is cast once at the centre of the field; with para each
                // hero gets it as his own.
                if (!legacy.para) magic.CastMagicFromPlayer(nullptr, skill, &centre, Camp_Defender, 0);
                for (CBaseSoldier* hero : legacy.para ? heroes() : std::vector<CBaseSoldier*>()) giveSkill(hero, skill);
            }
            return;
        case Legacy_Boxes:
            if (isItsWave && b) listener->UpdateAwardNum(m_awardBoxes += u8(a), {});
            return;
        case Legacy_Runes:
            if (!isItsWave || !b || !c) return;
            carry(u8(b), c);
            return listener->UpdateRuneAward(u8(b), c, {});
        case Legacy_Time:
            return SetMaxBattleTime(u16(m_timeLimit + a));
        case Legacy_LordExp:
            m_lordExpPercent += u8(a);
            return;
        case Legacy_Challenges: {
            // The entries of m_challengeLimits that the four values raise, in this order; entry 1
            // isn't touched. A limit of 0 stays 0.
            constexpr std::array<size_t, 4> Which{0, 2, 3, 4};
            for (size_t i = 0; i < Which.size(); ++i)
                if (u8& limit = m_challengeLimits[Which[i]]; limit) limit = u8(limit + legacy.values[i]);
            return;
        }
        case Legacy_SecondRune:
            m_secondRuneChance += u8(a);
            return;
        case Legacy_FailNum:
            return monsters.AddFailNum(a);
        default:
            return;
    }
}
