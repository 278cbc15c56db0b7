#pragma once
#include "Classes/Logic/GuildWar/GVGLineup.h"
#include "Classes/Logic/GuildWar/GVGLot.h"
#include "Classes/Logic/GuildWar/GVGRegion.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerMsgCache.h"

class BattlePalacesBaseScene;
class D_ProgressEx;
struct GVGSeason;

constexpr auto GVGRes_Union = GVG_RES_TYPE(101), GVGRes_Imperial = GVG_RES_TYPE(102);  // points for holding cities
constexpr auto GVGRes_Points = GVG_RES_TYPE(103),
               GVGRes_OtherPoints = GVG_RES_TYPE(104);  // points of the other side of nations

enum GVGOpt : int { GVGOpt_GiveUp, GVGOpt_Members, GVGOpt_Labels, GVGOpt_Transfer, GVGOpt_Camp, GVGOpt_Defence };

// Why a line-up can't go to a plot; most reasons are shown to the player.
enum OptLineUp_Code : int {
    Opt_Fine,
    Opt_NoLineup,
    Opt_NoLot,
    Opt_Tired,
    Opt_Full,
    Opt_NationFull,
    Opt_InField,
    Opt_Marching,
    Opt_Fighting,
    Opt_IsThere,
    Opt_TooWeak,
    Opt_NoWater,
    Opt_Protected,
    Opt_TooManyLots,
    Opt_TooFar,
    Opt_Empty,
    Opt_Camp,
    Opt_Held
};

// An alliance on the map, with the plots that its camp covers.
struct GVGGuild {
    i32 alliance, camp;
    std::string name;
    std::set<int> footprint;
};

// The world of the War of Alliances, or of Nations: its plots, alliances and marches, and the player's three line-ups.
// It is loaded step by step behind the curtain; messages about it wait until then.
class GVGPlayer : public PlayerBase {
  public:
    static constexpr u8 Teams = 3;
    GVGPlayer();
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void ResetAll() override;

    // ---- ways in and out, and time
    void OnEnterForeground();
    void ReturnHome();
    void Update(float seconds);  // once a second
    bool CanMsgExcute() const { return m_phase == Phase_Running; }
    BattlePalacesBaseScene* GetWorldScene() const;  // null outside the worlds
    void PickUpMapCell(int lot, int x, int y);
    GVGLot* GetPickedLot() const { return m_picked; }
    engine::Point GetPickedPoint() const { return m_pickedPoint; }

    // ---- plots and alliances
    GVGLot* GetLot(i32 id);
    i32 GetSelfGuildID() const;
    i32 GetSelfGuildLotID() const;
    MsgGVGLotInfo GetOwnCamp();  // the plot from which the player's alliance comes
    std::vector<GVGLot*> GetNeighbourLot(int id, int range);
    void AddCity(i32 lot) { m_cities.insert(lot); }
    std::vector<GVGLot*> GetAllCityLot();     // cities on the small map, and the player's camp
    std::vector<GVGLot*> GetAllCapitalLot();  // cities on the large map, and the player's camp
    i32 GetMainCityAreaID();                  // the capital of the player's nation; 0: none
    const GVGGuild* GetGuildByID(i32 alliance) const { return Find(m_guilds, alliance); }
    std::string GetGuildMemberName(i64 user) const;
    i32 GetCityLordLotId(i64 user) const;
    bool IsCityLord(i64 user) const { return GetCityLordLotId(user); }
    bool IsGuildLot(i32 lot) const;  // true for plots that an alliance's camp covers
    const std::string* GetGVGLabelByLot(i32 lot) const { return Find(m_labels, lot); }
    static int ConvertToCamp(u8 nation) { return nation < 1 || nation > 5 ? 0 : nation == 1 ? 1 : 2; }
    static bool IsSameCamp(u8 a, u8 b) { return ConvertToCamp(a) && ConvertToCamp(a) == ConvertToCamp(b); }

    // ---- the alliance's plots: its fields by their level from 1 to 5, and its cities
    static constexpr int Cities = 6;
    std::vector<GVGLot*> GetGuildLotInfoByType(int kind);
    std::map<int, int> GetGuildLotNum() const;  // number of plots of each kind
    bool MyRequestGVGGuildLotInfo(int kind);    // true: the answer is still to come
    void InitReqLotType() { m_isAskingLots = false; }
    i64 GetCityLordUserId(i32 lot);  // the lord's user id; 0: none
    const std::map<i32, std::string>& GetLabels() const { return m_labels; }

