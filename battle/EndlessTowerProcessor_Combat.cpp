// How heroes strike, and what a monster's death brings.
#include "battle/BattleShow.h"
#include "battle/Blow.h"
#include "battle/EndlessTowerProcessor.h"

// Returns a list of its own, so callers can go on looping while casts change the one in policy.
// The cast relies on the defenders being soldiers.
std::vector<CBaseSoldier*> EndlessTowerProcessor::heroes() {
    std::vector<CBaseSoldier*> all;
    for (CBaseObject* hero : policy.GetHeroList(Camp_Defender)) all.push_back(static_cast<CBaseSoldier*>(hero));
    return all;
}

// Null means that he isn't among the defenders now, which callers have to expect.
CBaseSoldier* EndlessTowerProcessor::heroOf(u16 baseId) {
    for (CBaseSoldier* hero : heroes())
        if (hero->baseId == baseId) return hero;
    return nullptr;
}

Kq_Point_ EndlessTowerProcessor::GetBattlefieldCenter() const {
    const CBaseAreaInfo* area = region.stage.GetAreaInfo();
    return region.stage.GetMapPositionByCell(area->width / 2, area->height / 2, true);
}

// ---- heroes and monsters

CBaseSoldier* EndlessTowerProcessor::CreateTowerHero(const Kq_TowerHero_Data& data, const Kq_Hero_Position& at,
                                                     GameObject* gameObject) {
    CBaseSoldier* hero = region.CreateTowerHero(data, gameObject, at.camp, at.kind);
    if (!hero) return nullptr;
    // Comes before On_Begin, because it sets the skills and values that the talents draw on.
    HeroInit(hero, data);
    magic.HeroCastTalent(hero, On_Begin);
    hero->setPosition(at.x, at.y);  // his first talents are cast from nowhere
    hero->facing = at.facing;
    return hero;
}

// Nothing hurts heroes here, so one hit point is enough.
void EndlessTowerProcessor::HeroInit(CBaseSoldier* hero, const Kq_TowerHero_Data& data) {
    constexpr u8 FirstStar = 1;
    enum { Bars_Hero = 1 };
    const T_TowerHeroInfo* info = EndlessTowerConfig::GetTowerHeroInfo(hero->baseId);
    if (!info) return;
    hero->magic = &magic;
    hero->SetMaxHP_A(1);
    hero->SetCurrHP(1);
    // Growth by level, the hero's own base and the share of the runes; TalentTree adds to this
    // sum, so it has to be set before.
    hero->attack = u32(EndlessTowerConfig::GetAttackGrow(info->levelGroup, hero->level) + info->attack + m_runeAttack);
    hero->lastAttackTime = 0;
    hero->towerGainMP = info->mpGain;
    hero->talent = u16(info->starGroup);
    hero->towerStar = FirstStar;
    hero->towerValue = 0;  // the kind of his stars
    // The order matters: TalentTree settles towerValue, UpdateHeroStar picks the star's skills by
    // it, and RegisterHero passes it on.
    TalentTree(hero, data, info->talentGroup);
    UpdateHeroStar(hero, Card_Star, FirstStar, false);
    m_effects.RegisterHero(hero->baseId, hero->race, info->starGroup, hero->towerValue, info->awakeEffect);
    policy.AddBattleHero(hero->camp, hero);
    // The skills of talents and stars were only set above; this is where they are cast.
    magic.HeroCastTalent(hero, On_Placed);
    show::screen()->InitHp_Dander(hero->GetINode(), hero->GetMaxHP(), hero->mana, hero->camp, Bars_Hero, -1);
}

