// Somebody whom the guide leads through the game.
#pragma once
#include "Classes/Logic/Game/FirstSteps.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrame.h"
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
    void endOpening() {
        game.player()["guide"][0] = Json::Int64(BitOf(Guide_NameYourself).GetPartOfNumber(0));
        game.player()["guide"][1] = Json::Int64(BitOf(Guide_LeadTask).GetPartOfNumber(1));
    }
    // Enters a city that stands already. The player knows all stories but these.
    void know(std::initializer_list<E_Guide> unknown) {
        BigNumber known;
        for (const auto& [id, tale] : GuideStory::GetAll())
            if (!std::ranges::count(unknown, id)) known |= BitOf(id);
        for (int half : {0, 1}) game.player()["guide"][half] = Json::Int64(known.GetPartOfNumber(half));
        game.enterCity();
    }
    bool knows(E_Guide story) { return StepManager::m_pThis->IsGuideFinish(story); }

    // Does what a newcomer does: reads, and touches where the hand points.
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
        for (const std::string speaker : {"CanvasStep_NPC_None", "CanvasStep_NPC_L", "CanvasStep_NPC_R"})
            for (const char* part : {".ContentCanvs", ".SkipCanvs"}) {
                const D_Control* over = guide->GetControl(speaker + part);
                const bool hides = target && over->IsVisibleEx() &&
                                   engine::Rect({}, over->getContentSize()).contains(over->toNode(at));
                EXPECT_FALSE(hides) << part << " lies over what he shall touch: " << where();
            }
        game.tap(at);
    }
    std::string where() {
        std::string text = "story " + std::to_string(StepManager::m_pThis->GetCurrent()) + ", row " +
                           std::to_string(GuideFrame::m_pThis->GetRow()) + ", state " + std::to_string(Game::state()) +
                           ":";
        for (const std::string& screen : game.screens()) text += " " + screen;
        return text;
    }

    // In a battle nobody guides: the newcomer sends heroes, and leaves in the end.
    void fight() {
        if (BattleReportFrame::m_pThis.Shown())
            game.tap("BattleReportFrame", "ExitBtn");
        else if (BattleFrame::m_pThis.Shown())
            game.tap(game.control("BattleFrame", "GuideHandCanvs.guide1"));
        else if (FrameManager::m_pThis->IsFrameShow())
            engine::Director::instance()->keys().back();
    }
    // Plays until the player knows the story; false: that took too long. A later story may wait for something that he
    // does, so it is started here when it is due.
    bool learn(E_Guide story, int seconds = 120) {
        StepManager* guide = StepManager::m_pThis;
        for (int i = 0; i < seconds * 4 && !knows(story); ++i) {
            const bool isDue = i % 20 == 19 && !IsFirstStep(story) && !FrameManager::m_pThis->IsFrameShow();
            if (isDue) guide->CheckGuideByFormShow(story);
            obey();
            game.run(0.25f);
        }
        return knows(story);
    }
    Game game;
};
