#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

struct T_EndlessRune;
struct T_TDEffectInfo;

// Describes a skill of a hero in the towers of the pass, or a rune of the endless journey.
class AlertSkillDesFrame : public AlertSimpleFrame {
  public:
    static inline Single<AlertSkillDesFrame> m_pThis;
    AlertSkillDesFrame() : AlertSimpleFrame("AlertSkillDesFrame.xml") {}
    using AlertSimpleFrame::Show;
    void Show(const T_TDEffectInfo& skill, bool animated);
    void Show(const T_EndlessRune& rune, bool animated);

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(int name, const std::string& icon, int level, const std::string& description);
};
