// How pets grow, and the heroes whom they follow. All costs stand in the tables that the game shows them from.
#include "sample/server/Pets.h"

#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Draws.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Opponents.h"
#include "sample/server/Privileges.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::number;
using sample::Row;

namespace {

Row infoOf(int pet) { return sample::findRow(sample::table("Pet"), pet); }
// Null for small pets, which makes this the test for great ones all through the code below.
Row greatOne(int pet) { return sample::findRow(sample::table("SuperPet")->FirstChildElement("Pet"), pet, "ID"); }

int sizeOf(Row rows) { return int(sample::rowsOf(rows).size()); }
Row nth(Row rows, int n) {  // from 1; null: there is none
    // For the third row n goes from 3 to 1 in two steps. Beyond the last row the walk ends with
    // null.
    Row row = n < 1 ? nullptr : rows->FirstChildElement();
    while (row && --n) row = row->NextSiblingElement();
    return row;
}

// ---- pets: {id, entry}, by any id that the pet has had

using Pet = std::pair<int, Json::Value*>;

// A pet that grows up gets another id but keeps its "Mark", so the marks are compared and not the
// ids. The id in the result is the one under which the pet is stored now and may differ from the
// one asked for. The pointer leads into the player's data and holds until that entry is removed.
// Without a match it is null.
Pet find(Client& client, int id) {
    Json::Value& pets = client.player()["pets"];
    const int mark = number(infoOf(id), "Mark");
    for (const std::string& key : pets.getMemberNames())
        if (mark && number(infoOf(std::stoi(key)), "Mark") == mark) return {std::stoi(key), &pets[key]};
    return {};
}

// Since the pet is const here, values that it lacks read as 0 and aren't added to it. Small pets
// have nothing drawn and so get grade 0.
MSG_RESP_PETINFO_TEMP petEntry(int id, const Json::Value& pet) {
    MSG_RESP_PETINFO_TEMP entry{.skillExp = pet["skillExp"].asUInt(),
                                .id = u16(id),
                                .cards = u16(pet["cards"].asUInt()),
                                .level = u16(pet["level"].asUInt()),
                                .talent = u16(pet["talent"].asUInt()),
                                .hero = u8(pet["hero"].asUInt()),
                                .superPetGrade = u8(pet["drawn"].size())};
    for (Json::ArrayIndex i = 0; i < pet["drawn"].size(); ++i)
        entry.superPetAttributes.attributes.at(i) = {u8(pet["drawn"][i][0].asUInt()), u8(pet["drawn"][i][1].asUInt())};
    return entry;
}

void tell(Client& client, const Pet& pet) {
    client.send(Filled<MSG_RESP_UPDATE_PETINFO>({.pet = petEntry(pet.first, *pet.second)}));
}

// Draws a great pet's attributes anew. Locked ones stay, and no other gets their kinds.
void drawAttributes(int id, Json::Value& pet, const std::set<int>& locked) {
    // The smaller of two tickets plus the least value makes the percentage: tickets of 80 and 25
    // give 35. Low values are therefore far more frequent than high ones.
    constexpr int Kinds = 7, Least = 10, Most = 101;
    std::set<int> taken;
    // The kinds of all locked places must be known before the first draw, or an earlier place
    // could get the kind of a later one. Locked places must already be drawn.
    for (int place : locked) taken.insert(pet["drawn"][place][0].asInt());
    // Small pets have no row and a limit of 0, so nothing is drawn for them and givePet can call
    // this for every pet.
    for (int place = 0; place < number(greatOne(id), "LimitNum"); ++place) {
        if (locked.contains(place)) continue;
        int kind;
        // Draws until a kind comes that no other place has. The limit of a pet must not exceed the
        // number of kinds, or no kind would be left and this would never end.
        do kind = int(sample::ticket(Kinds));
        while (!taken.insert(kind).second);
        // Two tickets: the best are rare.
        const int percent = int(std::min(sample::ticket(Most - Least), sample::ticket(Most - Least))) + Least;
        pet["drawn"][place][0] = kind;
        pet["drawn"][place][1] = percent;
    }
}

// ---- a level more, a skill, a talent

Row levelsOfGreatOnes() { return sample::table("SuperPet")->FirstChildElement("LvUp"); }
// Stars count on from the last ordinary level: if the table has 100 levels, a pet of level 103 has
// star 3. Up to level 100 the ID is 0 or less.
Row starOf(int level) { return sample::findRow(sample::table("PetStar"), level - sizeOf(levelsOfGreatOnes()), "ID"); }

// The cards are compared before anything is taken and go down only once the goods are paid, so
// they can't fall below 0.
bool takeAll(Client& client, Json::Value& pet, int cards, const std::vector<Goods>& costs) {
    if (pet["cards"].asInt() < cards || !take(client, costs)) return false;
    pet["cards"] = pet["cards"].asInt() - cards;
    return true;
}

// One level for a small pet. The pet is passed by reference because it may grow up here, and the
// caller must then go on with the new id and entry.
bool raise(Client& client, Pet& pet, bool withCredit) {
    Json::Value& entry = *pet.second;
    Row levels = sample::table("Petlevels"), now = nth(levels, entry["level"].asInt());
    const bool isLast = entry["level"].asInt() >= sizeOf(levels);
    // All that can be refused without taking anything is tested before the payment.
    if (greatOne(pet.first) || !now || isLast || entry["cards"].asInt() < number(now, "cards")) return false;
    if (!pay(client, sample::Crystal, number(now, "Mana"), withCredit)) return false;
    // The result isn't needed: the cards were compared above, and there are no goods to pay.
    takeAll(client, entry, number(now, "cards"), {});
    Row info = sample::findRow(sample::table("Hero"), pet.first);
    // Looks at the level before it rises: with NeedLvl 30 the pet grows up on the step from 30 to
    // 31.
    const bool growsUp = number(info, "NextID") && entry["level"].asInt() >= number(info, "NeedLvl");
    sample::addTo(entry["level"]);
    if (!growsUp) return true;
    // A copy, because removing the old member destroys the entry that the reference points to.
    // From there on only the copy and the new entry may be used.
    const Json::Value grown = entry;
    Json::Value& pets = client.player()["pets"];
    pets.removeMember(std::to_string(pet.first));
    pet.first = number(info, "NextID");
    pet.second = &(pets[std::to_string(pet.first)] = grown);
    return true;
}

void drawTalent(Json::Value& pet) {
    std::vector<std::pair<int, double>> all;
    double sum = 0;
    for (Row group : sample::table("PetTalent"))
        for (Row row : group) {
            all.emplace_back(number(row, "SkillID"), number(row, "LvPro"));
            sum += all.back().second;
        }
    // The ticket is used up by one weight after the other, and the row that brings it below 0 is
    // drawn. With weights 50, 30 and 20 a ticket of 60 leaves 10 after the first and falls below 0
    // at the second. The pet's present talent can come again.
    double at = sample::ticket(sum);
    for (const auto& [talent, weight] : all)
        if ((at -= weight) < 0) return void(pet["talent"] = talent);
}

// Raises a great pet: after its last level come stars, which cost cards and one or two other things.
bool raiseGreatOne(Client& client, Pet& pet, bool) {
    Json::Value& entry = *pet.second;
    const int level = entry["level"].asInt(), levels = sizeOf(levelsOfGreatOnes());
    if (!greatOne(pet.first)) return false;
    // Below the last ordinary level the row of the present level holds the cost; after it, the row
    // of the star to come does.
    if (level < levels) {
        Row now = sample::findRow(levelsOfGreatOnes(), level, "LvRange");
        if (!takeAll(client, entry, number(now, "Cards"), sample::goods(now->Attribute("MaterialA")))) return false;
    } else {
        Row star = starOf(level + 1);
        // No further star: the pet is as high as it can get, and nothing is taken.
        if (!star) return false;
        std::vector<Goods> costs = sample::goods(star->Attribute("Cost"));
        // A star that takes cards costs only the first of the goods, any other the first two. The
        // smaller number keeps a short list from being filled up with empty goods.
        costs.resize(std::min<size_t>(costs.size(), number(star, "Pet") ? 1 : 2));
        if (!takeAll(client, entry, number(star, "Pet"), costs)) return false;
        // The first talent comes by itself with this one star. Changing and raising talents work
        // only after it.
        if (number(star, "ID") == number(sample::table("PetTalent"), "OPStarID")) drawTalent(entry);
    }
    entry["level"] = level + 1;
    return true;
}

// For great pets "skillExp" holds the skill's level itself, from 1, and not experience as for
// small ones. The present row names the cost, the next one the level that the pet must have. At
// the last row there is no next, and the step is refused.
bool teachGreatOne(Client& client, Pet& pet, bool) {
    Json::Value& entry = *pet.second;
    Row skills = sample::table("SuperPet")->FirstChildElement("SkillUP");
    const int level = entry["skillExp"].asInt();
    Row now = sample::findRow(skills, level, "SkillRange"), next = sample::findRow(skills, level + 1, "SkillRange");
    if (!greatOne(pet.first) || !now || !next || entry["level"].asInt() < number(next, "SPLv")) return false;
    // Both materials go into one list so that they are paid together.
    std::vector<Goods> costs = sample::goods(now->Attribute("MaterialB1"));
    for (const Goods& cost : sample::goods(now->Attribute("MaterialB2"))) costs.push_back(cost);
    if (!take(client, costs)) return false;
    entry["skillExp"] = level + 1;
    return true;
}

bool changeTalent(Client& client, Pet& pet, bool) {
    Json::Value& entry = *pet.second;
    // A pet without a talent is refused before the credit is touched.
    if (!entry["talent"].asInt() || !pay(client, sample::Credit, number(sample::table("PetTalent"), "Cash"), false))
        return false;
    drawTalent(entry);
    return true;
}

bool raiseTalent(Client& client, Pet& pet, bool) {
    constexpr int FirstRaised = 5;
    Json::Value& entry = *pet.second;
    // A group holds the levels of a talent. The pet stores only the SkillID, so the groups are
    // searched for it, and raising means storing the SkillID of the next level in the same group,
    // such as from 5 to 6.
    for (Row group : sample::table("PetTalent")) {
        Row talent = sample::findRow(group, entry["talent"].asInt(), "SkillID");
        // Talents below this level can't be raised; the search then runs out and ends with false.
        if (!talent || number(talent, "Lv") < FirstRaised) continue;
        Row next = sample::findRow(group, number(talent, "Lv") + 1, "Lv");
        // The next level asks for a number of stars. The goods are taken last, when nothing else
        // can refuse.
        if (!next || number(starOf(entry["level"].asInt()), "Lv") < number(next, "StarNum") ||
            !take(client, sample::goods(next->Attribute("Item"))))
            return false;
        entry["talent"] = number(next, "SkillID");
        return true;
    }
    return false;
}

// ---- skills of small pets: a purple one learns more slowly

int skillExpOf(int pet, Row level) {
    const int quality = number(sample::findRow(sample::table("Hero"), pet), "Quality");
    const char* slowness = quality == 1 ? "Quality_Blue" : "Quality_Purple";
    // A pet without a quality learns at the plain rate. Otherwise the experience is multiplied and
    // cut to a whole number: 100 with a factor of 1.25 makes 125. The limit and the level of a
    // skill both come from here, so they agree.
    return int(number(level, "Exp") * (quality ? sample::table("PetSkillLevels")->DoubleAttribute(slowness) : 1));
}

// The skill experience that a pet can have at its level
int mostSkillExp(const Pet& pet) {
    Row levels = sample::table("PetSkillLevels");
    // Finds the highest skill level that the pet's own level allows; the rows must rise in
    // "Petlev", since the first that is too high ends the search. A row holds the experience that
    // leads out of its level, so level 3 is reached with that of row 2. At level 1 nothing can be
    // learned.
    int highest = 1;
    while (Row next = nth(levels, highest + 1)) {
        if (number(next, "Petlev") > (*pet.second)["level"].asInt()) break;
        ++highest;
    }
    return highest > 1 ? skillExpOf(pet.first, nth(levels, highest - 1)) : 0;
}

void teach(const Pet& pet, i64 exp) {
    // What goes beyond the limit is lost: 300 and 200 more under a limit of 400 make 400. A pet
    // that already has more than its limit keeps it, hence the second bound. The sum is made in 64
    // bits so that large gifts can't overflow.
    const int before = (*pet.second)["skillExp"].asInt();
    (*pet.second)["skillExp"] = int(std::max<i64>(std::min<i64>(before + exp, mostSkillExp(pet)), before));
}

}  // namespace

