// Eggs: the drum that they fall from, the nest in which they hatch one after the other, and what comes of them. The
// small pets that they bring become great ones.
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "sample/server/City.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Pets.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;

namespace {

// Kinds are numbered from 1 to this bound. That leaves 0 free as the answer of takeEgg for an egg
// that can't be opened.
constexpr int Kinds = 3;
constexpr i64 Day = 86400;

// The number for one kind of egg, from 1, out of a text such as "20,10,5".
int ofKind(Row row, const char* attribute, int kind) {
    // With "20,10,5" kind 2 gives 10. A kind outside the list gives 0, so one that comes straight
    // from a request is harmless here and reads as no room, no weight or no time.
    const std::vector<int> all = sample::numbersOf(row, attribute);
    return kind < 1 || kind > int(all.size()) ? 0 : all[size_t(kind) - 1];
}
// The number needn't be a kind: "Times" and "Gem" are read by position for the turns of the drum.
int setting(const char* name, int kind) { return ofKind(sample::table("Pet"), name, kind); }
int videosADay() {
    constexpr int ForEggs = 10;
    return number(sample::findRow(sample::table("AdReward"), ForEggs, "ID"), "AdsNum");
}

// Kinds are keys in text form. One that the player has never held counts as 0.
int eggs(Client& client, int kind) { return client.player()["eggs"].get(std::to_string(kind), 0).asInt(); }
// Held at 0 for players who own more than the limit: with EggNum 10 and 12 eggs there is room for
// 0, not -2. An unknown kind has EggNum 0 and so no room either, which is how upgrades and used
// items refuse it.
int room(Client& client, int kind) { return std::max(setting("EggNum", kind) - eggs(client, kind), 0); }

// Adds to the count, or takes from it with a negative number, and tells the client the new total
// rather than the difference. It checks no bounds: callers must have looked at eggs() or room()
// before.
void change(Client& client, int kind, int by) {
    Json::Value& held = client.player()["eggs"][std::to_string(kind)];
    sample::addTo(held, by);
    client.send(Filled<MSG_RESP_UPDATE_PETEGGINFO>({.eggs = {u16(kind), u16(held.asUInt())}}));
}

// ---- the drum: {day, draws, tasks, credit, videos} of one day, and what had been done {before} it

// Tasks and spent credit bring more turns.
void countTurns(Client& client, Json::Value& state, const char* name, const char* deed,
                std::initializer_list<int> marks) {
    // The diary counts on from day to day, so what it had at the day's first look is taken off.
    // Each mark passed since the last call brings one turn: going from 2 to 6 with marks 3, 5 and
    // 10 brings two. The new count is stored so that no mark pays twice. A mark of 0 never pays,
    // because the day's count starts at 0.
    const int before = state[name].asInt();
    const int now = int(sample::done(client, deed) - state["before"][name].asInt64());
    state[name] = now;
    for (int mark : marks)
        if (before < mark && mark <= now) sample::addTo(state["draws"]);
}

Json::Value& drum(Client& client) {
    // Whoever needs turns or videos should come through here and not read the stored state,
    // because this call also begins a new day and adds the turns earned since the last one.
    Json::Value& state = today(client, "eggDrum");
    // Without "draws" the day hasn't begun yet. The counts in "before" must be noted before
    // countTurns runs, or all that the player has ever done would count for today: with 40 tasks
    // claimed until yesterday and 43 now, "tasks" must be 3.
    if (!state.isMember("draws")) {
        state["draws"] = setting("Times", 1);
        state["videos"] = videosADay();
        state["before"]["tasks"] = Json::Int64(sample::done(client, "daily.claimed"));
        state["before"]["credit"] = Json::Int64(sample::done(client, "credit.spent"));
    }
    countTurns(client, state, "tasks", "daily.claimed", {setting("Times", 3)});
    countTurns(client, state, "credit", "credit.spent", {setting("Gem", 1), setting("Gem", 2), setting("Gem", 3)});
    return state;
}

void tellDrum(Client& client) {
    const Json::Value& state = drum(client);
    // The seconds run to the end of the server's day: at 3600 seconds into it, 82800 are left. At
    // the very start of a day it is the whole 86400, never 0.
    Filled<MSG_RESP_PET_GASHAPON_AND_EGG_INFO> told({.draws = u16(state["draws"].asUInt()),
                                                     .tasks = u16(state["tasks"].asUInt()),
                                                     .credit = state["credit"].asInt(),
                                                     .seconds = u32(Day - client.server.now() % Day),
                                                     .album = u8(client.player()["petAlbum"].asUInt())});
    told->owner = std::stoll(client.user);
    told->contract = u8(client.player()["petContract"].asUInt());
    // Kinds without eggs are told as well, with 0. The count grows with the entries, so the two
    // can't differ.
    for (int kind = 1; kind <= Kinds; ++kind) told->eggs[told->count++] = {u16(kind), u16(eggs(client, kind))};
    client.send(told);
}

// ---- the nest: [{kind, seconds, ends}]. An egg begins when the one before it is done.

constexpr Json::ArrayIndex Places = 3;

// The bonus is the one that the pets give at this moment. line() stores the result with the egg,
// so an egg that has begun keeps its time even if the bonus changes.
int hatchTime(Client& client, int kind) {
    return Prices::PercentOff(setting("IncTimes", kind), petBonus(client.player(), sample::HatchTime));
}

// Lines up the eggs that wait for their turn. Until then the bond of the pets may still make them hatch sooner.
void line(Client& client) {
    const i64 now = client.server.now();
    // The earliest moment at which the next egg can begin; it moves on from egg to egg. With now
    // at 1000 and a first egg that ends at 1300, a second one of 200 seconds ends at 1500. If the
    // first is opened at 1100, the second moves up and ends at 1300.
    i64 begins = now;
    for (Json::Value& egg : client.player()["nest"]) {
        // The end less the seconds is the moment when the egg begins. If that has passed, the egg
        // keeps its times, so a nest that nobody has looked at for hours has hatched on as
        // planned. A new egg has no end yet and gets its first times here.
        if (!egg.isMember("ends") || egg["ends"].asInt64() - egg["seconds"].asInt() > now) {
            egg["seconds"] = hatchTime(client, egg["kind"].asInt());
            egg["ends"] = Json::Int64(begins + egg["seconds"].asInt());
        }
        // An egg that was done long ago must not let the next one begin in the past, hence the
        // later of the two.
        begins = std::max(begins, egg["ends"].asInt64());
    }
}

// Seconds until an egg in the nest is done. An egg that waits for its turn needs all of its time.
int secondsLeft(Client& client, Json::ArrayIndex place) {
    // The place must exist, since reading past the end of the player's own list would add an entry
    // to it. An egg of 200 seconds that ends 400 seconds from now is still waiting and gives 200;
    // one that is done gives 0.
    const Json::Value& egg = client.player()["nest"][place];
    return int(std::clamp<i64>(egg["ends"].asInt64() - client.server.now(), 0, egg["seconds"].asInt()));
}

// Draws the pets that come out of an egg, with their copies.
std::map<int, int> hatch(int kind) {
    struct Chance {
        int pet;
        double weight;
    };
    // Only pets with a weight for this kind of egg can come out. Every draw is made from the full
    // list, so one pet may come several times: draws of 5, 9 and 5 give two copies of 5 and one of
    // 9.
    std::vector<Chance> chances;
    for (Row pet : sample::table("Pet"))
        if (const int weight = ofKind(pet, "Eggs", kind)) chances.push_back({number(pet, "Id"), double(weight)});
    std::map<int, int> pets;
    for (int i = 0; i < setting("IncPets", kind); ++i) ++pets[sample::draw(chances).pet];
    return pets;
}

// True means that the price has been taken, so this must be the last test before the egg goes. A
// video pays for any time that is left, credit pays by the seconds, and every other way works only
// when no seconds are left.
bool payFor(Client& client, int way, int seconds) {
    enum E_Way { Hatched, WithCredit, WithVideo };
    // The drum keeps the day's videos; asking it first makes sure that yesterday's number isn't
    // used.
    if (way == WithVideo) {
        Json::Value& videos = drum(client)["videos"];
        if (videos.asInt() < 1) return false;
        sample::addTo(videos, -1);
        return true;
    }
    const int price = Prices::OfHatching(seconds, number(sample::table("Pet"), "GemEgg"));
    return way == WithCredit ? pay(client, sample::Credit, price, false) : !seconds;
}

// Takes an egg and returns its kind; 0: it can't be opened
int takeEgg(Client& client, int place, int kind, int way) {
    Json::Value& nest = client.player()["nest"];
    if (place < 0) {
        // An egg from the stock has not lain in the nest, so its whole time must be paid for.
        // Payment stands last in the test: a wrong kind or a missing egg costs nothing.
        if (kind < 1 || kind > Kinds || !eggs(client, kind) || !payFor(client, way, hatchTime(client, kind))) return 0;
        change(client, kind, -1);
        return kind;
    }
    const auto index = Json::ArrayIndex(place);
    // The place comes from a request and is compared with the nest before secondsLeft may touch
    // it.
    const int seconds = index < nest.size() ? secondsLeft(client, index) : 0;
    if (index >= nest.size() || !payFor(client, way, seconds)) return 0;
    Json::Value egg;
    nest.removeIndex(index, &egg);
    // Only after the egg is gone can those behind it move up; a waiting one begins at once if its
    // turn has come.
    line(client);
    // The kind is that of the egg in the nest, not the one that the request named.
    return egg["kind"].asInt();
}

}  // namespace

