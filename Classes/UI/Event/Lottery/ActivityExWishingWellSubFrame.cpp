/*
 * Shows the wishing well's state on its hub page and opens the well's screen while that has a use.
 * The theme answer updates the hub's times and red mark, redraws the page and may then open the
 * screen by itself.
 */
#include "Classes/UI/Event/Lottery/ActivityExWishingWellSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/Lottery/Player_WishingWell.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/WishingWellHandler.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/WishingWellFrame.h"

constexpr u8 Well = 124;

static const ActivityExBaseSubFrame::For s_page(Well, ActivityExWishingWellSubFrame::m_pThis);

static bool isUseful() {
    const auto* well = my<Player_WishingWell>();
    // Rewards still to be collected keep the well useful even when it is no longer open.
    return well->GetState() == Well_Open || well->IsWishingRewardsCanGet();
}

static int whyClosed() {
    constexpr int Rests = 116004;
    const E_WishingWell state = my<Player_WishingWell>()->GetState();
    // Meant for a well that isn't useful; a state that is neither closed nor unknown reads as
    // still loading.
    return state == Well_Closed ? Phrase::CantBeDone : state == Well_Unknown ? Rests : Phrase::Loading;
}

void ActivityExWishingWellSubFrame::_onClickButtonGo() { WishingWellFrame::m_pThis->Show(); }

void ActivityExWishingWellSubFrame::Refresh(bool isLoaded) {
    constexpr int Left = 1966;
    if (!IsShow()) return;
    ActivityExIllustrationSubFrame::Refresh(isLoaded);
    Visible("CanvasMain.Label");
    Enable("CanvasMain.ButtonGo", isUseful());
    isUseful() ? TextId("CanvasMain.Label", Left, my<Player_WishingWell>()->GetCanWishingNum())
               : TextId("CanvasMain.Label", whyClosed());
}

void ActivityExWishingWellSubFrame::Server_RespWishingWellTheme(const MSG_RESP_WISHING_WELL_THEME* message) {
    const bool isClosed = message->state == Well_Closed || message->state == Well_Unknown;
    NC::Notify(EventEndTold, Well, isClosed ? 0u : u32(message->seconds));
    // A closed well has no next time either, so the hub's entry is set to 0.
    if (isClosed) NC::Notify(EventNextTold, Well, 0u);
    ActivityExNewFrame::m_pThis->RefreshRed4WishingWell();
    Refresh(true);
    if (!my<Player_QuickActivity>()->CheckOpenQuickActivity(Well)) return;
    // The automatic opening follows the same rule as the button: a well without use gives the
    // reason instead.
    isUseful() ? _onClickButtonGo() : ShowMsg(whyClosed());
}
