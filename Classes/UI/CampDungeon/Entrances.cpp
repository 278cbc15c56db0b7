/*
 * Describes three entrances to battles in one static table: what bars the player, what progress is
 * shown, and which ranking and help open. The conditions are functions and lambdas, so the
 * player's state is read when they are called and not when the table is built.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Battle/Entrance.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "platform/Track.h"

// A camp that is still being built lacks something else: its protector.
static bool lacksCamp() {
    constexpr int NoCamp = 125643;
    return Refuse(!GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp), NoCamp);
}

// Stricter than lacksCamp: a camp at level 0 exists but doesn't count here.
static bool hasHeroCamp() {
    const Building* camp = GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp);
    return camp && camp->level;
}

// The tower is a template argument, so each instance fits into the table as a plain function.
// Without data for the floor the text is empty.
template <E_CampTower Tower>
static std::string nextFloor() {
    const auto* floor = StaticDB::GetCampDungeonInfo(Tower, Player_Camp::m_pThis->GetAttackCampDungeonId(Tower));
    return floor ? floor->GetName() : "";
}

static bool lacksFloors() {
    constexpr int OpensAfter = 125793;
    const int floor = StaticDB::GetCampDungeonPlusOpen();
    // The floor itself must be beaten first: if the setting is 30, a player whose next floor is 30
    // is still barred, and one at 31 may enter. A refusal also shows a message, so this isn't a
    // silent test.
    if (Player_Camp::m_pThis->GetAttackCampDungeonId(CampTower_Plain) > floor) return false;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(OpensAfter), {floor}));
    return true;
}

// For the forbidden stairs the camp is tested first, and lacksFloors with its message is reached
// only if that test passes.
static const Entrance s_entrances[] = {
    {Function_CampBoss,
     {.screen = "CampBossFrame",
      .enter = [] { Player_Camp::m_pThis->ShowCampBoss(); },
      .isBarred = lacksCamp,
      .ranking = [] { CampRankNewFrame::m_pThis->Show(CampRank_Boss, true); },
      .help = LongHelp(125658, Phrase::Rules),
      .main = {.runs =
                   [] {
                       // Both are needed: the state must be 0, and there must be time left. Once
                       // the time reaches 0 the fight no longer counts as running, even if the
                       // state hasn't changed yet.
                       return !Player_Camp::m_pThis->GetBossSeasonState() && Player_Camp::m_pThis->GetBossSeasonTime();
                   },
               .left = [] { return Player_Camp::m_pThis->GetBossSeasonTime(); },
               .enter = [] { CampBossFrame::m_pThis->Show(false); },
               .opened = Track::CampBossOpened}}},
    {Function_Stairs,
     {.screen = "CampDungeonFrame",
      .isBarred = LacksHeroCamp,
      .progress = nextFloor<CampTower_Plain>,
      .ranking = [] { CampRankNewFrame::m_pThis->Show(CampRank_Plain, true); },
      .help = ScreenOf("CampDungeonHelpNewFrame"),
      .main = {.runs = hasHeroCamp}}},
    {Function_ForbiddenStairs,
     {.screen = "CampForbiddenAreaDungeonFrame",
      .isBarred = [] { return LacksHeroCamp() || lacksFloors(); },
      .progress = nextFloor<CampTower_Forbidden>,
      .ranking = [] { CampRankNewFrame::m_pThis->Show(CampRank_Forbidden, true); },
      .help = ShortHelp(125791, Phrase::Rules)}},
};
