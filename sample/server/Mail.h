#pragma once
#include "sample/server/Fights.h"

namespace sample {

// A report of a battle for a player's city, for his mail. `result` is what the attacker is told.
void mailBattle(Client& attacker, const std::string& user, const Outcome& outcome, const Message& result);

// A letter, which also waits for a player who isn't there. Rewards that are won while he is away come with one:
//   send(client.server, user, {.type = 40, .body = "3", .goods = "5,21,10;10,0,20"});  // kind, id, amount
struct Letter {
    int type = 0;  // its wording in Mail.xml, whose numbers the body gives; 0: its own words
    std::string title{}, body{}, goods{};
    std::string address{};  // of a page; then it brings nothing
};
bool hasLetterRoom(Client& client, int more = 1);
int lettersFor(size_t goods);  // each has room for ten
void send(Server& server, const std::string& user, const Letter& letter);

}  // namespace sample
