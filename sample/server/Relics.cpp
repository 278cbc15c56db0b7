// Holy relics: chips wake them, and everything that they cost makes all heroes stronger.
// player["holyRelics"]: {id: {level, star, stacks, chips}}, player["relicFinds"]: {id: chips that he hasn't taken yet}
#include "sample/server/Relics.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "sample/server/FateDice.h"
#include "sample/server/Goods.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Pets.h"

using sample::as;
using sample::Client;
using sample::Filled;
using sample::Message;
using sample::Row;

namespace {

// The values are the Type of the sections in HeroHoly.
enum Section { Relics = 1, Levels = 2, Stars = 3 };
enum E_Change : u8 { Counts, Level, Star };

Row section(Section type) { return sample::findRow(sample::table("HeroHoly"), type, "Type"); }
// Null for an id that the table lacks. The handlers below use this to turn down unknown relics.
const T_HeroHolyInfo* infoOf(int id) {
    Row row = sample::findRow(section(Relics), id, "MarkId");
    return row ? &as<T_HeroHolyInfo>(row) : nullptr;
}

// Finds the costs of one step. They depend on the relic's quality, not on the relic itself, so all
// relics of a quality share them. Null if there is no such step.
template <class Step>
const Step* stepOf(Section type, const T_HeroHolyInfo& relic, size_t place) {  // from 1
    const std::vector<Row> steps = sample::rowsOf(sample::findRow(section(type), relic.Quality, "Quality"));
    const Row* step = Nth(steps, place);
    return step ? &as<Step>(*step) : nullptr;
}

// What a relic does now. Null: it sleeps.
const T_HeroHolyStarInfo* starOf(const std::string& id, const Json::Value& relic) {
    const T_HeroHolyInfo* info = infoOf(std::stoi(id));
    // Stars are stored from 0, but their entries are counted from 1.
    return info && relic["level"].asInt() ? Nth(info->stars, relic["star"].asUInt() + 1) : nullptr;
}

// Creates an empty entry if the player has none. Such an entry has level 0, which means that the
// relic sleeps, so handlers check the id with infoOf() before they come here.
Json::Value& relicOf(Client& client, int id) { return client.player()["holyRelics"][std::to_string(id)]; }

HolyRecord relicEntry(int id, const Json::Value& relic) {
    return {.id = u16(id),
            .level = u8(relic["level"].asUInt()),
            .star = u8(relic["star"].asUInt()),
            .stacks = u16(relic["stacks"].asUInt()),
            .amount = relic["chips"].asUInt()};
}

void tell(Client& client, int id, E_Change change) {
    Filled<MSG_UPDATE_HOLY_INFO> told({.kind = change, .isLast = true});
    told->relics(relicEntry(id, relicOf(client, id)));
    client.send(told);
}

void tellAll(Client& client) {
    const Json::Value relics = client.player()["holyRelics"];
    Filled<MSG_RESP_HOLY_INFO> told;
    for (const std::string& id : relics.getMemberNames()) told->relics(relicEntry(std::stoi(id), relics[id]));
    client.send(told);
}

// Takes chips away if the count is negative. The sum is made in 64 bits and then kept between 0
// and the largest int, so it can't overflow. The client hears of each change at once.
void addChips(Client& client, int id, int count) {
    Json::Value& chips = relicOf(client, id)["chips"];
    chips = int(std::clamp<i64>(chips.asInt64() + count, 0, INT32_MAX));
    tell(client, id, Counts);
}

// ---- costs

bool addLevel(Client& client, const T_HeroHolyInfo& info) {
    Json::Value& relic = relicOf(client, info.MarkId);
    const int level = relic["level"].asInt();
    // The step at the present level holds the price of the next one: going from level 1 to 2 costs
    // what step 1 says.
    const auto* step = stepOf<T_HeroHolyLvl>(Levels, info, size_t(level));
    // take() stands last because it spends: the step and the highest level must allow the change
    // before anything is paid.
    if (!step || level >= info.MaxLv || !take(client, sample::goods(step->OrdinaryCost))) return false;
    relic["level"] = level + 1;
    return true;
}

// The relics' chips that a request offers. Nothing if the player can't give them.
std::optional<std::map<int, i64>> offered(Client& client, const MSG_REQUEST_HOLYUPGRADE& request) {
    const auto& settings = as<T_HeroHolySettings>(sample::table("HeroHoly"));
    std::map<int, i64> all;
    for (const auto [id, count] : request.chips()) {
        // Counts below 1 are refused, so that an offer can't turn into a gain. The id is compared
        // before it is narrowed to int.
        if (count < 1 || id > UINT16_MAX || !infoOf(int(id))) return {};
        // Only relics that have reached a certain star may give their chips for others.
        if (relicOf(client, int(id))["star"].asInt() < settings.StarLimit) return {};
        // A relic that is named twice counts with its sum, so the same chips can't be offered two
        // times.
        all[int(id)] += count;
    }
    return all;
}

// Adds a star for three things: chips of other relics by quality, chips of the relic itself and
// ordinary goods. Everything is compared first and taken afterwards, so a refusal leaves the
// player as he was.
bool addStar(Client& client, const T_HeroHolyInfo& info, const MSG_REQUEST_HOLYUPGRADE& request) {
    Json::Value& relic = relicOf(client, info.MarkId);
    const size_t star = relic["star"].asUInt();
    const auto* step = stepOf<T_HeroHolyStar>(Stars, info, star + 1);
    auto chips = offered(client, request);
    // The last star is one below the number of entries: with 6 entries, a relic with star 5 is
    // finished. A sleeping relic gets no stars.
    if (!relic["level"].asInt() || !step || star + 1 >= info.stars.size() || !chips) return false;
    std::map<int, i64> needed, given;  // by quality
    for (const auto& [quality, count] : step->GeneralChip) needed[quality] = count;
    for (const auto& [other, count] : *chips) given[infoOf(other)->Quality] += count;
    // The offer must match exactly, and too much is refused like too little. If 20 chips of a
    // quality are needed, 12 of one relic and 8 of another will do, but 21 won't.
    if (given != needed) return false;
    (*chips)[info.MarkId] += step->HolyChip;
    // The relic's own chips were added after the comparison by quality. If it is also among the
    // offered ones, it needs enough for both.
    for (const auto& [other, count] : *chips)
        if (relicOf(client, other)["chips"].asInt64() < count) return false;
    // The last step that can fail. The chips are known to be there, so nothing has to be given
    // back.
    if (!take(client, sample::goods(step->OrdinaryCost))) return false;
    // The relic's own share can be 0, which needs no message.
    for (const auto& [other, count] : *chips)
        if (count) addChips(client, other, -int(count));
    relic["star"] = int(star) + 1;
    return true;
}

// ---- effects

int valueOf(const T_HeroHolyStarInfo& star, const Json::Value& relic, size_t attribute) {
    const auto [base, growth] = star.GetBases()[attribute];
    // Stacks work in one of two ways. Without a BufferType they raise the attributes here; with
    // one they feed an effect that sendRelics() passes on, and must not count twice.
    const int passive = star.BufferType ? 0 : star.GetPassives()[attribute];
    // With a passive of 3 and 5 stacks, 15 comes on top of what level and star give.
    return Rules::RelicValue(base, growth, relic["level"].asInt(), star.StarAdd) + passive * relic["stacks"].asInt();
}

// New players get the chips for their first relic.
void welcome(Client& client) {
    constexpr int First = 1, Scrolls = 3, Amber = 3387, Ambers = 6;
    Json::Value& finds = client.player()["relicFinds"];
    // Sets the mark and reads the old one in one step, so the presents come once however often
    // this is called.
    if (std::exchange(client.player()["relicsWelcomed"], true).asBool()) return;
    Json::Value& chips = finds[std::to_string(First)];
    // Just as many chips as waking the relic takes. They wait among the finds until operation 11
    // fetches them.
    sample::addTo(chips, infoOf(First)->ExchangeNum);
    sample::giveItem(client, ItemId_RelicScroll, Scrolls);
    sample::giveItem(client, Amber, Ambers);
}

}  // namespace

