/*
 * Collects the course of a battle in memory, saves it as one binary file, and reads such a file
 * back into a Kq_Battlefield_Record. R_SetRandomSeed starts a blank record, so it has to come
 * before the other setters; the recorders then append events and marks, many stamped with the
 * battle's frame and random state. SaveFile passes the record through Writer and must run before
 * End, which empties it. ReadFile takes the same layout apart with Reader and also accepts older
 * versions. Structs go out as their raw memory, so changing a member changes the file format.
 */
#include "battle/SceneBattleRecord.h"

#include <filesystem>

#include "battle/BindHeroMessages.h"
#include "battle/IBaseProcessor.h"
#include "battle/Kq_Scene_Addtional.h"
#include "engine/Files.h"

// Shared by all records. SetWritablePath has to fill it before SaveFile builds a path from it.
static std::string s_folder;  // WritablePath

void SceneBattleRecord::SetWritablePath(const std::string& path) {
    // The name is appended directly, so path must already end with a separator.
    s_folder = path + "Record";
    std::error_code ignored;
    std::filesystem::create_directory(s_folder, ignored);
}

// Assigning an empty base wipes everything recorded so far, the identity included. The seed is
// therefore stored after the wipe, and whatever is set before this call is lost.
void SceneBattleRecord::R_SetRandomSeed(u32 seed) {
    static_cast<Kq_Battlefield_Record&>(*this) = {};
    identity.seed = seed;
}

// Stops recording first, then clears the data, so nothing is left for a later SaveFile.
void SceneBattleRecord::End() {
    m_isWriteable = false;
    R_SetRandomSeed(0);
}

// ---- the battle

void SceneBattleRecord::R_SetPlayerId(i64 user, i64 opponent, u8 state, i32 opponentValue) {
    identity.user = user;
    identity.opponent = opponent;
    identity.state = state;
    identity.opponentValue = opponentValue;
}

void SceneBattleRecord::R_SetAttackBattlePower(u8 camp, u32 power, u32 heroPower, i32 heroLevel) {
    // power has two slots, and the mask keeps the index at 0 or 1 whatever camp is passed.
    identity.power[camp & 1] = power;
    identity.attackerHeroPower = heroPower;
    identity.attackerHeroLevel = heroLevel;
}

void SceneBattleRecord::R_SetDefenderBattlePower(u32 power, u16 plunderScale) {
    identity.power[Camp_Defender] = power;
    identity.plunderScale = plunderScale;
}

void SceneBattleRecord::R_BattlePlus(const srt_BattleFunction& values) {
    function = {values.powerGap, values.attackTerm, values.defenceTerm};
}

void SceneBattleRecord::R_BattlePlus(i32 a, i32 b, i32 c, i32 d) {
    if (m_isWriteable) serials.insert(serials.end(), {a, b, c, d});
}

void SceneBattleRecord::R_PushSN(E_RecordNumber kind, i32 number) {
    // Packs kind and number into one decimal value: kind 3 with number 25 becomes 300000025. The
    // number has to stay below 100000000, or it runs into the digits of the kind.
    if (m_isWriteable) serials.push_back(kind * 100000000 + number);
}

void SceneBattleRecord::R_PushFpsRand(u16 frame, u32 total) {
    // The frame sits above the last five decimal digits: frame 12 with total 345 gives 1200345. A
    // total of 100000 or more would spill into the frame.
    if (m_isWriteable) frameRandoms.push_back(frame * 100000u + total);
}

// Builds the summary from identity and function and keeps it in the record, so it is also saved in
// the file and its serverTime goes into the file name. The result refers to that member: a later
// call overwrites it, and R_SetRandomSeed or End clears it.
const BattleClientInfo& SceneBattleRecord::R_Client_SendInfo(i32 serverTime) {
    clientInfo = {.opponent = identity.opponent,
                  .seed = identity.seed,
                  .state = identity.state,
                  .map = identity.map,
                  .frame = identity.frame,
                  .power = {identity.power[0], identity.power[1]},
                  .attackerHeroPower = identity.attackerHeroPower,
                  .attackerHeroLevel = identity.attackerHeroLevel,
                  .function1 = function[0],
                  .function3 = function[2],
                  .serverTime = serverTime,
                  .filler = 0};
    return clientInfo;
}

