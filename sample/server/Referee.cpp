/*
 * Has battles fought in helper processes and talks with them over sockets, one line of JSON a
 * message. A single office process is asked for a new referee whenever a Referee is made, and is
 * started again if it has died. A siege keeps its own referee for a whole battle and feeds it the
 * server's messages as hex, while duels share one referee and send both sides complete. The last
 * part turns saved heroes into the binary records that line-ups carry, adding their bonuses in an
 * order that matters.
 */
#include "sample/server/Referee.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "Classes/Logic/Game/GameState.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "sample/referee/Hex.h"
#include "sample/referee/Order.h"
#include "sample/server/HeroBonuses.h"
#include "sample/server/Heroes.h"
#include "sample/server/LineUps.h"
#include "sample/server/Opponents.h"
#include "sample/server/Pets.h"
#include "sample/server/SoulArms.h"

using referee::bytesOf;
using referee::hexOf;
using sample::Healths;
using sample::LineUp;
using sample::Message;
using sample::Row;

// ---- the process

// Loading the game takes longer than most fights, so one process loads it and forks the referees. It runs as long as a
// server holds the other end of its socket. Its program lies beside the server's.
static int startOffice() {
    // The path comes from the running program itself, so the working directory doesn't matter.
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("referee");
    int ends[2];
    // This kind of socket keeps messages apart, so one order can't run into the next. Both ends
    // close when another program is started, which keeps them from leaking into it.
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends)) return -1;
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // The copy on standard input loses the close-on-exec flag, so it is the one end that the new
    // process keeps.
    posix_spawn_file_actions_adddup2(&files, ends[1], STDIN_FILENO);
    char* arguments[] = {const_cast<char*>(program.c_str()), nullptr};
    pid_t process;
    // A failed start is printed but still returns a socket. Once the other end is closed below,
    // nobody listens on it.
    if (const int error = posix_spawn(&process, program.c_str(), &files, nullptr, arguments, environ))
        fprintf(stderr, "No referee: %s: %s\n", program.c_str(), strerror(error));
    posix_spawn_file_actions_destroy(&files);
    // If the server kept this end open, it couldn't notice the death of the process.
    close(ends[1]);
    return ends[0];
}

// Returns a reference, so that order can put a new socket in place of a dead one.
static int& office() {
    static int socket = startOffice();
    return socket;
}

static bool order(const referee::Order& order) {
    if (referee::send(office(), order)) return true;
    close(office());
    office() = startOffice();  // the process has died
    // One new start is tried, no more. A second failure goes back to the caller.
    return referee::send(office(), order);
}

// Asking for the socket starts the process, so the first battle needn't wait for the game to load.
void sample::Referee::load() { office(); }

sample::Referee::Referee() {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends)) return;
    // The referee gets one end of a fresh pair as its line.
    order({.group = getpgrp(), .line = ends[1], .errors = STDERR_FILENO});
    // The referee's end must not stay open here: recv reports the end of the stream only when no
    // copy of that end is left.
    close(ends[1]);
    m_socket = ends[0];
    // The limit holds for each single send or receive, not for a whole battle or answer.
    waitAtMost(60);
}

sample::Referee::~Referee() {
    if (m_socket >= 0) close(m_socket);
}

void sample::Referee::waitAtMost(int seconds) {
    const timeval patience{.tv_sec = seconds, .tv_usec = 0};
    // Sending is limited as well, since a referee that has stopped reading would otherwise block
    // the server once the buffer is full.
    for (int way : {SO_RCVTIMEO, SO_SNDTIMEO}) setsockopt(m_socket, SOL_SOCKET, way, &patience, sizeof patience);
}

