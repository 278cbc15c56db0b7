// Battles whose steps the server follows.
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "tests/support/Game.h"

using sample::Message;

TEST(OnlineBattles, TheServerLearnsOfEveryFrameAndEveryOperation) {
    Game game;
    game.enterCity();
    // With byte 8 set, the battle is followed by the server. The message at the end of the test
    // leaves this byte out.
    game.receive(Message(4602, 12).set<u32>(4, 99).set<u8>(8, 1).set<u8>(10, 1));
    game.step();
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    ASSERT_TRUE(battles->GetSceneBattleMode());
    game.sent();

    // Gives waiting steps 0.3 seconds to go out. Asking for the sent messages also takes them
    // away, so each call counts only the batches since the one before.
    const auto batches = [&] {
        game.run(0.3f);
        return std::ranges::count(game.sent(), 4603);
    };
    const auto frames = [&](int count) {
        while (count--) {
            battles->AddFPS();
            battles->SendFPS();
        }
    };
    // The 60th frame completes a batch, so 59 send nothing.
    frames(59);
    EXPECT_EQ(batches(), 0);
    frames(1);
    EXPECT_EQ(batches(), 1);
    // Operations have a limit of their own: the 50th sends the batch without waiting for 60
    // frames.
    for (u16 i = 0; i < 49; ++i) battles->CollectEnergyData(i);
    EXPECT_EQ(batches(), 0);
    battles->CollectEnergyData(49);
    EXPECT_EQ(batches(), 1) << "the batch is full";
    battles->SendRequestOperation(true);
    EXPECT_EQ(batches(), 0) << "there is nothing to say";
    // A request sends an unfinished batch too, so a single frame is enough.
    frames(1);
    battles->SendRequestOperation(true);
    EXPECT_EQ(batches(), 1);

    game.receive(Message(4602, 12).set<u32>(4, 99).set<u8>(10, 1));
    game.step();
    frames(200);
    EXPECT_EQ(batches(), 0) << "this one is fought without the server";
}