void sample::tellNest(Client& client) {
    const Json::Value& nest = client.player()["nest"];
    Filled<MSG_RESP_PET_EGG_HATCH_INFO> told;
    // The place of the first egg that isn't done: -1 for an empty nest, and the number of eggs
    // when all are done. With two eggs of which the first is done it is 1; with both done it is 2.
    int hatching = -1;
    for (Json::ArrayIndex i = 0; i < nest.size(); ++i) {
        told->slots[i] = u16(nest[i]["kind"].asUInt());
        if (hatching < 0 && secondsLeft(client, i)) hatching = int(i);
    }
    if (hatching >= 0) {
        told->seconds = u32(secondsLeft(client, Json::ArrayIndex(hatching)));
        told->isHelpAsked = nest[Json::ArrayIndex(hatching)].isMember("helpers");
    }
    if (hatching < 0 && !nest.empty()) hatching = int(nest.size());  // all eggs are done
    told->hatching = i16(hatching);
    client.send(told);
}

ENTER(petEggs) {
    tellDrum(client);
    tellNest(client);
}
TICK(petEggs) {
    // The counts in "before" are taken at the day's first call. If that came only when the player
    // opens the drum, tasks claimed earlier that day would be lost for it.
    drum(client);  // a new day's first deed counts, too
    // Eggs that wait get their time anew at each tick, so a bond that has grown meanwhile helps
    // them.
    line(client);
}
ROLE(petEggs) { role.petHatchAds = u8(drum(client)["videos"].asUInt()); }
ANSWER(3400) { tellDrum(client); }
ANSWER(3413) { tellNest(client); }

