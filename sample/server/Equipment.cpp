// Equipment: how it is worn and improved. Pieces that a request names as material must be worn by nobody, and
// unchanged.
#include "sample/server/Equipment.h"

#include <random>

#include "Classes/DBC/EquipTables.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/Logic/Bag/EquipmentRules.h"
#include "Classes/Logic/Bag/WornSuits.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// Keeps each player's pieces of equipment and carries out the requests that wear, sell, grow,
// merge, refine and cast them. Pieces lie in the player's record under their id and hold little
// more than a base number and progress; quality, slot, level and values are derived from tables,
// the base table being read once at first use. A request finds its piece and the table row, tests
// pieces and materials, pays, and only then changes the record and sends the piece back. Tests
// must stay ahead of payment and removal, because a refusal gives nothing back. For battles, the
// worn pieces are summed up into the hero's record, and casts are sent separately.
const EquipTables& tables() {
    static const EquipTables all = [] {
        EquipTables tables;
        tables.read(sample::table("EquipBase"));
        return tables;
    }();
    return all;
}

// The values are the TypeA numbers of the parts within the EquipExtend table.
enum E_Part { Refines = 1, SpecialRefines, Same, Casts, Entries, Raises };
// Looks up the part first and then the row within it; null if the row isn't there. The caller must
// name the type that belongs to the part.
template <class T>
const T* find(E_Part part, int id, const char* key = "ID") {
    Row row = sample::findRow(sample::findRow(sample::table("EquipExtend"), part, "TypeA"), id, key);
    return row ? &sample::as<T>(row) : nullptr;
}

// Both ends are included, and least must not be greater than most.
int dice(int least, int most) { return std::uniform_int_distribution(least, most)(sample::dice()); }

// ---- a piece

Json::Value* find(Client& client, int id) {
    Json::Value& all = client.player()["equipment"];
    const std::string key = std::to_string(id);
    return all.isMember(key) ? &all[key] : nullptr;
}
void remove(Client& client, int id) { client.player()["equipment"].removeMember(std::to_string(id)); }

// An unknown base number gives an empty row instead of null, so callers can read fields without a
// test. Where the difference matters, addWorn checks EquipId.
const T_EquipBaseInfo& infoOf(const Json::Value& piece) {
    static const T_EquipBaseInfo None;
    const T_EquipBaseInfo* info = tables().pieces[piece["base"].asInt()];
    return info ? *info : None;
}
int qualityOf(const Json::Value& piece) { return infoOf(piece).EquipQuality; }
int slotOf(const Json::Value& piece) { return EquipmentRules::SlotOf(piece["base"].asInt()); }
bool isJewel(const Json::Value& piece) { return EquipmentRules::IsJewel(piece["base"].asInt()); }

// The level isn't stored but follows from the experience, so changing exp is all it takes to raise
// a piece.
int levelOf(const Json::Value& piece) {
    const T_EquipBaseLvl* level = tables().levelByExp(infoOf(piece), piece["exp"].asUInt());
    return level ? level->level : 0;
}

// Each casting raises one entry by a level, so the sum is the number of castings. Entries of
// levels 3 and 2 make 5.
int castsOf(const Json::Value& piece) {
    int level = 0;
    for (const Json::Value& cast : piece["casts"]) level += cast["level"].asInt();
    return level;
}

// A piece is spare if no hero wears it and it is neither refined nor cast.
bool isSpare(const Json::Value* piece) {
    // Accepts null, so the result of find can be passed on directly. Experience and stars don't
    // protect a piece: it may still be sold or used up.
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
        // at() throws if the index is beyond the record's places, so these must suffice for the
        // five casts that chooseCast allows.
        entry.casts.at(i) = {
            .entry = u16(cast["entry"].asUInt()), .level = u16(cast["level"].asUInt()), .value = cast["value"].asInt()};
    }
    return entry;
}

// Takes the lowest free id: with 1, 2 and 4 in use it is 3. An id can therefore come back for
// another piece after the first was removed. Fields that aren't set here read as 0.
int add(Client& client, int base) {
    int id = 1;
    while (find(client, id)) ++id;
    client.player()["equipment"][std::to_string(id)]["base"] = base;
    return id;
}

// ---- materials, as requests name them

using Material = EquipmentMaterial;
constexpr auto Piece = EquipmentMaterial_Piece, Item = EquipmentMaterial_Item;
enum E_ItemType { Bundle = 124, Whetstone = 126 };

