// The lantern feast, from the hub to the pass that its guests pay for.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Event/MiniGame/CarnivalBoard.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPFrame.h"
#include "sample/server/MiniGames.h"
#include "tests/UI/TimedEvent.h"
#include "uitoolkit/D_Image.h"

namespace {

constexpr const char* Screen = "MiniGameCarnFrame";
// Two equal dishes merge into the one with the next number, so 1 and 1 give 2. Feast doesn't merge
// with another Feast; a tap on the second one just chooses it.
enum : int { Berry = 1, TwoBerries, ThreeBerries, Roll = 7, Feast = 6 };

// Compares two boards: the one that the server keeps as JSON and the one that the screen shows.
// Tests write the first, have it told to the game through hear(), act by touches and then look
// whether both agree.
struct Carnival : TimedEvent {
    void SetUp() override {
        game.enterCity();
        hear();
        set({});
        MiniGameCarnFrame::m_pThis->Show();
        game.run(0.5f);
        // Requests are handed over once and then forgotten. Taking them here leaves asked() with
        // what the test itself causes.
        game.requests();
    }
    void hear() {
        RequestAcTag(2, 179, 0);
        // Ends at once if the data is there from an earlier call, so the half second after it is
        // what gives a repeated answer time to arrive.
        ASSERT_TRUE(game.runUntil([] { return player().GetBPData(Activity_Carnival); }));
        game.run(0.5f);
    }
    Json::Value& state() { return game.player()["miniGames"]["2"]["carnival"]; }

    // Boxes count from 0. Dish 0 means an empty box, and a box is open unless the test says
    // otherwise.
    struct Box {
        int number, dish, cell = Cell_Open;
    };
    // Fills the board with these boxes. All other boxes are open and empty.
    void set(const std::vector<Box>& boxes) {
        // Clears the whole board first, so that nothing is left of the newcomer's board or of an
        // earlier case in the same test.
        for (int i = 0; i < CarnivalBoard::Boxes; ++i) put({i, 0});
        for (const Box& box : boxes) put(box);
        // Closed while the new board arrives and shown afterwards, so the screen is filled from
        // that board and a choice made before doesn't linger.
        MiniGameCarnFrame::m_pThis->Close(false);
        hear();
        MiniGameCarnFrame::m_pThis->Show();
        game.run(0.1f);
        game.requests();
    }
    void put(const Box& box) {
        // The server keeps a flat list with two numbers for each box: box 24 has its dish at 48
        // and its state at 49.
        state()["boxes"][Json::ArrayIndex(2 * box.number)] = box.dish;
        state()["boxes"][Json::ArrayIndex(2 * box.number + 1)] = box.cell;
    }
    void setGuest(std::initializer_list<int> guest) {
        // The assignment empties the list and yields the stored value itself, so the numbers below
        // are appended to a fresh guest. Their order is the guest's id, the two dishes that he
        // wants, the points and the energy that he pays.
        Json::Value& kept = state()["guests"][0] = Json::arrayValue;
        for (int each : guest) kept.append(each);
    }

    void tap(int box) { game.tap(Screen, "#Boxs.A" + std::to_string(box)); }
    void tap(const char* control) { game.tap(Screen, control); }
    int dishAt(int box) { return state()["boxes"][Json::ArrayIndex(2 * box)].asInt(); }
    int shownAt(int box) {
        const std::string path = "#Boxs.A" + std::to_string(box) + ".C.Img";
        const auto* image = dynamic_cast<D_Image*>(game.control(Screen, path));
        // An invisible picture counts as no dish. Otherwise the dish is the number that the file
        // name begins with after the folder; atoi stops at the first character that is no digit.
        if (!image->IsVisibleEx()) return 0;
        return std::atoi(image->GetImageName().substr(strlen("ui/res/Carn/Icon/")).c_str());
    }
    // Takes the requests away as it reads them, so a second call tells only of newer ones.
    std::vector<int> asked() {  // the operations that the game has asked for
        std::vector<int> all;
        for (const sample::Message& request : game.requests())
            if (request.id() == 6619) all.push_back(request.as<MSG_REQUEST_CARNIVAL_GAME_OPERATE>().operation);
        return all;
    }
    void expectShownAsKept() {
        for (int box = 0; box < CarnivalBoard::Boxes; ++box) {
            // The server knows the dish in a locked box, but the player must not see it. Such a
            // box has to look empty.
            const bool isLocked = state()["boxes"][Json::ArrayIndex(2 * box + 1)] == Cell_Locked;
            EXPECT_EQ(shownAt(box), isLocked ? 0 : dishAt(box)) << box;
        }
    }
    static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
};

}  // namespace

