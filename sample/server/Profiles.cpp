// How players present themselves: their names, heads and frames, their cards, and the heroes on them.
#include "sample/server/Profiles.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "engine/Label.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceFolk.h"
#include "sample/server/Chats.h"
#include "sample/server/FateDice.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Neighbours.h"
#include "sample/server/Opponents.h"
#include "sample/server/Referee.h"
#include "sample/server/Role.h"
#include "sample/server/SoulArms.h"

using sample::Client;
using sample::Filled;
using sample::Row;

namespace {

// The only frame that a player may wear without an entry in frames.
constexpr int DefaultFrame = 1;
// Holds for players who have never chosen; a choice of their own is shown as it was saved.
constexpr size_t Shown = 6;

Json::Value& frames(Client& client) { return client.player()["frames"]; }  // by id: until when; 0: for good

// The heroes whom the player has chosen to show, else the first ones
std::vector<const Json::Value*> shownHeroes(const Json::Value& player) {
    // The outer loop goes through the chosen ids, so the player's order is kept, and an id without
    // a hero drops out. The pointers lead into player["heroes"] and hold only as long as that
    // array isn't changed.
    std::vector<const Json::Value*> heroes;
    for (const Json::Value& id : player["shownHeroes"])
        for (const Json::Value& hero : player["heroes"])
            if (hero["id"] == id) heroes.push_back(&hero);
    // Only a missing choice is null. A saved empty list isn't, so a player who chose nobody shows
    // nobody. With eight heroes and no choice, the first six are taken.
    for (const Json::Value& hero : player["heroes"])
        if (player["shownHeroes"].isNull() && heroes.size() < Shown) heroes.push_back(&hero);
    return heroes;
}

}  // namespace

// Whatever the player's state lacks is read as 0.
HeadInfo sample::headOf(const Json::Value& player) {
    return {u16(player["avatar"].asUInt()), u16(player["frame"].asUInt())};
}

// Levels, talents and runes come from the entry that a battle would tell of this hero. Soul arms'
// refinements and the bonus aren't taken from it as they stand, but gathered below.
SOCIAL_HEROINFO sample::heroCard(const Json::Value& player, const Json::Value& hero) {
    const MSG_BATTLE_HERO_INFO known = heroEntry(battleHero(player, hero, 0, Told_LevelsAndArms));
    // A hero without soul arms gets a default entry, so the card's fields are filled in any case.
    const EctypeSoulArms arms = armsInBattle(player, hero, 0).value_or(EctypeSoulArms{});
    // Battles are told of relics and dice by a message of their own.
    HeroBonus bonus = bonusOfRelics(player);
    const BonusForAll dice = diceBonus(player);
    // The bonuses of relics, skin and dice are added up place by place, so all three arrays must
    // list the attributes in the same order.
    for (size_t i = 0; i < bonus.size(); ++i) bonus[i] += known.skin[i] + u32(dice.attributes[i]);
    return {.hero = known.baseId,
            .level = known.level,
            .skillLevel = known.skillLevel,
            .talent = known.talent,
            .runeState = known.inscriptionLevel,
            .runes = known.runes,
            .soulArms = known.soulArms,
            .soulArmsLevel = arms.level,
            .refineCount = arms.refineCount,
            .refines = arms.refine,
            .fateLevel = known.fateLevel,
            .protectorLevel = known.protectorLevel,
            .peakLevel = known.topLevel,
            .skinBonus = bonus};
}

// Members whom nobody plays get their city when somebody looks at them. For that they take nobody's place.
std::vector<std::string> sample::everybody(Server& server) {
    // An account counts once it has buildings and is either played or a neighbour. The names come
    // in the order of texts, not numbers: "10" stands before "9".
    std::vector<std::string> all;
    for (const std::string& user : server.state["players"].getMemberNames())
        if (!server.player(user)["buildings"].empty() && (isPlayed(server, user) || isNeighbour(server, user)))
            all.push_back(user);
    return all;
}

ROLE(profile) { role.headInfo = sample::headOf(client.player()); }

// ---- names

std::string sample::lower(std::string text) {
    // tolower is undefined for negative numbers other than EOF. Where char is signed, the bytes of
    // letters beyond ASCII would be such numbers, hence the unsigned parameter.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(tolower(c)); });
    return text;
}

