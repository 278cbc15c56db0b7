#pragma once
#include "Classes/DBC/StaticDB_Evolution.h"
#include "Classes/Logic/Event/Dragons/DragonBoard.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The hatching: dragons that grow as they meet on a board. The player's swipe is shown at once; the server's answer
// brings the new dragons, and until it has come no other swipe counts.
class VazeriVizuruvirFrame : public BaseFrame2 {
  public:
    static inline Single<VazeriVizuruvirFrame> m_pThis;
    VazeriVizuruvirFrame() : BaseFrame2("VazeriVizuruvirFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Refresh(bool hasMoved);  // true: the answer to a swipe
    void TakeBack();              // the server refuses a swipe or an item: dragons go home, and can be chosen again
    void Update(float);

    // ---- items: VazeriVizuruvirFrame_Items.cpp
    void ClearRequest();  // the server has answered the use of an item
    void UstItemRefresh(int item);
    void PlayAnimations();           // of the item that was just used
    void PlayPhysicalPowerEffect();  // the gained strength flies to its place

    void GetAchieveItemReward(const std::vector<int>& claimed);  // shows the rewards of these achievements

  private:
    using Board = DragonBoard::Levels;
    void _initUI() override;
    void _initData() override;
    void _redraw(bool hasMoved);
    void _refreshRed();
    void _refreshCounts();
    void _setEndState(bool isOver);
    void _hearResumption();

    // ---- the board: VazeriVizuruvirFrame_Board.cpp
    void _bindBoard();
    void _clearBoard();
    void _touchDown(int, int x, int y, D_Control*);
    void _touchMove(int, int x, int y, D_Control*);
    engine::Point _onBoard(int x, int y) const;
    bool _isAwaiting() const;
    void _swipe(DragonBoard::E_Way way);
    void _arrive(const DragonBoard::Step& step);
    void _glow(size_t cell, int level);
    void _takeBoard(bool hasMoved);
    void _draw(const Board& board);
    void _offerNewBoard();

    // ---- items
    void _openItem(int item);
    void _useViewVisble(bool visible);
    void _leaveItem();
    void _markCells();
    void _touchBox(size_t cell);
    void _choose(int cell);
    void _swapChosen();
    void _pulseStrength();

    // ---- achievements: VazeriVizuruvirFrame_Achievements.cpp
    void _initListBox();
    void _listAchievements();
    void _fillAchievement(D_Canvas& cell, const T_EvolutionAchievement* achievement, int index);
    void _showAchievementReward(const T_EvolutionAchievement& achievement);

    std::array<D_Canvas*, DragonBoard::Cells> m_cells{};
    std::array<engine::Point, DragonBoard::Cells> m_homes{};
    Board m_shown{}, m_moved{};  // the board as the server told it, and as the last swipe leaves it
    engine::Point m_touch;
    bool m_isSwiped = false;                          // a touch swipes only once
    int m_moving = 0;                                 // dragons that are moving
    bool m_isStale = false;                           // the server told something while dragons moved
    i64 m_awaits = 0;                                 // until then the answer to a swipe is awaited
    int m_item = 0;                                   // the item in use, as a resource; 0: none
    bool m_isPending = false;                         // the use of m_item isn't answered yet
    int m_first = -1, m_second = -1, m_trapped = -1;  // cells that were chosen for m_item
    D_ListBox_Binder<const T_EvolutionAchievement*> m_achievements;
};
