// The ranks of nobility and their talents as screens show and buy them: how one is told, and how many the user can pay
// for now.
#pragma once
#include "Classes/DBC/StaticDB_Nobility.h"

class BaseFrame;
class D_Canvas;
struct PlayerResInfo;

const PlayerResInfo* TalentInfo(T_NobilityTalentType type);     // its icon, name and description; null: untold
std::string TalentValue(T_NobilityTalentType type, i32 value);  // "+10", or "4%"
const std::vector<T_NobilityTalentAdd>& TalentsOf(const T_NobilityInfo& rank, E_NobilityType nobility);
int TalentLevel(E_NobilityType nobility);  // of the last one that the user has bought

// Into "Progress" and "LabelPower": the user's way from his rank to the next one; of others, whether he has got there.
void ShowRankPower(D_Canvas& canvas, const T_NobilityInfo& rank);

// What one tap buys: the next talents, as long as the user can pay for all of them together.
struct TalentPlan {
    const T_NobilityTalentAdd* target = nullptr;  // the last of them; the next one, if he can't pay for any
    const T_NobilityInfo* lastRank = nullptr;     // that it leads into
    bool isBeyondRank = false;                    // the next ones need a higher rank
    std::vector<TypeResInfoBig> costs;            // of all of them together
    std::vector<TypeResInfoBig> lacking;          // of the next one, if he can't pay for any
};
TalentPlan PlanTalents(E_NobilityType nobility, bool looksAhead);  // looksAhead: also into the rank after the user's
void SupplyTalents(const std::vector<TypeResInfoBig>& lacking, BaseFrame* owner);  // offers what would make up for it
