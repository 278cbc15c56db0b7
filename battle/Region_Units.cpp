/*
 * Turns the records of players, dungeons and towers into objects of the battle and lists them in
 * the region. A maker takes a blank object from a CreateBase function, copies the record into it
 * with setHero or setTowerUnit, fills in the static data and then appends it to the list of its
 * kind. For heroes and pets that fight, Posy comes next: it gathers bonuses and skills, and keeps
 * the record under the primary id until the battle takes it up. The last part holds, for each
 * building, the levels that its bound heroes give it, and starts them afresh whenever new data
 * arrives.
 */
#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "battle/BindHeroMessages.h"
#include "battle/EndlessTowerConfig.h"
#include "battle/Kq_TowerHero_Data.h"
#include "battle/Region.h"

// ---- buildings

void Region::PushDefenderBuilding(CBaseBuilding* building, const EctypeBuilding* data, GameObject* gameObject) {
    // Without a record the building stays as it is: unlisted, and with no mark on the grid.
    if (!data) return;
    building->stock = data->stock;
    building->setPosition(data->x, data->y);
    building->baseId = data->baseId;
    // Records count levels from 0 and the battle from 1, so a record's level 4 is level 5 here.
    // AddBuildingInfo looks up its row by this number, so it has to be set first.
    building->level = data->level + 1;
    building->gameObject = gameObject;
    AddBuildingInfo(building);
}

// Expects baseId, level and position to be set. It must run once per building, since a second call
// would list it again and add its number to the grid again.
void Region::AddBuildingInfo(CBaseBuilding* building) {
    building->buildInfo = StaticDB::GetBuildInfo(building->baseId);
    building->buildLevel = StaticDB::GetBuildLvlInfo(building->baseId, building->level);
    // A level without a row leaves buildLevel null. The building still stands on the grid and in
    // the list, so whoever uses buildLevel has to check it.
    if (building->buildLevel) building->SetChances(*building->buildLevel);
    SetObstacleInfo(building, true);
    m_buildings.push_back(building);
}

// ---- soldiers

void Region::placeAtSite(CBaseSoldier* soldier) {
    // A site that is no known building leaves the soldier where he was.
    if (const CBaseBuilding* site = GetBaseBuilding(soldier->site))
        soldier->setPosition(stage.GetRandomPositionByNode(site));
}

static u8 anyDirection(SceneStage& stage) { return stage.randGet(8); }

CBaseSoldier* Region::PushSoldier(u16 site, u16 id, u8 level, GameObject* gameObject) {
    CBaseSoldier* soldier = CreateBaseSoldier();
    if (!soldier) return nullptr;
    // placeAtSite reads the site from the soldier, so it is stored before that call.
    soldier->site = site;
    placeAtSite(soldier);
    soldier->facing = anyDirection(stage);
    soldier->level = level;
    soldier->baseId = id;
    // Ordinary soldiers have no id in a record, so their own number serves as the key.
    soldier->key = soldier->primaryID;
    soldier->gameObject = gameObject;
    AddSoldierInfo(soldier);
    return soldier;
}

// baseId and level must be set before, as they choose the static rows. Without rows the soldier is
// still listed, but with no speed, layer or chances from them.
void Region::AddSoldierInfo(CBaseSoldier* soldier) {
    soldier->type = Object_Soldier;
    if (const T_SoldierInfo* info = StaticDB::GetSoldierInfo(soldier->baseId)) {
        soldier->SetStaticSpeed(info->Move_Speed);
        soldier->layer = info->Move_Type;
    }
    if (const auto* row = StaticDB::GetSoldierLvlInfo(u8(soldier->baseId), soldier->level)) soldier->SetChances(*row);
    m_soldiers.push_back(soldier);
}

// ---- heroes

static void setHero(CBaseSoldier* hero, const Kq_Hero_Data& data, GameObject* gameObject) {
    // Site, position and type aren't copied here, because the makers treat them differently: a
    // site may be a building, a master or nothing.
    hero->owner = data.owner;
    hero->key = data.id;
    hero->baseId = data.baseId;
    hero->level = data.level;
    hero->SetSkillLevel(data.skillLevel);
    hero->talentSkill = data.talentSkill;
    hero->talent = data.talent;
    hero->SetRepress(u16(data.protectorValue));
    hero->gameObject = gameObject;
}

// False also for an id that no building has.
bool Region::isHeroPost(u16 id) {
    const CBaseBuilding* building = GetBaseBuilding(id);
    return building && building->Is(BuildingType_City, Building_HeroPost);
}

