#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "localdata/LocalFile.h"
#include "localdata/LocalRecords.h"

// The kinds of saved local data; the server's store of line-ups uses the same numbers.
enum E_UserLocalDataType : i32 {
    ULD_HOME_LAYOUT,
    ULD_TEAM_DEFEND,
    ULD_BEST3,
    ULD_RACING,
    ULD_SAND_TABLE_TEAM,
    ULD_TEAM_DUNGEON,
    ULD_CLEAN_HERO,
    ULD_BOSS_HERO,
    ULD_WORLD_BOSS_HERO,
    ULD_WORLD_BOSS_ONE,
    ULD_LEAGUE_HERO,
    ULD_HERO_CHAMPIONSHIP,
    ULD_SOUL_ARMS_LOCK,
    ULD_HERO_PREFERENCE,
    ULD_UNCHARTED_TEAM,
    ULD_UNC_BOSS_HERO,
    ULD_MULTI_PVE_HERO,
    ULD_FRD_LOVE_DAILY,
    ULD_FESTIVAL,
    ULD_CAMP_DUNGEON_TEAM,
    ULD_AF_EVENT,
    ULD_CAMP_BOSS_HERO,
    ULD_HERO,
    ULD_SUPER_PET_LOCK,
    ULD_TD_HERO,
    ULD_GVG_POS,
    ULD_THORNS_POS,
    ULD_GVG_TEAM_NAME,
    ULD_CAMP_DUNGEON_PLUS_TEAM,
    ULD_HOLY_FIRE_FIRST_TEAM,
    ULD_UNEARTHLY,
    ULD_NEW_TD_HERO,
    ULD_NEW_TD_GUIDE,
    ULD_NGB,
    ULD_NGB_DEFENCE,
    ULD_EMS_BOSS_HERO,
    ULD_PTERR_TIME,
    ULD_RUNE,
    ULD_COUNT
};

struct UserRecords {
    LocalData_Racing racing;
    LocalData_HolyFire holyFire;
    HeroIdsInfo cleanHeroes, bossHeroes, worldBossHeroes, heroes, leagueHeroes, multiPveHeroes;
    HeroIdsInfo campBossHeroes, emsBossHeroes, towerHeroes, unearthlyHeroes;
    LocalData_Favorite favoriteRunes;
    LocalData_HeroChampionship heroChampionship;
    LocalData_Lock soulArmsLocks, superPetLocks;
    HeroPreferData heroPreferences;
    BossHeroTeams uncBossHeroes;
    LocalData_Users friendLove;
    GVGPosInfo guildWarPositions, thornsPositions;
    GVGTeamNameInfo guildWarTeamNames;
    LocalData_NewTowerDefense towerDefense;
    UserXmlStrData_TDGuide towerGuide;
};

// The choices that the signed-in account made on this device. A feature loads a kind, changes its record, marks the
// kind in bChanged (the setters do) and flushes it: to the kind's file and, for some kinds, to the server, whose copy
// replaces the file's when the kind is loaded.
class UserLocalData : public UserRecords {
  public:
    static inline Single<UserLocalData> s_pInstance;
    UserLocalData() { ClearData(); }

    void ClearData();  // call at each login
    bool LoadUserLocalData(E_UserLocalDataType kind);
    void FlushData(E_UserLocalDataType kind);
    // For layouts of the city and teams of the Stairs.
    void SetUserLocalData(E_UserLocalDataType kind, UserXmlStrData* entry);
    void SetUserLocalDataEx(E_UserLocalDataType kind, const UserXmlStrData* entry,
                            const std::vector<std::string>& texts);
    static void _checkHeroIds(std::vector<i32>* ids);  // removes heroes whom the player no longer has
    // For a kind that is one line-up; only heroes whom the player has.
    std::vector<i32>& GetHeroIds(E_UserLocalDataType kind);
    std::vector<i32> GetFreeHeroIds(E_UserLocalDataType kind);  // without those who help another hero for now
    void ForgetHero(i32 id);                                    // a later hero with the same id wasn't chosen

    // Building layouts: kinds 0, 1 and 9
    int GetLayoutNum(E_UserLocalDataType kind);
    BuildingLayout* GetLayout(E_UserLocalDataType kind, int n);
    bool UpdateLayout(E_UserLocalDataType kind, int n, const BuildingLayout& layout);
    void SetHomeLayoutIndex(int index) { _set(ULD_HOME_LAYOUT, index); }
    int GetHomeLayoutIndex() const { return m_numbers[ULD_HOME_LAYOUT]; }
    void SetTeamDefendIndex(int index) { _choose(ULD_TEAM_DEFEND, index); }
    int GetTeamDefendIndex() { return _loaded(ULD_TEAM_DEFEND); }
    void SetWorldBossOneIndex(int index) { _choose(ULD_WORLD_BOSS_ONE, index); }
    int GetWorldBossOneIndex() { return _loaded(ULD_WORLD_BOSS_ONE); }