// ---- events

template <class Entry>
static std::string_view bytesOf(const Entry& entry) {
    // This is a view of the entry's own memory, not a copy. It must be copied before the entry
    // goes away, which for a temporary is the end of the full expression.
    return {reinterpret_cast<const char*>(&entry), sizeof entry};
}

// Stores the entry as raw bytes under its kind. Once the limit is reached further events are
// dropped silently, which keeps the casts of events.size() to u16 in write exact.
template <class Entry>
void SceneBattleRecord::add(E_RecordEvent kind, const Entry& entry) {
    constexpr size_t Most = 65535;  // the file's counter is 16 bits wide
    if (m_isWriteable && events.size() < Most) events.push_back({kind, std::string(bytesOf(entry))});
}

// The event structs below are file layouts. Their filler members occupy what would otherwise be
// padding, so that each byte written has a defined value.
struct CastEvent {
    u32 spell;
    Kq_Point_ at;
    u8 value, camp;
    u16 sequence;
    u32 random;
    u16 frame, filler;
};
struct MoveMagicEvent {
    u16 sequence, slot, x, y, frame, filler;
};
struct SoldierEvent {
    i16 site, soldier;
    u32 random;
    u8 level, isAttacker;
    u16 sequence, frame;
    Kq_Point_ at;
    u16 filler;
};
struct HeroEvent {
    u32 random;
    u16 sequence;
    u8 camp, kind;
    u16 frame;
    std::array<u16, 3> values;
    std::array<u8, 68> data;  // the used part of Kq_Hero_Data
    u32 filler;
};
// These sizes are part of the file format. A new or reordered member that changes one has to stop
// the build, because ReadFile cuts events by fixed sizes.
static_assert(sizeof(CastEvent) == 20 && sizeof(MoveMagicEvent) == 12 && sizeof(SoldierEvent) == 20);
static_assert(sizeof(HeroEvent) == 88 && sizeof(Kq_Battlefield_Record::Object) == 16);
static_assert(sizeof(Kq_Battlefield_Record::Damage) == 20 && sizeof(Kq_Battlefield_Record::HolyFoundry) == 24);

// The size of each kind of event, in bytes.
static constexpr std::array<u16, 9> EventSizes{0, 12, 104, 306, 24, 20, 12, 20, 88};

void SceneBattleRecord::R_PushDefenderBuilding(const EctypeBuilding& building) { add(Event_Building, building); }

void SceneBattleRecord::R_Server_RespBuildingBindHero(const MSG_RESP_BUILDINGBINDHERO& m) { add(Event_BindHero, m); }

void SceneBattleRecord::R_AddBuildingBindHeroLevel(const MSG_RESP_ECTYPE_BUILDING_PLUS& m) {
    add(Event_BuildingPlus, m);
}

void SceneBattleRecord::R_SetSceneAddtional(const Kq_Scene_Addtional& addition) {
    // An addition without an object leaves no event at all.
    if (addition.object != Kq_Scene_Addtional::NoObject) add(Event_Addition, addition);
}

void SceneBattleRecord::R_CastMagicFromPlayer(u32 spell, Kq_Point_ at, u8 camp, u8 value,
                                              const IBaseProcessor& battle) {
    // add makes the same check, but the arguments are evaluated before it runs. Without this
    // return eventSequence would advance even while nothing is recorded.
    if (!m_isWriteable) return;
    add(Event_Cast,
        CastEvent{spell, at, value, camp, ++eventSequence, battle.region.stage.state(), battle.GetCurrFPS(), 0});
}

void SceneBattleRecord::R_SetMagicPosition(u16 slot, u16 x, u16 y, const IBaseProcessor& battle) {
    if (!m_isWriteable) return;
    add(Event_MoveMagic, MoveMagicEvent{++eventSequence, slot, x, y, battle.GetCurrFPS(), 0});
}

