/*
 * Sorts the objects of a battle by camp and kind, and takes them out in steps when they die.
 * deleteINode() or FreeBattleSort() queues an object; DealDeletedObject() takes it off the lists
 * at the end of the frame and frees it after a delay. The same call moves new summons over to the
 * heroes. The lists hold bare pointers to objects that the region keeps, so SetCurrRegion() must
 * come before anything that asks the region or its stage.
 */
#include "battle/BattleLists.h"

static constexpr i8 HeroClass = -Object_Hero, SoldierClass = -Object_Soldier;

void BattleLists::BattleBegin(u8 ownCamp) {
    m_barracks.clear();
    m_foes.clear();
    m_traps.clear();
    m_sides = {};
    m_bindHeroes.clear();
    m_deleted.clear();
    m_recycling.clear();
    m_reported.clear();
    m_ownCamp = ownCamp;
}

// ---- adding

void BattleLists::AddBattleSoldier(u8 camp, CBaseSoldier* soldier) {
    m_sides[camp].soldiers.push_back(soldier);
    if (const u16 barrack = soldier->GetBaseBarrackID()) m_sides[camp].barrackSoldiers[barrack].push_back(soldier);
}

void BattleLists::AddBattleHero(u8 camp, CBaseObject* hero) {
    srt_BattleSort& side = m_sides[camp];
    // Only the defenders' bosses are counted, since GetBuildingNum() adds them to the buildings: 3
    // buildings and 1 boss make 4.
    if (hero->bossClass == 1 && camp == 0) ++side.bossCount;
    if (hero->IsSummon()) ++side.newSummons;
    (hero->IsSummon() ? side.pets : side.heroes).push_back(hero);
}

void BattleLists::AddAlertBarrack(CBaseBuilding* barrack, u8 radius) {
    const Kq_Point_ cell = barrack->getPosition();
    const u8 half = barrack->GetNodeWidth() / 2, halfBase = barrack->GetBaseWidth() / 2;
    // The alert radius starts at the barrack's edge: radius 5 and a node width of 4 give 7 cells
    // from the centre.
    const T_BarrackParameter area{u8(cell.x), u8(cell.y), u8(radius + half), half, halfBase, barrack->buildInfo};
    // A second call for the same key keeps the first area and the foes noted so far.
    if (m_barracks.try_emplace(barrack->key, area).second) m_foes[barrack->key].clear();
}

// ---- queries

CBaseObject* BattleLists::GetBuilding(u8 camp) const {
    const ObjectList& buildings = m_sides[camp].buildings;
    return buildings.empty() ? nullptr : buildings.front();
}

int BattleLists::GetBuildingNum(u8 camp, bool withBosses) const {
    return m_sides[camp].buildings.size() + (withBosses && camp == 0 ? m_sides[camp].bossCount : 0);
}

bool BattleLists::GetObjectNum(u8 camp) const {
    const srt_BattleSort& side = m_sides[camp];
    // The lists still hold those who died in this frame, so their size alone wouldn't tell.
    return std::ranges::any_of(side.soldiers, [](const CBaseObject* soldier) { return soldier->GetCurrHP() > 0; }) ||
           std::ranges::any_of(side.heroes, [](const CBaseObject* hero) { return !hero->GetIsDead(); });
}

bool BattleLists::GetHeroNum(u8 camp) const {
    return std::ranges::any_of(m_sides[camp].heroes,
                               [](const CBaseObject* hero) { return !hero->IsSummon() && !hero->GetIsDead(); });
}

static CBaseObject* withKey(const ObjectList& heroes, u16 key) {
    const auto found = std::ranges::find(heroes, key, &CBaseObject::key);
    return found == heroes.end() ? nullptr : *found;
}

CBaseObject* BattleLists::GetBattleBossHero(u16 key) const { return withKey(m_sides[0].heroes, key); }

CBaseObject* BattleLists::GetBattleHero(u8 camp, u16 key) const {
    CBaseObject* hero = withKey(m_sides[camp].heroes, key);
    return hero && hero->GetCurrHP() > 0 ? hero : nullptr;
}

CBaseObject* BattleLists::GetObjectFromRegion(u16 id) const {
    if (CBaseObject* object = m_region->GetBaseObject(id)) return object;
    return m_region->GetBuilding(id);
}

// ---- death

