#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_ACTIVATE_TALENT2;
union MSG_RESP_HERO_TALENT_LEVEL_UP;
union MSG_RESP_REFRESHHEROTALENT2;
union MSG_RESP_REFRESHHEROTALENT2_SKIP;

// The talents of the player's heroes: drawn anew, free of charge from time to time, kept or not, and improved.
class Player_HeroTalent {
  public:
    u16 GetRefreshedTalent();  // the drawn talent that waits for the player's decision; 0: none
    void SetRefreshedTalent(u16 talent);
    bool HasRefreshHeroTalent();  // an answer has come since the flag was cleared
    void SetRefreshHeroTalent(bool refreshed);
    bool IsHeroRefreshTalentFree();
    void SetIsHeroRefreshTalentFree(bool isFree);
    void SetHeroRefreshTalentFreeTime(i32 seconds);
    float GetHeroRefreshTalentFreeTime();
    void _heroRefreshTalentTimeUpdate(float seconds);

    void Server_RespFreshTalent(MSG_RESP_REFRESHHEROTALENT2* message);
    void Server_RespFreshTalentSkip(MSG_RESP_REFRESHHEROTALENT2_SKIP* message);
    void Server_RespUpgradeTalent(MSG_RESP_HERO_TALENT_LEVEL_UP* message);
    void Server_RespActiveTalentSkill(MSG_RESP_ACTIVATE_TALENT2* message);
    void _resetTalents();
};
