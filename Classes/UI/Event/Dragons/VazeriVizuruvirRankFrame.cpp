/*
 * Shows the event's ranking with the player's own row, the time left and a way to the rewards.
 * _initUI ties the list to _fill, _initData opens the ranking and starts the clock, and _doClose
 * empties the board again.
 */
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankFrame.h"

#include "Classes/Logic/Event/Dragons/DragonEvent.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/TimeLabel.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirRankRewardFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void VazeriVizuruvirRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "#SeasonRank.ListRank",
                  .pages = "#SeasonRank.PagePickerCanvas",
                  .own = "#SeasonRank.CanvasSelf",
                  .opensFirst = true,
                  .ownIsApart = true,
                  .badge = "ImgRank"},
                 &VazeriVizuruvirRankFrame::_fill);
    Click("#BtnReward", [] { VazeriVizuruvirRankRewardFrame::m_pThis->Show(); });
}

void VazeriVizuruvirRankFrame::_initData() {
    constexpr int Ranking = 37;
    Visible({{"#SeasonRank", true}, {"#BtnReward", true}});
    m_board.Open(Ranking);
    // The info holds a span of seconds, so the server's time is added to get the moment at which
    // the screen closes itself.
    ShowTimeLeft(Get<D_Label>("#CanvasTime.LabelTime"),
                 ServerNow() + my<Player_Evolution>()->GetEvolutionInfo().seconds, [this] { Close(false); });
    // The text of the time changes its width, so the row is centred again every second, and once
    // at the start.
    const auto place = [this] { CentreRow(Get<D_Canvas>("#CanvasTime"), 0); };
    Listen(SecondPassed, place);
    place();
}

void VazeriVizuruvirRankFrame::_doClose() {
    FormBase::_doClose();
    m_board.Clear();
}

// The first value is a player's best board, the count the number of his boards.
void VazeriVizuruvirRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    constexpr int Takes = 175078;
    const MSG_RESP_AC_EVOLUTION_INFO& own = my<Player_Evolution>()->GetEvolutionInfo();
    // A place without a player shows CanvasEmpty, whose text takes the place's value. The own row
    // counts as held whatever its user id is.
    const bool isHeld = place.isOwn || place.user > 0;
    if (row.GetControl("CanvasOwn")) row.Visible({{"CanvasOwn", isHeld}, {"CanvasEmpty", !isHeld}});
    if (place.rank < 1) row.Text("LabelRank", "1000+");
    if (!isHeld) return row.TextId("CanvasEmpty.LabelTip", Takes, place.value);
    auto* parts = dynamic_cast<D_Canvas*>(row.GetControl("CanvasOwn"));
    // Rows without a CanvasOwn carry the avatar and the labels themselves.
    if (!parts) parts = &row;
    auto* avatar = parts->Get<D_AvatarCanvas>("AvatarCanvas");
    avatar->SetAvatar(place.head);
    // A negative id is passed on as 0.
    avatar->SetTouchUserId(std::max<i64>(place.user, 0));
    parts->Get<D_Label>("LabelName")->SetWidthLimit(true);
    parts->Text("LabelName", place.name);
    // The own row takes its best board and its count from the player's event info, not from the
    // ranking entry.
    parts->Text("LabelNum", "%d", place.isOwn ? i64(own.best) : place.value);
    parts->Text("labelCount", "x%d", place.isOwn ? own.boards : place.secondValue);
}
