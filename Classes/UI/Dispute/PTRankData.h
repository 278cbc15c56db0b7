#pragma once
#include "Classes/Logic/scene/TerritorialDisputeMainScene.h"
#include "Classes/Net/NetCenter/RankHandler.h"

class D_Canvas;

// A row of the rankings in the territorial dispute.
struct T_PTRankData {
    int rank;
    MSG_RANKUSERINFO player;
    bool operator==(const T_PTRankData& other) const { return player.userId == other.player.userId; }
};
std::vector<T_PTRankData> PTRankRows(const MSG_RESP_RANKINFO& page);
void FillPTRank(D_Canvas& row, const T_PTRankData& data, E_TDM_COLOR color);
void ShowPTLand(D_Canvas& row, const char* path, E_TDM_COLOR color);  // color none: hides the land

constexpr const char* PTColorNames[] = {"red", "yellow", "green", "blue", "purple"};
