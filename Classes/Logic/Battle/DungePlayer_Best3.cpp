// Best of Three: two teams of heroes meet in each round. The server tells all rounds before the first.
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TorchScene.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"

constexpr int Map_Best3 = 15;
// Added to a defender's cell to find its place in the table: cell 3 means place 3 for an attacker
// and place 13 for a defender, so both sides can number their cells alike.
constexpr u8 DefendersPlaces = 10;

namespace {

// What one side brings to the match, indexed by round. Pets, soul arms and skins name their hero
// by id, and makeTeam joins them.
struct Side {
    Best3Teams teams;
    std::array<Best3Pets, 3> pets;
    std::array<Best3SoulArms, 3> arms;
    std::array<Best3Skins, 3> skins;
};

}  // namespace

// Kept for the whole match: a later round's message is used only for its number, and that round's
// heroes are made from this data.
static std::array<Side, 2> s_sides{};  // 0 defends, 1 attacks

// The first `count` entries of a list, but never more than the list holds.
template <class T>
static std::span<const T> used(const std::array<T, 6>& entries, u8 count) {
    return std::span(entries).first(std::min<size_t>(count, entries.size()));
}

static Hero* makePet(const Best3Pet& entry, const Best3Skin* skin) {
    // A base id of 0 stands for no pet and gives null, as does a failed creation.
    auto* pet = entry.baseId ? GameObjectManager::m_pThis->Create<Hero>(entry.baseId) : nullptr;
    if (!pet) return nullptr;
    pet->isPet = true;
    pet->id = entry.baseId;
    pet->SetTalentID(entry.talent);
    pet->level = entry.level;
    pet->SetSkillExp(entry.skillExp);
    const SUPER_PET_ATTR_INFO attributes = entry.attributes;
    pet->SetSuperPetAttr(entry.grade, &attributes);
    // The array is a temporary that ends with this statement, so the pointer must not be used
    // after the call.
    if (skin) pet->SetPetAttrAdd(std::array(skin->petAdd).data());
    return pet;
}

// Sets what belongs to the hero alone. Position, skin, pet and soul arms follow in makeTeam.
static Hero* makeHero(const Best3Hero& entry) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(entry.baseId);
    if (!hero) return nullptr;
    hero->id = entry.id;
    hero->SetExp(entry.exp);
    hero->SetSkillExp(entry.skillExp);
    hero->SetTalentID(entry.talent);
    hero->SetPosyInfo(entry.inscriptionLevel, std::array(entry.runes).data());
    hero->SetFateLvl(entry.fateLevel);
    hero->SetProtectorLv(entry.protectorLevel);
    hero->SetCampStarLv(entry.campStarLevel);
    hero->SetTopLevel(entry.topLevel);
    return hero;
}

// Makes the team's heroes with everything they carry. Pets are listed apart from fighting heroes.
static std::vector<Hero*> makeTeam(const Side& side, size_t round, u8 firstPlace, std::vector<Hero*>& pets) {
    std::vector<Hero*> team;
    for (const Best3Hero& entry : used(side.teams[round].heroes, side.teams[round].count)) {
        const T_Positon* cell = StaticDB::GetBest3BattlePos(u8(entry.cell + firstPlace));
        // Without a place no hero is made, so skipping the entry leaves nothing behind to destroy.
        Hero* hero = cell ? makeHero(entry) : nullptr;
        if (!hero) continue;
        // The conversion uses the current region, so InitRegionInfo must have run for this map;
        // _clearRound sees to that before a team is made.
        const Kq_Point_ at =
            SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(cell->x, cell->y, true);
        hero->SetPos(u16(at.x), u16(at.y));
        team.push_back(hero);

        // Remembers the hero's skin because it also adds to his pet, so skins have to be searched
        // before pets. It stays null for a hero without one.
        const Best3Skin* worn = nullptr;
        for (const Best3Skin& skin : used(side.skins[round].skins, side.skins[round].count))
            if (skin.hero == entry.id) hero->SetHeroSkinAttrAdd(HeroBonus((worn = &skin)->add).data());
        for (const Best3Pet& pet : used(side.pets[round].pets, side.pets[round].count))
            if (Hero* made = pet.hero == entry.id ? makePet(pet, worn) : nullptr) {
                // The caller's list is what later gets the pet destroyed; the hero is merely told
                // of it.
                pets.push_back(made);
                hero->SetPetInfo(made);
            }
        for (const EctypeSoulArms& arms : used(side.arms[round].arms, side.arms[round].count))
            if (arms.hero == entry.id && arms.id) hero->SetSoulArmsInEctype(arms);
    }
    return team;
}

void DungePlayer::_clearRound(int map) {
    // Heroes stay in these lists after entering, so this is also where those of the previous round
    // are destroyed.
    for (auto* heroes : {&m_attackHeroes, &m_defendHeroes, &m_bossHeroes, &m_attendants}) _cleanHeroList(*heroes);
    SceneBattleProcessor::Instance()->InitRegionInfo(map);
}

