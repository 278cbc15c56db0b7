#pragma once
#include <span>

#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "engine/Geometry.h"

class CBaseSoldier;
enum E_Game_Camp_State : int;
struct MSG_BATTLE_HERO_INFO;
template <class Entry>
class RecordList;
struct GuildBossHero;
union MSG_RESP_BEST3_BATTLE_OPPONENT;
union MSG_RESP_BEST3_BATTLE_OPPONENT_EX;
union MSG_RESP_BEST3_BATTLE_OPPONENT_HEROADDATTR;
union MSG_RESP_BEST3_BATTLE_ROUND;
union MSG_RESP_BEST3_BATTLE_WITH_LINEUP;
union MSG_RESP_BEST3_BATTLE_WITH_LINEUP_EX;
union MSG_RESP_BEST3_BATTLE_WITH_LINEUP_HEROADDATTR;
union MSG_RESP_CAMP_BOSS_BATTLE;
union MSG_RESP_CAMP_DUNGEON_BUILDING;
union MSG_RESP_CAMP_DUNGEON_HERO;
union MSG_RESP_CAMP_DUNGEON_INFO;
union MSG_RESP_CAMP_DUNGEON_PET;
union MSG_RESP_ECTYPEBUILDING;
union MSG_RESP_ECTYPEHERO;
union MSG_RESP_ECTYPEINFO;
union MSG_RESP_ECTYPEPET;
union MSG_RESP_ECTYPESOLDIER;
union MSG_RESP_ECTYPESOULARMS;
union MSG_RESP_ECTYPE_BUILDING_PLUS;
union MSG_RESP_EMERGENCY_BOSS_BATTLE;
union MSG_RESP_FLAME_HERO_INFO;
union MSG_RESP_FLAME_PLUNDER_BATTLE;
union MSG_RESP_GUILD_BOSS_BATTLE;
union MSG_RESP_GVG_BATTLE_REPORT_INFO;
union MSG_RESP_IR_BATTLE_RESULT;
union MSG_RESP_MONOPOLY_BATTLE_BEGIN;
union MSG_RESP_MPVE_HERO;
union MSG_RESP_MPVE_HEROADDATTR;
union MSG_RESP_MPVE_HERO_STATE;
union MSG_RESP_MPVE_INFO;
union MSG_RESP_MPVE_PET;
union MSG_RESP_MPVE_PLACE_OBJECT;
union MSG_RESP_MPVE_PLAYER_MAGIC;
union MSG_RESP_MPVE_REWARD_LIST;
union MSG_RESP_MPVE_SOULARMS;
union MSG_RESP_NGB_ATTACK_BUILDING;
union MSG_RESP_NGB_BATTLE_INFO;
union MSG_RESP_PTERRITORY_ATTACK;
union MSG_RESP_PTERRITORY_ATTACK_PRE;
union MSG_RESP_PTERRITORY_BATTLE_REPALY;
union MSG_RESP_PVP_BATTLE_REPORT;
union MSG_RESP_RED_CHALLENGE_BATTLE;
union MSG_RESP_ROOM_DUNGEON_BUILDING;
union MSG_RESP_ROOM_DUNGEON_HERO;
union MSG_RESP_ROOM_DUNGEON_HEROADDATTR_INFO;
union MSG_RESP_ROOM_DUNGEON_INFO;
union MSG_RESP_ROOM_DUNGEON_PET_INFO;
union MSG_RESP_ROOM_DUNGEON_SOULARMS_INFO;
union MSG_RESP_SAND_TABLE_BATTLE;
union MSG_RESP_SAND_TABLE_BOSS;
union MSG_RESP_SAND_TABLE_BOSS_EX;
union MSG_RESP_SAND_TABLE_BOSS_FRD;
union MSG_RESP_SAND_TABLE_BOSS_NEW;
union MSG_RESP_SAND_TABLE_PVP;
union MSG_RESP_SAND_TABLE_PVP_EX;
union MSG_RESP_SEASON_BATTLE_INFO;
struct BattleOperationPlace;
struct MultiPveReward;
struct PveTeamHero;
struct PveTeamHeroBase;
struct PveTeamTower;
struct RoomPlayerHero;
struct RoomPlayerPet;
template <class Entry, int Room>
union MultiPveList;

