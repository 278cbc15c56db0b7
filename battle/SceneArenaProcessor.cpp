/*
 * Runs an arena battle, in which heroes walk along fixed roads and each camp defends a hall.
 * StartBattle puts the heroes on their roads and gives all objects their fighting values through
 * enter, heroes before halls, since a hall's HP come from the heroes of its camp. Run then
 * advances one frame at a time: objects move in each frame, and in every sixth Process lets
 * heroes, pets and magic act. The battle is decided when a camp has no building left, and
 * otherwise ends when the frames run out. Heroes summoned on the way come in through CreateHero
 * and take the same path.
 */
#include "battle/SceneArenaProcessor.h"

#include "battle/BattleMode.h"
#include "battle/BattleShow.h"
#include "battle/SceneArenaRoad.h"
#include "battle/SceneBattleSwitcher.h"

static GameBattlePlayer* video() { return GameBattlePlayer::Instance(); }

// ---- heroes, pets and halls

CBaseSoldier* SceneArenaProcessor::PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    // Null for data that accepts refuses, and then no object is made.
    return accepts(data) ? IBaseProcessor::PushDefenderHero(data, gameObject) : nullptr;
}

CBaseSoldier* SceneArenaProcessor::PushKqHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    // Refused data returns before NextRandomize, so it doesn't advance the random numbers.
    if (!accepts(data)) return nullptr;
    NextRandomize();
    return region.PushAttackerHero(data, gameObject);
}

CBaseSoldier* SceneArenaProcessor::CreatePet(const Kq_Hero_Data& data, GameObject* gameObject, CBaseSoldier* master,
                                             u8 camp) {
    NextRandomize();
    return SceneBattleProcessor::CreatePet(data, gameObject, master, camp);
}

CBaseBuilding* SceneArenaProcessor::PushBuilding(EctypeBuilding data, u8 camp, GameObject* gameObject) {
    // The data is a copy, so the caller's stock isn't touched.
    data.stock = 0;
    CBaseBuilding* hall = PushDefenderBuilding(&data, gameObject);
    if (hall) hall->camp = camp;
    return hall;
}

void SceneArenaProcessor::StartBattle(E_Game_State state) {
    if (!region.stage.GetAreaInfo()) return;  // no such map
    Reset();
    // enter adds to these sums, so they must start empty, or a second battle would begin with the
    // totals of the first.
    m_halls = {};
    m_hitPoints = {};
    m_balance = {};
    m_time = 0;
    video()->Reset();
    video()->GameVideoBegin(State_Racing);
    SetAStarHandle();
    protectorsEnabled = SceneBattleSwitcher::Instance()->IsProtectorAvailable(State_Racing);
    operation.isRepressionOn = protectorsEnabled;

    const ObjectList heroes = region.GetHeroList();  // a copy, since talents may summon others
    for (CBaseObject* hero : heroes) setOnRoad(static_cast<CBaseSoldier*>(hero), nullptr);
    // Only these heroes count for the HP of the halls and the balance of the camps. Pets enter
    // below without counting.
    for (CBaseObject* hero : heroes) enter(static_cast<CBaseSoldier*>(hero), true);
    for (CBaseObject* pet : ObjectList(region.GetPetList())) {
        enter(static_cast<CBaseSoldier*>(pet), false);
        policy.AddBattlePet(pet->camp, pet);
    }
    for (CBaseObject* protector : region.GetProtectorList()) ProtectorInit(static_cast<CBaseSoldier*>(protector));
    // The halls come after the heroes, whose summed HP they take: heroes with 40000 and 60000 give
    // their hall 100000.
    for (CBaseObject* building : region.GetBuildingList()) enter(static_cast<CBaseBuilding*>(building));
    // The balance is complete only now, when all the counting heroes have entered.
    operation.BattlePlus(m_balance);
    record.R_BattlePlus(m_balance);
    // The defenders come first in this pair, but the record takes the attackers first.
    const auto& [defenders, attackers] = operation.GetBattlePlus();
    record.R_BattlePlus(attackers.up, attackers.down, defenders.up, defenders.down);
    // Goes over the copy, so heroes whom a talent summons aren't visited here. CreateHero has
    // already cast their own talents.
    for (CBaseObject* hero : heroes) magic.HeroCastTalent(hero, On_Begin);
    // Run does nothing while this is zero, so it is set only once everybody has entered.
    gameState = u8(state);
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        if (CBaseBuilding* hall = m_halls[camp]; hall && hall->skill) magic.CastMagicFromHero(hall, hall->skill, false);
}

