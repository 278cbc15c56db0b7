// The race for the top, with the server's data.
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "Classes/UI/TopRace/TopAlertFrame.h"
#include "Classes/UI/TopRace/TopCompetFrame.h"
#include "Classes/UI/TopRace/TopHistoryFrame.h"
#include "Classes/UI/TopRace/TopRankFrame.h"
#include "Classes/UI/TopRace/TopTaskFrame.h"
#include "desktop/studio/Shots.h"

// Opens the main screen of the race and waits for data. A season other than zero is the sign that
// the server's info has arrived. The further second lets the screen settle with it.
static void race() {
    TopCompetFrame::m_pThis->Show();
    shots::waitFor([] { return Player_TopRace::m_pThis->GetInfo().season; });
    shots::play(1);
}

// Shows another frame above the race. Going through race first means that the frame opens with the
// server's data already there.
template <class Frame>
static void over() {
    race();
    Frame::m_pThis->Show();
    shots::play(1);
}

static const Shot s_shots[] = {
    {"TopCompetFrame", race},
    {"TopAlertFrame", over<TopAlertFrame>},
    {"TopHistoryFrame", over<TopHistoryFrame>},
    {"TopRankFrame", over<TopRankFrame>},
    {"TopTaskFrame", over<TopTaskFrame>},
    {"BattleFrame.race",
     [] {
         race();
         shots::tap(TopCompetFrame::m_pThis->GetControl("#BtnBattle"));
         // The tap does not put the battle on screen at once, so this waits for its frame before
         // the two seconds of battle are counted.
         shots::waitFor([] { return BattleFrame::m_pThis.Shown() != nullptr; });
         shots::play(2);
     }},
};

// Both ladder pictures use the same frame and differ only in the tab.
template <RankEntranceTab Tab>
static void hall() {
    RankEntranceFrame::m_pThis->Show(Tab);
    shots::play(2);
}
static const Shot s_ladder("RacingRankSubFrame", hall<Rank_Racing>), s_race("TopRankSubFrame", hall<Rank_TopRace>);