int typeOf(int item) {
    Row info = sample::infoOfItem(item);
    return info ? info->IntAttribute("ItemType") : 0;
}

// The piece that is being improved can't be its own material, so target is excluded here. Items
// give null as well.
Json::Value* spare(Client& client, const Material& material, int target) {
    Json::Value* piece = material.kind == Piece && material.id != target ? find(client, material.id) : nullptr;
    return isSpare(piece) ? piece : nullptr;
}

// A count of 0 is refused, since it would otherwise pass the test of the stock without costing
// anything.
bool holds(Client& client, const Material& item, std::initializer_list<int> types) {
    return item.kind == Item && item.count && std::ranges::count(types, typeOf(item.id)) &&
           sample::countOfItem(client, item.id) >= item.count;
}

void consume(Client& client, const Material& material) {
    // Stock and spareness must have been checked before, as the result of takeItem is dropped. The
    // cast to void also gives both branches the same type.
    material.kind == Piece ? remove(client, material.id) : void(sample::takeItem(client, material.id, material.count));
}

template <class Answer>
void tellReturned(Answer& answer, const std::vector<Goods>& returned) {
    for (const Goods& item : returned) answer.returned({.count = item.amount, .item = u16(item.id)});
}

bool hasRoomFor(Client& client, const std::vector<Goods>& items) {
    // Each entry is tested for itself, so a list should name an item only once.
    return std::ranges::all_of(items,
                               [&](const Goods& item) { return sample::roomForItem(client, item.id) >= item.amount; });
}

}  // namespace

int sample::equipmentRoom(Client& client) {
    // Worn pieces take up room too, since they stay in the same list.
    return tables().settings.PackNum - int(client.player()["equipment"].size());
}

bool sample::addEquipment(Client& client, int base) {
    // A base number that the table doesn't know is refused, so such a piece isn't stored by this
    // way.
    if (equipmentRoom(client) < 1 || !tables().pieces[base]) return false;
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
    // Any shape other than these two accepts both armour and jewels. The quality is a minimum, so
    // finer pieces pass too.
    if ((shape == Armour && isJewel(*piece)) || (shape == Jewels && !isJewel(*piece))) return false;
    remove(client, id);
    return true;
}

bool sample::wearsEquipment(Client& client, int hero) {
    return std::ranges::any_of(client.player()["equipment"],
                               [hero](const auto& piece) { return piece["hero"].asInt() == hero; });
}

GOODS(19) {
    // Pieces come one at a time. If the room runs out, those already added stay and the result is
    // false.
    for (int i = 0; i < goods.amount; ++i)
        if (!sample::addEquipment(client, goods.id)) return false;
    return true;
}

// Pieces that were cast before the table changed get what as many castings bring now.
static void renewCasts(Json::Value& piece) {
    for (Json::Value& cast : piece["casts"])
        if (const T_EquipCastEntry* entry = find<T_EquipCastEntry>(Entries, cast["entry"].asInt())) {
            // A cast at level 3 with 5 to 10 for each casting must lie between 15 and 30, so an
            // old 40 becomes 30 and an old 9 becomes 15. Entries that the table no longer has are
            // left alone.
            const int level = cast["level"].asInt();
            cast["value"] = std::clamp(cast["value"].asInt(), entry->Min * level, entry->Max * level);
        }
}

// Equipment is told after the heroes who wear it, hence the name. New players find some old pieces in the smithy.
ENTER(wardrobe) {
    Json::Value& all = client.player()["equipment"];
    // Only a missing list means a new player. Somebody who has used up all his pieces has an empty
    // object, which isn't null, and gets no second set.
    if (all.isNull())
        for (int base : {1001, 1001, 1001, 1002, 2001, 2001, 3001, 3002, 4001, 5001, 6001}) add(client, base);
    for (Json::Value& piece : all) renewCasts(piece);
    constexpr size_t AtOnce = 15;
    const std::vector<std::string> ids = all.getMemberNames();
    // Sends pages of 15, so 32 pieces make pages of 15, 15 and 2. Without pieces no page is sent.
    for (size_t first = 0; first < ids.size(); first += AtOnce) {
        Filled<MSG_RESP_EQUIPMENT_INFO> page({.owner = std::stoll(client.user)});
        for (size_t i = first; i < std::min(ids.size(), first + AtOnce); ++i)
            page->pieces(pieceEntry(std::stoi(ids[i]), all[ids[i]]));
        client.send(page);
    }
}

