// Battle for two, a dungeon for two players. Everything that changes the battle happens at a frame that the server
// names, so both games show the same battle.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "battle/BindHeroMessages.h"
#include "battle/Kq_Scene_Addtional.h"
#include "map/NormalMap.h"

namespace {

// Gathers what the server tells about a battle for two and builds each round from it in one go.
// Most messages just wait in s_told; the end of the battle info marks a round as unbuilt, and the
// next server frame outside the loading state builds it: seed and region first, then buildings and
// defenders, then the players' teams. From then on the battle's frames drive it, each taking out
// the operations named for it to place heroes or cast spells. Heroes are made from stored records
// whenever they are needed, so their equipment, skins and pets must have arrived before.
struct Told {
    u32 seed = 0;
    int map = 0, round = 0, serverFrame = 0;
    bool isFirst = false, isBuilt = true;
    int heroBonusA = 0, heroBonusB = 0, buildingBonusA = 0, buildingBonusB = 0;  // percent
    // One list for each message: lists at the same index belong together.
    std::deque<std::vector<PveTeamTower>> towers;
    std::deque<std::vector<PveTeamHeroBase>> bases;
    std::deque<std::vector<PveTeamHero>> defenders;
    std::vector<RoomPlayerHero> fighters;
    std::vector<BattleOperationPlace> places;  // operations that are still to happen
    std::map<u16, u8> heroStates;
    std::vector<int> waitingFriends;  // heroes that the partner can still send
    std::vector<Hero*> ownHeroes;
    std::vector<Hero*> defendersPets;  // apart from the players' pets, whose masters may have the same ids
    std::map<u32, int> magics;         // by the low half of the player's id
    std::vector<MultiPveReward> rewards;
};
Told s_told;

// Adds a batch even when the message has no entries, because the lists are matched by position:
// skipping an empty message of bases would give the next message's bases to the wrong towers.
template <class Entry, int Room>
void append(std::deque<std::vector<Entry>>& batches, const MultiPveList<Entry, Room>& message) {
    auto& batch = batches.emplace_back();
    for (const Entry& entry : message.entries()) batch.push_back(entry);
}

template <class Entry>
std::vector<Entry> takeFirst(std::deque<std::vector<Entry>>& batches) {
    if (batches.empty()) return {};
    std::vector<Entry> batch = std::move(batches.front());
    batches.pop_front();
    return batch;
}

// Destroys heroes that no list of the player holds, with their pets.
void dismiss(std::vector<Hero*>& heroes) {
    // The exchange empties the caller's list before anything is destroyed, so no dangling pointers
    // stay in it and a second call does nothing. The pet goes first, since it is reached through
    // its master.
    for (Hero* hero : std::exchange(heroes, {})) {
        GameObjectManager::m_pThis->DestoryObject(hero->pet);
        GameObjectManager::m_pThis->DestoryObject(hero);
    }
}

}  // namespace

// ---- messages before a round

void DungePlayer::Server_MultiBattle_RespBattleInfo(const MSG_RESP_MPVE_INFO* message) {
    s_told.seed = message->seed;
    s_told.round = message->round + 1;
    s_told.map = message->map;
    s_told.heroBonusA = message->heroBonusA;
    s_told.heroBonusB = message->heroBonusB;
    s_told.buildingBonusA = message->buildingBonusA;
    s_told.buildingBonusB = message->buildingBonusB;
}

// Only marks the round as waiting; SetMultiBattleCurServerFps starts the build. If the state is
// already State_MultiPve this is a later round, which needs neither the countdown nor isFirst.
void DungePlayer::Server_MultiBattle_RespBattleInfoEnd() {
    constexpr float Seconds = 3;
    s_told.isBuilt = false;
    if (GameLogic::m_pThis->GetState() == State_MultiPve) return;
    s_told.isFirst = true;
    InterludeFrame::m_pThis->SetTimeDown(Seconds);
}

void DungePlayer::Server_MultiBattle_RespDungeonTowers(const MSG_RESP_MPVE_DUNGEON_TOWERS* message) {
    append(s_told.towers, *message);
}
void DungePlayer::Server_MultiBattle_RespDungeonBases(const MSG_RESP_MPVE_DUNGEON_BASES* message) {
    append(s_told.bases, *message);
}
void DungePlayer::Server_MultiBattle_RespDungeonHeros(const MSG_RESP_MPVE_DUNGEON_HEROS* message) {
    append(s_told.defenders, *message);
}

