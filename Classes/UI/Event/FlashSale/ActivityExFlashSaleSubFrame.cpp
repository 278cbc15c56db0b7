/*
 * Keeps the records of the flash sale and passes the server's answers on to FlashSaleFrame. That
 * window reads the same records by pointer, so an answer is stored here before the window is told
 * to redraw.
 */
#include "Classes/UI/Event/FlashSale/ActivityExFlashSaleSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/FlashSale/FlashSaleFrame.h"

static const ActivityExBaseSubFrame::For s_page(171, ActivityExFlashSaleSubFrame::m_pThis);
// Makes the balance of the last answer known as the held amount of resource 139.
static const PlayerResources s_resources({{.type = 139,
                                           .held =
                                               [] { return i64(ActivityExFlashSaleSubFrame::m_pThis->GetBalance()); },
                                           .full = PlayerResource::Other,
                                           .room = PlayerResource::Other,
                                           .pay = PlayerResource::Other}});

void ActivityExFlashSaleSubFrame::_onClickButtonGo() {
    FlashSaleFrame::m_pThis->Show(&m_info, &m_goods);
    ActivityExNewFrame::m_pThis->Close(false);
}

void ActivityExFlashSaleSubFrame::Server_RespFlashSaleInfo(const MSG_RESP_AC_TAG_FLASHSALE_INFO* message) {
    // If _keep returns false, the sale's window is ended and not opened again.
    if (!_keep(m_info, *message)) return FrameManager::m_pThis->EndScreen(FlashSaleFrame::m_pThis.Shown());
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    FlashSaleFrame::m_pThis->Refresh(m_info.activity);
}

void ActivityExFlashSaleSubFrame::Server_RespFlashSaleGroupInfo(const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* message) {
    m_goods = *message;
    // The time until opening goes before the time until the change: opensIn 0 and changesIn 600
    // tell 600.
    NC::Notify(EventNextTold, u8(m_goods.activity), u32(m_goods.opensIn ? m_goods.opensIn : m_goods.changesIn));
    FlashSaleFrame::m_pThis->Server_RespFlashSaleGroupInfo(message);
}

void ActivityExFlashSaleSubFrame::Server_RespFlashSaleBuy(const MSG_RESP_AC_FLASHSALE_BUY* message) {
    enum { Over = 1, Changed, NoRoom };
    // Both results leave the records as they are; EventChanged is sent instead.
    if (message->result == Over || message->result == Changed) {
        FrameManager::m_pThis->EndScreen(FlashSaleFrame::m_pThis.Shown());
        return NC::Notify(EventChanged);
    }
    if (Refuse(message->result == NoRoom, Phrase::MailboxFull)) return;
    // Reached with other refusals, too, so balance and goods follow the answer even then.
    m_info.balance = message->balance;
    m_goods.opensIn = message->opensIn;
    for (int i = 0; i < std::min<int>(m_goods.count, 20); ++i) {
        FlashSale_GroupInfo& goods = m_goods.goods[size_t(i)];
        // Only the entry with the same id is replaced, which keeps the places that the window's
        // cells refer to.
        if (goods.id != message->goods.id) continue;
        goods = message->goods;
        break;
    }
    FlashSaleFrame::m_pThis->Server_RespFlashSaleBuy(message);
}
