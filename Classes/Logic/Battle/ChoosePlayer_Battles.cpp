// Battles that are made of data that the client already has.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Battle/TeamPlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/scene/AllianceBanner.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "battle/BindHeroMessages.h"
#include "battle/Kq_Scene_Addtional.h"
#include "localdata/UserLocalData.h"

static SceneBattleInterface* battles() { return SceneBattleInterface::Instance(); }
static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }

// With a level that the tables lack, the building is shown at its highest one, and is only in the way in the battle.
static void fortify(Building* building, int level) {
    // Makes the same entry that a server message would bring for a finished building: no seconds
    // left, nothing stored, and the level counted from 0, so level 3 is written as 2.
    const BuildInfoEntry entry{0, 0, building->x, building->y, u16(building->id), u8(building->baseId), i8(level - 1)};
    battle()->PushDefenderBuilding(entry, building);
}

// ---- Night Watch

static void givePet(Hero* hero, const TeamPet& record, std::map<u16, Hero*>& pets) {
    // The pet record names its hero; if it belongs to another one, this hero stays without a pet.
    Hero* pet = record.hero == hero->id ? MakePet(*hero, record.baseId, record.level) : nullptr;
    if (!pet) return;
    pet->SetTalentID(record.talent);
    pet->SetSkillExp(record.skillExp);
    const SUPER_PET_ATTR_INFO attributes = record.superPetAttributes;
    pet->SetSuperPetAttr(record.superPetGrade, &attributes);
    pet->SetPetAttrAdd(std::array(record.add).data());
    hero->SetPetInfo(pet);
    pets[u16(pet->id)] = pet;
}

Hero* ChoosePlayer::_enlist(const TeamHero& record, const TeamPet& petRecord) {
    // An id of 0 marks an empty place in the team, and the caller then leaves the post without a
    // defender.
    Hero* hero = record.id ? GameObjectManager::m_pThis->Create<Hero>(record.baseId) : nullptr;
    if (!hero) return nullptr;
    SetHeroData(*hero, record);
    hero->SetHeroSkinAttrAdd(HeroBonus(record.skin).data());
    hero->SetCampStarLv(petRecord.campStarLevel);
    hero->SetSoulSkillId_Lv(record.soulSkill, record.soulLevel);
    givePet(hero, petRecord, GetPetList());
    return hero;
}

// Buildings are numbered on over all members, and so are posts and towers.
void ChoosePlayer::_defend(const TeamPlayer& record) {
    // Without the member's layout there are no cells to build on, so nothing of this member joins
    // the battle.
    const TeamLayout* layout = TeamDefendFrame::m_pThis->GetBuildingPlus(record.user);
    if (!layout) return;
    battles()->ReSetTeamId(record.user);
    std::vector<Hero*> defenders;
    // Three lists are read side by side, each with its own counter: heroes and pets by post,
    // bindings by tower, cells by building.
    size_t posts = 0, towers = 0, place = 0;
    for (const TeamPlayer::Place& entry : record.buildings()) {
        // The place is counted before the building is created, so one that can't be placed still
        // uses up its cell and the third building keeps cells[2].
        const auto [x, y] = layout->cells[place++];
        // A kind of building that the member's list of levels lacks stands at level 1.
        int level = 1;
        for (const TeamPlayer::Level& known : record.levels())
            if (known.baseId == entry.baseId) level = known.level;
        // With 20 buildings already standing, the next member's first one gets number 21. The
        // numbers must not repeat, because bindings and defenders are assigned by them.
        Building* building = PlaceBuilding(this, entry.baseId, GetBuildingCount() + 1, level, x, y, 0);
        if (!building) continue;
        building->idle = true;
        fortify(building, level);
        const int group = building->info->Type == BuildingType_Defence ? BindGroupOf(building->info->SubType) : -1;
        // Only defence buildings that belong to a group take a binding, and they take one even if
        // it isn't set, which keeps the following towers in step with the list.
        if (group >= 0 && towers < record.bindings().size()) {
            const TeamPlayer::Binding binding = record.bindings()[towers++];
            if (binding.isSet) {
                auto& levels = m_bindHeroLevels[building->id];  // also tells of a tower that nobody guards
                for (u8 slot = 0; slot < binding.levels.size(); ++slot)
                    if (binding.levels[slot]) levels.emplace_back().SetLevel(u8(group), slot, binding.levels[slot]);
            }
            _reFlashBuildingBindHerosNode(building);
        }
        // Posts beyond the number of heroes stay empty. The index moves on even when a hero can't
        // be created, so that heroes and pets remain paired.
        if (!building->Is(Building_HeroPost) || posts == record.heroes().size()) continue;
        const size_t post = posts++;
        Hero* hero = _enlist(record.heroes()[post], record.pets()[post]);
        if (!hero) continue;
        GetHeroList()[u32(hero->id)] = hero;
        _bindHeroBase(building, hero);
        defenders.push_back(hero);
        battles()->PushDefenderHero(hero, u16(building->id));
        // The player's own heroes are also collected here, because the battle frame is given this
        // list once the battle has started.
        if (record.user == ::GetUserId()) my<Player_Battle>()->GetBattleHeroes().push_back(hero);
    }
    // Called once for each member after all his buildings, so that the list holds all of his
    // heroes and nobody else's.
    battles()->PushProtector(Camp_Defender, record.user, defenders);
}