// ---- wearing

ANSWER(MSG_REQUEST_EQUIPMENTPUTOR) {
    const int id = request.hero;
    const bool takesOff = request.takeOff;
    const Json::Value* hero = sample::findHero(client, id);
    Filled<MSG_RESP_EQUIPMENT_PUTOROFF> answer({.hero = id, .takesOff = takesOff, .result = 1});
    // Heroes marked UnFight in the table can't wear anything, and nothing can be taken off through
    // them either.
    if (!hero || sample::number(sample::infoOfHero(*hero), "UnFight")) return client.send(answer);
    for (u16 number : request.pieces()) {
        Json::Value* piece = find(client, number);
        // Unknown pieces are skipped and the rest still handled. Taking off only touches what this
        // hero wears, so a request can't strip another one.
        if (!piece || (takesOff && (*piece)["hero"].asInt() != id)) continue;
        // A hero wears one piece per slot, so whatever he has in this slot is freed first. That
        // may be the same piece, which is why the hero is set after the loop. A piece worn by
        // another hero simply changes over.
        for (Json::Value& worn : client.player()["equipment"])
            if (!takesOff && worn["hero"].asInt() == id && slotOf(worn) == slotOf(*piece)) worn["hero"] = 0;
        (*piece)["hero"] = takesOff ? 0 : id;
        answer->pieces(number);
    }
    // The result is 0, success, if at least one piece was handled.
    answer->result = !answer->count;
    client.send(answer);
    if (answer->count && !takesOff) did(client, "equipment.worn");
}