void BattleLists::deleteINode(CBaseObject* object) {
    // Until ClearDeletedNode() is called, only the first report of an object's death counts.
    if (std::ranges::find(m_reported, object->primaryID) != m_reported.end()) return;
    m_reported.push_back(object->primaryID);
    // Heroes and soldiers, whose classes are negative, keep their place in the lists if they are
    // of the own camp and GetRenasceneTimes() is still 0. FreeBattleSort() takes them out without
    // that wait.
    const bool mayRevive = object->targetClass < 0 && object->camp == m_ownCamp && !object->spell.GetRenasceneTimes();
    if (mayRevive)
        object->ForgetTargets();
    else
        FreeBattleSort(object);
}

void BattleLists::FreeBattleSort(CBaseObject* object) {
    object->ForgetTargets();
    // The layer marks an object that is queued already. A second entry would get it freed twice.
    if (object->layer == CBaseObject::LeavingLayer) return;
    object->layer = CBaseObject::LeavingLayer;
    m_deleted.push_back(object);
}

bool BattleLists::DealDeletedObject(int frame) {
    constexpr u32 Delay = 500;
    bool hasWallFallen = false;
    for (CBaseObject* object : m_deleted) {
        // With || in place of |=, objects behind the first fallen wall would stay in their lists.
        hasWallFallen |= delBattleSort(object);
        // From here on the field holds the frame of removal. The queue is thus in order of time,
        // and only its front needs a look: an object removed in frame 1000 is freed in frame 1501
        // at the earliest.
        object->lastMoveTime = frame;
        m_recycling.push_back(object);
    }
    m_deleted.clear();
    while (!m_recycling.empty() && frame > int(m_recycling.front()->lastMoveTime + Delay)) {
        TruncateBattleVar(m_recycling.front());
        m_recycling.pop_front();
    }
    // Comes last, so that a hero who was summoned and removed within one frame doesn't get among
    // the heroes.
    TransferSummon();
    return hasWallFallen;
}

bool BattleLists::delBattleSort(CBaseObject* object) {
    srt_BattleSort& side = m_sides[object->camp];
    bool isWall = false;
    if (object->targetClass == HeroClass) {
        // A hero summoned in this frame is still among the pets. The test of bossCount keeps it
        // from wrapping below 0 for an attacking boss, who was never counted.
        if (!std::erase(side.heroes, object))
            std::erase(side.pets, object);
        else if (object->bossClass == 1 && side.bossCount)
            --side.bossCount;
    } else if (object->targetClass == SoldierClass) {
        std::erase(side.soldiers, object);
        std::erase(side.barrackSoldiers[static_cast<CBaseSoldier*>(object)->GetBaseBarrackID()], object);
    } else if (!std::erase(side.buildings, object)) {
        isWall = std::erase(side.walls, object);
    }
    m_region->DeleteObject(object);
    return isWall;
}

void BattleLists::TruncateBattleVar(CBaseObject* object) {
    // Otherwise BuildingCastBuffer() would use a dangling pointer when it takes its percentage
    // back.
    for (auto& [building, bonus] : m_bindHeroes)
        if (bonus.weakened == object) bonus.weakened = nullptr;
    m_region->ResetMemoryPtr(object);
    m_region->DeleteManagerObject(object);
}

void BattleLists::TransferSummon() {
    for (srt_BattleSort& side : m_sides) {
        if (!side.newSummons) continue;
        side.newSummons = 0;
        // The summons go behind the other pets, both groups in their old order: A, pet, B becomes
        // pet, A, B; then A and B move over.
        const auto summons =
            std::ranges::stable_partition(side.pets, [](CBaseObject* pet) { return !pet->IsSummon(); });
        side.heroes.insert(side.heroes.end(), summons.begin(), summons.end());
        side.pets.erase(summons.begin(), summons.end());
    }
}

void BattleLists::DelTrapObject(CBaseObject* trap) { std::erase(m_traps, trap); }

// ---- targets

void BattleLists::ClearTargetObject(u8 camp, const CBaseObject* object) {
    // The camp is that of the objects that aim, not of the one they aim at.
    srt_BattleSort& side = m_sides[camp];
    for (const ObjectList* list : {&side.soldiers, &side.heroes, &side.buildings}) {
        for (CBaseObject* other : *list) {
            if (!object || other->target == object) other->target = nullptr;
            if (!object || other->secondTarget == object) other->secondTarget = nullptr;
        }
    }
}

