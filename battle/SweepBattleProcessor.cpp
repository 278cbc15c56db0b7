/*
 * Runs a card battle frame by frame. SetGatewayID must come first: it picks the field, clears what
 * the last battle left and creates the buildings; StartBattle then sets the time limit, the line
 * and the screen. Run lets enemy buildings send troops, and in deciding steps adds energy and
 * calls Process, where objects act, the dead are removed and the end is checked. CardInstance
 * turns cards and enemy troops into heroes, soldiers and spells. A fallen enemy building may move
 * m_line, and a fallen base starts the closing count in m_stopCount.
 */
#include "battle/SweepBattleProcessor.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "battle/BattleShow.h"
#include "battle/CardBattleInfo.h"
#include "battle/SceneArenaRoad.h"

void SweepBattleListener::CreateBuilding(SweepBattleProcessor& battle, const EctypeBuilding& data) {
    battle.PushDefenderBuilding(&data, nullptr);
}
void SweepBattleListener::CreateSoldier(SweepBattleProcessor& battle, u16 soldier, u8 level,
                                        const Kq_Hero_Position& position) {
    battle.CreateSoldier(soldier, level, nullptr, position);
}

// ---- the field

void SweepBattleProcessor::SetGatewayID(int kind) {
    constexpr int UsualBand = 36;
    const T_SweepBuildInfo* info = SceneArenaRoad::GetSweepBuildInfo(kind);
    m_field = &SceneArenaRoad::GetUnearthlyInfo();
    m_troops.clear();
    m_marks.clear();
    m_energy = m_lineTold = m_waves = 0;
    m_lastGain = 0;
    m_fog = -1;
    gameState = 0;
    // The bases are set before the buildings are made, because campOf tells the player's building
    // by m_ownBase. An unknown kind leaves 0, and StartBattle then does nothing.
    m_ownBase = info ? info->LeftId : 0;
    m_enemyBase = info ? info->RightId : 0;
    if (!info) return;
    for (const EctypeBuilding& data : info->buildings) {
        screen->CreateBuilding(*this, data);
        const T_SweepMonsterInfo* group =
            data.id != m_ownBase && data.stock > 0 ? SceneArenaRoad::GetSweepMonsterInfo(data.stock) : nullptr;
        if (!group || group->schedule.empty()) continue;
        // The iterator points into the group's schedule, so the group must outlive this entry.
        m_troops[data.id] = {group, group->schedule.begin()};
        if (data.id == m_enemyBase) m_waves = u8(group->troops.size());
    }
    region.KeepBand(m_field->halfHeight ? m_field->halfHeight : UsualBand);
}

void SweepBattleProcessor::StartBattle(E_Game_State state) {
    if (!m_field || !m_ownBase) return;
    SceneBattleProcessor::StartBattle(state);
    // In seconds, while m_time runs in milliseconds. A field without a time keeps the limit that
    // is already there.
    if (m_field->time) m_timeLimit = m_field->time;
    m_line = u16((m_field->L + m_field->R) / 2);
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        screen->InitProgressMaxHP(!camp, base(camp) ? base(camp)->GetMaxHP() : 0);
    screen->SetEnergyPoint(m_energy);
    screen->SetWave(m_waves);
    screen->SetRangeNumber(m_line, false);
}

CBaseBuilding* SweepBattleProcessor::base(u8 camp) {
    CBaseBuilding* found = region.GetBaseBuilding(camp == Camp_Attacker ? m_ownBase : m_enemyBase);
    return found && !found->GetIsDead() ? found : nullptr;
}

// The borders themselves are not free, and nothing is once the battle is decided. As that is
// tested first, m_field is not touched while gameState is 0.
bool SweepBattleProcessor::isFree(Kq_Point_ at, int right) const {
    return !IsDecided() && m_field->L < at.x && at.x < right && m_field->B < at.y && at.y < m_field->T &&
           region.GetObstacleInfo(at.x, at.y) == Region::Free;
}

bool SweepBattleProcessor::InBattleArea(Kq_Point_ at) const { return isFree(at, m_field->R); }

// ---- one frame

void SweepBattleProcessor::Run() {
    // CheckBattleEnd sets m_stopCount to 1, so the 29th closing step raises it to 30 and goes on
    // to end the battle.
    constexpr u8 LastMoment = 29;
    const E_Step step = beginFrame();
    if (step == Step_None) return;
    if (step != Step_Closing) {
        m_towers.BarbetteFly();
        sendTroops();
        if (step == Step_Decides) {
            gainEnergy();
            Process();
            for (u8 camp : {Camp_Attacker, Camp_Defender})
                screen->SetProgressHP(!camp, base(camp) ? base(camp)->GetCurrHP() : 0);
        }
        GameBattlePlayer::Instance()->ClearBattleMsg();
    }
    listener->SendFPS();
    if (step != Step_Closing || ++m_stopCount <= LastMoment) return;
    StopWalk();
    listener->FinishAttack();
    if (gameState) listener->EndBattle(*this);  // the listener may have ended the battle already
}

