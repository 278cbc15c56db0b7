// Equipment: how it is worn and improved. Pieces that a request names as material must be worn by nobody, and
// unchanged.
#include "sample/server/Equipment.h"

#include <random>

#include "Classes/Logic/Bag/EquipmentRules.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

enum E_Part { Pieces = 1, Levels, Stars, Qualities, Suits };
Row part(E_Part kind) { return sample::findRow(sample::table("EquipBase"), kind, "TypeID"); }

int dice(int least, int most) { return std::uniform_int_distribution(least, most)(sample::dice()); }

// ---- a piece

Json::Value* find(Client& client, int id) {
    Json::Value& all = client.player()["equipment"];
    const std::string key = std::to_string(id);
    return all.isMember(key) ? &all[key] : nullptr;
}
void remove(Client& client, int id) { client.player()["equipment"].removeMember(std::to_string(id)); }

Row infoOf(const Json::Value& piece) { return sample::findRow(part(Pieces), piece["base"].asInt(), "EquipId"); }
int valueOf(const Json::Value& piece, const char* attribute) { return infoOf(piece)->IntAttribute(attribute); }
int qualityOf(const Json::Value& piece) { return valueOf(piece, "EquipQuality"); }
int slotOf(const Json::Value& piece) { return EquipmentRules::SlotOf(piece["base"].asInt()); }
bool isJewel(const Json::Value& piece) { return EquipmentRules::IsJewel(piece["base"].asInt()); }

int levelOf(const Json::Value& piece) {
    const char* column = isJewel(piece) ? "Exp2" : "Exp";
    const int quality = qualityOf(piece), highest = valueOf(piece, "LevelValue");
    i64 left = piece["exp"].asInt64();
    int level = 0;
    for (Row row = part(Levels)->FirstChildElement(); row && level < highest; row = row->NextSiblingElement(), ++level)
        if ((left -= sample::pairsOf(row, column)[quality]) < 0) break;
    return level;
}

int castsOf(const Json::Value& piece) {
    int level = 0;
    for (const Json::Value& cast : piece["casts"]) level += cast["level"].asInt();
    return level;
}

// A piece is spare if no hero wears it and it is neither refined nor cast.
bool isSpare(const Json::Value* piece) {
    return piece && !(*piece)["hero"].asInt() && !(*piece)["refine"].asInt() && !castsOf(*piece);
}

EquipmentRecord pieceEntry(int id, const Json::Value& piece) {
    EquipmentRecord entry{.exp = piece["exp"].asUInt(),
                          .hero = piece["hero"].asInt(),
                          .id = u16(id),
                          .baseId = u16(piece["base"].asUInt()),
                          .starProgress = u16(piece["progress"].asUInt()),
                          .stars = u8(piece["stars"].asUInt()),
                          .refine = u8(piece["refine"].asUInt())};
    for (Json::ArrayIndex i = 0; i < piece["casts"].size(); ++i) {
        const Json::Value& cast = piece["casts"][i];
        entry.casts.at(i) = {
            .entry = u16(cast["entry"].asUInt()), .level = u16(cast["level"].asUInt()), .value = cast["value"].asInt()};
    }
    return entry;
}

int add(Client& client, int base) {
    int id = 1;
    while (find(client, id)) ++id;
    client.player()["equipment"][std::to_string(id)]["base"] = base;
    return id;
}

// ---- materials, as requests name them

struct Material {
    i32 id;
    u16 kind, count;
};
enum E_Material : u16 { Piece = 1, Item = 2 };
enum E_ItemType { Bundle = 124, Whetstone = 126 };

int typeOf(int item) {
    Row info = sample::infoOfItem(item);
    return info ? info->IntAttribute("ItemType") : 0;
}

Json::Value* spare(Client& client, const Material& material, int target) {
    Json::Value* piece = material.kind == Piece && material.id != target ? find(client, material.id) : nullptr;
    return isSpare(piece) ? piece : nullptr;
}

bool holds(Client& client, const Material& item, std::initializer_list<int> types) {
    return item.kind == Item && item.count && std::ranges::count(types, typeOf(item.id)) &&
           sample::countOfItem(client, item.id) >= item.count;
}

void consume(Client& client, const Material& material) {
    material.kind == Piece ? remove(client, material.id) : void(sample::takeItem(client, material.id, material.count));
}