void BattleLists::ClearBattleVar(u8 camp) {
    ClearTargetObject(!camp, nullptr);
    srt_BattleSort& side = m_sides[camp];
    for (const ObjectList* list : {&side.soldiers, &side.heroes})
        for (CBaseObject* object : *list) FreeBattleSort(object);
    // The camp counts as gone at once. delBattleSort() later finds nothing in these lists, but
    // still takes the queued objects out of the region.
    side = {};
}

// ---- barracks

bool BattleLists::isNear(Kq_Point_ centre, const CBaseObject* object, int radius) const {
    return Distance(centre, m_stage->GetNodeCellPostion(object)) <= radius;
}

void BattleLists::BarrackAlert(i16 key, u8 camp) {
    const auto barrack = m_barracks.find(key);
    if (barrack == m_barracks.end()) return;
    // Adds without looking for duplicates, so ClearAlertFoeman() has to run between two rounds.
    ObjectList& foes = m_foes[key];
    for (const ObjectList* list : {&m_sides[camp].soldiers, &m_sides[camp].heroes})
        for (CBaseObject* object : *list)
            if (object->GetCurrHP() > 0 && isNear(barrack->second.centre(), object, barrack->second.radius))
                foes.push_back(object);
}

void BattleLists::ClearAlertFoeman() {
    for (auto& [barrack, foes] : m_foes) foes.clear();
}

bool BattleLists::OnBarrackArea(i16 key, int x, int y) const {
    const auto barrack = m_barracks.find(key);
    return barrack != m_barracks.end() &&
           Distance(barrack->second.centre(), m_stage->GetCellPosition(x, y)) <= barrack->second.halfBaseWidth;
}

bool BattleLists::OnBarrackFightArea(i16 key, const CBaseObject* object) const {
    const auto barrack = m_barracks.find(key);
    return barrack != m_barracks.end() && isNear(barrack->second.centre(), object, barrack->second.radius);
}

// ---- bound heroes

void BattleLists::BuildingBindHero(CBaseObject* building, int key) {
    if (!m_region->GetBuildingBindHeroLevelInfo(key)) m_region->AddBuildingBindHeroLevel(building);
    const auto* levels = m_region->GetBuildingBindHeroLevelInfo(key);
    if (!levels || levels->empty()) return;

    T_BuildingBindHeroLevelInfo sum{};
    for (const BuildingBindHeroExpLevel& level : *levels) {
        if (!level.info) continue;
        using Info = T_BuildingBindHeroLevelInfo;
        sum.Shells_Number += level.info->Shells_Number;
        for (auto field :
             {&Info::AOE_Number, &Info::Defense_Hp, &Info::Defense_Range, &Info::Harm_Heroes, &Info::Defense_Attack2,
              &Info::AOE_Range, &Info::Fired_2Shots, &Info::Defense_Attack, &Info::Defense_Attack_Speed})
            sum.*field += level.info->*field;
        // These two aren't summed: the last level that has one wins, so skills 7, 0 and 9 give 9.
        if (level.info->Attack_Favorite) sum.Attack_Favorite = level.info->Attack_Favorite;
        if (level.info->SkillId) sum.SkillId = level.info->SkillId;
    }
    m_bindHeroes[building->primaryID].sum = sum;
}

const T_BuildingBindHeroLevelInfo& BattleLists::GetBuildingBindHero(const CBaseObject* building) const {
    static const T_BuildingBindHeroLevelInfo none{};
    const auto bonus = m_bindHeroes.find(building->primaryID);
    return bonus == m_bindHeroes.end() ? none : bonus->second.sum;
}

void BattleLists::BuildingCastBuffer(CBaseObject* building, bool remove) {
    const auto bonus = m_bindHeroes.find(building->primaryID);
    const int percent = GetBuildingBindHero(building).Defense_Attack2;
    // Without an entry the percentage is 0, so past this line the iterator is valid.
    if (!percent) return;
    CBaseObject*& weakened = bonus->second.weakened;
    CBaseObject* target = remove ? nullptr : building->target;
    if (target && target == weakened) return;
    // The old target is relieved before the next is weakened, so a building weakens one object at
    // a time: with 20, the first gets -20, then the second gets 20.
    if (weakened) weakened->spell.ModifyLessenDamage_(i16(-percent), false);
    weakened = target && target->GetCurrHP() > 0 ? target : nullptr;
    if (weakened) weakened->spell.ModifyLessenDamage_(i16(percent), true);
}
