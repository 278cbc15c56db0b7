// The smithy when time passes and answers are late: errands and free draws are those of the day, and nothing is paid
// for twice.
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Stage.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "sample/server/Purse.h"
#include "sample/server/SlowLine.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Control.h"

namespace {

// Plays the smithy's errands and chests with a clock that the tests move by hand and with answers
// that come late. The fixture lends its own time to the server, and openBoard() and openChests()
// bring the game to the page in question. A test then taps, shifts the time or slows the line, and
// looks at the requests sent, at the server's record of the player or at the screens shown. Data
// that depends on the day has to be written before the city is entered.
constexpr const char *Rack = "EquipStorageFrame", *Chests = "EquipExtraFrame";
constexpr u16 SilverKey = 3321, SendHeroes = 6316, OtherTasks = 6326, AskForDraws = 6330;
constexpr i64 Day = 86400;

struct Smithy : testing::Test {
    Smithy() {
        // The server reads the member at each call, so a test moves its clock just by changing
        // now.
        game.server->now = [this] { return now; };
        for (int base : {11, 21, 31, 61, 71}) {
            Json::Value& hero = game.player()["heroes"].append(Json::objectValue);
            // The new record is already in the array when its size is taken, so the first hero of
            // an empty array gets 1, not 0.
            hero["id"] = game.player()["heroes"].size();
            hero["base"] = base;
        }
    }
    // Deals these errands. areDone: their heroes have come back.
    void openBoard(std::initializer_list<int> tasks, bool areDone = false) {
        Json::Value& errands = game.player()["errands"];
        // With the starting time this is day 19999, as two seconds are missing to 20000.
        errands["day"] = Json::Int64(now / Day);
        errands["dealt"] = 7;
        for (int task : tasks) {
            // The size is read before the entry is made, so the keys run "1", "2", "3" and go on
            // from what the board holds.
            Json::Value& errand = errands["board"][std::to_string(errands["board"].size() + 1)];
            errand["task"] = task;
            if (!areDone) continue;
            // Long before now, so the errand is over as soon as the board is shown.
            errand["ends"] = 5;
            for (int hero : {1, 2, 3}) errand["heroes"].append(hero);
        }
        game.enterCity();
        sample::change(*game.server->player(), sample::Credit, 5000);
        EquipStorageFrame::m_pThis->Show(EquipStorage_Tasks, false);
        game.run(0.5f);
        // Drops the requests made so far, so that a test counts only what its own taps send.
        game.sent();
    }
    void openChests() {
        game.enterCity();
        EquipExtraFrame::m_pThis->Show();
        game.run(0.5f);
    }
    void tap(const std::string& screen, std::string_view path) { game.tap(screen, path, 0.5f); }
    bool isShown(const std::string& screen) { return std::ranges::count(game.screens(), screen); }
    // Fetches the list anew at each call. A test that asks about two requests keeps one list, as
    // the first one below does.
    int asked(u16 request) {
        const std::vector<u16> sent = game.sent();
        return int(std::ranges::count(sent, request));
    }

    // Declared before the game, whose server reads it, so it is made first and destroyed last.
    i64 now = 20'000 * Day - 2;  // shortly before midnight
    Game game;
};

// Takes the lowest number with enough stars and steps over numbers that have no row. The search
// has no upper end, so the table must hold such a task.
int rareTask() {
    constexpr int Rare = 4;
    int id = 1;
    while (!StaticDB::GetSmithyTaskData(id) || StaticDB::GetSmithyTaskData(id)->TaskStar < Rare) ++id;
    return id;
}

}  // namespace

// ---- errands

TEST_F(Smithy, SendsNobodyOnAnErrandThatHeHasNotSeen) {
    constexpr int Easy = 3;
    const std::tuple<const char*, int, const char*> ways[] = {
        {"#ListBoxTasks[0].CanvasCell1.Button", Easy, "EquipTaskDispatchFrame"},
        {"#ButtonSend", Easy, "AlertSimpleFrame"},
        {"#ButtonRefresh", rareTask(), "AlertSimpleFrame"}};
    for (const auto& [button, task, question] : ways) {
        SCOPED_TRACE(button);
        // openBoard() adds to the board, so what an earlier round left must go first.
        game.player()["errands"]["board"].clear();
        openBoard({task});
        tap(Rack, button);
        ASSERT_TRUE(isShown(question));
        // The question is still open when the day changes. The next round deals its board for the
        // new day, as openBoard() reckons from now.
        now += Day;
        game.run(5);
        ASSERT_TRUE(game.player()["errands"]["board"].empty());
        // The question may have gone by itself. If it is still there, saying yes to it must send
        // nothing.
        if (isShown("AlertSimpleFrame")) tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
        EXPECT_FALSE(isShown(question));
        const std::vector<u16> sent = game.sent();
        for (u16 request : {SendHeroes, OtherTasks}) EXPECT_FALSE(std::ranges::count(sent, request));
    }
}

