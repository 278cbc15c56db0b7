/*
 * Draws the garden's board and turns touches on it into requests. m_shown holds the cells as last
 * copied from the player's data: comparing it with newer data tells _onPlayGridEffect which cells
 * need an effect, and _setGridType draws covers and treasures from it. Treasures lie on pooled
 * canvases in m_pieces, keyed by their upper left cell and reused from one drawing to the next. A
 * touch changes no cell itself: it sends an operation or opens the identify frame.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/DreamLand/DreamLandIdentifyFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandMainFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

// ---- redrawing

void DreamLandMainFrame::_onRefreshGrids() {
    // The copy comes first, because _setGridType reads m_shown. Going up through the cells matters
    // for large pieces: if the upper left cell has nothing to show yet, its turn frees the piece,
    // and a later open cell of the same piece brings it back.
    _keepBoard();
    for (int cell = 0; cell < Cells; ++cell) _setGridType(cell);
}

void DreamLandMainFrame::_keepBoard() { std::ranges::copy(player().GetDreamLandInfo().cells, m_shown.begin()); }

// Draws the board after the effects of the last change.
void DreamLandMainFrame::_redrawSoon() {
    D_Control* board = Get("#CanvasCenter");
    // Drops a redraw that is still waiting, so changes in quick succession lead to one redraw, 0.3
    // seconds after the last.
    board->stopAllActions();
    board->runAction(act::sequence({act::delay(0.3f), act::call([this] { _onRefreshGrids(); })}));
}

// Must run before m_shown takes the new cells, because the difference between the two is what
// tells where something changed; the argument only picks the effect.
void DreamLandMainFrame::_onPlayGridEffect(int change) {
    enum { Dug = 766, Blown = 767, Burst = 773 };
    for (int cell = 0; cell < Cells; ++cell) {
        const u8 before = m_shown[size_t(cell)].content;
        if (before == player().GetDreamLandInfo().cells[cell].content) continue;
        D_Control* grid = m_grids[size_t(cell)];
        // A bomb lies in an open cell, so its burst plays on the piece that shows it and the cover
        // is left alone.
        if (before == Dream_Bomb) {
            _playUIEffect(Burst, &_pieceAt(cell));
            continue;
        }
        _playUIEffect(change == Dream_Dig ? Dug : Blown, grid);
        // The cover turns transparent and takes no more touches, but isn't hidden here.
        // _setGridType gives both back when the cell is covered again.
        grid->setOpacity(0);
        grid->SetTouchEnable(false);
    }
    _keepBoard();  // the next change may come before the board is drawn
}

void DreamLandMainFrame::_setGridType(int cell) {
    const u8 content = m_shown[size_t(cell)].content;
    D_Control* grid = m_grids[size_t(cell)];
    grid->setVisible(content == Dream_Covered);
    if (content == Dream_Covered) {
        grid->setOpacity(255);
        grid->SetTouchEnable(true);
    }
    content <= Dream_Empty ? _freePiece(cell) : _setTreasurePosition(cell, content);
}

// ---- pieces: treasures that were dug up. A large piece shows through each of its open cells.

struct Footprint {
    int cell;  // the piece's upper left cell
    int columns, rows;
};

// The tens of the content tell the size of the piece, and the distance from Dream_Square or
// Dream_Wide tells which part lies in this cell, counted row by row. Dream_Square + 3 is one
// column right and one row down, so the piece begins at cell - 1 - DreamLandColumns. Dream_Wide +
// 4 gives the same step, since 4 % 3 and 4 / 3 are both 1.
static Footprint footprintOf(int cell, u8 content) {
    if (content / 10 == 2)
        return {cell - (content - Dream_Square) % 2 - (content - Dream_Square) / 2 * DreamLandColumns, 2, 2};
    if (content / 10 == 3)
        return {cell - (content - Dream_Wide) % 3 - (content - Dream_Wide) / 3 * DreamLandColumns, 3, 2};
    return {cell, 1, 1};
}

// Each open cell of a large piece comes here and leads to the same upper left cell, so they share
// one canvas and the last call decides what it shows. A content without a table row, or whose
// piece would begin before cell 0, draws nothing.
void DreamLandMainFrame::_setTreasurePosition(int cell, u8 content) {
    const auto* item = First(StaticDB::GetDreamLandConfig().items, &T_DreamLandItemData::ID, u16(content));
    const Footprint place = footprintOf(cell, content);
    if (!item || place.cell < 0) return;
    const Size unit = Get("#CanvasCenter.Model")->getContentSize();
    const Size size(unit.width * item->PicZoomX, unit.height * item->PicZoomY);
    const int row = place.cell / DreamLandColumns, column = place.cell % DreamLandColumns;
    // Rows count from the top but heights from the bottom, hence DreamLandRows - row. A 2 by 2
    // piece at row 0, column 2 has its middle 3 units across and DreamLandRows - 1 units up.
    const float middleX = (float(column) + float(place.columns) / 2) * unit.width;
    const float middleY = (float(DreamLandRows - row) - float(place.rows) / 2) * unit.height;
    // A large piece takes no touch until its kind is dug up completely; a piece of one cell does
    // at once.
    const bool isWhole =
        place.columns == 1 || player().IsDreamLandGridRewardGetAll(place.columns == 2 ? Dream_Square : Dream_Wide);
    D_Canvas& piece = _pieceAt(place.cell);
    piece.setContentSize(size);
    piece.setPosition(std::trunc(middleX - size.width / 2), std::trunc(middleY - size.height / 2));
    piece.SetTouchEnable(isWhole && !player().IsInSettlement(Activity_DreamLand));
    _fillPiece(piece, place.cell, content, item->IMG);
}

// The piece at the cell, a piece that isn't in use, or a new one.
D_Canvas& DreamLandMainFrame::_pieceAt(int cell) {
    // Looking for the cell's own piece first keeps a cell from getting two canvases.
    auto piece = std::ranges::find(m_pieces, cell, &Piece::cell);
    if (piece == m_pieces.end()) piece = std::ranges::find(m_pieces, -1, &Piece::cell);
    if (piece == m_pieces.end()) {
        auto* board = Get<D_Canvas>("#CanvasCenter");
        auto* canvas = static_cast<D_Canvas*>(Get<D_Canvas>("#CanvasCenter.Model")->Clone());
        board->Append(canvas, FormatText("Piece%d", {m_pieces.size()}));
        canvas->setZ(-1);  // under the cells
        canvas->setAnchor({0.5f, 0.5f});
        m_pieces.push_back({canvas, -1});
        piece = m_pieces.end() - 1;
    }
    piece->cell = cell;
    // Callers get the canvas and not the Piece, because a later push_back may move the Pieces but
    // not the canvases they point to.
    return *piece->canvas;
}

void DreamLandMainFrame::_freePiece(int cell) {
    const auto piece = std::ranges::find(m_pieces, cell, &Piece::cell);
    if (piece == m_pieces.end()) return;
    piece->canvas->setVisible(false);
    piece->cell = -1;
}

// How much an item on the board brings.
static i64 amountOf(u8 content) {
    // The tens choose the group and the last digit the entry: content 43 reads group 101 with 3. A
    // missing group or entry gives 0, and _fillPiece then hides the number.
    const auto* group = First(StaticDB::GetDreamLandConfig().itemRewards, &T_DreamLandItemRewardData::ID,
                              u16(content / 10 == 4 ? 101 : 102));
    const auto* reward = group ? Nth(group->Reward, content % 10) : nullptr;
    return reward ? i64(reward->amount) * player().GetDreamLandInfo().multiple : 0;
}

// Large pieces have larger pictures, each in the middle.
static void fit(D_Control& icon, const D_Canvas& piece, D_Canvas& model) {
    const Size cell = model.getContentSize(), drawn = model.Get("ImgIcon")->getContentSize(),
               size = piece.getContentSize();
    // Measured on the model, because the piece's own icon may have been resized by an earlier
    // call. An icon of 60 in a cell of 80 becomes 120 in a piece of 160, with 20 left on each
    // side.
    const Size own(drawn.width * size.width / cell.width, drawn.height * size.height / cell.height);
    icon.setContentSize(own);
    icon.setPosition((size.width - own.width) / 2, (size.height - own.height) / 2);
}

void DreamLandMainFrame::_fillPiece(D_Canvas& piece, int cell, u8 content, const std::string& picture) {
    constexpr u16 Way = 769, Fuse = 774;
    constexpr float Beat = 0.2f;
    const i64 amount = content >= Dream_Item ? amountOf(content) : 0;
    D_Control* icon = piece.Get("ImgIcon");
    fit(*icon, piece, *Get<D_Canvas>("#CanvasCenter.Model"));
    piece.setVisible(true);
    piece.Image("ImgIcon", picture);
    piece.Visible("LableRewardNum", amount > 0);
    piece.Text("LableRewardNum", "%d", amount);
    piece.OnClick([this, cell](D_Control*) { _onClickTreasure(cell); }, Audio_None);
    // A reused canvas may still pulse as a bomb. The actions stop before the scale is reset,
    // because the pulse can be cut off anywhere between 0.9 and 1.1.
    piece.stopAllActions();
    piece.setScale(1);
    icon->ResetEffectTags(content == Dream_Exit   ? std::vector{Way}
                          : content == Dream_Bomb ? std::vector{Fuse}
                                                  : std::vector<u16>());
    if (content != Dream_Bomb) return;
    piece.runAction(act::forever(act::sequence(
        {act::scaleTo(Beat, 1.1f), act::scaleTo(Beat, 1), act::scaleTo(Beat, 0.9f), act::scaleTo(Beat, 1)})));
}

// ---- touches

void DreamLandMainFrame::_setGridsTouchEnable(bool enable) {
    for (D_Control* grid : m_grids) grid->SetTouchEnable(enable);
    for (const Piece& piece : m_pieces) piece.canvas->SetTouchEnable(enable);
}

void DreamLandMainFrame::_onClickGrid(int cell) {
    constexpr int NoPlays = 195354;
    if (player().IsInSettlement(Activity_DreamLand) || Refuse(!player().GetDreamLandInfo().plays, NoPlays)) return;
    RequestDreamLandGameOperate(Dream_Dig, u8(cell / DreamLandColumns), u8(cell % DreamLandColumns));
}

void DreamLandMainFrame::_onClickTreasure(int cell) {
    if (player().IsInSettlement(Activity_DreamLand)) return;
    const u8 row = u8(cell / DreamLandColumns), column = u8(cell % DreamLandColumns);
    // Read from the player's data, because m_shown may be older. For a large piece the cell is its
    // upper left one.
    const u8 content = u8(player().GetDreamLandGridData(row, column));
    // Items are tested before the treasures below, because their contents would pass the
    // Dream_Small test too and open the identify frame.
    if (content >= Dream_Item) return RequestDreamLandGameOperate(Dream_Collect, row, column);
    if (content == Dream_Bomb) return RequestDreamLandGameOperate(Dream_Blast, row, column);
    if (content == Dream_Exit) {
        m_isStale = true;
        RequestDreamLandGameOperate(Dream_Leave, row, column);
        return _setGridsTouchEnable(false);  // until the next board has come
    }
    if (content < Dream_Small) return;
    // More than ItemSpace empty slots are needed: with an ItemSpace of 5, five are refused and six
    // are enough.
    const bool hasRoom = CItemMgr::m_pThis->GetEmptyItemGridNum() > StaticDB::GetDreamLandConfig().ItemSpace;
    if (!Refuse(!hasRoom, Phrase::BagFull)) DreamLandIdentifyFrame::m_pThis->Show(content);
}
