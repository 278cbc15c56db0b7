#pragma once
#include "Classes/Logic/BattlePass/PassRewards.h"
#include "Classes/Logic/Player/My.h"

struct EvolutionAchieve;
struct EvolutionGift;
union MSG_RESP_AC_EVOLUTION_INFO;

// The player in the dragons' event, the hatching.
class Player_Evolution {
  public:
    void Server_RespEvolutionInfo(MSG_RESP_AC_EVOLUTION_INFO* message);
    const MSG_RESP_AC_EVOLUTION_INFO& GetEvolutionInfo();
    std::optional<EvolutionAchieve> GetEvolutiontAchieve(int id);
    std::optional<EvolutionGift> GetEvolutiontGift(int id);
    u32 GetEvolutionMaxStrength();
    bool IsEvolutionFreeGift();

    // ---- the pass
    void SetEvolutionBpLv();
    int GetEvolutionBpLv();
    int GetEvolutionBpRest();  // points beyond the level
    bool GetEvolutionBPRed();  // true: a reward can be claimed
    // The rewards of the levels claimed since the old levels.
    PassRewards GetVazeriVizuruvirBPReward(int oldNormal, int oldSenior);

    // ---- items that help on the board
    void SetBeastTrapNum(int count);
    void SetPortalNum(int count);
    void SetMagicLiquidNum(int count);
    void SetAdGrassNum(int count);
    int GetBeastTrapNum();
    int GetPortalNum();
    int GetMagicLiquidNum();
    int GetAdGrassNum();

    void _resetEvolution();
};
