/*
 * Keeps the client's picture of a war between alliances and turns the player's orders into
 * requests. The MyRequest methods send them; the Resp and Server_Resp methods take the answers,
 * store them and inform the screens that are shown. One line-up is spread over several arrays that
 * share its index: heroes and fort, pets, status, march time and path. The watched fight has its
 * own state, which starts afresh with each fort. Orders for line-ups, marches, rallies and videos
 * are sent only while the round is 1 to 3.
 */
#pragma once
#include "Classes/Logic/Forts/Stronghold.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "Classes/Net/PendingAnswer.h"

inline constexpr int TerritoryLineups = 3;  // a player sets up three line-ups; the server knows a fourth

// War for the Forts: alliances fight over a valley. Holds what the server has told of the battlefield, the player's
// line-ups, and the fights that the player watches.
class ConsortiaTerritoryMgr {
  public:
    static inline Single<ConsortiaTerritoryMgr> m_pThis;

    // The order matters: handlers drop messages while m_world is below World_OnMap, so World_None
    // and World_Loading must stay in front. WatchTerritoryBattle turns World_OnMap into
    // World_Away.
    enum E_World { World_None, World_Loading, World_OnMap, World_Away, World_Over };
    // _buildLineupStatus derives these from the server's data. Marching and MarchingOn both mean
    // that seconds of a march are left; a mode other than 0 makes it MarchingOn.
    enum STATUS_TY_LINEUP {
        Lineup_Idle,
        Lineup_Stationed,
        Lineup_Placed,
        Lineup_Marching,
        Lineup_MarchingOn,
        Lineup_Fighting,
        Lineup_Unknown
    };
    static constexpr int Rounds = 3;

    // ---- the war's time
    int GetPhase() const { return m_time.stage; }  // an E_TerritoryStage
    u32 GetTime() const { return u32(m_countdown); }
    float GetRoundTime() const { return m_roundTime; }
    const MSG_RESP_TERRITORY_TIME& GetTimeInfo() const { return m_time; }
    void MyRequestTerritoryTime();
    // An enrolling war asks again even while the countdown runs.
    bool IsNeedReqTerritory() const {
        return !m_time.isThere || m_countdown <= 0 || m_time.stage == Territory_Enrolling;
    }
    u32 GetConsortiaID() const;  // 0: the player has no alliance
    void Update(float seconds);  // once a second
    void Resume();               // after a silent connection

    // ---- coming and going
    void GotoTerritoryWorld();
    bool Load();  // runs one step; false: everything is loaded
    void OnTYEnterForeground();
    void GotoTerritoryFormation();
    void ExitTerritory();
    void LeaveAlliance();

    // ---- the battlefield
    const Stronghold& GetMap() const { return m_map; }
    const MSG_RESP_TERRITORY_ENTER& GetEntered() const { return m_entered; }
    const MSG_RESP_TERRITORY_BATTLEFIELDINFO& GetScores() const { return m_scores; }
    MsgTerritoryFort* GetTerritoryFort(int fort);  // null: the fort isn't on the map
    const FortInfo* GetCheckFortInfo(int fort) const;
    bool IsNeighbourFortCanGoTo(int fort);
    std::optional<TerritoryConsortia> GetTyConsortiaByID(u32 alliance) const;
    std::optional<TerritoryConsortia> GetTyConsortiaByCampFortID(int fort) const;
    int GetTyConsoritiaFlag(u32 alliance) const;
    std::string GetTyConsoritiaFlagRes(u32 alliance) const;
    std::string GetTyConsoritiaFlagArrRes(u32 alliance) const;

