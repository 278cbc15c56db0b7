/*
 * Prepares a battle and brings heroes, pets, protectors and monsters into it. A hero is first
 * turned into a Kq_Hero_Data record, which battle() makes into an object; then the object gets its
 * place and bonuses, and the pet follows, bound to its master. Records made by heroData and
 * petData carry m_teamId as their owner, so ReSetTeamId must be called before a side's heroes are
 * pushed. In the other direction, the battle calls this object as its listener, for example when
 * it summons a hero who needs a node on the map.
 */
#include "Classes/Logic/Battle/SceneBattleInterface.h"

#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_Plunder.h"
#include "Classes/Logic/Battle/BattleVideoRecords.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameInstanceManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "battle/BattleMode.h"
#include "battle/BattleShow.h"
#include "battle/Kq_Scene_Addtional.h"
#include "engine/Files.h"
#include "map/ActionManager.h"
#include "map/NormalMap.h"

// All battles of the game report to this object.
static const bool s_listens = [] {
    // Only a factory is stored during static initialization. Instance() runs when the factory is
    // called, so an s_other that is set by then is used.
    SceneBattleProcessor::s_makeListener = []() -> BattleListener* { return SceneBattleInterface::Instance(); };
    return true;
}();

SceneBattleInterface::SceneBattleInterface() {
    SceneBattleRecord::SetWritablePath(engine::Files::instance()->getWritablePath());
}

// ---- before a battle

void SceneBattleInterface::ClearOperationData() {
    // Operations that haven't been sent are dropped. The team id, the base heroes, the online flag
    // and the finish countdown keep their values.
    m_request = {};
    m_isFinished = false;
    m_operationsInFrame = 0;
}

void SceneBattleInterface::Start(E_Game_State state) {
    ClearOperationData();
    // This must come before BattleHolyClear below, so that the battle still receives what was told
    // for it.
    Player_Holy::m_pThis->SetHolyBattleData(battle());
    battle()->operation.SetBattlePower(Camp_Attacker, 0);  // the last battle's power says nothing about this one
    // What the server has told holds for all rounds of a battle. Of the next battle it may tell nothing.
    if (!Best3BattleFrame::m_pThis.Shown() && !BattleMode::Of(state).isShared) Player_Holy::m_pThis->BattleHolyClear();
    // In states that don't ask for the heroes' power, the attacker's power stays at the 0 set
    // above.
    if (SceneBattleProcessor::AddAttackerHeroPower(state)) addAttackerPower();
    if (BattleMode::Of(state).isLeague) {
        const auto power = i32(GetMainPlayer()->GetBattlePower());
        // Without a rank for this power the battle gets no league bonus.
        if (const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(power))
            battle()->SetLeagueHeroAddin(rank->LeagueHeroAttack, rank->LeagueHeroHP);
    }
    // Powers and league bonuses are set before this call; the ids of the players are recorded
    // after it.
    battle()->StartBattle(state);

    i64 opponent = 0;
    i32 value = 0;
    // From here on the state that the game is in decides, not the parameter.
    const E_Game_State current = GameLogic::m_pThis->GetState();
    if (BattleMode::Of(current).isCampaign) opponent = GetDungePlayer()->GetUserId();
    // These two states name an opponent of their own and a report id. In states that match neither
    // condition both values are recorded as 0.
    if (current == State_AttackCity || current == State_FriendBattle) {
        opponent = GetChoosePlayer()->GetUserId();
        value = my<Player>()->GetCurReportId();
    }
    battle()->record.R_SetPlayerId(GetUserId(), opponent, u8(current), value);
    SendRequestBaseInfo();
}

void SceneBattleInterface::SetDefenderBattlePower(u32 power, u16 plunderScale) {
    battle()->operation.SetBattlePower(Camp_Defender, power);
    battle()->SetPlunderScale(plunderScale);
    // The record gets the same values as the battle; if only one of them changed, a rerun would
    // start from other figures.
    battle()->record.R_SetDefenderBattlePower(power, plunderScale);
}