template <class Answer>
void tellReturned(Answer& answer, const std::vector<Goods>& returned) {
    for (const Goods& item : returned) answer.returned({.count = item.amount, .item = u16(item.id)});
}

// Items of a table's text: "item,count;item,count".
std::vector<Goods> itemsOf(Row row, const char* attribute) {
    std::vector<Goods> items;
    for (const auto& [item, count] : sample::pairsOf(row, attribute)) items.push_back({GoodsKind::Item, item, count});
    return items;
}
bool hasRoomFor(Client& client, const std::vector<Goods>& items) {
    return std::ranges::all_of(items,
                               [&](const Goods& item) { return sample::roomForItem(client, item.id) >= item.amount; });
}

}  // namespace

int sample::equipmentRoom(Client& client) {
    return table("EquipBase")->IntAttribute("PackNum") - int(client.player()["equipment"].size());
}

bool sample::addEquipment(Client& client, int base) {
    if (equipmentRoom(client) < 1 || !findRow(part(Pieces), base, "EquipId")) return false;
    const int id = add(client, base);
    Filled<MSG_UPDATE_EQUIPMENT_INFO> told;
    told->piece = pieceEntry(id, *find(client, id));
    client.send(told);
    return true;
}

bool sample::takePlainEquipment(Client& client, int id, int shape, int quality) {
    constexpr int Armour = 1, Jewels = 2;
    const Json::Value* piece = find(client, id);
    if (!isSpare(piece) || qualityOf(*piece) < quality) return false;
    if ((shape == Armour && isJewel(*piece)) || (shape == Jewels && !isJewel(*piece))) return false;
    remove(client, id);
    return true;
}

bool sample::wearsEquipment(Client& client, int hero) {
    return std::ranges::any_of(client.player()["equipment"],
                               [hero](const auto& piece) { return piece["hero"].asInt() == hero; });
}

GOODS(19) {
    for (int i = 0; i < goods.amount; ++i)
        if (!sample::addEquipment(client, goods.id)) return false;
    return true;
}

// Equipment is told after the heroes who wear it, hence the name. New players find some old pieces in the smithy.
ENTER(wardrobe) {
    Json::Value& all = client.player()["equipment"];
    if (all.isNull()) {
        for (int base : {1001, 1001, 1001, 1002, 2001, 2001, 3001, 3002, 4001, 5001, 6001}) add(client, base);
        for (const auto& [item, count] : {std::pair(701, 12), {702, 3}, {721, 6}, {711, 1}})
            sample::giveItem(client, item, count);
    }
    constexpr size_t AtOnce = 15;
    const std::vector<std::string> ids = all.getMemberNames();
    for (size_t first = 0; first < ids.size(); first += AtOnce) {
        Filled<MSG_RESP_EQUIPMENT_INFO> page({.owner = std::stoll(client.user)});
        for (size_t i = first; i < std::min(ids.size(), first + AtOnce); ++i)
            page->pieces(pieceEntry(std::stoi(ids[i]), all[ids[i]]));
        client.send(page);
    }
}

// ---- wearing

ANSWER(6313) {
    const int id = request.get<i32>(8);
    const bool takesOff = request.get<u8>(24);
    const u8 count = std::min<u8>(request.get<u8>(25), 6);
    const Json::Value* hero = sample::findHero(client, id);
    Filled<MSG_RESP_EQUIPMENT_PUTOROFF> answer({.hero = id, .takesOff = takesOff, .result = 1});
    if (!hero || sample::infoOfHero(*hero)->IntAttribute("UnFight")) return client.send(answer);
    for (u8 i = 0; i < count; ++i) {
        const u16 number = request.get<u16>(12 + 2 * i);
        Json::Value* piece = find(client, number);
        if (!piece || (takesOff && (*piece)["hero"].asInt() != id)) continue;
        for (Json::Value& worn : client.player()["equipment"])
            if (!takesOff && worn["hero"].asInt() == id && slotOf(worn) == slotOf(*piece)) worn["hero"] = 0;
        (*piece)["hero"] = takesOff ? 0 : id;
        answer->pieces(number);
    }
    answer->result = !answer->count;
    client.send(answer);
    if (answer->count && !takesOff) did(client, "equipment.worn");
}

