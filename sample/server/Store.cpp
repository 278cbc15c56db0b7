// The phone's store, and what the game's operators do with its receipts. The store takes the money, in its own time:
// now and then it refuses, or answers only when it is asked again. An order's number is its receipt: the store never
// takes money twice for one, and the game never gives twice for one.
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Gifts.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::parameter;
using sample::Row;
using enum sample::E_Kind;

namespace {

Row productOf(const std::string& id) { return sample::findRow(sample::table("StoreProducts"), atoi(id.c_str())); }

void tellDiamonds(Client& client, int points, float price, bool isLate) {
    sample::Filled<MSG_RESP_CHARGESUCCEED> told({.second = points});
    told->first = price;
    told->silent = isLate;
    told->shopMarks = u16(client.player()["diamondShopMarks"].asUInt());
    client.send(told);
}

// The first purchase of each pack gives twice as much. Who isn't there hears of it when he is back.
void giveDiamonds(Client& client, const Json::Value& order) {
    Json::Value& bought = client.player()["diamondShopMarks"];
    const int id = atoi(order["product"].asCString()), points = order["points"].asInt();
    const int given = bought.asInt() >> id & 1 ? points : 2 * points;
    bought = bought.asInt() | 1 << id;
    change(client, Diamonds, given);
    if (client.server.online(client.user))
        tellDiamonds(client, given, order["price"].asFloat(), false);
    else
        sample::addTo(client.player()["lateDiamonds"], given);
    did(client, "diamonds.bought", points);
}

void giveProduct(Client& client, const Json::Value& order) {
    if (order["points"].asInt()) giveDiamonds(client, order);
    const int days = order["days"].asInt();
    if (days) sample::subscribe(client, days);
    if (days && !client.server.online(client.user))
        send(client.server, client.user,
             {.title = "The lamplighters' circle", .body = "Your payment has arrived: you belong to the circle now."});
}

// What an order brings stands in it, as the next version may no longer sell the product. False: an order of an older
// world doesn't say it, and nobody knows.
bool complete(Json::Value& order) {
    if (order.isMember("points")) return true;
    Row product = productOf(order["product"].asString());
    if (!product) return false;
    order["points"] = product->IntAttribute("Points");
    order["days"] = product->IntAttribute("Days");
    order["price"] = product->FloatAttribute("Usd");
    return true;
}

void thank(Client& client) {
    Json::Value late;
    if (client.player().removeMember("lateDiamonds", &late)) tellDiamonds(client, late.asInt(), 0, true);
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
    if (!order["delivered"].asBool() && !complete(order)) return "unknown";  // the phone keeps the receipt
    if (std::exchange(order["delivered"], true) != true)
        server.with(order["user"].asString(), [&](Client& client) { giveProduct(client, order); });
    return "delivered";
}

ROLE(store) {
    role.cashShopMarks = u16(client.player()["cashShopMarks"].asUInt());
    role.diamondShopMarks = u16(client.player()["diamondShopMarks"].asUInt());
}

ENTER(store) { thank(client); }
RESUME(store) {  // a payment's page often costs the line, and what was told meanwhile
    change(client, Diamonds, 0);
    tellDiamonds(client, 0, 0, true);  // which packs were bought before
    thank(client);
}

// ---- the store

// The store speaks the player's language: a title, the question, and its two answers.
PAGE(offer, "/store/offer") {
    Row product = productOf(parameter(target, "product"));
    if (!product) return "";
    const int language = std::as_const(server.state)["players"][parameter(target, "user")]["language"].asInt();
    const auto say = [=](const char* english) { return sample::translated(language, english); };
    const std::string question =
        sample::withWords(say("%s for $%s?"), {say(product->Attribute("Name")), product->Attribute("Usd")});
    return say("Store (no real money)") + "\n" + question + "\n" + say("Cancel") + "\n" + say("Buy");
}

PAGE(pay, "/store/pay") {
    const std::string id = parameter(target, "order"), user = parameter(target, "user");
    Json::Value& orders = server.state["store"];
    const int number = int(orders.size()) + 1;
    const bool isNew = !orders.isMember(id);
    Row product = productOf(parameter(target, "product"));
    if (id.empty() || (isNew && (!product || !server.state["players"].isMember(user)))) return "refused";
    Json::Value& order = orders[id];
    if (isNew) {
        order["user"] = user;
        order["product"] = product->Attribute("Id");
        order["answer"] = number % 5 == 4 ? "refused" : number % 7 == 6 ? "later" : "paid";
    } else if (order["answer"] == "later") {
        order["answer"] = "paid";
    }
    complete(order);
    return order["answer"].asString();
}
