#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Bag/ItemPopFrame.h"
#include "Classes/UI/Common/CountEditor.h"

// Opens several gifts at once, with the same choice for each.
class OpGiftPopFrame : public ItemPopFrame {
  public:
    static inline Single<OpGiftPopFrame> m_pThis;
    OpGiftPopFrame() : ItemPopFrame("OpGiftPopNew.xml") {}
    void ShowPop(int count, int choice, u16 gift, const T_GiftItem& reward);

  private:
    void _initUI() override;
    void _refresh();
    int _most() const;

    u16 m_gift = 0;
    int m_choice = 0;
    T_GiftItem m_reward{};  // the chosen reward of a single gift
    CountEditor m_count;
};