TEST_F(Carnival, ANewcomerComesFromTheHubAndGetsADishForEnergy) {
    MiniGameCarnFrame::m_pThis->Close(false);
    ActivityExNewFrame::m_pThis->Show(3, 179, false);
    game.run(2);
    game.tap("ActivityExIllustrationSubFrame", "CanvasMain.ButtonGo");
    game.run(1);
    EXPECT_EQ(game.text(Screen, "#Num"), "60/60");
    tap("#Add");
    game.run(1);
    EXPECT_EQ(game.text(Screen, "#Num"), "59/60");
    // The board was emptied in SetUp, so the one dish found here is the one that the energy paid
    // for.
    int dishes = 0;
    for (int box = 0; box < CarnivalBoard::Boxes; ++box) dishes += shownAt(box) > 0;
    EXPECT_EQ(dishes, 1);
}

// What the game asks for after a tap on one box and then on another.
TEST_F(Carnival, EachTapAsksForWhatTheBoxesAllow) {
    struct Case {
        Box first, second;
        std::vector<int> operations;
        int selected;  // the chosen box afterwards
    };
    // A covered box takes only its like. An open one is asked to move whether it is empty or holds
    // another dish. A locked one ignores the tap and leaves the first box chosen. In the last
    // column 0 means that neither of the two is chosen.
    const Case cases[] = {
        {{24, Berry}, {25, Berry}, {Carnival_Merge}, 0},
        {{24, Berry}, {25, Berry, Cell_Covered}, {Carnival_Merge}, 0},
        {{24, Berry}, {25, Roll, Cell_Covered}, {}, 24},
        {{24, Berry}, {25, Roll}, {Carnival_Move}, 0},
        {{24, Berry}, {25, 0}, {Carnival_Move}, 0},
        {{24, Berry}, {25, Berry, Cell_Locked}, {}, 24},
        {{24, Feast}, {25, Feast}, {}, 25},
    };
    for (const Case& each : cases) {
        set({each.first, each.second});
        tap(each.first.number);
        tap(each.second.number);
        // Long enough for a request to leave. The board is compared only after another second,
        // when the answer has been worked in.
        game.run(0.05f);
        EXPECT_EQ(asked(), each.operations) << each.second.dish;
        for (int box : {24, 25})
            EXPECT_EQ(game.control(Screen, "#Boxs.A" + std::to_string(box) + ".C.ImgSel")->isVisible(),
                      box == each.selected);
        game.run(1);
        expectShownAsKept();
    }
}

// The dishes merge in box 25. Seven boxes make a row, so 26 lies to its right and 32 = 25 + 7
// below it, while 33 touches it only at a corner and stays locked. The covered box 25 itself is
// opened by the merge.
TEST_F(Carnival, MergedDishesOpenTheBoxAndWhatLiesBesideIt) {
    set({{24, Berry},
         {25, Berry, Cell_Covered},
         {26, Roll, Cell_Locked},
         {32, Roll, Cell_Locked},
         {33, Roll, Cell_Locked}});
    EXPECT_EQ(shownAt(26), 0);
    tap(24);
    tap(25);
    game.run(1);
    EXPECT_EQ(dishAt(25), TwoBerries);
    EXPECT_EQ(shownAt(25), TwoBerries);
    EXPECT_EQ(shownAt(24), 0);
    EXPECT_EQ(shownAt(26), Roll);
    EXPECT_EQ(shownAt(32), Roll);
    EXPECT_EQ(shownAt(33), 0) << "not beside it";
}

