// Battles of the towers of the pass without a screen, with the game's own tables.
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "tests/support/Game.h"

namespace {

// Runs tower battles frame by frame without a screen and checks how they end. The fixture
// registers itself as listener of the shared battle processor, so the battle's callbacks fill sum,
// offered and hasEnded while fight() keeps calling Run(). JourneyBattles builds a chain on top:
// what UpdateOutput() and the card reports leave behind goes into the message that begins the next
// stage. begin() has to come before fight(), since it clears the flag that ends the loop. The
// processor outlives the fixture, so the destructor ends the battle and takes the listener away.
struct TowerBattles : testing::Test, EndlessTowerListener {
    TowerBattles() { battle->SetInterface(this); }
    // When this runs, the JourneyBattles part of an object is already gone, so a callback during
    // EndBattle() lands in the overrides of this class.
    ~TowerBattles() override {
        battle->EndBattle(false);
        battle->SetInterface(nullptr);
    }
    // Adding the number up at each call makes the sum depend on the whole course of a battle and
    // not just on its last frame.
    void SendFPS() override { sum += battle->GetRandCheck(0); }
    void UpdateLordItem(const EffectCards& cards) override { offered = cards; }
    // Once set, the flag stays set: a later line of another kind does not clear it.
    void UpdateReport(const KqTowerAwardInfo& line) override { hasEnded |= line.kind == KqTowerAwardInfo::Report_End; }

    void begin(int group, u16 level, const MSG_RESP_GCS_BATTLE_DATA_EX* journey = nullptr) {
        constexpr u16 Heroes[] = {21, 31, 41, 51, 61, 81};
        alignas(4) MSG_RESP_GCS_BATTLE_DATA data{};
        std::vector<MSG_RESP_GCS_BATTLE_DATA::Fighter> fighters;
        // The size is read before the hero is added, so hero 21 gets place 1 and hero 81 gets
        // place 6.
        for (u16 hero : Heroes) fighters.push_back({hero, hero, {u16(fighters.size() + 1), level}, 0});
        std::memcpy(data.bytes + 80, fighters.data(), fighters.size() * sizeof fighters[0]);
        sum = 0;
        hasEnded = false;
        battle->EndBattle(false);
        // Seeding anew for each battle lets a second run in the same test repeat the first one.
        battle->SetRandomSeed(5);
        EndlessTowerInterface::Prepare(*battle, data, group, journey);
    }
    // Fights to the end, and takes the first card whenever the lord offers cards.
    u8 fight(bool takesCards = true) {
        // 27000 frames, or 15 minutes at 30 frames a second. A battle that never ends fails the
        // check below and does not hang the test.
        constexpr int Longest = 30 * 900;
        for (int frame = 0; frame < Longest && !hasEnded; ++frame) {
            battle->Run();
            // The exchange empties the offer, so one offer is answered once. The card is taken
            // after Run() has returned and not from within the callback.
            if (takesCards && !std::exchange(offered, {}).empty()) battle->GetLordItem(0);
        }
        EXPECT_TRUE(hasEnded);
        return battle->GetWinner();
    }

    Game game;
    EndlessTowerProcessor* battle = EndlessTowerProcessor::Instance();
    EffectCards offered;
    u64 sum = 0;
    bool hasEnded = false;
};

// Stages of the endless journey, one after the other. Each begins with what the stage before has left.
struct JourneyBattles : TowerBattles {
    void UpdateOutput(const EndlessOutput& output) override { left = output; }
    void UpdateReport(const KqTowerAwardInfo& line) override {
        TowerBattles::UpdateReport(line);
        // Packs a card into one number: parameter 1, count 2 and id 5 give 0x01020005. Cards
        // beyond the 100 slots are dropped.
        if (line.kind == KqTowerAwardInfo::Report_Card && count < cards.size())
            cards[count++] = u32(line.parameter) << 24 | line.count << 16 | line.id;
    }
    // Seed and spell charges are the same for all stages; waves, lord, boxes and cards come from
    // the stage before. The road's number takes the place of the level's group.
    void beginStage(u8 difficulty, u16 level) {
        constexpr int Road = 30000;
        alignas(4) MSG_RESP_GCS_BATTLE_DATA_EX stage{};
        stage.seed = 3;
        stage.runKind = difficulty;
        stage.wavesStarted = left.wavesStarted;
        stage.lordExp = left.lordExp;
        stage.lordLevel = left.lordLevel;
        stage.awardBoxes = left.awardBoxes;
        stage.cards = cards;
        stage.spellCharges = {1, 1, 1, 1};
        // The reports of this stage write from slot 0 again; slots behind the last reported card
        // keep their content.
        count = 0;
        begin(Road, level, &stage);
    }
    // Returns the index of the first stage that is not cleared, which is also the number of
    // cleared ones: whoever clears stages 0, 1 and 2 and fails in the next has held 3. The waiting
    // award boxes are opened before the first frame of a stage.
    int stagesHeld(u8 difficulty, u16 level) {
        constexpr int Most = 30;
        // A test calls this several times, so the leftovers of the previous journey have to go
        // first.
        left = {};
        cards = {};
        for (int stage = 0; stage < Most; ++stage) {
            beginStage(difficulty, level);
            while (battle->GetAwardBox()) battle->UpdateAwardBox();
            if (fight() != EndlessMonster::Winner_Cleared) return stage;
        }
        return Most;
    }