void DungePlayer::_changeRound(int map, size_t round) {
    // The old battle ends while its heroes still exist; _clearRound destroys them as the last
    // step.
    SceneBattleProcessor::Instance()->EndBattle();
    TorchScene* scene = SceneManager::GetInstance()->GetTorchScene(map);
    scene->ResetAll();
    scene->ShowMapNode(int(round));
    _clearRound(map);
}

void DungePlayer::_setUpBest3Round(size_t round) {
    // Both lists are overwritten and the pets of both teams are appended to m_attendants, so
    // _clearRound must come first, or the old heroes would be lost without being destroyed and old
    // pets would remain.
    m_defendHeroes = makeTeam(s_sides[Camp_Defender], round, DefendersPlaces, m_attendants);
    m_attackHeroes = makeTeam(s_sides[Camp_Attacker], round, 0, m_attendants);
}

// ---- messages before the first round

void DungePlayer::Server_RespBest3BattleOpponentEx(const MSG_RESP_BEST3_BATTLE_OPPONENT_EX* message) {
    ResetAll();
    SceneBattleProcessor::Instance()->EndBattle();
    // Clears both sides, so this message has to be the first of the match; coming later, it would
    // wipe what the others stored. It also keeps an earlier match's skins or soul arms out of this
    // one.
    s_sides = {};
    s_sides[Camp_Defender].arms = message->arms;
}

void DungePlayer::Server_RespBest3BattleOpponentHeroAddAttr(const MSG_RESP_BEST3_BATTLE_OPPONENT_HEROADDATTR* message) {
    s_sides[Camp_Defender].skins = message->skins;
}

void DungePlayer::Server_RespBest3BattleOpponent(const MSG_RESP_BEST3_BATTLE_OPPONENT* message) {
    s_sides[Camp_Defender].teams = message->teams;
    s_sides[Camp_Defender].pets = message->pets;
}

void DungePlayer::Server_RespBest3BattleEx(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP_EX* message) {
    // Only stored, like the other parts; heroes are made when Server_RespBest3Battle arrives.
    s_sides[Camp_Attacker].arms = message->arms;
}

void DungePlayer::Server_RespBest3BattleHeroAddAttr(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP_HEROADDATTR* message) {
    s_sides[Camp_Attacker].skins = message->skins;
}

void DungePlayer::Server_RespBest3Battle(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP* message) {
    s_sides[Camp_Attacker].teams = message->teams;
    s_sides[Camp_Attacker].pets = message->pets;
    SetUserId(message->opponent);
    // The message brings only the opponent's id, so name and head come from the list of known
    // opponents. If the id isn't there, both stay as they are.
    for (const Best3Opponent& known : my<Player_Best3>()->GetBest3Info().opponents)
        if (known.user == message->opponent) {
            SetName(TextOf(known.name).c_str());
            SetHeadInfo(known.head);
        }
    // Must precede _setUpBest3Round, which needs the region to work out where heroes stand.
    _clearRound(Map_Best3);
    _setUpBest3Round(0);
    GameLogic::m_pThis->SetGameState(State_BestOfThree);
    SceneManager::GetInstance()->GetTorchScene(Map_Best3)->ShowMapNode(0);
}

// ---- the rounds

void DungePlayer::Server_RespBest3BattleRound(const MSG_RESP_BEST3_BATTLE_ROUND* message) {
    if (message->isSeason == 1) return Server_RespSeasonBattleRound(message);
    // The server counts rounds from 1, so next = 2 gives index 1. A next of 0 wraps round to a
    // huge number, which the range check below turns away.
    const size_t round = size_t(message->next) - 1;
    if (GameLogic::m_pThis->GetState() != State_BestOfThree || round >= s_sides[0].teams.size()) return;
    _changeRound(Map_Best3, round);
    _setUpBest3Round(round);
}

// The owner of a side's heroes.
static i64 ownerOf(E_Game_Camp_State camp) {
    // In a report the local player needn't be the attacker, so both owners are taken from the
    // report.
    if (GameLogic::m_pThis->GetState() == State_PvpReport) return Best3BattleFrame::m_pThis->GetReport(camp).user;
    return camp == Camp_Attacker ? ::GetUserId() : GetDungePlayer()->GetUserId();
}

void DungePlayer::DoBest3HeroEnter(int side) {
    // Other values are dropped before the cast, so the code below can treat whatever isn't the
    // attacker as the defender.
    if (side != Camp_Defender && side != Camp_Attacker) return;
    const auto camp = E_Game_Camp_State(side);
    const bool attacks = camp == Camp_Attacker, isBest3 = GameLogic::m_pThis->GetState() == State_BestOfThree;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    SceneBattleBridge* bridge = SceneBattleBridge::Instance();
    // The team id is set to the side's owner before its heroes are pushed.
    battles->ReSetTeamId(ownerOf(camp));
    const std::vector<Hero*>& heroes = attacks ? m_attackHeroes : m_defendHeroes;
    for (Hero* hero : heroes) {
        if (isBest3)
            attacks ? bridge->PushBest3AttackHero(hero) : bridge->PushBest3DefendHero(hero);
        else
            attacks ? bridge->PushPvpAttackHero(hero) : bridge->PushPvpDefendHero(hero);
    }
    // Takes the side's whole list at once, after each hero has been pushed.
    battles->PushProtector(camp, ownerOf(camp), heroes);
}
