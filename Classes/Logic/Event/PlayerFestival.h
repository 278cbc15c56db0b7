#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FestivalHandler.h"

class D_Control;

// Festivals: while one lasts, the user exchanges what battles bring, resources or heroes there.
class PlayerFestival {
  public:
    static inline Single<PlayerFestival> m_pThis;
    PlayerFestival();
    void Clear();
    void Update();

    // ---- from the server
    void Server_RespFestivalInfo(const MSG_RESP_FESTIVAL_INFO* message);
    void Server_RespFestivalExchange(const MSG_RESP_FESTIVAL_EXCHANGE* message);
    void Server_RespFestivalBattleItem(const MSG_RESP_FESTIVAL_BATTLE_ITEM* message);

    // ---- festivals, by id. What is pointed to lasts until the server tells of them anew.
    bool IsOpen() const;  // any of them
    std::vector<const MSG_RESP_FESTIVAL_INFO*> GetOpen() const;
    const MSG_RESP_FESTIVAL_INFO* GetFestivalInfo(int festival) const;
    i64 GetEnd(int festival) const;  // in server time
    std::optional<FestivalOffer> GetFestivalExchange(int festival, u16 offer) const;
    int GetFestivalExchangeNum(int festival, u16 offer) const;
    bool IsFestivalItemValid(int item) const;  // some offer takes it
    static bool IsEnoughCoin(const TypeResInfoBig& cost);
    bool MyRequestFestivalExchange(int festival, u16 offer, u16 times, const std::vector<i32>& heroes);

    // ---- in the city
    void UpdateFestivalBuilding();
    void CheckFestivalGuide();  // once for each new festival

    // ---- what a battle has brought
    void CleanFestivalBattleItemEvent() { m_found = 0; }
    void PlayFestivalItemEffect(D_Control* place);  // it flies from there into the bag

  private:
    struct Festival {
        MSG_RESP_FESTIVAL_INFO info;
        i64 end;
        bool IsOpen() const;
    };
    const Festival* _find(int festival) const;
    void _take(const TypeResInfoBig& cost);
    void _giveBack();
    void _end();

    std::vector<Festival> m_festivals;
    bool m_isReady = false;      // all have been told
    std::map<u16, int> m_taken;  // for an exchange that isn't answered: what there was before, by item
    u16 m_found = 0;
};
