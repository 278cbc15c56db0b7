/*
 * Runs a tower defence battle, in which monsters walk along roads and cost the player points when
 * they reach the end. SetGatewayID must come first: it loads the stage that StartBattle and the
 * frames rely on, and resets the points, sites and walkers. Run then sends the monsters due at
 * each frame and, on deciding steps, calls Process, which moves monsters, lets heroes and pets act
 * and checks for the end. CheckBattleEnd starts a short closing phase, after which Run reports the
 * end to the listener.
 */
#include "battle/TowerDefenceProcessor.h"

#include "battle/BattleShow.h"
#include "battle/SceneArenaRoad.h"
#include "battle/TowerDefenceInfo.h"

// ---- before the battle

void TowerDefenceProcessor::SetGatewayID(int stage) {
    constexpr u8 HeroSite = 81;  // an invisible building
    m_stage = SceneArenaRoad::GetTowerDefenceInfo(stage);
    m_sites.clear();
    m_walkers.clear();
    // Below every frame number, so that upper_bound also finds monsters scheduled for frame 0.
    m_sent = -1;
    m_time = 0;  // waves are announced by this clock before the battle begins
    m_wave = 0;
    m_points = m_stage ? m_stage->DefendPoint : 0;
    m_placements = m_stage ? m_stage->HeroNum : 0;
    if (!m_stage) return;
    for (const T_TowerDefenceBuild& site : m_stage->sites) {
        const EctypeBuilding data{0, site.site, site.x, site.y, site.level, HeroSite};
        CBaseBuilding* building = PushDefenderBuilding(&data, nullptr);
        if (!building) continue;
        building->isShown = false;
        // 0 marks a free site; DisposeHero replaces it with the hero's number.
        m_sites[site.site] = 0;
    }
}

void TowerDefenceProcessor::StartBattle(E_Game_State state) {
    constexpr u16 Usual = 180;
    if (!m_stage) return;
    SceneBattleProcessor::StartBattle(state);
    // Set after the base class has started the battle, so that the stage's own limit is the one
    // that stands. A stage without a time gets the usual one.
    m_timeLimit = m_stage->seconds ? m_stage->seconds : Usual;
}

// ---- the player's heroes

bool TowerDefenceProcessor::GetDisposeHero(u16 site) const {
    const auto found = m_sites.find(site);
    // A site that isn't in m_sites counts as free, too, as long as placements are left.
    return m_placements && (found == m_sites.end() || !found->second);
}

void TowerDefenceProcessor::DisposeHero(u16 site, u16 hero) {
    // Placements are used up for good: FightLossTotal frees a fallen hero's site but gives no
    // placement back.
    if (m_placements) --m_placements;
    if (const auto found = m_sites.find(site); found != m_sites.end()) found->second = hero;
}

CBaseSoldier* TowerDefenceProcessor::PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    if (!StaticDB::GetHeroInfo(data.baseId)) return nullptr;
    NextRandomize();
    return region.CreateHero(data, gameObject, Camp_Defender, 0);
}

void TowerDefenceProcessor::PlayerHeroInit(CBaseSoldier* hero) {
    if (!hero) return;
    HeroInit(hero, true, true);
    magic.HeroCastTalent(hero, On_Begin);
}

// ---- one frame

void TowerDefenceProcessor::Run() {
    constexpr u8 LastMoment = 30;
    const E_Step step = beginFrame();
    if (step == Step_None) return;
    if (step != Step_Closing) {
        // Outside Process, because a wave goes out only if this is called on its exact frame,
        // whether or not the step decides anything.
        sendWaves();
        if (step == Step_Decides) Process();
    }
    listener->SendFPS();
    GameBattlePlayer::Instance()->ClearBattleMsg();
    // CheckBattleEnd sets the count to 1, so the 30th closing frame brings it to 31 and ends the
    // battle. Until then the closing frames only report to the listener and clear messages.
    if (step != Step_Closing || ++m_stopCount <= LastMoment) return;
    listener->FinishAttack();
    if (gameState) listener->EndBattle(*this);  // the listener may have ended the battle already
}

void TowerDefenceProcessor::Process() {
    const ObjectList monsters = policy.GetHeroList(Camp_Attacker);
    for (CBaseObject* monster : monsters)
        if (monster->GetCanMove() && monster->getAction()) lead(static_cast<CBaseSoldier*>(monster));
    policy.ClearAlertFoeman();
    HeroAlert();
    PetRun();
    // Heroes, pets and their spells may have changed the monsters since the first loop, so each is
    // asked again before it is set walking.
    for (CBaseObject* monster : monsters)
        if (monster->GetCanMove() && monster->getAction() && !monster->IsMoving()) show::resume(monster);
    magic.Update();
    policy.DealDeletedObject(m_frame);
    // Last, so that points lost and monsters killed in this frame count.
    CheckBattleEnd(false);
}

// Heroes without a site, whom spells have called, look for monsters everywhere.
void TowerDefenceProcessor::GameObjectRun(CBaseObject* hero, u8 enemyCamp) {
    constexpr u32 Pause = 800;
    dropLostTarget(hero);
    if (!hero->getAction() || !IsReady(hero)) return;
    magic.HeroCastSkill(hero, On_FullRage);
    // The skill just cast may have changed what the hero can do, hence the second check. Past this
    // line the target must be set, as it is used without a test.
    if (!hero->getAction() || (!hero->target && !findTarget(hero, enemyCamp))) return;
    const bool isWide = hero->target->GetNodeWidth() > 1;
    // A target wider than one node is approached by the hero's attackCell, not by the target's own
    // cell.
    attackOrFollow(hero, isWide ? hero->attackCell : region.stage.GetNodeCellPostion(hero->target), Pause);
}