CBaseSoldier* EndlessTowerProcessor::CreateTowerMonster(const Kq_TowerHero_Data& data, const Kq_Hero_Position& at,
                                                        GameObject* gameObject) {
    constexpr u32 Usual = 256;  // heroes get their bonus against its race; it has none itself
    enum { Bars_Monster = 2 };
    Kq_TowerHero_Data complete = data;
    // The data may bring a value of its own, and only 0 is replaced.
    if (!complete.repress) complete.repress = Usual;
    CBaseSoldier* monster = region.CreateTowerMonster(complete, gameObject, at.camp, at.kind);
    if (!monster) return nullptr;
    monster->magic = &magic;
    // Has to run before the hit points are settled and On_Placed is cast, because it replaces the
    // maximum and adds skills.
    if (IsJourney()) JourneyMonsterInit(monster, data.attributeWave);
    // With a maximum of 0 the monster would enter the battle dead.
    monster->SetMaxHP_A(std::max(monster->GetMaxHP(), 1));
    monster->SetCurrHP(monster->GetMaxHP());
    monster->attack = 1;
    monster->lastAttackTime = 0;
    policy.AddBattleHero(monster->camp, monster);
    magic.HeroCastTalent(monster, On_Placed);
    INode* node = monster->GetINode();
    show::screen()->InitHp_Dander(node, monster->GetMaxHP(), monster->mana, monster->camp, Bars_Monster, -1);
    // On_Placed may already have changed the hit points, while the bar was set up with the maximum
    // alone.
    if (monster->GetCurrHP() != monster->GetMaxHP()) show::screen()->SetCurHp(node, monster->GetCurrHP());
    magic.HeroCastTalent(monster, On_Begin);
    monster->setPosition(at.x, at.y);
    monster->facing = at.facing;
    return monster;
}

// The rewards travel in the monster itself: site holds the lord's experience and talentSkill the
// score, and FightLossTotal pays both at its death. Wave 0 stands for the latest wave started.
void EndlessTowerProcessor::JourneyMonsterInit(CBaseSoldier* monster, u16 wave) {
    const T_EndlessAttributeInfo* info = EndlessTowerConfig::GetEndlessAttribute(GetEndlessDiff(), monster->bossClass,
                                                                                 wave ? wave : journey.wavesStarted);
    if (!info) return;
    monster->SetMaxHP(info->hp);
    monster->site = u16(info->lordExp);
    monster->talentSkill = u16(info->integral);
    for (u16 skill : info->natural.all()) monster->SetSecondarySkillID(skill, 0);
    std::vector<u16> pool = info->randPool;
    // Each entry is removed once drawn, so none comes twice: a pool of 3 with randNum 2 draws from
    // 3, then from 2. The pool is a copy, which keeps the table whole, and a pool smaller than
    // randNum is simply used up.
    for (size_t left = std::min<size_t>(pool.size(), info->randNum); left > 0; --left) {
        const auto chosen = pool.begin() + journeyDice.randGet(int(pool.size()));
        monster->SetSecondarySkillID(*chosen, 0);
        pool.erase(chosen);
    }
}

// ---- the combat step

void EndlessTowerProcessor::Process() {
    // Loops over a copy, because a rebound can kill the striking hero and take him off the list.
    for (CBaseObject* hero : ObjectList(policy.GetHeroList(Camp_Defender)))
        if (hero->GetCurrHP() > 0 && !static_cast<CBaseSoldier*>(hero)->site) GameObjectRun(hero);
    // Sets monsters walking that stand still though they can move and act, for instance after
    // StopWalk.
    for (CBaseObject* monster : policy.GetHeroList(Camp_Attacker))
        if (monster->GetCanMove() && monster->getAction() && !monster->IsMoving() && monster->baseMoveSpeed)
            show::resume(monster);
    magic.Update();
    // Deaths are settled after heroes and spells have acted, and the end is judged last, so that
    // it takes this step's losses into account.
    policy.DealDeletedObject(m_frame);
    CheckBattleEnd(false);
}

void EndlessTowerProcessor::GameObjectRun(CBaseObject* hero) {
    // Whether a target can be locked on depends on the hero too, since he may ignore invisibility.
    // If he is ready, he looks for another in this same step.
    if (hero->target && !hero->target->GetLockon(hero->GetIgnoreInvisibility())) hero->target = nullptr;
    if (!hero->getAction() || !IsReady(hero)) return;
    if (!hero->target) hero->target = policy.GetObjectNode(hero, Camp_Attacker);
    // Comes before the test for a target, so a hero who found none still gets this cast.
    magic.HeroCastSkill(hero, On_FullRage);
    if (!hero->target) return;
    const Kq_Point_ from = region.stage.GetNodeCellPostion(hero), cell = region.stage.GetNodeCellPostion(hero->target);
    const int dx = from.x - cell.x, dy = from.y - cell.y, reach = hero->reach() + 1;
    // Squares are compared, which saves the root. A reach of 2 gives 3 * 3 = 9: a target two cells
    // off both ways (4 + 4 = 8) is struck, one three cells off in a straight line (9) is dropped.
    if (dx * dx + dy * dy >= reach * reach) {
        hero->target = nullptr;
        return;
    }
    // Asked again because the skill cast above may have changed the answer.
    if (!IsReady(hero)) return;
    hero->lastAttackTime = m_time;
    DealAttackDamage(hero, hero->target, cell, false, false);
}

