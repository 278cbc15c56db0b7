/*
 * Sends the client messages as the server would and looks at what Player_SlotMachine keeps of
 * them. machineOf builds the one that tells whose machine it is, and hear delivers it and lets the
 * game run on. The later messages change the coins and the state of the info it left, so it has to
 * come first.
 */
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "sample/server/Message.h"
#include "tests/support/Game.h"

using sample::Message;

static void hear(Game& game, const Message& message) {
    game.server->player()->send(message);
    game.run(1);
}

static Message machineOf(i64 owner) {
    Message message(3851, 328);
    message.set<i64>(8, owner);
    message.set<u8>(16, 1);
    message.set<u16>(302, 40);
    return message;
}

TEST(SlotMachine, BelongsToTheUserAndClosesWhenTheServerSaysSo) {
    Game game;
    game.enterCity();
    Player_SlotMachine* player = Player_SlotMachine::m_pThis;
    // A machine of somebody else leaves no info behind.
    hear(game, machineOf(GetUserId() + 1));
    EXPECT_FALSE(player->GetSlotMachineInfo());
    hear(game, machineOf(GetUserId()));
    ASSERT_TRUE(player->GetSlotMachineInfo());

    Message bought(3853, 20);
    bought.set<u16>(16, 45);
    hear(game, bought);
    EXPECT_EQ(player->GetSlotMachineInfo()->coins, 45);

    Message closed(3855, 158);
    closed.set<u8>(22, 1);
    closed.set<u16>(24, 7);
    hear(game, closed);
    EXPECT_EQ(player->GetSlotMachineInfo()->state, SlotMachine_Closed);
    EXPECT_EQ(player->GetSlotMachineInfo()->coins, 45);
}