// A hero who joins another on his way starts there, and skips the points before.
u8 SceneArenaProcessor::setOnRoad(CBaseSoldier* hero, const CBaseSoldier* master, bool walks) {
    const std::vector<Kq_Point_> way = SceneArenaRoad::GetWay(u8(hero->site), hero->camp);
    // If the master's next point isn't on this road, the search gives its end: no steps are shown,
    // and the result is the number of points.
    const auto first = master ? std::ranges::find(way, master->GetNextCellID()) : way.begin();
    if (walks)
        for (const Kq_Point_& point : std::span(first, way.end())) show::step(hero, point);
    // The index of the first point to walk to: if the master heads for the fourth of ten points,
    // this is 3 and seven points remain.
    return u8(first - way.begin());
}

// Summoned heroes walk along with their summoner, or only cast where they appear.
CBaseSoldier* SceneArenaProcessor::CreateHero(const Kq_Hero_Data& data, const Kq_Hero_Position& position,
                                              GameObject* gameObject, CBaseSoldier* owner, CBaseSoldier* captive) {
    constexpr int Aside = 100, Above = 30;  // from the summoner, in map units
    // Heroes without static data are refused here, because enter would return null for them, and
    // its entry is used below without a check.
    if (!owner || !StaticDB::GetHeroInfo(data.baseId)) return nullptr;
    CBaseSoldier* hero = region.CreateHero(data, gameObject, position.camp, position.kind);
    if (!hero) return nullptr;
    // A hero summoned by a pet takes the road of the pet's master, while his own link names the
    // pet.
    const CBaseSoldier* master =
        owner->type == Object_Pet && owner->link ? static_cast<const CBaseSoldier*>(owner->link) : owner;
    // Attackers' helpers appear on the left of the summoner, and defenders' on the right.
    hero->setPosition(position.x + (position.camp == Camp_Attacker ? -Aside : Aside), position.y + Above);
    hero->facing = position.facing;
    // This comes before enter, which keeps the HP that a summoned hero already has.
    if (captive && position.kind == Kq_Hero_Position::Captive) magic.SummonCaptive(hero, captive);
    hero->site = master->site;
    hero->bossClass = CBaseObject::SummonClass;
    hero->owner = owner->owner;
    hero->link = owner;
    constexpr u8 Summoned = 100, Stays = 100;
    const bool joins = position.kind <= Kq_Hero_Position::LastListed;
    MSG_BATTLE_INIT_SINGLE* entry = enter(hero, false, joins);
    magic.HeroCastTalent(hero, On_Begin);
    // The entry carries the starting point as well: 103 is a summoned hero who begins at the point
    // with index 3.
    entry->skin = u8(Summoned + setOnRoad(hero, master, joins));
    // The same for heroes who stay where they appear: site 2 is told as 102.
    if (!joins) entry->extra += Stays;
    record.R_PushHero(RecordHero_Summoned, position.camp, data, *this,
                      {hero->primaryID, u16(hero->getPosition().x), u16(hero->getPosition().y)});
    return hero;
}

// At least 1, so nobody enters dead, and at most what an i32 can hold. The sum is passed in 64
// bits so that it can't wrap before this limit is applied.
static i32 toHP(i64 value) { return i32(std::clamp<i64>(value, 1, INT32_MAX)); }