// Keys are the low 32 bits of the user id, as in GetMultiPlayerMagicId: user 0x100000007 is stored
// under 7.
void DungePlayer::Server_MultiBattle_RespPlayerMagic(const MSG_RESP_MPVE_PLAYER_MAGIC* message) {
    s_told.magics.clear();
    for (size_t i = 0; i < 2; ++i) s_told.magics[u32(message->users[i])] = message->magics[i];
}

// Records are appended, so heroes may come in several messages. The partner's spell is looked up
// in the stored magics, so it shows as 0 unless the magic message came first.
void DungePlayer::Server_MultiBattle_RespBattleHero(const MSG_RESP_MPVE_HERO* message) {
    i64 partner = 0;
    for (const RoomPlayerHero& hero : message->heroes()) {
        s_told.fighters.push_back(hero);
        if (hero.user && hero.user != ::GetUserId()) partner = hero.user;
    }
    InterludeFrame::m_pThis->UpdateMultiPveInfoButtom(s_told.fighters);
    InterludeFrame::m_pThis->UpdateMultiPveMagic(false, GetMultiPlayerMagicId(partner));
}

void DungePlayer::Server_MultiBattle_RespBattleSoularms(const MSG_RESP_MPVE_SOULARMS* message) {
    for (const RoomPlayerArms& entry : message->arms()) m_soulArms[entry.hero] = entry.arms;
}
void DungePlayer::Server_MultiBattle_RespBattleHeroAddAttr(const MSG_RESP_MPVE_HEROADDATTR* message) {
    for (const RoomPlayerHeroAddAttr& entry : message->additions()) m_skins[entry.hero] = entry.add;
}
void DungePlayer::Server_MultiBattle_RespBattlePet(const MSG_RESP_MPVE_PET* message) {
    for (const RoomPlayerPet& entry : message->pets()) _enlist(entry);
}

void DungePlayer::Server_MultiBattle_RespBattleHeroState(const MSG_RESP_MPVE_HERO_STATE* message) {
    s_told.heroStates.clear();
    for (size_t i = 0; i < std::min<size_t>(message->count, message->heroes.size()); ++i)
        s_told.heroStates[message->heroes[i]] = message->states[i];
}

void DungePlayer::Server_MultiBattle_RespBattlePlaceObject(const MSG_RESP_MPVE_PLACE_OBJECT* message) {
    for (const BattleOperationPlace& place : message->places()) s_told.places.push_back(place);
}

// Every reported frame tries to build, so a round that arrived during loading is built by a later
// frame. Once isBuilt is true the call does no more than store the number.
void DungePlayer::SetMultiBattleCurServerFps(int frame) {
    s_told.serverFrame = frame;
    CreateMultiPveBattle();
}

void DungePlayer::Server_MultiPve_RespRewardList(const MSG_RESP_MPVE_REWARD_LIST* message) {
    if (m_multiPve.hasResult) return;
    m_multiPve.hasResult = m_multiPve.roundEnd = true;
    s_told.rewards.clear();
    for (const MultiPveReward& reward : message->rewards()) s_told.rewards.push_back(reward);
    MultiPveReportFrame::m_pThis->SetWon(true);
}

void DungePlayer::RequestMultiPveStart() {
    constexpr u8 SceneBattle = 1;
    MSG_RESP_BATTLE_OPERATION key{};  // each round brings its own seed
    key.bridge = SceneBattle;
    SceneBattleInterface::Instance()->SetBattleMode(&key);
    MultiPve_RequestBattleStart();
}

// ---- a round begins