// The opposing side in dungeons, boss battles and battles with other players. The server's messages fill it; the last
// message starts the battle.
class DungePlayer : public PlayerBase {
  public:
    DungePlayer() : PlayerBase(Player_Dungeon) {}
    static DungePlayer* Instance();
    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType kind) override;
    void SetHeadInfo(HeadInfo head);
    const HeadInfo& GetHeadInfo() const { return m_head; }

    // ---- the campaign
    void Server_RespDungenBuilding(MSG_RESP_ECTYPEBUILDING* message);
    void Server_RespDungenSoldier(MSG_RESP_ECTYPESOLDIER* message);
    void Server_RespDungenHero(MSG_RESP_ECTYPEHERO* message);
    void Server_RespDungenPet(MSG_RESP_ECTYPEPET* message);
    void Server_RespEctypeSoulArms(MSG_RESP_ECTYPESOULARMS* message);
    void Server_RespDungenBuildingPlus(MSG_RESP_ECTYPE_BUILDING_PLUS* message);
    void Server_RespDungenInfo(MSG_RESP_ECTYPEINFO* message);
    bool IsChallengeDungen() const;  // true: the dungeon is offered beside the campaign

    // ---- the Stairs, the tower of a camp
    void Server_RespCampDungeonBuilding(MSG_RESP_CAMP_DUNGEON_BUILDING* message);
    void Server_RespCampDungeonHero(MSG_RESP_CAMP_DUNGEON_HERO* message);
    void Server_RespCampDungeonPet(MSG_RESP_CAMP_DUNGEON_PET* message);
    void Server_RespCampDungeonInfo(MSG_RESP_CAMP_DUNGEON_INFO* message);

    // ---- Team Dungeon: several players attack, each from a place of their own
    void SetMap(int map) { m_map = map; }  // the map of the next dungeon
    void Server_RespTeamDungeonBuilding(const MSG_RESP_ROOM_DUNGEON_BUILDING* message);
    void Server_RespTeamDungeonHero(const MSG_RESP_ROOM_DUNGEON_HERO* message);
    void Server_RespTeamDungeonPlayerPet(const MSG_RESP_ROOM_DUNGEON_PET_INFO* message);
    void Server_RespTeamDungeonSoulArms(const MSG_RESP_ROOM_DUNGEON_SOULARMS_INFO* message);
    void Server_RespTeamDungeonHeroAddAttr(const MSG_RESP_ROOM_DUNGEON_HEROADDATTR_INFO* message);
    void Server_RespTeamDungeonInfo(const MSG_RESP_ROOM_DUNGEON_INFO* message);

    // ---- bosses, by their ids; id 0 on the Sand Table
    void SetBossHP(u16 hero, int hp) { m_bossHP[hero] = hp; }
    int GetBossHP(u16 hero) { return m_bossHP[hero]; }
    const std::map<u16, int>& GetBossHPs() const { return m_bossHP; }
    void SetBossMaxHP(int hp) { m_bossMaxHP = hp; }
    int GetBossMaxHP() const { return m_bossMaxHP; }
    void SetBossAttackHP(int damage) { m_bossDamage = damage; }
    int GetBossAttackHP() const { return m_bossDamage; }
    void Server_RespEnterConsortiaBoss(MSG_RESP_GUILD_BOSS_BATTLE* message);
    void Server_RespCampBossBattle(const MSG_RESP_CAMP_BOSS_BATTLE* message);
    void Server_RespRedChallengeBattle(const MSG_RESP_RED_CHALLENGE_BATTLE* message);
    void Server_RespWorldBossLegionStart(u8 leader);
    void Server_RespWorldBossUndeadStart();
    void Server_RespEmergencyBossBattle(const MSG_RESP_EMERGENCY_BOSS_BATTLE* message);

    // ---- battles that the city's screens start without the server; `boss` is the hero's base id
    void CreateACBossFakeBattle(u16 boss);
    void CreateBattle_ThemeHoly(int boss);
    void ChangeBoss_ThemeHoly(int boss);
    void CreateBattle_ThemeEnemy();

    // ---- Best of Three: the line-ups of all rounds come first, in this order; sides: 0 defends, 1 attacks
    void Server_RespBest3BattleOpponentEx(const MSG_RESP_BEST3_BATTLE_OPPONENT_EX* message);
    void Server_RespBest3BattleOpponentHeroAddAttr(const MSG_RESP_BEST3_BATTLE_OPPONENT_HEROADDATTR* message);
    void Server_RespBest3BattleOpponent(const MSG_RESP_BEST3_BATTLE_OPPONENT* message);
    void Server_RespBest3BattleEx(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP_EX* message);
    void Server_RespBest3BattleHeroAddAttr(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP_HEROADDATTR* message);
    void Server_RespBest3Battle(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP* message);
    void Server_RespBest3BattleRound(const MSG_RESP_BEST3_BATTLE_ROUND* message);
    void DoBest3HeroEnter(int side);
    const std::vector<Hero*>& GetAttackHeroes() const { return m_attackHeroes; }

    // ---- seasons: the tournament's rounds, replays of them, and the alliances' battle for a building
    void Server_RespSeasonBattle(const MSG_RESP_SEASON_BATTLE_INFO* message);
    void Server_RespSeasonBattleRound(const MSG_RESP_BEST3_BATTLE_ROUND* message);
    const MSG_RESP_SEASON_BATTLE_INFO& GetPvpSeasonInfo(size_t round) const;  // the attackers; rounds count from 0
    void Server_RespPvpBattleReport(const MSG_RESP_PVP_BATTLE_REPORT* message);
    void SetBattleTeam(const MSG_RESP_NGB_BATTLE_INFO* message);  // must come before the attack
    void Server_RespNGBBattle(const MSG_RESP_NGB_ATTACK_BUILDING* message);
    void Server_RespNGBBattleRound(const MSG_RESP_NGB_ATTACK_BUILDING* message, size_t round);

    // ---- Holy Fire: its guards come first
    void Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message);
    void Server_RespFlamePlunderBattle(const MSG_RESP_FLAME_PLUNDER_BATTLE* message);

    // ---- duels of which the server tells both sides in parts
    void Server_RespAcMonopolyBattleBegin(MSG_RESP_MONOPOLY_BATTLE_BEGIN* message);
    void Server_RespIRBattle(const MSG_RESP_IR_BATTLE_RESULT* message);

    // ---- Territorial dispute: a look at a land's holder, the attack, and a replay
    void Server_RespPTerritoryAttackPre(const MSG_RESP_PTERRITORY_ATTACK_PRE* message);
    void Server_RespPTerritoryAttack(const MSG_RESP_PTERRITORY_ATTACK* message);
    void Server_RespPTerritoryAttackReplay(MSG_RESP_PTERRITORY_BATTLE_REPALY* message);
    // ---- Sand Table: monsters, the holder of a field, and bosses. The last message of each battle starts it.
    void Server_RespSandTableBattle(const MSG_RESP_SAND_TABLE_BATTLE* message);
    void Server_RespSandTablePvp(const MSG_RESP_SAND_TABLE_PVP* message);
    void Server_RespSandTablePvpEX(const MSG_RESP_SAND_TABLE_PVP_EX* message);
    void Server_RespSandTableBoss(const MSG_RESP_SAND_TABLE_BOSS* message);
    void Server_RespSandTableBossFrd(const MSG_RESP_SAND_TABLE_BOSS_FRD* message);
    void Server_RespSandTableBossEX(const MSG_RESP_SAND_TABLE_BOSS_EX* message);
    void Server_RespSandTableBossNew(const MSG_RESP_SAND_TABLE_BOSS_NEW* message);
    void DoSandTableHeroEnter(int side);  // 0 defends, 1 attacks; also used by the board game
    void DoSandTableBossEnter(int group);
    const std::vector<Hero*>& GetDefendHeroes() const { return m_defendHeroes; }

    // ---- replay of a battle in the War of Alliances: each side comes in a message of its own
    void Server_RespGVGBattleReposrtInfo(const MSG_RESP_GVG_BATTLE_REPORT_INFO* message);
    void DoGVGBattleHeroEnter(int side);  // 0 defends, 1 attacks

    // ---- Battle for two: two players take a dungeon round by round. What they send in goes through the server, which
    // says at which frame it happens, and how far both games may run.
    void Server_MultiBattle_RespBattleInfo(const MSG_RESP_MPVE_INFO* message);
    void Server_MultiBattle_RespBattleInfoEnd();
    void Server_MultiBattle_RespDungeonTowers(const MultiPveList<PveTeamTower, 125>* message);
    void Server_MultiBattle_RespDungeonBases(const MultiPveList<PveTeamHeroBase, 200>* message);
    void Server_MultiBattle_RespDungeonHeros(const MultiPveList<PveTeamHero, 19>* message);
    void Server_MultiBattle_RespPlayerMagic(const MSG_RESP_MPVE_PLAYER_MAGIC* message);
    void Server_MultiBattle_RespBattleHero(const MSG_RESP_MPVE_HERO* message);
    void Server_MultiBattle_RespBattleSoularms(const MSG_RESP_MPVE_SOULARMS* message);
    void Server_MultiBattle_RespBattleHeroAddAttr(const MSG_RESP_MPVE_HEROADDATTR* message);
    void Server_MultiBattle_RespBattlePet(const MSG_RESP_MPVE_PET* message);
    void Server_MultiBattle_RespBattleHeroState(const MSG_RESP_MPVE_HERO_STATE* message);
    void Server_MultiBattle_RespBattlePlaceObject(const MSG_RESP_MPVE_PLACE_OBJECT* message);
    void Server_MultiPve_RespRewardList(const MSG_RESP_MPVE_REWARD_LIST* message);
    void SetMultiBattleCurServerFps(int frame);
    void RequestMultiPveStart();
    void CreateMultiPveBattle();        // begins the round that the server told, once
    void CreateHeroWithFps(int frame);  // sends in the heroes and spells of that frame
    void ResetMultiBattleData();
    void ResetMultiPveRoundData();
    void ClearMultiPveResultData();

    const RoomPlayerHero* Server_MultiBattle_GetBattleHero(int hero) const;  // null: the hero isn't in this battle
    std::vector<int> GetMultiPlayerMagicIds() const;
    int GetMultiPlayerMagicId(i64 user) const;  // the player's spell; 0: none
    int GetMultiPveCurRound() const;
    int GetMultiBattleCurServerFps() const;
    std::span<const MultiPveReward> GetMultiPveRewards() const;

    void SetMultiPveRoundEndTag(bool ended) { m_multiPve.roundEnd = ended; }
    bool GetMultiPveRoundEndTag() const { return m_multiPve.roundEnd; }
    void SetMultiPveServerEndTag(bool ended) { m_multiPve.serverEnd = ended; }
    bool GetMultiPveServerEndTag() const { return m_multiPve.serverEnd; }
    void SetMultiPveLocalLogicEndTag(bool ended) { m_multiPve.localEnd = ended; }
    bool GetMultiPveLocalLogicEndTag() const { return m_multiPve.localEnd; }
    void SetMultiPveReceiveResultMsgTag(bool received) { m_multiPve.hasResult = received; }
    bool GetMultiPveReceiveResultMsgTag() const { return m_multiPve.hasResult; }
    void SetMultiPveReportFrameShowedTag(bool shown) { m_multiPve.isReported = shown; }
    bool GetMultiPveReportFrameShowedTag() const { return m_multiPve.isReported; }

  protected:
    void _cleanHeroList(std::vector<Hero*>& heroes);  // destroys the heroes, too
    void _initDungenEctypeSoulArmsToHero();

    // Heroes of battles without a city, until they enter.
    std::vector<Hero*> m_attackHeroes, m_defendHeroes, m_bossHeroes, m_attendants;

  private:
    // push: called for each hero who fights, not for attendants
    void _bindHeroes(const std::function<void(Hero* hero, u16 site)>& push);
    void _addPet(u16 hero, u16 baseId, int level, int skillLevel);
    Hero* _enlist(const RoomPlayerHero& record);  // null: the tables have no such hero
    void _enlist(const RoomPlayerPet& record);    // must come before the pet's hero
    bool _beginMultiPveRound(bool isFirst);       // false: the round has no map
    void _placeMultiPveDungeon();
    void _enterMultiPve();
    void _placeMultiPveHero(const BattleOperationPlace& place);
    // At a hidden post with the given number. Null: the hero can't stand there, or is unknown.
    CBaseSoldier* _placeBoss(Hero* hero, u16 x, u16 y, u16 post = 1);
    void _duelBoss(const GuildBossHero& boss, int map, E_Game_State state, i64 user);
    void _showBoss(Hero* boss, int map, engine::Point at, int facing);
    void _defendFlame();
    void _defendFlame(i64 level);  // monsters guard the fire
    void _showBuffs(const std::vector<i32>& skills);
    void _clearRound(int map);                 // removes all who wait to enter
    void _changeRound(int map, size_t round);  // begins the next round on the same map
    void _setUpBest3Round(size_t round);
    static void _repeatBattle(u32 seed, u8 spellAoeLine);  // gives a battle that the server has already fought its seed
    // On the place of the mode's line-up. Null: the hero has no place there, or is unknown.
    Hero* _placeDuelist(const MSG_BATTLE_HERO_INFO& record, E_Game_Camp_State camp,
                        E_Game_State mode = State_SeasonBattle);
    void _beginDispute(i64 opponent, u32 seed, u8 spellAoeLine);
    std::vector<Hero*> _disputeSide(const RecordList<MSG_BATTLE_HERO_INFO>& heroes, i64 owner, E_Game_Camp_State camp);
    void _placeSeasonRound(size_t round);
    void _placeNGBRound(const MSG_RESP_NGB_ATTACK_BUILDING& message, size_t round);

    struct {
        bool roundEnd = false, serverEnd = false;  // the server has ended the round, or the battle
        bool localEnd = false;                     // the visible battle is over
        bool hasResult = false, isReported = false;
    } m_multiPve;
    HeadInfo m_head{};
    int m_bossDamage = 0, m_bossMaxHP = 0;
    std::map<u16, int> m_bossHP;
    i64 m_friendTeam = 0;                      // the team that fights beside the player against the Sand Table's boss
    std::map<u16, EctypeSoulArms> m_soulArms;  // lent to heroes for this battle
    std::map<u16, HeroBonus> m_skins;          // what looks add to players' heroes, for this battle
    static constexpr int Battleground = 5;
    int m_map = Battleground;
};

inline DungePlayer* GetDungePlayer() { return DungePlayer::Instance(); }