    EndlessOutput left;
    std::array<u32, 100> cards{};
    size_t count = 0;
};

}  // namespace

TEST_F(TowerBattles, NewcomersClearTheFirstLevelAndAreOverrunInTheNinth) {
    begin(1, 1);
    EXPECT_EQ(fight(), EndlessMonster::Winner_Cleared);
    EXPECT_EQ(battle->monsters.GetNumber(), 0);
    begin(9, 1);
    EXPECT_EQ(fight(), EndlessMonster::Winner_Crowded);
    EXPECT_GE(battle->monsters.GetNumber(), battle->monsters.GetFailNum());
}

TEST_F(TowerBattles, TheSameSeedGivesTheSameBattle) {
    begin(4, 6);
    fight();
    // The tuple holds copies, so the second begin() can reset sum without touching the first run's
    // numbers.
    const auto [frames, numbers, cards] = std::tuple(battle->GetCurrFPS(), sum, battle->GetCardInfo().size());
    begin(4, 6);
    fight();
    EXPECT_EQ(battle->GetCurrFPS(), frames);
    EXPECT_EQ(sum, numbers);
    EXPECT_EQ(battle->GetCardInfo().size(), cards);
}

TEST_F(TowerBattles, CardsBringStarsAndAtMostSixEffects) {
    constexpr u8 MostStars = 6;
    begin(6, 14);
    fight();
    int effects = 0, stars = 0;
    for (const KqEffectCard& card : battle->GetCardInfo()) {
        effects += card.type == Card_Effect;
        if (!card.isHeros()) continue;
        EXPECT_LE(card.level, MostStars);
        // A hero's card starts at level 1, so level 3 counts as two stars gained and level 1 as
        // none.
        stars += card.level - 1;
    }
    EXPECT_LE(effects, 6);
    EXPECT_GT(effects + stars, 3);
}

TEST_F(TowerBattles, OnlyABattleOfOnesOwnWaitsForAScreen) {
    begin(1, 1);
    battle->Run();
    for (const bool isLocal : {true, false}) {
        battle->isLocal = isLocal;
        const int frame = battle->GetCurrFPS();
        battle->ShowUI(true);
        battle->Run();
        // One comparison covers both cases: with a screen open, the local battle must stand still
        // and the other one must move on.
        EXPECT_EQ(battle->GetCurrFPS() == frame, isLocal);
        battle->ShowUI(false);
        battle->Run();
        EXPECT_GT(battle->GetCurrFPS(), frame);
    }
}

TEST_F(JourneyBattles, TheWayIsLongerForStrongerHeroesAndShorterOnAHardRoad) {
    constexpr u16 Newcomers = 1, Masters = 30;
    const int held = stagesHeld(1, Newcomers);
    EXPECT_GE(held, 3);
    EXPECT_LT(held, stagesHeld(1, Masters));
    EXPECT_LT(stagesHeld(3, Masters), stagesHeld(1, Masters));
}

TEST_F(JourneyBattles, AStormTakesAThirdAndFrostHoldsThemAll) {
    constexpr u8 Storm = 2, Frost = 3;
    constexpr int Seconds = 12;
    const auto monsters = [this] { return battle->policy.GetHeroList(Camp_Attacker); };
    const auto health = [&] {
        // A local variable that hides the fixture's member of the same name.
        i64 sum = 0;
        for (const CBaseObject* monster : monsters()) sum += monster->GetCurrHP();
        return sum;
    };
    beginStage(3, 1);
    // 360 frames, so that monsters are on the field before the storm is cast.
    for (int frame = 0; frame < 30 * Seconds; ++frame) battle->Run();
    const i64 before = health();
    ASSERT_GT(before, 0);
    battle->CastMagic(nullptr, Storm);
    battle->Run();
    // Losing a third leaves 600 of 900, and the limit here is 675. The gap allows for what else
    // changes in the frame that is run.
    EXPECT_LT(health(), before * 3 / 4);
    battle->CastMagic(nullptr, Frost);
    battle->Run();
    std::map<const CBaseObject*, Kq_Point_> places;
    for (const CBaseObject* monster : monsters()) places[monster] = monster->getPosition();
    for (int frame = 0; frame < 30; ++frame) battle->Run();
    ASSERT_FALSE(places.empty());
    for (const CBaseObject* monster : monsters()) {
        const auto place = places.find(monster);
        // Monsters that came after the frost have no noted place and pass. For the others an
        // unchanged x is enough.
        EXPECT_TRUE(place == places.end() || place->second.x == monster->getPosition().x);
    }
}