void SweepBattleProcessor::gainEnergy() {
    constexpr int Gain = 2;
    // Ten tenths take about restoreTime: with 1000 the gain is 2 every 200 ms. A full store leaves
    // m_lastGain alone, so after a card is paid for, the next deciding step may gain at once.
    if (m_energy >= m_field->MaxPoint * 10 || m_time - m_lastGain < u32(m_field->restoreTime / 5)) return;
    m_lastGain = m_time;
    m_energy += Gain;
    screen->SetEnergyPoint(m_energy);
}

bool SweepBattleProcessor::DecEnergyPoint(int cost) {
    if (!CheckEnergyPoint(cost)) return false;
    m_energy = u16(m_energy - cost * 10);
    return true;
}

void SweepBattleProcessor::Process() {
    policy.ClearAlertFoeman();
    const auto run = [&](const ObjectList& objects) {
        // Checked just before its turn, since an object that acted earlier in this step may have
        // killed it.
        for (CBaseObject* object : objects)
            if (!object->GetIsDead()) GameObjectRun(object, !object->camp);
    };
    // Copies of the lists, since objects that fight may summon others.
    run(ObjectList(region.GetSoldiersList()));
    run(ObjectList(policy.GetHeroList(Camp_Attacker)));
    HeroAlert();
    m_towers.FortificationAI(Camp_Defender);
    PetRun();
    magic.Update();
    // Comes after the loops that still use the objects. The end is checked last, so that it counts
    // this step's losses.
    if (policy.DealDeletedObject(m_frame)) AttackerNone();
    CheckBattleEnd(false);
}

// ---- the end

void SweepBattleProcessor::CheckBattleEnd(bool force) {
    if (!m_stopCount && (force || !base(Camp_Attacker) || !base(Camp_Defender) || BattleOvertime())) m_stopCount = 1;
}

SweepBattleProcessor::E_Winner SweepBattleProcessor::GetWinner() {
    // The enemy's base is looked at first, so the player wins even if both bases fall in the same
    // step or the time is up.
    if (!base(Camp_Defender)) return Winner_User;
    return BattleOvertime() || !base(Camp_Attacker) ? Winner_Enemy : Winner_None;
}

void SweepBattleProcessor::StopWalk() {
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        for (const ObjectList* objects : {&policy.GetHeroList(camp), &policy.GetHumanList(camp)})
            for (CBaseObject* object : *objects)
                if (object->IsMoving()) show::halt(object);
}

void SweepBattleProcessor::FightLossTotal(CBaseObject* object) {
    if (!object) return;
    if (object->IsSummon()) object->spell.ModifyRenasceneTimes_();
    if (object->spell.GetRenasceneTimes()) return;
    object->spell.ModifyRenasceneTimes_();
    if (!object->IsBuilding()) return;
    if (object->camp == Camp_Defender) {
        m_troops.erase(object->key);
        moveLine(object->primaryID);
    }
    // Comes last, since the lines above still read the building's key and id.
    region.RemoveBuilding(object);
}

// ---- the line behind which the player may place cards: it ends at the nearest enemy building

void SweepBattleProcessor::moveLine(u16 fallen) {
    constexpr u8 Delay = 30;
    // m_fog is the building that holds the line, so the fall of another one changes nothing; at -1
    // any fall moves the line.
    if (m_fog != fallen && m_fog != -1) return;
    m_line = u16(m_field->R);
    for (const CBaseObject* building : policy.GetFortification(Camp_Defender)) {
        if (building->GetIsDead()) continue;
        // Higher rows lie farther left on the map, so the cell one base width up is at the
        // building's left. The smallest x wins: of 700 and 800 the line takes 700. With no
        // building left it stays at the field's right border.
        const Kq_Point_ cell = building->getPosition();
        const Kq_Point_ at = region.stage.GetMapPositionByCell(cell.x, cell.y + building->GetBaseWidth(), true);
        if (at.x >= m_line) continue;
        m_line = u16(at.x);
        m_fog = building->primaryID;
    }
    // The new line holds for cards at once, but the screen hears of it when sendTroops has counted
    // down to 0. Another fall in that time doesn't restart the count.
    if (!m_lineTold) m_lineTold = Delay;
}

// ---- the enemy's troops

