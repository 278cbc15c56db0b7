#pragma once
#include <deque>

#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/CelebrityHandler.h"

// The best players of three rankings. The player may salute one of each ranking a day.
class Player_Rank {
  public:
    static inline Single<Player_Rank> m_pThis;
    void Clear();
    void Update(float seconds);
    void ReflashDailyData();

    void SetWorships(const std::array<u16, Celebrity_Kinds>& left) { m_worships = left; }
    bool IsWorshipped(int type) const { return type < 0 || type >= Celebrity_Kinds || !m_worships[type]; }
    // False while salutes are left today.
    bool IsCanWorship() const { return m_worships == decltype(m_worships){}; }
    void MyRequestWorshipCelebrity(TYPE_CELEBRITY type, int place);
    const Celebrity* GetCelebrityPlayerInfo(TYPE_CELEBRITY type, int place) const;  // null: the place is empty

    void Server_RespCelebrityInfo(const MSG_RESP_CELEBRITY_INFO* message);
    void Server_RespWorshipCelebrity(const MSG_RESP_WORSHIP_CELEBRITY* message);
    void Server_RespSetCelebrityHero(const MSG_RESP_SET_CELEBRITY_HERO* message);
    void Server_RespCelebrityGmBulletin(const MSG_RESP_CELEBRITY_GMBULLETIN* message);

  private:
    std::array<u16, Celebrity_Kinds> m_worships{};  // salutes that are left today, by ranking
    std::array<std::vector<Celebrity>, Celebrity_Kinds> m_celebrities;
    std::deque<std::string> m_bulletins;  // texts that wait to run over the screen
};
