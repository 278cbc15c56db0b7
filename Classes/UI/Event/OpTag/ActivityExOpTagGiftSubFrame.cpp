/*
 * Shows an event's gift and claims it from the server. _claim only sends the request; m_gift
 * changes when the answer comes, and _draw takes the button's text and state from isClaimed.
 */
#include "Classes/UI/Event/OpTag/ActivityExOpTagGiftSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "uitoolkit/PartAt.h"

static const ActivityExBaseSubFrame::For s_page(160, ActivityExOpTagGiftSubFrame::m_pThis);

void ActivityExOpTagGiftSubFrame::_initUI() { Click("CanvasMain.Button", &ActivityExOpTagGiftSubFrame::_claim); }

void ActivityExOpTagGiftSubFrame::_draw() {
    ActivityExOpTagBaseSubFrame::_draw();
    const std::vector<TypeResInfoBig> rewards = FirstRewards(m_gift.rewards, m_gift.rewardCount);
    auto* places = Get<D_Canvas>("CanvasMain.CanvasItems");
    // The layout fixes the number of places: with 5 places and 3 rewards the last 2 are hidden,
    // and rewards beyond the places are not drawn.
    for (size_t n = 0; n < places->GetControls().size(); ++n) {
        auto& place = *PartAt<D_Canvas>(places, n);
        place.setVisible(n < rewards.size());
        if (place.isVisible()) ItemIn(place, true).SetTypeResInfoBig(rewards[n]);
    }
    TextId("CanvasMain.Button.Label", m_gift.isClaimed ? Phrase::Claimed : Phrase::Collect);
    Enable("CanvasMain.Button", !m_gift.isClaimed);
}

void ActivityExOpTagGiftSubFrame::_claim() {
    constexpr int HasIt = 1917;
    if (!Refuse(m_gift.isClaimed == 1, HasIt) && !m_gift.isClaimed) RequestOpTagGiftGain(m_activity);
}

void ActivityExOpTagGiftSubFrame::Server_RespOpTagGiftGain(const MSG_RESP_OP_GIFT_GAIN* message) {
    enum { ClaimedBefore = 3 };
    // Noted before the result is tested, so a gift claimed earlier counts as claimed even if the
    // answer is not granted.
    if (message->result == ClaimedBefore) m_gift.isClaimed = 1;
    if (!_isGranted(message->result)) return;
    m_gift.isClaimed = 1;
    ShowMsg(Phrase::EnjoyIt);
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    _flyToMail(GetControl("CanvasMain.CanvasItems"), FirstRewards(m_gift.rewards, m_gift.rewardCount));
    Refresh(true);
}