static void tellBindings(const std::map<i32, std::vector<BuildingBindHeroExpLevel>>& all) {
    constexpr size_t Room = 50;
    MSG_RESP_ECTYPE_BUILDING_PLUS message{};
    message.head = {message.kLength, 1809};
    for (const auto& [building, levels] : all) {
        // The message has room for 50 buildings. The map is sorted by number, so those with the
        // highest numbers are left out when there are more.
        if (message.count == Room) break;
        MSG_RESP_ECTYPE_BUILDING_PLUS::Levels entry{u16(building), {}, 0};
        for (const BuildingBindHeroExpLevel& level : levels)
            entry.byType[level.type2] = level.info ? level.info->Lvl : 0;
        // Entries lie one after the other from byte 6 on, and the count is raised only after it
        // has served as the index.
        std::memcpy(message.bytes + 6 + sizeof entry * message.count++, &entry, sizeof entry);
    }
    if (message.count) battle()->AddBuildingBindHeroLevel(&message);
}

void SoftenBlows(int percent) {
    // 0 means that there is no bonus, and from 100 percent on blows would do no damage or less
    // than none; both leave the battle unchanged.
    if (percent < 1 || percent > 99) return;
    Kq_Scene_Addtional addition{};
    addition.attribute = 100 + Set_DamageTaken;
    addition.objects = Kq_Scene_Addtional::For_All;
    addition.isPercentage = true;
    // Given in hundredths of a percent, and negative to reduce: 20 percent becomes -2000.
    addition.value = -100 * percent;
    battle()->SetSceneAddtional(&addition);
}

void ChoosePlayer::CreateTeamDefendBattle() {
    constexpr int Home = 7;
    constexpr auto DamageTaken = E_Nobility_LvPerType(0);
    if (GameLogic::m_pThis->GetState() == State_Loading) return;
    TeamDefendFrame* team = TeamDefendFrame::m_pThis;
    const T_TeamDefendInfo* info = StaticDB::GetTeamDefendInfo(team->GetInstanceId());
    // Without a row for this instance the battle takes place on the home map, and no name is set.
    const int map = info ? info->MapID : Home;
    my<Player_Battle>()->ClearBattleObj();  // destroys the heroes of the last base, too
    LeaveOpponent(this);
    SceneManager::GetInstance()->InitBattleScene(map);
    battle()->InitRegionInfo(map);
    if (info) SetName(GetTextInfo(info->NameID));
    m_isAttacked = true;
    for (const TeamPlayer& member : team->GetTeam()) _defend(member);
    // Has to wait until all members are placed, since one message carries the bindings of the
    // whole base.
    tellBindings(m_bindHeroLevels);
    GameStateMgr::m_pThis->PushGameState(State_TeamDefendBattle);
    if (GameLogic::m_pThis->GetState() != State_TeamDefendBattle) {  // the battle can only begin from some states
        GameStateMgr::GoHome();
        return;
    }

    // Comes after the check of the state, so a battle that was refused leaves no bonus behind, and
    // before the start, so that it counts from the beginning.
    SoftenBlows(StaticDB::GetNobilityLvPer(team->GetNobilityLevel(), DamageTaken));
    battles()->Start(State_TeamDefendBattle);
    BattleFrame::m_pThis->InitBattleHero(my<Player_Battle>()->GetBattleHeroes());
}