    // ---- the player's line-ups, from 0
    const TerritoryLineup* GetTerritoryLineup(int lineup) const;  // null: no hero is in the line-up
    // The remainder keeps a wrong index inside the array instead of failing: 4 reads entry 0, and
    // -1 reads entry 3. GetTerritoryLineup gives null for such an index, so ask it first where
    // that matters.
    STATUS_TY_LINEUP GetLineupStatus(int lineup) const { return m_status[size_t(lineup) % m_status.size()]; }
    bool IsTerritoryLineupMoving(int lineup) const;
    bool IsTerritoryLineupFighting(int lineup) const;
    // Seconds; 0 unless the line-up marches.
    float GetTeamMoveTime(int lineup) const { return m_marches[size_t(lineup) % m_marches.size()]; }
    const std::vector<u8>& GetReservePath(int lineup) const { return m_paths[size_t(lineup) % m_paths.size()]; }
    // The path starts with the fort where the line-up stands, then names each further fort, as in
    // {3, 4, 7}. _walkOn drops a path that starts elsewhere once the line-up is stationed.
    void SetReservePath(int lineup, const std::vector<u8>& path) { m_paths[size_t(lineup) % m_paths.size()] = path; }
    // Hero ids are kept as bytes, so a number above 255 is never found.
    bool IsDead(int hero) const { return std::ranges::count(m_dead, hero) > 0; }
    bool IsHaveTyRallyQualification() const;
    void MyRequestTySetLineup(int lineup, const std::vector<std::pair<int, int>>& heroes);  // heroes with their cells
    void MyRequestTerritoryMove(int lineup, u8 target);
    void MyRequestTerritoryRally(u8 fort);

    // ---- fights that the player watches
    void MyRequestTerritoryWatch(u8 fort);
    void WatchTerritoryBattle();   // shows the next fight
    bool FinishTerritoryBattle();  // false: no fight was shown
    void ReturnHomeFromTyBattle();
    void LogWaitNextBattleTimeOver();
    // Refers to the queue's front or to the last fight, so the reference doesn't outlive
    // FinishTerritoryBattle or _resetWatch.
    const TerritoryBattleVideoEx& GetTyCurBattleVideo() const;
    int GetWatchedFort() const { return m_watch.fort; }
    i64 GetWinner() const { return m_watch.winner; }  // -1: the fight isn't decided yet

    // ---- results and rankings
    static bool SortTyRank(const TerritoryConsortiaRanker& a, const TerritoryConsortiaRanker& b);
    void MyRequestTerritoryReward();

    void Server_RespTerritoryTime(const MSG_RESP_TERRITORY_TIME* message);
    void Server_RespTerritoryEnroll(const MSG_RESP_TERRITORY_ENROLL* message);
    void Server_RespTerritoryReward(const MSG_RESP_TERRITORY_REWARD* message);
    void Server_RespTerritoryInfo(const MSG_RESP_TERRITORY_BATTLEFIELDINFO* message);
    void RespTerritoryEnter(const MSG_RESP_TERRITORY_ENTER* message);
    void RespTerritoryUpdateFort(const MSG_RESP_TERRITORY_UPDATE_FORT* message);
    void RespTerritoryFortInfo(const MSG_RESP_TERRITORY_FORTINFO* message);
    void RespTerritoryLineUp(const MSG_RESP_TERRITORY_LINEUP* message);
    void RespTerritoryLineupPetinfo(const MSG_RESP_TERRITORY_LINEUP_PETINFO* message);
    void RespTerritorySetLineUp(const MSG_RESP_TERRITORY_SET_LINEUP* message);
    void RespTerritoryUpdateLineup(const MSG_RESP_TERRITORY_UPDATE_LINEUP* message);
    void RespTerritoryMove(const MSG_RESP_TERRITORY_MOVE* message);
    void RespTerritoryRally(const MSG_RESP_TERRITORY_RALLY* message);
    void RespTerritorySelfArmyStatus(const MSG_RESP_TERRITORY_SELFARMYSTATUS* message);
    void Server_RespTerritoryRespawnHero(const MSG_RESP_TERRITORY_REBIRTHHERO* message);
    void Server_RespTerritoryBuyRespawn(const MSG_RESP_TERRITORY_REBIRTHNUM_BUY* message);
    void Server_RespTerritoryRespawnPInfo(const MSG_RESP_TERRITORY_REBIRTHINFO* message);
    void RespTerritoryWatch(const MSG_RESP_TERRITORY_WATCHEX* message);
    void RespTerritoryHeroAddAttr(const MSG_RESP_TERRITORY_WATCH_HEROADDATTR* message);
    void RespTerritoryResult(const MSG_RESP_TERRITORY_RESULT* message);
    void Server_RespTerritoryConsortiaRank(const MSG_RESP_TERRITORY_CONSORTIA_RANK* message);
    void Server_RespTerritoryBattleFieldRank(const MSG_RESP_TERRITORY_BATTLEFIELD_RANK* message);