    // Line-ups: kinds 2, 4, 5, 14, 33 and 34, three each
    int GetLineupNum(E_UserLocalDataType kind);
    LocalData_Lineup* GetLocalLineup(E_UserLocalDataType kind, int n);
    bool UpdateLocalLineup(E_UserLocalDataType kind, const std::vector<LocalData_Lineup>& lineups);
    void SetTeamDungeonIndex(int index) { _choose(ULD_TEAM_DUNGEON, index); }
    int GetTeamDungeonIndex() { return _loaded(ULD_TEAM_DUNGEON); }

    // Teams of the Stairs: kinds 19 and 28
    BossHeroTeams& GetGetCampDungeonTeamInfo() { return _pruned(m_teams[ULD_CAMP_DUNGEON_TEAM]); }
    BossHeroTeams& GetGetCampDungeonPlusTeamInfo() { return _pruned(m_teams[ULD_CAMP_DUNGEON_PLUS_TEAM]); }
    void SetCampDungeonTeamIndex(int index) { _chooseTeam(ULD_CAMP_DUNGEON_TEAM, index); }
    int GetCampDungeonTeamIndex() { return _loaded(ULD_CAMP_DUNGEON_TEAM); }
    void SetCampDungeonPlusTeamIndex(int index) { _chooseTeam(ULD_CAMP_DUNGEON_PLUS_TEAM, index); }
    int GetCampDungeonPlusTeamIndex() { return _loaded(ULD_CAMP_DUNGEON_PLUS_TEAM); }

    // Single numbers
    void SetFestivalVersion(int version) { _choose(ULD_FESTIVAL, version); }
    int GetFestivalVersion() const { return m_numbers[ULD_FESTIVAL]; }
    void SetAFEventRecord(int record) { _choose(ULD_AF_EVENT, record); }
    void SetPTerrTime(int time) { _choose(ULD_PTERR_TIME, time); }
    int GetPTerrTime() const { return m_numbers[ULD_PTERR_TIME]; }
    void SetMultiPveMagicId(int id) { _choose(ULD_MULTI_PVE_HERO, id); }
    int GetMultiPveMagicId() const { return m_numbers[ULD_MULTI_PVE_HERO]; }

    // Records
    LocalData_Racing& GetRacingHeroInfo();
    LocalData_HolyFire& GetHolyFrieInfo() { return holyFire; }
    BossHeroTeams& GetUNCBossHeroInfo() { return _pruned(uncBossHeroes); }
    LocalData_NewTowerDefense& GetTowerDefenseInfo() { return towerDefense; }
    UserXmlStrData_TDGuide& GetNewTDGuide();
    void UpdateHeroChampionship(const LocalData_HeroChampionship& record);
    void UpdateSoulArmsLock(const LocalData_Lock& record);
    void UpdateSuperPetLock(const LocalData_Lock& record);
    HeroPreferData& GetHeroPreferenceInfo() { return heroPreferences; }
    void AddHeroPreferenceInfo(HeroPreferInfo preference) { heroPreferences.list.push_back(std::move(preference)); }
    HeroPreferInfo* GetHeroPreferInfoByIndex(int i);
    void ServerStrToHeroPrefer(const std::string& text);
    void ShowHeroPreferences();  // passes the saved preferences on to the player's lists

    bool bChanged[ULD_COUNT] = {};

  private:
    // Loads the kind first, because the record is written with the parts that the choice doesn't change.
    void _choose(E_UserLocalDataType kind, int number);
    void _chooseTeam(E_UserLocalDataType kind, int index);
    void _set(E_UserLocalDataType kind, int number);
    void _setTeamIndex(E_UserLocalDataType kind, int index);
    int _loaded(E_UserLocalDataType kind);
    bool _read(E_UserLocalDataType kind);
    bool _loadList(E_UserLocalDataType kind);
    void _loadMultiPve();
    void _forget(E_UserLocalDataType kind, const std::set<i32>& gone);
    std::vector<std::string> _listTexts(E_UserLocalDataType kind);
    BossHeroTeams& _pruned(BossHeroTeams& teams);

    std::array<bool, ULD_COUNT> m_isLoaded{};
    std::set<i32> m_gone;  // heroes who are gone, but whom kinds that aren't loaded yet may still name
    std::array<i32, ULD_COUNT> m_numbers{};  // the index, version or id that belongs to a kind
    std::map<E_UserLocalDataType, std::vector<BuildingLayout>> m_layouts;
    std::map<E_UserLocalDataType, std::vector<LocalData_Lineup>> m_lineups;
    std::map<E_UserLocalDataType, BossHeroTeams> m_teams;
};
