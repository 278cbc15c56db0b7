#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses the active one among the skills of all collected series of building looks.
class ManualBuildSkillChangeFrame : public FormBase2 {
  public:
    static inline Single<ManualBuildSkillChangeFrame> m_pThis;
    ManualBuildSkillChangeFrame() : FormBase2("ManualBuildSkillChangeFrame.xml", Frame_Centred) {
        m_closesAnimated = false;
    }

  private:
    struct Choice {
        int mark = 0, side = 0;  // mark 0: the cell is empty
        bool operator==(const Choice&) const = default;
    };
    void _initUI() override;
    void _initData() override;
    void _fillSkill(D_Canvas& cell, const Choice& choice);
    bool _select(const Choice& choice);
    void _use();
    void _openSeries();

    D_ListBox_Binder<Choice> m_list;
    Choice m_choice{};
};
