#pragma once
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/CountEditor.h"

enum E_UseType : int {
    UseType_DungenTicket = 1,  // as many as there is room for attempts
    UseType_Plain = 2,
    UseType_PassExp = 3,  // as many as the battle pass still takes
};

// How many of an item to use, on the screen where it is needed.
class ItemUsePopFrame : public ItemPopFrame {
  public:
    static inline Single<ItemUsePopFrame> m_pThis;
    ItemUsePopFrame() : ItemPopFrame("ItemUsePopNew.xml") {}
    void UseItem(E_UseType type, u16 itemId, u16 count);
    int GetChosenCount() { return m_count.Get(); }

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _use();
    int _most() const;

    u16 m_itemId = 0;
    E_UseType m_useType = UseType_Plain;
    CountEditor m_count;
};
