#pragma once
#include <deque>

#include "Classes/Logic/Event/MiniGame/BatBoard.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameMainBaseFrame.h"

class D_Image;

// The bats' perch: cards fly from the board to the perch. The server confirms each move before it is shown, and a move
// that comes while a card flies waits.
class MiniGameBatMainFrame : public MiniGameMainBaseFrame {
  public:
    static inline Single<MiniGameBatMainFrame> m_pThis;
    MiniGameBatMainFrame() : MiniGameMainBaseFrame("MiniGameBatMainFrame.xml", Activity_Bat) {}
    void ShowFrame() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshTop() override;
    void _updateCD() override;
    void _startGame() override;
    void _operateGame(u8 result, u8 operation, u32 value) override;
    void _updateInitDailyData() override { _requestGameInfo(false); }
    void _onClickButtonRank() override;
    void _onClickButtonModule() override;

    // ---- what the player does
    void _ask(E_BatOperation operation, int value = 0);  // sends nothing while an answer is awaited
    void _requestGameInfo(bool withCards);
    void _tapCard(int key);
    void _tapColumn(int column);
    void _useShuffle();
    void _useMoveOut();
    void _next();
    void _sweep();
    void _endGame(bool canPay, bool revives);

    // ---- the board: MiniGameBatMainFrame_Board.cpp
    void _clearBoard();
    void _deal();
    engine::Point _homeOf(const BatBoard::Card& card);  // where it lies on the board
    void _placeCard(const BatBoard::Card& card);
    void _showCard(const BatBoard::Card& card);
    void _stir();
    void _playNext();
    void _play(u8 operation, u32 value);
    void _flyToPerch(D_Control& from, u8 kind, size_t place, float seconds);
    void _fly(D_Control& from, u8 kind, D_Control& to, float seconds, std::function<void()> landed);
    void _landed();
    void _moveAside();
    void _showPerch(size_t first = 0, int from = 0, float wait = 0);  // cards slide in from so many places away
    void _showColumns();
    void _openLock();
    bool _checkGameOver();  // true if the board is won, or the perch is full
    bool _isCleared() const { return m_isDealt && m_board.IsEmpty(); }
    void _showCleared(bool isCleared);
    size_t _room() const;

    static constexpr const char* Lock = "CanvasMain.CanvasSlot.ImageLock";  // the lock on the perch's seventh place
    BatBoard m_board;
    std::map<int, D_Image*> m_images;  // images of the cards, by key
    std::vector<D_Image*> m_spare, m_flying;
    std::vector<engine::Point> m_places;     // places on the perch
    std::deque<std::pair<u8, u32>> m_moves;  // moves that are confirmed, but not shown yet
    std::deque<int> m_taps;
    bool m_isBusy = false, m_isStirring = false;
    bool m_isDealt = false;  // until then the empty board doesn't mean a victory
    i64 m_awaits = 0;        // until then no second request is sent
    i64 m_playAsked = 0;     // when the server was last asked for the next play, each second until it answers
};
