#pragma once
#include "sample/server/Fights.h"

namespace sample {

// Sends a player the report of a battle for his city. `result` is the message that the attacker gets.
void mailBattle(Client& attacker, const std::string& user, const Outcome& outcome, const Message& result);

// Sends a letter, also to a player who isn't in the game, in his language (see translated()). Rewards that are won
// while he is away come with one:
//   send(client.server, user, {.type = 40, .body = "3", .goods = "5,21,10;10,0,20"});  // kind, id, amount
struct Letter {
    int type = 0;  // a wording in Mail.xml, for which the body has the numbers; 0: title and body
    std::string title{}, body{}, goods{};
    std::string address{};             // of a page, "/news" if it is the server's own; such a letter has no goods
    std::vector<std::string> words{};  // names and numbers in the places (%s) of title and body
};
bool hasLetterRoom(Client& client, int more = 1);
int lettersFor(size_t goods);  // each has room for ten
void send(Server& server, const std::string& user, const Letter& letter);

}  // namespace sample