void SweepBattleProcessor::sendTroops() {
    if (m_lineTold && !--m_lineTold) screen->SetRangeNumber(m_line, true);
    for (auto& [id, troops] : m_troops) {
        const CBaseBuilding* building = region.GetBaseBuilding(id);
        if (!building || building->GetIsDead() || troops.next == troops.group->schedule.end()) continue;
        const int frame = troops.next->first;
        const bool repeats = frame == T_SweepMonsterInfo::AtOnce;
        // A repeating entry is sent once per interval, first when one interval has passed, and
        // next stays on it. Other entries wait for their frame and go out once, at most one per
        // building and call. The test against last also keeps the unsigned difference from
        // wrapping.
        if (repeats ? m_time <= troops.last || m_time - troops.last < troops.group->interval : m_frame < frame)
            continue;
        troops.last = m_time;
        send(*building, troops);
        if (!repeats) ++troops.next;
    }
}

void SweepBattleProcessor::send(const CBaseBuilding& building, Troops& troops) {
    constexpr u8 Facing = 2;
    const Kq_Point_ cell = building.getPosition();
    const Kq_Point_ at = region.stage.GetMapPositionByCell(cell.x - 2, cell.y + building.GetNodeWidth() + 1, true);
    int last = 0;
    for (u16 place : troops.next->second) {
        if (place >= troops.group->troops.size()) continue;
        const T_SweepTroopsInfo& one = troops.group->troops[place];
        CardInstance(*one.card, one.level, at, {0, 0, Camp_Defender, Facing, 0, 0});
        last = std::max<int>(last, one.number);
    }
    // The highest number sent counts: with 10 troops, of which numbers 3 and 4 go now, 6 are left.
    // The screen is told for the enemy's base alone, and only of a change.
    const u8 left = u8(troops.group->troops.size() - last);
    if (building.key != m_enemyBase || left == m_waves) return;
    m_waves = left;
    screen->SetWave(m_waves);
}

// ---- cards

void SweepBattleProcessor::CardInstance(const T_SweepCardInfo& card, u8 level, Kq_Point_ at, Kq_Hero_Position place) {
    constexpr int Places = 8, Edge = 100;
    // Copies stand in two columns of four, the second 50 behind the first as the camp sees it. Six
    // copies for the attacker at (500, 300) get x 500 with y 300, 250, 350 and 200, then x 450
    // with y 300 and 250.
    constexpr std::array<i16, Places> AsideX{0, 0, 0, 0, -50, -50, -50, -50},
        AsideY{0, -50, 50, -100, 0, -50, 50, -100};
    const int count = card.Type == T_SweepCardInfo::Spell ? 1 : std::min<int>(card.Num, Places);
    // Near the bottom the whole group moves up by 100, so that the copy at -100 still fits; near
    // the top it moves down. The second column needs the like at the left border.
    const int shiftY = count < 2 ? 0 : at.y <= m_field->B + Edge ? Edge : at.y >= m_field->T - Edge ? -Edge : 0;
    const int shiftX = count >= 5 && at.x <= m_field->L + 50 ? 50 : 0;
    for (int i = 0; i < count; ++i) {
        const int aside = place.camp == Camp_Attacker ? AsideX[i] : -AsideX[i];
        const Kq_Point_ own{i16(at.x + shiftX + aside), i16(at.y + shiftY + AsideY[i])};
        const Kq_Point_ there = InBattleArea(own) ? own : at;
        place.x = there.x;
        place.y = there.y;
        if (card.Type == T_SweepCardInfo::Hero) {
            const T_HeroInfo* info = StaticDB::GetHeroInfo(card.Dispose);
            Kq_Hero_Data data{};
            data.baseId = card.Dispose;
            data.id = Region::NoHero;
            data.level = level;
            data.skillLevel = 1;
            if (info) data.protectorValue = SceneArenaRoad::GetSweepRepress(u8(info->Race));
            listener->CreateHero(this, data, place, nullptr, nullptr);
        } else if (card.Type == T_SweepCardInfo::Soldier) {
            screen->CreateSoldier(*this, card.Dispose, level, place);
        } else if (card.Type == T_SweepCardInfo::Spell) {
            screen->CreateMagic(card.Dispose, level, place);
        }
    }
}

CBaseSoldier* SweepBattleProcessor::CreateSoldier(u16 id, u8 level, GameObject* gameObject,
                                                  const Kq_Hero_Position& position) {
    if (!hasRoom() || !StaticDB::GetSoldierLvlInfo(u8(id), level)) return nullptr;
    CBaseSoldier* soldier = region.PushSoldier(0, id, level, gameObject);
    if (!soldier) return nullptr;
    soldier->camp = position.camp;
    soldier->setPosition({position.x, position.y});
    soldier->facing = position.facing;
    SoldierInit(soldier, position.camp);
    return soldier;
}