void SceneBattleRecord::R_PushSoldier(i16 site, i16 soldier, u8 level, bool isAttacker, Kq_Point_ at,
                                      const IBaseProcessor& battle) {
    if (!m_isWriteable) return;
    add(Event_Soldier, SoldierEvent{site, soldier, battle.region.stage.state(), level, isAttacker, ++eventSequence,
                                    battle.GetCurrFPS(), at, 0});
}

void SceneBattleRecord::R_PushHero(E_RecordHero kind, u8 camp, const Kq_Hero_Data& data, const IBaseProcessor& battle,
                                   std::array<u16, 3> values) {
    if (!m_isWriteable) return;
    // The random state is taken at the moment of the event; the sequence starts at 0 and is filled
    // in below.
    HeroEvent event{battle.region.stage.state(), 0, camp, kind, battle.GetCurrFPS(), values, {}, 0};
    // A summoned hero keeps sequence 0 and uses up no number, so the numbering of the other events
    // continues without a gap.
    if (kind != RecordHero_Summoned) event.sequence = ++eventSequence;
    // Copies just the first 68 bytes of Kq_Hero_Data, so the order of its leading members is part
    // of the file format.
    std::memcpy(event.data.data(), &data, event.data.size());
    add(Event_Hero, event);
}

// ---- marks

void SceneBattleRecord::R_BattleObject(const IBaseProcessor& battle, u16 id, i32 attack, i32 hp) {
    if (m_isWriteable) objects.push_back({battle.region.stage.state(), id, battle.GetCurrFPS(), attack, hp});
}

void SceneBattleRecord::R_BattleDamage(const IBaseProcessor& battle, const CBaseObject* attacker,
                                       const CBaseObject* target, i64 damage, u16 value) {
    // Limits the list to the first 3001 blows; later ones are ignored.
    constexpr size_t Most = 3001;
    if (!m_isWriteable || damages.size() >= Most) return;
    // Random state and damage keep just their last four decimal digits so that they fit 16 bits: a
    // damage of 123456 is stored as 3456. The full value can't be recovered from the record.
    damages.push_back({u16(battle.region.stage.state() % 10000), u16(damage % 10000), attacker->primaryID,
                       target->primaryID, attacker->getPosition(), target->getPosition(), battle.GetCurrFPS(), value});
}

// Builds a piece of variable length: owner, attributes, frame, a zero byte, the count, and then
// only the spirits in use. The count is first limited to the size of the array, so the copy never
// reaches past it.
void SceneBattleRecord::SetHolySpirit(const IBaseProcessor& battle, const HolyBattleData& data) {
    if (!m_isWriteable) return;
    const u8 count = std::min<u8>(data.count, u8(data.spirits.size()));
    std::string piece(bytesOf(data.owner));
    piece += bytesOf(data.attributes);
    piece += bytesOf(battle.GetCurrFPS());
    piece += char(0);
    piece += char(count);
    piece += bytesOf(data.spirits).substr(0, count * sizeof data.spirits[0]);
    holySpirits.push_back(std::move(piece));
}

void SceneBattleRecord::SetHolyFoundry(i64 owner, u16 part, u16 id, i32 value, u8 kind) {
    if (m_isWriteable) holyFoundry.push_back({owner, part, id, value, kind, {}});
}

void SceneBattleRecord::SetHolyFoundry(i64 owner, const EquipEffectBattleHeroData& equipment) {
    // Keeps the four leading bytes and the effects in use. With a count of 3 that is 4 plus three
    // effects; a count beyond the array is cut to its size.
    const size_t size = 4 + sizeof equipment.effects[0] * std::min<size_t>(equipment.count, equipment.effects.size());
    if (m_isWriteable) equipEffects[owner].emplace_back(bytesOf(equipment).substr(0, size));
}

