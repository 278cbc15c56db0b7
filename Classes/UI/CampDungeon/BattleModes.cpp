// The battle modes of The Stairs, and of the camps' bosses.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "battle/BattleMode.h"

using namespace BattleScreen;

// Both towers share these rules and differ only in the screen they are entered from. The lesson
// flag has a second use: CampBattleFrame recognises a tower by it, so without it the panel with
// the floor and its rewards would stay hidden.
static BattleRules towerOf(const char* entrance) {
    return {.end = End_Defence,
            .seconds = 180,
            .strength = Strength_None,
            .hasStars = true,
            .opponent = Opponent_Dungeon,
            .sparesHeroes = true,
            .finish = FinishOn<CampBattleFrame>,
            .isFighting = IsFighting<CampBattleFrame>,
            .hasLesson = true,
            .entrance = entrance,
            .heroFell = HeroFell<CampBattleFrame>};
}

// The boss weakens the bonuses, which are a byte each.
static u32 repressedBonuses(u32 own) {
    const auto part = [](bool ofDefence, u32 value) {
        // Only the lowest byte of the value counts, and the fraction is cut off: 25 at a rate of
        // 50 gives 12.
        return u8(int(Player_Camp::m_pThis->GetCampBossRepress(ofDefence) * (value & 0xff) / 100.0));
    };
    // The high byte is taken with the rate for false, the low byte with the rate for true. With 50
    // and 20 packed as 12820 and both rates at 50, the parts become 25 and 10, packed again as
    // 6410.
    return part(false, own >> 8) * 256 + part(true, own);
}

// The two boss modes differ in more than their entrance: each has its own way to end and its own
// report, and only the camp boss changes the heroes and their bonuses.
static const BattleMode s_modes[] = {
    {State_CampDungeon, towerOf("CampDungeonFrame")},
    {State_ForbiddenStairs, towerOf("CampForbiddenAreaDungeonFrame")},
    {State_CampBoss,
     {.end = End_Buildings,
      .seconds = 180,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<CampBattleFrame>,
      .isFighting = IsFighting<CampBattleFrame>,
      .report = BossReports::CampBoss,
      .entrance = "CampBossFrame",
      .heroUp = [](const Hero* hero) { return Player_Camp::m_pThis->GetCampBossHeroUp(hero); },
      .repress = repressedBonuses,
      .heroFell = HeroFell<CampBattleFrame>}},
    {State_RedChallenge,
     {.end = End_Defenders,
      .seconds = 180,
      .strength = Strength_None,
      .isFilmed = false,
      .opponent = Opponent_Dungeon,
      .sparesHeroes = true,
      .finish = FinishOn<CampBattleFrame>,
      .isFighting = IsFighting<CampBattleFrame>,
      .report = BossReports::RedChallenge,
      .entrance = "RedChallengeFrame",
      .heroFell = HeroFell<CampBattleFrame>}},
};

// One look serves all four states, so a change here reaches towers and bosses alike.
static const StateView Look{.scene = Scene_Battle,
                            .way = Way_Items,
                            .holdsGuide = true,
                            .hasMonsters = true,
                            .closes = {CityScreens, CampEntrances},
                            .shows = "CampBattleFrame"};
static const StateViews s_views(
    {{State_CampDungeon, Look}, {State_ForbiddenStairs, Look}, {State_CampBoss, Look}, {State_RedChallenge, Look}});
