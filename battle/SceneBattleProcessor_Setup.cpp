/*
 * Brings both sides into a battle, starts it, and works out the fighting values of units and
 * buildings. What arrives before the start is checked against the static tables, recorded and
 * handed to region, which creates the objects; StartBattle then clears the old state and has
 * BattleInit give them their values. Whoever joins a running battle gets the same treatment on
 * arrival. Units come before buildings, because the defending heroes can strengthen buildings, and
 * the On_Begin talents of the first heroes come last. The hit points summed here for the buildings
 * are what the destroyed share is later measured against.
 */
#include "Classes/DBC/StaticDB_HeroTotem.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "battle/BattleMode.h"
#include "battle/BattleShow.h"
#include "battle/BindHeroMessages.h"
#include "battle/Kq_Scene_Addtional.h"
#include "battle/SceneBattleProcessor.h"
#include "battle/SceneBattleSwitcher.h"
#include "battle/SceneBattleTemplate.h"

// ---- bringing in both sides

void SceneBattleProcessor::InitRegionInfo(int map) {
    m_beginFrame = NotBegun;
    listener->ClearOperationData();
    IBaseProcessor::InitRegionInfo(map);
    record.R_InitRegionInfo(u8(map));
}

// Servers may name things that this version doesn't know, or send more objects than a battle can hold.
bool SceneBattleProcessor::hasRoom() const {
    // Buildings, soldiers, heroes and pets share this limit; protectors aren't counted. Without a
    // loaded map there is no room at all, so nothing can be pushed before InitRegionInfo has
    // succeeded.
    constexpr size_t MostUnits = 4000;
    return region.stage.GetAreaInfo() && region.GetBuildingList().size() + region.GetSoldiersList().size() +
                                                 region.GetHeroList().size() + region.GetPetList().size() <
                                             MostUnits;
}

bool SceneBattleProcessor::accepts(const Kq_Hero_Data& data) const {
    return hasRoom() && StaticDB::GetHeroInfo(data.baseId);
}

CBaseBuilding* SceneBattleProcessor::PushDefenderBuilding(const EctypeBuilding* data, GameObject* gameObject) {
    if (!data || !StaticDB::GetBuildInfo(data->baseId) || !hasRoom()) return nullptr;
    if (CBaseBuilding* old = region.GetBaseBuilding(data->id)) {  // the server has sent the same city again
        if (gameState) return nullptr;                            // other objects aim at it already
        // The old building leaves the region's list before it is deleted, and all of this comes
        // before a new one is created under the same id.
        region.RemoveBuilding(old);
        region.DeleteObject(old);
        region.DeleteManagerObject(old);
    }
    CBaseBuilding* building = region.CreateBaseBuilding(data->id);
    if (!building) return nullptr;
    if (gameObject) building->skinMark = gameObject->GetSkinMarkID();
    region.PushDefenderBuilding(building, data, gameObject);
    record.R_PushDefenderBuilding(*data);
    return building;
}

CBaseBuilding* SceneBattleProcessor::PushDefenderBuilding(const BuildInfoEntry& from, GameObject* gameObject) {
    // A negative level is raised to 0 first, since as a u8 a level of -1 would turn into 255.
    const EctypeBuilding data{from.stored, from.id, from.x, from.y, u8(std::max<i8>(from.level, 0)), from.baseId};
    return PushDefenderBuilding(&data, gameObject);
}

CBaseSoldier* SceneBattleProcessor::PushHeroBindBuild(const Kq_Hero_Data& data, GameObject* gameObject) {
    if (!accepts(data)) return nullptr;
    record.R_PushHero(RecordHero_BindBuild, Camp_Defender, data, *this);
    return region.PushHeroBindBuild(data, gameObject);
}