void SceneBattleRecord::R_GodDemonData(i64 owner, const DivinityBattleHeroData& data) {
    std::string piece(bytesOf(data));
    piece[2] = piece[3] = 0;  // only two bytes of the hero's id count
    godDemons[owner].push_back(std::move(piece));
}

// ---- files: a head, three fixed blocks, the events, and sections of a tag, a count and their entries

namespace {

// Version is what write puts into the head, while ReadFile accepts the whole range from
// OldestVersion to NewestVersion.
constexpr u16 HeadMagic = 0xE868, EndMagic = 0xE869, Version = 10011, OldestVersion = 10005, NewestVersion = 10019;

// One byte each in the file. Events use their kind in the same place, so a tag here must not equal
// an event kind: ReadFile tests for events before sections.
enum Tag : u8 {
    Tag_ClientInfo = 101,
    Tag_Identity = 102,
    Tag_Function = 103,
    Tag_FrameRandoms = 200,
    Tag_ClientRandoms = 201,
    Tag_Damages = 202,
    Tag_Bag = 203,
    Tag_Serials = 204,
    Tag_Objects = 205,
    Tag_HolySpirits = 206,
    Tag_HolyFoundry = 207,
    Tag_GodDemons = 208,
    Tag_End = 253
};

struct WIRE Head {
    u16 magic;
    u8 one, zero;
    u16 events, version;
};

constexpr size_t HolySpiritRoom = 1000, EquipEffectRoom = sizeof(EquipEffectBattleHeroData), GodDemonSize = 56;

struct Writer {
    std::string bytes;

    template <class T>
    Writer& operator<<(const T& value) {
        static_assert(std::is_trivially_copyable_v<T>);
        bytes += bytesOf(value);
        return *this;
    }
    // Strings need this overload because the template above copies raw memory, which its assertion
    // allows for trivially copyable types only. No length is written; callers that need one write
    // it first.
    Writer& operator<<(const std::string& piece) {
        bytes += piece;
        return *this;
    }
    template <class List>
    static u16 count(const List& list) {
        // Counts take 16 bits in the file. A longer list is cut to its first 65535 entries, and
        // list and sized stop at the same number, so the count matches what follows.
        return u16(std::min<size_t>(list.size(), 65535));
    }
    template <class List>  // reads as many entries as the count says
    Writer& list(const List& list) {
        *this << count(list);
        for (size_t i = 0; i < count(list); ++i) *this << list[i];
        return *this;
    }
    // Each piece gets its own 16-bit length in front, as pieces may differ in size.
    Writer& sized(const std::vector<std::string>& pieces) {
        *this << count(pieces);
        for (size_t i = 0; i < count(pieces); ++i) *this << u16(pieces[i].size()) << pieces[i];
        return *this;
    }
};

// Writes the parts in the order head, fixed blocks, events, lists, end mark. The entry size
// written before some lists lets a reader step over entries longer or shorter than its own struct.
std::string write(const Kq_Battlefield_Record& record) {
    Writer out;
    out << Head{HeadMagic, 1, 0, u16(record.events.size()), Version};
    out << Tag_ClientInfo << record.clientInfo << Tag_Identity << record.identity << Tag_Function << record.function;
    for (const Kq_Battlefield_Record::Event& event : record.events) out << event.kind << event.bytes;
    (out << Tag_FrameRandoms).list(record.frameRandoms);
    (out << Tag_ClientRandoms).list(record.clientRandoms);
    (out << Tag_Damages << u8(sizeof record.damages[0])).list(record.damages);
    out << Tag_Bag << out.count(record.bag);
    // The high byte goes first, unlike in the other lists: 0x1234 is written as 12 34. readSection
    // swaps the bytes back.
    for (u16 value : record.bag) out << u8(value >> 8) << u8(value);
    (out << Tag_Serials).list(record.serials);
    (out << Tag_Objects << u16(sizeof record.objects[0])).list(record.objects);
    (out << Tag_HolySpirits).sized(record.holySpirits);
    (out << Tag_HolyFoundry << u8(sizeof record.holyFoundry[0])).list(record.holyFoundry);
    // This has no tag of its own. It belongs to the Tag_HolyFoundry section and must follow its
    // list directly.
    out << out.count(record.equipEffects);
    for (const auto& [owner, pieces] : record.equipEffects) (out << owner).sized(pieces);
    out << Tag_GodDemons << u8(GodDemonSize) << out.count(record.godDemons);
    // These pieces go out without lengths, so each has to be exactly GodDemonSize bytes, the size
    // announced in front.
    for (const auto& [owner, pieces] : record.godDemons) (out << owner).list(pieces);
    out << Tag_End << u16(record.events.size()) << EndMagic;
    return std::move(out.bytes);
}

// A read past the end fails, and so do all reads after it.
struct Reader {
    // Views the caller's bytes, which have to outlive the Reader.
    std::string_view rest;
    bool isGood = true;

