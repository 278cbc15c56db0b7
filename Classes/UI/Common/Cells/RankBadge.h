#pragma once
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

// Shows a rank and, for the best three, a medal behind it.
inline void ShowRankBadge(D_Paths& cell, int rank, const char* medal = "CanvasMain.ImgRankNumBg",
                          const char* label = "CanvasMain.LabelRank") {
    Tool_FillRankInfo(rank, cell.Get<D_Image>(medal), cell.Get<D_Label>(label), "HeroChampionship");
}