// Tells the battle the strength of the player, and of the heroes that can be sent.
void SceneBattleInterface::addAttackerPower() {
    AttackerPower power{GetMainPlayer()->GetBattlePower(), 0, 0};
    if (battle()->isRerun) {
        // The hero list may have changed since the battle was fought, so a rerun takes the stored
        // figures instead of adding them up again.
        power = my<Player_ModeBattles>()->GetRerunPower();
    } else {
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
            // Only heroes whom the player may place are counted, so m_baseHeroes has to be filled
            // before Start. If heroes of level 40 and 50 are in the set and one of level 60 isn't,
            // levels becomes 90. An empty set gives 0 for both sums.
            if (!m_baseHeroes.contains(hero->id)) continue;
            power.heroes += my<Player_Profile>()->GetHeroPower(int(id));
            power.levels += hero->level;
        }
    }
    SceneBattleOperation& operation = battle()->operation;
    operation.SetBattlePower(Camp_Attacker, power.user);
    operation.SetAttackerHeroBattlePower(power.heroes);
    operation.SetAttackerHeroLevel(power.levels);
    battle()->record.R_SetAttackBattlePower(Camp_Attacker, power.user, power.heroes, power.levels);
}

void SceneBattleInterface::PushProtector(E_Game_Camp_State camp, i64 owner, const std::vector<Hero*>& heroes) {
    // Heroes who earn no protector give null, and nobody joins.
    if (const T_HeroCampLvlInfo* level = GameInstanceManager::GetProtectorData(heroes))
        PushProtector(camp, owner, *level);
}

void SceneBattleInterface::PushProtector(E_Game_Camp_State camp, i64 owner, const T_HeroCampLvlInfo& level) {
    constexpr u16 Protector = 13200;
    Kq_Hero_Data data{};
    data.owner = owner;
    data.baseId = Protector;
    // For a protector this field carries the camp's TypeId, not a level.
    data.level = level.camp->TypeId;
    data.skillLevel = u8(level.CaSkill.level);
    data.talentSkill = u16(level.CaSkill.id);
    // A protector has no game object behind it, hence the null.
    CBaseSoldier* object = camp == Camp_Attacker ? battle()->PushAttackerProtector(data, nullptr)
                                                 : battle()->PushDefenderProtector(data, nullptr);
    if (object) object->stock = level.camp->CaMP;
}

// ---- heroes join

Kq_Hero_Data SceneBattleInterface::heroData(Hero* hero, u16 site) const {
    Kq_Hero_Data data{};
    Hero::ToBattleData(&data, hero);
    // Owner and site are written after ToBattleData so that they replace whatever it put there.
    data.owner = m_teamId;
    data.site = site;
    return data;
}

Kq_Hero_Data SceneBattleInterface::petData(Hero* pet, const CBaseObject* master) const {
    Kq_Hero_Data data{};
    data.owner = m_teamId;
    // In a pet's record the site holds the primaryID of the master, so the master must have been
    // pushed before.
    data.site = master->primaryID;
    data.baseId = pet->baseId;
    data.id = u16(pet->id);
    data.level = u8(pet->level);
    data.skillLevel = u8(pet->skillLevel);
    data.talentSkill = pet->GetTalentSkillId();
    data.talent = pet->talentId;
    data.inscriptionLevel = pet->inscriptionLevel;
    data.runes = pet->GetPosys();
    const HeroBonus &own = pet->GetSuperPetAttrAdd(), &contract = pet->GetPetAttrAdd();
    std::copy(own.begin(), own.end(), data.add.begin());
    // The contract's four values are added to these slots, on top of the pet's own bonus. If
    // own[5] is 30 and contract[2] is 12, add[5] becomes 42; slots that aren't listed keep the
    // pet's own value.
    constexpr std::array Places{1, 3, 5, 6};
    for (size_t i = 0; i < Places.size(); ++i) data.add[Places[i]] += contract[i];
    return data;
}