// Cards put their objects exactly where the player played them.
Kq_Point_ SweepBattleProcessor::landing(const Kq_Hero_Position& position, const CBaseSoldier* summoner) {
    return summoner ? SceneBattleProcessor::landing(position, summoner) : Kq_Point_{position.x, position.y};
}

// Summoned heroes come to their master, whatever place the spell names.
CBaseSoldier* SweepBattleProcessor::Summon(const Kq_Hero_Data& data, const Kq_Hero_Position& position,
                                           CBaseSoldier* owner, CBaseSoldier* captive) {
    Kq_Hero_Position place = position;
    const Kq_Point_ at = owner->getPosition();
    place.x = at.x;
    place.y = at.y;
    place.facing = owner->facing;
    return SceneBattleProcessor::Summon(data, place, owner, captive);
}

// ---- decisions of the attackers

// Objects never turn back: they look for targets from the farthest place that they have reached.
int SweepBattleProcessor::markOf(const CBaseObject* object) {
    const i16 x = object->getPosition().x;
    const auto [mark, isNew] = m_marks.try_emplace(object->primaryID, x);
    // An attacker pushed back from x 500 to 450 keeps 500; a defender keeps its smallest x.
    if (object->camp == Camp_Attacker ? x > mark->second : x < mark->second) mark->second = x;
    return mark->second;
}

void SweepBattleProcessor::GameObjectRun(CBaseObject* object, u8 enemyCamp) {
    const auto side = u8(2 - object->camp);
    if (dropLostTarget(object)) show::halt(object);
    if (!object->getAction() || !IsReady(object)) return;
    magic.HeroCastSkill(object, On_FullRage);
    if (!object->getAction()) return;
    // If the search finds nobody or the same target, the old target and attack cell stay; a new
    // target gets a cell of its own.
    const auto look = [&] {
        const auto [before, cell] = std::pair(object->target, object->attackCell);
        CBaseObject* found = policy.GetObjectNode(object, enemyCamp, side, u16(markOf(object)));
        object->target = before;  // the search has changed it
        object->attackCell = cell;
        if (!found || found == before) return found != nullptr;
        object->target = found;
        policy.GetAttackCell(region.stage.GetNodeCellPostion(object), object);
        return true;
    };
    // A wide target is attacked at the cell chosen for it; one of a single cell may move, so its
    // present cell is read each time.
    const auto goal = [&] {
        return object->target->GetNodeWidth() > 1 ? object->attackCell
                                                  : region.stage.GetNodeCellPostion(object->target);
    };
    if (!object->target && !look()) return;
    constexpr u32 Pause = 800;
    if (attackInReach(object, goal()) || !mayFollow(object, Pause)) return;
    look();
    object->lastMoveTime = m_time;
    approachTarget(object, enemyCamp, goal());
}

void SweepBattleProcessor::approachTarget(CBaseObject* object, u8 enemyCamp, Kq_Point_ goal) {
    const Kq_Point_ at = region.stage.GetNodeCellPostion(object), end = object->GetMoveTargetCellId();
    if (object->IsFlying()) {
        const Kq_Point_ place = Flyer_To(object, at, goal, 0);
        if (place != SceneStage::NoCell) show::sent(object, place);
        return;
    }
    // A walk that already ends within reach of the goal is kept, and resumed if it was halted.
    if (end != CBaseObject::NoPoint && Distance(region.stage.GetCellPosition(end), goal) <= object->reach()) {
        if (!object->IsMoving()) show::resume(object);
        return;
    }
    const auto walkTo = [&](Kq_Point_ cell, std::optional<Kq_Point_>& wall) {
        return AttackerWalk(object, {u8(at.x), u8(at.y), u8(cell.x), u8(cell.y), 0, u8(object->reach()), true}, true,
                            wall);
    };
    std::optional<Kq_Point_> wall;
    const bool walks = walkTo(goal, wall);
    // Without a wall in the way, a found path or a walk still going on is enough. Otherwise a wall
    // becomes the target; if none is found the target is null, and GameObjectRun searches again in
    // a later step.
    if (!wall && (walks || object->IsMoving())) return;
    object->target =
        policy.GetAttackNode(enemyCamp, SceneBattlePolicy::request(object, Policy_AnyWall), wall ? &*wall : nullptr);
    if (!object->target) return;
    const Kq_Point_ stop = object->GetMoveTargetCellId();  // in front of the wall
    const bool comesToWall = wall && stop != CBaseObject::NoPoint;
    const Kq_Point_ cell = policy.GetAttackCell(comesToWall ? region.stage.GetCellPosition(stop) : at, object);
    // With a wall, the walk above already leads up to it, so a second one is needed only without.
    if (!wall && Distance(at, cell) > object->reach()) walkTo(cell, wall);
}
