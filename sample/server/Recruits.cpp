// The Hall of Names: heroes are drawn from pools, with the chances that the game shows.
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "sample/server/BattlePass.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Functions.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Privileges.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using enum sample::E_Kind;

namespace {

// The request's number is cast straight to this type, so a kind that has no name here can get
// through. It then matches no case in payFor, which refuses it.
enum E_Payment { ForCredit, ForHonour, Free, ForVideo = 4, ForTickets };
// Credit and tickets both answer with Paid, while the other three ways of paying have numbers of
// their own.
enum E_Answer : u8 { Paid, WithHonour = 3, WasFree = 5, WithVideo = 8 };
constexpr int FreeAfter = 22 * 3600;

// {free: when the next one is, welcomed, honour, videos}; the last two count what was done today.
Json::Value& kept(Client& client) {
    Json::Value& recruits = client.player()["recruits"];
    // The counts go back to zero on the first call of a new day, so they have to be read through
    // here. The time of the free draw and the welcome outlast the day.
    if (hasNewDay(client.server, recruits)) recruits["honour"] = recruits["videos"] = 0;
    return recruits;
}

int secondsUntilFree(Client& client) {
    // A player without a saved time reads as 0 and may draw at once. With the time 79200 seconds
    // ahead, an hour later 75600 are left; a moment that has passed gives 0, never less.
    return int(std::max<i64>(client.player()["recruits"]["free"].asInt64() - client.server.now(), 0));
}

int videosLeft(Client& client) {
    constexpr int ForHeroes = 1;
    const int aDay = sample::number(sample::findRow(sample::table("AdReward"), ForHeroes, "ID"), "AdsNum");
    return aDay - kept(client)["videos"].asInt();
}

// The pools that are always open
const std::vector<sample::Chance>& altar() {
    // The list is built on the first call and then kept for as long as the server runs.
    static const std::vector<sample::Chance> heroes = [] {
        std::vector<sample::Chance> all;
        for (const sample::Prize& prize : sample::prizesOf("hero")) all.push_back({prize.goods.id, prize.weight});
        return all;
    }();
    return heroes;
}

int discount(int kind) { return sample::pairsOf(sample::table("DrawSetting"), "Discount")[kind]; }

int honourFor(int draw) {
    Row row = sample::findRow(sample::table("HeroHonorLottery"), draw, "Number");
    // The table ends where honour draws end: a draw without a row costs -1, which payFor takes as
    // a refusal.
    return row ? row->IntAttribute("Honor") : -1;
}

// Takes the price and moves the counters that belong to the way of paying. A true result can't be
// undone here, so callers make all their other checks first.
bool payFor(Client& client, E_Payment payment, int heroes) {
    enum { CreditDiscount = 0, TicketDiscount = 5 };
    Json::Value& recruits = kept(client);
    switch (payment) {
        case ForCredit: {
            // Ten heroes at once get the discount, a single one pays in full.
            const int percentOff = heroes == 10 ? discount(CreditDiscount) : 0;
            const int price =
                Prices::OfHeroes(sample::table("Hero")->IntAttribute("NeedCash"), heroes, percentOff,
                                 usesOfPrivilege(client, Privilege_HeroPrice), privilege(client, Privilege_HeroPrice));
            if (!pay(client, Credit, price, false)) return false;
            // The uses are noted after the payment, so a refused one costs no privilege, and the
            // price above is reckoned with the uses before this draw.
            usePrivilege(client, Privilege_HeroPrice, heroes);
            return true;
        }
        case ForTickets: {
            int unused = 0, each = 0;
            // The setting holds two numbers and the second is the price: "7,2" would make each
            // hero cost 2.
            sscanf(sample::table("DrawSetting")->Attribute("NormalCost"), "%d,%d", &unused, &each);
            return sample::takeItem(client, ItemId_Lantern,
                                    Prices::OfHeroesInTickets(each, heroes, discount(TicketDiscount)));
        }
        case ForHonour: {
            // The price belongs to the draw about to be made: after two honour draws today, row 3
            // is looked up.
            const int price = honourFor(recruits["honour"].asInt() + 1);
            if (price < 0 || !pay(client, Honour, price, false)) return false;
            sample::addTo(recruits["honour"]);
            return true;
        }
        case Free:
            if (secondsUntilFree(client)) return false;
            // The wait runs from this draw, not from the moment when it became free, so unused
            // time doesn't add up.
            recruits["free"] = Json::Int64(client.server.now() + FreeAfter);
            return true;
        case ForVideo:
            if (videosLeft(client) <= 0) return false;
            sample::addTo(recruits["videos"]);
            return true;
    }
    return false;
}

// Lets through 1, 3 or 10 heroes and nothing else, which also keeps zero and negative numbers away
// from the prices and the loops.
bool isOffered(Client& client, E_Payment payment, int heroes) {
    constexpr int FreeWithPass = 3;
    // With the paid pass a free draw brings three heroes, and a free request for one is refused.
    if (payment == Free && sample::hasPaidPass(client)) return heroes == FreeWithPass;
    return heroes == 1 || (heroes == 10 && (payment == ForCredit || payment == ForTickets));
}

E_Answer answerTo(E_Payment payment) {
    return payment == ForHonour ? WithHonour : payment == Free ? WasFree : payment == ForVideo ? WithVideo : Paid;
}

// A newcomer's first heroes differ, and the enemy whom he has just met isn't among them yet: others of the same pool
// come.
int callHero(Client& client) {
    constexpr int First = 10, Mordan = 251;
    // The first draw settles the weight. A newcomer's replacement comes from heroes of that same
    // weight, so the chances between the weights stay as they are.
    const sample::Chance& drawn = sample::draw(altar());
    if (sample::done(client, "hero.drawn") >= First) return drawn.hero;
    // Mordan counts as known from the start, whether or not the player owns him.
    std::set<int> known{Mordan};
    for (const Json::Value& hero : client.player()["heroes"]) known.insert(hero["base"].asInt());
    std::vector<sample::Chance> others;
    for (const sample::Chance& other : altar())
        if (other.weight == drawn.weight && !known.contains(other.hero)) others.push_back(other);
    // When the player knows all heroes of this weight, the first draw stands, even if it is a
    // duplicate.
    return others.empty() ? drawn.hero : sample::draw(others).hero;
}

// Counts the drawn heroes as a deed, and gives the player reputation for them.
void honour(Client& client, E_Payment payment, int heroes) {
    constexpr int ForEach = 3;
    sample::noteDraws(client, heroes);
    // Ten heroes bring 30 reputation. Draws paid with honour bring none, but they are counted all
    // the same.
    if (payment != ForHonour) change(client, Reputation, ForEach * heroes);
}

}  // namespace

