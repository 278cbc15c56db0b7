// What an attack does, and what the sides lose by it.
#include "battle/BattleMode.h"
#include "battle/BattleShow.h"
#include "battle/Blow.h"
#include "battle/SceneBattleProcessor.h"

using Section = MSG_BATTLE_SECTION_SINGLE;

// Set in a section's flags when targetFell brings the target back at once; targetHP then holds the
// hit points it returned with.
static constexpr u8 RevivedFlag = 1 << 5;
// For units targetClass is minus the object type, for buildings it is the plain building type, so
// a value above zero means a building.
static constexpr i8 HeroClass = -Object_Hero;

struct SceneBattleProcessor::Blow : T_Blow {
    using T_Blow::T_Blow;
};

void SceneBattleProcessor::rest(CBaseObject* attacker) { show::halt(attacker); }

i32 SceneBattleProcessor::drink(CBaseObject* attacker, i64 damage) { return attacker->restoreHP(damage); }

// DealAttackDamage calls this before the blow and again after it. Only the first call, with
// strikes false, does anything here.
void SceneBattleProcessor::faceFoe(CBaseObject* attacker, Kq_Point_ place, bool strikes) {
    if (!strikes) attacker->Attack(place.x, place.y);
}

u8 SceneBattleProcessor::stance() const { return show::Command_Halt; }

void SceneBattleProcessor::letGo(CBaseObject* attacker, const CBaseObject* fallen) {
    if (attacker->target == fallen) attacker->target = nullptr;
}

// Carries out one blow in a fixed order: attack skills, the blow itself, rebound, damage, robbed
// stock, death or rage, closing talents. The order matters because each step changes what later
// ones read: rebound lowers blow.amount before life is derived from it, and the target's hit
// points must be settled before robbed stock and death are worked out. With atOnce the hurt is
// shown directly; otherwise it goes out with the attack on screen and in the section. Neither
// object may be null.
void SceneBattleProcessor::DealAttackDamage(CBaseObject* attacker, CBaseObject* target, Kq_Point_ cell, bool atOnce,
                                            bool style) {
    rest(attacker);
    const Kq_Point_ place = region.stage.GetMapPositionByCell(cell.x, cell.y, true);
    faceFoe(attacker, place, false);
    magic.HeroCastSkill(attacker, On_Attack);
    if (target->GetCurrHP() < 1) return;
    // In arenas and on open fields, who can't strike still forgets a target that is out of his reach.
    const bool canStrike = attacker->GetCanGeneralAttack() && attacker->getAction();
    if (!canStrike && hasStreets()) return;
    // Banish must stay first in this condition: it has to run for those who can't strike too, and
    // || would skip it otherwise.
    if (!target->Banish(attacker) || !canStrike) return;

    Blow blow = strike(attacker, target);
    Section* section = GameBattlePlayer::Instance()->AddGameObjectSection(attacker);
    section->flags |= stance();
    section->attackFlag = blow.state;
    const i32 drained = drink(attacker, blow.amount);
    (drained < 0 ? section->heal : section->damage) = std::abs(drained);
    rest(attacker);

    if (blow.amount + blow.real >= 0) {
        magic.HeroCastTalent(target, On_Hit);
        magic.EndowBuffer(target, attacker, On_Hit);
    }
    rebound(attacker, target, blow, section);

    i64 life = magic.Lifeline(attacker, target, blow.amount, 1);
    record.R_BattleDamage(*this, attacker, target, recorded(blow.real, life), 0);
    magic.CheckDamageHP(attacker, target, nullptr, blow.real + life);
    // Cancelled damage is zeroed only after the record and CheckDamageHP have seen the full
    // amounts.
    if (blow.real + life >= 1 && magic.GetInvalidDamage(target)) blow.real = life = 0;
    i64 dealt = 0;
    // If Deadliness returns true, DamageHP is skipped and dealt stays 0, so the total shows
    // godDemon alone.
    if (!magic.Deadliness(attacker, target, blow.real + life, true, 0))
        dealt = target->DamageHP(blow.heals ? target : attacker, life, blow.real,
                                 magic.GetIgnoreMaxDamage(attacker, target, true), false);
    // Must come after DamageHP, because the share follows from the current hit points, and before
    // targetFell, because a building whose loss is already counted yields 0.
    const int robbed = CalculateResource(target);
    const i32 total = i32(blow.godDemon + dealt);
    if (atOnce) {
        showHurt(target, total, blow.state);
    } else {
        const u8 type = attacker->GetGodDemonType();
        show::screen()->Attack(attacker->GetINode(), target->GetINode(), &cell, total, false, robbed, style, false,
                               blow.state, AttackType(type));
        faceFoe(attacker, place, true);
        section->target = target->primaryID;
        section->targetDamage = total;
        section->targetDamage2 = robbed;
        section->style = style;
        section->mode = i8(cell.x);
        section->modeY = i8(cell.y);
        section->attackType = type;
    }
    magic.RetortEffect(attacker, target, life);

    if (target->GetCurrHP() < 1)
        targetFell(attacker, target, section);
    else if (target->targetClass == HeroClass && blow.state && !blow.heals) {
        section->targetRage = target->AddMP(operation.GetDefenderDander(attacker, target));
        show::screen()->UpdateDander(target->GetINode(), section->targetRage);
        AddProtectorMP(target, operation.GetDefenderProtectorDander(attacker, target));
    }
    // Unlike the target's rage above, this doesn't depend on whether the target survived.
    if (blow.state && attacker->IsHero()) {
        section->rage = attacker->AddMP(operation.GetAttackerDander(attacker));
        show::screen()->UpdateDander(attacker->GetINode(), section->rage);
        AddProtectorMP(attacker, operation.GetAttackerProtectorDander(attacker));
    }
    magic.HeroCastTalent(attacker, On_Kill);
    magic.EndowBuffer(attacker, target, On_Kill);
    blow.TellTalents(attacker, target);
    // Comes last, because rebound still reads the target's passive ignore during this blow.
    target->spell.ResetPassiveIgnore();
}