// ---- for other files

void sample::givePet(Client& client, int id, int copies) {
    // The first copy becomes the pet and the others its cards: three copies of a new pet make a
    // pet with two cards. For a pet that the player has, under whatever id, all copies are cards.
    // Their number stops at the most that the message can carry. Unknown pets are passed over.
    if (copies < 1 || !infoOf(id)) return;
    Pet pet = find(client, id);
    if (!pet.second) {
        pet = {id, &(client.player()["pets"][std::to_string(id)] = Json::objectValue)};
        (*pet.second)["level"] = 1;
        (*pet.second)["skillExp"] = greatOne(id) ? 1 : 0;
        (*pet.second)["cards"] = (*pet.second)["talent"] = (*pet.second)["hero"] = 0;
        drawAttributes(id, *pet.second, {});
        --copies;
    }
    (*pet.second)["cards"] = std::min((*pet.second)["cards"].asInt() + copies, UINT16_MAX);
    tell(client, pet);
}

int sample::levelOfPet(Client& client, int id) {
    const Pet pet = find(client, id);
    return pet.second ? (*pet.second)["level"].asInt() : 0;
}

bool sample::hasGreatPet(Client& client) {
    return std::ranges::any_of(client.player()["pets"].getMemberNames(),
                               [](const std::string& id) { return greatOne(std::stoi(id)); });
}

