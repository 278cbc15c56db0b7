/*
 * Gives a player heroes he lacks, either as cards in a letter or, for awakened ones, straight into
 * his heroes with an answer to the client. What was given is noted in the player's own record, so
 * that a repeated call doesn't give it twice.
 */
#include "sample/server/Newcomers.h"

#include "Classes/Net/NetCenter/ItemGift.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"
#include "sample/server/Presents.h"

static void sendCards(sample::Client& client, const std::map<int, int>& amounts) {
    std::vector<sample::Goods> cards;
    for (const auto& [card, amount] : amounts) cards.push_back({GoodsKind::Item, card, amount});
    send(client.server, client.user,
         {.title = "Hands for the road",
          .body = "These would gladly fight at your side. Their cards call them.",
          .goods = sample::written(cards)});
}

void sample::lendHeroOf(Client& client, int camp) {
    const auto isTheirs = [=](Row hero) { return number(hero, "Race") == camp; };
    Json::Value& helped = client.player()["helpedToCamps"];
    // A camp is helped once at most, and not at all if a hero of that Race is already there.
    if (std::ranges::count(helped, Json::Value(camp)) ||
        std::ranges::any_of(client.player()["heroes"], isTheirs, &infoOfHero))
        return;
    for (Row match : table("HeroMatchProps"))
        if (isTheirs(findRow(table("Hero"), match->IntAttribute("Id")))) {
            // Noted only when a match is found: a camp without one stays open for a later call.
            helped.append(camp);
            return sendCards(client, {{match->IntAttribute("PropsId"), 1}});
        }
}

void sample::lendHeroes(Client& client, int needed) {
    constexpr int Kinds = 10;                           // kinds of cards for which a letter has room
    Json::Value& helped = client.player()["helpedTo"];  // for how many heroes cards were sent
    std::set<int> marks;                                // a hero whom the player has twice counts once
    for (const Json::Value& hero : client.player()["heroes"]) marks.insert(number(infoOfHero(hero), "Mark"));
    std::vector<int> cards;
    for (Row match : table("HeroMatchProps")) {
        const int card = match->IntAttribute("PropsId");
        const int mark = number(findRow(table("Hero"), match->IntAttribute("Id")), "Mark");
        if (marks.contains(mark)) continue;
        // An unused card counts as its hero, so it lowers the number lacking.
        if (countOfItem(client, card))
            marks.insert(mark);
        else if (cards.size() < Kinds)
            cards.push_back(card);
    }
    const int lacks = needed - int(marks.size());
    // Only a higher need than the last one served brings another letter.
    if (lacks <= 0 || cards.empty() || helped.asInt() >= needed) return;
    helped = needed;
    std::map<int, int> amounts;
    // Deals the cards in turn: with 5 lacking and 3 kinds, the amounts are 2, 2 and 1.
    for (int i = 0; i < lacks; ++i) ++amounts[cards[size_t(i) % cards.size()]];
    sendCards(client, amounts);
}

void sample::lendAwakened(Client& client, int needed) {
    std::set<int> marks;
    int awakened = 0;
    for (const Json::Value& hero : client.player()["heroes"]) {
        marks.insert(number(infoOfHero(hero), "Mark"));
        awakened += number(infoOfHero(hero), "Awake") > 0;
    }
    if (awakened || client.player()["hasAwakened"].asBool()) return;
    // Set before the search, so the table is gone through for a player once.
    client.player()["hasAwakened"] = true;
    Filled<MSG_RESP_GETITEM_GIFT, 2506> answer;
    // Starts from zero awakened, since any other count returned above; a Mark taken once fails to
    // insert again, and room is checked anew before each hero.
    for (Row hero = table("Hero")->FirstChildElement(); hero && awakened < needed; hero = hero->NextSiblingElement())
        if (number(hero, "Awake") == 1 && marks.insert(-number(hero, "Mark")).second && heroPlaces(client) > 0) {
            answer->heroes(heroEntry(client, addHero(client, number(hero, "Id"))));
            ++awakened;
        }
    if (awakened) client.send(answer);
}
