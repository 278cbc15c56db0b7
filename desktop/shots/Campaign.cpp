// A stage of the campaign while the player fights it, and its prizes.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "desktop/studio/Shots.h"

namespace {

using shots::need, shots::play, shots::waitFor;

// Makes sure that there are soldiers to send. It does nothing without barracks, or when they
// already hold troops, so pictures that follow one another don't train again.
void train() {
    constexpr u16 Barracks = 3;
    constexpr int Kind = 1, Count = 18;
    const Building* barracks = GetMainPlayer()->GetBuildingByBaseId(Barracks);
    if (!barracks) return;
    const int id = barracks->id;  // copied, since the server may take the building away meanwhile
    const auto hasTroops = [=] { return !GetMainPlayer()->GetCompleteSoldiers()[id].empty(); };
    if (hasTroops()) return;
    my<Player_Soldier>()->CreatSoldier(id, Kind, Count, 0);
    // The order goes to the server, and the queue may be null or empty until the answer comes.
    // SpeedSoldier has to wait for it, since before that there is nothing to speed up.
    waitFor([=] {
        const auto* queue = my<Player_Soldier>()->GetBuildSoldierList(id);
        return queue && !queue->empty();
    });
    my<Player_Soldier>()->SpeedSoldier(id);
    waitFor(hasTroops);
}

// Training comes before CheckBattle, as troops finished later would not be enlisted.
void launch() {
    train();
    my<Player_Battle>()->CheckBattle();           // enlists the troops
    my<Player_Attack>()->AttackDungen(1, false);  // without asking for heroes that fell in other pictures
    // The battle counts as begun only once the curtain has gone too; otherwise it would cover the
    // picture.
    waitFor([] { return BattleFrame::m_pThis->IsShow() && !InterludeFrame::m_pThis->IsShow(); });
    play(1);
}

// Sends soldiers to the whole side of the city that faces the player.
void send() {
    BattleScene* scene = need(SceneManager::GetInstance()->GetBattleScene());
    std::vector<engine::Point> places;
    // Tries the columns 16, 19 and so on up to 58. In each, y climbs from 80 until the next cell
    // has a value: if that is row 50, the place is row 51. Columns blocked at once, or free all
    // the way to 10, are left out.
    for (int x = 16; x < 60; x += 3) {
        int y = 80;
        while (y > 10 && !scene->GetCellValue(x, y - 1)) --y;
        if (y > 10 && y < 80) places.push_back(scene->GetMapLayer()->GetMapPositionByCell(0, x, y, true));
    }
    // Goes round the places until 90 sends or until the frame reports that it is done. The test
    // for an empty list also protects the division by its size.
    for (size_t i = 0; i < 90 && !places.empty() && !BattleFrame::m_pThis->CheckUnPlaceSolfier(); ++i) {
        int x = int(places[i % places.size()].x), y = int(places[i % places.size()].y);
        BattleFrame::m_pThis->SendSoldier(&x, &y);
        play(0.1f);
    }
}

}  // namespace

static const Shot s_curtain("InterludeFrame", [] {
    constexpr int TurnsBackAfter = 6;
    InterludeFrame::m_pThis->PlayStart(TurnsBackAfter, nullptr);
    shots::play(0.5f);
});

static const Shot s_stage[] = {
    {"BattleFrame.begins", launch},
    {"BattleFrame.fights",
     [] {
         launch();
         send();
         play(5);
     }},
    {"BattleReportFrame.stage",
     [] {
         launch();
         send();
         // The battle moves on only while it is played, so this plays second by second, up to 200,
         // instead of merely waiting.
         for (int second = 0; second < 200 && !BattleReportFrame::m_pThis->IsShow(); ++second) play(1);
         waitFor([] { return BattleReportFrame::m_pThis->IsShow(); });  // waits for the referee, which may take longer
         play(2);
     }},
    {"BattleReportFrame.sweep",
     [] {
         MSG_RESP_ECTYPE_CLEAN sweep{};
         sweep.dungen = 1;
         sweep.heroChips = sweep.sweeps = 3;
         BattleReportFrame::m_pThis->ShowDungeonCleanInfo(&sweep);
         play(2);
     }},
};
