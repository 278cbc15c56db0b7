/*
 * A ranking board is given the controls of the layout and uses _fillRow to turn a ranked player
 * into a visible row. Each filled row gets a callback that leads to _attack, and from there to an
 * attack on that player. Beside the board, Update keeps a label with the time left of the server's
 * day, which _initData also writes once on opening.
 */
#include "Classes/UI/Profile/PowerRankFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Battle/AttackOpponent.h"
#include "Classes/UI/Battle/PlunderNewFrame.h"
#include "Classes/UI/Common/Cells/D_PowerRankCellCanvas.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* OwnRow = "CanvasMain.PowerRankCellCanvas";

void PowerRankFrame::_initUI() {
    m_board.Bind(this,
                 {.list = "CanvasMain.ListViewItems",
                  .pages = "CanvasMain.NumPickerSerchCanvas",
                  .own = OwnRow,
                  .loading = "CanvasMain.LabelLoading",
                  .empty = "CanvasMain.CanvasEmpty"},
                 &PowerRankFrame::_fillRow);
}

void PowerRankFrame::_initData() {
    constexpr int ByPower = 0;
    // Update ignores its argument, so 0 serves to write the time at once instead of with the next
    // update.
    Update(0);
    // The caption is optional in the layout; without it the time label keeps its own place.
    if (GetControl("CanvasMain.CanvasTime.Caption"))
        PlaceAfter(Get("CanvasMain.CanvasTime.Caption"), Get("CanvasMain.CanvasTime.LabelTime"), 14);
    m_board.Open(ByPower);
}

void PowerRankFrame::Update(float) {
    if (IsShow()) Text("CanvasMain.CanvasTime.LabelTime", FormatTimeWith2Unit(u32(ServerDayLeft()), false));
}

// The player's own row below the list shows him as he is now, not as the server counted him last.
void PowerRankFrame::_fillRow(D_Canvas& cell, const Ranked& player) {
    T_PowerRankCustomData row{player.rank, player.head,       player.user,
                              player.name, u32(player.value), u32(player.secondValue),
                              player.flag, player.isOwn};
    // The board passes listed cells and the own row through the same function, so the address
    // tells them apart. A listed cell holds the row's canvas as a child, while the own row is that
    // canvas itself.
    auto* own = Get<D_PowerRankCellCanvas>(OwnRow);
    const bool isListed = &cell != own;
    if (!isListed) {
        row.head = my<Player_Profile>()->GetHeadInfo();
        row.name = GetMainPlayer()->GetName();
        row.power = GetMainPlayer()->GetBattlePower();
        row.stars = u32(GetMainPlayer()->GetDungensStarSum());
    }
    auto* canvas = isListed ? cell.Get<D_PowerRankCellCanvas>("PowerRankCellCanvas") : own;
    canvas->SetData(row);
    canvas->SetCallback([this](i64 user) { _attack(user); });
}

void PowerRankFrame::_attack(i64 user) {
    PlayClickSound();  // even if the button itself is silent
    // Money equal to the price is enough: at a price of 100, a player with 99 is refused and one
    // with 100 goes on.
    if (Refuse(GetMainPlayer()->GetMoney() < PlunderNewFrame::GetSearchPrice(), Phrase::TooLittleMoney)) return;
    AttackOpponent(this, user, Entrance_Ranking);
}
