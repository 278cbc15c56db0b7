// The championship, with the server's data.
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/UI/Arena/HeroChampionshipBattleFrame.h"
#include "Classes/UI/Arena/HeroChampionshipEditFrame.h"
#include "Classes/UI/Arena/HeroChampionshipFrame.h"
#include "Classes/UI/Arena/HeroChampionshipRankFrame.h"
#include "desktop/studio/Shots.h"

static Player_HeroChampionship* state() { return Player_HeroChampionship::m_pThis; }

// Opens the championship and returns once the player has a team in it. All the other pictures
// start from here, so it may run many times.
static void hub() {
    HeroChampionshipFrame::m_pThis->Show(true);
    shots::waitFor([] { return state()->IsHeroChampionshipInit(); });
    // A team is sent only if the server knows none yet; later pictures find the first one's team
    // and skip this.
    if (!state()->GetInfo().teamSize) {
        std::vector<ChampionshipPlace> team;
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
            if (team.size() < 3 && state()->MayFight(*hero)) team.push_back({u16(id), u16(2 + 3 * team.size())});
        RequestHeroChampionshipBattle(false, team);
    }
    // The team counts only when the server has confirmed it and the size is no longer zero.
    shots::waitFor([] { return state()->GetInfo().teamSize; });
    shots::play(1);
}
static const Shot s_hub("HeroChampionshipFrame", hub);

static const Shot s_ranking("HeroChampionshipRankFrame", [] {
    hub();
    state()->OpenRanking();
    shots::waitFor([] { return HeroChampionshipRankFrame::m_pThis.Shown() != nullptr; });
    shots::play(1);
});

static const Shot s_lineUp("HeroChampionshipEditFrame", [] {
    hub();
    // The championship's frame is closed first, so that it doesn't stay open together with the
    // editor.
    HeroChampionshipFrame::m_pThis->Close(false);
    CHeroTeamMgr::m_pThis->GotoHeroChampionshipEdit();
    shots::play(1);
});

// Starts a real battle and waits for its frame, which opens only after the server's answer.
static void fight(float seconds) {
    hub();
    state()->AttackChampionshipBattle();
    shots::waitFor([] { return HeroChampionshipBattleFrame::m_pThis.Shown() != nullptr; });
    shots::need(HeroChampionshipBattleFrame::m_pThis.Shown());
    shots::play(seconds);
}
static const Shot s_fight("HeroChampionshipBattleFrame", [] {
    fight(1);
    const D_Control* leave = shots::need(HeroChampionshipBattleFrame::m_pThis->GetControl("BtnOutWatch"));
    shots::waitFor([=] { return !leave->IsGray(); });  // from then on the heroes fight
    shots::play(4);
});

// Lays an invented report over a battle that has just begun, so both outcomes can be shown without
// fighting to the end.
static void end(bool isWon) {
    fight(1);
    MSG_RESP_HERO_CHAMPIONSHIP_BATTLE_REPORT report{};
    report.segment = 20;
    // Both pictures end at segment 20: the winner rises to it from 10, the loser falls to it from
    // 30.
    report.segmentBefore = isWon ? 10 : 30;
    report.reward = isWon ? 30 : 10;
    report.result = isWon ? 1 : -1;
    GetBattleWatchPlayer()->Server_RespHeroChampionshipBattleReport(&report);
    // The report must be there before the status changes to the end.
    HeroChampionshipBattleFrame::m_pThis->ChangeStatus(ChampionshipBattle_End);
    shots::play(1);
}
static const Shot s_won("HeroChampionshipBattleFrame.won", [] { end(true); }),
    s_lost("HeroChampionshipBattleFrame.lost", [] { end(false); });