bool sample::takePetCards(Client& client, int id, int count) {
    const Pet pet = find(client, id);
    if (!pet.second || !takeAll(client, *pet.second, count, {})) return false;
    tell(client, pet);
    return true;
}

// Ask only for a real hero: pets that follow nobody have 0 here and would match it.
bool sample::hasPet(const Json::Value& player, int hero) {
    return std::ranges::any_of(player["pets"], [hero](const Json::Value& pet) { return pet["hero"].asInt() == hero; });
}

// A bond is as strong as the weakest of its pets, and a pet that the player lacks counts as level
// 0. With pets of levels 12 and 7 and steps at 1, 5 and 10, the step at 5 holds. The last fitting
// step wins, so they must stand in rising order.
int sample::petBonus(const Json::Value& player, E_PetBonus bonus) {
    Row row = findRow(table("Petadd"), bonus, "ID");
    int lowest = row ? INT32_MAX : 0;
    for (int mark : numbersOf(row, "Mark")) {
        int level = 0;
        for (const std::string& id : player["pets"].getMemberNames())
            if (number(infoOf(std::stoi(id)), "Mark") == mark) level = player["pets"][id]["level"].asInt();
        // The search starts from the highest possible number, so the first pet's level always
        // replaces it.
        lowest = std::min(lowest, level);
    }
    int worth = 0;
    for (Row level : row)
        if (number(level, "Lv") <= lowest) worth = number(level, bonus == MoreBattles ? "Number2" : "Number1");
    return worth;
}