// As with the other pushed heroes, the record is written before region creates him, so it holds
// each accepted hero even if the creation fails.
CBaseSoldier* SceneBattleProcessor::PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    if (!accepts(data)) return nullptr;
    NextRandomize();
    record.R_PushHero(RecordHero_Defender, Camp_Defender, data, *this);
    return region.PushDefenderHero(data, gameObject);
}

CBaseSoldier* SceneBattleProcessor::PushDefenderProtector(const Kq_Hero_Data& data, GameObject* gameObject) {
    if (!accepts(data)) return nullptr;
    record.R_PushHero(RecordHero_DefenderProtector, Camp_Defender, data, *this);
    return PushProtector(data, gameObject, Camp_Defender);
}

CBaseSoldier* SceneBattleProcessor::PushAttackerProtector(const Kq_Hero_Data& data, GameObject* gameObject) {
    if (!accepts(data)) return nullptr;
    record.R_PushHero(RecordHero_AttackerProtector, Camp_Attacker, data, *this);
    return PushProtector(data, gameObject, Camp_Attacker);
}

CBaseSoldier* SceneBattleProcessor::PushSoldier(i16 barrack, i16 soldier, u8 level, GameObject* gameObject) {
    if (!hasRoom() || !StaticDB::GetSoldierLvlInfo(u8(soldier), level)) return nullptr;
    NextRandomize();
    CBaseSoldier* object = region.PushSoldier(barrack, soldier, level, gameObject);
    // Recorded after the creation, because the record needs the position. Soldiers without a
    // barrack are left out here; AddAttackerSoldier records them with barrack 0 once they have
    // been placed.
    if (object && barrack) record.R_PushSoldier(barrack, soldier, level, false, object->getPosition(), *this);
    return object;
}

CBaseSoldier* SceneBattleProcessor::PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject, u16 x, u16 y) {
    if (!accepts(data)) return nullptr;
    NextRandomize();
    SetBattleBegin();
    record.R_PushHero(RecordHero_Attacker, Camp_Attacker, data, *this, {0, x, y});
    return region.PushAttackerHero(data, gameObject);
}

CBaseSoldier* SceneBattleProcessor::CreatePet(const Kq_Hero_Data& data, GameObject* gameObject, CBaseSoldier*,
                                              u8 camp) {
    if (!accepts(data)) return nullptr;
    record.R_PushHero(RecordHero_Pet, camp, data, *this);
    CBaseSoldier* pet = region.CreatePet(data, gameObject, camp);
    // In a running battle the pet must be made ready here. Before the start gameState is still
    // zero, and BattleInit does it for all pets, so doing it now would add it to policy twice.
    if (pet && gameState) {
        HeroInit(pet, true, true);
        magic.HeroCastTalent(pet, On_Begin);
        policy.AddBattlePet(camp, pet);
    }
    return pet;
}

// The exact position is given up: only its cell counts, and the hero lands at a random place
// inside it. The owner plays no part here.
Kq_Point_ SceneBattleProcessor::landing(const Kq_Hero_Position& position, const CBaseSoldier*) {
    const Kq_Point_ cell = region.stage.GetCellPosition(position.x, position.y);
    return region.stage.GetRandomPositionByCell(cell.x, cell.y);
}

CBaseSoldier* SceneBattleProcessor::CreateHero(const Kq_Hero_Data& data, const Kq_Hero_Position& position,
                                               GameObject* gameObject, CBaseSoldier* owner, CBaseSoldier* captive) {
    CBaseSoldier* hero = accepts(data) ? region.CreateHero(data, gameObject, position.camp, position.kind) : nullptr;
    if (hero) {
        hero->setPosition(landing(position, owner));
        hero->facing = position.facing;
        if (captive && position.kind == Kq_Hero_Position::Captive) magic.SummonCaptive(hero, captive);
        if (owner) {
            // These must be set before HeroInit, which reads bossClass and asks whether the hero
            // is summoned to decide if his present hit points are kept.
            hero->bossClass = CBaseObject::SummonClass;
            hero->owner = owner->owner;
            hero->link = owner;
        }
        // Kinds after LastListed get their values and a video entry, but no hit point bar and no
        // place in policy's hero list.
        HeroInit(hero, true, position.kind <= Kq_Hero_Position::LastListed);
        magic.HeroCastTalent(hero, On_Begin);
    }
    // Written after the creation, unlike for pushed heroes, because it needs the new id. A hero
    // who couldn't be created is recorded too, with id 0.
    record.R_PushHero(RecordHero_Summoned, position.camp, data, *this,
                      {hero ? hero->primaryID : u16(0), u16(position.x), u16(position.y)});
    return hero;
}

