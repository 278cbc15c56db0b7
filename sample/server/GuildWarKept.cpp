// What a war remembers when its server starts anew: each record's fields by name.
#include "sample/server/GuildWar.h"

namespace sample::war {

// Both Storing and Restoring reach a record through its overload of fields, so one list serves
// both directions and they can't disagree. The strings are the keys in the stored JSON: under a
// renamed key, older stored wars yield only a zero or an empty value.
static void fields(auto field, Lot& lot) {
    field("owner", lot.owner);
    field("level", lot.level);
    field("stone", lot.stone);
    field("nation", lot.nation);
    field("home", lot.home);
    field("troops", lot.troops);
    field("safeUntil", lot.safeUntil);
    field("changed", lot.changed);
    field("abandoned", lot.abandoned);
    field("lord", lot.lord);
    field("heldUntil", lot.heldUntil);
}

static void fields(auto field, March& march) {
    field("id", march.id);
    field("alliance", march.alliance);
    field("team", march.team);
    field("user", march.user);
    field("type", march.type);
    field("from", march.from);
    field("to", march.to);
    field("gates", march.gates);
    field("end", march.end);
}

static void fields(auto field, Fighter& fighter) {
    field("team", fighter.team);
    field("place", fighter.place);
    field("strength", fighter.strength);
    field("restUntil", fighter.restUntil);
}

static void fields(auto field, Side& side) {
    field("camp", side.camp);
    field("resources", side.resources);
    field("lots", side.lots);
}

static void fields(auto field, Team& team) {
    field("at", team.at);
    field("alliance", team.alliance);
    field("isAway", team.isAway);
    field("isEntrusted", team.isEntrusted);
}

static void fields(auto field, Half& half) {
    field("user", half.user);
    field("name", half.name);
    field("alliance", half.alliance);
    field("heroes", half.heroes);
    field("strengths", half.strengths);
    field("fallen", half.fallen);
}

static void fields(auto field, Battle& battle) {
    field("id", battle.id);
    field("seed", battle.seed);
    field("time", battle.time);
    field("lot", battle.lot);
    field("hp", battle.hp);
    field("isWon", battle.isWon);
    field("reason", battle.reason);
    field("attacker", battle.attacker);
    field("defender", battle.defender);
}

static void fields(auto field, Line& line) {
    field("channel", line.channel);
    field("alliance", line.alliance);
    field("kind", line.kind);
    field("type", line.type);
    field("user", line.user);
    field("name", line.name);
    field("text", line.text);
    field("time", line.time);
}

// The dice are left out of this list; restored() seeds them anew. A member that is added to World
// but not named here is lost when the server starts anew.
static void fields(auto field, World& world) {
    field("kind", world.kind);
    field("number", world.number);
    field("begin", world.begin);
    field("at", world.at);
    field("sides", world.sides);
    field("lots", world.lots);
    field("marches", world.marches);
    field("lastMarch", world.lastMarch);
    field("fighters", world.fighters);
    field("teams", world.teams);
    field("visitors", world.visitors);
    field("entered", world.entered);
    field("battles", world.battles);
    field("lines", world.lines);
    field("marks", world.marks);
    field("points", world.points);
    field("transfers", world.transfers);
    field("isSettled", world.isSettled);
}

namespace {

// The heroes of a battle are bytes, which JSON would take for broken text: each becomes a letter.
std::string lettersOf(const std::string& bytes) {
    std::string letters;
    for (const char byte : bytes) {
        // The test relies on char being signed, so that bytes from 0x80 up are negative. Smaller
        // bytes are the same in UTF-8 and pass unchanged.
        if (byte >= 0) {
            letters += byte;
        } else {
            // The shift binds before the or. Byte 0xE9 gives 0xC0 | 3 = 0xC3 here and 0x80 | 0x29
            // = 0xA9 below, which is the letter U+00E9 in UTF-8.
            letters += char(0xc0 | u8(byte) >> 6);
            letters += char(0x80 | (u8(byte) & 0x3f));
        }
    }
    return letters;
}

std::string bytesOf(const std::string& letters) {
    std::string bytes;
    for (size_t i = 0; i < letters.size(); ++i) {
        // A negative last byte has no partner and is copied as it is, so the read at i + 1 stays
        // inside the string.
        const bool isPair = letters[i] < 0 && i + 1 < letters.size();
        // Two bits of the lead are enough, since lettersOf only writes 0xC2 or 0xC3 there: 0xC3
        // and 0xA9 give 3 << 6 | 0x29 = 0xE9 again.
        bytes += isPair ? char((letters[i] & 3) << 6 | (letters[i + 1] & 0x3f)) : letters[i];
        i += isPair;
    }
    return bytes;
}

// Turns a value into JSON by its type, calling itself for whatever the value holds. The order of
// the branches matters: strings and maps have begin() too, so they must be caught before the
// branch for plain containers.
struct Storing {
    template <class T>
    Json::Value operator()(T& value) const {
        Json::Value json;
        if constexpr (std::is_same_v<T, std::string>) {
            json = lettersOf(value);
        } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
            json = Json::Int64(value);
        } else if constexpr (requires { typename T::mapped_type; }) {
            // A map becomes one flat array of keys and entries in turn, as JSON objects only take
            // text as keys: {5: a, 7: b} is kept as [5, a, 7, b].
            for (auto& [key, entry] : value) {
                json.append((*this)(key));
                json.append((*this)(entry));
            }
        } else if constexpr (requires { value.begin(); }) {
            for (auto& entry : value) json.append((*this)(entry));
        } else if constexpr (requires { value.first; }) {
            json.append((*this)(value.first));
            json.append((*this)(value.second));
        } else {
            fields([&](const char* name, auto& member) { json[name] = (*this)(member); }, value);
        }
        return json;
    }
    template <class T>
    Json::Value operator()(const T& value) const {
        // Map keys and set entries are const, but fields takes its record by plain reference, so a
        // copy is made for the other overload.
        T copy = value;
        return (*this)(copy);
    }
};

// Reads back what Storing wrote, with the same choice by type. A null, as for a missing key,
// leaves a container empty and makes numbers 0.
struct Restoring {
    template <class T>
    T get(Json::Value& json) const {
        T value{};
        (*this)(json, value);
        return value;
    }
    template <class T>
    void operator()(Json::Value& json, T& value) const {
        if constexpr (std::is_same_v<T, std::string>) {
            value = bytesOf(json.asString());
        } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
            value = T(json.asInt64());
        } else if constexpr (requires { typename T::mapped_type; }) {
            // Writing i + 1 < size keeps an empty array from wrapping around below zero, and
            // passes over a last key without its entry.
            for (Json::ArrayIndex i = 0; i + 1 < json.size(); i += 2)
                (*this)(json[i + 1], value[get<typename T::key_type>(json[i])]);
        } else if constexpr (requires { typename T::key_type; }) {
            // Maps have a key_type as well, so only sets get this far.
            for (Json::Value& entry : json) value.insert(get<typename T::key_type>(entry));
        } else if constexpr (requires { value.push_back({}); }) {
            for (Json::Value& entry : json) value.push_back(get<typename T::value_type>(entry));
        } else if constexpr (requires { value.begin(); }) {
            // What has begin() but no push_back is an array of fixed size. Its own size sets the
            // count, not that of the JSON.
            for (Json::ArrayIndex i = 0; i < value.size(); ++i) (*this)(json[i], value[i]);
        } else if constexpr (requires { value.first; }) {
            (*this)(json[0u], value.first);
            (*this)(json[1u], value.second);
        } else {
            fields([&](const char* name, auto& member) { (*this)(json[name], member); }, value);
        }
    }
};

}  // namespace

Json::Value stored(World& world) { return Storing()(world); }

World restored(Json::Value stored) {
    // This must be asked before restoring, because looking up a missing key in a Json::Value that
    // isn't const adds it as null.
    const bool isOlder = !stored.isMember("entered");  // then whoever had signed up had a share
    World world = Restoring().get<World>(stored);
    if (isOlder)
        for (const auto& [user, heroes] : world.fighters) world.entered.insert(user);
    // The same stored war always goes on with the same dice, as the seed comes from its own time.
    world.dice.seed(u32(world.at));
    return world;
}

}  // namespace sample::war