MSG_BATTLE_INIT_SINGLE* SceneArenaProcessor::enter(CBaseSoldier* hero, bool counts, bool joins) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero->baseId);
    if (!info) return nullptr;
    const i32 keptMax = hero->IsSummon() ? hero->GetMaxHP() : 0, keptHP = hero->GetCurrHP();  // of a hero who is a copy
    const i64 nobility = operation.GetNobilityPower(hero->camp);
    hero->magic = &magic;
    hero->targetClass = i8(-hero->type);
    hero->spell.gainScale = info->MP_gain;
    // Nobility is a percentage, and HP are doubled but attack isn't: 5000 HP at 120 percent give
    // 12000. The extra HP are taken out and zeroed, so they can't be added a second time.
    hero->SetMaxHP_A(
        toHP(operation.GetHeroHP(info, hero->level, std::exchange(hero->extraHP, 0)) * nobility / 100 * 2));
    hero->SetCurrHP(hero->GetMaxHP());
    hero->attack =
        u32(operation.GetHeroAttack(info, hero->level, i32(std::exchange(hero->extraAttack, 0))) * nobility / 100);
    operation.SetPetAttack(hero);
    hero->lastAttackTime = 0;
    hero->damageReduction = i16(operation.GetHeroDamageReduce(info, hero->level));
    // The record that Posy stored is used here for the last time and then dropped. It is null if
    // none was stored.
    operation.HeroDataPlus(hero, region.GetObjectData(hero->primaryID));
    region.DelObjectData(hero->primaryID);
    // Puts back the saved HP of a copied hero, so this has to come after the steps that work them
    // out from the static data.
    if (keptMax) {
        hero->SetMaxHP(keptMax);
        hero->SetCurrHP(keptHP);
    }
    operation.CalcAddtional(hero);
    hero->policies = {info->Attack_Favorite, info->Attack_Favorite};
    hero->attackLayers = info->Attack_Target;
    hero->attackInterval = info->Attack_Speed;
    hero->maxRange = u8(info->Range);
    // Attack type in the tens and defense type in the ones, as for the halls.
    hero->attackCode = info->Attack_Type * 10 + info->Defense_Type;
    magic.HolyFoundrySkill(hero);
    const i32 hp = hero->GetMaxHP();
    const u16 rage = hero->mana;
    MSG_BATTLE_INIT_SINGLE* entry = showHero(hero, joins);
    if (!joins) {  // other battles leave these out
        entry->hp = u32(hp);
        entry->rage = rage;
        if (show::screen()->GetProtectorLevel(hero->GetINode())) entry->heroFlags |= entry->HasProtector;
    }
    const bool isPet = hero->type == Object_Pet && hero->link;  // a pet's own site is its master's number
    entry->extra = isPet ? static_cast<const CBaseSoldier*>(hero->link)->site : hero->site;
    if (!counts) return entry;

    // Attackers count as plus and defenders as minus: attackers of levels 30 and 40 against a
    // defender of level 50 give a gap of 20.
    const i32 side = hero->camp ? 1 : -1;
    m_hitPoints[hero->camp] += hero->GetMaxHP();
    m_balance.powerGap += side * hero->level;
    m_balance.defenceTerm += side * GetHeroBattlePower(hero);
    record.R_BattleObject(*this, hero->primaryID, i32(hero->attack), hero->GetCurrHP());
    return entry;
}

