// Battles: a staged one, and a row of pictures of an attack on a neighbour.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/BattleReportHeroExpFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "desktop/studio/Shots.h"
#include "desktop/studio/StagedBattle.h"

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

constexpr i64 Neighbour = 9020;

// VisitPlayer only asks for the visit, so the picture waits until the game has reached State_Visit
// and then plays one more second.
void visit() {
    my<Player_Attack>()->VisitPlayer(Neighbour, Entrance_None);
    shots::waitFor([] { return GameLogic::m_pThis->GetState() == State_Visit; });
    shots::play(1);
}

// Returns as soon as the attack has begun and plays nothing itself, so launch can send its troops
// at once, while the BattleFrame row plays a second first.
void attack() {
    my<Player_Attack>()->AttackPlayer(Neighbour, Entrance_None, false);
    shots::waitFor([] { return GameLogic::m_pThis->GetState() == State_AttackCity; });
}

// Attacks from two sides, with two spells.
void launch() {
    constexpr int Swarm = 1, Kindle = 2;
    attack();
    BattleFrame::m_pThis->SetStatus(BattleStatus_Fight);
    // Spreads the heroes along one side: 11 goes to x 22 + 1 = 23 and y 62 - 3 = 59, 231 to x 22 +
    // 25 = 47 and y 59. The remainder only shifts them between rows 59 and 61.
    for (u16 hero : {11, 21, 51, 61, 71, 101, 151, 231}) staged::join(hero, 22 + hero / 9, 62 - hero % 4, true);
    // Odd and even turns serve the two sides, and the first argument runs through 1 to 6. Turn 7
    // sends a 2 to (9, 33), turn 8 a 3 to (32, 62).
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

void report() {
    launch();
    shots::play(3);
    MSG_RESP_FINISHBATTLE message{};
    // The high bit goes with a won battle, as in firstEnd(0x80 | 100); the lost one passes a plain
    // 40.
    message.result = 0x80 | 72;
    message.money = 1240;
    message.crystal = 860;
    message.honor = 14;
    message.exp = 90;
    // copy writes no terminator; the text ends properly because the message was zeroed. It must
    // start at byte 32 and stay within 511 characters.
    std::string_view("1,12#2,9;1,7#3,2;1,1#2,1;").copy(reinterpret_cast<char*>(message.bytes) + 32, 511);
    BattleReportFrame::m_pThis->Show(&message, false);
    shots::play(1);
}

// Takes the first five heroes of the player's list, or fewer if he has fewer, and gives each the
// same 18. Both details and the BattleReportHeroExpFrame row use it.
HeroGains gains() {
    std::map<int, int> learnt;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (learnt.size() < 5) learnt[int(id)] = 18;
    return HeroGains::Of(learnt, 18);
}

void details() {
    std::vector<HeroInBattle> own, others;
    // The last turn gives hero 51 the values 3400, 1200 and 4900, and hero 101 the values 2500, 0
    // and 3600. The subtractions are unsigned, so more than seven turns would wrap the first value
    // round to a huge number.
    for (u16 i = 0; i < 5; ++i) {
        own.push_back({u16(11 + 10 * i), {9400u - 1500u * i, i * 300u, 2100u + 700u * i, 0, 0, 0, 0}});
        others.push_back({u16(61 + 10 * i), {6100u - 900u * i, 0, 5200u - 400u * i, 0, 0, 0, 0}});
    }
    auto* screen = BattleReportDetailFrame::m_pThis.get();
    screen->SetFillData(gains());
    screen->SetDataHeroDetail(own, others);
    screen->Show({true, "Traveller", my<Player_Profile>()->GetHeadInfo(), "Moth of Ford", {21, 0}}, true, true);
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
// The MsgInfoFrame rows come last and end with leave, which closes the staged battle that crowd
// and stage work with; a row that needs the city belongs after it.
static const Shot s_battle[] = {
    {"VisitFrame", visit},
    {"BattleFrame",
     [] {
         attack();
         shots::play(1);
     }},
    {"BattleReportFrame", report},
    {"BattleReportDetailFrame", details},
    {"BattleReportHeroExpFrame",
     [] {
         BattleReportHeroExpFrame::m_pThis->SetFillData(gains());
         BattleReportHeroExpFrame::m_pThis->Show(true);
     }},
    {"BattleFrame.launched", launch, {.count = 8, .seconds = 2.5f}},
    {"MsgInfoFrame.crowd", crowd, {.count = 4, .seconds = 10}},
    {"MsgInfoFrame.fight", stage},
    {"MsgInfoFrame.over", leave},
};
