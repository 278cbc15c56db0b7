/*
 * Lets a camp's towers cast spells or shoot, and carries lobbed shells to the place where they
 * land. FortificationAI picks the towers that are ready; attack keeps or seeks a target, and fire
 * hits it directly or has lob store a shell. BarbetteFly counts stored shells down, and their
 * landings go through FortificationRun, which also serves towers that hit around themselves.
 * Shells are stored by the building's key, while the target and the time of the last attack stay
 * in the tower.
 */
#include "battle/Fortification.h"

#include "Classes/DBC/StaticDB_Talent.h"
#include "battle/BattleShow.h"
#include "battle/IBaseProcessor.h"

// How a tower fires: the last digit of its WarAoeType.
enum E_FireMode { Fire_Direct = 0, Fire_Around = 1, Fire_ShellAtCell = 2, Fire_Single = 3, Fire_ShellAtTarget = 4 };

static int modeOf(const T_BuildLvlInfo& level) {
    // Types below 10 fire directly, whatever their digit. With a digit of 1, an AOE_Number of 1
    // allows one victim, so 21 becomes Fire_Single and the tower aims at a target instead of
    // hitting around itself.
    if (level.WarAoeType < 10) return Fire_Direct;
    const int mode = level.WarAoeType % 10;
    return mode == Fire_Around && level.AOE_Number == 1 ? int(Fire_Single) : mode;
}

static bool isDefence(const CBaseObject* building) { return building->targetClass == BuildingType_Defence; }

// The kinds of objects that a building may hit.
static bool mayHit(const T_BuildLvlInfo& level, u8 kind) {
    return SceneBattlePolicy::CheckObjectTypeLimit(level.GameObjectType, kind);
}

void Fortification::FortificationAI(u8 camp) {
    const u32 now = m_battle.GetBattleMSecTime();
    const u8 enemyCamp = SceneBattlePolicy::getEnemyCamp(camp);
    const ObjectList& towers = m_battle.policy.GetFortification(camp);
    for (size_t i = 0; i < towers.size(); ++i) {
        CBaseObject* tower = towers[i];
        const u16 talentSkill = static_cast<CBaseBuilding*>(tower)->skill;
        // A building with a talent skill acts even without hit points or when it is no defence;
        // the others need both.
        if (!tower->buildLevel || (!talentSkill && (tower->GetCurrHP() < 1 || !isDefence(tower)))) continue;
        if (tower->target && !tower->target->GetLockon(tower->GetIgnoreInvisibility())) tower->target = nullptr;
        if (!tower->getAction() || !m_battle.IsReady(tower)) continue;
        if (talentSkill) {
            tower->lastAttackTime = now;
            if (const T_TalentInfo* talent = StaticDB::GetTalentInfo(talentSkill))
                for (u16 skill : talent->SkillID)
                    if (skill)
                        m_battle.magic.CastMagicFromSystem(skill, true, tower, m_isCardBattle ? On_Any : On_Kill, 0,
                                                           false);
        }
        if (const u16 skill = tower->buildLevel->SkillId) {
            if (!GetAttackObject(tower, enemyCamp, Policy_AnyWall)) continue;
            tower->lastAttackTime = now;
            m_battle.magic.CastMagicFromSystem(skill, true, tower, On_Any, 0, false);
        } else if (!talentSkill) {
            attack(tower, enemyCamp);
        }
    }
}

// Policy 255 stands for the tower's own policy.
CBaseObject* Fortification::GetAttackObject(CBaseObject* tower, u8 enemyCamp, u8 policy) {
    // The policy may choose an object out of range, so the distance is checked below; both ends of
    // the range still count as in range.
    const u8 chosen = policy == 255 ? tower->policies[1] : policy;
    CBaseObject* found = m_battle.policy.GetAttackNode(enemyCamp, SceneBattlePolicy::request(tower, chosen));
    if (!found) return nullptr;
    const Kq_Point_ at = m_battle.region.stage.GetNodeCellPostion(found);
    const int distance = Distance(SceneStage::GetNodeCell(at, tower), at);
    return distance >= tower->minRange && distance <= tower->reach() ? found : nullptr;
}

