#pragma once
#include "Classes/UI/Alliance/ConsortiaBattleMemberBaseFrame.h"

// Members of an opponent's alliance, eight to a page, over the window with the four opponents.
class ConsortiaBattleMemberFrame : public ConsortiaBattleMemberBaseFrame {
  public:
    static inline Single<ConsortiaBattleMemberFrame> m_pThis;
    ConsortiaBattleMemberFrame() : ConsortiaBattleMemberBaseFrame("ConsortiaBattleMember.xml") {}
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh() override;
    void _addMemberList() override;
    void _enableAttack(bool enable) override;
    void _updateTopUI();
    void _initPage();
    void _turn(int page);

    int m_page = 0, m_lastPage = 0;
    std::vector<D_Control*> m_dots;  // one for each page
};
