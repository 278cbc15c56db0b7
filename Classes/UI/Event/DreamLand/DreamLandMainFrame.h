#pragma once
#include "Classes/Net/NetCenter/DreamLandHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

class D_Canvas;

// The sleeper's garden: a board that the player digs up cell by cell, for the treasures under it.
class DreamLandMainFrame : public BaseFrame2 {
  public:
    static inline Single<DreamLandMainFrame> m_pThis;
    DreamLandMainFrame() : BaseFrame2("DreamLandMainFrame.xml", Frame_Centred) {}
    void ShowFrame() override;
    void Close(bool animated) override;

  private:
    static constexpr int Cells = DreamLandRows * DreamLandColumns;
    void _initUI() override;
    void _initData() override;

    // ---- what the server tells
    void _onRefreshView(int change);
    void _refreshAll();
    void _onRefreshLabel();
    void _onRefreshMultiple();
    void _refreshReds();
    void _update(float);
    void _updateInitDailyData();
    void _openGifts();
    bool _isHasRewards() const;

    // ---- the board: DreamLandMainFrame_Board.cpp
    void _onRefreshGrids();
    void _redrawSoon();
    void _keepBoard();
    void _onPlayGridEffect(int change);
    void _setGridType(int cell);
    void _setTreasurePosition(int cell, u8 content);
    D_Canvas& _pieceAt(int cell);
    void _fillPiece(D_Canvas& piece, int cell, u8 content, const std::string& picture);
    void _freePiece(int cell);
    void _setGridsTouchEnable(bool enable);
    void _onClickGrid(int cell);
    void _onClickTreasure(int cell);

    struct Piece {
        D_Canvas* canvas;
        int cell;  // -1: the piece isn't in use
    };
    std::vector<D_Control*> m_grids;
    std::vector<Piece> m_pieces;
    std::array<DreamLandCell, Cells> m_shown{};
    bool m_isStale = false;  // the next news draw the whole board: an answer may be lost, or the player leaves it
};
