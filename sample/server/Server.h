// The stand-in server: it takes a client from the guest login into the home city and answers what the city asks. It
// speaks HTTP and the game's protocol on one port of the loopback address. With the client it shares the records of
// messages and tables, and the rules that both ends keep: Prices.h, Rules.h and others that stand beside their
// features.
//
// A feature adds a file with its answers:
//   ANSWER(MSG_REQUEST_UPGRADEHERO) { upgrade(client, request.hero); }  // ANSWER(1500) if it has no fields
//   ENTER(heroes) { for (const Json::Value& hero : client.player()["heroes"]) ... }  // at each login, before the role
//   RESUME(clock) { ... }                     // when a connection that fell silent is taken up by another one
//   TICK(heroes) { ... }                      // once a second, and soon after each request
//   EACH_STEP(fights) { ... }                 // whenever the server has time: for what runs in frames
//   PAGE(shop, "/shop") { return listOf(parameter(target, "game")); }                // for browsers and stores
#pragma once
#include <json/json.h>

#include <ctime>
#include <random>
#include <sstream>
#include <stdexcept>

#include "sample/server/Message.h"

namespace sample {

class Server;

// A client's connection.
class Client {
  public:
    void send(const Message& message) { m_output += message.bytes(); }
    void close() { m_closing = true; }  // once all messages are sent
    Json::Value& player();              // the player's state, which is kept between runs

    Server& server;
    std::string user;
    std::function<void(const std::string& messages)> onAnswered;  // once, with all messages for the present request
    int toldPower = -1;  // the battle power that the client shows; -1 before the player is in his city
    i64 powerTime = 0;

  private:
    friend class Server;
    Client(Server& server, int socket) : server(server), m_socket(socket) {}
    int m_socket;
    std::string m_key, m_input, m_output;
    bool m_closing = false, m_ended = false;
};

using Answer = std::function<void(Client& client, const Message& request)>;

class Server {
  public:
    explicit Server(const std::string& dataFolder, int port = 0);  // port 0: any free one
    ~Server();
    int port() const { return m_port; }
    void step(int milliseconds = 0);  // waits up to this time for something to do, and does it
    Json::Value& account(const std::string& device, std::string* user = nullptr);    // a guest's; made if he is new
    Json::Value& player(const std::string& user) { return state["players"][user]; }  // the state of any player
    Client* online(const std::string& user) const;                                // null: the player isn't in the game
    void with(const std::string& user, const std::function<void(Client&)>& act);  // also if the player is away
    bool keepVideo(const std::string& name, const std::string& bytes) const;      // for replays
    std::vector<Client*> players() const;                                         // all who are in the game
    void enter(Client& client, const std::string& user, const std::string& key);  // ends the player's other connection
    // The messages with which the greetings of these names tell of a player.
    std::vector<Message> greeting(const std::string& user, std::initializer_list<const char*> names);

    // ---- for tests
    const std::string& file() const { return m_file; }
    void answer(u16 id, Answer answer) { m_scripted[id] = std::move(answer); }  // replaces the usual answer
    Client* player() const;                                                     // the first one in the game
    void disconnect();                                                          // closes all connections
    bool isNoting = false;                                                      // keeps what follows
    std::vector<Message> requests;                                              // deciphered
    std::map<u16, std::vector<u16>> said;      // to the last request of each id: the ids of all messages
    std::map<std::string, std::string> pages;  // by path; "": not found
    bool refuses = false;                      // refuses new connections
    bool isSilent = false;                     // lets requests wait
    bool guides = false;                       // new players are guided from their first step
    bool isKept = true;                        // the state is saved between runs
    std::function<i64()> now = [] { return i64(time(nullptr)); };  // seconds since 1970
    int patience = 60;  // seconds for which a connection may idle before a player has logged in

    std::map<std::string, u32> sequences;  // of each user's last request
    Json::Value state;                     // {"players": {"1001": {...}}, "guests": {"device": "1001"}}