ANSWER(MSG_REQUEST_PETGASHAPON) {
    struct Chance {
        int kind;
        double weight;
    };
    std::vector<Chance> chances;
    // One full kind stops the drum altogether: which kind falls is known only after the draw, and
    // by then the turn is spent. So the egg that is drawn always has room.
    bool isFull = false;
    for (int kind = 1; kind <= Kinds; ++kind) {
        chances.push_back({kind, double(setting("Falls", kind))});
        isFull |= !room(client, kind);
    }
    Json::Value& draws = drum(client)["draws"];
    if (draws.asInt() < 1 || isFull) return client.send(Filled<MSG_RESP_PET_GASHAPON>({.result = 1}));
    sample::addTo(draws, -1);
    const int kind = sample::draw(chances).kind;
    Filled<MSG_RESP_PET_GASHAPON> answer;
    answer->entries({.kind = u16(kind)});
    client.send(answer);
    change(client, kind, 1);
    tellDrum(client);
    did(client, "egg.drawn");
}

// Won battles leave an egg behind now and then, and something for pets.
HEARS(petEggs) {
    // The egg comes when the diary's count of won fights can be divided by four. Fights won before
    // the pet house stood are in that count as well.
    constexpr int FirstEgg = 771, Each = 4;
    if (deed != "fight.won" || !sample::highestLevel(client.player(), Base_PetHouse)) return;
    // The first pair is spelled out so that the bare braces after it can be read as pairs, too.
    for (const auto& [item, amount] : {std::pair(110, 1), {752, 2}, {753, 1}, {755, 1}})
        sample::giveItem(client, item, amount);
    if (sample::done(client, deed) % Each == 0) sample::giveItem(client, FirstEgg, 1);
}