SceneBattleProcessor::Blow SceneBattleProcessor::strike(CBaseObject* attacker, CBaseObject* target) {
    Blow blow(operation, attacker, target);
    // Heroes bound to a defence building change the damage it does to heroes. A percent below 1
    // leaves the amount as it is, and blow.real is not scaled.
    if (attacker->targetClass == BuildingType_Defence && target->targetClass == HeroClass) {
        const int percent = policy.GetBuildingBindHero(attacker).Harm_Heroes;
        if (percent >= 1) blow.amount = ScaledBy(blow.amount, percent);
    }
    return blow;
}

// A part of the damage comes back to the attacker.
void SceneBattleProcessor::rebound(CBaseObject* attacker, CBaseObject* target, Blow& blow, Section* section) {
    if (attacker->GetIgnoreAttribute(Ignore_Rebound)) return;
    const i64 back = target->spell.GetReboundDamage(blow.amount);
    if (back < 1) return;
    // The returned part is taken off the blow even if the attacker is a building, which itself
    // suffers nothing.
    blow.amount -= back;
    if (attacker->targetClass > 0) return;
    const bool raw = target->GetIgnoreAttribute(Ignore_AcceptRebound) || target->GetPassiveIgnore(Ignore_AcceptRebound);
    const i32 taken = attacker->ReboundDamageHP(target, back, magic.GetIgnoreMaxDamage(target, attacker, true), raw);
    if (taken < 1) return;
    show::screen()->HurtNode(attacker->GetINode(), taken, 0, Attack_Hit, Attack_Plain);
    section->damage += taken;
    if (!attacker->GetIsDead()) return;
    FightLoss(attacker);
    magic.HeroCastTalent(attacker, On_Death);
    // The On_Death talent may have brought him back, so death is tested again before his node
    // goes.
    if (!attacker->GetIsDead()) return;
    policy.deleteINode(attacker);
    FightLossTotal(attacker);
}

