// Letters as a player reads them.
#include "Classes/Logic/Player.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

constexpr const char* Battles = "CanvasMain.EMailCanvss.CanvasMain.BattleListBox";
constexpr i64 Neighbour = 9001;

struct Mail : testing::Test {
    void SetUp() override {
        for (int id : {2, 1}) {
            Json::Value mail;
            mail["id"] = id;
            mail["user"] = std::to_string(Neighbour);
            mail["name"] = "Somebody";
            mail["result"] = id == 2 ? 0x80 | 60 : 20;
            mail["money"] = 100 * id;
            mail["info"] = "1,3;1,2;";
            game.player()["mails"].append(mail);
        }
        game.enterCity();
        game.run(0.5f);
    }
    void tap(const std::string& screen, const std::string& path) {
        ASSERT_NO_FATAL_FAILURE(game.tap(screen, path));
        game.run(0.6f);
    }
    std::string cell(int row, const char* path) {
        return std::string(Battles) + "[" + std::to_string(row) + "].CanvasCell1." + path;
    }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen) > 0; }
    Game game;
};

}  // namespace

TEST_F(Mail, TellsOfBattlesAndOpensTheirReports) {
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    EXPECT_EQ(game.text("EmailFrame", cell(0, "CanvasRes.LabelRes1")), "-200") << "the newest comes first";
    EXPECT_EQ(game.text("EmailFrame", cell(0, "CanvasSelf.Label")), "60%");
    EXPECT_EQ(game.text("EmailFrame", cell(1, "CanvasSelf.Label")), "20%");
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", cell(0, "CanvasButtons.ButtonReport")));
    ASSERT_TRUE(isShown("BattleReportFrame"));
    EXPECT_EQ(game.text("BattleReportFrame", "CanvasCenter.CanvasRes.CanvasMoney.LabelNum"), "-200");
    EXPECT_TRUE(game.player()["mails"][0]["read"].asBool());
    ASSERT_NO_FATAL_FAILURE(tap("BattleReportFrame", "ExitBtn"));
    EXPECT_TRUE(isShown("EmailFrame"));
}

TEST_F(Mail, LeadsToWhoeverAttacked) {
    ASSERT_NO_FATAL_FAILURE(tap("MainUIStyle1", "#EmailCanvas"));
    ASSERT_NO_FATAL_FAILURE(tap("EmailFrame", cell(0, "CanvasButtons.ButtonVisit")));
    ASSERT_TRUE(game.enter(State_Visit));
    game.run(1);
    ASSERT_NO_FATAL_FAILURE(tap("VisitFrame", "VisitCanvs.CanvasExit"));
    ASSERT_NO_FATAL_FAILURE(game.enterCity());
    EXPECT_TRUE(isShown("EmailFrame")) << "he goes on reading";
}