GOODS(13) {
    sample::givePet(client, goods.id, goods.amount);
    return true;
}

// ---- at login

ENTER(pets) {
    constexpr size_t AtOnce = 25;
    const Json::Value& pets = client.player()["pets"];
    const std::vector<std::string> ids = pets.isNull() ? std::vector<std::string>() : pets.getMemberNames();
    // Sends the pets in pages: 60 of them make pages of 25, 25 and 10. Without pets there is no
    // message.
    for (size_t first = 0; first < ids.size(); first += AtOnce) {
        Filled<MSG_RESP_PETINFO> page;
        page->owner = std::stoll(client.user);
        for (size_t i = first; i < std::min(ids.size(), first + AtOnce); ++i)
            page->pets(petEntry(std::stoi(ids[i]), pets[ids[i]]));
        client.send(page);
    }
}

// ---- heroes and their pets

static void tellCompanions(Client& client, const std::vector<Pet>& pets) {
    Filled<MSG_RESP_PET_POSSESSION_HERO> answer;
    for (const auto& [id, pet] : pets) answer->pets(petEntry(id, *pet));
    client.send(answer);
}

// Frees the pets of a hero and returns them so that the caller can tell the client. The pointers
// stay good because no entry is removed.
static std::vector<Pet> release(Client& client, int hero) {
    std::vector<Pet> released;
    Json::Value& pets = client.player()["pets"];
    for (const std::string& id : pets.isNull() ? std::vector<std::string>() : pets.getMemberNames()) {
        // Hero 0 stands for nobody; without this test all free pets would be returned as changed.
        if (!hero || pets[id]["hero"].asInt() != hero) continue;
        pets[id]["hero"] = 0;
        released.emplace_back(std::stoi(id), &pets[id]);
    }
    return released;
}

int sample::skillLevelOfPet(int id, const Json::Value& pet) {
    if (greatOne(id)) return pet["skillExp"].asInt();
    // Every row whose experience the pet has reached adds a level to the first. With the
    // experience of rows 1 and 2 the level is 3. A pet that has reached all rows would come out
    // one too high, hence the limit at the end.
    int level = 1;
    Row levels = table("PetSkillLevels");
    for (Row row : levels) level += skillExpOf(id, row) <= pet["skillExp"].asInt();
    return std::min(level, sizeOf(levels));
}

