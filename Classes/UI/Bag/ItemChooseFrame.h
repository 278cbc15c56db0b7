#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A candidate. The caller keeps them until he is answered: the choice is marked there.
struct T_ItemChooseData {
    enum E_Type : i32 { Resource, Item, OwnHero, Hero };
    i32 type;
    u16 id, haveNum, needNum, selected;
};

// Which material to use? GetReturnValue() tells its place, too.
class ItemChooseFrame : public AlertSimpleFrame {
  public:
    static inline Single<ItemChooseFrame> m_pThis;
    ItemChooseFrame() : AlertSimpleFrame("HeroChooseFrame.xml") {}
    virtual void Show(std::vector<T_ItemChooseData>& candidates, bool animated);
    void Close(bool) override { AlertSimpleFrame::Close(true); }

  private:
    using Candidate = T_ItemChooseData*;
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _onClickButtonOK() override;
    void _fill(D_Canvas& cell, Candidate candidate);
    void _mark(int chosen);
    bool _choose(D_Canvas& cell, Candidate candidate, int index);

    D_ListBox_Binder<Candidate> m_list;
    int m_chosen = -1;
    float m_left = 0;  // of the list, as the layout placed it
};
