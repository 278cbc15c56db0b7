/*
 * Tells what each of the alliance's alerts says and what its buttons do. s_alerts maps an alert
 * type to its texts and to handlers, which read the numbers and the text given when the alert was
 * shown. The order of those arguments is therefore an agreement between an entry and whoever shows
 * its alert.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "Classes/UI/Alliance/AskForRecruitment.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroPromotionFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroRecruitFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"

static void showHero(const T_AlertArguments& a) { CD_HeroFrame::m_pThis->ShowHeroInfo(u16(a[0]), 0); }

// Without an argument there is no message; otherwise a first argument other than zero picks text
// 133185, and zero picks 133186.
static std::optional<std::string> privilegeMessage(const T_AlertArguments& a) {
    if (!a.count()) return {};
    return GetTextInfo(a[0] ? 133185 : 133186);
}

static void setPrivilege(const T_AlertArguments&) { GVGConsortiaFrame::m_pThis->MyRequestGVGPrivilege(); }

// Alert_AllianceSalary counts down the seconds that AllianceWelfareFrame passes; that screen names
// itself as the caller from _choosePage, but not from _isLocked.
static const AlertTypes s_alerts({
    {Alert_CancelResearchBuff,
     {.text = 115041, .ok = [](auto& a) { RequestDomainBuyBuffer(a[0], a[1]); }, .end = End_ShowCaller}},
    {Alert_AllianceName,
     {.title = 34772,
      .shown = [](auto& a) { AlertFrame::m_pThis->SetName(a.text); },
      .ok = [](auto& a) { RequestEditConsortiaName(a.text); },
      .end = End_ShowCaller}},
    {Alert_AllianceSalary,
     {.text = 115077, .countsDown = true, .end = End_ShowCaller, .closed = [] { return End_NoCaller; }}},
    {Alert_RecruitForAlliance, {.text = 115093, .ok = [](auto& a) { AskForRecruitment(a[0]); }}},
    {Alert_DonateHero,
     {.text = 115105, .ok = [](auto& a) { CD_HeroFrame::m_pThis->ShowHeroDonate(u16(a[0]), 2); }, .x = showHero}},
    {Alert_PromoteAllianceHero,
     {.text = 115107, .ok = [](auto& a) { CD_HeroPromotionFrame::m_pThis->Show(u16(a[0])); }, .x = showHero}},
    {Alert_RecruitAllianceHero, {.text = 115110, .ok = [] { CD_HeroRecruitFrame::m_pThis->Show(true); }}},
    {Alert_GuildWarPrivilege, {.message = privilegeMessage, .ok = setPrivilege, .end = End_ShowCaller}},
});