// ---- hatching

ANSWER(MSG_REQUEST_PETEGGHATCH) {
    const int kind = request.kind;
    Json::Value& nest = client.player()["nest"];
    // A request that fails any of these tests changes nothing and gets the unchanged nest as its
    // answer. The limit on places also keeps tellNest within the slots that it fills.
    if (kind >= 1 && kind <= Kinds && eggs(client, kind) && nest.size() < Places) {
        Json::Value egg;
        egg["kind"] = kind;
        nest.append(egg);
        // The new egg has only its kind; this gives it the seconds and the end that tellNest reads
        // below.
        line(client);
        change(client, kind, -1);
    }
    tellNest(client);
}

ANSWER(MSG_REQUEST_PETOPENEGG) {
    // A slot with this value asks for an egg straight from the stock; takeEgg gets it as -1.
    constexpr u16 NoPlace = UINT16_MAX;
    const u16 place = request.slot;
    const int kind = takeEgg(client, place == NoPlace ? -1 : place, request.kind, request.way);
    Filled<MSG_RESP_PET_OPEN_EGG> answer({.kind = u16(kind), .result = !kind});
    // Read after takeEgg, which may just have used up a video, and told with a refusal as well.
    answer->videosLeft = u8(drum(client)["videos"].asUInt());
    if (!kind) return client.send(answer);
    for (const auto& [pet, copies] : hatch(kind)) {
        sample::givePet(client, pet, copies);
        answer->pets({.pet = u16(pet), .count = u16(copies)});
    }
    tellNest(client);
    client.send(answer);
    did(client, "egg.opened");
}

// Several eggs become a better one.
ANSWER(MSG_REQUEST_PETEGGUPGRADE) {
    const int kind = request.kind, count = request.count;
    // The request names the kind that is to be made; the row says which eggs and what else go into
    // it.
    Row training = sample::findRow(sample::table("PetEggTrain"), kind, "ResultID");
    Filled<MSG_RESP_PET_EGG_UPGRADE> answer({.eggs = {u16(kind), u16(count)}});
    const auto refuse = [&] {
        answer->result = 1;
        client.send(answer);
    };
    const std::map<int, int> needed = training ? sample::pairsOf(training, "PetEggCondition") : std::map<int, int>();
    const std::vector<Goods> costs = sample::goods(training ? training->Attribute("ResourcesCondition") : nullptr);
    // An unknown kind has no row and ends here with nothing needed. The room limits the count
    // before anything is multiplied by it.
    if (needed.empty() || costs.empty() || count < 1 || count > room(client, kind)) return refuse();
    // Only the first pair and the first cost are used. If the pair is 1 and 3, two better eggs
    // take six of kind 1 and twice the cost.
    const auto [source, each] = *needed.begin();
    Goods price = costs[0];
    price.amount *= count;
    // The eggs are compared first, so that nothing is paid when they are too few.
    if (eggs(client, source) < each * count || !pay(client, price, request.withCredit)) return refuse();
    change(client, source, -each * count);
    change(client, kind, count);
    client.send(answer);
}

USE(1001) {
    const int kind = item->IntAttribute("Quality");
    // All or nothing: five eggs don't go into room for three, and none of them is added.
    if (count > room(client, kind)) return false;
    change(client, kind, count);
    return true;
}

