#pragma once
#include "Classes/UI/Common/FormBase.h"

// The newer boss of the Sand Table. The player chooses his strength, skill by skill; the strongest version that was
// beaten opens boxes.
class ST_BossNewFrame : public FormBase {
  public:
    static inline Single<ST_BossNewFrame> m_pThis;
    ST_BossNewFrame() : FormBase("ST_BossNew.xml", Frame_Centred | Frame_Still) {}
    void Enter();  // the window grows, and the boss comes

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _update();
    void _updateSkills();
    void _updateBoxes();
    void _placeBox(D_Control& box, int points);
    void _pick(size_t slot, int level);
    D_Control& _picked(size_t slot);
    void _openBox(size_t box);
    void _challenge();
    int _points() const;
    std::vector<int> _skills() const;
};
