#pragma once
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The members of an opponent's alliance, the strongest first. A second tap on a member attacks him.
class ConsortiaBattleMemberBaseFrame : public BaseFrame {
  public:
    explicit ConsortiaBattleMemberBaseFrame(const char* layout) : BaseFrame(layout, Frame_Centred | Frame_Mutex) {}
    void Show(u32 alliance);

  protected:
    using BaseFrame::Show;
    void _beginData() override;
    virtual void _addMemberList() = 0;  // the server has sent the members
    virtual void _refresh() = 0;
    virtual void _enableAttack(bool enable) = 0;
    const ConsortiaBattleOpponentConsortia* _opponent();              // null: there is no such alliance
    bool _fillCard(D_Canvas& card, size_t member, const char* mark);  // false: the member was beaten
    void _cardClick(D_Control* card);
    virtual void _attack();

    u32 m_alliance = 0;
    std::vector<ConsortiaBattleMember> m_members;
    i64 m_selected = 0;  // the selected member

  private:
    void _ask();
    void _take(const MSG_RESP_CONSORTIA_BATTLE_MEMBER* part);
    void _attackRevive(bool revived);

    std::vector<ConsortiaBattleMember> m_arriving;
    ConsortiaBattleOpponentConsortia m_opponent{};
};