void sample::releasePet(Client& client, int hero) {
    if (const std::vector<Pet> pets = release(client, hero); !pets.empty()) tellCompanions(client, pets);
}

ANSWER(MSG_REQUEST_PETPOSSESSIONHERO) {
    const int hero = request.hero;
    const Pet pet = find(client, request.pet);
    // Hero 0 is allowed and takes the pet away from its hero.
    if (!pet.second || (hero && !sample::findHero(client, hero)))
        return client.send(Filled<MSG_RESP_PET_POSSESSION_HERO>({.result = 1}));
    // The hero's former pet must be freed before the new one is set, or the hero would have two
    // and the new one would be freed again.
    std::vector<Pet> changed = release(client, hero);
    // If the pet already followed this hero it was freed just now, too, and would be told twice.
    std::erase_if(changed, [&](const Pet& other) { return other.first == pet.first; });
    (*pet.second)["hero"] = hero;
    changed.push_back(pet);
    tellCompanions(client, changed);
    if (hero) did(client, "pet.given");
}

// ---- growing

ANSWER(MSG_REQUEST_PETUPGRADE) {
    // The request's kind is the index, so the order belongs to the protocol. All steps share one
    // signature, which is why some take a flag that they don't use.
    constexpr std::array Steps{raise, raiseGreatOne, teachGreatOne, changeTalent, raiseTalent};
    Pet pet = find(client, request.pet);
    const size_t kind = request.kind;
    // The kind is compared before it is used as an index.
    if (!pet.second || kind >= Steps.size() || !Steps[kind](client, pet, request.withCredit))
        return client.send(Filled<MSG_RESP_PET_UPGRADE>({.result = 1}));
    Filled<MSG_RESP_PET_UPGRADE> answer;
    // Built after the step, because a small pet may have grown up and have another id by now.
    answer->pet = petEntry(pet.first, *pet.second);
    client.send(answer);
    did(client, "pet.raised");
}

bool sample::feedPet(Client& client, u32 feeding, int id, const Used& items) {
    constexpr u32 PetSkillExp = 6;
    constexpr int SkillItem = 1, HeroCards = 4;
    // False says only that this feeding isn't meant for pets. A missing or great pet gives true
    // with no item taken.
    if (feeding != PetSkillExp) return false;
    const Pet pet = find(client, id);
    if (!pet.second || greatOne(pet.first)) return true;
    for (const auto& [item, count] : items) {
        Row row = infoOfItem(item);
        const bool isCard = row && number(row->Parent()->ToElement(), "TypeId") == HeroCards;
        // Items that teach nothing are skipped before takeItem can remove them. The default of -1
        // keeps an item without a type apart from one of type 0.
        if (!row || (!isCard && row->IntAttribute("ItemType", -1) != SkillItem) || !takeItem(client, item, count))
            continue;
        // A card is worth the experience of its hero, any other item its own "Data". The count is
        // widened before it is multiplied, so that large stacks don't overflow.
        teach(pet,
              i64(count) * (isCard ? number(findRow(table("Hero"), heroOfCard(item)), "Exp") : number(row, "Data")));
    }
    tell(client, pet);
    return true;
}

ANSWER(MSG_REQUEST_PETSKILLUPGRADE) {
    const Pet pet = find(client, request.pet);
    if (!pet.second || greatOne(pet.first)) return client.send(Filled<MSG_RESP_PET_SKILL_UPGRADE>({.result = 1}));
    Filled<MSG_RESP_PET_SKILL_UPGRADE> answer;
    for (const u32 id : request.heroes()) {
        const Json::Value* hero = sample::findHero(client, int(id));
        // Heroes that are gone or can't be given up are skipped, and the rest still count. Only
        // those really used are listed as consumed.
        if (!hero || !sample::canGiveUp(client, *hero)) continue;
        // The experience must be read before the hero is removed, because the pointer leads to the
        // hero's entry.
        teach(pet, number(sample::infoOfHero(*hero), "Exp"));
        sample::removeHero(client, int(id));
        answer->consumed(id);
    }
    answer->pet = petEntry(pet.first, *pet.second);
    client.send(answer);
}

// ---- attributes of great pets