void Region::list(CBaseSoldier* hero, u8 position) {
    // Position 8 is still listed and 9 isn't. An unlisted hero exists all the same and can be
    // found by his primary id, but loops over GetHeroList miss him.
    if (position <= LastPosition) m_heroes.push_back(hero);
}

void Region::AddHeroInfo(CBaseSoldier* hero, const Kq_Hero_Data& data, u8 position) {
    // The type is set before ObjectInfo, which asks IsHero when it decides about the boss class.
    hero->type = Object_Hero;
    ObjectInfo(hero, data);
    list(hero, position);
}

CBaseSoldier* Region::CreateHero(const Kq_Hero_Data& data, GameObject* gameObject, u8 camp, u8 position) {
    CBaseSoldier* hero = CreateBaseHero(data.id, camp);
    if (!hero) return nullptr;
    // A pet's site is its master, not a building. A hero whom a pet summons has no site, and fights freely.
    if (GetBaseBuilding(data.site)) hero->site = data.site;
    // Only a hero post gives a place and a direction here. At another building the hero just gets
    // the site, and the caller has to place him.
    if (isHeroPost(data.site)) {
        placeAtSite(hero);
        hero->facing = anyDirection(stage);
    }
    setHero(hero, data, gameObject);
    AddHeroInfo(hero, data, position);
    // Posy comes after AddHeroInfo because it compares new skills with those the hero already has.
    // His natural skills must be there, or a higher level couldn't replace a lower one.
    Posy(hero, data);
    return hero;
}

CBaseSoldier* Region::PushAttackerHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    CBaseSoldier* hero = CreateBaseHero(data.id, 1);
    const bool hasPost = isHeroPost(data.site);
    // A site that is a building other than a hero post is refused. A site that is no building at
    // all is accepted, and the hero then attacks without one.
    if (!hero || (!hasPost && GetBaseBuilding(data.site))) return nullptr;
    if (hasPost) hero->site = data.site;
    setHero(hero, data, gameObject);
    hero->facing = anyDirection(stage);
    AddHeroInfo(hero, data, 0);
    Posy(hero, data);
    return hero;
}

// The hero joins camp 0. Without a hero post he gets neither site nor place here.
CBaseSoldier* Region::PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    CBaseSoldier* hero = CreateBaseHero(data.id, 0);
    if (!hero) return nullptr;
    if (isHeroPost(data.site)) {
        hero->site = data.site;
        placeAtSite(hero);
        hero->facing = anyDirection(stage);
    }
    setHero(hero, data, gameObject);
    AddHeroInfo(hero, data, 0);
    Posy(hero, data);
    return hero;
}

// The hero joins no list and gets no skills or bonuses. He exists so that GetBaseHero finds him in
// camp 0, where Server_RespBuildingBindHero reads his level and skill level.
CBaseSoldier* Region::PushHeroBindBuild(const Kq_Hero_Data& data, GameObject* gameObject) {
    CBaseSoldier* hero = CreateBaseHero(data.id, 0);
    if (!hero) return nullptr;
    hero->type = Object_Hero;
    hero->site = data.site;
    setHero(hero, data, gameObject);
    if (const T_HeroInfo* info = StaticDB::GetHeroInfo(data.baseId)) {
        hero->SetStaticSpeed(info->Move_Speed);
        hero->layer = info->Move_Type;
    }
    return hero;
}

void Region::ObjectInfo(CBaseSoldier* soldier, const Kq_Hero_Data& data) {
    constexpr u16 NoSkills = 65535;
    const T_HeroInfo* info = StaticDB::GetHeroInfo(soldier->baseId);
    // An unknown hero keeps the values he has, and gets no skills either.
    if (!info) return;
    soldier->SetStaticSpeed(info->Move_Speed);
    soldier->layer = info->Move_Type;
    soldier->heroMark = info->Mark;
    soldier->race = u8(info->Race);
    soldier->SetChances(*info);
    // A zero in the static data doesn't clear a boss class set earlier, and pets don't take one
    // over.
    if (info->IsBoss && soldier->IsHero()) soldier->bossClass = info->IsBoss;
    // The marker chooses between three cases: 0 gives the natural skills below, 65535 gives none,
    // and any other number gives just the skill with that id.
    if (data.skillMarker && data.skillMarker != NoSkills) soldier->SetSecondarySkillID(data.skillMarker, 0);
    if (data.skillMarker) return;
    for (i16 skill : info->Natural) {
        // The first zero ends the list: of 12, 0, 7 only 12 is added.
        if (!skill) break;
        soldier->SetSecondarySkillID(skill, 0);
    }
}

