#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

class GVGLot;

// The player's alliance in the war: its goods, its plots, and its members, some of whom may command.
class GVGConsortiaFrame : public FormBase {
  public:
    static inline Single<GVGConsortiaFrame> m_pThis;
    GVGConsortiaFrame() : FormBase("GVGConsortiaNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void ShowFrame() override;
    void Update();  // once a second
    void Refresh();
    void RespGVGGuildLotInfo();  // the requested plots have come
    void RespGVGSyncGuildData(const GVGLot& changed);
    void MyRequestGVGPrivilege();  // the player has answered the question about a post

  private:
    enum E_GVGConsortiaTab { Tab_Main, Tab_Lots, Tab_Members };
    void _initUI() override;
    void _initData() override;
    void _changeTab(int tab);
    void _updateMainInfo();

    // ---- plots
    void _selectLotType(int kind);
    void _updateCounts();
    void _fillKind(D_Canvas& cell, int kind);
    void _fillLot(D_Canvas& cell, GVGLot* lot, int index);
    void _updateLot(D_Canvas& cell, GVGLot* lot);
    void _giveUp(GVGLot& lot, bool ends);
    void _resetLord(i32 lot);

    // ---- members
    void _fillMember(D_Canvas& cell, const Ranked& member);
    void _setUp(const Ranked& member);

    int m_tab = Tab_Main, m_kind = 0;
    bool m_isChanged = false;  // the list is filled again within a second
    D_ListBox_Binder<int> m_kinds;
    D_ListBox_Binder<GVGLot*> m_lots;
    RankingBoard m_members;
    bool m_listsMembers = false;    // true: they were asked for since the screen opened
    std::pair<i64, bool> m_chosen;  // the member whose post is in question; true: he gets a post
};
