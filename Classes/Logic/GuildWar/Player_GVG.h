#pragma once
#include "Classes/DBC/StaticDB_Thorns.h"
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"

class D_Image;
class GVGLineup;

enum E_GVGStatus : u8 { GVG_Running, GVG_SigningUp, GVG_Over, GVG_Unknown, GVG_Matching, GVG_Closed };

// The season of a war. The alliances' and the nations' war tell it in messages of their own.
struct GVGSeason {
    bool isOn = false;  // true: it is this war's turn
    u8 post = 0, status = GVG_Unknown, hasSignedUp = 0, allianceSigned = 0, signUps = 0, scene = 0, camp = 0;
    u16 hasRoom = 0, rankLimit = 0;
    u8 nation = 0;               // the nation, one of five, for which the alliance fights
    bool isKingdomOpen = false;  // true: alliances may join the kingdom
    i64 user = 0;
    i32 season = 0, ownLot = 0, rewards = 0, rewardLevel = 0;
    std::array<i32, 3> ranks{};  // the player's rank, then the alliance's ranks for cities and for imperial cities
    float left = 0;
    u32 hourTime = 0;
    static constexpr size_t Gates = 2;  // the nations' gates among what is protected
    std::array<u32, 3> protection{};
    std::vector<GVG_HERO_LINE_UP> heroes;
    std::vector<GVGResource> resources;
    std::array<MsgGVGMapMarch, 3> marches{};
    std::array<u8, 3> entrusted{};
    std::array<u16, 2> camps{};
    u8 outcome = 0;               // the side of nations that has won; above 2: for good
    std::array<u32, 2> points{};  // of the two sides of nations
};

// War of Alliances and War of Nations, which take turns: the player's season, heroes and ways in. GVGPlayer is the
// world itself.
class Player_GVG {
  public:
    static inline Single<Player_GVG> m_pThis;
    void Clear();
    void Update(float seconds);
    void RefreshDailyData();
    void Resume();  // after a lost connection

    // ---- the seasons; world: an E_GVGWorld
    const GVGSeason& GetSeason(int world) const { return m_seasons[_index(world)]; }
    bool IsInit() const { return m_seasons[GVG_Alliances].user || m_seasons[GVG_Nations].user; }
    bool IsActive(int world) const;
    u8 GetStatus(int world) const { return GetSeason(world).status; }
    float GetTime(int world) const { return GetSeason(world).left; }
    bool IsLoading(int world) const;
    bool IsFullEnrolment(int world) const;
    bool IsRewardNotReceived(size_t reward, int world) const;  // reward: from 1
    StaticDB_GVG* GetDB(int world) const;
    bool IsGVGThorns() const {
        return _index(GVG_Present) == GVG_Nations;
    }  // the world where the player is, or the one whose turn it is
    u8 GetGVGType() const { return IsGVGThorns(); }
    bool IsHeroInTeam(int hero) const;
    const std::vector<GVG_HERO_LINE_UP>& GetHeroes() const { return m_heroes; }
    i32 GetScene() const { return m_scene; }
    void SetScene(i32 scene) { m_scene = scene; }
    void SetRewards(i32 rewards) { m_seasons[GVG_Alliances].rewards = rewards; }
    void SyncThornsSeasonInfoCampNum(std::array<u16, 2> camps) { m_seasons[GVG_Nations].camps = camps; }
    void SetThornsTransferTime(u16 seconds) { m_transferLeft = seconds; }
    bool CanTransferLot() const { return m_transferLeft <= 0; }
    float GetThornsTransferTime() const { return m_transferLeft; }

    // ---- ways in and out
    bool GotoGVGWorld() { return _enter(GVG_Alliances); }
    bool GotoThornsWorld() { return _enter(GVG_Nations); }
    void ExitWorld();
    bool RequestWorld();  // asks for the whole world, around the player's camp
    void LeftWorld() {
        m_world = GVG_Present;
        m_isEntering = false;
        m_edits.clear();
    }
    void MyRequestSeasonInfo(u8 kind, const std::vector<MsgGVGAreaInfo>& areas, int world);
    void MyRequestGVGEditLineUp(u8 team, const std::vector<GVG_HERO_LINE_UP>& edits);
    void MyRequestGVGApplyUpdateLineUp(const std::vector<i32>& heroes, int world);  // heroes: who fights in the war
    void Server_RespGVGEditLineUp(bool isSaved);

    // ---- favourites and names
    enum GVG_FLOOROPERATE_TYPE { Favourite_Add, Favourite_Remove };
    void GVGWorldChangeFloorInfo(GVG_FLOOROPERATE_TYPE operation, int position);
    void CleanFavoritePosID();
    void CleanTeamName();
    static void UpdateStatusImg(D_Image* image, const GVGLineup& lineup);

    void Server_RespGVGSeasonInfo(MSG_RESP_GVG_SEASON_INFO* message);
    void Server_RespThornsSeasonInfo(MSG_RESP_THORNS_SEASON_INFO* message);
    void Server_RespGVGApplyUpdateLineUp(MSG_RESP_GVG_APPLY_UPDATE_LINE_UP* message);
    void Server_RespGVGPrivilege(MSG_RESP_GVG_PRIVILEGE* message);
    void Server_RespThornsSetCamp(MSG_RESP_THORNS_SET_CAMP* message);
    void Server_RespThornsTransferLot(MSG_RESP_GVG_TRANSFER_LOT* message);
    void Server_RespGVGChatelainSet(MSG_RESP_GVG_CHATELAIN_SET* message);
    void SyncPost();  // when the player's rank in the alliance has changed

  private:
    int _index(int world) const;
    bool _enter(E_GVGWorld world);
    void _refreshSoon();
    void _take(E_GVGWorld world, GVGSeason season, bool isForWorld);
    void _remind(E_GVGWorld world, const GVGSeason& season);

    std::array<GVGSeason, 2> m_seasons;
    std::array<bool, 2> m_asked{};
    bool m_isEntering = false;
    int m_world = GVG_Present;  // the world where the player is; GVG_Present: none
    float m_transferLeft = 0;
    CMyTimer m_refresh;
    std::vector<GVG_HERO_LINE_UP> m_heroes, m_sent;  // m_sent: the player's choice, until the server accepts it
    // Changes of line-ups that the server hasn't answered yet.
    std::deque<std::pair<u8, std::vector<GVG_HERO_LINE_UP>>> m_edits;
    i32 m_scene = 0;
};
