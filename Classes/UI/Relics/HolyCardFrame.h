#pragma once
#include "Classes/UI/Common/FormBase2.h"

struct HolyCardInfo;
struct TypeResInfoBig;

// Two cards for diamonds: each brings a gift at once, and one every day for a while.
class HolyCardFrame : public FormBase2 {
  public:
    static inline Single<HolyCardFrame> m_pThis;
    HolyCardFrame() : FormBase2("HolyCard.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _fillCard(D_Canvas& canvas, const HolyCardInfo& card);
    void _fillRewards(D_Canvas& canvas, const char* row, const std::vector<TypeResInfoBig>& rewards, bool had);
    void _use(int number);
    void _update();
};
