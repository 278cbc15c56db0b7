#pragma once
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Geometry.h"

// The members of an opponent's alliance, the strongest first. A second tap on one attacks him.
class ConsortiaBattleMemberNewFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaBattleMemberNewFrame> m_pThis;
    ConsortiaBattleMemberNewFrame() : BaseFrame("ConsortiaBattleMemberFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Show(u32 alliance);
    void ShowFrame() override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _ask();
    void _take(const MSG_RESP_CONSORTIA_BATTLE_MEMBER* part);
    void _refresh();
    void _addMemberList();
    void _updateItem(D_Canvas& card, size_t member);
    void _memberItemClick(D_Control* card);
    void _attack();
    void _attackRevive(bool revived);

    u32 m_alliance = 0;
    std::vector<ConsortiaBattleMember> m_members, m_arriving;
    i64 m_selected = 0;  // a member
    int m_column = 0;    // from where the last attack began
    engine::Point m_offset{};
};