CBaseSoldier* SceneBattleInterface::pushPet(Hero* hero, CBaseSoldier* master, u8 camp) {
    // Null comes back if the master didn't join or has no pet. Callers can hand that result to
    // place and loadAnimation, which both ignore null.
    return master && hero->pet ? battle()->CreatePet(petData(hero->pet, master), hero->pet, master, camp) : nullptr;
}

static void place(CBaseSoldier* object, Kq_Point_ position, u8 facing) {
    if (!object) return;
    object->setPosition(position);
    object->facing = facing;
}

// Heroes' pictures are loaded a few each frame.
static void loadAnimation(const CBaseSoldier* object, Hero* hero) {
    if (!object || !hero->node) return;
    // Position and facing are read now, so the object must have been placed before this call.
    const Kq_Point_ at = object->getPosition();
    Kq_SAME_NAME::ActionManager::GetInstance()->AddLoadAction(nullptr, hero->node, hero, at.x, at.y, object->facing);
}

void SceneBattleInterface::addBonus(const CBaseSoldier* object, E_AddtionalAttribute attribute, i32 perTenThousand) {
    Kq_Scene_Addtional addition{};
    // The object is read without a check, so callers must rule out null first.
    addition.object = object->key;
    addition.camp = object->camp;
    addition.attribute = attribute;
    addition.isPercentage = true;
    addition.value = perTenThousand;
    SceneBattleProcessor::Instance()->SetSceneAddtional(&addition);
}

// A defender without a site is drawn only if `isShown` is true; the defender's pet isn't drawn at all.
CBaseSoldier* SceneBattleInterface::pushDefender(Hero* hero, const Kq_Hero_Data& data, bool isShown) {
    CBaseSoldier* object = battle()->PushDefenderHero(data, hero);
    if (isShown || data.site) loadAnimation(object, hero);
    const CBaseSoldier* pet = pushPet(hero, object, Camp_Defender);
    // hero->pet may be null, but then pet is null too, and loadAnimation returns before it looks
    // at the hero.
    if (data.site) loadAnimation(pet, hero->pet);
    return object;
}

CBaseSoldier* SceneBattleInterface::PushDefenderHero(Hero* hero, u16 site) {
    return pushDefender(hero, heroData(hero, site), false);
}

CBaseSoldier* SceneBattleInterface::PushDungeonHero(Hero* hero, u16 site) {
    Kq_Hero_Data data = heroData(hero, site);
    // Heroes in a dungeon fight without their talents, so what heroData filled in is cleared
    // before the push.
    data.talentSkill = data.talent = 0;
    return pushDefender(hero, data, true);
}

CBaseSoldier* SceneBattleInterface::PushCampDungeonHero(Hero* hero, u16 site, int repressBonus, int attackBonus) {
    CBaseSoldier* object = pushDefender(hero, heroData(hero, site), true);
    // Hit points and their maximum get the same scale, which keeps them in proportion. The bonus
    // is in percent and addBonus counts ten-thousandths, so 120 becomes 12000. Zero and negative
    // values change nothing.
    if (object && repressBonus > 0)
        for (E_AddtionalAttribute attribute : {Set_HP, Set_MaxHP}) addBonus(object, attribute, repressBonus * 100);
    if (object && attackBonus > 0) addBonus(object, Set_Attack, attackBonus * 100);
    return object;
}

CBaseSoldier* SceneBattleInterface::PushDefenderHeroWithPos(Hero* hero, Kq_Point_ position, u8 facing) {
    // Site 0 means that the hero isn't tied to a site; the place is given by position instead.
    CBaseSoldier* object = battle()->PushDefenderHero(heroData(hero, 0), hero);
    addReportBonus(object);
    place(object, position, facing);
    place(pushPet(hero, object, Camp_Defender), position, facing);
    return object;
}

