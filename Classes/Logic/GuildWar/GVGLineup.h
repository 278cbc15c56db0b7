#pragma once
#include "Classes/Logic/GuildWar/GVGMapMarch.h"

class GVGLot;

// A hero in the war: marches cost strength, and a hero without any rests.
class GVGClientHero {
  public:
    explicit GVGClientHero(const GVG_HERO_LINE_UP& entry) { SyncData(entry); }
    void SyncData(const GVG_HERO_LINE_UP& entry);
    void Update(float seconds);
    bool IsTired() const { return !strength && rest > 0; }

    u16 id = 0;
    u8 place = 0, team = 0;  // 0: none
    u32 strength = 0;
    float rest = 0;
};

enum E_LineupStatus : int { Lineup_Home, Lineup_Field, Lineup_Marching, Lineup_Returning, Lineup_Fighting };

// One of the player's three line-ups: where it stands, and what it does.
class GVGLineup {
  public:
    explicit GVGLineup(u8 team) : m_team(team) {}
    void Init();
    void Reset();  // back in the camp, until the server tells another place
    void BuildLineupStatus(bool tell);
    void SetMsgGVGMapMarch(const MsgGVGMapMarch& record) { m_record = record; }
    std::shared_ptr<GVGMapMarch> MoveTo(const MsgGVGMapMarch& record);  // null: the line-up is already on its way
    std::shared_ptr<GVGMapMarch> Garrison(const MsgGVGMapMarch& record);
    void OnMoveEnd();
    void ReturnHome() const;

    u8 GetTeam() const { return m_team; }
    E_LineupStatus GetStatus() const { return m_status; }
    i32 GetLotId() const { return m_lot; }
    const std::string& GetName() const { return m_name; }
    void SetName(const std::string& name) { m_name = name; }
    const std::shared_ptr<GVGMapMarch>& GetMarch() const { return m_march; }
    bool IsMoving() const { return m_status == Lineup_Marching || m_status == Lineup_Returning; }
    bool CanEdit() const;
    bool IsTired() const;              // true if the line-up is tired or empty
    bool IsHeroStrengthEmpty() const;  // true if any hero has no strength left
    float GetMoveTime() const { return m_march ? m_march->left : 0; }

    std::vector<GVGClientHero*> heroes;
    bool isEntrusted = false;  // true: a lord of the alliance leads the line-up

  private:
    void _settle();
    E_LineupStatus _statusOf() const;
    E_LineupStatus _standingAt(const GVGLot& lot) const;
    bool _canStandAt(i32 lot) const;

    const u8 m_team;
    E_LineupStatus m_status = Lineup_Home;
    i32 m_lot = 0;
    std::string m_name;
    std::shared_ptr<GVGMapMarch> m_march;
    MsgGVGMapMarch m_record{};
};
