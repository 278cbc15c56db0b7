/*
 * Draws an event's packs, shows what a pack contains and starts its purchase. The buttons are
 * bound once and keep only a place; each click looks the pack up again in m_packs, which the
 * server's record may have replaced meanwhile. A purchase changes nothing here by itself: _buy
 * hands over to PayAlertFrame, and the pack counts as bought once the server's update names its
 * id.
 */
#include "Classes/UI/Event/OpTag/ActivityExOpTagChargeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

static const ActivityExBaseSubFrame::For s_page(170, ActivityExOpTagChargeSubFrame::m_pThis);

void ActivityExOpTagChargeSubFrame::_initUI() {
    ForEach("CanvasMain.CanvasItem%d", 0, 3, [this](D_Canvas& pack, int n) {
        pack.Click("ButtonItem", [this, n] { _showRewards(n); });
        pack.Click("ButtonGet", [this, n] { _buy(n); });
    });
}

void ActivityExOpTagChargeSubFrame::_draw() {
    ActivityExOpTagBaseSubFrame::_draw();
    ForEach("CanvasMain.CanvasItem%d", 0, 3, [this](D_Canvas& cell, int n) {
        cell.setVisible(n < _count());
        if (n >= _count()) return;
        const OP_ChargePack& pack = m_packs.packs[size_t(n)];
        // The claimed label needs exactly 1, whereas any value but 0 hides the price and disables
        // the button.
        cell.Visible({{"ButtonGet.Canvas", !pack.isBought}, {"ButtonGet.Label", pack.isBought == 1}});
        WriteTexts(cell, {{"ButtonGet.Label", Phrase::Claimed}});
        cell.Text("ButtonGet.Canvas.Label", "%d", int(pack.diamonds));
        CentreRow(cell.Get<D_Canvas>("ButtonGet.Canvas"), 6);
        cell.Enable("ButtonGet", !pack.isBought);
    });
}

void ActivityExOpTagChargeSubFrame::_showRewards(int n) {
    if (n >= _count()) return;
    const OP_ChargePack& pack = m_packs.packs[size_t(n)];
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(FirstRewards(pack.rewards, pack.rewardCount), ItemInfoPop_Contents, 0);
}

void ActivityExOpTagChargeSubFrame::_buy(int n) {
    constexpr int Packs = 54;
    if (n >= _count()) return;
    const OP_ChargePack& pack = m_packs.packs[size_t(n)];
    const int price = int(pack.diamonds);
    // A bought pack stops here first, so HasMailRoom is asked only for a pack still on sale.
    if (pack.isBought || !HasMailRoom()) return;
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, Packs, m_activity, pack.id});
}

void ActivityExOpTagChargeSubFrame::Server_RespOpTagCharegeUpdate(const MSG_RESP_OP_TAG_CHARGE_UPDATE* message) {
    ShowMsg(Phrase::Exchanged);
    for (int n = 0; n < _count(); ++n) {
        OP_ChargePack& pack = m_packs.packs[size_t(n)];
        // Packs are matched by id, not by place; an unknown id leaves all of them as they were.
        if (pack.id != message->pack) continue;
        pack.isBought = 1;
    }
    Refresh(true);
}