ANSWER(6311) {
    const u8 count = request.get<u8>(998);
    Filled<MSG_RESP_EQUIPMENT_SELL> answer;
    int income = 0;
    for (u8 i = 0; i < std::min<u8>(count, 247); ++i) {
        const int id = request.get<u16>(8 + 2 * i);
        const Json::Value* piece = find(client, id);
        const std::vector<Goods> price =
            isSpare(piece) ? sample::goods(infoOf(*piece)->Attribute("EquipSell")) : std::vector<Goods>{};
        if (price.empty()) continue;
        income += price.front().amount;
        remove(client, id);
        answer->sold(id);
    }
    give(client, Goods{GoodsKind::Money, 0, income});
    answer->result = !answer->count;
    answer->currency = GoodsKind::Money;
    answer->income = income;
    client.send(answer);
}

// ---- in duels

namespace {

using Worn = std::vector<const Json::Value*>;

// A suit's steps add up. How far all pieces of a kind have been raised opens the later ones.
struct Suit {
    Suit(Row row, const Worn& worn) : row(row) {
        constexpr int Highest = 5, StepsOfJewels = 3;
        const bool isOfJewels = sample::rowsOf(row).size() <= StepsOfJewels;
        int count = 0, raised = Highest;
        for (const Json::Value* piece : worn) {
            count += has(*piece);
            if (isJewel(*piece) == isOfJewels) raised = std::min(raised, valueOf(*piece, "EquipLevle"));
        }
        for (Row step : row) {
            if (step->IntAttribute("SuitNum") > count || step->IntAttribute("Suitlevel") > raised) continue;
            percent += step->IntAttribute("Attribute");
            skill = step->IntAttribute("Skill_Id") ? step->IntAttribute("SuitId") : 0;
        }
    }
    bool has(const Json::Value& piece) const {
        constexpr const char* Lists[] = {"Suit_EquipId",  "Suit_EquipId1", "Suit_EquipId2",
                                         "Suit_EquipId3", "Suit_EquipId4", "Suit_EquipId5"};
        return std::ranges::any_of(Lists, [&](const char* list) {
            return std::ranges::count(sample::numbersOf(row, list), piece["base"].asInt()) > 0;
        });
    }
    Row row;
    int percent = 0, skill = 0;
};

}  // namespace

static Row refining(int id);

void sample::addWorn(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero) {
    constexpr const char* Attributes[] = {"HP", "Attack", "Tenacity", "Hit_DMG", "Dodge", "Roquet", "Hit"};
    constexpr size_t Slots = 6, FirstOfSuits = 2;
    Worn worn;
    for (const Json::Value& piece : player["equipment"])
        if (piece["hero"].asInt() == hero["id"].asInt()) worn.push_back(&piece);
    if (worn.empty()) return;

    std::vector<Suit> suits;
    size_t skills = FirstOfSuits;
    for (Row row : part(Suits)) {
        suits.emplace_back(row, worn);
        if (suits.back().skill && skills < record.runes.size()) record.runes[skills++] = u16(suits.back().skill);
    }
    const std::vector<int> stars = numbersOf(table("EquipBase"), "StarGrow");
    int refined = worn.size() < Slots ? 0 : INT_MAX;  // the least of all slots
    for (const Json::Value* piece : worn) {
        Row info = infoOf(*piece), refine = refining((*piece)["refine"].asInt());
        refined = std::min(refined, number(refine, "Lv"));
        const size_t star = (*piece)["stars"].asUInt();
        for (size_t i = 0; i < std::size(Attributes); ++i) {
            const std::string growth = std::string(Attributes[i]) + "Grow";
            const int own = number(info, Attributes[i]) + number(info, growth.c_str()) * levelOf(*piece);
            const int starPercent = star >= 1 && star <= stars.size() ? stars[star - 1] : 0;
            record.skin[i] += EquipmentRules::ValueOf(u32(own), starPercent, number(refine, "Attribute"));
            for (const Suit& suit : suits)
                if (suit.has(*piece))
                    record.skin[i] += PercentOf(EquipmentRules::ValueOf(u32(own), starPercent, 0), u32(suit.percent));
        }
    }
    int more = 0;  // percent of the hero's own HP
    for (Row row : findRow(table("EquipExtend"), 3, "TypeA"))
        if (number(row, "Lv") <= refined) more = number(row, "HpBonus");
    Row info = infoOfHero(hero);
    record.skin[0] += PercentOf(u32(number(info, "HP") + number(info, "HP_Grow") * (record.level - 1)), u32(more));
}