ENTER(holyRelics) { tellAll(client); }

GOODS(22) {
    if (!infoOf(goods.id)) return false;
    addChips(client, goods.id, goods.amount);
    return true;
}

// A relic that the player has already comes as chips.
GOODS(23) {
    const T_HeroHolyInfo* info = infoOf(goods.id);
    if (!info) return false;
    Json::Value& relic = relicOf(client, goods.id);
    // One relic is used up to wake a sleeping one. For 3 relics at 10 chips each, a sleeping one
    // wakes and gets 20 chips, while one that is awake gets 30.
    const int spare = goods.amount - !relic["level"].asInt();
    if (!relic["level"].asInt()) relic["level"] = 1;
    // Needed even when nothing is spare, because it also tells the client the new level.
    addChips(client, goods.id, spare * info->ExchangeNum);
    return true;
}

OPERATION(10) { welcome(client); }

OPERATION(11) {
    // Comes before the finds are read, so that a new player's first chips are among them.
    welcome(client);
    // Takes the finds out of the player's state, so a repeated request gets nothing more.
    const Json::Value finds = std::exchange(client.player()["relicFinds"], Json::Value(Json::objectValue));
    Filled<MSG_RESP_HOLY_DROP_GET> told({.isFirst = true, .isLast = true});
    for (const std::string& id : finds.getMemberNames()) {
        addChips(client, std::stoi(id), finds[id].asInt());
        told->chips({.relic = u32(std::stoi(id)), .count = finds[id].asInt()});
    }
    client.send(told);
}

