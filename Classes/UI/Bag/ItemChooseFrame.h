#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A material to choose from. The caller's list must live until the answer: the choice is marked in it.
struct T_ItemChooseData {
    enum E_Type : i32 { Resource, Item, OwnHero, Hero };
    i32 type;
    u16 id, haveNum, needNum, selected;
    std::string GetIcon() const;  // of a resource or an item
};

// Chooses a material. GetReturnValue() is its place in the list.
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
    float m_left = 0;  // left edge of the list in the layout
};