// Newcomers get tickets for their first ten heroes.
ENTER(lanterns) {
    constexpr int Lanterns = 9, Pennies = 4;
    Json::Value& recruits = client.player()["recruits"];
    // The exchange sets the mark and returns the old one, so the presents are given on the first
    // entry and not again.
    if (std::exchange(recruits["welcomed"], true).asBool()) return;
    sample::giveItem(client, ItemId_Lantern, Lanterns);
    sample::giveItem(client, ItemId_HeroPenny, Pennies);
}

ROLE(recruits) {
    role.recruitHonor = kept(client)["honour"].asUInt();
    role.recruitFreeTime = u32(secondsUntilFree(client));
    role.heroAdsDraws = u8(videosLeft(client));
}

ANSWER(MSG_REQUEST_CREATEHERO) {
    const auto payment = E_Payment(request.kind);
    const int heroes = request.draws;
    Filled<MSG_RESP_CREATEHERO> answer({.kind = answerTo(payment)});
    // payFor has to stay last: the earlier checks stop the chain before anything is taken from the
    // player.
    if (!isOffered(client, payment, heroes) || sample::heroPlaces(client) < heroes ||
        !payFor(client, payment, heroes)) {
        answer->result = 1;
        return client.send(answer);
    }
    for (int i = 0; i < heroes; ++i)
        answer->heroes(sample::heroEntry(client, sample::addHero(client, callHero(client))));
    honour(client, payment, heroes);
    // Read after the payment, so a free draw already answers with the new wait.
    answer->freeTime = secondsUntilFree(client);
    answer->videoDraws = u8(videosLeft(client));
    client.send(answer);
}

// Draws heroes as cards for the bag.
ANSWER(MSG_REQUEST_CREATEHEROEX) {
    const auto payment = E_Payment(request.kind);
    const int heroes = request.draws;
    enum : u8 { BagIsFull = 2, Refused = 4 };
    Filled<MSG_RESP_CREATEHEROEX> answer({.kind = answerTo(payment)});
    // Worked out before the chain because it also picks the refusal: a full bag answers 2 even if
    // the draw wasn't offered either.
    const bool hasRoom = sample::hasRoomForCards(client, altar(), heroes);
    if (!isOffered(client, payment, heroes) || !hasRoom || !payFor(client, payment, heroes)) {
        answer->result = hasRoom ? Refused : BagIsFull;
        answer->freeTime = secondsUntilFree(client);
        return client.send(answer);
    }
    for (int i = 0; i < heroes; ++i) {
        // Cards come straight from the pool, without callHero's exceptions for newcomers.
        const int hero = sample::draw(altar()).hero;
        sample::giveCard(client, hero);
        answer->cards({.hero = u16(hero)});
    }
    honour(client, payment, heroes);
    answer->freeTime = secondsUntilFree(client);
    answer->videoDraws = u8(videosLeft(client));
    client.send(answer);
}

// The negation makes 1 of a wait of zero, and 0 of any other.
FUNCTION(Function_Recruitment) { return {.count = !secondsUntilFree(client)}; }
