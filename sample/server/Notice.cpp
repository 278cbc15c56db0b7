/*
 * Finds texts in the player's language and brings the server's own notices to him. Texts come from
 * the language tables by id, and an English text is first turned into its id. Notices wait in the
 * player's own data: notify appends them, entering the game marks them all as untold, and the tick
 * sends each untold one once. A notice that is still in the list at the next login is therefore
 * shown again.
 */
#include "sample/server/Notice.h"

#include "sample/server/Alliance.h"
#include "sample/server/Table.h"

// The game's own texts
static const char* textIn(int language, int id) {
    // A language that the table does not know falls back to the English file. The ending is cut
    // off because table takes names without one. An id that is in no group gives an empty text.
    const sample::Row row = sample::findRow(sample::table("../font/lang"), language);
    const std::string file = row ? row->Attribute("file") : "lan/Text_EN.xml";
    const sample::Row texts = sample::table("../" + file.substr(0, file.rfind('.')));
    for (sample::Row group : texts)
        if (const sample::Row text = sample::findRow(group, id)) return text->Attribute("Txt");
    return "";
}

std::string sample::translated(int language, const std::string& english) {
    constexpr int English = 2;
    if (language == English) return english;  // at most logins no text needs to be looked for
    // Built once, at the first call for another language, and then shared by all players. Where
    // two ids have the same English text, try_emplace keeps the first.
    static const std::unordered_map<std::string, int> ids = [] {
        std::unordered_map<std::string, int> all;
        for (Row group : table("../lan/Text_EN"))
            for (Row text : group) all.try_emplace(text->Attribute("Txt"), text->IntAttribute("Id"));
        return all;
    }();
    const auto id = ids.find(english);
    return id == ids.end() ? english : textIn(language, id->second);
}

std::string sample::translated(Client& client, const std::string& english) {
    return translated(client.player()["language"].asInt(), english);
}

std::string sample::withWords(std::string text, const std::vector<std::string>& words) {
    size_t place = 0;
    for (const std::string& word : words) {
        // The search goes on behind the inserted word, so a "%s" inside a player's name is not
        // filled in: "%s beat %s" with "A%s" and "B" becomes "A%s beat B". Surplus words are
        // dropped and surplus marks stay.
        if ((place = text.find("%s", place)) == text.npos) break;
        text.replace(place, 2, word);
        place += word.size();
    }
    return text;
}

sample::Message sample::notice(Client& client, E_Notice text) {
    return Message(600, 516).text(4, 511, textIn(client.player()["language"].asInt(), text));
}

// player["notices"]: [{id, text, name, isTold}], until he has read them
void sample::notify(Server& server, const std::string& user, E_Notice text, const std::string& name) {
    if (!isPlayed(server, user)) return;  // a neighbour would never read it
    // Only player is a reference here; notice is a new value of its own. The counter is kept
    // beside the list, so an id is not used again when the list gets shorter.
    Json::Value &player = server.player(user), notice;
    notice["id"] = player["lastNotice"] = player["lastNotice"].asInt() + 1;
    notice["text"] = text;
    notice["name"] = name;
    player["notices"].append(notice);
}

ENTER(notices) {
    if (!client.player().isMember("notices")) return;
    for (Json::Value& notice : client.player()["notices"]) notice["isTold"] = false;
}

TICK(notices) {
    constexpr size_t Text = 8, Room = 256;
    // Nothing is told while toldPower is negative. Asking isMember first keeps operator[] from
    // adding an empty entry to each player.
    if (client.toldPower < 0 || !client.player().isMember("notices")) return;
    for (Json::Value& notice : client.player()["notices"]) {
        if (notice["isTold"].asBool()) continue;
        notice["isTold"] = true;
        const char* text = textIn(client.player()["language"].asInt(), notice["text"].asInt());
        sample::Message message(1116, 1024);
        // The text begins at 8 and has 256 bytes, of which it may fill 255; the id follows at 264.
        message.set<i32>(4, 1).text(Text, Room - 1, sample::withWords(text, {notice["name"].asString()}));
        client.send(message.set<i32>(Text + Room, notice["id"].asInt()));
    }
}