void sample::Referee::tell(const Json::Value& line) {
    Json::StreamWriterBuilder writer;
    // Without indentation the whole value is written on one line, which the protocol needs because
    // a line break ends a message.
    writer["indentation"] = "";
    const std::string text = Json::writeString(writer, line) + "\n";
    // A stream socket may take just part of the text, so the rest is sent until nothing is left.
    for (size_t sent = 0; sent < text.size();) {
        // With this flag a dead referee gives an error here instead of a signal that would end the
        // server.
        const ssize_t count = send(m_socket, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        // The failure isn't reported. Where an answer is awaited, ask finds out by itself.
        if (count <= 0) return;
        sent += count;
    }
}

// Sends a line and blocks until a whole line has come back. A lost or late referee gives a null
// value, which readers of single fields see as false, 0 or empty.
Json::Value sample::Referee::ask(const Json::Value& line) {
    tell(line);
    std::string answer;
    char bytes[4096];
    // An answer may come in several pieces, so they are gathered until the line break.
    while (answer.find('\n') == answer.npos) {
        const ssize_t count = recv(m_socket, bytes, sizeof bytes, 0);
        // Zero means that the referee has closed its end; a negative count is an error or the time
        // limit.
        if (count <= 0) {
            shutdown(m_socket, SHUT_RDWR);  // a late answer would be taken for the next battle's
            return {};
        }
        answer.append(bytes, count);
    }
    Json::Value value;
    std::istringstream(answer) >> value;
    if (g_onVerdict) g_onVerdict(value);
    return value;
}

// ---- sieges

class sample::Siege : public Referee {};

// Wraps one value under a name: "frame" and 5 become {"frame": 5}.
static Json::Value line(const char* what, const Json::Value& value) {
    Json::Value told;
    told[what] = value;
    return told;
}

static void hear(sample::Siege& siege, const std::string& messages, i64 user = 0) {
    // Messages are raw bytes, which JSON text can't hold as they are, hence the hex.
    Json::Value told = line("hear", hexOf(messages));
    // The user goes along just with the greeting of openSiege; the later calls leave it out.
    if (user) told["user"] = Json::Int64(user);
    siege.tell(told);
}

// Brings a new referee to the player's present state: first the line-ups, then one block of
// messages about all that he owns. The siege is ready for takeAlong, defend and assaultOn
// afterwards.
std::shared_ptr<sample::Siege> sample::openSiege(Client& client) {
    auto siege = std::make_shared<Siege>();
    std::string own;
    for (const Message& message : client.server.greeting(
             client.user,
             {"alliance",      "blessings", "buildingSkins", "campBoss",     "challenges",   "city",
              "fateDice",      "heroes",    "heroes_arms",   "heroes_camps", "heroes_fates", "heroes_relics",
              "heroes_saints", "holyFire",  "holyRelics",    "petEggs",      "pets",         "posts",
              "skins",         "spells",    "troops",        "wardrobe"}))
        own += message.bytes();
    // A missing or zero level sends nothing.
    if (const u32 talents = client.player()["nobility"][0].asUInt())
        own += Message(Filled<MSG_RESP_NOBILITYUPGRADE>({.level = u8(talents)})).bytes();
    tellPower(client);
    own += powerOf(client).bytes();
    for (int state : {State_AllianceBoss, State_WorldBossLegion, State_CampBoss, State_TowerDefence, State_RedChallenge,
                      State_WorldBossUndead, State_EmergencyBoss}) {
        Json::Value team;
        team["against"] = state;
        // The heroes keep the order of the line-up. A state without one is still told, with no
        // team.
        for (int hero : sentLineUp(client, state)) team["team"].append(hero);
        siege->tell(team);
    }
    hear(*siege, own, std::stoll(client.user));
    // Comes last, so the referee hears the greeting before any later answer.
    hearAnswer(client, siege);
    return siege;
}

void sample::hearAnswer(Client& client, const std::shared_ptr<Siege>& siege) {
    // The function shares ownership of the siege, so its referee lives at least until onAnswered
    // is replaced or cleared.
    client.onAnswered = [siege](const std::string& messages) { hear(*siege, messages); };
}

void sample::takeAlong(Siege& siege, const std::vector<int>& heroes) {
    // Made as an array from the start, so that no heroes are told as an empty list and not as
    // null.
    Json::Value army(Json::arrayValue);
    for (int hero : heroes) army.append(hero);
    siege.tell(line("army", army));
}

void sample::defend(Siege& siege, const Json::Value& layout) { siege.tell(line("defends", layout)); }

Json::Value sample::assaultOn(Siege& siege) { return siege.ask(line("assault", true)); }

void sample::follow(Siege& siege, const REQUEST_BATTLE_OPERATION& batch) {
    // The length comes with the request, so it is capped at the size of the batch to keep the read
    // inside it.
    const size_t length = std::min<size_t>(batch.head.length, sizeof batch);
    siege.tell(line("batch", hexOf({reinterpret_cast<const char*>(batch.bytes), length})));
}

void sample::storm(Siege& siege) {
    // The longer limit is set before the storm begins, because the next question, such as
    // lossesOf, has to wait until it is over.
    siege.waitAtMost(g_longestStorm);
    siege.tell(line("storm", true));
}

Json::Value sample::lossesOf(Siege& siege) { return siege.ask(line("finish", true)); }

// Starts a battle and returns without waiting for its end; courseOf fetches the outcome later. The
// map and the messages have to be told before the run.
std::shared_ptr<sample::Siege> sample::watch(int map, const std::string& messages) {
    auto siege = std::make_shared<Siege>();
    siege->tell(line("dungeonMap", map));
    hear(*siege, messages);
    siege->tell(line("run", true));
    return siege;
}

sample::Course sample::courseOf(Siege& siege) {
    const Json::Value losses = lossesOf(siege);
    // A referee that gave no answer reads as not won, not standing and 0 frames.
    return {losses["won"].asBool(), losses["stands"].asBool(), losses["frames"].asInt()};
}

// Unlike watch, this doesn't set the battle running: advance asks for it frame by frame, and
// tellRound adds messages in between.
std::shared_ptr<sample::Siege> sample::openRound(const std::string& messages) {
    auto siege = std::make_shared<Siege>();
    hear(*siege, messages);
    return siege;
}

void sample::tellRound(Siege& siege, const std::string& messages) { hear(siege, messages); }

sample::Progress sample::advance(Siege& siege, int frame) {
    const Json::Value told = siege.ask(line("frame", frame));
    // The frame is taken from the answer and not from the question, so a lost referee gives 0.
    Progress progress{told["frame"].asInt(), told["won"].asBool()};
    // JSON names are text, so each hero's id is turned back into a number.
    for (const std::string& hero : told["fighters"].getMemberNames())
        progress.fighters[std::stoi(hero)] = told["fighters"][hero].asInt();
    return progress;
}

// ---- duels

static Json::Value written(const LineUp& side) {
    Json::Value value;
    value["owner"] = Json::Int64(side.owner);
    value["bonus"] = side.bonus;
    value["power"] = side.power;
    // The places are told as one flat list: (3,4) and (5,6) become 3, 4, 5, 6.
    for (const auto& [x, y] : side.places) {
        value["places"].append(x);
        value["places"].append(y);
    }
    for (const std::string& hero : side.heroes) value["heroes"].append(hexOf(hero));
    for (int spell : side.spells) value["spells"].append(spell);
    // Each hero's id leads to a pair, first what is left and then the most. The function healths
    // reads the answer in the same order.
    for (const auto& [hero, health] : side.health) {
        value["health"][std::to_string(hero)].append(health.left);
        value["health"][std::to_string(hero)].append(health.most);
    }
    return value;
}

static Healths healths(const Json::Value& side) {
    Healths all;
    for (const std::string& hero : side.getMemberNames())
        all[std::stoi(hero)] = {side[hero][0].asInt(), side[hero][1].asInt()};
    return all;
}

// Fights one duel and waits for its verdict. The referee is made at the first duel and kept for
// the following ones, and the seed goes along with both line-ups.
sample::Verdict sample::decide(const Duel& duel) {
    static std::unique_ptr<Referee> referee;
    if (!referee) referee = std::make_unique<Referee>();
    Json::Value question;
    question["state"] = duel.state;
    question["map"] = duel.map;
    question["seed"] = duel.seed;
    question["attackers"] = written(duel.attackers);
    question["defenders"] = written(duel.defenders);
    const Json::Value answer = referee->ask(question);
    // ask has already shut this referee's socket, so it is of no more use. The present duel isn't
    // repeated: it comes back as not won, with 0 frames and no healths.
    if (answer.isNull()) referee = nullptr;  // the next battle gets another referee
    return {answer["won"].asBool(), answer["frames"].asInt(), healths(answer["attackers"]),
            healths(answer["defenders"]), bytesOf(answer["deeds"].asString())};
}

// ---- fighters

static std::string bytesOf(const MSG_BATTLE_HERO_INFO& hero) {
    // The record's memory is copied as it lies, so its layout is the format. The function
    // heroEntry reads it back the same way.
    return {reinterpret_cast<const char*>(&hero), sizeof hero};
}

std::string sample::monster(int base, int id, int level, int skillLevel, int place) {
    return bytesOf(
        {.place = u16(place), .id = u16(id), .baseId = u16(base), .level = u8(level), .skillLevel = u8(skillLevel)});
}

MSG_BATTLE_HERO_INFO sample::heroEntry(const std::string& hero) { return Message(hero).get<MSG_BATTLE_HERO_INFO>(0); }

EctypeSoulArms sample::armsWithSkill(const MSG_BATTLE_HERO_INFO& hero) {
    // The record has room for one number of soul arms, and battleHero puts the skill's id there,
    // so it serves as both id and skill.
    return {.id = hero.soulArms, .skill = hero.soulArms, .hero = hero.id};
}

// The bonus of a hero's improved looks.
static void addSkins(MSG_BATTLE_HERO_INFO& record, const Json::Value& skins, int mark) {
    // The order is that of the record's skin array, from hit points at 0 to crit at 6. The lists
    // in valuesOf and addContract count on the same places.
    constexpr const char* Attributes[] = {"Hp", "Attack", "Tenacity", "Hit_DMG", "Dodge", "Roquet", "Crit"};
    for (Row look : sample::table("SkinUp")) {
        const Json::Value& owned = skins[look->Attribute("SkinId")];
        // A look counts if it belongs to this hero's mark and the player owns it, whether or not
        // he wears it.
        if (look->IntAttribute("Mark") != mark || owned.isNull()) continue;
        for (Row level : look)
            for (size_t i = 0; i < std::size(Attributes) && level->IntAttribute("Lv") <= owned["level"].asInt(); ++i)
                record.skin[i] += u32(level->IntAttribute(Attributes[i]));
    }
}

static void addPet(MSG_BATTLE_HERO_INFO& record, const Json::Value& pets, int hero) {
    for (const std::string& id : pets.getMemberNames()) {
        const Json::Value& pet = pets[id];
        // A pet without a master reads as hero 0, so a hero without an id must be turned away
        // before the comparison.
        if (!hero || pet["hero"].asInt() != hero) continue;
        record.pet = u16(std::stoi(id));
        record.petTalent = u16(pet["talent"].asUInt());
        record.petSkillLevel = u8(sample::skillLevelOfPet(std::stoi(id), pet));
        record.petLevel = u8(pet["level"].asUInt());
        record.superPetGrade = u8(pet["drawn"].size());
        // The grade above counts all drawn attributes, but the record has room for four of them.
        for (Json::ArrayIndex i = 0; i < std::min(pet["drawn"].size(), 4u); ++i)
            record.superPetAttributes.attributes[i] = {.kind = u8(pet["drawn"][i][0].asUInt()),
                                                       .percent = u8(pet["drawn"][i][1].asUInt())};
    }
}

// A great pet has a share of its master's values.
static void addContract(MSG_BATTLE_HERO_INFO& record, int contract, const HeroBonus& ofMaster) {
    // The places point into the master's values. The shares themselves are stored one after the
    // other, so place 3 goes to petAdd[1].
    constexpr struct {
        const char* attribute;
        size_t place;
    } Shared[] = {{"Attack", 1}, {"Hit_DMG", 3}, {"Roquet", 5}, {"Crit", 6}};
    const Row shares = sample::findRow(sample::table("Pet_Contract"), contract, "ID");
    // Reads the pet from the record, so addPet must have run before. Without a contract row, or
    // with a pet that isn't among the great ones, nothing is added.
    if (!shares || !sample::findRow(sample::table("SuperPet")->FirstChildElement("Pet"), record.pet, "ID")) return;
    size_t next = 0;
    // Shares are rounded up: 10 percent of 101 is (1010 + 99) / 100 = 11. The wide type keeps the
    // product from overflowing.
    for (const auto& [attribute, place] : Shared)
        record.petAdd[next++] = u32((i64(ofMaster[place]) * sample::number(shares, attribute) + 99) / 100);
}

namespace sample {

using Source = void (*)(HeroBonus&, const Json::Value& player, const Json::Value& hero);

// Runs the sources in turn on a copy of the skin values and writes the sum back at the end.
static void add(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero,
                std::initializer_list<Source> sources) {
    HeroBonus sum = record.skin;
    for (const Source source : sources) source(sum, player, hero);
    record.skin = sum;
}

// Builds what a hero has by himself. Helpers are valued through this too, so their own helpers
// don't count and the reckoning can't go round in circles.
static MSG_BATTLE_HERO_INFO withoutHelpers(const Json::Value& player, const Json::Value& hero, int place) {
    const Row info = infoOfHero(hero);
    const int mark = number(info, "Mark");
    // Camp values go by race and fate by mark, so heroes of the same kind share them.
    const Json::Value& camp = player["camps"][std::to_string(number(info, "Race"))];
    MSG_BATTLE_HERO_INFO record{.place = u16(place),
                                .id = u16(hero["id"].asUInt()),
                                .baseId = u16(hero["base"].asUInt()),
                                .talent = u16(talentOf(hero)),
                                .topLevel = u16(hero["topLevel"].asUInt()),
                                .fateLevel = u8(player["fates"][std::to_string(mark)].asUInt()),
                                .campStarLevel = u8(camp["stars"].asUInt()),
                                .level = u8(levelOfHero(hero)),
                                .skillLevel = u8(skillLevelOf(hero)),
                                .protectorLevel = u8(camp["protector"].asUInt()),
                                .inscriptionLevel = u8(hero["inscription"].asUInt())};
    for (Json::ArrayIndex i = 0; i < std::min(hero["runes"].size(), 4u); ++i)
        record.runes[i] = u16(hero["runes"][i].asUInt());
    addSkins(record, player["skins"], mark);
    addWorn(record, player, hero);
    addArtifact(record, player, hero);
    addCampStars(record, player, hero);
    add(record, player, hero, {addLearned, addNobility});
    return record;
}

// All that a hero is worth on his own page.
static HeroBonus valuesOf(MSG_BATTLE_HERO_INFO record, const Json::Value& player, const Json::Value& hero) {
    // Works on its own copy of the record, so the caller's stays without these sources. They must
    // not be in it already, or they would count twice.
    add(record, player, hero, {addFate, addPeak, addProtector, addRunes, addSoulArms});
    const Row info = infoOfHero(hero);
    constexpr const char* Own[] = {"HP", "Attack", "Tenacity", "Hit_DMG", "Dodge", "Roquet", "Crit"};
    HeroBonus values = record.skin;
    for (size_t i = 0; i < values.size(); ++i) values[i] += u32(number(info, Own[i]));
    // Growth starts above level 1: at level 11, an HP_Grow of 20 adds 200.
    values[0] += u32(number(info, "HP_Grow") * (record.level - 1));
    values[1] += u32(number(info, "Attack_Grow") * (record.level - 1));
    return values;
}

// A great hero has a share of his helpers' values.
static void addHelpers(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero) {
    if (hero["helpers"].empty()) return;
    const std::vector<int> shares = numbersOf(table("Camp"), "StationedAttribute");
    // Awake picks the share, and values above 2 use the third one. A shorter list throws here.
    const int percent = shares.at(size_t(std::min(number(infoOfHero(hero), "Awake"), 2)));
    for (const Json::Value& id : hero["helpers"]) {
        const Json::Value* helper = heroOf(player, id.asInt());
        // A helper who is no longer among the heroes adds nothing.
        const HeroBonus values = helper ? valuesOf(withoutHelpers(player, *helper, 0), player, *helper) : HeroBonus{};
        // Each helper's share is rounded down by itself: two helpers with 109 at 10 percent bring
        // 10 each, 20 together and not 21.
        for (size_t i = 0; i < values.size(); ++i) record.skin[i] += u32(percent) * values[i] / 100;
    }
}

}  // namespace sample

// Puts together the record that a battle gets. The value told decides which bonuses are already
// summed into it and which are left out of the sum.
std::string sample::battleHero(const Json::Value& player, const Json::Value& hero, int place, E_Told told) {
    MSG_BATTLE_HERO_INFO record = withoutHelpers(player, hero, place);
    addHelpers(record, player, hero);
    if (const SoulArmsSkillInfo* skill = workingSkill(armsOf(player, hero))) record.soulArms = skill->Id;
    addPet(record, player["pets"], hero["id"].asInt());
    // Needs the helpers' share and the pet from the lines above. It also has to come before the
    // sums below, because valuesOf adds those bonuses itself.
    addContract(record, player["petContract"].asInt(), valuesOf(record, player, hero));
    if (told == Told_Sum) {
        add(record, player, hero, {addFate, addPeak, addProtector});
        record.skillLevel = u8(record.skillLevel + skillLevelsOfFate(player, hero));
    }
    // The soul arms' values are summed in for all but Told_LevelsAndArms; the skill's id stays in
    // the record either way.
    if (told != Told_LevelsAndArms) add(record, player, hero, {addSoulArms});
    return bytesOf(record);
}

// Heroes stand in the order of the ids given, not in that of the saved list. An unknown id is
// skipped and takes no place: from place 1, with the second of three unknown, the others get 1 and
// 2.
LineUp sample::lineUp(const Json::Value& player, i64 owner, const std::vector<int>& heroes, int firstPlace) {
    LineUp side{.owner = owner};
    for (int id : heroes)
        for (const Json::Value& hero : player["heroes"])
            if (hero["id"].asInt() == id) side.heroes.push_back(battleHero(player, hero, firstPlace++));
    return side;
}
