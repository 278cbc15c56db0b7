#include "tests/economy/Habits.h"

using sample::Message;

// Takes the free dig and the free pull, and draws while there are festival coins.
HABIT(lotteries) {
    const std::array draws{Message(6092, 28), Message(3854, 17), Message(6080, 24), Message(6059, 24).set<u8>(17, 1)};
    return std::ranges::count_if(draws, [&](const Message& draw) { return asks(client, draw); }) > 0;
}
