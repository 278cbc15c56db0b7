/*
 * Taps the buttons of the main screen one after another and expects each to open a screen or show
 * a message, returning to the main screen in between.
 */
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"

namespace {

struct Doors : testing::Test {
    void SetUp() override { game.enterCity(); }
    // The control may be missing, which counts as silence.
    bool saysSomething() {
        const D_Control* toast = game.control("MsgInfoFrame", "MsgInfoCanvas2");
        return toast && toast->IsVisibleEx();
    }
    // Taps the control, and expects a screen or a message.
    void expectAnswer(const char* path) {
        // Wipes the last message, so that one left from the button before isn't taken for this
        // one's answer.
        MsgInfoFrame::m_pThis->ShowMsg("");
        const auto before = game.screens();
        ASSERT_NO_FATAL_FAILURE(game.tap("MainUIStyle1", path));
        game.run(0.5f);
        EXPECT_TRUE(saysSomething() || game.screens() != before) << path;
        // Without this the next button could lie under the open screen.
        FrameManager::m_pThis->PopToMain();
        game.run(0.5f);
    }
    Game game;
};

}  // namespace

TEST_F(Doors, OfTheMainScreenLeadSomewhereOrSaySo) {
    for (const char* path :
         {"#ShopCanvs", "#EmailCanvas", "#RoomCanvas", "#CalendarBtn", "#HeroManualCanvas", "#SettingsCanvas",
          "#RankCanvas", "#EditHomeCanvas", "#BagHouseBtnCanvas", "#HeroBtnCanvas", "#AttackImg", "#ButtonRecruitHero"})
        expectAnswer(path);
}