  private:
    void _buildTerritoryData();
    void _clearTerritoryWorld();
    void _leaveBattlefield();
    void _updateWorld(float seconds);
    void _checkFortInfoUpdate(float seconds);
    // False before round 1 and after the result, which sets the round to 4.
    bool _isRunning() const { return m_round >= 1 && m_round <= Rounds; }

    void _buildLineupStatus(size_t lineup);
    void _askAgain(int lineup);
    void _walkOn(size_t lineup);
    void _syncLineup(size_t lineup);
    bool _isPetChanged(size_t lineup) const;
    void _revive();

    void _resetWatch();
    void _askForVideo(u16 after);
    void _checkTerritoryBattleStatus();

    MSG_RESP_TERRITORY_TIME m_time{};
    PendingAnswer m_asksTime;
    bool m_asksEntry = false;
    float m_countdown = 0, m_roundTime = 0;
    int m_round = 0;
    E_World m_world = World_None;
    Stronghold m_map;
    size_t m_loadedTiles = 0;
    MSG_RESP_TERRITORY_ENTER m_entered{};
    MSG_RESP_TERRITORY_BATTLEFIELDINFO m_scores{};
    std::map<int, MsgTerritoryFort> m_forts;
    std::vector<FortInfo> m_garrisons;
    float m_garrisonTime = 0;
    std::map<u32, int> m_flags;  // by alliance

    // Four entries, one more than TerritoryLineups, because messages may carry index 3. An entry
    // with a count of 0 is an empty line-up.
    std::array<TerritoryLineup, 4> m_lineups{};
    std::array<TerritoryPetLineup, 4> m_pets{};
    // Until this is set, _buildLineupStatus leaves every status as it is.
    bool m_hasLineups = false;
    std::array<STATUS_TY_LINEUP, 4> m_status{Lineup_Unknown, Lineup_Unknown, Lineup_Unknown, Lineup_Unknown};
    std::array<float, 4> m_marches{};
    std::array<std::vector<u8>, 4> m_paths;
    // Ids of fallen heroes, at most 250 from the line-up messages.
    std::vector<u8> m_dead;

    enum E_Watch { Watch_None, Watch_Playing, Watch_Waiting, Watch_Over };
    // _resetWatch replaces all of this with the defaults below, so a new field needs a default
    // that means "nothing watched".
    struct Watch {
        int fort = 0;
        i64 winner = -1;
        // Allows one open request at a time; the final part of an answer clears it.
        bool isAsking = false;
        u32 attacker = 0, defender = 0;
        // Ids rise from front to back. The front is the fight on show, or the next one.
        std::deque<TerritoryBattleVideoEx> videos;
        // The fight finished last. Its id tells the server where to go on when the queue is empty.
        TerritoryBattleVideoEx last{};
        float untilCheck = 0;
        E_Watch status = Watch_None;
    } m_watch;
    std::map<u16, TerritorySkins> m_skins;  // by video
    // Lies outside Watch on purpose of its use: the counts must outlast _resetWatch to add up over
    // several visits to a fort.
    std::map<int, int> m_waits;             // number of waits that were too long, by fort
};