// ---- levels and stars

ANSWER(6305) {
    constexpr u8 Most = 100;
    const int id = request.get<u16>(8);
    const u8 count = request.get<u8>(10);
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_STRENGTHEN> answer({.id = u16(id), .result = 1});
    if (!piece || !count || count > Most || levelOf(*piece) >= valueOf(*piece, "LevelValue"))
        return client.send(answer);
    std::map<std::pair<u16, i32>, Material> materials;  // each once
    i64 exp = 0;
    for (u8 i = 0; i < count; ++i) {
        const auto material = request.get<Material>(12 + 8 * i);
        const Json::Value* other = spare(client, material, id);
        if (!other && !holds(client, material, {Whetstone, Bundle})) return client.send(answer);
        if (!materials.emplace(std::pair(material.kind, material.id), material).second) return client.send(answer);
        exp += other ? (*other)["exp"].asInt64() + valueOf(*other, "EquipExp")
                     : i64{sample::infoOfItem(material.id)->IntAttribute("Data")} * material.count;
    }
    (*piece)["exp"] = Json::UInt(std::min<i64>((*piece)["exp"].asInt64() + exp, INT32_MAX));
    for (const auto& [key, material] : materials) {
        if (material.kind == Piece) answer->consumed(material.id);
        consume(client, material);
    }
    answer->piece = pieceEntry(id, *piece);
    answer->result = 0;
    client.send(answer);
    did(client, "equipment.strengthened");
}

ANSWER(6307) {
    const int id = request.get<u16>(8);
    const bool withCredit = request.get<u8>(10);
    const auto material = request.get<Material>(12);
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_STARUP> answer({.id = u16(id), .result = 1});
    if (!piece) return client.send(answer);
    const int stars = (*piece)["stars"].asInt(), quality = qualityOf(*piece);
    Row next = nullptr;
    for (Row row : part(Stars))
        if (const auto star = sample::pairsOf(row, "EquipStar"); row->IntAttribute("EquipQuality") == quality &&
                                                                 star.contains(stars + 1) &&
                                                                 star.at(stars + 1) <= levelOf(*piece))
            next = row;
    const Json::Value* other = spare(client, material, id);
    const bool isBundle = !other && material.count == 1 && holds(client, material, {Bundle});
    const int given = other      ? qualityOf(*other)
                      : isBundle ? sample::infoOfItem(material.id)->IntAttribute("Quality") + 1
                                 : 0;
    const int chance = next && given ? sample::pairsOf(next, "QualityChance")[given] : 0;
    if (!chance || !pay(client, sample::goods(next->Attribute("MagicConsume")).front(), withCredit))
        return client.send(answer);
    consume(client, material);
    const int progress = std::min((*piece)["progress"].asInt() + chance, 100);
    const bool succeeds = dice(1, 100) <= progress;
    (*piece)["progress"] = succeeds ? 0 : progress;
    (*piece)["stars"] = stars + succeeds;
    answer->piece = pieceEntry(id, *piece);
    answer->consumed = other ? material.id : 0;
    answer->result = 0;
    answer->succeeded = succeeds;
    client.send(answer);
    if (succeeds) did(client, "equipment.starred");
}

// ---- raising: two pieces of one quality make one of the next; the finest pieces take others of their kind

ANSWER(6309) {
    const auto material = request.get<Material>(12);
    const int id = request.get<u16>(8);
    const Json::Value *first = spare(client, material, id), *second = spare(client, {id, Piece, 1}, material.id);
    Filled<MSG_RESP_EQUIPMENT_SYNTHESIS> answer({.result = 1});
    const auto isFullyGrown = [](const Json::Value& piece) {
        return piece["stars"].asInt() == valueOf(piece, "StarValue") && levelOf(piece) == valueOf(piece, "LevelValue");
    };
    if (!first || !second || !isFullyGrown(*first) || !isFullyGrown(*second)) return client.send(answer);
    const int quality = qualityOf(*first), slot = slotOf(dice(0, 1) ? *first : *second);
    Row next = part(Qualities)->FirstChildElement();
    for (int i = 0; next && i < quality; ++i) next = next->NextSiblingElement();
    if (!next || qualityOf(*second) != quality ||
        !pay(client, sample::goods(next->Attribute("GoldConsume")).front(), request.get<u8>(10)))
        return client.send(answer);
    remove(client, id);
    remove(client, material.id);
    const int made = add(client, slot * 1000 + quality + 1);
    answer->piece = pieceEntry(made, *find(client, made));
    answer->consumed(id);
    answer->consumed(material.id);
    answer->result = 0;
    client.send(answer);
    did(client, "equipment.made");
}