    template <class T>
    T get() {
        T value{};
        // If take fails it returns an empty view, nothing is copied, and value stays zero.
        take(sizeof value).copy(reinterpret_cast<char*>(&value), sizeof value);
        return value;
    }
    template <class T>
    void get(T& value) {
        value = get<T>();
    }
    std::string_view take(size_t size) {
        if (size > rest.size()) {
            isGood = false;
            // Dropping the rest is what makes later reads fail too, and it also ends the loop in
            // list.
            rest = {};
        }
        const std::string_view taken = rest.substr(0, size);
        rest.remove_prefix(taken.size());
        return taken;
    }
    // Takes the full size from the input but keeps at most room bytes, so the next read still
    // starts at the right place when a piece is too long.
    std::string piece(size_t size, size_t room) { return std::string(take(size).substr(0, room)); }

    template <class T>  // reads up to the end of the file
    void list(std::vector<T>& list, size_t size = sizeof(T)) {
        for (u16 count = get<u16>(); count && !rest.empty(); --count) {
            T entry{};
            // size is the entry's length in the file. A shorter entry leaves the remaining members
            // zero, and the surplus of a longer one is skipped.
            take(size).copy(reinterpret_cast<char*>(&entry), sizeof entry);
            list.push_back(entry);
        }
    }
    std::vector<std::string> sized(size_t room) {
        std::vector<std::string> pieces;
        for (u16 count = get<u16>(); count && isGood; --count) pieces.push_back(piece(get<u16>(), room));
        return pieces;
    }
    std::vector<std::string> pieces(size_t size, size_t room) {
        std::vector<std::string> pieces;
        for (u16 count = get<u16>(); count && isGood; --count) pieces.push_back(piece(size, room));
        return pieces;
    }
};

// The format of blows before version 10008.
struct OldDamage {
    i32 random, damage;
    std::array<u16, 2> ids;
    std::array<Kq_Point_, 2> places;
};

// Both formats start with an entry size. Old blows are reduced to four digits as in
// R_BattleDamage, and their frame and value, which the old format lacks, become 0.
void readDamages(Reader& in, std::vector<Kq_Battlefield_Record::Damage>& damages, int version) {
    const u8 size = in.get<u8>();
    if (version >= 10008) return in.list(damages, size);
    std::vector<OldDamage> old;
    in.list(old, size);
    for (const OldDamage& entry : old)
        damages.push_back({u16(entry.random % 10000), u16(entry.damage % 10000), entry.ids[0], entry.ids[1],
                           entry.places[0], entry.places[1], 0, 0});
}

// Reads a count and then, for each owner, the id followed by whatever read consumes. An owner that
// appears twice keeps the later pieces.
void readOwners(Reader& in, std::map<i64, std::vector<std::string>>& owners, auto read) {
    for (u16 count = in.get<u16>(); count && in.isGood; --count) {
        const i64 owner = in.get<i64>();
        owners[owner] = read();
    }
}

// False for an unknown tag.
bool readSection(Reader& in, u8 tag, Kq_Battlefield_Record& record, int version) {
    constexpr int FirstWithOwners = 10011;
    switch (tag) {
        case Tag_ClientInfo:
            in.get(record.clientInfo);
            return true;
        case Tag_Identity:
            in.get(record.identity);
            return true;
        case Tag_Function:
            in.get(record.function);
            return true;
        case Tag_FrameRandoms:
            in.list(record.frameRandoms);
            return true;
        case Tag_ClientRandoms:
            in.list(record.clientRandoms);
            return true;
        case Tag_Damages:
            readDamages(in, record.damages, version);
            return true;
        case Tag_Bag:
            in.list(record.bag);
            // list loaded the two bytes low byte first, so 12 34 arrived as 0x3412; the swap
            // restores 0x1234.
            for (u16& value : record.bag) value = u16(value << 8 | value >> 8);
            return true;
        case Tag_Serials:
            in.list(record.serials);
            return true;
        case Tag_Objects:
            // The size argument is read before list starts and takes the count, which matches the
            // order in the file.
            in.list(record.objects, in.get<u16>());
            return true;
        // From version 10011 on each piece has its own length. Before that, one size byte in front
        // applies to all of them.
        case Tag_HolySpirits:
            record.holySpirits =
                version >= FirstWithOwners ? in.sized(HolySpiritRoom) : in.pieces(in.get<u8>(), HolySpiritRoom);
            return true;
        case Tag_HolyFoundry:
            in.list(record.holyFoundry, in.get<u8>());
            if (version >= FirstWithOwners)
                readOwners(in, record.equipEffects, [&] { return in.sized(EquipEffectRoom); });
            return true;
        case Tag_GodDemons: {
            const u8 size = in.get<u8>();
            const auto read = [&] { return in.pieces(size, GodDemonSize); };
            // Older files name no owner, so their pieces are filed under owner 0.
            if (version >= FirstWithOwners)
                readOwners(in, record.godDemons, read);
            else
                record.godDemons[0] = read();
            return true;
        }
        default:
            return false;
    }
}

}  // namespace

