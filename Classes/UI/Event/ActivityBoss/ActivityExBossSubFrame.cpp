/*
 * Keeps the boss event's record and turns it into the page's count of attacks and the way into the
 * battle. A record from the server is stored and the page redrawn by _keep; then either the battle
 * opens at once or ACBossFrame redraws itself from the same record.
 */
#include "Classes/UI/Event/ActivityBoss/ActivityExBossSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/UI/Event/ActivityBoss/ACBossFrame.h"

static const ActivityExBaseSubFrame::For s_page(90, ActivityExBossSubFrame::m_pThis);

void ActivityExBossSubFrame::Server_RespAcBossInfo(const MSG_RESP_AC_TAG_BOSS_INFO* message) {
    if (!_keep(m_info, *message)) return;
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    ACBossFrame::m_pThis->Reflash();
}

void ActivityExBossSubFrame::SetMagicPotion(u32 potions) {
    m_info.potions = potions;
    ACBossFrame::m_pThis->Reflash();
}

void ActivityExBossSubFrame::Refresh(bool isLoaded) {
    ActivityExIllustrationSubFrame::Refresh(isLoaded);
    if (!IsShow()) return;
    // Only whole attacks count: 25 potions at a price of 10 pay for 2. A price of 0 gives none
    // instead of dividing by zero.
    const u32 paid = m_info.price ? m_info.potions / m_info.price : 0;
    TextId("CanvasMain.Label", Phrase::AttacksLeft, i64{m_info.FreeLeft()} + paid);
    Visible("CanvasMain.Label");
}

void ActivityExBossSubFrame::_onClickButtonGo() {
    if (GameLogic::m_pThis->GetState() != State_HomeCity || !m_info.seconds) return;
    GetDungePlayer()->CreateACBossFakeBattle(m_info.boss);
    // The screen gets a pointer to m_info, not a copy.
    if (GameLogic::m_pThis->GetState() == State_AllianceCityBoss) ACBossFrame::m_pThis->Show(&m_info);
}
