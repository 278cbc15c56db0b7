// The ranks of nobility and their talents, as screens show and buy them.
#pragma once
#include "Classes/DBC/StaticDB_Nobility.h"

class BaseFrame;
class D_Canvas;
struct PlayerResInfo;

const PlayerResInfo* TalentInfo(T_NobilityTalentType type);  // icon, name and description; null: the talent isn't shown
std::string TalentValue(T_NobilityTalentType type, i32 value);  // "+10", or "4%"
const std::vector<T_NobilityTalentAdd>& TalentsOf(const T_NobilityInfo& rank, E_NobilityType nobility);
int TalentLevel(E_NobilityType nobility);  // the level of the last talent that the player has bought

// Fills "Progress" and "LabelPower": for the player's next rank the way there; for other ranks whether the player has
// reached them.
void ShowRankPower(D_Canvas& canvas, const T_NobilityInfo& rank);

// What one tap buys: the next talents, as many as the player can pay for together.
struct TalentPlan {
    // The last talent to buy; the next one, if the player can't pay for any.
    const T_NobilityTalentAdd* target = nullptr;
    const T_NobilityInfo* lastRank = nullptr;  // the rank into which the talents lead
    bool isBeyondRank = false;                 // true: the next talents need a higher rank
    std::vector<TypeResInfoBig> costs;         // the price of all talents together
    std::vector<TypeResInfoBig> lacking;       // what the next talent lacks, if the player can't pay for any
};
TalentPlan PlanTalents(E_NobilityType nobility, bool looksAhead);  // looksAhead: also into the rank after the player's
void SupplyTalents(const std::vector<TypeResInfoBig>& lacking, BaseFrame* owner);  // offers what makes up for the lack
