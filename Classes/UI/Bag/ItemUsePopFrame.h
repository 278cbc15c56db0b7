#pragma once
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/CountEditor.h"

enum E_UseType : int {
    UseType_DungenTicket = 1,  // at most as many as there is room for attempts
    UseType_Plain = 2,
    UseType_PassExp = 3,  // at most as many as the season pass can still take
};

// Chooses how many of an item to use, on the screen that needs it.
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