TEST_F(Carnival, AGuestPaysWhatIsShownForTwoDishesOfHis) {
    // Wants the same dish twice, so a single berry must not count for both wishes.
    setGuest({77, Berry, Berry, 45, 4});
    set({{10, Berry}});
    EXPECT_FALSE(game.control(Screen, "#ListA.A0.Btn")->IsTouchEnable()) << "one berry is not two";
    set({{10, Berry}, {30, Berry}, {12, Roll}});
    EXPECT_EQ(game.text(Screen, "#ListA.A0.R1N"), "45");
    EXPECT_EQ(game.text(Screen, "#ListA.A0.R2N"), "4");
    tap("#Add");
    game.run(1);
    // Read after the tap on #Add, so that its cost stays out of the sums. If 59 are left, the
    // guest's 4 make 63, more than the 60 that the counter calls full.
    const int energy = player().GetGameTimes(Activity_Carnival), points = player().GetBPData(Activity_Carnival)->points;
    const std::string before = game.text(Screen, "#ListA.A0.R1N");
    tap("#ListA.A0.Btn");
    // The dishes have to be gone soon after the tap. What the guest pays is looked at only after
    // three more seconds.
    game.run(0.2f);
    EXPECT_EQ(shownAt(10) + shownAt(30), 0);
    game.run(3);
    EXPECT_EQ(player().GetBPData(Activity_Carnival)->points, points + 45);
    EXPECT_EQ(player().GetGameTimes(Activity_Carnival), energy + 4);
    EXPECT_NE(state()["guests"][0][0].asInt(), 77);
    EXPECT_EQ(game.text(Screen, "#ListA.A0.R1N"), state()["guests"][0][3].asString()) << "the next guest is shown";
}

TEST_F(Carnival, WhatCantBeDoneIsSaidAndCostsNothing) {
    const auto expectRefusal = [&](int text) {
        // Empties the message box, so that a text left from an earlier refusal can't pass for a
        // new one. The game has to refuse by itself: no request may go out.
        MsgInfoFrame::m_pThis->ShowMsg("");
        tap("#Add");
        game.run(0.5f);
        EXPECT_EQ(toast(), GetTextInfo(text));
        EXPECT_EQ(asked(), std::vector<int>{});
    };
    enum { NoRoom = 192617, NoEnergy = 192618 };
    state()["energy"] = 0;
    // Energy comes back with time. Counting from now on keeps it at 0 until the clock is moved.
    state()["energySince"] = Json::Int64(now);
    set({});
    expectRefusal(NoEnergy);
    std::vector<Box> full;
    for (int box = 0; box < CarnivalBoard::Boxes; ++box) full.push_back({box, Roll});
    set(full);
    // The energy is still 0 here, so both reasons hold, and the missing room has to be the one
    // that is told.
    expectRefusal(NoRoom);
    // One energy returns every 30 seconds: 90 seconds bring 3, although the board is full.
    now += 30 * 3;  // some energy comes back by itself
    game.run(0.5f);
    EXPECT_EQ(game.text(Screen, "#Num"), "3/60");
}

TEST_F(Carnival, OnTheLastDayTheServerStillTakesMoves) {
    set({{24, Berry}, {25, Berry}});
    // Moves the clock by 3540 seconds, a minute short of an hour. A merge must then still reach
    // the server and not just the screen.
    now += 3600 - 60;
    game.run(1);
    tap(24);
    tap(25);
    game.run(1);
    EXPECT_EQ(dishAt(25), TwoBerries);
    expectShownAsKept();
}

// The player taps on while answers are on their way. Each dish ends where the server has it.
TEST_F(Carnival, ASlowLineTakesEachMoveOnce) {
    set({{24, Berry}, {25, Berry}, {30, Roll}});
    sample::SlowLine::seconds = 1.5;
    // All eight taps come before the first answer: a merge, four new dishes and a move. None may
    // be lost or done twice, so the energy ends at 60 - 4 = 56.
    tap(24);
    tap(25);
    for (int i = 0; i < 4; ++i) tap("#Add");
    tap(30);
    tap(31);
    game.run(5);
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(dishAt(25), TwoBerries);
    EXPECT_EQ(player().GetGameTimes(Activity_Carnival), 56);
    expectShownAsKept();
}