void Fortification::attack(CBaseObject* tower, u8 enemyCamp) {
    const int mode = modeOf(*tower->buildLevel);
    if (!tower->target && mode != Fire_Around) {
        tower->target = GetAttackObject(tower, enemyCamp, 255);
        // If the tower's own policy finds nothing in range, the nearest object gets a chance; a
        // policy of 0 has no second search.
        if (!tower->target && tower->policies[1]) tower->target = GetAttackObject(tower, enemyCamp, Policy_Nearest);
    }
    m_battle.policy.BuildingCastBuffer(tower, false);
    if (tower->target) {
        const Kq_Point_ to = m_battle.region.stage.GetNodeCellPostion(tower->target);
        const Kq_Point_ from = SceneStage::GetNodeCell(to, tower);
        const int distance = Distance(from, to);
        // A target kept from an earlier call may have died or moved. Dropping it leaves
        // lastAttackTime alone, so the tower can seek another in the next call without a new wait.
        if (tower->target->GetCurrHP() < 1 || distance > tower->reach() || distance < tower->minRange)
            tower->target = nullptr;
        else if (!m_isCardBattle || m_battle.HasWaited(tower))
            fire(tower, from, to, mode);
    } else if (mode == Fire_Around && FortificationRun(tower, nullptr, SceneStage::NoCell, tower->reach(), false)) {
        // The wait starts only after a hit; with nobody around, the tower stays ready.
        tower->lastAttackTime = m_battle.GetBattleMSecTime();
    }
}

void Fortification::fire(CBaseObject* tower, Kq_Point_ from, Kq_Point_ to, int mode) {
    // This comes before the check of the target's kind, so a shot at a kind that the level may not
    // hit still costs the full wait.
    tower->lastAttackTime = m_battle.GetBattleMSecTime();
    if (mode == Fire_ShellAtCell || mode == Fire_ShellAtTarget) return lob(tower, from, to, mode == Fire_ShellAtTarget);
    const i8 kind = tower->target->targetClass;
    const T_BuildLvlInfo& level = *tower->buildLevel;
    if (!level.GameObjectType || (kind == -Object_Hero && mayHit(level, T_PolicyParameter::Heroes)) ||
        (kind == -Object_Soldier && mayHit(level, T_PolicyParameter::Soldiers)))
        hit(tower, tower->target, to, false, false);
}

void Fortification::hit(CBaseObject* building, CBaseObject* target, Kq_Point_ cell, bool atOnce, bool style) {
    m_battle.DealAttackDamage(building, target, cell, atOnce, style);
    // The bound heroes' skill comes only with a direct shot of a defence building, not with a
    // landing shell, for which atOnce is true.
    const int skill = atOnce || !isDefence(building) ? 0 : m_battle.policy.GetBuildingBindHero(building).SkillId;
    if (skill > 0) m_battle.magic.CastBufferFromBuilding(building, target, u16(skill));
}

// ---- shells

void Fortification::lob(CBaseObject* tower, Kq_Point_ from, Kq_Point_ to, bool follows) {
    constexpr int UnitsPerFrame = 30;
    SceneStage& stage = m_battle.region.stage;
    // The flight lasts one frame for each 30 map units: 450 units give a delay of 15.
    const int frames =
        Distance(stage.GetMapPositionByCell(from.x, from.y, true), tower->target->getPosition()) / UnitsPerFrame;
    const T_BuildingBindHeroLevelInfo& heroes = m_battle.policy.GetBuildingBindHero(tower);
    // The random number is drawn only when there is a chance at all; an extra draw could change
    // what follows in the frame, and so the battle.
    const bool isSalvo = heroes.Fired_2Shots > 0 && stage.randGet(100) < heroes.Fired_2Shots;
    const u8 shots = isSalvo ? heroes.Shells_Number : 1, style = isSalvo ? shots * 2 : 0;

    MSG_BATTLE_COMMAND_SINGLE* entry = show::command(tower, show::Command_Throw, style);
    entry->a = u8(tower->target->primaryID);
    entry->b = u8(tower->target->primaryID >> 8);
    entry->c = i8(to.x);
    entry->d = i8(to.y);
    m_shells[tower->key].push_back({follows ? tower->target : nullptr, to, shots, u8(frames)});
    show::screen()->Attack(tower->GetINode(), tower->target->GetINode(), &to, 0, false, 0, style, false, Attack_Hit,
                           Attack_Plain);
}

