// Battles of the newer tower defence that nobody watches, with the game's own tables.
#include "Classes/Logic/Endless/EndlessTowerInterface.h"
#include "tests/support/Game.h"

namespace {

struct TowerBattles : testing::Test, EndlessTowerListener {
    TowerBattles() { battle->SetInterface(this); }
    ~TowerBattles() override {
        battle->EndBattle(false);
        battle->SetInterface(nullptr);
    }
    void SendFPS() override { sum += battle->GetRandCheck(0); }
    void UpdateLordItem(const EffectCards& cards) override { offered = cards; }
    void UpdateReport(const KqTowerAwardInfo& line) override { hasEnded |= line.kind == KqTowerAwardInfo::Report_End; }

    void begin(int group, u16 level) {
        constexpr u16 Heroes[] = {21, 31, 41, 51, 61, 81};
        alignas(4) MSG_RESP_GCS_BATTLE_DATA data{};
        std::vector<MSG_RESP_GCS_BATTLE_DATA::Fighter> fighters;
        for (u16 hero : Heroes) fighters.push_back({hero, hero, {u16(fighters.size() + 1), level}, 0});
        std::memcpy(data.bytes + 80, fighters.data(), fighters.size() * sizeof fighters[0]);
        sum = 0;
        hasEnded = false;
        battle->EndBattle(false);
        battle->SetRandomSeed(5);
        EndlessTowerInterface::Prepare(*battle, data, group, nullptr);
    }
    // Takes the first card of each that the lord offers.
    u8 fight(bool takesCards = true) {
        constexpr int Longest = 30 * 900;
        for (int frame = 0; frame < Longest && !hasEnded; ++frame) {
            battle->Run();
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
        EXPECT_EQ(battle->GetCurrFPS() == frame, isLocal);
        battle->ShowUI(false);
        battle->Run();
        EXPECT_GT(battle->GetCurrFPS(), frame);
    }
}
