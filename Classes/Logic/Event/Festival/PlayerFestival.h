#pragma once
#include <deque>

#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/FestivalHandler.h"
#include "engine/Sprite.h"

class D_Control;

// Festivals: while a festival lasts, the player exchanges there what battles bring, resources or heroes.
class PlayerFestival {
  public:
    static inline Single<PlayerFestival> m_pThis;
    PlayerFestival();
    void Clear();
    void Update(float seconds);

    // ---- from the server
    void Server_RespFestivalInfo(const MSG_RESP_FESTIVAL_INFO* message);
    void Server_RespFestivalExchange(const MSG_RESP_FESTIVAL_EXCHANGE* message);
    void Server_RespFestivalBattleItem(const MSG_RESP_FESTIVAL_BATTLE_ITEM* message);

    // ---- festivals, by id. Pointers are valid until the server tells of the festivals again.
    bool IsOpen() const;  // true while at least one festival lasts
    std::vector<const MSG_RESP_FESTIVAL_INFO*> GetOpen() const;
    const MSG_RESP_FESTIVAL_INFO* GetFestivalInfoOpen() const;  // a festival that doesn't end at once, if there is any
    const MSG_RESP_FESTIVAL_INFO* GetFestivalInfo(int festival) const;
    float GetSurplusTime(int festival) const;  // seconds

    // ---- exchanges
    std::optional<FestivalOffer> GetFestivalExchange(int festival, u16 offer) const;
    int GetFestivalExchangeNum(int festival, u16 offer) const;
    bool IsFestivalItemValid(int item) const;  // true if at least one offer takes the item
    static i64 GetFestivalResNum(const TypeResInfoBig& goods);
    static bool IsEnoughCoin(const TypeResInfoBig& cost) { return GetFestivalResNum(cost) >= cost.amount; }
    static i64 GetRoom(const TypeResInfoBig& reward);  // how much more of the reward the player can hold
    static bool HasRoom(const std::vector<TypeResInfoBig>& rewards,
                        int full);  // full: text that tells the player what has no room
    bool MyRequestFestivalExchange(int festival, u16 offer, u16 times, const std::vector<i32>& heroes);

    // ---- in the city
    void UpdateFestivalBuilding();
    void CheckFestivalGuide();  // once for each new festival
    void KeepInvitation();      // the player has been told about this one

    // ---- festival items that a battle has brought
    void CleanFestivalBattleItemEvent() { m_found = 0; }
    void PlayFestivalItemEffect(D_Control* place);  // the item shows there, and flies into the bag
    void StopFestivalRewardEffect();

  private:
    struct Festival {
        MSG_RESP_FESTIVAL_INFO info;
        float left;  // seconds
        bool IsOpen() const;
    };
    const Festival* _find(int festival) const;
    void _count(const MSG_RESP_FESTIVAL_EXCHANGE& exchanged);
    void _add(u16 item, int count);
    void _end();
    void _fly(D_Control* place, std::string picture);

    std::vector<Festival> m_festivals;
    bool m_isReady = false;                  // the server has told all festivals
    std::deque<std::map<u16, int>> m_taken;  // the items that each unanswered exchange takes
    bool m_isAdding = false;
    u16 m_found = 0;
    std::string m_news;                  // tells of the found item
    engine::Ptr<engine::Sprite> m_icon;  // the picture of the found item
    std::vector<int> m_effects;
};
