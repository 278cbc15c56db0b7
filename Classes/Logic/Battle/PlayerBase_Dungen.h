#pragma once
#include "engine/Std.h"

union MSG_RESP_ADDECTYPENUM;
union MSG_RESP_ECTYPE_REWARD;
union MSG_RESP_ECTYPE_SECTION_REWARD;
union MSG_RESP_PASSECTYPE;

// How far a player has come in the Campaign: the stars of its stages, the chests of its chapters, and the attempts
// left.
class PlayerBase_Dungen {
  public:
    static constexpr u8 NeverPassed = 255;

    // ---- stages
    u8 GetDungensStar(u16 id) const;
    void SetDungensStar(u16 id, u8 stars);  // fewer stars than before change nothing
    int GetDungensStarSum() const;
    bool IsCanAtkDungens(u16 id) const;

    // ---- chapters
    bool IsUnLockDungens(u16 group) const;
    int GetPassDungensNum(u16 group) const;
    int GetPassDungensNumAll(int difficulty) const;
    void GetGroupDungensStar(u16 group, int& earned, int& possible) const;
    int GetEctypeRewardIndex(u16 group) const;  // the chest that was opened last, from 0; -1: none

    // ---- attempts
    static int GetEctypeMaxNum();
    void SetEctypeNum(u8 attempts) { m_dungeonAttempts = attempts; }
    u8 GetEctypeNum() const { return m_dungeonAttempts; }
    void SetEctypeRefreshTime(u32 seconds) { m_dungeonRefreshTime = static_cast<float>(seconds); }
    u32 GetEctypeRefreshTime() const { return static_cast<u32>(m_dungeonRefreshTime); }

    void Server_RespPassDungens(MSG_RESP_PASSECTYPE* message);
    void Server_RespAddEctypeNum(MSG_RESP_ADDECTYPENUM* message);
    void Server_RespEctypeSectionReward(MSG_RESP_ECTYPE_SECTION_REWARD* message);
    void Server_RespEctypeReward(MSG_RESP_ECTYPE_REWARD* message);

  protected:
    void _initDungens();
    void _clearPassedDungens() { m_passed.clear(); }
    float m_dungeonRefreshTime = 0;  // seconds until the attempts come back

  private:
    bool _has(const std::map<u16, u8>::value_type& stageAndStars) const;

    u8 m_dungeonAttempts = 0;
    std::map<u16, u8> m_stars;              // by stage
    std::map<u16, u16> m_passed, m_chests;  // by chapter
};