// ---- the Domain

static constexpr int AllianceMap = 18;
static constexpr u16 Domain = 225;

void ChoosePlayer::CreateGuildDefendBattle() {
    LeaveOpponent(this);
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    // The last opponent has been cleared by now, even if there is no alliance and no battle
    // follows.
    if (!alliance || alliance->consortiaId < 0) return;
    const AllianceCity& city = GetConsortiaPlayer()->GetCity();
    // Only the seed is filled in; the rest of the key stays zero. It is handed over before any
    // building or hero enters the battle.
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = city.seed;
    battles()->SetBattleMode(&key);
    SceneManager::GetInstance()->InitBattleScene(AllianceMap);
    battle()->InitRegionInfo(AllianceMap);
    SetName(alliance->name().c_str());
    m_isAttacked = true;

    // Heroes are created before the buildings, because each building finds its defender by id in
    // this list.
    for (const MSG_GUILD_HERO_BATTLE_INFO& record : city.heroes) {
        // A hero that the client's tables lack is replaced by UnknownHero, so his post is still
        // defended.
        const u16 baseId = StaticDB::GetHeroInfo(record.baseId) ? record.baseId : UnknownHero;
        Hero* hero = GetHeroById(record.id) ? nullptr : GameObjectManager::m_pThis->Create<Hero>(baseId);
        if (!hero) continue;
        hero->id = record.id;
        hero->level = record.level;
        hero->SetSkillLvl(record.skillLevel);
        hero->SetTalentID(record.talent);
        GetHeroList()[record.id] = hero;
    }
    battles()->ReSetTeamId(::GetUserId());
    for (const MSG_RESP_DOMAIN_BUILDINFO_TEMP& record : city.buildings) {
        Building* building =
            PlaceBuilding(this, record.baseId(), record.id, record.level(), record.x, record.y, record.hero);
        if (!building) continue;
        building->idle = true;
        fortify(building, record.level());
        Hero* hero = record.hero ? GetHeroById(record.hero) : nullptr;
        // Other buildings may name a hero too, but only one on a post is sent into the battle.
        if (hero && building->info->SubType == Building_HeroPost) battles()->PushDefenderHero(hero, record.id);
    }
    *GetConsortiaMySelf() = *alliance;
    // The banner needs the building's node in the scene, so this comes after the buildings have
    // been placed.
    if (Building* domain = GetBuildingByBaseId(Domain); domain && domain->node)
        ShowAllianceBanner(domain->node, *alliance, false);
    GameStateMgr::m_pThis->PushGameState(State_GuildDefend);
    battles()->Start(State_GuildDefend);
}

// ---- Ramparts

void ChoosePlayer::CreateTDBattle(int stage) {
    LeaveOpponent(this);
    // There is no opposing user here, so the stage number takes the place of the user id.
    SetUserId(stage);
    m_isAttacked = true;
    GameAIManager::Instance()->setCurrHome(nullptr);
    SceneManager::GetInstance()->InitTowerDefenceScene(stage);
    TowerDefenceInterface::Instance()->TowerDefenceBattle(stage);
    // The defenders are the player's own heroes, chosen by the ids saved on the device, not copies
    // as in the defence of the city.
    std::vector<Hero*> heroes;
    for (i32 id : UserLocalData::s_pInstance->GetFreeHeroIds(ULD_TD_HERO))
        heroes.push_back(GetMainPlayer()->GetHeroById(id));
    TowerDefenceInterface::Instance()->PushProtector(::GetUserId(), heroes);
    // The state changes last, when scene, stage and heroes are ready.
    GameLogic::m_pThis->SetGameState(State_TowerDefence);
}
