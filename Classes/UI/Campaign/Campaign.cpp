/*
 * Holds the steps that the campaign's screens share: showing the attempts, getting more of them
 * and starting a battle. When no attempt is left, a ticket from the bag is tried first, and
 * FunctionHelp only without one.
 */
#include "Classes/UI/Campaign/Campaign.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "platform/Track.h"

void ShowDungenAttempts(BaseFrame& screen, const std::string& canvas) {
    const int attempts = GetMainPlayer()->GetEctypeNum(), most = PlayerBase::GetEctypeMaxNum();
    screen.Text(canvas + ".Label", "%d/%d", attempts, most);
    // At 10/10 neither the time nor the button is shown, at 4/10 only the time, at 0/10 both.
    screen.Visible(canvas + ".LabelCD", attempts != most);
    screen.Visible(canvas + ".ButtonAdd", attempts == 0);
    screen.Text(canvas + ".LabelCD", FormatTimeWith2Unit(GetMainPlayer()->GetEctypeRefreshTime(), false));
}

bool OfferDungenTicket(BaseFrame& screen) {
    if (!CItemMgr::m_pThis->CanUseItem(ItemId_DungenTicket)) return false;
    screen.SetPopFrame(ItemUsePopFrame::m_pThis);
    ItemUsePopFrame::m_pThis->UseItem(UseType_DungenTicket, ItemId_DungenTicket, 1);
    return true;
}

void AddDungenAttempts(BaseFrame* screen) {
    // The order matters: OfferDungenTicket opens a window, so it may run only when no attempt is
    // left.
    if (GetMainPlayer()->GetEctypeNum() > 0 || OfferDungenTicket(*screen)) return;
    FunctionHelp::WantToDo(Help_DungenAttempts, 0, nullptr);
}

void AttackDungen(BaseFrame* screen, u16 stage) {
    // The stage is copied, as the battle starts from a callback. If heroes were revived, the check
    // for troops is skipped.
    ReviveHeroFrame::CheckRevive(screen, [stage](bool revived) {
        if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
        my<Player_Attack>()->AttackDungen(stage, revived);
        if (stage == 2) NC::Notify(Track::SecondStageSeen);
        if (stage == 3) NC::Notify(Track::ThirdStageSeen);
    });
}

int SweepPrice(const T_DungenInfo& stage) { return Prices::OfSweep(stage.Type, int(stage.Gold)); }