// Returns an empty string when recording is off, there are no events, or the write fails. Mode 1
// returns a path relative to the writable folder with its extension; other modes return the bare
// name.
std::string SceneBattleRecord::SaveFile(int mode, i32 serverTime) {
    if (!m_isWriteable || events.empty()) return "";
    char name[96];
    // State 2, user 1001, opponent -77 and time 5000 give S2_1001_77_5000. The time from
    // R_Client_SendInfo wins over the argument if it is set.
    snprintf(name, sizeof name, "S%d_%lld_%lld_%d", identity.state, (long long)identity.user,
             std::abs((long long)identity.opponent), clientInfo.serverTime ? clientInfo.serverTime : serverTime);
    const bool isForUpload = mode == 1;
    const std::string file = std::string(name) + (isForUpload ? ".gz" : ".dat");
    if (!engine::Files::instance()->write(s_folder + "/" + file, write(*this))) return "";
    return isForUpload ? "Record/" + file : name;
}

// A missing file or a bad head leaves record untouched. After that it is cleared and filled step
// by step, so on a later failure it may hold part of the data and should not be used.
bool SceneBattleRecord::ReadFile(Kq_Battlefield_Record& record, const std::string& path) {
    const std::optional<std::string> file = engine::Files::instance()->read(path);
    if (!file) return false;
    Reader in{*file};
    const Head head = in.get<Head>();
    if (head.magic != HeadMagic || head.version < OldestVersion || head.version > NewestVersion) return false;
    record = {};
    while (in.isGood && !in.rest.empty()) {
        const u8 tag = in.get<u8>();
        if (tag == Tag_End) {
            const u16 written = in.get<u16>(), magic = in.get<u16>();
            // The number of events must agree in the head, the end mark and the list actually
            // read. Anything after the end mark is ignored.
            return magic == EndMagic && written == head.events && written == record.events.size();
        }
        if (tag >= Event_Building && tag <= Event_Hero)
            record.events.push_back({E_RecordEvent(tag), std::string(in.take(EventSizes[tag]))});
        else if (!readSection(in, tag, record, head.version))
            return false;
    }
    return in.isGood;
}