// Heroes gain rage with time, not by blows. The same ticks count the seconds of all cooldowns.
void EndlessTowerProcessor::RefreshHeroMP() {
    constexpr int Share = 50;
    // Rage comes every 15 frames, and a towerGainMP of 2 adds 100 each time. Cooldowns go on only
    // at odd frames among these (15, 45, 75), which makes one count per 30 frames.
    if (m_frame % 15) return;
    for (CBaseSoldier* hero : heroes())
        if (hero->GetCurrHP())
            show::screen()->UpdateDander(hero->GetINode(), hero->AddMP(u16(hero->towerGainMP * Share)));
    if (m_frame % 2 == 0) return;
    // Subtracts 1 or 0, so a finished cooldown stays at 0 and doesn't wrap to 65535.
    for (u16& seconds : journey.challengeCDs) seconds -= seconds > 0;
    for (u16& seconds : journey.spellCDs) seconds -= seconds > 0;
}

// Only a pause: the next Process starts the monsters again that are able to walk.
void EndlessTowerProcessor::StopWalk() {
    for (u8 camp : {Camp_Defender, Camp_Attacker})
        for (CBaseObject* object : policy.GetHeroList(camp))
            if (object->IsMoving()) show::halt(object);
}

// ---- one hit

void EndlessTowerProcessor::DealAttackDamage(CBaseObject* attacker, CBaseObject* target, Kq_Point_ cell, bool atOnce,
                                             bool style) {
    const Kq_Point_ place = region.stage.GetMapPositionByCell(cell.x, cell.y, true);
    // Heroes turn towards the cell even if the checks below call the blow off.
    if (attacker->IsHero()) attacker->SetSelfDir(place.x, place.y);
    if (target->GetCurrHP() < 1 || !target->Banish(attacker) || !attacker->GetCanGeneralAttack() ||
        !attacker->getAction())
        return;
    T_Blow blow(operation, attacker, target);
    // A blow whose sum is negative doesn't count as a hit, so the target's reactions are left out.
    if (blow.amount + blow.real >= 0) {
        magic.HeroCastTalent(target, On_Hit);
        magic.EndowBuffer(target, attacker, On_Hit);
    }
    // Must come before Lifeline, because it lowers blow.amount by what is thrown back.
    rebound(attacker, target, blow);
    i64 life = magic.Lifeline(attacker, target, blow.amount, 3);
    magic.CheckDamageHP(attacker, target, nullptr, life + blow.real);
    // Both parts are cleared, the ordinary and the real one. A negative sum still goes through.
    if (life + blow.real > 0 && magic.GetInvalidDamage(target)) life = blow.real = 0;
    i64 dealt = 0;
    // If Deadliness returns true, DamageHP is skipped and only godDemon is left to show.
    if (!magic.Deadliness(attacker, target, life + blow.real, true, 0))
        dealt = target->DamageHP(blow.heals ? target : attacker, life, blow.real,
                                 magic.GetIgnoreMaxDamage(attacker, target, true), false);
    const auto shown = i32(dealt + blow.godDemon);
    const auto type = AttackType(attacker->GetGodDemonType());
    if (atOnce)
        show::screen()->HurtNode(target->GetINode(), shown, 0, blow.state, type);
    else
        show::screen()->Attack(attacker->GetINode(), target->GetINode(), &cell, shown, false, 0, style, false,
                               blow.state, type);
    magic.RetortEffect(attacker, target, life);
    if (target->GetCurrHP() < 1) fall(target);
    // Asked anew, because fall can bring the target back to life; the attacker then keeps aiming
    // at it.
    if (target->GetIsDead() && attacker->target == target) attacker->target = nullptr;
    // Reached by blows that leave the target alive as well, so On_Kill here doesn't prove a death.
    magic.HeroCastTalent(attacker, On_Kill);
    magic.EndowBuffer(attacker, target, On_Kill);
    blow.TellTalents(attacker, target);
    target->spell.ResetPassiveIgnore();
}