void DungePlayer::CreateMultiPveBattle() {
    enum { Placed = 1, Dead = 2 };
    // Leaves before isBuilt is touched, so the round stays waiting and the next frame tries again.
    if (GameLogic::m_pThis->GetState() == State_Loading) return;
    if (std::exchange(s_told.isBuilt, true)) return;
    const bool isFirst = std::exchange(s_told.isFirst, false);
    if (!_beginMultiPveRound(isFirst)) return;
    // A left-over operation for frame 300 of the last round would otherwise happen at frame 300 of
    // this one. Those for frame 0 stay, as they put heroes in place when the round starts.
    std::erase_if(s_told.places, [](const BattleOperationPlace& place) { return place.frame != 0; });
    _placeMultiPveDungeon();
    if (isFirst) _enterMultiPve();
    std::map<i64, std::vector<Hero*>> teams;  // a map, so that both games have the same order
    for (const RoomPlayerHero& record : s_told.fighters)
        if (Hero* hero = record.baseId ? _enlist(record) : nullptr) teams[record.user].push_back(hero);
    // These heroes exist just for PushProtector, which gets each player's whole team, placed or
    // not. They are destroyed right after; the ones that fight are made in _placeMultiPveHero.
    for (auto& [user, heroes] : teams) {
        SceneBattleInterface::Instance()->PushProtector(Camp_Attacker, user, heroes);
        dismiss(heroes);
    }
    isFirst ? GameAIManager::Instance()->setCurrHome(this) : GameAIManager::Instance()->startBattle();
    if (BattleFrame* frame = BattleFrame::m_pThis.Shown())
        for (const auto& [hero, state] : s_told.heroStates) {
            if (state == Placed) frame->DealPlaceInfoWithHeroState(hero);
            if (state == Dead) frame->HeroDead(hero);
        }
    if (BattleScene* scene = SceneManager::GetInstance()->GetBattleScene()) scene->ShowDefenseView(2, false);
    m_multiPve.roundEnd = m_multiPve.localEnd = false;
}

// Returns false when there is no battle scene, and the caller then places nothing. A first round
// loads the map; a later one keeps the scene, ends the old battle and resets scene and buildings.
// In both cases seed and region are set before the dungeon is placed.
bool DungePlayer::_beginMultiPveRound(bool isFirst) {
    constexpr int Field = 5;  // whatever map is shown
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    SceneManager* scenes = SceneManager::GetInstance();
    _initHero();
    dismiss(s_told.defendersPets);
    BattleFrame::m_pThis->SetLevelInfo(s_told.round);
    if (isFirst) {
        m_map = s_told.map;
        scenes->InitBattleScene(m_map);
    } else if (BattleScene* scene = scenes->GetBattleScene()) {
        GameAIManager::Instance()->endBattle();
        battle->EndBattle();
        scene->ResetAll();
        scene->GetMapLayer()->ShowMapNode();
        _initBuilding();
    }
    battle->SetRandomSeed(s_told.seed);
    battle->record.R_SetRandomSeed(s_told.seed);
    battle->InitRegionInfo(Field);
    return scenes->GetBattleScene();
}

// The server's bonuses make a dungeon harder with the same monsters. Buildings get theirs as attributes of heroes,
// which leave them as they are: both games and the server have to agree on that.
static void strengthen(u16 object, int bonusA, int bonusB) {
    // Health and its maximum get the same bonus, so a full bar stays full. Percentages are passed
    // on in hundredths: a bonusA of 15 gives 1500 for both, a bonusB of 10 gives 1000 for attack.
    for (const auto& [attribute, percent] :
         {std::pair(Set_HP, bonusA), std::pair(Set_MaxHP, bonusA), std::pair(Set_Attack, bonusB)}) {
        Kq_Scene_Addtional addition{};
        addition.object = object;
        addition.attribute = attribute;
        addition.isPercentage = 1;
        addition.value = percent * 100;
        SceneBattleProcessor::Instance()->SetSceneAddtional(&addition);
    }
}

// PlaceBuilding gets one level more than the message names, while the entry for the battle keeps
// the message's number: 4 is placed as level 5 but pushed as 4. The bonuses are registered before
// the building is pushed.
static void defend(DungePlayer* side, u8 baseId, u8 id, u8 level, u8 x, u8 y) {
    strengthen(id, s_told.buildingBonusA, s_told.buildingBonusB);
    const EctypeBuilding entry{.stock = 0, .id = id, .x = x, .y = y, .level = level, .baseId = baseId};
    if (Building* building = PlaceBuilding(side, baseId, id, level + 1, x, y, 0))
        SceneBattleProcessor::Instance()->PushDefenderBuilding(&entry, building);
}