void SceneBattleProcessor::showHurt(CBaseObject* target, i32 amount, E_GameAttack_State state) {
    constexpr int OtherHurts = 6;
    show::screen()->HurtNode(target->GetINode(), amount, 0, state, Attack_Plain);
    if (amount < 0) {  // he has drunk the damage: an order has no room for that
        MSG_BATTLE_SPELL_SINGLE* heal = GameBattlePlayer::Instance()->AddGameObjectSpell(target);
        heal->value = amount;
        heal->parameter = 0;
        return;
    }
    MSG_BATTLE_COMMAND_SINGLE* entry =
        show::command(target, show::E_Command(state == Attack_Hit ? show::Command_Hurt : state + OtherHurts));
    // The amount is split into four base-100 digits, lowest first: 1234567 becomes a = 67, b = 45,
    // c = 23, d = 1. Together they hold amounts up to 99,999,999, and each digit fits a signed
    // byte.
    entry->a = u8(amount % 100);
    entry->b = u8(amount / 100 % 100);
    entry->c = i8(amount / 10000 % 100);
    entry->d = i8(amount / 1000000 % 100);
}

// Death is tested after the On_Death talent, which may have healed the target. A waiting
// renascence is used up, restores full hit points and still counts as a loss. Otherwise the node
// is deleted, but the object itself must outlive that, as it is read again below.
void SceneBattleProcessor::targetFell(CBaseObject* attacker, CBaseObject* target, Section* section) {
    FightLoss(target);
    magic.HeroCastTalent(target, On_Death);
    if (target->GetIsDead()) {
        if (target->spell.GetRenascence()) {
            target->spell.ModifyRenascence_(false);
            target->SetCurrHP(target->GetMaxHP());
            show::screen()->ReviveNode(target->GetINode(), 0, target->GetCurrHP());
            section->flags |= RevivedFlag;
            section->targetHP = target->GetCurrHP();
        } else {
            policy.deleteINode(target);
        }
        FightLossTotal(target);
    }
    if (target->GetIsDead()) letGo(attacker, target);
}

// ---- losses

void SceneBattleProcessor::FightLoss(CBaseObject* object) {
    if (energyBalls.IsOn() && object->camp == Camp_Defender) energyBalls.EvilPrimatesDead(object);
}

void SceneBattleProcessor::Revival(CBaseObject* object) {
    if (energyBalls.IsOn() && object->camp == Camp_Defender) energyBalls.EvilPrimatesRevival();
}

// Adds one if the defender is the kind of boss that this battle mode counts, by bossClass or by
// key; null and attackers are ignored.
void SceneBattleProcessor::AddRevivalBossNum(CBaseObject* object) {
    if (!object || object->camp != Camp_Defender) return;
    const E_Revivals counted = BattleMode::Of(state()).revivals;
    m_bossRevivals +=
        (counted == Revivals_Leader && object->bossClass == 1) || (counted == Revivals_First && object->key == 1);
}

bool SceneBattleProcessor::monstersAttack() const { return BattleMode::Of(state()).isDefence; }

// Such buildings add nothing to m_destroyedHP, just as BuildingInit leaves them out of
// m_buildingHP. Both must agree, or the destroyed share would be wrong.
static bool isTrapOrWall(const CBaseObject* building) {
    return building->targetClass == BuildingType_Trap || building->IsWall();
}

