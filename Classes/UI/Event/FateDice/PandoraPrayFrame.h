#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_PlayerResType : int;
struct T_PandoraDice;

// The Well of Fates: the five dice that lie in it, the player's other dice, and prayers.
class PandoraPrayFrame : public BaseFrame2 {
  public:
    static inline Single<PandoraPrayFrame> m_pThis;
    PandoraPrayFrame() : BaseFrame2("PandoraPray.xml", Frame_Centred) {}
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void Refresh(bool keepScroll);
    void _Sel(int value);  // above 0: a held die of that kind; -1 to -5: the die in a slot; 0: the first die

    // For the guide: shows the player's dice as if the guide's own prayer was still to be said.
    void Rehearse(bool on);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _refreshInfo();
    void _refreshSuits();
    void _refreshListBox(bool keepScroll);
    void _refreshSel();
    void _refreshBtns();
    void _refreshRes(E_PlayerResType type);
    void _fillDie(D_Canvas& cell, const T_ItemCustomData& die);
    const T_PandoraDice* _selected() const;
    void _pray();
    void _doPray();
    void _putIn();
    void _takeOut();

    D_ListBox_Binder<T_ItemCustomData> m_dice;
    std::array<bool, 5> m_fresh{};  // slots into which the player has just put a die
    int m_selection = 0;
    bool m_rehearses = false;
};
