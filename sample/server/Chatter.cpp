// The neighbours chat: with each other in public, in their alliance, and with players who write to them. Everybody
// reads them in his own language, by sample/texts/neighbours.txt.
#include <random>

#include "sample/server/Alliance.h"
#include "sample/server/Chats.h"
#include "sample/server/Friends.h"
#include "sample/server/Neighbours.h"

using namespace sample;

namespace {

using Talk = std::vector<const char*>;  // two take turns

// Keeps the neighbours talking, driven by the tick at the end. Three talkers share one pattern:
// each compares the clock with a time kept in the state and does nothing until it is due. The
// public talk keeps its place in state["chatter"], the alliance talk in the alliance itself, and
// waiting letters with the player. Speakers pass through come, which notes when they spoke, before
// their line goes out by say, sayToAlliance or whisper.
const std::vector<Talk> Talks = {
    {"Has anyone seen the lamplighter?", "By the ford. Asleep again.", "Then who lit the lamps?"},
    {"Selling nothing, just saying good evening.", "Good evening to you, too!"},
    {"My watch tower fell over.", "Did you build it on the marsh?", "...maybe."},
    {"Which hero do you put in front?", "The one who complains least.", "So none of mine."},
    {"The goblins took my third cart today.", "Leave them an empty one. They love empty ones."},
    {"Are the Dew Terraces worth a crew?", "Two levels, then the Muster Yard."},
    {"Somebody robbed me and left a thank-you note.", "That was polite of me."},
    {"Rain on the hills. My candles won't burn.", "Wax them twice. Ask the beekeepers."},
    {"First win in the arena!", "Well done! Who was it?", "Nobody. He didn't come."},
    {"What do you feed your heroes?", "Soup. And the book you never read."},
    {"I have more walls than friends.", "Then open a gate."},
    {"Anyone for a friendly battle?", "After tea."},
    {"My hero wants a day off.", "Mine wants two. They talk to each other."},
    {"Who left a sheep in my barracks?", "It said it was a recruit.", "It marches better than the others."},
    {"I have built a bell tower.", "We heard.", "All of us heard."},
    {"Does anybody know what the fox is after?", "Your second breakfast."},
    {"Will swap a drum, hardly used, for a dragon.", "Hardly used?", "The neighbours asked me to stop."},
    {"The bridge stands again!", "Which bridge?", "Oh. Then never mind."},
    {"What is the secret of your soup?", "Patience. And somebody else's onions."},
    {"It snowed on my side of the hill only.", "You must have annoyed the miller."},
    {"I taught my parrot to call for attack.", "And?", "We are at war with the laundry."},
    {"Found: one left boot.", "Does it have a hole?", "It has a family of mice."},
    {"Which lamp oil do you take?", "The one that burns.", "So that was my mistake."},
    {"Somebody has painted my gate blue.", "It suits you."},
    {"My map shows a treasure right under my hall.", "Don't dig. You live there."},
    {"There is a draught in my walls.", "Those are for the archers."},
    {"Good night, valley.", "It is noon.", "Not where I am lying."},
    {"How many goblins fit into a cart?", "One more than you think."},
    {"Thanks to whoever lit the lamp at the crossing!", "That was the moon.", "Then thanks to the moon."},
    {"Do heroes snore?", "Only the great ones."},
    {"I counted my candles twice and got two numbers.", "Take the larger one."},
    {"Has the mail come?", "The mail has. The postman hasn't."},
};
// Said in this order, one after the other, by whichever member is drawn; talkInAlliance counts the
// place.
constexpr const char* ToAlliance[] = {
    "Morning, all. I left something in the treasury.",
    "Who keeps the east gate tonight?",
    "Remember the notice, please.",
    "Good fight yesterday!",
    "I need a day off. My heroes, too.",
    "Welcome to everyone who is new here.",
    "Whose turn is it to feed the fire?",
    "I brought cake. There was more of it when I set out.",
    "If you need a hand, ring the bell.",
    "Has somebody seen our banner? It is wash day.",
};
// Drawn by chance, so they have to suit whatever the player wrote.
constexpr const char* Answers[] = {
    "Good to hear from you! How is the roof holding?",
    "Ha! Tell me more when I'm back from the hills.",
    "I thought the same this morning.",
    "Come by one day. The kettle is always on.",
    "Let me ask the others, and I'll write again.",
};
// Sent as text behind a "#", as in "#934861", in place of a written line.
constexpr int Phrases[] = {934861, 934862, 934863};

// Unsigned, so that a remainder taken from it is never negative and can serve as a place in a
// list.
u32 throwDice() { return u32(sample::dice()()); }
// The list must not be empty, as its size is the divisor. The result points into the list, which
// therefore has to outlive it.
template <class List>
const auto& any(const List& list) {
    return list[throwDice() % std::size(list)];
}

// Whoever speaks is here for a while. Those without a city of their own have no hours.
const std::string& come(Server& server, const std::string& user) {
    // The test comes first because writing to players[user] would create a player who doesn't
    // exist. The name is handed back by reference: one made on the spot lives only until the end
    // of the statement, so call this right inside the call that uses it.
    Json::Value& players = server.state["players"];
    if (players.isMember(user)) players[user]["spoke"] = Json::Int64(server.now());
    return user;
}

// state["chatter"] is {next: when a neighbour speaks again, talk, line, speakers}. The talks take turns, so that none
// comes back within the hour.
void talk(Server& server) {
    // In seconds. 32 talks with at least 120 seconds after each make 3840, which is what keeps a
    // talk away for an hour; a shorter list or pause may break that.
    constexpr int Pause = 120, Answer = 6, BetweenPhrases = 12;
    Json::Value& chatter = server.state["chatter"];
    // The first time, the valley stays quiet for six seconds more.
    if (!chatter.isMember("next")) chatter["next"] = Json::Int64(server.now() + Answer);
    if (server.now() < chatter["next"].asInt64()) return;
    // No speakers means that the last talk has ended, or that there was none yet.
    if (chatter["speakers"].empty()) {
        const std::vector<std::string> people = neighbours(server);
        // The second is 1 to size - 1 places after the first, round the end, so nobody talks to
        // himself. Of five people, first 3 and a step of 2 give second 0. It takes at least two
        // neighbours.
        const size_t first = throwDice() % people.size(),
                     second = (first + 1 + throwDice() % (people.size() - 1)) % people.size();
        // A missing number counts as 0, so the very first talk is the one at place 1.
        const size_t next = (chatter["talk"].asUInt() + 1) % Talks.size();
        chatter["talk"] = Json::UInt(next);
        chatter["line"] = 0;
        chatter["speakers"].append(people[first]);
        chatter["speakers"].append(people[second]);
        // Talks 0, 12 and 24 also bring a phrase, the first, second and third, spoken by the one
        // who will answer in the talk.
        if (next % BetweenPhrases == 0)
            say(server, Chat_Society, come(server, people[second]),
                "#" + std::to_string(Phrases[next / BetweenPhrases % std::size(Phrases)]));
    }
    // The remainder keeps a stored number valid if the list has become shorter.
    const Talk& lines = Talks[chatter["talk"].asUInt() % Talks.size()];
    const Json::ArrayIndex line = chatter["line"].asUInt();
    // Even lines belong to the first speaker, odd ones to the second. A stored line beyond the end
    // says nothing, and the talk then counts as ended.
    if (line < lines.size())
        say(server, Chat_World, come(server, chatter["speakers"][line % 2].asString()), lines[line]);
    const bool ends = line + 1 >= lines.size();
    // Without speakers the next call that is due starts a new talk, which also sets the line back
    // to 0.
    if (ends) chatter.removeMember("speakers");
    chatter["line"] = line + 1;
    // 6 to 11 seconds between lines, 120 to 239 after the last one.
    chatter["next"] =
        Json::Int64(server.now() + (ends ? Pause + int(throwDice() % Pause) : Answer + int(throwDice() % Answer)));
}

// The time is kept with the alliance and not with the player, so that more members at play don't
// make it talk more often.
void talkInAlliance(Client& client) {
    constexpr int Pause = 360;
    Json::Value* alliance = allianceOf(client);
    if (!alliance) return;
    Json::Value& next = (*alliance)["speaks"];
    const i64 now = client.server.now();
    if (next.isNull()) next = Json::Int64(now + 10);
    if (now < next.asInt64()) return;
    // Set before looking for speakers, so that an alliance without neighbours also waits 360 to
    // 719 seconds until the next look.
    next = Json::Int64(now + Pause + int(throwDice() % Pause));
    const auto others = folk(client.server, *alliance);
    if (others.empty()) return;
    const u32 said = (*alliance)["said"].asUInt();
    (*alliance)["said"] = said + 1;
    // The count goes on for good and the remainder finds the line: with ten lines, 12 gives the
    // third.
    sayToAlliance(client.server, *alliance, come(client.server, any(others).first),
                  ToAlliance[said % std::size(ToAlliance)]);
}

// Each entry under "unanswered" is a neighbour's name with the time from which his four seconds of
// thinking count.
void answerLetters(Client& client) {
    constexpr int Thinks = 4;
    // A copy, as entries are removed from the player's own list during the loop.
    const Json::Value letters = client.player()["unanswered"];
    for (const std::string& user : letters.getMemberNames()) {
        if (client.server.now() - letters[user].asInt64() < Thinks) continue;
        // Removed whether or not an answer follows: a letter is answered once at most, and one to
        // a neighbour whom the player blocks is dropped silently.
        client.player()["unanswered"].removeMember(user);
        if (!blocks(client.server, client.user, user))
            whisper(client.server, come(client.server, user), client.user, any(Answers));
    }
}

}  // namespace

// The public talk belongs to the whole server, yet is moved on here for any client; its stored
// time keeps the pace the same however many are playing.
TICK(chatter) {
    talk(client.server);
    talkInAlliance(client);
    answerLetters(client);
}
