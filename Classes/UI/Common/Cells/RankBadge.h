#pragma once
#include "uitoolkit/D_Canvas.h"

// Rank and, for the best three, a medal behind it.
inline void ShowRankBadge(D_Paths& cell, int rank) {
    constexpr std::array Medals{"numglodbk", "numsilverbk", "numcopperbk"};
    const bool hasMedal = rank >= 1 && rank <= int(Medals.size());
    cell.Visible("CanvasMain.ImgRankNumBg", hasMedal);
    if (hasMedal) cell.Image("CanvasMain.ImgRankNumBg", "ui/res/HeroChampionship/%s.png", Medals[size_t(rank) - 1]);
    cell.Text("CanvasMain.LabelRank", "%d", rank);
}