CBaseSoldier* SceneBattleProcessor::Summon(const Kq_Hero_Data& data, const Kq_Hero_Position& position,
                                           CBaseSoldier* owner, CBaseSoldier* captive) {
    return listener->CreateHero(this, data, position, owner, captive);
}

// SoldierInit has to come before AttackerTargetTo: it fills in the layers, range and policies by
// which a target is chosen.
void SceneBattleProcessor::AddAttackerSoldier(CBaseSoldier* soldier) {
    record.R_PushSoldier(0, i16(soldier->baseId), soldier->level, true, soldier->getPosition(), *this);
    SoldierInit(soldier, Camp_Attacker);
    AttackerTargetTo(soldier);
    SetBattleBegin();
}

void SceneBattleProcessor::PlayerHeroInit(CBaseSoldier* hero) {
    HeroInit(hero, true, true);
    magic.HeroCastTalent(hero, On_Begin);
    AttackerTargetTo(hero);
    SetBattleBegin();
}

void SceneBattleProcessor::Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO* m) {
    region.Server_RespBuildingBindHero(m);
    record.R_Server_RespBuildingBindHero(*m);
}

void SceneBattleProcessor::AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS* m) {
    region.AddBuildingBindHeroLevel(m);
    record.R_AddBuildingBindHeroLevel(*m);
}

void SceneBattleProcessor::SetSceneAddtional(Kq_Scene_Addtional* addition) {
    // Must be set before the record is written, so that the record and operation get the same
    // value. The remainder is always small enough for an i16: 1234567 gives 4567.
    addition->check = i16(i32(region.stage.state()) % 10000);
    record.R_SetSceneAddtional(*addition);
    operation.SetSceneAddtional(addition);
}

// ---- the start

void SceneBattleProcessor::StartBattle(E_Game_State state) {
    constexpr int Unchanged = 65535;
    if (!region.stage.GetAreaInfo()) return;  // no such map
    NextRandomize();
    Reset();
    m_time = 0;
    // From here on a nonzero gameState means that the battle is running: buildings sent twice are
    // refused and new pets are made ready on arrival. state() must also be right before BattleInit
    // looks up the mode.
    gameState = u8(state);
    m_bossRevivals = 0;
    GameBattlePlayer::Instance()->Reset();
    GameBattlePlayer::Instance()->GameVideoBegin(state);
    policy.BattleBegin(usersCamp());
    magic.EndBattle();
    SetAStarHandle();
    protectorsEnabled = SceneBattleSwitcher::Instance()->IsProtectorAvailable(state);
    operation.isRepressionOn = protectorsEnabled;
    // Unchanged means that this kind of battle sets no time of its own, and m_timeLimit keeps its
    // value.
    if (const int seconds = operation.GetTimetable(state); seconds != Unchanged) m_timeLimit = u16(seconds);
    energyBalls.Reset(SceneBattleTemplate::GetVortexInfo(state));
    BattleInit();
}

