#pragma once
#include "Classes/DBC/StaticDB_Thorns.h"
#include "Classes/Logic/GuildWar/WorldGrid.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"

class GVGMapMarch;

enum E_CityType : i32 {
    City_Field = 1,
    City_Camp = 2,
    City_Imperial = 3,
    City_Town = 4,
    City_Capital = 5,  // the capital of a continent
    City_Kingdom = 6,
    City_Duchy = 7,
    City_Gate = 8,
    City_Gate2 = 9,
    City_Scenery = 10,
};

enum E_GVG_LOT_STATE : u8 {
    LotState_Normal,
    LotState_GivenUp,
    LotState_Protected,
    LotState_Battle,
    LotState_Held  // until the countdown ends
};

enum GVG_OccupiedType : int {
    Occupied_None,
    Occupied_OwnCamp,
    Occupied_Own,
    Occupied_ForeignCamp,
    Occupied_Foreign,
    Occupied_FriendCamp,
    Occupied_Friend,
    Occupied_Contested  // a capital that changes hands
};

// A plot of the world that alliances can hold. While the plot shows a battle, news from the server waits for the
// battle's end.
class GVGLot {
  public:
    static constexpr int Camp = 401;  // the city in which alliances have their camps
    GVGLot() = default;
    explicit GVGLot(const BattlePalacesFloorData& floor);
    explicit GVGLot(const MapEdit_Data& land);

    // ---- what the server tells
    void SyncMsgGVGLotInfoFromMsg(u32 stamp, const MsgGVGLotInfo& info, bool waitsForAttack);
    void SyncMsgGVGMapLotFromMsg(const MsgGVGMapLot& record);
    void SyncMsgGVGGuildFromMsg(const MsgGVGGuild& guild);
    void SyncMsgGVGGuildLotInfo(const GVGGuildLotInfo& record);
    void Apply(const MsgGVGLotInfo& info);  // at once, or after the battle
    void SyncGuildState();                  // after the gates have opened
    void SetLotCastellanId(i64 user) { m_info.lord = user; }
    void ForgetWaiting();  // before the server tells everything anew
    void OccupyPerimeter();
    void Update(float seconds);

    // ---- marches
    void TroopEnter(const GVGMapMarch& march);
    void Start(const std::shared_ptr<GVGMapMarch>& march);  // at once, or after the battle

    // ---- questions
    i32 GetId() const { return m_id; }
    WorldGrid::Cell GetXY() const { return {m_x, m_y}; }
    MsgGVGLotInfo GetLotInfo() const;  // with the countdown as of now
    u32 GetStamp() const { return m_stamp; }
    const BattlePalacesMapCity& GetCity() const;
    E_CityType GetCityType() const { return E_CityType(GetCity().CityType); }
    bool IsCityType(E_CityType first, E_CityType last) const { return GetCityType() >= first && GetCityType() <= last; }
    int GetCentreId() const { return m_centre; }  // the plot of the large building that this one belongs to; 0: none
    bool IsContinentCapital() const { return m_isCapital; }
    GVG_OccupiedType GetOccupiedType() const { return m_occupied; }
    E_GVG_LOT_STATE GetState() const { return m_state; }
    float GetTimeLeft() const { return m_left; }
    bool IsInBattle() const { return m_state == LotState_Battle; }
    bool IsSelfFlot(bool contested) const;
    bool IsFriendFlot(bool contested) const;
    bool IsGuildCamp() const { return m_occupied == Occupied_OwnCamp || m_occupied == Occupied_ForeignCamp; }
    bool IsFriendlyForcesFlot() const;
    std::string GetCityName() const;  // what kind of place it is: "Camp"
    std::string GetName() const;      // with its level; camps are called like their alliance
    std::string GetNationName() const;
    std::string GetContinentName() const;

    void AddGuildMark();
    void RemoveGuildMark();

    bool entrusts = false;  // true: the next line-up that is sent here is entrusted to a lord

  private:
    void _init(int city);
    bool _isAttackAwaited() const;
    void _syncInfo(const MsgGVGLotInfo& info);
    void _syncSceneState(E_GVG_LOT_STATE state);
    void _syncGuildState(i32 owner, bool force);
    GVG_OccupiedType _occupiedBy(i32 owner) const;
    void _syncLevel(u8 level);
    void _syncGarrison(u16 troops);
    void _endBattle();
    void _showGuard(bool isForeign, const std::string& name);
    void _hideGuard();

    i32 m_id = 0, m_centre = 0;
    i16 m_x = 0, m_y = 0;
    u8 m_continent = 0;
    bool m_isCapital = false, m_hasGuard = false, m_hasMark = false;
    E_GVG_LOT_STATE m_state = LotState_Normal;
    GVG_OccupiedType m_occupied = Occupied_None;
    u32 m_stamp = 0;
    float m_left = 0, m_battleLeft = 0;
    i32 m_cityId = 0;
    const BattlePalacesMapCity* m_city = nullptr;
    MsgGVGLotInfo m_info{};
    std::unique_ptr<MsgGVGLotInfo> m_pending;
    std::vector<std::shared_ptr<GVGMapMarch>> m_waiting;
};