// Blanks that look like the usual one, or like none
static bool isOddBlank(char32_t c) { return c == 0x2800 || (c != ' ' && engine::isSpace(c)); }

// Others read a name as a plain text. What this changes, or an odd blank, would make two names look the same.
sample::E_Name sample::checkName(Server& server, const std::string& user, const std::string& name) {
    // This finds the empty name as well as one of blanks alone. It must come first, because
    // front() and back() below need at least one character.
    if (name.find_first_not_of(' ') == std::string::npos) return Name_Empty;
    if (name.front() == ' ' || name.back() == ' ' || name.find("  ") != std::string::npos) return Name_Odd;
    // The length is counted in bytes of UTF-8: sixteen letters of two bytes each make 32 and are
    // one too many.
    if (name.size() > LongestName || PlainText(name) != name) return Name_Odd;
    if (std::ranges::any_of(engine::utf32(name), isOddBlank)) return Name_Odd;
    // The player's own entry is skipped, so he may change just the capitals of his name. Players
    // without a name are compared as "", which can't match, since an empty name has been turned
    // away above.
    for (const std::string& other : server.state["players"].getMemberNames())
        if (other != user && lower(server.player(other).get("name", "").asString()) == lower(name)) return Name_Taken;
    return Name_Fine;
}

// His alliance keeps a list of its own.
void sample::setName(Client& client, const std::string& name) {
    // Neither checks the name nor takes a tag for it; rename does both before it calls this.
    client.player()["name"] = name;
    if (allianceOf(client)) memberOf(client)["name"] = name;
}

// The name is checked before the tag is taken, so a refused name costs nothing. The test relies on
// Name_Fine being 0: any other result ends the method and goes to the client as it is.
static u8 rename(Client& client, const std::string& name) {
    if (const sample::E_Name problem = checkName(client.server, client.user, name)) return problem;
    if (!sample::takeItem(client, ItemId_NameTag, 1)) return sample::Name_NoTag;
    sample::setName(client, name);
    return sample::Name_Fine;
}

// ---- heads

// Some avatars are for everybody; skins bring the others.
static bool hasAvatar(Client& client, int hero) {
    // Heroes named in the AvatarFrame table need no skin, so they are settled before the skins are
    // searched.
    if (std::ranges::count(sample::numbersOf(sample::table("AvatarFrame"), "HeroId"), hero)) return true;
    Row info = sample::findRow(sample::table("Hero"), hero);
    if (!info) return false;
    // The slash in front makes the whole file name count: "/ann.png" fits "ui/ann.png", but not
    // "ui/joann.png".
    const std::string picture = "/" + std::string(info->Attribute("Icon_a")) + ".png";
    for (Row group : sample::table("HeroSkin"))
        for (Row skin : group)
            if (std::string(skin->Attribute("BigIcon")).ends_with(picture) &&
                client.player()["skins"].isMember(skin->Attribute("SkinId")))
                return true;
    return false;
}

// One request serves names, avatars and frames. A name has an answer of its own with a result and
// returns early; the other two share the answer at the end.
ANSWER(MSG_REQUEST_RENAME) {
    const int avatar = request.avatar, frame = request.frame;
    Json::Value& player = client.player();
    if (request.kind == Rename_Name) {
        const std::string name = request.name();
        Filled<MSG_RESP_RENAME> told({.result = rename(client, name)});
        told->name(name);
        return client.send(told);
    }
    if (request.kind == Rename_Avatar && hasAvatar(client, avatar)) player["avatar"] = avatar;
    if (request.kind == Rename_Frame && (frame == DefaultFrame || frames(client).isMember(std::to_string(frame))))
        player["frame"] = frame;
    // A refused avatar or frame leaves the player's state as it was. The answer tells what is worn
    // now, so the client learns of a refusal by getting the old head back.
    Filled<MSG_RESP_RENAME> told({.kind = request.kind});
    told->worn = sample::headOf(player);
    client.send(told);
}

// ---- frames

static void tellFrame(Client& client, const std::string& id, u32 end) {
    // The server's time goes along with the end. An end of 0 means for good, and TICK(frames)
    // sends one that has passed when a frame is lost.
    client.send(Filled<MSG_UPDATE_HEADFRAME_INFO>(
        {.now = u32(client.server.now()), .frame = {.endTime = end, .id = u16(std::stoi(id))}}));
}

