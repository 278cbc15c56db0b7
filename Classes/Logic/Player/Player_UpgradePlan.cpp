/*
 * Keeps the server's last word on the upgrade plans and decides from it which are on offer.
 * Server_RespUpgradeInfo stores the state and its remaining seconds, Update counts them down and
 * asks again at the end, and both tell the listeners so that buttons and plans are redrawn.
 */
#include "Classes/Logic/Player/Player_UpgradePlan.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Upgrade.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertFrame.h"

static void tell() {
    NC::Notify(UnlockedButtonsChanged);
    NC::Notify(UpgradePlansChanged);
}

// The bounds test stands before plans[plan] is read. The power must lie below PowerMiss: with a
// limit of 5000, a player at 4999 gets the offer and one at 5000 does not.
bool Player_UpgradePlan::IsOffered(size_t plan) const {
    const auto& plans = StaticDB::GetUpgradeInfos();
    return m_info.isOpen == 1 && plan < plans.size() && !IsUpgradeBuy(int(plan)) &&
           GetMainPlayer()->GetBattlePower() < u32(plans[plan].PowerMiss);
}

bool Player_UpgradePlan::IsShowUpgrade() const {
    for (size_t plan = 0; plan < StaticDB::GetUpgradeInfos().size(); ++plan)
        if (IsOffered(plan)) return true;
    return false;
}

void Player_UpgradePlan::Update(float seconds) {
    CountDown(m_seconds, seconds);
    if (m_info.isOpen != 1 || m_seconds > 0) return;
    // Closing the offer before asking keeps this to one request: later updates return above until
    // a reply opens it again.
    m_info.isOpen = 0;
    RequestUpgradeInfo();
    tell();
}

void Player_UpgradePlan::Server_RespUpgradeInfo(const MSG_RESP_UPGRADE_INFO* message) {
    m_info = *message;
    m_seconds = float(m_info.seconds);
    tell();
}

void Player_UpgradePlan::Server_RespUpgradeStart(const MSG_RESP_UPGRADE_START* message) {
    enum { Done, Strong, Strong2 = 4, Bought = 6, NoRoom = 8, TooPoor, NoHeroPlaces = 11 };
    if (message->result == Done) return AlertFrame::m_pThis->Show(Alert_Upgraded, true);
    ToastFor(message->result, {{Strong, 1734},
                               {Strong2, 1734},
                               {Bought, 1736},
                               {NoRoom, Phrase::NoRoom},
                               {TooPoor, 160276},
                               {NoHeroPlaces, 34617}});
}
