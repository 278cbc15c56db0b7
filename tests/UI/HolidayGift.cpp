// Gifts for holidays: each is given once, one after the other.
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/UI/Event/HolidayGift/HolidayGiftFrame.h"
#include "tests/support/Line.h"

namespace {

// The fixture enters the city with guides on and the first day already signed, then lets tell()
// bring the gifts. The tests compare three things: the frame, the player's letters on the server,
// and Player_HolidayGift in the client.
struct HolidayGift : testing::Test {
    static constexpr const char *Screen = "HolidayGiftFrame", *Title = "FormCanvas.TitleLabel",
                                *Take = "FormCanvas.GoBtn";
    void SetUp() override {
        // The clock stands still at 480'012 hours, which is 20'000 whole days and 12 hours, so it
        // is noon in each test.
        game.server->now = [] { return i64(3600) * 480'012; };  // a whole hour is left
        game.enterCity();
        game.server->guides = true;
        // Gifts don't come while the day can still be signed, so this has to precede tell().
        game.player()["signIn"]["signed"][0] = true;
        tell();
    }
    void tell() {
        // The greeting for user 1001 is handed straight to the client, which spares a new login.
        for (const sample::Message& one : game.server->greeting("1001", {"holidayGifts"})) game.receive(one);
        game.run(0.5f);
    }
    void tap(const char* path) { game.tap(Screen, path, 1.5f); }  // rewards fly for a second
    size_t letters() { return game.player()["letters"].size(); }
    static bool isShown() { return HolidayGiftFrame::m_pThis->IsShow(); }
    Game game;
};

}  // namespace

TEST_F(HolidayGift, OpensByItselfOnceAndGivesWhatItShows) {
    my<Player_Notify>()->CheckNotify();
    game.run(1);
    ASSERT_TRUE(isShown());
    EXPECT_EQ(game.text(Screen, Title), "Night of lamps");
    const size_t before = letters();
    tap(Take);
    EXPECT_EQ(letters(), before + 1);
    EXPECT_EQ(game.text(Screen, Title), "First harvest");
    game.server->answer(6107, [](sample::Client& client, const sample::Message&) {
        client.send(sample::Message(6108, 10).set<u8>(8, 9).set<u8>(9, 7));
    });
    tap(Take);
    tap(Take);
    // The three are the tap that was granted and the two that were refused.
    EXPECT_EQ(std::ranges::count(game.sent(), 6107), 3) << "a refusal leaves the button usable";
    tap("FormCanvas.CloseImg");
    EXPECT_FALSE(isShown());
    // The second gift is still untaken here, yet a second check must not open the frame again.
    my<Player_Notify>()->CheckNotify();
    game.run(1);
    EXPECT_FALSE(isShown());
}

TEST_F(HolidayGift, WhatWasTakenIsNeitherCalledOverNorGivenTwice) {
    HolidayGiftFrame::m_pThis->Show(true);
    game.run(0.5f);
    // Only the server's record changes. The client still offers this gift, so the tap asks for
    // something already given.
    game.player()["holidays"]["3"] = true;
    const size_t before = letters();
    tap(Take);
    EXPECT_EQ(letters(), before);
    EXPECT_FALSE(game.control("MsgInfoFrame", "MsgInfoCanvas2")) << "nobody says that it is over";
    EXPECT_EQ(game.text(Screen, Title), "First harvest") << "the next one can be taken";
}

TEST_F(HolidayGift, WhatWasTakenWhileNobodyListenedIsGone) {
    for (const char* holiday : {"3", "7"}) game.player()["holidays"][holiday] = true;
    tell();
    EXPECT_FALSE(Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo());
}

TEST_F(HolidayGift, TheNextOneComesInTheirOrder) {
    const auto current = [] { return int(Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo()->info.holiday); };
    // They arrive as 7, 3, 9, and only the last message carries a 1 in its final byte.
    for (u8 holiday : {7, 3, 9})
        game.receive(sample::Message(6106, 702).set<u32>(4, 100).set<u8>(8, holiday).set<u8>(701, holiday == 9));
    game.run(0.3f);
    // The step after 3 leads to 7 and the step after 7 to 9. Nothing follows 9, so it stays and is
    // expected twice.
    for (int expected : {3, 7, 9, 9}) {
        EXPECT_EQ(current(), expected);
        Player_HolidayGift::m_pThis->NextHolidayGiftInfo(expected);
    }
    game.receive(sample::Message(6106, 702).set<u32>(4, 5).set<u8>(8, 4).set<u8>(701, 1));
    game.run(0.3f);
    EXPECT_FALSE(Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo()) << "it is as good as over";
}

TEST(HolidayGifts, ComeOnceADayWithALoginThatHasNoDayToSign) {
    constexpr i64 Day = 86400;
    // This is the very start of a day: half a day later it is still the same one, and a day and a
    // half later it is the next.
    i64 now = Day * 18'750;
    Game game;
    game.server->now = [&] { return now; };
    game.enterCity();
    game.server->guides = true;
    // This is more than a query: each call logs in anew, and that login brings the gifts.
    const auto hasGift = [&] {
        logInAgain(game);
        game.run(0.5f);
        return Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo() != nullptr;
    };
    EXPECT_FALSE(hasGift());
    game.player()["signIn"]["signed"][0] = true;
    EXPECT_TRUE(hasGift());
    for (const char* holiday : {"3", "7"}) game.player()["holidays"][holiday] = true;
    now += Day / 2;
    EXPECT_FALSE(hasGift());
    now += Day;
    // The marks of 3 and 7 still stand, yet the new day brings a gift once its own place, index 1,
    // is signed.
    game.player()["signIn"]["signed"][1] = true;
    EXPECT_TRUE(hasGift());
}

TEST(HolidayGifts, ComeLaterToWhoSignsTheDayAndStays) {
    i64 now = 86400 * 18'750;
    Game game;
    game.server->now = [&] { return now; };
    game.enterCity();
    game.server->guides = true;
    game.player()["signIn"]["signed"][0] = true;
    const auto hasGift = [] { return Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo() != nullptr; };
    // The runs see the clock at 0 to 480 seconds and the loop leaves it at 540. The 120 added
    // below make 660, and by then the gift has to come.
    for (int minute = 0; minute < 9; ++minute, now += 60) game.run(0.2f);
    EXPECT_FALSE(hasGift());
    now += 120;
    EXPECT_TRUE(game.runUntil(hasGift));
}