// Returns until when the player has the frame now.
static u32 extendFrame(Client& client, Row frame) {
    // Access by [] creates the entry if there is none. It is null then, which the next lines tell
    // apart from a kept 0.
    Json::Value& kept = frames(client)[frame->Attribute("Id")];
    const u32 now = u32(client.server.now()), hours = frame->UnsignedAttribute("EffectiveTime");
    // Null reads as 0, too. Without the test for null, each new frame would be taken for one that
    // is owned for good.
    const bool isForGood = !hours || (!kept.isNull() && !kept.asUInt());
    // Time is added to what is left, or to now if nothing is. With now at 1000000 and 24 hours, a
    // frame kept until 1003600 lasts until 1090000, and a new one until 1086400.
    kept = isForGood ? 0 : std::max(now, kept.asUInt()) + hours * 3600;
    return kept.asUInt();
}

// An id without a row in the table changes nothing, and the null row goes back to the caller.
GOODS(20) {
    Row frame = sample::findRow(sample::table("AvatarFrame"), goods.id);
    if (frame) tellFrame(client, frame->Attribute("Id"), extendFrame(client, frame));
    return frame;
}

ENTER(frames) {
    Filled<MSG_RESP_HEADFRAME_LIST> told;
    for (const std::string& id : frames(client).getMemberNames())
        told->frames({.endTime = frames(client)[id].asUInt(), .id = u16(std::stoi(id))});
    client.send(told);
}

// Frames with an end of 0 stay. getMemberNames returns a copy of the ids, so entries can be
// removed while the loop runs.
TICK(frames) {
    const u32 now = u32(client.server.now());
    for (const std::string& id : frames(client).getMemberNames()) {
        const u32 end = frames(client)[id].asUInt();
        if (!end || end > now) continue;
        frames(client).removeMember(id);
        tellFrame(client, id, end);
    }
}

// An item that brings a frame: the client asks for the frame next.
USE(135) {
    // paidFrame has room for a single id, so just one item can be used at a time.
    // MSG_REQUEST_BUYAVATARFRAME compares that id with the frame asked for and removes it after
    // the purchase.
    if (count != 1) return false;
    client.player()["paidFrame"] = item->Attribute("Data");
    return true;
}

// Whatever can refuse the frame is checked before payment, so nothing is taken for an unknown
// frame or one owned for good. A frame with an end may be bought again, which extends it.
ANSWER(MSG_REQUEST_BUYAVATARFRAME) {
    enum { Bought, TooPoor, Unknown, OwnedForGood };
    enum { ForItem = 1, ForMoney };
    const std::string id = std::to_string(request.frame);
    Row frame = sample::findRow(sample::table("AvatarFrame"), std::stoi(id));
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_BUY_HEADFRAME>({.frame = request.frame, .result = result}));
    };
    if (!frame) return answer(Unknown);
    const bool isOwned = frames(client).isMember(id), isPaid = client.player()["paidFrame"] == id;
    if (isOwned && !frames(client)[id].asUInt()) return answer(OwnedForGood);
    const int access = frame->IntAttribute("Access"), first = frame->IntAttribute("PARM1");
    const int second = frame->IntAttribute("PARM2");
    // The first way that works ends the search: a frame paid for by an item of USE(135) takes
    // nothing more. PARM2 is the item's id in one case and the amount in the other, where PARM1
    // names the kind of goods.
    const bool pays = isPaid || (access == ForItem && sample::takeItem(client, second, 1)) ||
                      (access == ForMoney && sample::take(client, {{first, 0, second}}));
    if (!pays) return answer(TooPoor);
    client.player().removeMember("paidFrame");
    const u32 end = extendFrame(client, frame);
    answer(Bought);
    tellFrame(client, id, end);
}

// ---- the heroes on a player's card

ENTER(shownHeroes) {
    Filled<MSG_RESP_PLAYER_PROFILE> told;
    for (const Json::Value* hero : shownHeroes(client.player())) {
        // heroCount is the place in both arrays and grows only with the second line, so an id and
        // its card stay together. bit_cast compiles only while both types have the same size.
        told->heroIds.at(told->heroCount) = u16((*hero)["id"].asUInt());
        told->heroes.at(told->heroCount++) = std::bit_cast<ProfileHero>(sample::heroCard(client.player(), *hero));
    }
    client.send(told);
}

