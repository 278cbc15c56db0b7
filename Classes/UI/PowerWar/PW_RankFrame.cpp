/*
 * Asks the server for the ranking when the screen opens and shows placeholders until the answer
 * comes. Server_RespPWRank then decides between the present war, the last one and an empty page,
 * and passes the two sides to _fillSide. An answer that arrives after the screen has closed is
 * dropped.
 */
#include "Classes/UI/PowerWar/PW_RankFrame.h"

#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_Canvas.h"

#define MAIN "Base.CanvasMain."

enum E_Title : int { LastWar = 192011, ThisWar = 192012 };

void PW_RankFrame::_initData() {
    RequestPWRank();
    Visible({{"Base.CanvasMain", true},
             {"Base.CanvasEmpty", false},
             {MAIN "LabelLoading", false},
             {MAIN "L", false},
             {MAIN "R", false},
             {"#Img_L", false},
             {"#Img_R", false}});
    for (const char* score : {"#L_Num", "#R_Num"}) Text(score, "0");
    // The stage gives a provisional title, which the answer replaces.
    TextId("#Title", Player_PowerWar::m_pThis->GetStage() == PowerWar_Enrolling ? LastWar : ThisWar);
}

void PW_RankFrame::Server_RespPWRank(const MSG_RESP_POWERWAR_RANK& ranks) {
    if (!IsShow()) return;
    // A shown number of 0 means that there is no ranking, and one below season means an earlier
    // war. With season 5, shown 4 gives the last war and its winner's mark, while shown 5 gives
    // this war and no mark.
    const bool isLast = ranks.shown < ranks.season;
    const int winner = isLast && ranks.shown ? Player_PowerWar::m_pThis->GetInfo().lastWinner : 0;
    TextId("#Title", isLast || !ranks.shown ? LastWar : ThisWar);
    Visible({{"Base.CanvasMain", ranks.shown},
             {"Base.CanvasEmpty", !ranks.shown},
             {MAIN "LabelLoading", false},
             {"#Img_L", winner == 1},
             {"#Img_R", winner == 2}});
    if (!ranks.shown) return;
    const auto sides = ranks.sides();
    // The sides may come in either order, so the index of side 1 is looked up, and 1 - left is the
    // other.
    const size_t left = sides[0].side == 1 ? 0 : 1;
    Text("#L_Num", "%lld", i64(sides[left].score));
    Text("#R_Num", "%lld", i64(sides[1 - left].score));
    _fillSide(*Get<D_Canvas>(MAIN "L"), sides[left]);
    _fillSide(*Get<D_Canvas>(MAIN "R"), sides[1 - left]);
}

void PW_RankFrame::_fillSide(D_Canvas& list, const PowerWarBest& side) {
    constexpr const char* Medals[] = {"numglodbk", "numsilverbk", "numcopperbk"};
    list.setVisible(true);
    list.ForEach("A_%d", 1, int(side.players.size()), [&](D_Canvas& row, int rank) {
        // Rows beyond count are hidden and left unfilled. Medals has three names, so a visible
        // row's rank must not exceed 3.
        row.setVisible(rank <= side.count);
        if (!row.isVisible()) return;
        const PowerWarPlayer player = side.players[size_t(rank) - 1];
        row.Image("Item.ImgRankNumBg", "ui/res/chatnew/%s.png", Medals[rank - 1]);
        row.Text("Item.LabelRank", "%d", rank);
        auto* head = row.Get<D_AvatarCanvas>("Item.CanvasHead");
        head->SetAvatar(HeadInfo(player.head));
        head->SetTouchUserId(player.user);
        head->SetTouchEnable(player.user != 0);
        row.Text("Item.LabelName", PlainText(TextOf(player.name)));
        row.Text("Item.Num", "%d", i32(player.value));
    });
}