TEST_F(Carnival, ADishThatHasLeftIsNoLongerChosen) {
    set({{10, Berry}, {40, Berry}});
    sample::SlowLine::seconds = 1;
    tap(10);
    tap(40);
    tap(10);  // a second tap, before the answer
    game.run(0.05f);
    // This button is visible while a dish is chosen. The second tap has chosen the berry that is
    // about to leave box 10, so the answer has to take the choice back.
    EXPECT_TRUE(game.control(Screen, "#Del")->isVisible());
    game.run(3);
    sample::SlowLine::seconds = 0;
    EXPECT_EQ(shownAt(40), TwoBerries);
    EXPECT_FALSE(game.control(Screen, "#Del")->isVisible());
}

// A new season begins while the player looks on.
TEST_F(Carnival, ABoardThatIsToldAnewIsShown) {
    // Changed without set(), so the screen is neither closed nor shown again. It has to take up
    // the new board from the server's message alone.
    put({24, Berry});
    put({25, Roll, Cell_Covered});
    hear();
    expectShownAsKept();
}

TEST_F(Carnival, WhatALostConnectionHidIsShownAfterwards) {
    set({{24, Berry}, {25, Berry}, {30, Roll}});
    sample::SlowLine::seconds = 1000;  // the server does it, but its answer never comes
    tap(24);
    tap(25);
    tap("#Add");
    loseLine();
    // The server has done both the merge and the new dish, and only the news of them was lost.
    // After the new connection the game must take over that board and not ask for the same again:
    // energy stands at 59 and goes to 58 with the next tap.
    EXPECT_EQ(dishAt(25), TwoBerries);
    EXPECT_EQ(state()["energy"].asInt(), 59);
    expectShownAsKept();
    tap("#Add");
    game.run(1);
    EXPECT_EQ(state()["energy"].asInt(), 58);
    expectShownAsKept();
}

TEST_F(Carnival, UnderAnotherScreenAndAfterANewLoginTheBoardIsRight) {
    set({{24, Berry}, {25, Berry}});
    tap("#Add");
    // Opens the other screen before the new dish has been answered, so the answer arrives while
    // the board is covered.
    tap("#BtnBp");
    ASSERT_TRUE(MiniGameCommonBPFrame::m_pThis->IsShow());
    game.run(1);
    MiniGameCommonBPFrame::m_pThis->Close(false);
    game.run(0.5f);
    expectShownAsKept();
    logInAgain(game);
    // A login forgets the pass, so that the wait inside hear() is a real one again.
    EXPECT_EQ(player().GetBPData(Activity_Carnival), nullptr);
    hear();
    MiniGameCarnFrame::m_pThis->Show();
    game.run(0.5f);
    expectShownAsKept();
    tap(24);
    tap(25);
    game.run(1);
    EXPECT_EQ(shownAt(25), TwoBerries);
}

TEST_F(Carnival, PlacesAndCountsThatDontFitHarmNothing) {
    set({{24, Berry}, {25, Berry}});
    sample::Message record(6617, 540);
    record.set<i32>(4, 90'000).set<u8>(18, 200).set<u8>(292, 9).set<u16>(20, 5).set<u8>(520, 255);
    for (int change = 0; change < 10; ++change)
        for (int place : {0, 6, 7, 255}) {
            for (size_t at : {532, 533, 534, 535}) record.set<u8>(at, u8(place));
            game.receive(record.set<u8>(31, u8(change)));
            game.run(0.1f);
        }
    game.run(2);
    // Brings back the server's board, since the records above were told to the game alone. From
    // here on the server is put to the test.
    hear();
    MSG_REQUEST_CARNIVAL_GAME_OPERATE request{};
    for (u8 operation = 0; operation < 8; ++operation)
        for (u8 place : {0, 6, 7, 255}) {
            request.operation = operation;
            request.first = request.second = {place, place};
            // Adding is left out because it is allowed on this board and would change it. Both
            // places of a request are the same box, so none of the others has anything to move or
            // merge, and the two berries must stay.
            if (operation != Carnival_Add) RequestMiniGameCarnivalOperate(request);
        }
    game.run(1);
    EXPECT_EQ(dishAt(24), Berry);
    EXPECT_EQ(dishAt(25), Berry);
}