// Nothing is saved until the whole list has passed. With 5, 7, 5 the third id is a duplicate: the
// client gets result 1, and the earlier choice stays.
ANSWER(MSG_REQUEST_PLAYER_PROFILE_HERO) {
    Filled<MSG_RESP_PLAYER_PROFILE_HERO> told;
    Json::Value chosen(Json::arrayValue);
    for (u16 id : request.heroes()) {
        const Json::Value* hero = sample::findHero(client, id);
        if (!hero || std::ranges::count(chosen, (*hero)["id"]))
            return client.send(Filled<MSG_RESP_PLAYER_PROFILE_HERO>({.result = 1}));
        told->heroes(told->count, std::bit_cast<ProfileHero>(sample::heroCard(client.player(), *hero)));
        told->heroIds(u16((*hero)["id"].asUInt()));
        // The hero's own id is kept rather than the number from the request. JsonCpp finds a
        // signed and an unsigned number unequal, and shownHeroes compares these values directly.
        chosen.append((*hero)["id"]);
    }
    client.player()["shownHeroes"] = chosen;
    client.send(told);
}

// ---- other players

ANSWER(MSG_REQUEST_PLAYERINFORMATION) {
    const std::string user = std::to_string(request.user);
    const Json::Value* known = sample::settle(client.server, user);
    if (!known) return;
    // Reading through a const reference adds no empty entries to the state, as [] would on one
    // that can be changed.
    const Json::Value& player = *known;
    // Heroes with the same Mark count once in heroesOwned.
    std::set<int> kinds;
    for (const Json::Value& hero : player["heroes"]) kinds.insert(sample::number(sample::infoOfHero(hero), "Mark"));
    Filled<MSG_RESP_PLAYER_CARD> card({.user = std::stoll(user),
                                       .avatar = sample::headOf(client.server, user),
                                       .power = u32(sample::battlePower(player))});
    card->isBlocked = sample::blocks(client.server, client.user, user);
    card->isFriend = client.player()["friends"].isMember(user);
    card->name(player.get("name", "Traveller").asString());
    card->skins = u16(player["skins"].size());
    card->heroesOwned = u16(kinds.size());
    if (const Json::Value* alliance = sample::allianceOf(client.server, user)) {
        card->flag = u8((*alliance)["banner"].asUInt());
        card->hasAlliance = 1;
        card->alliance((*alliance)["name"].asString());
    }
    for (const Json::Value* hero : shownHeroes(player)) card->heroes(sample::heroCard(player, *hero));
    client.send(card);
}

// The first player who fits ends the search. Players without a city are passed over, even if their
// id is asked for. A name must fit as a whole, whatever its capitals: "ANN" finds "Ann", but not
// "Anna".
ANSWER(MSG_REQUEST_SEARCHUSER) {
    enum { Found, Nobody };
    const bool isById = request.kind == Search_Id;
    const std::string id = std::to_string(request.user), name = sample::lower(TextOf(request.name));
    for (const std::string& user : client.server.state["players"].getMemberNames()) {
        const Json::Value& player = client.server.player(user);
        if (player["buildings"].empty()) continue;
        if (isById ? user != id : sample::lower(player.get("name", "").asString()) != name) continue;
        Filled<MSG_RESP_SEARCHUSER> told({.power = sample::battlePower(player)});
        told->user = std::stoll(user);
        told->name(player.get("name", "Traveller").asString());
        told->avatar = sample::headOf(client.server, user);
        return client.send(told);
    }
    client.send(Filled<MSG_RESP_SEARCHUSER>({.result = Nobody}));
}

ANSWER(MSG_REQUEST_PLAYERHEADINFOS) {
    Filled<MSG_RESP_PLAYER_HEAD_LIST> told;
    for (i64 id : request.users()) {
        const std::string user = std::to_string(id);
        // Unknown ids are left out, so the answer can be shorter than the request. Each entry
        // names its user for that reason.
        if (!client.server.state["players"].isMember(user)) continue;
        told->heads({.user = id,
                     .head = sample::headOf(client.server, user),
                     .power = sample::battlePower(client.server.player(user))});
    }
    client.send(told);
}