  private:
    void _accept();
    bool _receive(Client& client);  // false: the connection has ended
    bool _deliver(Client& client);
    void _serveHttp(Client& client);
    void _serveGame(Client& client);
    void _handle(Client& client, Message request);
    bool _isTickDue();
    std::string _httpBody(const std::string& target);
    std::string _videoFile(const std::string& name) const;  // "": not the name of a video
    bool _keepVideo(const std::string& form) const;         // from a browser's form
    void _load();
    bool _hasChanged() const;
    void _save();
    bool _write() const;

    std::string m_file;
    Json::Value m_saved;
    bool m_handled = false, m_isFull = false;  // handled: a request since the last save; full: the disk
    i64 m_ticked = 0;                          // the second of the last tick
    int m_steps = 0;                           // steps since the last tick
    bool m_hasNews = false;
    int m_listener, m_port;
    std::vector<std::unique_ptr<Client>> m_clients;
    std::map<u16, Answer> m_scripted;
};

// Registers, which the features fill. A second entry of a name would never be asked, so the program doesn't even start.
template <class Register, class Name, class Entry>
bool enlist(Register& all, const Name& name, Entry entry) {
    if (all.emplace(name, std::move(entry)).second) return true;
    throw std::logic_error((std::ostringstream() << "two entries of a register are called " << name).str());
}
std::map<u16, Answer>& answers();
std::mt19937& dice();                                                      // for everything random
using Deeds = std::map<std::string, std::function<void(Client& client)>>;  // by name
Deeds& greetings();
Deeds& resumptions();
Deeds& ticks();
Deeds& stepDeeds();
using Page = std::string (*)(Server& server, const std::string& target);
std::map<std::string, Page>& sitePages();  // by path
std::string parameter(const std::string& target, const std::string& name);

// An ANSWER gets the request as the record that it names, or the bytes of one that it names by number.
template <class Record>
Record requestOf();
template <u16 Id>
Message requestOf();
template <class Record>
bool answerWith(void (*answer)(Client& client, const Record& request)) {
    static_assert(!Record::kIds[1], "which message? ANSWER(1500) names it");
    auto read = [answer](Client& client, const Message& request) { answer(client, request.as<Record>()); };
    return enlist(answers(), Record::kIds[0], read);
}
template <u16 Id>
bool answerWith(void (*answer)(Client& client, const Message& request)) {
    return enlist(answers(), Id, answer);
}

inline void addTo(Json::Value& counted, i64 more = 1) { counted = Json::Int64(counted.asInt64() + more); }

}  // namespace sample

#define ANSWER(Request)                                                                                         \
    static void answer##Request(sample::Client& client, const decltype(sample::requestOf<Request>())& request); \
    static const bool answers##Request = sample::answerWith<Request>(answer##Request);                          \
    static void answer##Request([[maybe_unused]] sample::Client& client,                                        \
                                [[maybe_unused]] const decltype(sample::requestOf<Request>())& request)

#define ENTER(Name)                                                                             \
    static void enter_##Name(sample::Client& client);                                           \
    static const bool enters_##Name = sample::enlist(sample::greetings(), #Name, enter_##Name); \
    static void enter_##Name(sample::Client& client)

#define RESUME(Name)                                                                                \
    static void resume_##Name(sample::Client& client);                                              \
    static const bool resumes_##Name = sample::enlist(sample::resumptions(), #Name, resume_##Name); \
    static void resume_##Name(sample::Client& client)

#define TICK(Name)                                                                        \
    static void tick_##Name(sample::Client& client);                                      \
    static const bool ticks_##Name = sample::enlist(sample::ticks(), #Name, tick_##Name); \
    static void tick_##Name(sample::Client& client)

#define EACH_STEP(Name)                                                                       \
    static void step_##Name(sample::Client& client);                                          \
    static const bool steps_##Name = sample::enlist(sample::stepDeeds(), #Name, step_##Name); \
    static void step_##Name(sample::Client& client)

#define PAGE(Name, Path)                                                                      \
    static std::string page_##Name(sample::Server& server, const std::string& target);        \
    static const bool isPage_##Name = sample::enlist(sample::sitePages(), Path, page_##Name); \
    static std::string page_##Name([[maybe_unused]] sample::Server& server, [[maybe_unused]] const std::string& target)
