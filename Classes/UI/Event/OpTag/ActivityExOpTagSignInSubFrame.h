#pragma once
#include "Classes/UI/Event/OpTag/ActivityExOpTagBaseSubFrame.h"

// Seven days to sign in. The third, the fifth and the seventh day bring a bonus.
class ActivityExOpTagSignInSubFrame : public ActivityExOpTagBaseSubFrame {
  public:
    static inline Single<ActivityExOpTagSignInSubFrame> m_pThis;
    ActivityExOpTagSignInSubFrame() : ActivityExOpTagBaseSubFrame("ActivityExOpTagSignInSubFrame.xml") {}
    void Server_RespOpTagSignInData(const MSG_RESP_OP_TAG_SIGNDATA* message) { m_days = *message; }
    void Server_RespOpTagSignIn(const MSG_RESP_OP_SIGN* message);

  private:
    void _initUI() override;
    void _draw() override;
    int _day() const;
    bool _isSigned() const { return m_days.isSigned == 1; }
    size_t _bonus() const;  // the next bonus, from 0
    std::vector<TypeResInfoBig> _bonusRewards(size_t bonus) const;
    std::vector<TypeResInfoBig> _rewards(int day) const;
    void _show(int item);
    void _flyPicture(int item);

    MSG_RESP_OP_TAG_SIGNDATA m_days{};
};
