/*
 * Ties three wars to their entrances in the hall: the screen, the way in, the help and, for two of
 * them, the test whether they are running. The alliances and the nations share enterWar and
 * explainWar, which ask BattleEntraceFrame which of the two is on view. While a season takes
 * entries, enterWar passes on to signUp; otherwise it goes through the reasons for refusal and
 * then enters the world.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/GuildWar/GVGNewSelectHeroForm.h"
#include "platform/Track.h"

// ---- the war of the alliances, and that of the nations, which take turns

static void signUp(E_GVGWorld world) {
    constexpr int RankTooLow = 133182, IsFull = 133117, TooWeak = 34260;
    const T_CorpsWarInfo& rules = StaticDB::GetCorpsWarInfo();
    const PlayerBase* player = GetMainPlayer();
    // Smaller numbers are higher ranks: with a SignRank of 2, ranks 1 and 2 pass and 3 is refused.
    // The || stops at the first refusal, so only one reason is shown.
    if (Refuse(GetMainPlayer()->GetConsortiaMySelf()->rank > rules.SignRank, RankTooLow) ||
        Refuse(Player_GVG::m_pThis->IsFullEnrolment(world), IsFull))
        return;
    // Power equal to the limit is enough. The message names the limit, so it is formatted here
    // instead of going through Refuse.
    if (player->GetBattlePower() < rules.Fight)
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(TooWeak), {rules.Fight}));
    RequestGVGQueryScene(world);
    GVGNewSelectHeroForm::m_pThis->Show(true);
}

// A player who may not enter is told why, and stays in the hall.
static void enterWar() {
    constexpr int NotYet = 101002, Matching = 133119;
    const E_GVGWorld world = BattleEntraceFrame::_isShowThorns() ? GVG_Nations : GVG_Alliances;
    Player_GVG* war = Player_GVG::m_pThis;
    const GVGSeason& season = war->GetSeason(world);
    // Must come before the tests below, which would turn away a player who has not signed up yet.
    if (season.status == GVG_SigningUp) return signUp(world);
    // The order decides which reason is told: during the matching, a player who has not signed up
    // hears about the matching. Season data that belongs to another user counts as not taking
    // part.
    if (Refuse(season.status == GVG_Over || season.status == GVG_Unknown, NotYet) ||
        Refuse(season.status == GVG_Matching, Matching) || Refuse(season.status == GVG_Closed, Phrase::OpensTomorrow) ||
        Refuse(season.user != GetUserId() || !season.hasSignedUp, Phrase::NotTakingPart) ||
        Refuse(!war->IsActive(world), NotYet))
        return;
    BattleEntraceFrame::m_pThis->Close(false);
    FrameManager::m_pThis->PopToMain();
    Refuse(!(world == GVG_Nations ? war->GotoThornsWorld() : war->GotoGVGWorld()), NotYet);
}

// LongHelp returns a function, which is called at once. It is made anew each time because the text
// depends on the war on view.
static void explainWar() { LongHelp(BattleEntraceFrame::_isShowThorns() ? 133240 : 133002, Phrase::Rules)(); }

template <bool OfNations>
static bool isWar() {
    constexpr int Present = -1;
    Player_GVG* war = Player_GVG::m_pThis;
    // Only statuses 0 and 1 count as running, and nothing does while the data is loading.
    // Comparing IsGVGThorns with OfNations keeps the two entrances from running at the same time.
    const int status = war->GetStatus(Present);
    return HasAllianceHall() && !war->IsLoading(Present) && (status == 0 || status == 1) &&
           war->IsGVGThorns() == OfNations;
}

static u32 warTime() { return u32(Player_GVG::m_pThis->GetTime(GVG_Present)); }

// The power war has no enter function and no main entry here, but it can be barred, either by a
// lacking feature or by its own CheckEntry.
static const Entrance s_entrances[] = {
    {Function_GuildWar,
     {.screen = "GVGMainFrame",
      .enter = enterWar,
      .help = explainWar,
      .main = {.runs = isWar<false>,
               .left = warTime,
               .needsTime = true,
               .leadsToHall = true,
               .opened = Track::GuildWarOpened}}},
    {Function_NationsWar,
     {.screen = "GVGMainFrame",
      .enter = enterWar,
      .help = explainWar,
      .main = {.runs = isWar<true>, .left = warTime, .needsTime = true, .leadsToHall = true}}},
    {Function_PowerWar,
     {.screen = "PW_MainFrame",
      .isBarred = [] { return LacksFeature(Feature_PowerWar) || !Player_PowerWar::CheckEntry(); },
      .ranking = ScreenOf("PW_RankFrame"),
      .help = ShortHelp(192006)}},
};