    // ---- the holders of the picked plot, page by page
    i32 GetLookPage() const { return m_lookPage; }
    void SetLookPage(i32 page) { m_lookPage = page; }
    i32 GetLookPages() const { return m_lookPages; }
    const std::vector<MsgGVGLotDefendLine>& GetLookLines() const { return m_lookLines; }
    const std::vector<GVGApplyMember>& GetApplyMembers() const { return m_applied; }

    // ---- the alliance's resources
    i32 GetResNum(GVG_RES_TYPE type) const { return ValueOf(m_resources, type); }
    i32 GetResMaxNum(GVG_RES_TYPE type);
    i32 GetResAddNum(GVG_RES_TYPE type);  // yield in an hour
    void ModifyRes(GVG_RES_TYPE type, i32 by);
    bool HaveOptAuthority(GVGOpt operation) const;
    // Seconds for towns, for capitals and for the rest.
    const std::array<float, 3>& GetProtection() const { return m_protection; }
    float GetProtection(const GVGLot& lot) const;
    float GetSurplusGateTime() const { return m_protection[2]; }
    u32 GetRefreshCampTime() const { return m_campTime; }
    const std::vector<GVGGuildTask>& GetTasks() const { return m_tasks; }
    i32 GetTaskPoints() const { return m_taskPoints; }
    const std::array<u32, 3>& GetSceneCounts() const { return m_sceneCounts; }
    std::array<i64, 3> GetOpenTimes() const;  // when the battlefields that can be chosen open

    // ---- line-ups and marches
    GVGLineup* GetGVGLineup(u8 team);
    GVGClientHero* GetGVGHero(i32 hero) { return Find(m_heroes, hero); }
    std::vector<GVGClientHero*> GetHeroesOf(u8 team);
    std::shared_ptr<GVGMapMarch> GetSelfMapMarch(u8 team);
    void AddMarch(const std::shared_ptr<GVGMapMarch>& march) { m_marches.push_back(march); }
    void LineUpMoveToLot(const MsgGVGMapMarch& record);
    void UpdateLineUpMarchInfo(const MsgGVGLineUPMarchInfo& record);
    void UpdateLineUpWithHero(u8 team, const std::vector<GVG_HERO_LINE_UP>& heroes);
    void LocationToLineup(u8 team);
    void RebuildLineups();
    void UpdateUITeamState();
    static void UpdateLineUpStrength(D_ProgressEx* bar, const GVGLineup& lineup);
    // The part of the travel time that is left by the bonus of the player's capital.
    float ExRealityMoveTime(i32 from, i32 to);
    std::vector<i32> GetShortestRoute(i32 from, i32 to);  // empty: no way leads there
    OptLineUp_Code GetGotoLotCode(u8 team, i32 to);
    static void ShowOptLineUpErrorCodeMsg(OptLineUp_Code code);

    // ---- by the server
    void Server_RespSeason(const GVGSeason& season);
    void Server_RespGVGMapInfo(MSG_RESP_GVG_MAP_INFO* message);
    void Server_RespGVGMapGuildInfo(MSG_RESP_GVG_MAP_GUILD_INFO* message);
    void Server_RespGVGMapGuildLotInfo(MSG_RESP_GVG_MAP_GUILD_LOT_INFO* message);
    void Server_RespGVGMapLotInfo(MSG_RESP_GVG_MAP_LOT_INFO* message);
    void Server_RespGVGMapOtherMarchInfo(MSG_RESP_GVG_MAP_OTHER_MARCH_INFO* message);
    void Server_RespGVGMapMarchInfo(MSG_RESP_GVG_MAP_MARCH_INFO* message);
    void Server_RespGVGLotInfo(MSG_RESP_GVG_LOT_INFO* message);
    void Server_RespGVGLineUpInfo(MSG_RESP_GVG_LINE_UP_INFO* message);
    void Server_RespGVGMapGuildMemberInfo(MSG_RESP_GVG_MAP_GUILD_MEMBER_INFO* message);
    void Server_RespThornsMapViewLotInfo(MSG_RESP_THORNS_MAP_VIEW_LOT_INFO* message);
    void Server_RespGVGSyncData(MSG_RESP_GVG_SYNC_DATA* message);
    void Server_RespGVGSyncGuildData(MSG_RESP_GVG_SYNC_GUILD_DATA* message);
    void Server_RespGVGLabelInfo(MSG_RESP_GVG_LABEL_INFO* message);
    void Server_RespGVGSetLabel(MSG_RESP_GVG_SET_LABEL* message);
    void Server_RespGVGSyncLabel(MSG_RESP_GVG_SYNC_LABEL* message);
    void Server_RespGVGOperateLine(MSG_RESP_GVG_OPERATE_LINE* message);
    void Server_RespGVGGiveUpLot(MSG_RESP_GVG_GIVE_UP_LOT* message);
    void Server_RespGVGEditLineUp(MSG_RESP_GVG_EDIT_LINE_UP* message);
    void Server_RespGVGUpgradeLot(MSG_RESP_GVG_UPGRADE_LOT* message);
    void Server_RespGVGHeroRecover(MSG_RESP_GVG_HERO_RECOVER* message);
    void Server_RespGVGGuildLotInfo(MSG_RESP_GVG_GUILD_LOT_INFO* message);
    void Server_RespGVGReward(MSG_RESP_GVG_REWARD* message);
    void Server_RespGVGBattleReportTip(MSG_RESP_GVG_REPORTID* message);
    void Server_RespGVGTaskInfo(MSG_RESP_GVG_GUILDTASK* message);
    void Server_RespGVGTaskComplete(MSG_RESP_GVG_GUILDTASK_COMPLETE* message);
    void Server_RespGVGTaskGetReward(MSG_RESP_GVG_GUILDTASK_REWARD* message);
    void Server_RespGetGVGChatData(MSG_RESP_GVG_GETCHAT* message);
    void Server_RespGVGBattleReportShelf(MSG_RESP_GVG_REPORT* message);
    void Server_RespGVGBattleReportGuild(MSG_RESP_GVG_GUILDREPORT* message);
    void Server_RespGVGRegistrationInformation(MSG_RESP_GVG_GUILD_APPLY_INFO* message);
    void Server_RespGVGLotDefendInfo(MSG_RESP_GVG_LOT_DEFEND_INFO* message);
    void Server_RespGVGSceneSet(MSG_RESP_GVG_SCENE_SET* message);
    void Server_RespGVGQueryScene(MSG_RESP_QUERY_SCENE_GUILD_NUM* message);