// ---- great pets: {what, copies}

namespace {

// Either a pet or an item; the other one is 0.
struct Coming {
    int pet, item, count;
    double weight;
};

std::vector<Coming> whoMayCome(int crystal) {
    // Without a crystal every great pet may come, and berries, too. With one, only the pets that
    // belong to it may, and an unknown crystal leaves the list empty. Pets with a variation weigh
    // 1, others 4 and the berries 3: with two ordinary pets and one variation that makes 12, so
    // berries come in a quarter of the calls.
    constexpr int Copies = 3, Berries = 752;
    std::vector<Coming> all;
    for (Row pet : sample::table("SuperPet")->FirstChildElement("Pet"))
        if (!crystal || number(pet, "ItemID") == crystal)
            all.push_back({number(pet, "ID"), 0, Copies, number(pet, "Variation") ? 1. : 4.});
    if (!crystal) all.push_back({0, Berries, 2 * Copies, 3});
    return all;
}

bool payForCalls(Client& client, int pet, int crystal, int count) {
    Row each = sample::table("SuperPet")->FirstChildElement("Change")->FirstChildElement();
    // Costs are gathered first and taken at the end, so that a call that can't be paid in full
    // takes nothing.
    std::vector<Goods> costs;
    const auto add = [&](const char* attribute) {
        for (const auto& [item, amount] : sample::pairsOf(each, attribute))
            costs.push_back({GoodsKind::Item, item, amount * count});
    };
    add("PotionNum");
    // The cards of a small pet stand in for the essence.
    if (!pet) add("PetEssence");
    if (crystal) costs.push_back({GoodsKind::Item, crystal, count});
    // A pet given for a call must be a small one and have reached the level in "Open". One that
    // the player doesn't own has level 0.
    if (pet && (sample::findRow(sample::table("SuperPet")->FirstChildElement("Pet"), pet, "ID") ||
                sample::levelOfPet(client, pet) < number(sample::table("SuperPet"), "Open")))
        return false;
    // This must come before the cards are taken below, or they would be gone when another cost
    // can't be met.
    for (const Goods& cost : costs)
        if (!has(client, cost)) return false;
    return (!pet || sample::takePetCards(client, pet, number(each, "PetNum") * count)) && take(client, costs);
}

}  // namespace

ANSWER(MSG_REQUEST_SUPERPETEXCHANGE) {
    const int pet = request.pet, crystal = request.crystal, count = request.count;
    // This one call costs nothing and brings the first pet of the list instead of a drawn one.
    // Once the player has a great pet it is over.
    const bool isFirst =
        request.isGuide && count == 1 && !sample::hasGreatPet(client);  // the guide shows how it is done
    const std::vector<Coming> all = whoMayCome(crystal);
    // The payment is tested last, after the list and the count, because it takes the goods.
    if (all.empty() || count < 1 || count > 10 || (!isFirst && !payForCalls(client, pet, crystal, count)))
        return client.send(Filled<MSG_RESP_SUPER_PET_EXCHANGE>({.result = 1}));
    // Equal results are added up: berries drawn twice make one entry with 12, not two with 6. The
    // number of cells counts these entries, not the calls.
    std::map<int, int> pets, items;
    for (int i = 0; i < count; ++i) {
        const Coming& coming = isFirst ? all.front() : sample::draw(all);
        (coming.pet ? pets[coming.pet] : items[coming.item]) += coming.count;
    }
    Filled<MSG_RESP_SUPER_PET_EXCHANGE> answer({.cells = u8(pets.size() + items.size())});
    for (const auto& [id, copies] : pets) {
        sample::givePet(client, id, copies);
        answer->pets({.id = u16(id), .count = u16(copies)});
    }
    for (const auto& [id, amount] : items) {
        award(client, {{GoodsKind::Item, id, amount}});
        answer->items({.id = u16(id), .count = u16(amount)});
    }
    client.send(answer);
    did(client, "pet.called", count);
}