static void givePet(Hero& hero, const PveTeamHero& entry) {
    Hero* pet = MakePet(hero, entry.pet, entry.petLevel);
    if (!pet) return;
    pet->SetSkillExp(entry.petSkillExp);
    pet->SetPetAttrAdd(std::array<u32, 4>{}.data());  // the dungeon's, not this player's
    hero.SetPetInfo(pet);
    s_told.defendersPets.push_back(pet);
}

// Works through the stored messages batch by batch: towers and their levels, then bases, then
// defenders, because a defender is bound to a building that GetBuilding must already find. The
// towers drive the loop; each pass removes one batch of them, so it ends.
void DungePlayer::_placeMultiPveDungeon() {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    while (!s_told.towers.empty()) {
        MSG_RESP_ECTYPE_BUILDING_PLUS plus{};
        for (const PveTeamTower& tower : takeFirst(s_told.towers)) {
            defend(this, tower.baseId, tower.id, tower.level, tower.x, tower.y);
            const std::array<u8, 3> levels = tower.byType;
            // Towers with three zero levels need no entry, and plus is filled with at most 50. A
            // tower beyond that is still placed, just without these levels.
            if (levels == std::array<u8, 3>{} || plus.count == 50) continue;
            const MSG_RESP_ECTYPE_BUILDING_PLUS::Levels entry{.building = tower.id, .byType = levels, .filler = 0};
            // The entries follow a header of 6 bytes, one behind the other: the third starts at 6
            // + 2 * sizeof entry.
            std::memcpy(plus.bytes + 6 + sizeof entry * plus.count++, &entry, sizeof entry);
        }
        Server_RespDungenBuildingPlus(&plus);
        for (const PveTeamHeroBase& base : takeFirst(s_told.bases))
            defend(this, base.baseId, base.id, base.level, base.x, base.y);
        battles->ReSetTeamId(-1);
        for (const PveTeamHero& entry : takeFirst(s_told.defenders)) {
            if (GetHeroById(entry.id)) continue;
            Hero* hero = PlaceHero(this, entry.baseId, entry.id, entry.level, entry.site, entry.skillLevel);
            if (!hero) continue;
            hero->SetTalentID(entry.talent);
            hero->SetPosyInfo(entry.runeCount, std::array(entry.runes).data());
            hero->SetSoulArmsInEctype(entry.arms);
            givePet(*hero, entry);
            Building* site = GetBuilding(entry.site);
            // Without its building the hero stays placed but is neither strengthened nor pushed
            // into the battle.
            if (!site) continue;
            strengthen(entry.id, s_told.heroBonusA, s_told.heroBonusB);
            _bindHeroBase(site, hero);
            battles->PushDefenderHero(hero, entry.site);
        }
    }
}

// ---- the first round: the curtain rises

void DungePlayer::_enterMultiPve() {
    // Own heroes are made here and kept in ownHeroes until ResetMultiBattleData, as the screen is
    // given them. Of the partner's heroes just the ids are kept, to count how many are still to
    // come.
    for (const RoomPlayerHero& record : s_told.fighters) {
        if (!StaticDB::GetHeroInfo(record.baseId)) continue;
        if (record.user != ::GetUserId())
            s_told.waitingFriends.push_back(record.id);
        else if (Hero* hero = _enlist(record))
            s_told.ownHeroes.push_back(hero);
    }
    GameStateMgr::m_pThis->PushGameState(State_MultiPve);
    InterludeFrame::m_pThis->PlayEnd(0.3f);
    BattleFrame* frame = BattleFrame::m_pThis;
    frame->ReflashMultiPveFriendHeroNum(int(s_told.waitingFriends.size()));
    frame->InitBattleHero(s_told.ownHeroes);
}

// ---- what the players send in

