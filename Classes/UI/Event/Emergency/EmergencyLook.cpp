/*
 * Holds the rules, gift taps and boss portrait that several screens share.
 */
#include "Classes/UI/Event/Emergency/EmergencyLook.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "uitoolkit/D_Control.h"

void ShowEmergencyRules() {
    EventHelpFrame::m_pThis->ShowCustom(193013, 193014, Phrase::HowItWorks, Phrase::Rewards, Phrase::Rules, true);
}

// Call it after the cell has its item, because the item is read and copied here. The callback
// keeps a reference to the screen, which must outlive it.
void ShowGiftsOnTap(BaseFrame& screen, D_ItemNewCanvas& cell) {
    const T_ItemCustomData item = cell.GetItemData();
    // Clears the callback, since a reused cell may still have one from an earlier item.
    if (item.kind != ItemCell_Item) return cell.SetCallback({}, false);
    const auto show = [&screen, item](D_Control*) {
        screen.SetPopFrame(ItemInfoPopFrame::m_pThis);
        ItemInfoPopFrame::m_pThis->Show(ItemInfoPop_Gift, u16(item.id), std::max(item.count, 0), {});
        return true;
    };
    cell.SetCallback(show, true);
}

void ShowEmergencyBoss(BaseFrame& screen, std::string_view picture, const T_HeroInfo& hero) {
    screen.Image(picture, GetHeroPortrait(hero));
    PlayBreathingAnim(screen.Get(picture));
}
