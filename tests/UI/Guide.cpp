// A new player is led through his first hour by touching where the hand points, and never gets stuck.
#include "Classes/Logic/GameLogic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/StepManager.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "Classes/UI/Guide/GuideFrameCartoon.h"
#include "engine/Director.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

class Guide : public testing::Test {
  protected:
    void begin() {
        game.server->guides = true;
        game.enterCity();
        game.run(1);
    }
    bool knows(E_Guide story) { return StepManager::m_pThis->IsGuideFinish(story); }

    // What a newcomer does: he reads, and touches where the hand points.
    void obey() {
        GuideFrame* guide = GuideFrame::m_pThis;
        if (!StepManager::m_pThis->IsGuide()) return fight();
        if (!guide->IsReady()) return;
        const engine::Node* target = guide->GetTarget();
        const engine::Size size = target ? target->getContentSize() : engine::Size();
        const bool isOnMap = target && !dynamic_cast<const D_Control*>(target);
        const engine::Point at = !target   ? engine::Point(40, 400)
                                 : isOnMap ? target->toWorld({0, 0})
                                           : target->toWorld({size.width / 2, size.height / 2});
        game.tap(at);
    }
    std::string where() {
        std::string text =
            "row " + std::to_string(GuideFrame::m_pThis->GetRow()) + ", state " + std::to_string(Game::state()) + ":";
        for (const std::string& screen : game.screens()) text += " " + screen;
        return text;
    }

    // A battle is his own affair: he sends whom he has, and leaves in the end.
    void fight() {
        if (BattleReportFrame::m_pThis.Shown())
            game.tap("BattleReportFrame", "ExitBtn");
        else if (BattleFrame::m_pThis.Shown())
            game.tap(engine::Point(300, 400));
        else if (FrameManager::m_pThis->IsFrameShow())
            engine::Director::instance()->keys().back();
    }
    // Until a story is known; false when it takes too long.
    bool learn(E_Guide story, int seconds = 120) {
        for (int i = 0; i < seconds * 4 && !knows(story); ++i) {
            obey();
            game.run(0.25f);
        }
        return knows(story);
    }
    Game game;
};

TEST_F(Guide, NobodyIsGuidedWhoKnowsTheGame) {
    game.enterCity();
    game.run(2);
    EXPECT_FALSE(StepManager::m_pThis->IsGuide());
}

TEST_F(Guide, ANewPlayerIsLedFromThePicturesToHisFirstTask) {
    begin();
    EXPECT_TRUE(GuideFrameCartoon::m_pThis->IsShow());
    for (E_Guide story : {Guide_Cartoon, Guide_BuildTower, Guide_FirstBattle, Guide_FirstBattleEnd, Guide_BuildRes,
                          Guide_Barracks, Guide_DungenSub, Guide_CityCenter, Guide_LeadTask})
        ASSERT_TRUE(learn(story)) << "story " << story << ", " << where();
    EXPECT_TRUE(GetMainPlayer()->GetBuildingByBaseId(8)) << "his first tower";
    EXPECT_GT(GetMainPlayer()->GetDungensStar(1), 0) << "his first battle";
    EXPECT_NE(game.player()["guide"][0].asInt64(), 0) << "the server keeps his progress";
}