// The bonus of the defending heroes for the buildings.
static st_HeroBattleAttribute sumHeroAttribute(SceneBattleProcessor& battle) {
    st_HeroBattleAttribute sum;
    // If the mode doesn't use this bonus or nobody defends, the result is an empty sum. Otherwise
    // the heroes' values are added up first and converted once as a whole, so HeroInit must
    // already have run for them.
    if (!BattleMode::Of(E_Game_State(battle.gameState)).heroesFortify || battle.GetDefendHeroList().empty()) return sum;
    for (const CBaseObject* hero : battle.GetDefendHeroList()) {
        sum.hp += hero->GetMaxHP();
        sum.attack += hero->attack;
    }
    return {StaticDB::CalcFlamePlunderAttr(sum.hp, 0), StaticDB::CalcFlamePlunderAttr(sum.attack, 1)};
}

// Talents may summon more heroes, so copies of the lists are walked.
void SceneBattleProcessor::BattleInit() {
    const auto each = [](ObjectList objects, auto init) {
        for (CBaseObject* object : objects) init(static_cast<CBaseSoldier*>(object));
    };
    // The same copy serves both passes. Heroes summoned in between aren't in it; CreateHero has
    // already made them ready and run their On_Begin talent, so nobody gets it twice.
    const ObjectList heroes = region.GetHeroList();
    each(region.GetSoldiersList(), [&](CBaseSoldier* soldier) { SoldierInit(soldier, Camp_Defender); });
    each(heroes, [&](CBaseSoldier* hero) { HeroInit(hero, true, true); });
    each(region.GetPetList(), [&](CBaseSoldier* pet) {
        HeroInit(pet, true, true);
        policy.AddBattlePet(pet->camp, pet);
    });
    each(region.GetProtectorList(), [&](CBaseSoldier* protector) { ProtectorInit(protector); });

    // Read after the heroes have their final values and before the first building needs the bonus.
    const st_HeroBattleAttribute fromHeroes = sumHeroAttribute(*this);
    for (CBaseObject* building : ObjectList(region.GetBuildingList()))
        if (building->level) BuildingInit(static_cast<CBaseBuilding*>(building), fromHeroes);

    const srt_BattleFunction strength = HeroStrengthInit();
    operation.BattlePlus(strength);
    record.R_BattlePlus(strength);
    const auto& [defenders, attackers] = operation.GetBattlePlus();
    record.R_BattlePlus(attackers.up, attackers.down, defenders.up, defenders.down);
    // Comes last, so that these talents meet units, buildings and the battle bonus in their
    // finished state.
    each(heroes, [&](CBaseSoldier* hero) { magic.HeroCastTalent(hero, On_Begin); });
}

void SceneBattleProcessor::SoldierInit(CBaseSoldier* soldier, u8 camp) {
    const T_SoldierInfo* info = StaticDB::GetSoldierInfo(soldier->baseId);
    const T_SoldierLvlInfo* level = StaticDB::GetSoldierLvlInfo(u8(soldier->baseId), soldier->level);
    // Without table data the soldier gets no values and isn't added to policy, so he takes no part
    // in the fighting.
    if (!info || !level) return;
    soldier->magic = &magic;
    soldier->SetMaxHP(level->HP);
    soldier->SetCurrHP(level->HP);
    soldier->backupHP = level->HP;
    soldier->attack = level->Attack;
    soldier->targetClass = -Object_Soldier;
    soldier->camp = camp;
    soldier->damageReduction = info->Damage_Reduce;
    soldier->policies = {info->Range_Target, info->Attack_Favorite};
    soldier->attackLayers = info->Attack_Target;
    soldier->attackInterval = info->Attack_Speed;
    soldier->maxRange = info->Range;
    // Puts two types into one number: attack type 2 and defence type 3 give 23. Heroes and
    // buildings use the same form.
    soldier->attackCode = info->Attack_Type * 10 + info->Defense_Type;
    policy.AddBattleSoldier(camp, soldier);
    show::screen()->InitHp(soldier->GetINode(), soldier->GetMaxHP(), camp);
    GameBattlePlayer::Instance()->AddGameObjectData(soldier, 0, soldier->level, 0);
}

