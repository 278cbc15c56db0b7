/*
 * Adapts the talent draw's progress window to soul arm skills, with its own texts and a level
 * shown against the highest, such as "3/5". Server answers go on to m_screen, but only while the
 * window is shown.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillAlertFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/HeroTalent/HeroRerollFrame.h"

void HeroSoulArmsSkillAlertFrame::_setText() {
    constexpr int Wished = 2413;
    TextId("CanvasMain.LabelBingo", Wished);
}

std::string HeroSoulArmsSkillAlertFrame::_levelText(int level) const {
    return FormatText("%d/%d", {level, StaticDB::GetSoulArmsSkillRules().RefreshMaxLv});
}

void HeroSoulArmsSkillAlertFrame::Server_RespSoulArmsRefreshSkip(MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP* message) {
    if (IsShow()) m_screen->RespSkip(message->asked, message->done);
}
