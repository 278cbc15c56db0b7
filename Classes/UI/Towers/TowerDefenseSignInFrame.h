#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase2.h"

// The daily boxes of the Towers of the pass: one for everybody, which comes again for a video, and one for buyers of
// the privilege.
class TowerDefenseSignInFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseSignInFrame> m_pThis;
    TowerDefenseSignInFrame() : FormBase2("TowerDefenseSignInFrame.xml", Frame_Centred) {}
    void Refresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _showTime();
    void _showBox(const std::string& canvas, bool isReady, bool isEmpty);
    void _openDaily();
    void _openGift();
    void _open(const std::string& canvas, std::function<void()> claim);
};