void EndlessTowerProcessor::rebound(CBaseObject* attacker, CBaseObject* target, T_Blow& blow) {
    if (attacker->GetIgnoreAttribute(Ignore_Rebound)) return;
    const i64 back = target->spell.GetReboundDamage(blow.amount);
    if (back < 1) return;
    // A blow of 100 with 30 thrown back leaves 70 for the target. The 30 are gone even if the
    // attacker then suffers none of them.
    blow.amount -= back;
    const bool raw = target->GetIgnoreAttribute(Ignore_AcceptRebound) || target->GetPassiveIgnore(Ignore_AcceptRebound);
    const i32 taken = attacker->ReboundDamageHP(target, back, magic.GetIgnoreMaxDamage(target, attacker, true), raw);
    if (taken < 1) return;
    show::screen()->HurtNode(attacker->GetINode(), taken, 0, Attack_Hit, Attack_Plain);
    if (!attacker->GetIsDead()) return;
    magic.HeroCastTalent(attacker, On_Death);
    // Talents cast at On_Death can save him, so he is removed only if he is still dead.
    if (!attacker->GetIsDead()) return;
    policy.deleteINode(attacker);
    FightLossTotal(attacker);
}

// Ends in one of three ways: a talent saves the object, a renascence is used up and it rises with
// full hit points, or it leaves the battle. Only the last counts as a loss.
void EndlessTowerProcessor::fall(CBaseObject* object) {
    magic.HeroCastTalent(object, On_Death);
    if (!object->GetIsDead()) return;
    if (object->spell.GetRenascence()) {
        object->spell.ModifyRenascence_(false);
        object->SetCurrHP(object->GetMaxHP());
        return show::screen()->ReviveNode(object->GetINode(), 0, object->GetCurrHP());
    }
    policy.deleteINode(object);
    FightLossTotal(object);
}

// ---- deaths, including those by spells

void EndlessTowerProcessor::FightLossTotal(CBaseObject* object) {
    constexpr u8 ShownRace = 13;  // only this race's score is shown flying to the counter
    constexpr i16 Beside = 2;
    // The renascence count doubles as a mark for deaths already counted, so a second call for the
    // same object pays nothing.
    if (!object || object->GetCurrHP() > 0 || object->spell.GetRenasceneTimes()) return;
    object->spell.ModifyRenasceneTimes_();
    if (object->camp != Camp_Attacker) return;
    auto* monster = static_cast<CBaseSoldier*>(object);
    const Kq_Point_ cell = region.stage.GetNodeCellPostion(monster);
    if (monster->site) UpdateLordExp(monster->site);
    if (monster->talentSkill) {
        m_score += monster->talentSkill;
        listener->UpdateMonsterIntegral(m_score, monster->race == ShownRace ? cell : Kq_Point_{});
    }
    monsters.Lose(monster);
    const T_EndlessMonsterInfo* info = EndlessTowerConfig::GetTowerMonsterInfo(monster->baseId, GetEndlessMode());
    // Summoned monsters have brought experience and score by now and count as lost, but they drop
    // nothing.
    if (!info || monster->IsSummon()) return;
    if (info->flags & T_EndlessMonsterInfo::Flag_Rune) {
        UpdateRuneAward(cell);
        // The first rune is certain, the second has a chance in percent: at 20, the draws 0 to 19
        // win. It appears two cells aside both ways, so the two don't share a cell.
        if (m_secondRuneChance && region.stage.randGet(100) < m_secondRuneChance)
            UpdateRuneAward({i16(cell.x + Beside), i16(cell.y + Beside)});
    }
    if (info->flags & T_EndlessMonsterInfo::Flag_Box) listener->UpdateAwardNum(++m_awardBoxes, cell);
    if (!info->award.empty()) UpdateAward(info->award, cell);
}

void EndlessTowerProcessor::UpdateRuneAward(Kq_Point_ cell) {
    const std::vector<u8>& runes = EndlessTowerConfig::GetRuneIds();
    // The draw below needs at least one rune to choose from.
    if (runes.empty()) return;
    const u8 rune = runes[size_t(region.stage.randGet(int(runes.size())))];
    carry(rune, 1);
    listener->UpdateRuneAward(rune, 1, cell);
}

void EndlessTowerProcessor::UpdateAward(const std::vector<_PrmValue_>& list, Kq_Point_ cell) {
    std::vector<KqTowerAwardInfo> awards;
    for (const auto& [values] : list) {
        const auto [kind, id, count, chance] = values;  // per ten thousand; 0: always
        // Each entry is drawn for itself, so one list can bring several awards or none. A chance
        // of 2500 wins a quarter of the draws.
        if (chance <= 0 || region.stage.randGet(10000) < chance) awards.push_back({u8(kind), 0, u16(id), u32(count)});
    }
    if (!awards.empty()) listener->UpdateAward(awards, cell);
}
