#pragma once
#include "Classes/UI/Common/FormBase.h"

struct TypeResInfoBig;

bool IsNewBoss();          // the Sand Table has an older and a newer kind of boss
void OpenSandTableBoss();  // opens the screen of the present boss

// The older boss of the Sand Table, and the friends whose line-ups help against him.
class ST_BossFrame : public FormBase {
  public:
    static inline Single<ST_BossFrame> m_pThis;
    ST_BossFrame() : FormBase("ST_Boss.xml", Frame_Centred | Frame_Still) {}
    void AttackBossByPay();
    void RefreshFriend();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _changeTab(bool friends);
    void _update();
    void _updateBoss();
    void _showRewards(const std::vector<TypeResInfoBig>& rewards);
    void _showTraits(const std::vector<i32>& texts);
    void _fillFriend(D_Canvas& row, size_t index);
    void _showTeam(size_t index);
    void _choose(size_t index);
    void _challenge();
    void _confirmAttack();
    bool m_isAmongFriends = false;
    i64 m_friend = 0;  // the friend who helps; 0: none
};