// ---- monsters

bool TowerDefenceProcessor::hasMoreToCome() const {
    return m_stage && m_stage->schedule.upper_bound(m_sent) != m_stage->schedule.end();
}

void TowerDefenceProcessor::sendWaves() {
    // The first entry after the last one sent. With entries at frames 30 and 90, m_sent goes from
    // -1 to 30 to 90.
    const auto due = m_stage->schedule.upper_bound(m_sent);
    if (due == m_stage->schedule.end() || due->first != m_frame) return;
    // Marked as sent before the loop, so if one monster fails, the rest of this entry is skipped
    // and not tried again.
    m_sent = due->first;
    for (const T_TDMonsterIndex& one : due->second)
        if (!send(one.wave, one.monster)) return;
}

// False if there is no such monster, or no road for it.
bool TowerDefenceProcessor::send(u16 number, u8 index) {
    constexpr u8 Facing = 6;
    const auto wave = m_stage->waves.find(number);
    if (wave == m_stage->waves.end() || index >= wave->second.monsters.size()) return false;
    const T_TowerMonsterInfo& info = wave->second.monsters[index];
    const auto road = m_stage->roads.find(wave->second.road);
    // A road needs two cells at least: the monster appears on the first and walks to the second.
    if (!info.hero || road == m_stage->roads.end() || road->second.size() < 2) return false;
    Kq_Hero_Data data{};
    data.baseId = info.hero;
    data.id = Region::NoHero;
    data.talent = info.talent;
    data.level = info.level;
    data.skillLevel = 1;
    const Kq_Point_ at = placeOf(road->second.front());
    CBaseSoldier* monster =
        listener->CreateHero(this, data, {at.x, at.y, Camp_Attacker, Facing, 0, 0}, nullptr, nullptr);
    if (monster) {
        // The road's number is kept in the bits of `site` that Road covers, where lead() looks it
        // up.
        monster->site |= wave->second.road & Road;
        // Starts at 1, since cell 0 of the road is where the monster already stands.
        m_walkers[monster->primaryID] = {1, wave->second.damage};
        lead(monster);
    }
    m_wave = std::max(m_wave, u8(number));
    return true;
}

// A column beside the cell. It looks like a mistake, but whoever else computes the battle has the monsters there, too.
Kq_Point_ TowerDefenceProcessor::placeOf(u16 cell) const {
    const CBaseAreaInfo& area = *region.stage.GetAreaInfo();
    if (!cell) return {};
    // Cells count from 1, and 0 means none. On an area 10 wide, cell 23 is column 2, row 2, both
    // from 0.
    const Kq_Point_ at = region.stage.GetMapPositionByCell((cell - 1) % area.width, (cell - 1) / area.width, true);
    return {i16(at.x + (area.halfWidth() >> 16)), i16(at.y - (area.halfHeight() >> 16))};
}

// A monster whom a spell has called walks his summoner's road, if he has one, or is gone at once.
void TowerDefenceProcessor::lead(CBaseSoldier* monster) {
    if (monster->IsMoving() && !show::makeRoom(monster)) return;
    Walker& walker = m_walkers[monster->primaryID];
    // Queues as many steps as the monster has room for; `next` remembers where to go on in a later
    // frame.
    if (const auto road = m_stage->roads.find(monster->site & Road); road != m_stage->roads.end())
        while (walker.next < road->second.size() && monster->HasRoom())
            show::step(monster, placeOf(road->second[walker.next++]));
    // No target left after queueing means that the road is finished, or that there was none.
    if (monster->GetMoveTargetCellId() == CBaseObject::NoPoint) arrive(monster);
}

void TowerDefenceProcessor::arrive(CBaseSoldier* monster) {
    m_points -= m_walkers[monster->primaryID].damage;
    monster->SetCurrHP(0);
    policy.FreeBattleSort(monster);
    listener->RemoveHero(monster);
}

// ---- the end

void TowerDefenceProcessor::CheckBattleEnd(bool force) {
    // A second call while the battle is closing must not restart the count. `force` closes it even
    // without a winner.
    if (m_stopCount || (!force && GetWinner() == Winner_None)) return;
    m_stopCount = 1;
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        for (CBaseObject* hero : policy.GetHeroList(camp))
            if (hero->IsMoving()) show::halt(hero);
}

TowerDefenceProcessor::E_Winner TowerDefenceProcessor::GetWinner() const {
    // The order decides ties: if the last point is lost as time runs out, the monsters win.
    // Otherwise holding out to the time limit is a victory, as is clearing the field once the
    // schedule is empty.
    if (m_points < 1) return Winner_Monsters;
    if (BattleOvertime()) return Winner_User;
    return hasMoreToCome() || policy.GetHeroNum(Camp_Attacker) ? Winner_None : Winner_User;
}

void TowerDefenceProcessor::FightLossTotal(CBaseObject* object) {
    // The flag serves as a mark that this loss has been counted, so a repeated call changes
    // nothing. It belongs to T_ObjectSpellLasting and therefore survives clear_().
    if (!object || object->spell.GetRenasceneTimes()) return;
    object->spell.ModifyRenasceneTimes_();
    if (!object->IsHero() || object->camp != Camp_Defender) return;
    const auto site = m_sites.find(static_cast<CBaseSoldier*>(object)->site);
    // Heroes called by spells have no entry in m_sites and free nothing.
    if (site != m_sites.end()) site->second = 0;
}
