#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_PandoraStoreItem;

// A page of the dice store: the goods of a shop, and how many of the chosen goods the player can have.
class PandoraStorePage : public BaseSubFrame {
  public:
    void Close(bool animated) override;
    using BaseSubFrame::Refresh;
    void Refresh(bool keep) override;

  protected:
    enum E_Verdict : int { TooDear = 0, NoRoom = -1, SoldOut = -2 };  // above 0: how many the player can have

    PandoraStorePage(std::string layout, int shop) : BaseSubFrame(std::move(layout), Frame_Centred), m_shop(shop) {}
    void _beginUI() override;
    void _beginData() override;
    u16 _currency() const;

    // ---- each page overrides these
    virtual void _describe(const T_PandoraStoreItem& goods);
    virtual void _showTotal(const T_PandoraStoreItem& goods, int count, bool isTooDear);
    virtual void _refuse(const T_PandoraStoreItem& goods, int verdict);
    virtual void _order(const T_PandoraStoreItem& goods, int count);

  private:
    void _refreshListViewItems(bool keep);
    void _fillGoods(D_Canvas& cell, const T_PandoraStoreItem* goods);
    void _choose(const T_PandoraStoreItem* goods);
    void _refreshSparInfo();
    void _refreshRes();
    void _checkAgain();
    void _judge(int count);
    static int _judgeOf(const T_PandoraStoreItem& goods);
    void _buy();

    const int m_shop;
    D_ListBox_Binder<const T_PandoraStoreItem*> m_list;
    const T_PandoraStoreItem* m_goods = nullptr;  // the chosen goods
    int m_verdict = TooDear;
};
