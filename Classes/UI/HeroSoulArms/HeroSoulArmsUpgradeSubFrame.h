#pragma once
#include "Classes/UI/Hero/HeroChooseFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"

struct SoulArmsBaseInfo;
struct T_HeroProperty;

// The next step of a soul arm: a level, a breakthrough after each twenty levels, or once the advance that opens the
// other pages.
class HeroSoulArmsUpgradeSubFrame : public HeroSoulArmsPage {
  public:
    static inline Single<HeroSoulArmsUpgradeSubFrame> m_pThis;
    HeroSoulArmsUpgradeSubFrame() : HeroSoulArmsPage("HeroSoulArmsUpgradeSubFrame.xml") {}
    void Refresh(bool keep) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    enum Step { Step_None, Step_Level, Step_Advance, Step_Breach, Step_Highest };
    void _initUI() override;
    void _initData() override;
    static Step _stepOf(const SoulArmsInfoNode& arms);
    void _refreshWithState(const SoulArmsInfoNode* arms);
    void _showCosts(Step step, const SoulArmsInfoNode& arms);
    bool _showAdvanceCosts(const SoulArmsBaseInfo& info);
    bool _showCost(u16 kind, u16 id, i32 needed);  // true: the player can pay it
    void _showProperties(Step step, const SoulArmsInfoNode& arms);
    void _showSkill(const SoulArmsInfoNode& arms);
    int _chosen() const;  // number of chosen heroes

    void _onClickButtonOtherSoulArms(int step);
    void _onClickButtonSubmit();
    void _advance();
    void _quickUp();
    void _onMsgRefreshItem(u16 item);
    void _playUpgradeSubEffect(u16 effect);
    void _playUpgradeSubEffectEnd();

    HeroChooseInfo m_choice;
    std::vector<const SoulArmsBaseInfo*> m_all;  // the soul arms that the arrows lead through
    int m_shownLevel = 0;
};