TEST_F(Smithy, PaysOnceForOtherTasksOnASlowLine) {
    openBoard({rareTask()});
    // Three rounds of at most two taps, half a second each, make three seconds, so every tap falls
    // before the first answer.
    sample::SlowLine::seconds = 4;
    for (int taps = 0; taps < 3; ++taps) {
        tap(Rack, "#ButtonRefresh");
        if (isShown("AlertSimpleFrame")) tap("AlertSimpleFrame", "CanvasBaseMain.CanvasButtons.ButtonOK");
    }
    EXPECT_EQ(asked(OtherTasks), 1);
}

TEST_F(Smithy, ClaimsWhatThereIsRoomFor) {
    Json::Value& pieces = game.player()["equipment"] = Json::Value(Json::objectValue);
    // Leaves two places free: a pack of 100 would get the pieces 1 to 98. Of the four errands two
    // can then be claimed and two stay on the board.
    for (int id = 1; id <= StaticDB::GetEquipSettings().PackNum - 2; ++id) pieces[std::to_string(id)]["base"] = 1001;
    openBoard({10, 11, 13, 14}, true);  // each errand brings one piece
    tap(Rack, "#CanvasTasks.Canvas.ButtonGet");
    EXPECT_EQ(game.player()["errands"]["board"].size(), 2);
}

// ---- chests

TEST_F(Smithy, AFreeDrawComesNearerWhileThePhoneSleeps) {
    // Away from midnight, so that the 140 seconds added later stay within the same day and the
    // day's count isn't begun anew.
    now -= Day / 2;
    Json::Value& chest = game.player()["chests"]["silver"];
    chest["day"] = Json::Int64(now / Day);
    chest["today"] = 0;
    chest["free"] = Json::Int64(now + 130);
    openChests();
    tap(Chests, "ExtraCanvas.CanvasTabs.Tab1");
    const int keys = CItemMgr::m_pThis->GetItemNumByID(SilverKey);
    now += 140;
    // The game's own time must go on as far as the server's, here in a single step as after a
    // sleep. The draw was 130 seconds away, so it is due.
    game.step(140);
    game.run(1);
    tap(Chests, "CanvasCommon.CanvasSilverButtons.OneOpenBtn");
    EXPECT_EQ(game.player()["chests"]["silver"]["today"], 1);
    // An unchanged number of keys shows that the draw was free and not paid for.
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(SilverKey), keys);
}

TEST_F(Smithy, AsksForTheFreeDrawsOfEachDay) {
    game.enterCity();
    // Entering the city sends requests of its own. They are dropped, so the one counted below
    // follows from the message.
    game.sent();
    game.receive(sample::Message(1047, 24).set<i64>(8, now).set<i64>(16, now));
    game.run(1);
    EXPECT_EQ(asked(AskForDraws), 1);
}

TEST_F(Smithy, OffersAVideoAgainThatDidNotLoad) {
    constexpr const char* Video = "CanvasCommon.CanvasGoldButtons.AdsBtn";
    g_bAdmobFlag = true;
    game.platform.answers["checkVideoAlready"] = false;
    openChests();
    tap(Chests, "ExtraCanvas.CanvasTabs.Tab2");
    tap(Chests, Video);
    EXPECT_FALSE(game.control(Chests, Video)->IsTouchEnable());
    // The back key is pressed while the video is awaited. It must not close the chests, as the
    // last check shows.
    Stage::m_pThis->onBackKey();
    game.run(6);
    EXPECT_TRUE(game.control(Chests, Video)->IsTouchEnable());
    EXPECT_TRUE(isShown(Chests));
}

TEST_F(Smithy, SellsNoKeysWithoutAPlaceForThem) {
    openChests();
    sample::change(*game.server->player(), sample::Credit, 5000);
    tap(Chests, "ExtraCanvas.CanvasTabs.Tab1");
    // Gives the key no count, where the loop below sets 1 for other items, so that none is left.
    game.receive(sample::Message(2501, 10).set<u16>(4, SilverKey));
    // One of each ordinary item goes in until no place is empty.
    for (const auto& [id, row] : StaticDB::GetItemDBInfos())
        if (id != SilverKey && row.kind == ItemKind_Ordinary && CItemMgr::m_pThis->GetEmptyItemGridNum())
            game.receive(sample::Message(2501, 10).set<u16>(4, id).set<u16>(6, 1));
    ASSERT_EQ(CItemMgr::m_pThis->GetEmptyItemGridNum(), 0);
    // A key already in the bag would have a place that more could join, so both conditions are
    // needed.
    ASSERT_EQ(CItemMgr::m_pThis->GetItemNumByID(SilverKey), 0);
    tap(Chests, "#Top_0.BtnImg");
    EXPECT_FALSE(isShown("ItemBatchBuyPopFrame"));
}
