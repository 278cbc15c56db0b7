// Heroes of several players who fight together, as all messages of such battles tell them: numbered anew, since the
// heroes of different players have the same numbers.
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct RoomFighter {
    std::string hero, pet, arms, skins;  // 48, 48, 40 and 40 bytes; pet and arms are empty without one
};
RoomFighter roomFighter(i64 user, const Json::Value& player, const Json::Value& hero, u16 id, i32 x = 0, i32 y = 0);

u32 skillExpOfPet(const Json::Value& player, int pet);
const Json::Value& heroIn(const Json::Value& player, int id);        // null: he hasn't got him
std::vector<int> strongest(const Json::Value& player, size_t most);  // of his heroes: a neighbour's team

// One of these messages: those who have such a record, from `first` on, and how many they are.
template <class Count>
Message listed(Message message, const std::vector<RoomFighter>& fighters, std::string RoomFighter::*record,
               size_t first, size_t countAt) {
    Count count = 0;
    for (const RoomFighter& fighter : fighters) {
        const std::string& bytes = fighter.*record;
        if (bytes.empty() || first + bytes.size() > message.bytes().size()) continue;
        message.bytes().replace(first, bytes.size(), bytes);
        first += bytes.size();
        ++count;
    }
    return countAt ? message.set<Count>(countAt, count) : message;
}

}  // namespace sample
