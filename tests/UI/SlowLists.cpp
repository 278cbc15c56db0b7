// Lists whose entries are asked for say so until the answer is there, and only then that there are none.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewRecruitFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewSearchFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

// Opens screens on a line that delays answers by a second and reads their sentence twice: at half
// a second it must be the loading phrase, and after the answer some other text that is neither
// empty nor hidden. Each table row names a screen, the control with the sentence and the steps
// that send the request. The recruit screen is checked apart, as there the notice of emptiness has
// to stay hidden while the answer is awaited.
TEST(SlowLists, SayThatTheyAreAwaited) {
    Game game;
    game.enterCity();
    RequestCreateConsortia("Lamp Lighters", "Hello", 1, 0, true);
    game.run(2);
    const struct {
        const char *screen, *sentence;
        std::function<void()> open;
    } lists[] = {
        {"ConsortiaNewSearchFrame", "#CanvasEmpty.Text",
         [&] {
             ConsortiaNewSearchFrame::m_pThis->Show(true);
             ConsortiaNewSearchFrame::m_pThis->Text("#EditBox", "Nobody is called so");
             game.tap("ConsortiaNewSearchFrame", "#ButtonSearch");
         }},
        {"FriendFrame", "#RecommendFriend.Noting.Label",
         [&] {
             FriendFrame::m_pThis->ShowFriend();
             game.tap("FriendFrame", "MainCanvas.CanvasMenuList.CanvasTab_2");
         }},
    };
    for (const auto& [screen, sentence, open] : lists) {
        SCOPED_TRACE(screen);
        // Set before the screen opens, since opening it sends the request.
        sample::SlowLine::seconds = 1;
        open();
        game.run(0.5f);
        EXPECT_EQ(game.text(screen, sentence), GetTextInfo(Phrase::Loading));
        game.run(2);
        sample::SlowLine::seconds = 0;
        EXPECT_TRUE(game.control(screen, sentence)->isVisible());
        EXPECT_NE(game.text(screen, sentence), GetTextInfo(Phrase::Loading));
        EXPECT_NE(game.text(screen, sentence), "");
    }
    sample::SlowLine::seconds = 1;
    ConsortiaNewRecruitFrame::m_pThis->Show(true);
    game.run(0.5f);
    // No time runs between this and the check, so the answer is still on its way.
    sample::SlowLine::seconds = 0;
    EXPECT_FALSE(game.control("ConsortiaNewRecruitFrame", "#CanvasEmpty")->isVisible());
}
