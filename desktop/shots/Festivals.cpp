/*
 * Shows the festival's tabs, two choices opened from them, and an item found in battle. Everything
 * waits until the festival is open, because PlayerFestival has to know of it first. open then
 * reaches a tab by tapping it, as a player would.
 */
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Event/Festival/FestExchangePopFrame.h"
#include "Classes/UI/Event/Festival/FestivalFrame.h"
#include "desktop/studio/Shots.h"
#include "desktop/studio/StagedBattle.h"
#include "uitoolkit/D_ListBox.h"

static void open(int tab) {
    shots::waitFor([] { return PlayerFestival::m_pThis->IsOpen(); });
    FestivalFrame::m_pThis->Show();
    shots::play(0.5f);
    shots::tap(
        shots::need(FestivalFrame::m_pThis->GetControl(FormatText("CanvasMain.CanvasTabs.CanvasTab_%d", {tab}))));
    shots::play(0.5f);
}

static const Shot s_goods("FestivalFrame", [] { open(1); });
static const Shot s_heroes("FestivalFrame.heroes", [] { open(2); });
static const Shot s_count("FestExchangePopFrame", [] {
    open(1);
    // The festival frame is passed along, so it must be open already.
    FestExchangePopFrame::m_pThis->Show(FestivalFrame::m_pThis, 3);
});
static const Shot s_choice("FestivalHeroSelectFrame", [] {
    open(3);
    auto* offers = shots::need(FestivalFrame::m_pThis->Get<D_ListBox>("CanvasMain.CanvasMain_2.ListBox"));
    // Tapping the hero in the first offer of the third tab brings up the selection, with no direct
    // call to its frame.
    shots::tap(shots::need(offers->Data(0))->GetControl("CanvasCell1.ItemCanvas1.HeroCanvs"));
});

// A lamp found in a battle: it grows on the result and flies into the bag.
static const Shot s_find("BattleReportFrame.find",
                         [] {
                             shots::waitFor([] { return PlayerFestival::m_pThis->IsOpen(); });
                             // The battle is staged before the find is told, and the find before
                             // the report opens, so that the report has both from its first
                             // moment.
                             staged::city();
                             MSG_RESP_FESTIVAL_BATTLE_ITEM find{};
                             find.item = 5400;
                             find.count = find.isFound = 1;
                             PlayerFestival::m_pThis->Server_RespFestivalBattleItem(&find);
                             BattleReportFrame::m_pThis->Show();
                         },
                         {8, 0.3f});
