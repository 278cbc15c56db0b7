/*
 * Describes how two modes are entered: the screen to open, what bars or greys the entrance, and
 * the progress or time it shows. State that changes is given as callbacks, so it is worked out
 * when asked for.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/Entrance.h"
#include "platform/Track.h"

static std::string progress() {
    constexpr int AllPassed = 39022, Names[] = {34044, 34374, 34531, 38059};  // by difficulty
    // Stops at the first difficulty with battles left: with 80 of 80 passed in group 0 and 30 of
    // 80 in group 1, it shows the second name and (30/80).
    for (int group = 0; group < int(std::size(Names)); ++group) {
        const int passed = GetMainPlayer()->GetPassDungensNumAll(group), all = StaticDB::GetDungensSum(group);
        if (passed < all) return FormatText("%s\n(%d/%d)", {GetTextInfo(Names[group]), passed, all});
    }
    return GetTextInfo(AllPassed);
}

static const Entrance s_entrances[] = {
    {Function_Campaign, {.screen = "DungenMainNewFrame", .progress = progress}},
    {Function_RedChallenge,
     {.screen = "RedChallengeFrame",
      .isBarred =
          [] {
              // The feature is tested first; if it is lacking, the closed season is not reported
              // as well.
              return LacksFeature(Feature_RedChallenge) ||
                     Refuse(!Player_GameSystem::m_pThis->IsRCActive(), Phrase::NotOpenNow);
          },
      .isGrey = [] { return !Player_GameSystem::m_pThis->IsRCActive(); },
      .help = ShortHelp(140004),
      .main = {.runs = [] { return Player_GameSystem::m_pThis->IsRCActive(); },
               .left = [] { return Player_GameSystem::m_pThis->GetRCTime(); },
               .opened = Track::RedChallengeOpened}}},
};
