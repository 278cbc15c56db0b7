#pragma once
#include "Classes/Logic/HolyFire/Player_HolyBattles.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

struct MsgLoopDrawLottery;

struct T_HeroHoly_Data {
    u32 amount;  // of its chips
    u8 level, star;
};

// The user's holy relics.
class Player_Holy : public Player_HolyBattles {
  public:
    static inline Single<Player_Holy> m_pThis;
    void SetFreeResidueTime(int, int) { Unbuilt("Player_Holy::SetFreeResidueTime"); }  // free draws, and the wait
    void Server_RespHolyLoopDrawLottery(const MsgLoopDrawLottery&) {
        Unbuilt("Player_Holy::Server_RespHolyLoopDrawLottery");
    }
    int GetFreeResidueTime() { return Unbuilt("Player_Holy::GetFreeResidueTime"); }  // seconds to the next free draw
    bool HasFreeDraw() { return Unbuilt("Player_Holy::HasFreeDraw"); }
    bool IsHolyCardRebate() { return Unbuilt("Player_Holy::IsHolyCardRebate"); }
    const T_HeroHoly_Data* GetHeroHolyData(int) { return Unbuilt("Player_Holy::GetHeroHolyData"); }
    void GetHolyAttrAll(u32*) { Unbuilt("Player_Holy::GetHolyAttrAll"); }  // seven, in the order of HeroBonus
};