void SceneArenaProcessor::enter(CBaseBuilding* hall) {
    constexpr i64 Weakest = 1000;
    const T_BuildLvlInfo* level = hall->buildLevel;
    // Without a level row the hall is left out of the battle, and isn't counted among the
    // buildings of its camp.
    if (!level) return;
    hall->magic = &magic;
    hall->attack = u32(level->Defense_Attack);
    hall->damageReduction = level->Defense_Numerical;
    hall->targetClass = i8(hall->GetType());
    hall->subType = hall->GetSubType();
    hall->attackCode = level->Defense_Attack_Type * 10 + level->Defense_Type;
    // A camp whose heroes have less than 1000 HP in all, or that has no heroes, still gets a hall
    // with 1000.
    hall->SetMaxHP_A(toHP(std::max(m_hitPoints[hall->camp], Weakest)));
    hall->SetCurrHP(hall->GetMaxHP());
    operation.CalcAddtional(hall);
    // Run ends the fight by counting these buildings, so each hall must be known to the policy
    // before the first frame.
    policy.AddBattleBuilding(hall->camp, hall);
    m_halls[hall->camp] = hall;
    show::screen()->InitHp(hall->GetINode(), hall->GetMaxHP(), hall->camp);
    video()->AddGameObjectData(hall, 0, hall->level, 0);
    record.R_BattleObject(*this, hall->primaryID, i32(hall->attack), hall->GetCurrHP());
}

// ---- one frame

void SceneArenaProcessor::Run() {
    constexpr u16 LastFrame = 65535;
    constexpr u8 LastMoment = 30;  // frames that go on after the decision
    if (!gameState || m_frame == LastFrame) return;
    NextRandomize();
    NextFPS();
    // After the decision nobody moves or acts any more, but frames are still counted and sent.
    if (!m_stopCount) {
        moveObjects();
        if (m_frame % 6 == 0) Process();
    }
    listener->AddFPS();
    listener->SendFPS();
    // The count is 1 in the frame of the decision and grows by one in each later frame, so it
    // passes 30 and ends the battle 30 frames after the decision.
    if (m_frame >= FightFrames || (m_stopCount && ++m_stopCount > LastMoment)) return listener->EndBattle(*this);
    // Without this return the check below would set the count back to 1 in each frame, and the
    // battle would go on until its frames run out.
    if (m_stopCount) return;
    if (!policy.GetBuildingNum(Camp_Defender, true) || !policy.GetBuildingNum(Camp_Attacker, true)) {
        m_stopCount = 1;
        stopAll();
    }
    if (m_frame % 150 == 0) video()->PackageBattleMsg(m_frame);
}

void SceneArenaProcessor::Process() {
    // The camp that acts first is drawn anew each round, so neither has a lasting advantage. The
    // camps are 0 and 1, so the other one is the negation.
    const u8 first = region.stage.randGet(2) ? Camp_Defender : Camp_Attacker;
    // The list is fetched again for each index and its size is read each time, because an acting
    // hero may summon others and lengthen it.
    for (u8 camp : {first, u8(!first)})
        for (size_t i = 0; i < policy.GetHeroList(camp).size(); ++i) act(policy.GetHeroList(camp)[i]);
    PetRun();
    magic.Update();
    // Comes last, so that objects lost during the round don't vanish from the lists while the
    // loops above go through them.
    policy.DealDeletedObject(m_frame);
}

void SceneArenaProcessor::stopAll() {
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        for (CBaseObject* hero : policy.GetHeroList(camp))
            if (hero->IsMoving()) show::stop(hero);
}

// ---- what a hero does

void SceneArenaProcessor::act(CBaseObject* hero) {
    // A hero whose target can no longer be locked on spends this round on dropping it, and looks
    // for another in the next. A taunt by that target is cleared too, or attack would choose it
    // again.
    if (hero->target && !hero->target->GetLockon(hero->GetIgnoreInvisibility())) {
        if (hero->spell.GetTauntID() == hero->target->primaryID) hero->spell.SetTauntID(0);
        hero->target = nullptr;
        return;
    }
    if (!hero->getAction() || !HasWaited(hero)) return;
    if (magic.HeroCastSkill(hero, On_FullRage)) pause(hero);
    // Casting may have changed the hero's state, so whether he can act is asked a second time.
    if (!hero->getAction() || attack(hero)) return;
    // Reached only if no enemy is near. A hero whom a fight or a skill had stopped walks on,
    // unless he has no point left to go to.
    if (!hero->GetCanMove() || hero->IsMoving() || hero->GetMoveTargetCellId() == CBaseObject::NoPoint) return;
    hero->ResumeMove();
    if (INode* node = hero->GetINode()) show::screen()->ResumeMove(node);
    video()->AddGameObjectSection(hero)->flags |= show::Command_Resume;
}

