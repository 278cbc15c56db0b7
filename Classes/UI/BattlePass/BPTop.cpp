/*
 * Serves the part that pages of the season pass have in common. BindPassTop attaches the buttons
 * when a page is set up, and ShowPassTop writes the present values whenever the page refreshes.
 * Neither keeps state: both read the player's pass anew.
 */
#include "Classes/UI/BattlePass/BPTop.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/BattlePass/BPAlertFrame.h"
#include "Classes/UI/BattlePass/BPBuyLvFrame.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "uitoolkit/D_ProgressEx.h"

// Refuses in a fixed order: no purchases left, then all levels reached, then too little credit for
// the next level. The second check also makes sure that level + 1 is within the table when its
// price is asked for.
static void buyLevels(bool needsCredit) {
    constexpr int NoneLeft = 128055, HasAll = 128056;
    auto* player = Player_BattlePass::m_pThis.get();
    const int level = player->GetBPProgress().level;
    if (Refuse(!player->GetBPInfo().levelsLeft, NoneLeft)) return;
    if (Refuse(level >= int(player->GetVecDBLvInfo().size()), HasAll)) return;
    const bool isTooDear = GetMainPlayer()->GetCredit() < BPBuyLvFrame::GetBuyCredit(level + 1);
    if (Refuse(needsCredit && isTooDear, Phrase::TooLittleCredit)) return;
    BPBuyLvFrame::m_pThis->Show();
}

void BindPassTop(BaseFrame& page, bool needsCredit) {
    constexpr int PassExp = 54;
    page.Click("#BtnStar", [] { ResTipInfoPopFrame::m_pThis->Show(PassExp); });
    page.Click("#BtnInfo", [] { EventHelpFrame::m_pThis->ShowCustom(128036, 128017, 0, 0, Phrase::GoodToKnow, true); });
    page.Click("#BtnUp", [] { BPAlertFrame::m_pThis->Show(BPAlert_LevelUp, nullptr); });
    // Captures needsCredit by value, as the handler runs long after this function has returned.
    page.Click("#BtnBuy", [=] { buyLevels(needsCredit); });
}

void ShowPassTop(BaseFrame& page) {
    constexpr int EndsIn = 931119;
    auto* player = Player_BattlePass::m_pThis.get();
    const auto& [level, exp, span] = player->GetBPProgress();
    const T_BPSettings& pass = StaticDB::GetBPSettings();
    const bool isLast = level >= pass.LastLevel;
    // the page may have another level besides
    isLast ? page.Text("#Top.LabelLv", "Lv.Max") : page.TextId("#Top.LabelLv", Phrase::Level, level);
    if (page.GetControl("#LabelEnds")) page.TextId("#LabelEnds", EndsIn, FormatTimeLeft(player->GetBPSeconds()));
    // Shows the levels already bought: with 15 left of 20 it reads (5/20).
    page.Text("#LabelBuy", "(%d/%d)", pass.BuyLevelMax - player->GetBPInfo().levelsLeft, pass.BuyLevelMax);
    // At the last level the span stands in for exp, so text and bar both look full. Before that,
    // 30 of 120 fills 0.25, and a span of 0 is divided by as 1.
    page.Text("#Pross.Label", "%d/%d", isLast ? span : exp, span);
    page.Get<D_ProgressEx>("#Pross.LoadingBar")->SetPlanValue(isLast ? 1 : float(exp) / float(std::max(span, 1)));
}