OPERATION(12) {
    constexpr u8 TooFewChips = 2;
    const int id = u16(numbers[0]);
    const T_HeroHolyInfo* info = infoOf(id);
    if (!info) return;
    Json::Value& relic = relicOf(client, id);
    // A relic that is awake can't be woken again, which would throw its level back to 1.
    const bool isDone = !relic["level"].asInt() && relic["chips"].asInt() >= info->ExchangeNum;
    if (isDone) {
        relic["chips"] = relic["chips"].asInt() - info->ExchangeNum;
        relic["level"] = 1;
    }
    Filled<MSG_RESP_HOLY_ACTIVATE> answer({.result = isDone ? u8(0) : TooFewChips});
    // The relic goes along in a refusal too, with its state unchanged.
    answer->relics(0, relicEntry(id, relic));
    client.send(answer);
}

ANSWER(MSG_REQUEST_HOLYUPGRADE) {
    const int id = request.relic;
    const bool isStar = request.star;
    const T_HeroHolyInfo* info = infoOf(id);
    if (!info || !(isStar ? addStar(client, *info, request) : addLevel(client, *info)))
        return client.send(Filled<MSG_RESP_HOLY_UPGRAGE>({.result = 1}));
    // Success is answered with the relic's new state, and only a refusal with the upgrade's own
    // answer.
    tell(client, id, isStar ? Star : Level);
}

// ---- battles

void sample::findChips(Client& client, int battles) {
    constexpr int Each = 2;
    std::vector<int> ids;
    for (Row row : section(Relics)) ids.push_back(as<T_HeroHolyInfo>(row).MarkId);
    for (int i = 0; i < battles; ++i) {
        Json::Value& chips = client.player()["relicFinds"][std::to_string(ids[dice()() % ids.size()])];
        sample::addTo(chips, Each);
    }
    Json::Value& relics = client.player()["holyRelics"];
    for (const std::string& id : relics.isNull() ? Json::Value::Members{} : relics.getMemberNames()) {
        const T_HeroHolyStarInfo* star = starOf(id, relics[id]);
        const int stacks = relics[id]["stacks"].asInt();
        // A relic that sleeps or is full stays as it is, and the client hears nothing of it.
        if (!star || stacks >= star->MaxNum1) continue;
        // Several battles at once don't pass the limit: 8 stacks and 5 battles with a limit of 10
        // make 10.
        relics[id]["stacks"] = std::min<int>(stacks + battles, star->MaxNum1);
        tell(client, std::stoi(id), Counts);
    }
}

// Adds up the attributes of the relics that are awake, stacks included. A player without relics
// gets zeros.
HeroBonus sample::bonusOfRelics(const Json::Value& player) {
    HeroBonus bonus{};
    const Json::Value& relics = player["holyRelics"];
    for (const std::string& id : relics.getMemberNames())
        if (const T_HeroHolyStarInfo* star = starOf(id, relics[id]))
            for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += u32(valueOf(*star, relics[id], i));
    return bonus;
}

// Tells the client what the relics of a user, who may be someone else, do in battle. The user's
// name must be a number, because it is sent as the owner.
void sample::sendRelics(Client& client, const std::string& user, E_RelicSide side) {
    const Json::Value& player = client.server.player(user);
    const Json::Value& relics = player["holyRelics"];
    Filled<MSG_RESP_HOLY_BATTLEDATA_INFO> told({.isFirst = side});
    HolyBattleData& data = told->data;
    data.owner = std::stoll(user);
    data.attributes = bonusOfRelics(player);
    const auto affect = [&](int effect, int value) { data.spirits.at(data.count++) = {u32(effect), value}; };
    // Dice and album aren't in bonusOfRelics(), so their attributes are added here, and their
    // effects go into the same list as those of the relics.
    for (const BonusForAll& bonus : {diceBonus(player), albumBonus(player)}) {
        for (size_t i = 0; i < bonus.attributes.size(); ++i) data.attributes[i] += u32(bonus.attributes[i]);
        for (const auto& [effect, value] : bonus.effects) affect(effect, value);
    }
    for (const std::string& id : relics.getMemberNames()) {
        const T_HeroHolyStarInfo* star = starOf(id, relics[id]);
        // The effect grows with the stacks: a BufferValue of 50 and 4 stacks make 200. Without
        // stacks there is no entry.
        const int value = star ? star->BufferValue * relics[id]["stacks"].asInt() : 0;
        if (value && star->BufferType) affect(star->BufferType, value);
    }
    client.send(told);
}