// Multiplies in 64 bits, drops the fraction and limits the result to 0 up to INT32_MAX: 999 at 150
// percent gives 1498.
static i32 percentOf(i64 value, int percent) { return i32(std::clamp<i64>(value * percent / 100, 0, INT32_MAX)); }

// Builds the values in layers: the tables, the player's additions, the guarded building, kept hit
// points, then the kind of battle. Each layer works on the result of the one before, so moving one
// changes the numbers. With withVideo false showHero is skipped, and with it the entry in policy
// and the On_Placed talent, whatever joins says.
void SceneBattleProcessor::HeroInit(CBaseSoldier* hero, bool withVideo, bool joins) {
    constexpr u8 Boss = 1;
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero->baseId);
    if (!info) return;
    const bool isWounded = hero->bossClass == Boss || (isOpenField() && hero->IsSummon());
    // Saved now because fill below overwrites both values.
    const i32 keptMax = isWounded ? hero->GetMaxHP() : 0, keptHP = hero->GetCurrHP();
    const auto fill = [&](i32 maxHP) {
        hero->SetMaxHP(maxHP);
        hero->SetCurrHP(maxHP);
    };

    // The hero's own values, and what his player has added.
    hero->magic = &magic;
    // The extra is taken out and set to zero, so running HeroInit again doesn't add it twice; the
    // same goes for extraAttack. At least one hit point is left.
    fill(std::max(operation.GetHeroHP(info, hero->level, std::exchange(hero->extraHP, 0)), 1));
    hero->targetClass = i8(-hero->type);
    hero->spell.gainScale = info->MP_gain;
    hero->attack = operation.GetHeroAttack(info, hero->level, i32(std::exchange(hero->extraAttack, 0)));
    operation.SetPetAttack(hero);
    hero->lastAttackTime = 0;
    hero->damageReduction = i16(operation.GetHeroDamageReduce(info, hero->level));
    // The added data is used once and deleted right afterwards.
    operation.HeroDataPlus(hero, region.GetObjectData(hero->primaryID));
    region.DelObjectData(hero->primaryID);
    hero->policies = {info->Attack_Favorite, info->Attack_Favorite};
    hero->attackLayers = info->Attack_Target;
    hero->attackInterval = info->Attack_Speed;
    hero->maxRange = u8(info->Range);
    hero->attackCode = info->Attack_Type * 10 + info->Defense_Type;

    // Changes by the building that he guards, and by the kind of battle.
    const CBaseBuilding* guarded = hero->camp ? nullptr : region.GetBaseBuilding(hero->GetHeroSiteID());
    // Only heroes of camp 0 can guard a building. A HeroAddin of 20 raises 2000 hit points to
    // 2400, and the attack by the same share.
    if (guarded && guarded->buildLevel) {
        const int percent = 100 + guarded->buildLevel->HeroAddin;
        fill(percentOf(hero->GetMaxHP(), percent));
        hero->attack = percentOf(hero->attack, percent);
    }
    // Wounded heroes get back what they came with, in place of all the hit points worked out so
    // far, including the building's bonus.
    if (keptMax >= 1) {
        hero->SetMaxHP(keptMax);
        hero->SetCurrHP(keptHP);
    }
    const BattleRules& mode = BattleMode::Of(state());
    // The test for 100 is more than a shortcut: fill also sets the current hit points to the
    // maximum, which would heal a wounded hero whose values don't change.
    if (hero->camp && mode.attackerHp != 100) fill(percentOf(hero->GetMaxHP(), mode.attackerHp));
    if (hero->camp && mode.isLeague) {
        fill(percentOf(hero->GetMaxHP(), 100 + m_league.hp));
        hero->attack = percentOf(hero->attack, 100 + m_league.attack);
    }
    if (mode.heroHp != 100) fill(percentOf(hero->GetMaxHP(), mode.heroHp));
    operation.CalcAddtional(hero);
    // Taken only after the battle's percentages and additions are in.
    hero->backupHP = hero->GetMaxHP();
    magic.HolyFoundrySkill(hero);

    // Comes before the record, since the On_Placed talent in showHero may still change his hit
    // points.
    if (withVideo) showHero(hero, joins);
    record.R_BattleObject(*this, hero->primaryID, i32(hero->attack), hero->GetCurrHP());
}

