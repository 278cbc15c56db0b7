#pragma once
#include "Classes/Logic/Event/MiniGame/CarnivalBoard.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "engine/Geometry.h"

class D_Canvas;
class D_Image;

// The lantern feast: dishes are added, merged and served to guests. The server decides each move; its answer is shown
// as dishes that fly, and several may fly at once.
class MiniGameCarnFrame : public BaseFrame2 {
  public:
    static inline Single<MiniGameCarnFrame> m_pThis;
    MiniGameCarnFrame() : BaseFrame2("MiniGameCarnFrame.xml", Frame_Centred) {}
    void ShowFrame() override;
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    static constexpr int None = CarnivalBoard::None;
    void _initUI() override;
    void _initData() override;

    // ---- what the player does
    bool _checkOpt(int box = None) const;  // true if a move may begin at this box; None: at any box
    void _selItem(int box);
    void _clickBox(int box);
    void _add();
    void _delete();
    void _serve(size_t row);
    void _operate(E_CarnivalOperation operation, CarnivalPlace first = {}, CarnivalPlace second = {}, u8 target = 0);
    bool _isActivityOver(int textId) const;

    // ---- what the server tells
    void _refresh(E_ACTIVITY_TYPEID activity);
    void _refreshOpt();
    void _syncDishTarget();
    void _updateInitDailyData();

    // ---- counts and buttons around the board
    void _updateSecond(float);
    void _refreshTop();
    void _refreshReds();

    // ---- the board: MiniGameCarnFrame_Board.cpp
    void _copyAll();
    void _refreshBox();
    void _refreshBoxItem(int box, bool sync);
    void _refreshDishTarget();
    void _refreshBoxDishTarget();
    D_Canvas* _dishIn(int box) const { return m_dishes[size_t(box)]; }

    // ---- flying dishes: MiniGameCarnFrame_Flights.cpp
    struct Flight {
        E_CarnivalChange change;
        int first, second = None;     // boxes
        size_t row = 0;               // row of the guests' target that is served
        CarnivalDishTarget target{};  // the served target
    };
    void _playOpt(const Flight& flight);
    void _playDelete();
    void _playServe(const Flight& flight);
    void _leave(int box);  // the box's dish flies away
    D_Image* _getFlyImage(const std::string& file, const D_Control& from);
    void _flyDish(const std::optional<Flight>& flight, u16 dish, const D_Control& from, const D_Control& to,
                  float seconds, float pause = 0);
    void _flyEnd(D_Image* image);
    void _showMerged(int box);
    void _flyRewards(const Flight& flight);
    void _flyOneToTarget(const D_Image& reward, float offset, const D_Control& to, float seconds);
    void _flyEndTarget(D_Image* image);
    void _stopFly(int box);
    void _stopAllEffect();
    engine::Point _cornerOf(const D_Control& control);  // for flying pictures

    CarnivalBoard m_board;
    std::vector<D_Canvas*> m_dishes;  // each box's dish, without the ground below it
    int m_selected = None;
    bool m_isCurrent = false;  // the board shows the server's record; false: the next record is shown without movements
    bool m_isDeleting = false, m_isLastDay = false;
    std::optional<bool> m_hasEnergy;  // as it is shown; none: not yet

    std::map<D_Image*, std::optional<Flight>> m_flying;  // dishes in flight; none: the second dish of a target
    std::vector<D_Image*> m_rewards, m_idle;
};