CBaseSoldier* SceneBattleInterface::PushHeroBindBuild(Hero* hero, u16 site) {
    // The hero's pet isn't pushed along.
    return battle()->PushHeroBindBuild(heroData(hero, site), hero);
}

CBaseSoldier* SceneBattleInterface::PushHeroBindTotemBuild(Hero* hero, u16 site, u8 maxSkillLevel) {
    Kq_Hero_Data data = heroData(hero, site);
    // The building caps the skill: with a maximum of 6, level 9 becomes 6 and level 4 stays 4.
    data.skillLevel = std::min(data.skillLevel, maxSkillLevel);
    return battle()->PushHeroBindBuild(data, hero);
}

CBaseSoldier* SceneBattleInterface::PushAttackerHero(Hero* hero, Kq_Point_ position, u8 facing) {
    CBaseSoldier* object = battle()->PushKqHero(heroData(hero, 0), hero);
    addReportBonus(object);
    place(object, position, facing);
    place(pushPet(hero, object, Camp_Attacker), position, facing);
    return object;
}

CBaseSoldier* SceneBattleInterface::PushHero(Hero* hero, const Kq_Hero_Data& data, E_Game_Camp_State camp,
                                             Kq_Point_ position, u8 facing) {
    CBaseSoldier* object =
        camp == Camp_Defender ? battle()->PushDefenderHero(data, hero) : battle()->PushKqHero(data, hero);
    place(object, position, facing);
    // The pet's owner is m_teamId, not data.owner. Callers who set an owner in data should call
    // ReSetTeamId with the same one.
    place(pushPet(hero, object, u8(camp)), position, facing);
    return object;
}

// In a replay of this battle both sides have the bonus of their nobility.
void SceneBattleInterface::addReportBonus(const CBaseSoldier* object) {
    constexpr auto Kind = E_Nobility_LvPerType(7);
    if (!object || GameLogic::m_pThis->GetState() != State_NgbBuildingBattle) return;
    // The object's camp selects whose nobility counts; level 0 means no bonus.
    const u8 level = my<Player_ModeBattles>()->GetReportNobility(object->camp);
    const int percent = level ? StaticDB::GetNobilityLvPer(level, Kind) : 0;
    // The value is the whole scale, not just the increase: 15 percent gives 10000 + 1500 = 11500,
    // which is 115 percent of the attack.
    if (percent > 0) addBonus(object, Set_Attack, 10000 + 100 * percent);
}

CBaseSoldier* SceneBattleInterface::TeamDungeonAddAttackerHero(INode* node, Hero* hero) {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // Other modes get null, and nothing is pushed.
    if (state != State_TeamDungeon && state != State_MultiPve) return nullptr;
    CBaseSoldier* object = battle()->PushKqHero(heroData(hero, 0), hero);
    if (!object) return nullptr;
    const Kq_Point_ at{i16(node->getPositionX()), i16(node->getPositionY())};
    // Only the position comes from the node; the facing that the battle chose is kept. The place
    // is set before PlayerHeroInit, and the target is looked at after it.
    place(object, at, object->facing);
    battle()->PlayerHeroInit(object);
    // A hero without a target isn't turned or loaded here, but stays in the battle and is returned
    // all the same.
    if (object->target) {
        show::screen()->TargetTo(node);
        loadAnimation(object, hero);
    }
    CBaseSoldier* pet = pushPet(hero, object, Camp_Attacker);
    place(pet, at, object->facing);
    loadAnimation(pet, hero->pet);
    return object;
}

// ---- monsters join

CBaseSoldier* SceneBattleInterface::AddMonsterAttackHero(Kq_Point_ place, Hero* hero, i16 id) {
    Kq_Hero_Data data = heroData(hero, 0);
    // This replaces the id that heroData took from the hero, unless the caller passed -1.
    if (id != -1) data.id = u16(id);
    CBaseSoldier* object = battle()->PushKqHero(data, hero);
    if (!object) return nullptr;
    object->setPosition(place);
    battle()->PlayerHeroInit(object);
    // The counter is set, not increased: however many monsters are added in one frame, it stands
    // at 1.
    m_operationsInFrame = 1;
    if (CBaseSoldier* pet = pushPet(hero, object, Camp_Attacker)) pet->setPosition(place);
    return object;
}

