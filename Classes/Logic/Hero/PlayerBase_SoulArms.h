#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

union MSG_RESP_SOULARMS_INFO;
union MSG_UPDATE_SOULARMS_INFO;

// A player's soul arms. Each is carried by all his heroes of its marks who are awake.
class PlayerBase_SoulArms {
  public:
    const SoulArmsInfoNode* GetSoulArm(u16 id) const;  // null: he hasn't activated it
    const std::map<u16, SoulArmsInfoNode>& GetSoulArms() const { return m_soulArms; }
    u32 GetSoulArmsPoints() const { return m_counters.points; }
    u32 GetSoulArmsGains() const { return m_counters.gains; }
    u16 GetDrawnSoulArmsSkill() const { return m_counters.drawnSkill; }  // it waits for his decision; 0: none
    void SetDrawnSoulArmsSkill(u16 skill) { m_counters.drawnSkill = skill; }

    void InitIsNoGetSoulArms();
    bool HasSoulArmsReward() const { return m_canActivate; }  // as it was when that was last looked at

    void Server_RespSoulArmsInfo(MSG_RESP_SOULARMS_INFO* message);
    void Server_RespUpdateSoulArmsInfo(MSG_UPDATE_SOULARMS_INFO* message);

  protected:
    void _initSoulArms();

  private:
    void _bindSoulArmsToHero(const SoulArmsInfoNode* arms);
    void _unbindSoulArmsToHero(const SoulArmsInfoNode* arms);
    void _keep(const SoulArmsInfoNode& arms);

    struct Counters {
        u32 points;  // that levels take
        u16 drawnSkill, drawnFor;
        u32 gains;
    };
    Counters m_counters{};
    std::map<u16, SoulArmsInfoNode> m_soulArms;
    bool m_canActivate = false;
};