void DungePlayer::CreateHeroWithFps(int frame) {
    if (!SceneManager::GetInstance()->GetBattleScene()) return;
    std::vector<BattleOperationPlace> due;
    // Due operations leave the list before any is carried out, so each happens once and in the
    // order of arrival. The frame must match exactly: one for frame 120 still waits at 119 and is
    // taken at 120.
    std::erase_if(s_told.places, [&](const BattleOperationPlace& place) {
        if (place.frame == frame) due.push_back(place);
        return place.frame == frame;
    });
    for (const BattleOperationPlace& place : due)
        place.kind == BattleOperationPlace::Spell ? BattleFrame::m_pThis->CreateMagic(place)
                                                  : _placeMultiPveHero(place);
}

void DungePlayer::_placeMultiPveHero(const BattleOperationPlace& place) {
    BattleFrame* frame = BattleFrame::m_pThis;
    ActionPlayer* playback = ActionPlayer::GetInstance();
    frame->DealPlaceInfo(place);
    if (const auto waiting = std::ranges::find(s_told.waitingFriends, place.object);
        waiting != s_told.waitingFriends.end()) {
        s_told.waitingFriends.erase(waiting);
        frame->ReflashMultiPveFriendHeroNum(int(s_told.waitingFriends.size()));
    }
    const RoomPlayerHero* record = Server_MultiBattle_GetBattleHero(place.object);
    INode* node = record ? playback->GetHeroNodeByHeroBaseId(record->baseId, true) : nullptr;
    Hero* hero = node ? _enlist(*record) : nullptr;
    if (!hero) return;
    BattleScreen::Place(node, hero, place.x, place.y, hero->info->Move_Type, hero->info->Move_Speed);
    if (Hero* pet = hero->pet)
        BattleScreen::Place(playback->GetHeroNodeByHeroBaseId(pet->baseId, true), pet, place.x, place.y,
                            pet->info->Move_Type, pet->info->Move_Speed);
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    battles->ReSetTeamId(place.user);
    CBaseSoldier* fighter = battles->TeamDungeonAddAttackerHero(node, hero);
    // At frame 0 the hp of the message replaces that of the newly made hero, in the battle and on
    // the screen. Heroes sent in later keep the health they were made with.
    if (!fighter || SceneBattleProcessor::Instance()->GetCurrFPS()) return;
    fighter->SetCurrHP(place.hp);
    playback->SetCurHp(node, place.hp);
}

// ---- questions of other classes

const RoomPlayerHero* DungePlayer::Server_MultiBattle_GetBattleHero(int id) const {
    // Records with baseId 0 are empty and do not match. The pointer leads into s_told.fighters, so
    // it is valid only until more heroes are added or the battle is reset.
    const auto found =
        std::ranges::find_if(s_told.fighters, [=](const RoomPlayerHero& hero) { return hero.baseId && hero.id == id; });
    return found == s_told.fighters.end() ? nullptr : &*found;
}

// The order follows the low halves of the user ids, so it is the same in both games.
std::vector<int> DungePlayer::GetMultiPlayerMagicIds() const {
    std::vector<int> all;
    for (const auto& [user, magic] : s_told.magics) all.push_back(magic);
    return all;
}

int DungePlayer::GetMultiPlayerMagicId(i64 user) const {
    const auto found = s_told.magics.find(u32(user));
    return found == s_told.magics.end() ? 0 : found->second;
}

int DungePlayer::GetMultiPveCurRound() const { return s_told.round; }
int DungePlayer::GetMultiBattleCurServerFps() const { return s_told.serverFrame; }
std::span<const MultiPveReward> DungePlayer::GetMultiPveRewards() const { return s_told.rewards; }

// ---- the end

void DungePlayer::ClearMultiPveResultData() { s_told.rewards.clear(); }

// Clears all three together, since a batch left over in one would shift its pairing with the
// others. Fighters and pending operations stay.
void DungePlayer::ResetMultiPveRoundData() {
    s_told.towers.clear();
    s_told.bases.clear();
    s_told.defenders.clear();
}

void DungePlayer::ResetMultiBattleData() {
    if (BattleFrame* frame = BattleFrame::m_pThis.existing()) frame->ResetCanvasHeroHp();
    // Heroes and pets are destroyed before s_told is overwritten, which would drop the pointers
    // needed for it.
    dismiss(s_told.ownHeroes);
    dismiss(s_told.defendersPets);
    s_told = {};
    m_multiPve = {};
}
