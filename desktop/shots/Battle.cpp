// Battles: a staged one, and a row of pictures of an attack on a neighbour.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "desktop/Shots.h"
#include "desktop/StagedBattle.h"

namespace {

void stage() {
    staged::city();
    MsgInfoFrame::m_pThis->Show();
}

void crowd() {
    staged::crowd();
    shots::need(SceneManager::GetInstance()->GetCurMap())->SetZoomScale(0, 0);  // zoomed out completely
    MsgInfoFrame::m_pThis->Show();
}

// Goes back to the city for the next pictures.
void leave() {
    staged::end();
    MsgInfoFrame::m_pThis->Show();
}

// Attacks from two sides, with two spells.
void launch() {
    constexpr i64 Neighbour = 9020;
    constexpr int Swarm = 1, Kindle = 2;
    my<Player_Attack>()->AttackPlayer(Neighbour, Entrance_None, false, false);
    shots::waitFor([] { return GameLogic::m_pThis->GetState() == State_AttackCity; });
    BattleFrame::m_pThis->SetStatus(BattleStatus_Fight);
    for (u16 hero : {11, 21, 51, 61, 71, 101, 151, 231}) staged::join(hero, 22 + hero / 9, 62 - hero % 4, true);
    for (int i = 0; i < 30; ++i) staged::send(u16(i % 6 + 1), i % 2 ? 8 + i % 3 : 24 + i, i % 2 ? 26 + i : 64 - i % 3);
    BattleScene* scene = shots::need(SceneManager::GetInstance()->GetBattleScene());
    scene->HideDefenseView(2, false);
    const auto cast = [scene](int spell, int x, int y) {
        const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(x, y, true);
        scene->AddMagic(spell, 1, at.x, at.y);
    };
    cast(Swarm, 36, 40);
    cast(Kindle, 34, 58);
}

// The end of a new player's first battle.
void firstEnd(u8 result) {
    my<Player_Attack>()->AttackDungen(0, false);
    shots::waitFor([] { return BattleFrame::m_pThis.Shown() != nullptr; });
    shots::need(BattleFrame::m_pThis.Shown());
    MSG_RESP_FINISHBATTLE message{};
    message.result = result;
    BattleReportFrame::m_pThis->Show(&message, false);
    shots::play(1);
}

}  // namespace

static const Shot s_first("BattleReportFrame.first", [] { firstEnd(0x80 | 100); }),
    s_firstLost("BattleReportFrame.firstLost", [] { firstEnd(40); });
static const Shot s_battle[] = {
    {"BattleFrame.launched", launch, {.count = 8, .seconds = 2.5f}},
    {"MsgInfoFrame.crowd", crowd, {.count = 4, .seconds = 10}},
    {"MsgInfoFrame.fight", stage},
    {"MsgInfoFrame.over", leave},
};