// Every object counts once, even if it revives; summoned objects never count.
void SceneBattleProcessor::FightLossTotal(CBaseObject* object) {
    const BattleRules& mode = BattleMode::Of(state());
    if (!object || !mode.countsLosses) return;
    // Marks a summoned object as counted in advance, so the next test returns before any loss is
    // reported. A repeated or summoned loss can only ask for a check of the battle's end, and in
    // raids a defender's doesn't even do that.
    if (object->IsSummon()) object->spell.ModifyRenasceneTimes_();
    if (object->spell.GetRenasceneTimes()) {
        if (!mode.isRaid || object->camp != Camp_Defender) m_checkFinish = true;
        return;
    }
    object->spell.ModifyRenasceneTimes_();
    if (object->IsHero()) record.R_BattleObject(*this, object->primaryID, -1, object->GetCurrHP());
    if (object->IsBuilding()) return loseBuilding(object);

    // The user owns the defenders when monsters attack, and the attackers otherwise: false ==
    // false is true for an attacker in an ordinary battle.
    const bool isUsers = monstersAttack() == (object->camp == Camp_Defender);
    if (monstersAttack() && !isUsers) {
        if (object->IsHero()) listener->MonsterHeroDead(object->key);
        if (object->type == Object_Soldier) listener->MonsterSoldierDead(object->baseId);
        return;
    }
    constexpr u16 NoBarrack = 65535;
    if (object->IsHero()) listener->BattleLosingHero(isUsers, object->key);
    if (object->type == Object_Soldier)
        listener->BattleLosingSoldier(
            isUsers, object->baseId,
            object->camp == Camp_Attacker ? NoBarrack : static_cast<CBaseSoldier*>(object)->GetBaseBarrackID());
}

void SceneBattleProcessor::loseBuilding(CBaseObject* building) {
    i8 reported = -1;
    if (!isTrapOrWall(building)) {
        m_destroyedHP = WrappingSum(m_destroyedHP, building->backupHP);
        if (building->targetClass == BuildingType_City && building->subType == Building_CityCenter)
            m_cityCenterDestroyed = true;
        if (!monstersAttack() && BattleMode::Of(state()).hasStars) {
            // With 9000 hit points in all, 4499 destroyed give 49 percent and no star, even with
            // the city centre gone. 4500 give 50 percent and one star, or two with the centre;
            // 8100 give 90 percent and two; all 9000 give three. A total of zero counts as 100
            // percent, which avoids the division.
            const int percent = m_buildingHP ? u8(u64(u32(m_destroyedHP)) * 100 / u32(m_buildingHP)) : 100;
            const int stars = m_destroyedHP >= m_buildingHP           ? 3
                              : percent < 50                          ? 0
                              : m_cityCenterDestroyed || percent > 89 ? 2
                                                                      : 1;
            listener->SetDamageStar(u8(percent), u8(stars));
            reported = i8(percent);
        }
        policy.BuildingCastBuffer(building, true);
    }
    region.RemoveBuilding(building);
    listener->BattleLosingBuilding(monstersAttack(), building->key, building->backupHP, reported);
}

// A building loses the same share of its stock as of its hit points. Both are counted in ten-thousandths.
int SceneBattleProcessor::CalculateResource(CBaseObject* object) {
    constexpr i64 Whole = 10000;
    if (!object || !object->IsBuilding() || object->spell.GetRenasceneTimes()) return 0;
    const auto building = static_cast<CBaseBuilding*>(object);
    if (!building->IsStore()) return 0;
    const i64 maximum = building->GetMaxHP();
    const i64 lost = maximum ? (maximum - building->GetCurrHP()) * Whole / maximum : 0;
    // With a stock of 50000 and a scale of 2000, 10000 can be robbed. At 750 of 1000 hit points
    // lost is 2500, so robbed is 2500; if 1500 went earlier, this blow adds 1000.
    const i32 robbed = i32(lost * (building->stock * i64(m_plunderScale) / Whole) / Whole);
    const i32 more = robbed - building->robbed;
    // A building that has been healed gives nothing back: robbed stays at its highest value until
    // the damage exceeds it.
    if (more < 1) return 0;
    building->robbed = robbed;
    const bool isOfMoney = building->subType == Building_MoneyMine || building->subType == Building_MoneyStorage;
    (isOfMoney ? m_robbedMoney : m_robbedCrystal)[building->key] += more;
    return more;
}
