// The rules of a run of the arms race, played without its screen.
#include "Classes/Logic/Event/MiniGame/ArmsRaceRun.h"

#include "tests/support/Package.h"

namespace {

constexpr u8 Target = 2, Other = 3;

// begin deals the cards, and play runs frame after frame until the run is over, keeping in open
// what a screen would show. The tests then read the counters of run.
struct ArmsRaceRuns : testing::Test {
    // The values are the IDs of the table's rows.
    enum E_Race : u8 { Usual = 1, Crowded, Endless, TooShort };
    ArmsRaceRuns() {
        package.write("kq_data/ArmsRace.xml", R"(<a ProtectNum="2"><g Type="2">
            <r ID="1" TargetNum="9" BonusNum="6" BonusStage="0;0;1;300;1000" Stage1="3;3;2;1000;1500" Stage2="2;2;2;1000;1500"/>
            <r ID="2" TargetNum="9" BonusNum="6" BonusStage="0;0;1;300;1000" Stage1="3;7;9;100;9000"/>
            <r ID="3" TargetNum="9" BonusNum="200" BonusStage="0;0;1;300;1000" Stage1="3;7;2;1000;1500"/>
            <r ID="4" TargetNum="9" BonusNum="6" BonusStage="0;0;1;300;1000" Stage1="3;1;2;1000;1500"/></g></a>)");
    }
    void begin(const std::string& cards, E_Race race = Usual, bool isProtected = false) {
        constexpr size_t Boxes = 16, Few = 4;
        MSG_RESP_ARMSRACE_BEGIN start{};
        start.target = Target;
        start.isProtected = isProtected;
        start.count = u8(cards.size());
        // The cards follow the first 16 bytes of the message, one byte for each: the target chip
        // for an 'x', the other chip for the rest.
        for (size_t i = 0; i < cards.size(); ++i)
            reinterpret_cast<u8*>(&start)[16 + i] = cards[i] == 'x' ? Target : Other;
        run.Begin(start, *StaticDB::GetMiniGameArmsRaceData(race), race == Crowded ? Few : Boxes);
        open.clear();
    }
    // taps: whether the player taps an open card with this chip
    int play(const std::function<bool(u8 chip)>& taps) {
        // 4000 frames of 0.05 seconds are 200 seconds; the tests take a return value of 4000 as a
        // run that doesn't end.
        constexpr float Frame = 0.05f;
        int frames = 0;
        for (; !run.IsOver() && frames < 4000; ++frames) {
            for (const ArmsRaceRun::Card& card : run.Step(Frame)) open[card.box] = card;
            if (run.IsPausing()) {
                // The boxes returned are cleared for the bonus; their cards go without a call of
                // Expire.
                for (size_t box : run.BeginBonus()) open.erase(box);
                continue;
            }
            // Goes through a copy, since cards are erased from open on the way; the remaining
            // seconds are therefore taken from open itself.
            for (auto& [box, card] : std::map(open)) {
                if (taps(card.chip)) {
                    run.Tap(box);
                    run.Close(box);
                    open.erase(box);
                    // The tap has led to a bonus, so the other cards must wait until BeginBonus
                    // has cleared the board in the next frame.
                    if (run.IsPausing()) break;
                } else if ((open[box].seconds -= Frame) <= 0) {
                    run.Expire(box);
                    open.erase(box);
                }
            }
        }
        return frames;
    }
    static bool hits(u8 chip) { return chip == Target; }

    Package package;
    ArmsRaceRun run;
    std::map<size_t, ArmsRaceRun::Card> open;
};

}  // namespace

TEST_F(ArmsRaceRuns, WithoutASlipItHasTwoBonuses) {
    begin("xoxoxoxoxo");
    EXPECT_LT(play(hits), 4000);
    EXPECT_EQ(run.Hits(), 5);
    EXPECT_EQ(run.Errors(), 0);
    EXPECT_EQ(run.BestCombo(), 5);
    EXPECT_EQ(run.BonusHits(), 6);
}

TEST_F(ArmsRaceRuns, ACardOfTheBonusIsMissedOnlyIfItClosesAfterTheBonus) {
    begin("xoxoxoxoxo");
    // The player stops at the first card of the bonus. Two close in it, and three when it is over.
    play([&](u8 chip) { return chip == Target && !run.BonusHits(); });
    // The three bonus cards that close late and the two targets make 5; the two that close in time
    // aren't counted.
    EXPECT_EQ(run.Errors(), 5) << "with the last two targets";
}

TEST_F(ArmsRaceRuns, ASlipEndsTheRowUnlessSomethingProtectsIt) {
    for (const bool isProtected : {false, true}) {
        begin("oxxxxx", Usual, isProtected);
        bool hasSlipped = false;
        // std::exchange returns the old value: the first other chip is tapped, and later ones are
        // left alone.
        play([&](u8 chip) { return chip == Target || !std::exchange(hasSlipped, true); });
        EXPECT_EQ(run.Errors(), 1);
        EXPECT_EQ(run.Hits(), 5);
        EXPECT_EQ(run.BonusHits(), isProtected ? 6 : 0);
    }
}

TEST_F(ArmsRaceRuns, WhoDoesNothingMissesEveryTarget) {
    begin("xxxooooxxo");
    EXPECT_LT(play([](u8) { return false; }), 4000);
    // The five x are missed; the five other cards may expire without an error.
    EXPECT_EQ(run.Errors(), 5);
    EXPECT_EQ(run.BestCombo(), 0);
}

// Odd tables: more cards than boxes, a bonus that no board can hold, cards beyond the last stage, and none at all.
TEST_F(ArmsRaceRuns, ItAlwaysEnds) {
    for (const E_Race race : {Crowded, Endless, TooShort}) {
        begin("xoxoxoxoxo", race);
        EXPECT_LT(play(hits), 4000) << race;
        // The cards of TooShort go beyond its last stage, so two hits are enough there.
        EXPECT_GE(run.Hits() + run.BonusHits(), race == TooShort ? 2 : 5) << race;
    }
    // Without cards the run has to be over within 100 frames, which is five seconds.
    begin("");
    EXPECT_LT(play(hits), 100);
}