// ---- pets and protectors

CBaseSoldier* Region::CreatePet(Kq_Hero_Data data, GameObject* gameObject, u8 camp) {
    constexpr u8 MaxLevel = 35;
    CBaseSoldier* pet = CreateBaseHero(data.id, camp);
    if (!pet) return nullptr;
    // The record came by value, so these changes stay with the pet. Without a talent Posy adds no
    // talent skills, and a level of 50 becomes 35. Posy also stores this changed copy, so later
    // steps see the same limits.
    data.talent = 0;
    data.level = std::min(data.level, MaxLevel);
    setHero(pet, data, gameObject);
    if (pet->skill) pet->SetSecondarySkillID(pet->skill, 0);
    AddPetInfo(pet, data);
    Posy(pet, data);

    CBaseSoldier* master = GetBaseObject(data.site);
    // A pet without a known master is still listed and returned, but has no link, and keeps the
    // owner of its record.
    if (!master) return pet;
    // The link goes both ways. From here on the pet's site is the primary id of its master, so it
    // mustn't be looked up as a building.
    master->link = pet;
    pet->link = master;
    pet->site = master->primaryID;
    pet->owner = master->owner;
    pet->facing = master->facing;
    const Kq_Point_ cell = stage.GetCellPosition(master->getPosition());
    pet->setPosition(stage.GetRandomPositionByCell(cell.x, cell.y));
    return pet;
}

void Region::AddPetInfo(CBaseSoldier* pet, const Kq_Hero_Data& data) {
    pet->type = Object_Pet;
    ObjectInfo(pet, data);
    m_pets.push_back(pet);
}

// Protectors are made by owner and not by hero id. They don't pass through Posy, so they get none
// of its bonuses or skills and no stored record.
CBaseSoldier* Region::PushProtector(const Kq_Hero_Data& data, GameObject* gameObject, u8 camp) {
    CBaseSoldier* protector = CreateBaseProtector(data.owner, camp);
    if (!protector) return nullptr;
    setHero(protector, data, gameObject);
    // Replaces the key that setHero took from the record, so it has to follow that call.
    protector->key = protector->primaryID;
    AddProtectorInfo(protector, data);
    return protector;
}

void Region::AddProtectorInfo(CBaseSoldier* protector, const Kq_Hero_Data& data) {
    protector->type = Object_Protector;
    ObjectInfo(protector, data);
    m_protectors.push_back(protector);
}

// ---- Towers of the pass

static CBaseSoldier* setTowerUnit(CBaseSoldier* unit, const Kq_TowerHero_Data& data, GameObject* gameObject) {
    // Lets null through, so that the makers can pass the result of CreateBaseHero straight in and
    // check once afterwards.
    if (!unit) return nullptr;
    unit->key = data.id;
    unit->baseId = data.baseId;
    unit->level = data.level;
    unit->SetRepress(u16(data.repress));
    unit->gameObject = gameObject;
    unit->type = Object_Hero;
    unit->targetClass = -Object_Hero;
    return unit;
}

// Tower heroes get their values from the tower's own configuration and don't pass through Posy.
// Without a row there, the hero is listed with just what the record says.
CBaseSoldier* Region::CreateTowerHero(const Kq_TowerHero_Data& data, GameObject* gameObject, u8 camp, u8 position) {
    CBaseSoldier* hero = setTowerUnit(CreateBaseHero(data.id, camp), data, gameObject);
    if (!hero) return nullptr;
    if (const T_TowerHeroInfo* info = EndlessTowerConfig::GetTowerHeroInfo(data.baseId)) {
        hero->layer = info->moveType;
        hero->race = info->race;
        hero->heroMark = info->mark;
        hero->attackInterval = info->attackSpeed;
        hero->maxRange = info->range;
        hero->policies = {info->attackFavorite, info->attackFavorite};
        hero->attackLayers = info->attackTarget;
        // Two numbers in one: attack type 3 and defense type 2 give 32.
        hero->attackCode = info->attackType * 10 + info->defenseType;
        hero->roquet = info->roquet;
        hero->critLevel = info->crit;
        hero->critDamageLevel = info->hitDmg;
    }
    list(hero, position);
    return hero;
}

