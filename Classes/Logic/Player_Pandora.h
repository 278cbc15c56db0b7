#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user in the Pandora store.
class Player_Pandora {
  public:
    static inline Single<Player_Pandora> m_pThis;
    std::vector<u16> GetSlots() { return Unbuilt("Player_Pandora::GetSlots"); }  // the dice in use; 0: an empty place
    void SetGreedAsh(int) { Unbuilt("Player_Pandora::SetGreedAsh"); }
    void SetGreedChip(int) { Unbuilt("Player_Pandora::SetGreedChip"); }
    void Clear() { Unbuilt("Player_Pandora::Clear"); }
    int GetLevelSum() { return Unbuilt("Player_Pandora::GetLevelSum"); }
    int GetGreedChip() { return Unbuilt("Player_Pandora::GetGreedChip"); }
    int GetGreedAsh() { return Unbuilt("Player_Pandora::GetGreedAsh"); }
    int GetDicNum(int) { return Unbuilt("Player_Pandora::GetDicNum"); }
    void GetAddAttrAll(u32*) { Unbuilt("Player_Pandora::GetAddAttrAll"); }  // seven, in the order of HeroBonus
    void SetShopNum(int, int) { Unbuilt("Player_Pandora::SetShopNum"); }    // what was bought of some goods
    void ResetShop() { Unbuilt("Player_Pandora::ResetShop"); }
};