void Fortification::BarbetteFly() {
    constexpr u8 BetweenShots = 3;          // frames
    for (auto& [key, shells] : m_shells) {  // empty lists stay, to spare allocations
        // A lone shell with 2 shots and a delay of 5 lands its first shot in the fifth call, waits
        // 3 more, and lands the second in the eighth.
        for (T_DelayBarbette& shell : shells) shell.delay -= shell.delay > 0;
        CBaseBuilding* building = m_battle.region.GetBaseBuilding(key);
        if (!building) shells.clear();
        for (size_t i = 0; i < shells.size(); ++i) {
            T_DelayBarbette& shell = shells[i];
            if (!shell.delay) {
                if (shell.shots) {
                    --shell.shots;
                    CallbackFight(building, shells.front());
                }
                if (!shell.shots) {
                    shells.erase(shells.begin() + i);
                    break;  // later shells wait for the next frame
                }
                shell.delay = BetweenShots;
            }
            // Without a target the shell flies on to its stored cell.
            if (shell.target && shell.target->GetCurrHP() < 1) shell.target = nullptr;
        }
    }
}

void Fortification::CallbackFight(CBaseObject* building, T_DelayBarbette& shell) {
    // A shell that follows lands where its target stands now, and the splash spreads from there.
    if (shell.target) shell.cell = m_battle.region.stage.GetNodeCellPostion(shell.target);
    int range = building->buildLevel->AOE_Range;
    if (isDefence(building)) range += m_battle.policy.GetBuildingBindHero(building).AOE_Range;
    FortificationRun(building, shell.target, shell.cell, range, false);
}

bool Fortification::FortificationRun(CBaseObject* building, CBaseObject* target, Kq_Point_ cell, int range,
                                     bool style) {
    const T_BuildLvlInfo& level = *building->buildLevel;
    const bool atOnce = cell.x >= 0;
    // The target counts against this limit. With an AOE_Number of 3 and 1 more from the bound
    // heroes, a target leaves room for 3 further hits, which go to heroes before soldiers.
    int most = level.AOE_Number, hits = 0;
    if (isDefence(building)) most += m_battle.policy.GetBuildingBindHero(building).AOE_Number;
    if (target) {
        hit(building, target, cell, atOnce, style);
        ++hits;
    }
    const auto hitThose = [&](const ObjectList& objects) {
        for (size_t i = 0; i < objects.size() && hits < most; ++i) {
            CBaseObject* object = objects[i];
            if (!object->GetLockon(building->GetIgnoreInvisibility()) || !(object->layer & building->attackLayers))
                continue;
            const Kq_Point_ at = m_battle.region.stage.GetNodeCellPostion(object);
            // Around a cell the range counts from that cell; without one, it counts from the
            // building.
            if (Distance(atOnce ? cell : SceneStage::GetNodeCell(at, building), at) > range) continue;
            hit(building, object, at, atOnce, style);
            ++hits;
        }
    };
    const u8 enemyCamp = SceneBattlePolicy::getEnemyCamp(building->camp);
    if (mayHit(level, T_PolicyParameter::Heroes)) hitThose(m_battle.policy.GetHeroList(enemyCamp));
    if (mayHit(level, T_PolicyParameter::Soldiers)) hitThose(m_battle.policy.GetHumanList(enemyCamp));
    return hits;
}
