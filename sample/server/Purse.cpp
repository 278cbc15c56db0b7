#include "sample/server/Purse.h"

#include "Classes/Logic/Prices.h"

namespace sample {

static constexpr const char* Names[] = {"money", "", "crystal", "credit"};

void change(Client& client, E_Kind kind, int by) {
    Json::Value& amount = client.player()[Names[kind]];
    amount = std::max(amount.asInt() + by, 0);
    client.send(Message(1006, 12).set<u8>(4, kind).set<u32>(8, amount.asUInt()));
}

bool pay(Client& client, E_Kind kind, int price, bool withCredit) {
    const int missing = std::max(price - client.player()[Names[kind]].asInt(), 0);
    const int credit = Prices::OfResources(missing);
    if (missing && (!withCredit || client.player()["credit"].asInt() < credit)) return false;
    if (credit) change(client, Credit, -credit);
    if (price) change(client, kind, -price);
    return true;
}

}  // namespace sample
