#pragma once
#include "Classes/Logic/Event/MiniGame/CarnivalBoard.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "engine/Geometry.h"

class D_Canvas;
class D_Image;

// The carnival: dishes are added, merged and served to guests. The server decides each move; what it answers is shown
// as dishes that fly, and several may fly at once.
class MiniGameCarnFrame : public BaseFrame2 {
  public:
    static inline Single<MiniGameCarnFrame> m_pThis;
    MiniGameCarnFrame() : BaseFrame2("MiniGameCarnFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    static constexpr int None = CarnivalBoard::None;
    void _initUI() override;
    void _initData() override;

    // ---- what he does
    bool _checkOpt(int box = None) const;  // something may begin now, there or anywhere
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

    // ---- what stands around the board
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

    // ---- what flies: MiniGameCarnFrame_Flights.cpp
    struct Flight {
        E_CarnivalChange change;
        int first, second = None;     // boxes
        size_t row = 0;               // of the target that is served
        CarnivalDishTarget target{};  // likewise
    };
    void _playOpt(const Flight& flight);
    void _playDelete();
    void _playServe(const Flight& flight);
    void _leave(int box);  // its dish flies away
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
    engine::Point _centreOn(const D_Control& control, const D_Image& image) const;

    CarnivalBoard m_board;
    std::vector<D_Canvas*> m_dishes;  // of each box: all but its ground
    int m_selected = None;
    bool m_isCurrent = false;  // the board follows the server's record; otherwise the next one is shown as it is
    bool m_isDeleting = false, m_isLastDay = false;
    std::optional<bool> m_hasEnergy;  // as it is shown

    std::map<D_Image*, std::optional<Flight>> m_flying;  // none: the second dish of a target
    std::vector<D_Image*> m_rewards, m_idle;
};
