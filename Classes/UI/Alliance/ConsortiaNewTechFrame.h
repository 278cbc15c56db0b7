#pragma once
#include "Classes/UI/Common/FormBase2.h"

class D_Canvas;
class D_Label;
struct ConsortiaSkillInfo;

// Alliance technology: skills that all members raise together, and skills that each member buys for himself.
class ConsortiaNewTechFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewTechFrame> m_pThis;
    ConsortiaNewTechFrame() : FormBase2("ConsortiaNewTechFrame.xml", Frame_Centred) {}
    void Show(bool animated) override;
    void ShowPerson(bool animated);
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    enum E_Page { Page_Person = 0, Page_Alliance = 1 };
    void _initUI() override;
    void _initData() override;
    void _open(const char* tab, bool animated);
    void _choosePage(D_Control* tab);
    void _dimLight();
    void _chooseSkill(D_Control* cell);
    void _checkSkill();
    void _refresh();
    void _refreshSkills();  // all but the level that the player reads about
    void _refreshItems();
    void _fillSkillItem(D_Canvas& cell, int id);
    void _refreshNum();
    void _refreshButtons();
    void _refreshItemInfo();
    void _placeRising();
    void _refreshProgress();
    void _refreshLevelInfo(int level);  // level -1: the present level
    void _raise();
    void _publish();
    void _earnPoints();
    void _playFlyExpAdd();

    bool _isAlliance() const { return m_page == Page_Alliance; }
    D_Canvas& _page();
    std::vector<int> _skills() const;
    const ConsortiaSkillInfo* _own();  // the player's own level of the selected skill

    E_Page m_page = Page_Alliance;
    std::array<int, 2> m_selected{-1, -1};  // the selected skill of each page
    std::map<int, int> m_shownLevels;       // levels of the page's skills, as they are shown
    size_t m_nextLabel = 0;
};
