#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/HolyData.h"
#include "Classes/Logic/HolyFire/Player_HolyBattles.h"
#include "Classes/Logic/Tools/Single.h"

struct MsgLoopDrawLottery;
union MSG_RESP_DRAW_LOTTERY;
union MSG_RESP_HOLY_ACTIVATE;
union MSG_RESP_HOLY_CARD_INFO;
union MSG_RESP_HOLY_DROP_INFO;
union MSG_RESP_HOLY_INFO;
union MSG_RESP_HOLY_UPGRAGE;
union MSG_UPDATE_HOLY_INFO;

inline constexpr NC::Event<u16> HolyChanged{4219};  // the relic's id
inline constexpr NC::Event<> HolysChanged{4220};    // once for all that a message has changed

// The player's relics, the draws that bring them, and the cards that pay for draws.
class Player_Holy : public Player_HolyBattles {
  public:
    static inline Single<Player_Holy> m_pThis;
    Player_Holy();
    void Clear();

    // ---- relics: there is an entry for each relic of the game
    const std::map<i32, T_HeroHoly_Data>& GetHolys() { return _relics(); }
    const T_HeroHoly_Data* GetHeroHolyData(int id);
    std::vector<const T_HeroHoly_Data*> GetHeroHolysByQuality(u8 quality, u32 leastChips);  // quality 0: any
    bool HasActivate();
    bool GetHolyAttrAll(u32* out);  // out: seven, in the order of HeroBonus

    // ---- draws
    struct Ladder {
        int ready = 0, draws = 0, step = 0;  // as in MsgLoopDrawLottery
    };
    void SetFreeResidueTime(int draws, int seconds);
    void LessenFreeResidueTime(float seconds);
    int GetFreeRemainNum() const { return m_freeDraws; }
    int GetFreeResidueTime() const { return int(std::ceil(m_freeWait)); }  // seconds until the next free draw
    bool HasFreeDraw() const { return m_freeDraws > 0; }
    const Ladder& GetHeroHolyLoopDrawInfo() const { return m_ladder; }

    // ---- cards
    const std::vector<HolyCardInfo>& GetHolyCardInfo() const { return m_cards; }  // empty until the server tells them
    bool IsHolyCardRebate() const;                                                // true if a card pays now
    void RequestHolyCardInfoDaily();

    // ---- answers
    void Server_RespHolyInfo(MSG_RESP_HOLY_INFO* message);
    void Server_RespHolyDropInfo(MSG_RESP_HOLY_DROP_INFO* message);
    void Server_UpdateHolyInfo(MSG_UPDATE_HOLY_INFO* message);
    void Server_RespHolyUpGrade(MSG_RESP_HOLY_UPGRAGE* message);
    void Server_RespHolyActivate(MSG_RESP_HOLY_ACTIVATE* message);
    void Server_RespHolyDrawLottery(MSG_RESP_DRAW_LOTTERY* message);
    void Server_RespHolyLoopDrawLottery(const MsgLoopDrawLottery& ladder);
    void Server_RespHolyCardInfo(MSG_RESP_HOLY_CARD_INFO* message);

  private:
    std::map<i32, T_HeroHoly_Data>& _relics();
    bool _take(const HolyRecord& record);  // false: there is no such relic
    void _take(const HolyDropRecord& drop);

    std::map<i32, T_HeroHoly_Data> m_relics;
    float m_freeWait = 0;
    int m_freeDraws = 0;
    Ladder m_ladder;
    std::vector<HolyCardInfo> m_cards;
};
