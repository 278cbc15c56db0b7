/*
 * Offers a look for the home city in exchange for an item, either for good or for a time. Show
 * stores the look and the kind of purchase and fills in the price; the OK button later reads both
 * to send the request, then closes the window.
 */
#include "Classes/UI/Building/BuySkinFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_SceneSkin.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Shop/ShopFrame.h"

void BuySkinFrame::_initUI() {
    Click(
        "OKCanvs",
        [this] {
            RequestExchangeSceneSkin(m_skin->SkinId, m_kind == BuySkin_ForGood, 1);
            Close(true);
        },
        Audio_None);
}

void BuySkinFrame::Show(const T_SceneSkinData* skin, E_BuySkinFrameType kind) {
    constexpr int ForATime = 34798, ForGood = 34800;
    if (!skin) return;
    m_skin = skin;
    m_kind = kind;
    const SceneSkin* held = my<Player_SceneSkin>()->GetSceneSkinInfo(skin->SkinId);
    // A look held for good needs no second purchase, so the window stays shut; one held for a time
    // can be bought again.
    if (held && held->forever) return;
    FormBase::Show(true);
    TextId("TitleLabel", skin->SkinNameText);
    const bool isForGood = kind == BuySkin_ForGood;
    const int item = isForGood ? skin->SkinPrice[1] : skin->SkinTimes[0];
    const int needed = isForGood ? skin->SkinPrice[2] : skin->SkinTimes[1];
    const int owned = CItemMgr::m_pThis->GetItemNumByID(u16(item));
    Get<D_ItemNewCanvas>("ItemNewCanvas")->SetItem(u32(item), {.count = needed, .ownedCount = owned});
    Enable("OKCanvs", owned >= needed);
    TextId("OKCanvs.Txt", isForGood ? Phrase::Exchange : Phrase::Ok);
    // The text for a lacking item appears only in a purchase for good.
    TextId("TxtLabel", !isForGood ? ForATime : owned < needed ? skin->TipText : ForGood);
}

void BuySkinFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    Close(false);  // closes first, because the shop covers it
    ShopFrame::m_pThis->ShowFrame();
}