// Adds the hero's video entry and, if he joins, his bar on screen and his place in policy. A hero
// who doesn't join has zero rage and hit points in the entry, but his On_Placed talent runs all
// the same.
MSG_BATTLE_INIT_SINGLE* SceneBattleProcessor::showHero(CBaseSoldier* hero, bool joins) {
    INode* node = hero->GetINode();
    MSG_BATTLE_INIT_SINGLE* entry = GameBattlePlayer::Instance()->AddGameObjectData(hero, 0, hero->level, 0);
    listener->GetHeroEquipSoulArms(hero, entry);
    entry->rage = joins ? hero->mana : 0;
    entry->hp = joins ? hero->GetMaxHP() : 0;
    const i32 maxBefore = hero->GetMaxHP();
    if (joins) {
        if (hero->IsHero()) policy.AddBattleHero(hero->camp, hero);
        if (show::screen()->GetProtectorLevel(node)) entry->heroFlags |= entry->HasProtector;
        show::screen()->InitHp_Dander(node, maxBefore, hero->mana, hero->camp, 0, -1);
        show::screen()->SetCurHp(node, hero->GetCurrHP());
    }
    magic.HeroCastTalent(hero, On_Placed);
    // The talent has changed the maximum, so the entry and the bar made before it are out of date.
    // SetCurHp follows InitHp_Dander again because a wounded hero isn't at his maximum.
    if (joins && hero->GetMaxHP() != maxBefore) {
        entry->hp = hero->GetMaxHP();
        show::screen()->InitHp_Dander(node, hero->GetMaxHP(), hero->mana, hero->camp, 0, -1);
        show::screen()->SetCurHp(node, hero->GetCurrHP());
    }
    return entry;
}

// ---- buildings

void SceneBattleProcessor::BuildingInit(CBaseBuilding* building, const st_HeroBattleAttribute& fromHeroes) {
    const T_BuildLvlInfo* level = building->buildLevel;
    if (!level) return;
    building->magic = &magic;
    // A building that isn't shown gets no values and no video entry; it only marks an area to be
    // watched.
    if (!building->isShown) return policy.AddAlertBarrack(building, u8(level->Defense_Range));
    const u8 type = building->GetType(), subType = building->GetSubType();
    u32 status = 0;  // for the video, like the stock
    i32 stock = 0;
    if (type == BuildingType_City || type == BuildingType_Defence || type == BuildingType_Trap) {
        const int times = BattleMode::Of(state()).fortified;
        // With Defense_Hp 2000, Hp_Amplification 30, fortified 2 and 500 from the heroes, this
        // gives 500 + 160 * 2000 / 100 = 3700. The sum is limited to INT32_MAX before it is
        // narrowed.
        const i64 hp = fromHeroes.hp + (100 + times * u16(level->Hp_Amplification)) * i64(level->Defense_Hp) / 100;
        building->camp = campOf(building);
        building->SetMaxHP_A(i32(std::min<i64>(hp, INT32_MAX)));
        building->SetCurrHP(building->GetMaxHP());
        building->attack = u32(level->Defense_Attack + fromHeroes.attack);
        building->damageReduction = level->Defense_Numerical;
        building->attackInterval = level->Defense_Attack_Speed;
        building->minRange = level->Defense_Range2;
        building->maxRange = u8(level->Defense_Range);
        building->policies[1] = level->Attack_Favorite;
        building->attackLayers = level->Attack_Target;
        building->attackCode = level->Defense_Attack_Type * 10 + level->Defense_Type;
        building->targetClass = i8(type);
        building->subType = subType;
        // Only the last branch adds to m_buildingHP, so traps and walls never count towards the
        // destroyed share. The bar is made after this choice, because a totem takes its hit points
        // from its hero and bound heroes can raise a building's.
        if (type == BuildingType_Trap)
            status = initTrap(building);
        else if (building->IsWall())
            policy.AddBattleWall(building->camp, building);
        else
            status = initFortress(building);
        show::screen()->InitHp(building->GetINode(), building->GetMaxHP(), building->camp);
        stock = building->stock;
    }
    GameBattlePlayer::Instance()->AddGameObjectData(building, stock, building->level, status);
}