static Row raising(int step) {
    return sample::findRow(sample::findRow(sample::table("EquipExtend"), 6, "TypeA"), step, "ID");
}

// A piece is raised to the next one of its kind. It keeps its level, stars, refining and casts.
ANSWER(6364) {
    const int id = request.get<u16>(8);
    const u8 pieces = std::min<u8>(request.get<u8>(18), 4), items = std::min<u8>(request.get<u8>(22), 4);
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_ADVANCED> answer({.id = u16(id)});
    answer->result = 1;
    const int next = piece && !(*piece)["hero"].asInt() ? valueOf(*piece, "NextEquip") : 0;
    const int tier = next ? valueOf(*piece, "EquipLevle") : 0;
    Row step = next ? raising(tier + 1) : nullptr;
    if (!step) return client.send(answer);
    std::set<int> others;
    for (u8 i = 0; i < pieces; ++i) {
        const int other = request.get<u16>(10 + 2 * i);
        const Json::Value* same = spare(client, {other, Piece, 1}, id);
        if (!same || (*same)["base"] != (*piece)["base"] || !others.insert(other).second) return client.send(answer);
    }
    std::vector<Goods> cost = itemsOf(step, "Item");
    int essences = 0;
    for (u8 i = 0; i < items; ++i) {
        const int item = request.get<u16>(24 + 4 * i), count = request.get<u16>(26 + 4 * i);
        if (typeOf(item) != EquipmentRules::EssenceFor((*piece)["base"].asInt(), tier)) return client.send(answer);
        cost.push_back({GoodsKind::Item, item, count});
        essences += count;
    }
    if (int(others.size()) + essences != step->IntAttribute("Quantity") || !take(client, cost))
        return client.send(answer);
    for (int other : others) {
        remove(client, other);
        answer->consumed(u16(other));
    }
    (*piece)["base"] = next;
    answer->piece = pieceEntry(id, *piece);
    answer->result = 0;
    client.send(answer);
    did(client, "equipment.made");
}

// Essences are exchanged for stronger ones at the price of raising a piece.
SURCHARGE(essences) {
    using EquipmentRules::FirstEssence, EquipmentRules::Strengths, EquipmentRules::Kinds;
    const int place = item->IntAttribute("ItemType") - FirstEssence;
    Row step = place >= 0 && place < Kinds * Strengths ? raising(place % Strengths + 1) : nullptr;
    return step ? itemsOf(step, "Item") : std::vector<Goods>{};
}

// ---- refining. A special wax replaces the old refinement, whose materials come back.

