// The phone's store, and what the game's operators do with its receipts. The store takes the money, in its own time:
// now and then it refuses, or answers only when it is asked again. An order's number is its receipt: the store never
// takes money twice for one, and the game never gives twice for one.
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Gifts.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::parameter;
using sample::Row;
using enum sample::E_Kind;

namespace {

Row productOf(const std::string& id) { return sample::findRow(sample::table("StoreProducts"), atoi(id.c_str())); }

// The first purchase of each pack gives twice as much.
void giveDiamonds(Client& client, Row product) {
    Json::Value& bought = client.player()["diamondShopMarks"];
    const int id = product->IntAttribute("Id"), points = product->IntAttribute("Points");
    const bool isFirst = !(bought.asInt() >> id & 1);
    bought = bought.asInt() | 1 << id;
    change(client, Diamonds, isFirst ? 2 * points : points);
    sample::Filled<MSG_RESP_CHARGESUCCEED> told({.second = isFirst ? 2 * points : points});
    told->first = product->FloatAttribute("Usd");
    told->shopMarks = u16(bought.asInt());
    client.send(told);
    did(client, "diamonds.bought", points);
}

void giveProduct(Client& client, Row product) {
    if (product->IntAttribute("Points")) giveDiamonds(client, product);
    if (const int days = product->IntAttribute("Days")) sample::subscribe(client, days);
}

}  // namespace

// ---- the game's operators

PAGE(shop, "/shop") {
    Json::Value all(Json::arrayValue);
    for (Row product : sample::table("StoreProducts")) {
        Json::Value entry;
        entry["pc_id"] = product->Attribute("Id");
        entry["pc_name"] = product->Attribute("Name");
        entry["pc_point"] = product->IntAttribute("Points");
        entry["pc_free_point"] = 0;
        entry["pc_flag"] = 1;
        entry["pcc_price_usd"] = product->Attribute("Usd");
        entry["pcc_price_cfg"] = product->Attribute("Prices");
        all.append(entry);
    }
    return all.toStyledString();
}

PAGE(deliver, "/store/deliver") {
    const std::string id = parameter(target, "order");
    if (!server.state["store"].isMember(id)) return "unknown";
    Json::Value& order = server.state["store"][id];
    if (order["answer"] != "paid") return "unpaid";
    if (std::exchange(order["delivered"], true) != true)
        server.with(order["user"].asString(),
                    [&](Client& client) { giveProduct(client, productOf(order["product"].asString())); });
    return "delivered";
}

ROLE(store) {
    role.cashShopMarks = u16(client.player()["cashShopMarks"].asUInt());
    role.diamondShopMarks = u16(client.player()["diamondShopMarks"].asUInt());
}

// ---- the store

PAGE(offer, "/store/offer") {
    Row product = productOf(parameter(target, "product"));
    return product ? std::string(product->Attribute("Name")) + " for $" + product->Attribute("Usd") + "?" : "";
}

PAGE(pay, "/store/pay") {
    const std::string id = parameter(target, "order"), product = parameter(target, "product"),
                      user = parameter(target, "user");
    if (id.empty() || !productOf(product) || !server.state["players"].isMember(user)) return "refused";
    Json::Value& orders = server.state["store"];
    const int number = int(orders.size()) + 1;
    const bool isNew = !orders.isMember(id);
    Json::Value& order = orders[id];
    if (isNew) {
        order["user"] = user;
        order["product"] = product;
        order["answer"] = number % 5 == 4 ? "refused" : number % 7 == 6 ? "later" : "paid";
    } else if (order["answer"] == "later") {
        order["answer"] = "paid";
    }
    return order["answer"].asString();
}
