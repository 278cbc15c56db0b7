/*
 * Shows how a battle ended and what it brought, then leads back to the dispute. Show fills the
 * reward rows from the report, and both the button and the back key leave through _leave.
 */
#include "Classes/UI/Dispute/PTReportFrame.h"

#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Dispute/PTDayCalTipFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"

constexpr const char* Curtain = "WinEffectCanvas";

void PTReportFrame::_initUI() { Click("ExitBtn", &PTReportFrame::_leave); }

void PTReportFrame::_leave() {
    _stopUIEffect(Curtain);
    Close(false);
    GameLogic::m_pThis->SetGameState(State_TerritorialDispute);
}

bool PTReportFrame::KeyBackClick() {
    if (!IsShow()) return false;
    _leave();
    return true;
}

void PTReportFrame::Show(const E_PTBattleFrame_Report& report) {
    constexpr int Land = 197, WonEffect = 71;
    constexpr float Gap = 10;
    if (PTDayCalTipFrame::m_pThis.Shown()) return;
    FormBase2::Show(false);
    BattleScreen::PlayEnding(*Get(Curtain), report.hasWon, WonEffect);
    Visible("RewardCanvas", report.hasAttacked);
    // A replay shows a past battle, so the present totals would not fit it. Without own, the rows
    // show just the gain.
    const PTErritoryPlayer* own = report.isReplay ? nullptr : my<Player_PT>()->GetPTErritoryPlayer(GetUserId());
    Get<D_Canvas>("RewardCanvas")->ForEach("R_%d", 1, 2, [&](D_Canvas& row, int) {
        // The layout's resource tells the rows apart. Land counts one cell and appears only after
        // a victory; the other row shows the score.
        const bool isLand = row.Get<D_ResImage>("Res")->GetResID() == Land;
        const int gain = isLand ? 1 : report.score;
        auto* held = row.Get<D_Label>("LabelNum");
        D_Control* gained = row.Get("LabelNumAdd");
        row.setVisible(!isLand || report.hasWon);
        held->setVisible(own);
        if (own) held->SetText(isLand ? int(own->cellCount) : int(own->score));
        own ? row.Text("LabelNumAdd", "(+%d)", gain) : row.Text("LabelNumAdd", "+%d", gain);
        // PlaceAfter comes once both texts are set. Without a total, the gain takes the place of
        // the hidden label, moved under IsArial by the difference in width: 80 and 50 give 30.
        if (own) return PlaceAfter(held, gained, Gap);
        gained->setPositionX(held->getPositionX() + (IsArial() ? float(held->_width() - gained->_width()) : 0));
    });
}