CBaseSoldier* SceneBattleInterface::AddMonsterAttackSoldier(Kq_Point_ place, Soldier* soldier, u8 level) {
    CBaseSoldier* object = battle()->PushSoldier(0, i16(soldier->baseId), level, soldier);
    if (!object) return nullptr;
    // The soldier gets a place before AddAttackerSoldier takes over.
    object->setPosition(place);
    battle()->AddAttackerSoldier(object);
    m_operationsInFrame = 1;
    return object;
}

// ---- called by the battle

CBaseSoldier* SceneBattleInterface::CreateHero(SceneBattleProcessor* battle, const Kq_Hero_Data& data,
                                               const Kq_Hero_Position& position, CBaseSoldier* summoner,
                                               CBaseSoldier* captive) {
    // The parameter hides the method battle(), so the hero joins the battle that made the call,
    // even if that isn't the current one.
    if (!battle) return nullptr;
    NormalMap* map = GameLogic::m_pThis.existing() ? SceneManager::GetInstance()->GetCurMap() : nullptr;
    // Without GameLogic or a current map no Hero is made, and the battle creates its object with
    // null as the game object.
    Hero* hero = map ? GameObjectManager::m_pThis->Create<Hero>(data.baseId) : nullptr;
    // Without a scene nothing is shown.
    if (!hero) return battle->CreateHero(data, position, nullptr, summoner, captive);

    hero->level = data.level;
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    INode* node = show::screen()->GetHeroNode(hero, true);
    if (node) {
        show::screen()->RegisterRole(node);
        map->AddNode(node, hero, hero->info->Move_Type, float(hero->info->Move_Speed), 0);
    }
    // The node is already registered and on the map here, but only the object that this call
    // returns knows the position, so the node is moved afterwards.
    CBaseSoldier* object = battle->CreateHero(data, position, hero, summoner, captive);
    if (object && node) {
        const Kq_Point_ at = object->getPosition();
        show::screen()->SetNodePosiont(node, at.x, at.y, object->facing);
        // Standing comes first and ResumeMove after it; in the other order the standing action
        // would replace the walk.
        show::screen()->PlayAction(node, Action_Stand, object->facing, 0, false);
        if (object->IsMoving()) show::screen()->ResumeMove(node);  // the hero got a path while being created
    }
    return object;
}

void SceneBattleInterface::RemoveHero(CBaseSoldier* pet) {
    // The node isn't taken off the map, only moved to (0, 0). A pet without a node needs nothing.
    if (INode* node = pet->GetINode()) show::screen()->SetNodePosiont(node, 0, 0, 0);
}

void SceneBattleInterface::GetHeroEquipSoulArms(const CBaseSoldier* object, MSG_BATTLE_INIT_SINGLE* entry) {
    // IsHero is what makes the cast below valid, and objects created without a scene have no
    // gameObject.
    if (!object->IsHero() || !object->gameObject) return;
    const auto hero = static_cast<const Hero*>(object->gameObject);
    constexpr std::array<u8, 6> ByFate{2, 4, 8, 32, 64, 128};  // every 20 levels
    if (hero->IsEquipSoulArms()) entry->heroFlags |= entry->HasSoulArms;
    // One flag is added for the fate level, and the flags already set are kept. Level 45 gives 45
    // / 20 = 2 and so the flag 8; levels 1 to 19 give 2. From level 100 on the index stays at 5,
    // the flag 128, and level 0 adds none.
    if (hero->fateLevel) entry->heroFlags |= ByFate[std::min<size_t>(hero->fateLevel / 20, ByFate.size() - 1)];
    entry->heroPeakLevel = hero->topLevel;
}