CBaseSoldier* Region::CreateTowerMonster(const Kq_TowerHero_Data& data, GameObject* gameObject, u8 camp, u8 position) {
    CBaseSoldier* monster = setTowerUnit(CreateBaseHero(data.id, camp), data, gameObject);
    if (!monster) return nullptr;
    // Listed before the configuration is looked up, so a monster without a row still takes part,
    // with the values of its record.
    list(monster, position);
    const auto* info = EndlessTowerConfig::GetTowerMonsterInfo(data.baseId, data.kind);
    if (!info) return monster;
    // The kind holds two numbers: 23 gives towerValue 2 and bossClass 3.
    monster->towerValue = info->kind / 10;
    monster->bossClass = info->kind % 10;
    monster->SetMaxHP(info->hp);
    // For a monster this field carries lordExp and not the id of a building.
    monster->site = info->lordExp;
    monster->towerStar = info->number;
    monster->race = info->race;
    monster->SetStaticSpeed(info->moveSpeed);
    monster->heroMark = info->mark;
    monster->layer = info->moveType;

    constexpr u8 LastRandomKind = 2;
    // Kinds 0 to 2 draw some of their skills at random. Later kinds have only the natural ones
    // below.
    if (data.kind <= LastRandomKind) {
        const std::span<const u16> all = info->randPool.all();
        // Works on a copy, from which each drawn skill is erased, so no entry is drawn twice and
        // the configuration stays whole.
        std::vector<u16> pool(all.begin(), all.end());
        // No more draws than entries: a pool of 3 with randNum 5 gives 3. The index is drawn from
        // the current size, which shrinks with each turn.
        for (int left = std::min<int>(pool.size(), info->randNum); left > 0; --left) {
            const auto chosen = pool.begin() + stage.randGet(pool.size());
            monster->SetSecondarySkillID(*chosen, 0);
            pool.erase(chosen);
        }
    }
    for (u16 skill : info->natural.all()) monster->SetSecondarySkillID(skill, 0);
    return monster;
}

// ---- skills from what a hero carries

void Region::AddTalentSkill(u16 id, CBaseSoldier* hero) {
    // Zero and unknown ids change nothing, so callers can pass in empty slots.
    const T_SkillInfo* skill = id ? StaticDB::GetSkillInfo(id) : nullptr;
    if (!skill) return;
    for (const auto& other : hero->secondarySkills) {
        const T_SkillInfo* owned = StaticDB::GetSkillInfo(other.id);
        // Skills with the same Mark are levels of one skill. If the hero has level 1 and gets
        // level 2, it is replaced; if he has level 3, he keeps it; if no Mark matches, the new
        // skill is added.
        if (!owned || owned->Mark != skill->Mark) continue;
        if (owned->Lvl < skill->Lvl) hero->CoverSecondarySkillID(other.id, id);
        // Leaves at the first match, so the loop doesn't go on over a list that
        // CoverSecondarySkillID has just changed.
        return;
    }
    hero->SetSecondarySkillID(id, 0);
}

void Region::Posy(CBaseSoldier* hero, const Kq_Hero_Data& data) {
    // The sums start from zero, so calling this twice for a hero doesn't double his bonuses.
    hero->extraHP = 0;
    hero->extraAttack = 0;
    const auto add = [hero](const auto& bonus) {
        hero->extraAttack += bonus.Attack;
        hero->extraHP += bonus.Hp;
    };
    const auto addSkills = [hero](const auto& skills) {
        for (auto skill : skills) AddTalentSkill(u16(skill), hero);
    };

    if (const auto* level = data.inscriptionLevel ? StaticDB::GetPosyLevelInfo(data.inscriptionLevel) : nullptr)
        add(*level);
    const std::array<u16, 4> items = data.runes;  // two runes and two suits
    for (int i = 0; i < 2; ++i) {
        constexpr u8 Rune = 5;
        const auto* rune = items[i] ? StaticDB::GetConsumeItemInfo(items[i]) : nullptr;
        // An item of another kind in a rune slot gives neither bonus nor skills.
        if (!rune || rune->kind != Rune) continue;
        add(*rune);
        addSkills(rune->skills);
    }
    // Suits give only skills, while runes also add attack and HP.
    for (int i = 2; i < 4; ++i)
        if (const auto* skills = StaticDB::GetEquipSuitSkillInfo(items[i])) addSkills(*skills);

    // The order of these sources doesn't decide which level of a skill remains, because
    // AddTalentSkill keeps the higher one.
    AddTalentSkill(hero->talentSkill, hero);
    if (const T_TalentInfo* talent = hero->talent ? StaticDB::GetTalentInfo(hero->talent) : nullptr)
        addSkills(talent->SkillID);
    if (const auto* arms = data.soulArmsSkill ? StaticDB::GetSoulArmsSkillInfo(data.soulArmsSkill) : nullptr)
        addSkills(arms->SkillID);
    if (data.campStarLevel)
        if (const auto* skills = StaticDB::GetCampStarLvSkillInfo(hero->baseId, data.campStarLevel)) addSkills(*skills);
    // Kept until the hero enters the battle: SceneArenaProcessor::enter passes the record to
    // HeroDataPlus and then deletes it.
    PushObjectData(data, hero->primaryID);
}

