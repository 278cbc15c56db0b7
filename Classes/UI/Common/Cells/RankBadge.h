#pragma once
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

// The player's own row has a ground of its own, if the layout has two.
inline void ShowRankGround(D_Paths& cell, bool isOwn) {
    if (cell.GetControl("ImgBgMine") && cell.GetControl("ImgBg"))
        cell.Visible({{"ImgBgMine", isOwn}, {"ImgBg", !isOwn}});
}

// Shows a rank and, for the best three, a medal behind it.
inline void ShowRankBadge(D_Paths& cell, int rank, const char* medal = "CanvasMain.ImgRankNumBg",
                          const char* label = "CanvasMain.LabelRank") {
    Tool_FillRankInfo(rank, cell.Get<D_Image>(medal), cell.Get<D_Label>(label), "HeroChampionship");
}

// A rank is written larger than the word for who has none, which is short in one language.
inline void SizeRank(D_Paths& cell, int rank, int unranked = 28) {
    constexpr int Ranked = 36, Short = 30;
    const int size = rank > 0 ? Ranked : g_Lang == Lang_Thai ? Short : unranked;
    cell.Get<D_Label>("CanvasMain.LabelRank")->SetFontSize(float(GetFixedPos(size)));
}