static Row refining(int id) {
    enum { Ordinary = 1, Special };
    Row extend = sample::table("EquipExtend"), row = nullptr;
    for (int kind : {Ordinary, Special})
        if (!row && id) row = sample::findRow(sample::findRow(extend, kind, "TypeA"), id, "ID");
    return row;
}
static Goods priceOf(Row row) {  // in whole ten thousands
    const auto [kind, amount] = *sample::pairsOf(row, "Resources").begin();
    return {kind, 0, amount * 10'000};
}

ANSWER(6354) {
    enum : u8 { Done = 0, TooFew = 3, TooLittle = 4, NoCredit = 5 };
    const int id = request.get<u16>(8), wanted = request.get<u8>(10);
    const bool withCredit = request.get<u8>(11), isSpecial = EquipmentRules::IsSpecialRefinement(wanted);
    Json::Value* piece = find(client, id);
    Row next = refining(wanted), now = piece ? refining((*piece)["refine"].asInt()) : nullptr;
    Filled<MSG_RESP_EQUIPMENT_REFINE, 6355> answer({.id = u16(id)});
    const auto refuse = [&](u8 why) {
        answer->result = why;
        client.send(answer);
    };
    const bool isNext = next && !(now && EquipmentRules::IsSpecialRefinement(now->IntAttribute("ID"))) &&
                        next->IntAttribute("Lv") == (now ? now->IntAttribute("Lv") : 0) + 1;
    if (!piece || !next || next == now || !(isSpecial || isNext)) return refuse(TooFew);
    const std::vector<Goods> cost = itemsOf(next, "Item");
    const std::vector<Goods> returned = isSpecial && now ? itemsOf(now, "Return") : std::vector<Goods>{};
    if (!std::ranges::all_of(cost, [&](const Goods& item) { return has(client, item); }) ||
        !hasRoomFor(client, returned))
        return refuse(TooFew);
    if (!pay(client, priceOf(next), withCredit)) return refuse(withCredit ? NoCredit : TooLittle);
    take(client, cost);
    give(client, returned);
    (*piece)["refine"] = wanted;
    answer->piece = pieceEntry(id, *piece);
    answer->result = Done;
    tellReturned(*answer, returned);
    client.send(answer);
    did(client, "equipment.refined");
}

ANSWER(6356) {
    constexpr u8 NoRoom = 4;
    const int id = request.get<u16>(8);
    Json::Value* piece = find(client, id);
    Row now = piece ? refining((*piece)["refine"].asInt()) : nullptr;
    Filled<MSG_RESP_EQUIPMENT_REFINE, 6357> answer({.id = u16(id)});
    const std::vector<Goods> returned = now ? itemsOf(now, "Return") : std::vector<Goods>{};
    if (!now || !hasRoomFor(client, returned)) {
        answer->result = now ? NoRoom : 1;
        return client.send(answer);
    }
    give(client, returned);
    (*piece)["refine"] = 0;
    answer->piece = pieceEntry(id, *piece);
    tellReturned(*answer, returned);
    client.send(answer);
}

// ---- casting adds one of five attributes to a piece; once there are five, it raises one of them

static Row castRow(int level) {
    return sample::findRow(sample::findRow(sample::table("EquipExtend"), 4, "TypeA"), level, "ID");
}

static Json::Value& chooseCast(Json::Value& casts) {
    constexpr Json::ArrayIndex Most = 5;
    std::vector<int> open;
    for (Row entry : sample::findRow(sample::table("EquipExtend"), 5, "TypeA"))
        open.push_back(entry->IntAttribute("ID"));
    const auto hasCast = [&](int entry) {
        return std::ranges::any_of(casts, [entry](const auto& cast) { return cast["entry"] == entry; });
    };
    if (casts.size() == Most) return casts[Json::ArrayIndex(dice(0, int(Most) - 1))];
    const int chosen = open[size_t(dice(0, int(open.size()) - 1))];
    if (!hasCast(chosen)) casts.append(Json::objectValue)["entry"] = chosen;
    return *std::ranges::find_if(casts, [chosen](const auto& cast) { return cast["entry"] == chosen; });
}

ANSWER(6358) {
    const int id = request.get<u16>(8);
    const bool withCredit = request.get<u8>(10), isReset = request.get<u8>(11);
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_CAST> answer({.id = u16(id), .result = 1});
    answer->isReset = isReset;
    const int level = piece ? castsOf(*piece) : 0;
    Row row = piece ? castRow(isReset ? level : level + 1) : nullptr;
    if (!row) return client.send(answer);
    if (isReset) {
        const std::vector<Goods> returned = itemsOf(row, "Return");
        if (!hasRoomFor(client, returned)) return client.send(answer);
        give(client, returned);
        (*piece)["casts"] = Json::Value(Json::arrayValue);
        tellReturned(*answer, returned);
    } else {
        const std::vector<Goods> cost = itemsOf(row, "Item");
        const bool hasAll = std::ranges::all_of(cost, [&](const Goods& item) { return has(client, item); });
        if (level >= sample::pairsOf(sample::table("EquipExtend"), "CastLim")[qualityOf(*piece)] || !hasAll ||
            !pay(client, priceOf(row), withCredit))
            return client.send(answer);
        take(client, cost);
        Json::Value& cast = chooseCast((*piece)["casts"]);
        Row entry =
            sample::findRow(sample::findRow(sample::table("EquipExtend"), 5, "TypeA"), cast["entry"].asInt(), "ID");
        const int gain = dice(entry->IntAttribute("Min"), entry->IntAttribute("Max"));
        sample::addTo(cast["level"]);
        sample::addTo(cast["value"], gain);
        answer->entry = u16(cast["entry"].asUInt());
        answer->gain = gain;
        did(client, "equipment.cast");
    }
    answer->piece = pieceEntry(id, *piece);
    answer->result = 0;
    client.send(answer);
}