// ---- heroes bound to buildings

int Region::GetBuildingBindType(int subType) {
    // The three defences that heroes can be bound to become 0, 1 and 2. Other types pass through
    // unchanged, which can happen when the level row of a building names bound heroes.
    switch (subType) {
        case Defence_Arrows:
            return 0;
        case Defence_Mortar:
            return 1;
        case Defence_Chimes:
            return 2;
        default:
            return subType;
    }
}

// Null for buildings without bound heroes.
std::vector<BuildingBindHeroExpLevel>* Region::newBindHeroLevels(int id) {
    const CBaseBuilding* building = GetBaseBuilding(id);
    const int subType = building ? building->GetSubType() : 0;
    if (subType != Defence_Arrows && subType != Defence_Chimes && subType != Defence_Mortar) return nullptr;
    // New data replaces the old levels instead of adding to them. The pointer stays valid while
    // other buildings are added, since a map doesn't move its entries.
    auto& levels = m_bindHeroLevels[id];
    levels.clear();
    return &levels;
}

// The heroes must be in camp 0 before this message is handled. Those who aren't there, or have no
// static data, add nothing.
void Region::Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO* m) {
    for (const auto bond : m->bindings()) {
        auto* levels = newBindHeroLevels(bond.building);
        if (!levels) continue;
        const u8 kind = GetBuildingBindType(GetBaseBuilding(bond.building)->GetSubType());
        // The count comes from the message, so it is held to the size of the array.
        for (int i = 0; i < std::min<int>(bond.count, bond.heroes.size()); ++i) {
            CBaseSoldier* hero = GetBaseHero(bond.heroes[i], 0);
            const T_HeroInfo* info = hero ? StaticDB::GetHeroInfo(hero->baseId) : nullptr;
            if (!info) continue;
            u32 exp = StaticDB::GetHeroBindBuildingExp(hero->GetSkillLevel(), hero->level);
            // Heroes of the same quality share one entry: two of them with 300 and 200 give 500. A
            // new entry may move the whole vector, so the iterator is taken again from emplace.
            auto level = std::ranges::find(*levels, info->Quality, &BuildingBindHeroExpLevel::type2);
            if (level == levels->end()) level = levels->emplace(level);
            level->SetExp(kind, info->Quality, level->exp + exp);
        }
    }
}

static void addLevel(std::vector<BuildingBindHeroExpLevel>& levels, u8 kind, u8 heroType, u8 level) {
    // Level 0 gets no entry, so a building can have a list that is empty.
    if (level) levels.emplace_back().SetLevel(kind, heroType, level);
}

void Region::AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS* m) {
    for (const auto entry : m->buildings()) {
        auto* levels = newBindHeroLevels(entry.building);
        if (!levels) continue;
        const u8 kind = GetBuildingBindType(GetBaseBuilding(entry.building)->GetSubType());
        // The index is the type of hero: levels 0, 4, 2 give type 1 level 4 and type 2 level 2.
        for (u8 type = 0; type < entry.byType.size(); ++type) addLevel(*levels, kind, type, entry.byType[type]);
    }
}

void Region::AddBuildingBindHeroLevel(const CBaseObject* building) {
    // Needs what AddBuildingInfo looks up. A building whose row has no bound heroes keeps the
    // levels it already had.
    if (!building->buildLevel || !building->buildLevel->BindHero || !building->buildInfo) return;
    auto& levels = m_bindHeroLevels[building->key];
    levels.clear();
    const u8 kind = GetBuildingBindType(building->buildInfo->SubType);
    int packed = building->buildLevel->BindHero;
    // Three levels of 0 to 29 are packed in base 30, the first type lowest: 2761 is 1 + 2 * 30 + 3
    // * 900, so types 0, 1 and 2 get levels 1, 2 and 3.
    for (u8 type = 0; type < 3; ++type, packed /= 30) addLevel(levels, kind, type, packed % 30);
}

const std::vector<BuildingBindHeroExpLevel>* Region::GetBuildingBindHeroLevelInfo(int building) const {
    return Find(m_bindHeroLevels, building);
}
