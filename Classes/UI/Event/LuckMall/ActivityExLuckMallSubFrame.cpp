/*
 * Receives the server's answers for the lucky mall and keeps its state in m_info. LuckMallFrame
 * holds a pointer to that same m_info, so each answer is written there first and the window
 * redraws from it afterwards. Errors that mean the event is over or has changed are handled before
 * anything else.
 */
#include "Classes/UI/Event/LuckMall/ActivityExLuckMallSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"

enum { Done = 0, Over, Changed, DoneWithNewGoods = 100 };

static const ActivityExBaseSubFrame::For s_page(70, ActivityExLuckMallSubFrame::m_pThis);

void ActivityExLuckMallSubFrame::_onClickButtonGo() {
    LuckMallFrame::m_pThis->Show(&m_info);
    ActivityExNewFrame::m_pThis->Close(false);
}

void ActivityExLuckMallSubFrame::Server_RespAcLuckMallInfo(const MSG_RESP_AC_TAG_LUCKMALL_INFO* message) {
    if (!_keep(m_info, *message)) return;
    // The countdown to the next free draw is filed under the negative activity id; GetAcTime below
    // reads it in the same way.
    NC::Notify(EventNextTold, u8(m_info.activity), u32(m_info.freeIn));
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_info.activity)) return _onClickButtonGo();
    LuckMallFrame::m_pThis->Reflash();
}

// Returns true if the answer was used up here, so the caller must stop.
static bool endIfOver(int result) {
    if (!Refuse(result == Over || result == Changed, Phrase::HasEnded)) return false;
    NC::Notify(EventChanged);
    LuckMallFrame::m_pThis->Reflash();  // its buttons have waited for the answer
    return true;
}

void ActivityExLuckMallSubFrame::Server_RespAcLuckMallReflash(const MSG_RESP_AC_LUCKMALLL_REFRESH* message) {
    // With 100 s shown, an answer of 103 is ignored, while 104 sets the countdown anew.
    constexpr i64 Noticeable = 4;  // seconds; a smaller difference would only make the countdown leap
    if (endIfOver(message->result)) return;
    if (message->result == Done) {
        ActivityExNewFrame::m_pThis->SetCoins(message->coins);
        m_info.discount = message->discount;
        m_info.freeIn = message->freeIn;
        // Without new goods the shelf in the message doesn't count, and the old one stays.
        if (message->hasNewGoods) {
            m_info.goods = message->goods;
            m_info.count = message->count;
        }
        const i64 shown = ActivityExNewFrame::m_pThis->GetAcTime(-m_info.activity);
        if (std::abs(shown - i64(m_info.freeIn)) >= Noticeable)
            NC::Notify(EventNextTold, u8(m_info.activity), u32(m_info.freeIn));
    }
    LuckMallFrame::m_pThis->Server_RespAcLuckMallReflash(message);
}

void ActivityExLuckMallSubFrame::Server_RespAcLuckMallBuy(const MSG_RESP_AC_LUCKMALLL_BUY* message) {
    if (endIfOver(message->result)) return;
    // Must come before m_info changes: the window finds the bought card by its index in the old
    // shelf, which new goods would replace.
    LuckMallFrame::m_pThis->SendToMail(*message);
    if (message->result == Done) {
        ActivityExNewFrame::m_pThis->SetCoins(message->coins);
        for (AC_LuckMallGoods& goods : m_info.goods)
            if (goods.index == message->index) goods.isBought = 1;
    }
    if (message->result == DoneWithNewGoods) {
        m_info.goods = message->goods;
        m_info.count = message->count;
        m_info.discount = message->discount;
    }
    LuckMallFrame::m_pThis->Server_RespAcLuckMallBuy(message);
}