ANSWER(MSG_REQUEST_SUPERPETREFRESHATTR) {
    const Pet pet = find(client, request.pet);
    // For a missing or small pet the row is null and the limit 0, so the first test below refuses.
    // That is why the pet can be used without another check afterwards.
    Row row = pet.second ? greatOne(pet.first) : nullptr;
    // A set, so that a place named twice is locked and paid for once, and so that the highest
    // place is the last.
    std::set<int> locked;
    for (const u8 place : request.locked()) locked.insert(place);
    const int count = int(locked.size()), most = number(row, "LimitNum");
    const std::vector<int> prices = sample::numbersOf(sample::table("SuperPet"), "Price");
    // At least one place must stay free to be drawn, and no locked place may lie beyond the limit.
    // The price depends on how many are locked: the first in the list is for none, the second for
    // one.
    if (count >= most || (count && *locked.rbegin() >= most) ||
        !pay(client, sample::Credit, cheaper(client, Privilege_PetPrice, prices.at(size_t(count))), false))
        return client.send(Filled<MSG_RESP_SUPER_PET_REFRESH_ATTR>({.result = 1}));
    drawAttributes(pet.first, *pet.second, locked);
    tell(client, pet);
    client.send(Filled<MSG_RESP_SUPER_PET_REFRESH_ATTR>());
}

// ---- the album, which counts the stars of all great pets, and the contract

POWER(pets) {
    // Power adds up over all steps reached: three stars count with the rows 1, 2 and 3, not with
    // the third alone.
    const auto sum = [](const char* table, int last) {
        int power = 0;
        for (Row row : sample::table(table))
            if (number(row, "ID") <= last) power += number(row, "GS");
        return power;
    };
    int power = player["petAlbum"].empty() ? 0 : sum("PetAlbum", player["petAlbum"].asInt());
    // Only levels beyond the ordinary ones are stars; a pet below that adds nothing here.
    for (const Json::Value& pet : player["pets"])
        if (const int stars = pet["level"].asInt() - sizeOf(levelsOfGreatOnes()); stars > 0)
            power += sum("PetStar", stars);
    return power;
}

sample::BonusForAll sample::albumBonus(const Json::Value& player) {
    constexpr int RealDamage = 95, LessRealDamage = 98;
    BonusForAll bonus;
    for (Row row : table("PetAlbum")) {
        const auto& page = as<T_PetAlbum>(row);
        // Pages add up to the player's own, and the first one beyond it ends the search, so they
        // must stand in rising order. Without an album the bonus stays empty.
        if (page.ID > player["petAlbum"].asInt()) break;
        for (size_t i = 0; i < bonus.attributes.size(); ++i) bonus.attributes[i] += page.add[i];
        bonus.effects[RealDamage] += page.add[7];
        bonus.effects[LessRealDamage] += page.add[8];
    }
    return bonus;
}

static int starsOf(Client& client) {
    int stars = 0;
    for (const Json::Value& pet : client.player()["pets"]) stars += number(starOf(pet["level"].asInt()), "Lv");
    return stars;
}

OPERATION(28) {
    const bool all = numbers[1];
    Json::Value& album = client.player()["petAlbum"];
    const int before = album.asInt();
    // For one level the loop ends as soon as the album has changed. For all levels it goes on
    // until the stars or the goods don't suffice or no page is left.
    while (album.asInt() == before || all) {
        Row next = sample::findRow(sample::table("PetAlbum"), album.asInt() + 1, "ID");
        // The stars are only compared, while the goods are taken, so they come last.
        if (!next || starsOf(client) < number(next, "StarTotal") ||
            !take(client, sample::goods(next->Attribute("Cost"))))
            break;
        sample::addTo(album);
    }
    // A result of true means that not even one level was gained. The level is told in both cases.
    client.send(Filled<MSG_RESP_PET_UPGRADE_ALBUM>({.result = album.asInt() == before, .level = u8(album.asUInt())}));
}

OPERATION(42) {
    Json::Value& contract = client.player()["petContract"];
    Row next = sample::findRow(sample::table("Pet_Contract"), contract.asInt() + 1, "ID");
    // After the last contract there is no row, and nothing is taken.
    const bool isDone = next && take(client, sample::goods(next->Attribute("Item")));
    if (isDone) sample::addTo(contract);
    client.send(Filled<MSG_RESP_PET_UPGRADE_CONTRACT>({.result = !isDone, .level = u8(contract.asUInt())}));
}