u32 SceneBattleProcessor::initTrap(CBaseBuilding* trap) {
    u32 status = 0;
    if (trap->subType == 1 || trap->subType == 2) policy.AddTrapObject(trap);
    // A spell trap without a skill isn't added here. One with a skill needs no strength of its
    // own, so attack and hit points are just 1.
    if (trap->subType == Trap_Spell && trap->buildLevel->SkillId) {
        trap->attack = 1;
        trap->SetMaxHP(1);
        trap->SetCurrHP(1);
        policy.AddTrapObject(trap);
    }
    if (trap->subType == Trap_Totem) {
        // The stock names the totem's hero, as in castTotem. He is made ready without a video
        // entry, so he isn't listed as a fighter; the totem takes over his attack and hit points
        // and stands for him. Without him the totem is still added, but keeps the values from its
        // own level.
        if (CBaseSoldier* hero = region.GetBaseHero(u16(trap->stock), trap->camp)) {
            HeroInit(hero, false, true);
            trap->attack = hero->attack;
            trap->SetMaxHP_A(hero->GetMaxHP());
            trap->SetCurrHP(hero->GetCurrHP());
            hero->setPosition(region.stage.GetNodePosition(trap));
            StaticDB::GetHeroTotemSkillInfo(hero->baseId);  // loads the table, in case no screen has done so yet
            const T_SkillInfo* skill =
                StaticDB::GetSkillInfo(u16(StaticDB::GetBuildingTotem(hero->baseId)), hero->GetSkillLevel());
            // castTotem casts this skill; 0 stands for a hero without one.
            trap->skill = skill ? skill->Id : 0;
            status = hero->baseId;
        }
        policy.AddTrapObject(trap);
    }
    operation.CalcAddtional(trap);
    return status;
}

u32 SceneBattleProcessor::initFortress(CBaseBuilding* building) {
    const u32 status = building->targetClass == BuildingType_Defence ? BuildingBindHero(building) : 0;
    operation.CalcAddtional(building);
    // Read after the bound heroes and the additions have changed the maximum. loseBuilding adds
    // the same backupHP to m_destroyedHP, so the two sums are equal once everything counted here
    // has fallen.
    building->backupHP = building->GetMaxHP();
    m_buildingHP = WrappingSum(m_buildingHP, building->backupHP);
    policy.AddBattleBuilding(building->camp, building);
    // For these buildings skill holds the id of a talent, and each skill of that talent is cast.
    // The building is already in policy by then.
    if (const T_TalentInfo* talent = building->skill ? StaticDB::GetTalentInfo(building->skill) : nullptr)
        for (u16 skill : talent->SkillID)
            if (skill) magic.CastMagicFromSystem(skill, true, building, On_Placed, 0, false);
    // reach() already includes additions made above, so the watched area follows the final range.
    if (building->Is(BuildingType_City, Building_HeroPost) || building->Is(BuildingType_City, Building_Barracks))
        policy.AddAlertBarrack(building, building->reach());
    return status;
}

