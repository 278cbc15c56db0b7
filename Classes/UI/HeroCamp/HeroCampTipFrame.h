#pragma once
#include "Classes/UI/Common/FormBase2.h"

struct T_HeroCamp;
struct T_HeroCampLvlInfo;

enum E_HeroCampTipFrame_Tab : int { CampTip_None, CampTip_Attributes, CampTip_Repress, CampTip_Skill, CampTip_Stars };

// All levels of one bonus that a camp gives, page by page.
class HeroCampTipFrame : public FormBase2 {
  public:
    static inline Single<HeroCampTipFrame> m_pThis;
    HeroCampTipFrame() : FormBase2("HeroCampTipFrame.xml", Frame_Centred | Frame_Mutex) {}
    virtual void Show(const T_HeroCamp* camp, E_HeroCampTipFrame_Tab tab);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _findLevels();
    void _reflash();
    void _fillStars();
    void _fillProtector(const T_HeroCampLvlInfo& level);
    void _fillAttributes(const std::function<i32(int place)>& value);  // in the order of a hero's bonus

    const T_HeroCamp* m_camp = nullptr;
    E_HeroCampTipFrame_Tab m_tab = CampTip_None;
    std::vector<u16> m_levels;  // the levels at which the bonus changes
    size_t m_index = 0;
};
