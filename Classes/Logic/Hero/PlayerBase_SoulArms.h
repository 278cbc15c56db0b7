#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"

union MSG_RESP_SOULARMS_INFO;
union MSG_UPDATE_SOULARMS_INFO;

// A player's soul arms. Every awake hero whose mark fits a soul arm carries it.
class PlayerBase_SoulArms {
  public:
    const SoulArmsInfoNode* GetSoulArm(u16 id) const;  // null: the player hasn't activated the soul arm
    const std::map<u16, SoulArmsInfoNode>& GetSoulArms() const { return m_soulArms; }
    u32 GetSoulArmsPoints() const { return m_counters.points; }
    u32 GetSoulArmsGains() const { return m_counters.gains; }
    // A drawn skill that waits for the player's decision; 0: none.
    u16 GetDrawnSoulArmsSkill() const { return m_counters.drawnSkill; }
    void SetDrawnSoulArmsSkill(u16 skill) { m_counters.drawnSkill = skill; }

    void InitIsNoGetSoulArms();
    bool HasSoulArmsReward() const { return m_canActivate; }  // as of the last check

    void Server_RespSoulArmsInfo(MSG_RESP_SOULARMS_INFO* message);
    void Server_RespUpdateSoulArmsInfo(MSG_UPDATE_SOULARMS_INFO* message);

  protected:
    void _initSoulArms();

  private:
    void _bindSoulArmsToHero(const SoulArmsInfoNode* arms);
    void _unbindSoulArmsToHero(const SoulArmsInfoNode* arms);
    void _keep(const SoulArmsInfoNode& arms);

    struct Counters {
        u32 points;  // points that pay for levels
        u16 drawnSkill, drawnFor;
        u32 gains;
    };
    Counters m_counters{};
    std::map<u16, SoulArmsInfoNode> m_soulArms;
    bool m_canActivate = false;
};