// Adds the bonus of the heroes bound to a building. Returns their levels, for the video.
u32 SceneBattleProcessor::BuildingBindHero(CBaseBuilding* building) {
    // Must come before GetBuildingBindHero, which reads what this call has assigned to the
    // building.
    policy.BuildingBindHero(building, building->key);
    const T_BuildingBindHeroLevelInfo& bonus = policy.GetBuildingBindHero(building);
    if (bonus.Defense_Hp > 0) {
        building->SetMaxHP(percentOf(building->GetMaxHP(), 100 + bonus.Defense_Hp));
        building->SetCurrHP(building->GetMaxHP());
    }
    if (bonus.Attack_Favorite) building->policies[1] = u8(bonus.Attack_Favorite);
    if (bonus.Defense_Range > 0) building->maxRange = u8(bonus.Defense_Range + building->reach());
    if (bonus.Defense_Attack > 0) building->attack = percentOf(building->attack, 100 + bonus.Defense_Attack);
    // More speed means a shorter interval: 1000 with a bonus of 25 becomes 1000 * 100 / 125 = 800.
    if (bonus.Defense_Attack_Speed > 0)
        building->attackInterval = building->attackInterval * 100 / (100 + bonus.Defense_Attack_Speed);

    // Each hero's level becomes one hexadecimal digit, placed by type2: levels 3, 2 and 5 for
    // places 0, 1 and 2 give 0x325, or 805. Digits stay apart while the levels are below 16.
    // Heroes without info or with a higher type2 are left out.
    constexpr std::array<u32, 3> Digits{256, 16, 1};
    u32 levels = 0;
    if (const auto* heroes = region.GetBuildingBindHeroLevelInfo(building->key))
        for (const BuildingBindHeroExpLevel& hero : *heroes)
            if (hero.info && hero.type2 < Digits.size()) levels += hero.info->Lvl * Digits[hero.type2];
    return levels;
}

// ---- strength of the heroes

int SceneBattleProcessor::GetHeroBattlePower(const CBaseSoldier* hero) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero->baseId);
    if (!info) return 0;
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->skill);
    const u32 growth =
        u32(info->Lv_Type * hero->level * info->Lv_Kind) / 100 + (skill ? info->SkillLv_Type * skill->Lvl : 0);
    // A decimal such as 1.15 may be stored a little too low and would be cut to 114. The tiny
    // amount added first, the step from 1 to the next float, makes it 115.
    const int quality = int((info->Quality_Type + 0x1p-23) * 100);
    const i64 speed = i64(info->Move_Speed) * hero->level * info->Speed_Type / 18000;
    // The product is formed in 64 bits, since quality, kind and growth together can exceed 32.
    return int(speed + i64(quality) * info->Quality_Kind * growth / 10000);
}

// Gives the attackers' lead over the defenders in levels, battle power and hero power; negative
// numbers mean that the defenders are stronger. The defending heroes are taken off here one by
// one, and only in modes that count them.
srt_BattleFunction SceneBattleProcessor::HeroStrengthInit() {
    i32 levels = operation.GetAttackerHeroLevel(), heroPower = i32(operation.GetAttackerHeroBattlePower());
    if (AddDefenderHeroPower(state()))
        for (const CBaseObject* hero : region.GetHeroList()) {
            levels -= hero->level;
            heroPower -= GetHeroBattlePower(static_cast<const CBaseSoldier*>(hero));
        }
    // The difference is unsigned and may wrap around; the cast to i32 below makes it negative
    // again, so 100 - 150 ends as -50.
    const u32 power = operation.GetBattlePower(Camp_Attacker) - operation.GetBattlePower(Camp_Defender);
    return {levels, i32(power), heroPower};
}

bool SceneBattleProcessor::AddDefenderHeroPower(E_Game_State state) {
    return BattleMode::Of(state).strength != Strength_None;
}

// Stricter than the question about the defenders, which any strength setting except Strength_None
// answers with yes.
bool SceneBattleProcessor::AddAttackerHeroPower(E_Game_State state) {
    return BattleMode::Of(state).strength == Strength_Both;
}