ANSWER(MSG_REQUEST_EQUIPMENTSELL) {
    Filled<MSG_RESP_EQUIPMENT_SELL> answer;
    int income = 0;
    for (int id : request.pieces()) {
        const Json::Value* piece = find(client, id);
        // Pieces in use and those without a price are skipped, not refused as a whole. An id named
        // twice is no longer found the second time and brings nothing.
        if (!isSpare(piece) || !infoOf(*piece).EquipSell.kind) continue;
        income += infoOf(*piece).EquipSell.amount;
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

static const T_EquipRefine* refining(int id) {
    // The special refinements are in a part of their own but are stored in the same field, so both
    // parts are searched, the ordinary one first. Null stands for an unrefined piece.
    const T_EquipRefine* ordinary = find<T_EquipRefine>(Refines, id);
    return ordinary ? ordinary : find<T_EquipRefine>(SpecialRefines, id);
}

POWER(equipment) {
    int power = 0;
    // Only the refinement of worn pieces adds power here; levels, stars and casts don't enter this
    // sum.
    for (const Json::Value& piece : player["equipment"])
        if (const T_EquipRefine* refine = piece["hero"].asInt() ? refining(piece["refine"].asInt()) : nullptr)
            power += refine->Might;
    return power;
}

void sample::addWorn(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero) {
    constexpr size_t Slots = 6, FirstOfSuits = 2;
    std::vector<const Json::Value*> worn;
    WornSuits pieces;
    for (const Json::Value& piece : player["equipment"]) {
        // Skips what other heroes wear and pieces whose base the table doesn't know.
        if (piece["hero"].asInt() != hero["id"].asInt() || !infoOf(piece).EquipId) continue;
        worn.push_back(&piece);
        // Slots count from 1, the places in WornSuits from 0.
        pieces.add(size_t(slotOf(piece)) - 1, infoOf(piece));
    }
    if (worn.empty()) return;

    const WornSuits::Active suits = pieces.active();
    std::ranges::copy(suits.skills, &record.runes[FirstOfSuits]);
    // The bonus for equal refinement needs all six slots. With fewer pieces the minimum starts at
    // 0 and stays there; with six it starts high and falls to the least. Levels 5, 5, 4, 6, 5 and
    // 5 give 4.
    int refined = worn.size() < Slots ? 0 : INT_MAX;  // the least of all slots
    for (const Json::Value* piece : worn) {
        const T_EquipBaseInfo& info = infoOf(*piece);
        const T_EquipRefine* refine = refining((*piece)["refine"].asInt());
        refined = std::min<int>(refined, refine ? refine->Lv : 0);
        const i32* starPercent = Nth(tables().settings.StarGrow, (*piece)["stars"].asUInt());
        // Finds the suit among those active; if its suit isn't, the piece counts with its own
        // values only.
        const auto suit = std::ranges::find(suits.steps, info.suit, &T_EquipBasSuitItem::suit);
        for (size_t i = 0; i < info.attributes.size(); ++i) {
            // The value grows with each level: 100 with a growth of 10 is 170 at level 7.
            const u32 own = u32(info.attributes[i] + info.growths[i] * levelOf(*piece));
            const auto valueWith = [&](int refinement) {
                return EquipmentRules::ValueOf(own, starPercent ? *starPercent : 0, refinement);
            };
            record.skin[i] += valueWith(refine ? refine->Attribute : 0);
            // The suit's percentage is taken from the value without refinement, so refining a
            // piece doesn't raise the suit's bonus.
            if (suit != suits.steps.end()) record.skin[i] += PercentOf(valueWith(0), (*suit)->totalAttribute);
        }
    }
    int more = 0;  // percent of the hero's own HP
    // The last matching row wins, so the table must list the levels in rising order.
    for (Row row : findRow(table("EquipExtend"), Same, "TypeA"))
        if (const auto& same = as<T_EquipRefineSame>(row); same.Lv <= refined) more = same.HpBonus;
    Row info = infoOfHero(hero);
    // Growth starts after level 1: with HP 1000 and growth 50, a hero of level 10 has 1450, and
    // the percentage is taken from that. Equipment's own HP isn't part of it.
    record.skin[0] += PercentOf(u32(number(info, "HP") + number(info, "HP_Grow") * (record.level - 1)), u32(more));
}

// ---- levels and stars

ANSWER(MSG_REQUEST_EQUIPMENTSTRENGTHEN) {
    const int id = request.piece;
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_STRENGTHEN> answer({.id = u16(id), .result = 1});
    // The announced count must agree with the materials that were read, and it can't be 0.
    const bool isWhole = request.count && request.count == request.materials().size();
    if (!piece || !isWhole || levelOf(*piece) >= infoOf(*piece).LevelValue) return client.send(answer);
    // The key is kind and id, so a piece and an item with the same number don't collide. Naming a
    // material twice refuses the request; otherwise its experience would count twice while it is
    // consumed once.
    std::map<std::pair<u16, i32>, Material> materials;  // each once
    i64 exp = 0;
    // This pass only tests and adds up. Nothing is consumed until every material has passed, so a
    // refusal leaves all of them untouched.
    for (const Material& material : request.materials()) {
        const Json::Value* other = spare(client, material, id);
        if (!other && !holds(client, material, {Whetstone, Bundle})) return client.send(answer);
        if (!materials.emplace(std::pair(material.kind, material.id), material).second) return client.send(answer);
        // A piece gives the experience it has gathered plus the amount of its base; items give
        // their Data for each one, so 3 with 50 make 150. The sum is 64 bits wide, and the result
        // is cut to the largest int before it is stored.
        exp += other ? (*other)["exp"].asInt64() + infoOf(*other).EquipExp
                     : i64{sample::infoOfItem(material.id)->IntAttribute("Data")} * material.count;
    }
    (*piece)["exp"] = Json::UInt(std::min<i64>((*piece)["exp"].asInt64() + exp, INT32_MAX));
    for (const auto& [key, material] : materials) {
        // Only pieces are listed as consumed; items are just taken from the stock.
        if (material.kind == Piece) answer->consumed(material.id);
        consume(client, material);
    }
    answer->piece = pieceEntry(id, *piece);
    answer->result = 0;
    client.send(answer);
    did(client, "equipment.strengthened");
}

ANSWER(MSG_REQUEST_EQUIPMENTSTARUP) {
    const int id = request.piece;
    const Material material = request.material;
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_STARUP> answer({.id = u16(id), .result = 1});
    if (!piece) return client.send(answer);
    const int stars = (*piece)["stars"].asInt(), quality = qualityOf(*piece);
    // The key joins quality and the wanted star: quality 3 with 2 stars looks up 303. Without such
    // a row there is no further star, and the chance below becomes 0.
    const T_EquipBaseStar* next = tables().stars[quality * 100 + stars + 1];
    const Json::Value* other = spare(client, material, id);
    // A single bundle can stand in for a piece; more than one isn't accepted.
    const bool isBundle = !other && material.count == 1 && holds(client, material, {Bundle});
    // The chance depends on the quality of the material. A bundle counts as one more than its
    // Quality field, and 0 means that the material doesn't fit.
    const int given = other      ? qualityOf(*other)
                      : isBundle ? sample::infoOfItem(material.id)->IntAttribute("Quality") + 1
                                 : 0;
    // The piece must have reached the level that the next star asks for. A chance of 0 refuses the
    // request before anything is paid.
    const int chance = next && next->level <= levelOf(*piece) ? ValueOf(next->QualityChance, given) : 0;
    if (!chance || !pay(client, sample::goods(next->MagicConsume), request.pay)) return client.send(answer);
    consume(client, material);
    // Failures add up: with a chance of 30, the tries succeed with 30, 60, 90 and then 100
    // percent, so the fourth can't fail. Success sets the progress back to 0.
    const int progress = std::min((*piece)["progress"].asInt() + chance, 100);
    const bool succeeds = dice(1, 100) <= progress;
    (*piece)["progress"] = succeeds ? 0 : progress;
    (*piece)["stars"] = stars + succeeds;
    answer->piece = pieceEntry(id, *piece);
    // Here other only tells whether the material was a piece. The piece itself has been removed by
    // consume and must not be read through it.
    answer->consumed = other ? material.id : 0;
    answer->result = 0;
    answer->succeeded = succeeds;
    client.send(answer);
    if (succeeds) did(client, "equipment.starred");
}

// ---- raising: two pieces of one quality make one of the next; the finest pieces take others of their kind

ANSWER(MSG_REQUEST_EQUIPMENTSYNTHESIS) {
    const Material material = request.first;
    const int id = request.second;
    // Each piece is tested with the other as its target, so naming the same one twice gives null
    // for both.
    const Json::Value *first = spare(client, material, id), *second = spare(client, {id, Piece, 1}, material.id);
    Filled<MSG_RESP_EQUIPMENT_SYNTHESIS> answer({.result = 1});
    // Both pieces must have all the stars and levels that their base allows.
    const auto isFullyGrown = [](const Json::Value& piece) {
        return piece["stars"].asInt() == infoOf(piece).StarValue && levelOf(piece) == infoOf(piece).LevelValue;
    };
    if (!first || !second || !isFullyGrown(*first) || !isFullyGrown(*second)) return client.send(answer);
    // Quality and slot must be read before the pieces are removed. The slot comes from one of the
    // two by an even chance.
    const int quality = qualityOf(*first), slot = slotOf(dice(0, 1) ? *first : *second);
    // Null at the highest quality, which therefore can't be merged further.
    const T_EquipBaseQuality* next = Nth(tables().qualities, size_t(quality) + 1);
    if (!next || qualityOf(*second) != quality || !pay(client, sample::goods(next->GoldConsume), request.pay))
        return client.send(answer);
    // Two pieces leave before one comes, so the room needn't be tested. The new piece may get one
    // of the ids just freed.
    remove(client, id);
    remove(client, material.id);
    // A base number is the slot times 1000 plus the quality: slot 3 and quality 2 make 3003.
    const int made = add(client, slot * 1000 + quality + 1);
    answer->piece = pieceEntry(made, *find(client, made));
    answer->consumed(id);
    answer->consumed(material.id);
    answer->result = 0;
    client.send(answer);
    did(client, "equipment.made");
}

// A piece is raised to the next one of its kind. It keeps its level, stars, refining and casts.
ANSWER(MSG_REQUEST_EQUIPMENTORANGESYNTHESIS) {
    const int id = request.piece;
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_ADVANCED> answer({.id = u16(id)});
    answer->result = 1;
    // A worn piece can't be raised: it counts as having no next one, and the request is refused.
    const int next = piece && !(*piece)["hero"].asInt() ? infoOf(*piece).NextEquip : 0;
    const int tier = next ? infoOf(*piece).EquipLevle : 0;
    // The row is that of the tier to be reached, so a piece of tier 0 uses row 1.
    const T_EquipOrangeUp* step = next ? find<T_EquipOrangeUp>(Raises, tier + 1) : nullptr;
    if (!step) return client.send(answer);
    // A set, so that a piece named twice is refused instead of counting twice towards the
    // quantity.
    std::set<int> others;
    for (int other : request.pieces()) {
        const Json::Value* same = spare(client, {other, Piece, 1}, id);
        if (!same || (*same)["base"] != (*piece)["base"] || !others.insert(other).second) return client.send(answer);
    }
    std::vector<Goods> cost = sample::goods(step->Item);
    int essences = 0;
    for (const auto& [item, count] : request.items()) {
        // Essences replace pieces, but only those made for this kind of piece and its present
        // tier.
        if (typeOf(item) != EquipmentRules::EssenceFor((*piece)["base"].asInt(), tier)) return client.send(answer);
        cost.push_back({GoodsKind::Item, item, count});
        essences += count;
    }
    // Pieces and essences together must match the quantity exactly: for 3, one piece and two
    // essences will do. The goods are taken last, when all else has been tested, and the pieces
    // are removed only after that.
    if (int(others.size()) + essences != step->Quantity || !take(client, cost)) return client.send(answer);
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
    // Item types of essences run on without gaps, all strengths of one kind and then those of the
    // next. The remainder is thus the strength, counted from 0, and one more gives the row. If
    // Strengths were 4, place 6 would have strength 2 and row 3. Other items get an empty list.
    const int place = item->IntAttribute("ItemType") - FirstEssence;
    const bool isEssence = place >= 0 && place < Kinds * Strengths;
    const T_EquipOrangeUp* step = isEssence ? find<T_EquipOrangeUp>(Raises, place % Strengths + 1) : nullptr;
    return step ? sample::goods(step->Item) : std::vector<Goods>{};
}

// ---- refining. A special wax replaces the old refinement, whose materials come back.

ANSWER(MSG_REQUEST_EQUIPMENTREFINE) {
    enum : u8 { Done = 0, TooFew = 3, TooLittle = 4, NoCredit = 5 };
    const int id = request.piece, wanted = request.refine;
    const bool withCredit = request.pay, isSpecial = EquipmentRules::IsSpecialRefinement(wanted);
    Json::Value* piece = find(client, id);
    const T_EquipRefine *next = refining(wanted), *now = piece ? refining((*piece)["refine"].asInt()) : nullptr;
    Filled<MSG_RESP_EQUIPMENT_REFINE, 6355> answer({.id = u16(id)});
    const auto refuse = [&](u8 why) {
        answer->result = why;
        client.send(answer);
    };
    // Ordinary refining goes up one level at a time, starting with 1 for an unrefined piece. It
    // can't continue from a special one.
    const bool isNext = next && !(now && now->IsSpecial()) && next->Lv == (now ? now->Lv : 0) + 1;
    if (!piece || !next || next == now || !(isSpecial || isNext)) return refuse(TooFew);
    const Goods cost = sample::goods(next->Item);
    // Materials come back only when a special refinement replaces another. An ordinary step builds
    // on the last one and returns nothing.
    const std::vector<Goods> returned = isSpecial && now ? sample::goods(now->Return) : std::vector<Goods>{};
    // Stock and room are tested before the payment, so that nothing after it needs to be refused.
    if (!has(client, cost) || !hasRoomFor(client, returned)) return refuse(TooFew);
    if (!pay(client, sample::goods(next->Resources), withCredit)) return refuse(withCredit ? NoCredit : TooLittle);
    take(client, {cost});
    give(client, returned);
    (*piece)["refine"] = wanted;
    answer->piece = pieceEntry(id, *piece);
    answer->result = Done;
    tellReturned(*answer, returned);
    client.send(answer);
    did(client, "equipment.refined");
}

ANSWER(MSG_REQUEST_EQUIPMENTREFINERESET) {
    constexpr u8 NoRoom = 4;
    const int id = request.piece;
    Json::Value* piece = find(client, id);
    const T_EquipRefine* now = piece ? refining((*piece)["refine"].asInt()) : nullptr;
    Filled<MSG_RESP_EQUIPMENT_REFINE, 6357> answer({.id = u16(id)});
    const std::vector<Goods> returned = now ? sample::goods(now->Return) : std::vector<Goods>{};
    // An unrefined piece and a lack of room are both refused, with different results. The
    // refinement stays until its materials fit in.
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

// ---- casting adds one of six attributes to a piece; once it has five, it raises one of them

static Json::Value& chooseCast(Json::Value& casts) {
    constexpr Json::ArrayIndex Most = 5;
    std::vector<int> open;
    for (Row entry : sample::findRow(sample::table("EquipExtend"), Entries, "TypeA"))
        open.push_back(sample::as<T_EquipCastEntry>(entry).ID);
    const auto hasCast = [&](int entry) {
        return std::ranges::any_of(casts, [entry](const auto& cast) { return cast["entry"] == entry; });
    };
    // With five entries no new one can come, so one of those present is drawn, each with the same
    // chance.
    if (casts.size() == Most) return casts[Json::ArrayIndex(dice(0, int(Most) - 1))];
    // Below five the draw is among all entries, including those the piece has. It may therefore
    // raise an old entry instead of adding one, and a piece can have fewer entries than castings.
    const int chosen = open[size_t(dice(0, int(open.size()) - 1))];
    if (!hasCast(chosen)) casts.append(Json::objectValue)["entry"] = chosen;
    return *std::ranges::find_if(casts, [chosen](const auto& cast) { return cast["entry"] == chosen; });
}

ANSWER(MSG_REQUEST_EQUIPMENTCAST) {
    const int id = request.piece;
    const bool isReset = request.isReset;
    Json::Value* piece = find(client, id);
    Filled<MSG_RESP_EQUIPMENT_CAST> answer({.id = u16(id), .result = 1});
    answer->isReset = isReset;
    const int level = piece ? castsOf(*piece) : 0;
    // A reset reads what the reached level returns, a casting what the next one costs: after 5
    // castings these are rows 5 and 6.
    const T_EquipCastLvl* row = piece ? find<T_EquipCastLvl>(Casts, isReset ? level : level + 1) : nullptr;
    if (!row) return client.send(answer);
    if (isReset) {
        const std::vector<Goods> returned = sample::goods(row->Return);
        // The casts are cleared only if everything returned has room; otherwise the piece stays as
        // it is.
        if (!hasRoomFor(client, returned)) return client.send(answer);
        give(client, returned);
        (*piece)["casts"] = Json::Value(Json::arrayValue);
        tellReturned(*answer, returned);
    } else {
        const std::vector<Goods> cost = sample::goods(row->Item);
        const bool hasAll = std::ranges::all_of(cost, [&](const Goods& item) { return has(client, item); });
        // The limit depends on the quality and counts castings over all entries. Materials are
        // tested before the resources are paid and taken afterwards, so a shortage costs nothing.
        if (level >= sample::pairsOf(sample::table("EquipExtend"), "CastLim")[qualityOf(*piece)] || !hasAll ||
            !pay(client, sample::goods(row->Resources), request.pay))
            return client.send(answer);
        take(client, cost);
        Json::Value& cast = chooseCast((*piece)["casts"]);
        const T_EquipCastEntry* entry = find<T_EquipCastEntry>(Entries, cast["entry"].asInt());
        // Each casting adds between Min and Max, both included. That is why renewCasts can check a
        // value against these bounds times the level.
        const int gain = entry ? dice(entry->Min, entry->Max) : 0;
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

// Battles take the effect's type as the kind of the value.
void sample::sendCasts(Client& client, const std::string& user, E_RelicSide side) {
    constexpr size_t AtOnce = 7;
    // A copy, so renewing the casts for this message doesn't change the player's stored record.
    Json::Value equipment = std::as_const(client.server.player(user))["equipment"];
    for (Json::Value& piece : equipment) renewCasts(piece);  // he may have been away since the table changed
    // The same entry on several pieces of one hero is added up into a single effect. Casts on
    // pieces that nobody wears are left out.
    std::map<int, std::map<int, int>> sums;                  // by hero and entry
    for (const Json::Value& piece : equipment)
        for (const Json::Value& cast : piece["casts"])
            if (const int hero = piece["hero"].asInt()) sums[hero][cast["entry"].asInt()] += cast["value"].asInt();
    Filled<MSG_RESP_EQUIP_EFFECT_BATTLEDATA_INFO> told({.isFirst = side});
    told->owner = std::stoll(user);
    for (const auto& [hero, values] : sums) {
        EquipEffectBattleHeroData effects{.hero = u16(hero)};
        for (const auto& [id, value] : values)
            if (Row entry = findRow(findRow(table("EquipExtend"), Entries, "TypeA"), id, "ID"))
                effects.effects.at(effects.count++) = {
                    .kind = as<T_EquipCastEntry>(entry).EffectType, .id = u16(number(entry, "Buffer")), .value = value};
        told->heroes(effects);
        if (told->count < AtOnce) continue;
        client.send(told);
        // The message is used again for the next page. Clearing isFirst marks what follows as a
        // continuation.
        told->isFirst = told->count = 0;
    }
    // Sends the rest, or an empty first page if there are no casts and the side isn't 0. Nine
    // heroes make pages of 7 and 2; seven make one page and nothing after it.
    if (told->count || told->isFirst) client.send(told);
}