// False if no enemy is near enough.
bool SceneArenaProcessor::attack(CBaseObject* hero) {
    // A taunt outweighs the present target. If the taunting object is gone, the lookup gives null,
    // and the nearest enemy is taken instead.
    const u16 taunting = hero->spell.GetTauntID();
    if (taunting && (!hero->target || hero->target->primaryID != taunting))
        hero->target = region.GetBaseObject(taunting);
    if (!hero->target)
        hero->target = policy.GetAttackNode(SceneBattlePolicy::getEnemyCamp(hero->camp),
                                            SceneBattlePolicy::request(hero, Policy_Nearest));
    if (!hero->target) return false;
    const Kq_Point_ at = region.stage.GetNodeCellPostion(hero);
    // For a target wider than one cell, such as a hall may be, the distance runs to a cell chosen
    // from the hero's place and not to the target's own cell.
    const bool isWide = hero->target->GetNodeWidth() > 1;
    Kq_Point_ cell = isWide ? SceneStage::GetNodeCell(at, hero->target) : region.stage.GetNodeCellPostion(hero->target);
    // The target is dropped, so the next round searches afresh instead of holding on to an enemy
    // out of reach.
    if (Distance(at, cell) > hero->reach()) {
        hero->target = nullptr;
        return false;
    }
    if (hero->IsMoving()) pause(hero);  // who is rooted walks on as soon as he can
    if (isWide) cell = region.stage.GetNodePos(at, hero->target);
    // Still true, because an enemy is in reach: the hero stands and waits for his next blow
    // instead of walking on.
    if (!HasWaited(hero)) return true;
    hero->lastAttackTime = m_time;
    DealAttackDamage(hero, hero->target, cell, false, false);
    return true;
}

// The hero goes on along his road afterwards.
void SceneArenaProcessor::pause(CBaseObject* hero) {
    hero->Stop();
    if (INode* node = hero->GetINode()) show::screen()->Stop(node, -1, -1);
    video()->AddGameObjectSection(hero)->flags |= show::Command_Stop;
}

// Pets keep near their master.
void SceneArenaProcessor::follow(CBaseSoldier* pet, CBaseSoldier* master) {
    constexpr int Near = 3;
    constexpr u32 Pause = 600;
    const Kq_Point_ at = region.stage.GetNodeCellPostion(pet);
    Kq_Point_ to = region.stage.GetNodeCellPostion(master);
    // At a distance of 2 cells the pet stays. From 3 on it follows, but not sooner than 600 after
    // its last flight, measured in m_time.
    if (Distance(at, to) < Near || m_time < pet->lastMoveTime + Pause) return;
    pet->lastMoveTime = m_time;
    // While the master is walking, the pet aims halfway to his next point: from x 100 to x 200
    // that is 150. A negative x means that he has no next point, and then the pet flies to his
    // cell.
    if (const Kq_Point_ next = master->GetNextCellID(); next.x >= 0) {
        const Kq_Point_ from = master->getPosition();
        to = region.stage.GetCellPosition((from.x + next.x) / 2, (from.y + next.y) / 2);
    }
    fly(pet, at, to, 1);
}

// Nobody loses heroes here: arena battles are about ranks.
void SceneArenaProcessor::FightLossTotal(CBaseObject* object) {
    if (!object->spell.GetRenasceneTimes()) object->spell.ModifyRenasceneTimes_();
}
