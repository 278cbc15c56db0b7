#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct T_NobilityTalentAdd;

// The player's own page: his name, head and frame, the heroes on his card, and the next rank of nobility.
class PersonalCenterFrame : public FormBase2 {
  public:
    static inline Single<PersonalCenterFrame> m_pThis;
    PersonalCenterFrame() : FormBase2("PersonalCenterFrame.xml", Frame_Centred | Frame_Mutex) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _refreshBaseInfo();
    void _refreshMoreInfo();
    void _refreshListBox();
    void _refreshProperties();
    void _refreshRedTips();
    void _onMsgRefreshTalents(int kind);
    void _updateNobilityTalentAdd(D_Canvas& cell, const T_NobilityTalentAdd& talent);
    void _onClickButtonAvatar();
    void _rename();
    void _editCity();

    D_ListBox_Binder<Hero*> m_heroes;  // null: a free place
};
