#pragma once
#include "Classes/DBC/Phrase.h"
#include "uitoolkit/D_Canvas.h"

// Shows a rank and, for the best three, a medal behind it.
inline void ShowRankBadge(D_Paths& cell, int rank, const char* medal = "CanvasMain.ImgRankNumBg",
                          const char* label = "CanvasMain.LabelRank") {
    constexpr std::array Medals{"numglodbk", "numsilverbk", "numcopperbk"};
    const bool hasMedal = rank >= 1 && rank <= int(Medals.size());
    cell.Visible(medal, hasMedal);
    if (hasMedal) cell.Image(medal, "ui/res/HeroChampionship/%s.png", Medals[size_t(rank) - 1]);
    rank > 0 ? cell.Text(label, "%d", rank) : cell.TextId(label, Phrase::Unranked);
}
