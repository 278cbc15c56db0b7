#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// The great forge: nine places where weapons are made, and the ways to buyers, tasks, packs and the shop.
class ForgeMainFrame : public BaseFrame2 {
  public:
    static inline Single<ForgeMainFrame> m_pThis;
    ForgeMainFrame() : BaseFrame2("ForgeMain.xml", Frame_Centred) {}
    void Show() override;
    void Refresh();
    void Collect(int place, u8 weapon);  // the weapon flies to where weapons are sold

  private:
    void _initUI() override;
    void _initData() override;
    bool _isOpen();  // false: the event is over, and the screen closes
    void _update(float);
    void _refreshPlace(int place);
    void _refreshTime(int place);
    void _click(int place);
    D_Canvas& _place(int place);

    std::array<bool, 9> m_works{};  // places with an unfinished weapon
};
