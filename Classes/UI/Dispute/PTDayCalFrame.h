#pragma once
#include "Classes/UI/Common/FormBase.h"

struct T_PTerritoryDanScore;

// The change of the player's rank after a match of the territorial dispute. It waits until he opens the map again.
class PTDayCalFrame : public FormBase {
  public:
    static inline Single<PTDayCalFrame> m_pThis;
    PTDayCalFrame() : FormBase("PTDayCalFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void SetDayCal(int score, int before, int figure);
    void CheckShow();
    bool KeyBackClick() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _showDan(const char* path, const T_PTerritoryDanScore* dan);

    int m_score = -1, m_before = 0, m_figure = 0;
    float m_home = 0;  // where the layout placed the new rank
};
