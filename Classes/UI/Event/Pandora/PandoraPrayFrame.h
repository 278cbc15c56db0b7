#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_PlayerResType : int;
struct T_PandoraDice;

// The well of fates: the five dice that lie in it, those that the user holds, and prayers.
class PandoraPrayFrame : public BaseFrame2 {
  public:
    static inline Single<PandoraPrayFrame> m_pThis;
    PandoraPrayFrame() : BaseFrame2("PandoraPray.xml", Frame_Centred) {}
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void Refresh(bool keepScroll);
    void _Sel(int value);  // a held die by its kind; -1 to -5: what lies in a slot; 0: whatever there is

    // For the guide: the user sees his dice as if its own prayer was still to be said.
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
    std::array<bool, 5> m_fresh{};  // slots that have just been asked for
    int m_selection = 0;
    bool m_rehearses = false;
};