  private:
    enum E_Phase { Phase_Outside, Phase_Loading, Phase_Running };
    using LoadStep = bool (GVGPlayer::*)(int& progress);  // true: the step is done
    static const std::vector<LoadStep>& _steps();
    bool _load_Init(int&);
    bool _load_StaticDB(int& progress);
    bool _load_Map(int&);
    bool _load_Puzzle(int&);
    bool _load_UI(int&);
    void _load();
    void _loadComplete();
    void _clear();
    void _resume();  // after a lost connection

    void _fastUpdate(float seconds);  // each frame
    void _updateMarches(float seconds, bool last);
    void _updateCityRes(float seconds);
    void _updateCityProcessTime(float seconds);
    template <class Message>
    bool _waits(Message* message);  // true: the message has to wait until the world is loaded

    void _takeHeroes(const std::vector<GVG_HERO_LINE_UP>& entries);
    void _setResources(const RecordList<GVGResource>& resources);
    void _updateUIRes();
    void _showProtection();
    void _countCity(const MSG_RESP_GVG_SYNC_GUILD_DATA& change);
    void _setLord(i32 lot, i64 lord);
    void _applyGuild(const MsgGVGGuild& guild);
    template <class F>
    void _eachCity(F visit) const;  // visits the alliance's cities, with record and count
    void _takeLabels(const RecordList<MsgGVGLabel>& labels);

    E_Phase m_phase = Phase_Outside;
    size_t m_step = 0;
    int m_progress = 0;
    bool m_hasSeason = false;
    PlayerMsgCache m_cache;
    CMyTimer m_production;

    std::map<i32, GVGLot> m_lots;
    std::set<i32> m_cities;               // all plots but fields
    std::map<i32, i32> m_nationCapitals;  // by nation
    GVGLot* m_picked = nullptr;
    engine::Point m_pickedPoint;
    u32 m_campTime = 0;

    std::map<i32, GVGGuild> m_guilds;
    std::map<i64, MsgGVGGuildMember> m_members;
    std::map<i32, std::string> m_labels;
    std::vector<GVGGuildTask> m_tasks;
    i32 m_taskPoints = 0;
    std::vector<GVGApplyMember> m_applied;
    std::set<int> m_askedLots;  // kinds that were asked for on this visit
    bool m_isAskingLots = false;
    i32 m_lookPage = 0, m_lookPages = 0;
    std::vector<MsgGVGLotDefendLine> m_lookLines;
    std::array<u32, 3> m_sceneCounts{};
    std::map<GVG_RES_TYPE, i32> m_resources;
    std::array<float, 3> m_protection{};
    std::vector<GVGCityInfo> m_producing, m_pending;  // m_pending: produce from the next hour on

    std::map<i32, GVGClientHero> m_heroes;
    std::map<u8, GVGLineup> m_lineups;
    std::vector<std::shared_ptr<GVGMapMarch>> m_marches;
};

GVGPlayer* GetGVGPlayer();
