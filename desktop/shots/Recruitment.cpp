/*
 * Poses the hero recruitment screens, from the older and newer halls to the reveal of those who
 * came. Most reveals don't ask the server: a list of hero ids becomes a Recruits value and goes
 * straight to the frame's answer method. The endless table is the exception, as it sends real draw
 * and save requests and waits for them. The helpers share one global mark, heroSkip, which decides
 * whether the reveal is played or skipped. A helper that needs it sets it before the heroes
 * arrive, and those that turn it on turn it off again for the next shot.
 */
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSaveFrame.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSelectFrame.h"
#include "Classes/UI/HeroRecruit/HeroNewInfiniteHelpFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitHeroShowFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitLimitPreviewFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNew2Frame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "desktop/studio/Shots.h"
#include "localdata/UserSettings.h"

// The tab is a template argument, so each tab gives a plain function that fits the shot table
// without a lambda. The hall is closed first so that Show opens it afresh, whatever tab an earlier
// shot left.
template <E_HeroFrameRecruitNewTab Tab>
static void hall() {
    HeroRecruitNewFrame::m_pThis->Close(false);
    HeroRecruitNewFrame::m_pThis->Show(Tab);
}

static Recruits recruits(std::initializer_list<u16> heroes) {
    Recruits recruits;
    // More than three heroes count as a draw of ten: the list Ten sets the flag, while {61} leaves
    // it false.
    recruits.isTen = heroes.size() > 3;
    for (u16 hero : heroes) recruits.add(hero);
    return recruits;
}

// Plays the reveal unskipped and stops it after the given seconds. The same heroes thus give
// different pictures: 2 seconds reach the lanterns, 0.1 the opening.
static void reveal(std::initializer_list<u16> heroes, float seconds) {
    g_ScreenMarks.heroSkip = false;
    hall<Recruit_Credit>();
    HeroRecruitExhibitFrame::m_pThis->RespRecruitHero(recruits(heroes));
    shots::play(seconds);
}

// Skips the reveal, so that 1.5 seconds are enough to reach the end with the heroes laid out.
static void all(std::initializer_list<u16> heroes) {
    g_ScreenMarks.heroSkip = true;
    hall<Recruit_Credit>();
    HeroRecruitExhibitFrame::m_pThis->RespRecruitHero(recruits(heroes));
    shots::play(1.5f);
    g_ScreenMarks.heroSkip = false;
}

// The endless table with ten heroes, whom the player has kept.
static void table() {
    g_ScreenMarks.heroSkip = true;
    hall<Recruit_Infinite>();
    // The order matters, since a draw must exist before it can be kept. Each request gets three
    // seconds for its answer and the movement after it. The pool id is read again on each pass and
    // needs at least one pool in the player's info.
    for (E_InfiniteOperation operation : {Infinite_Draw, Infinite_Save}) {
        RequestHeroInfiniteChoose(my<Player_HeroInfinite>()->GetHeroInfiniteInfo().pools[0].id, operation);
        shots::play(3);
    }
    g_ScreenMarks.heroSkip = false;
}

// The older hall with those who came.
static void came(std::initializer_list<u16> heroes, float seconds) {
    // A single hero is revealed in full, while several are skipped to the end: Ten sets the mark
    // and {231} doesn't.
    g_ScreenMarks.heroSkip = heroes.size() > 1;
    HeroRecruitFrame::m_pThis->Show(Recruit_Credit);
    HeroRecruitFrame::m_pThis->RespRecruitHero(recruits(heroes));
    shots::play(seconds);
    g_ScreenMarks.heroSkip = false;
}

// At namespace scope the array behind this list lives as long as the program, so the lambdas may
// use it at any later time.
static constexpr std::initializer_list<u16> Ten = {11, 61, 21, 181, 31, 91, 101, 41, 231, 81};

static const Shot s_shots[] = {
    {"HeroRecruitFrame", [] { HeroRecruitFrame::m_pThis->Show(Recruit_Credit); }},
    {"HeroRecruitFrame.clips", [] { HeroRecruitFrame::m_pThis->Show(Recruit_Clips); }},
    {"HeroRecruitFrame.infinite", [] { HeroRecruitFrame::m_pThis->Show(Recruit_Infinite); }},
    {"HeroRecruitFrame.limited", [] { HeroRecruitFrame::m_pThis->Show(Recruit_Limited); }},
    {"HeroRecruitFrame.came", [] { came(Ten, 1); }},
    {"HeroRecruitFrame.hero", [] { came({231}, 1); }},
    {"HeroRecruitNewFrame", hall<Recruit_Credit>},
    {"HeroRecruitNewFrame.infinite", hall<Recruit_Infinite>},
    {"HeroRecruitNewFrame.limited", hall<Recruit_Limited>},
    {"HeroRecruitNewFrame.honour", hall<Recruit_Honour>},
    {"HeroRecruitNew2Frame", [] { HeroRecruitNew2Frame::m_pThis->Show(Recruit_Extraction); }},
    {"HeroRecruitExhibitFrame", [] { all(Ten); }},
    {"HeroRecruitExhibitFrame.lanterns", [] { reveal(Ten, 2); }},
    {"HeroRecruitExhibitFrame.opening", [] { reveal({61}, 0.1f); }},
    {"HeroRecruitExhibitFrame.one", [] { all({61}); }},
    {"HeroRecruitExhibitFrame.table", table},
    {"HeroRecruitHeroShowFrame",
     [] {
         HeroRecruitHeroShowFrame::m_pThis->Show(StaticDB::GetHeroInfo(231));
         shots::play(1);
     }},
    {"HeroRecruitLimitPreviewFrame", [] { HeroRecruitLimitPreviewFrame::m_pThis->Show(Recruit_Limited); }},
    {"HeroInfiniteSaveFrame",
     [] {
         // The draw and the save run first, so the frame opens after the player has kept a table
         // of heroes.
         table();
         HeroInfiniteSaveFrame::m_pThis->Show(false);
     }},
    {"HeroInfiniteSelectFrame", [] { HeroInfiniteSelectFrame::m_pThis->Show(Infinite_LastDraw, nullptr); }},
    {"HeroNewInfiniteHelpFrame", [] { HeroNewInfiniteHelpFrame::m_pThis->Show(0, false); }},
};
