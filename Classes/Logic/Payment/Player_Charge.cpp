/*
 * Queues purchases and shows them one at a time, oldest first. Add stores an amount and has the
 * notices checked; the registered HomeNotice runs Announce, which takes one amount out of the
 * queue for each alert.
 */
#include "Classes/Logic/Payment/Player_Charge.h"

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/UI/Common/AlertFrame.h"

static const AtLogin s_clear([] { Player_Charge::m_pThis.Release(); });
static const HomeNotice s_notice{HomeNotice::Charge, [] { return Player_Charge::m_pThis->Announce(); }};

void Player_Charge::Add(int amount, int bonus) {
    m_bonus = bonus;
    m_amounts.push_back(amount);
    my<Player_Notify>()->CheckNotify();
}

bool Player_Charge::Announce() {
    if (m_amounts.empty()) return false;
    const int amount = m_amounts.front();
    m_amounts.erase(m_amounts.begin());
    AlertFrame::m_pThis->Show(Alert_Notice, {m_bonus, amount});
    return true;
}
