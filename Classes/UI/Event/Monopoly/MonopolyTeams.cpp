// The two line-ups of The long journey. The event lends a hero to the attackers.
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"

using Team = HeroTeamMode::Team;
// The value goes to the server as the team of the request.
enum E_Side : u8 { Side_Attack = 1, Side_Defence = 2 };

static const MSG_RESP_MONOPOLY_BATTLE_INFO& info(E_Side side) {
    return Player_Monopoly::m_pThis->GetMonopolyBattleInfo(side == Side_Attack);
}

static std::vector<Team> load(E_Side side) {
    constexpr u16 Cell = 15;  // the bits of a place that hold its cell; the others belong to the battle
    std::vector<CellHero> heroes;
    // A place of 35 gives cell 3, as 35 & 15 = 3.
    for (const MSG_BATTLE_HERO_INFO& hero : info(side).heroes()) heroes.push_back({hero.id, u8(hero.place & Cell), 0});
    return {HeroTeamMode::TeamOf(heroes)};
}

// Finds the guest among the attackers, or returns null. The loop works on a copy, so capping the
// skill level at 10 leaves the stored battle info as it was.
static Hero* lentHero() {
    constexpr int MostSkill = 10;
    for (MSG_BATTLE_HERO_INFO hero : info(Side_Attack).heroes()) {
        if (hero.id != HeroTeamMode::Guest) continue;
        hero.skillLevel = std::min<u8>(hero.skillLevel, MostSkill);
        return BattleHeroToHero(hero);
    }
    return nullptr;
}

static void save(E_Side side, const Team& team) {
    Hero* guest = side == Side_Attack ? HeroTeamFrame::m_pThis->GetGuest() : nullptr;
    // A line-up that CanSend turns down is dropped before anything is sent.
    if (!HeroTeamMode::CanSend(team, guest)) return;
    MSG_REQUEST_MONOPOLY_UPDATE_HERO request{};
    request.team = side;
    request.count = HeroTeamMode::Write(team, request.heroes);
    // The flag is set before the request leaves, so it is in place when the answer comes.
    Player_Monopoly::m_pThis->SetMonopolyRqauestIsNeedTip(true);
    RequestAcMonopolyUpdateHero(&request);
}

// Each side has one line-up, hence active 0 and teams.front(), which needs a list that isn't
// empty. The defence gets an empty function, so it has no guest.
static HeroTeamMode::Store storeOf(E_Side side) {
    return {.load = [side] { return load(side); },
            .active = [] { return 0; },
            .save = [side](const std::vector<Team>& teams, int) { save(side, teams.front()); },
            .most = 6,
            .guest = side == Side_Attack ? lentHero : std::function<Hero*()>()};
}

static const HeroTeamMode s_attack(TabMonopolyAttack, storeOf(Side_Attack));
static const HeroTeamMode s_defence(TabMonopolyDefend, storeOf(Side_Defence));
