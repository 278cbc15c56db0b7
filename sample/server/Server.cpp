/*
 * Serves game clients and HTTP requests on one loopback port, with the whole world in one JSON
 * value. Each step accepts connections, runs the deeds of the players in the game, handles what
 * has come in, saves the state and then sends the answers. Answers gather in a client's m_output
 * and pass through its Line to the socket; the Line holds them until the other side has confirmed
 * them. What a broken connection left unconfirmed goes to the player's session, and enter hands it
 * to the connection that resumes with the same key.
 */
#include "sample/server/Server.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <linux/sockios.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>
#define OPENSSL_SUPPRESS_DEPRECATED  // requests are enciphered with single DES
#include <openssl/des.h>

#include <chrono>
#include <filesystem>
#include <fstream>

#include "desktop/TextFile.h"
#include "sample/server/Fault.h"
#include "sample/server/Kept.h"
#include "sample/server/Notice.h"
#include "sample/server/Sessions.h"
#include "sample/server/SlowLine.h"

namespace sample {

namespace {

// The first 4 bytes, length and id, are plain, and so is a rest shorter than a block: of 22 bytes,
// those from 4 to 19 are deciphered and the last two stay. A key of fewer than 8 bytes is filled
// up with zeros; of a longer one the first 8 count.
void decipher(std::string& bytes, const std::string& key) {
    DES_cblock keyBytes{};
    key.copy(reinterpret_cast<char*>(keyBytes), sizeof keyBytes);
    DES_key_schedule schedule;
    DES_set_key_unchecked(&keyBytes, &schedule);
    for (size_t i = 4; i + 8 <= bytes.size(); i += 8) {
        auto* block = reinterpret_cast<DES_cblock*>(&bytes[i]);
        DES_ecb_encrypt(block, block, &schedule, DES_DECRYPT);
    }
}

// Requests that are taken even before the login: _handle neither deciphers nor counts them.
bool isPlain(u16 id) { return id == 503 || id == 551 || id == 562; }

}  // namespace

std::mt19937& dice() {
    static std::mt19937 all{std::random_device{}()};
    return all;
}

// Built on its first use, like the tables below, so that code in other files can add to it before
// main runs, whatever the order of initialisation.
std::map<u16, Answer>& answers() {
    static std::map<u16, Answer> all;
    return all;
}

Deeds& greetings() {
    static Deeds all;
    return all;
}

Deeds& resumptions() {
    static Deeds all;
    return all;
}

Deeds& ticks() {
    static Deeds all;
    return all;
}

Deeds& stepDeeds() {
    static Deeds all;
    return all;
}

std::map<std::string, Keeper>& keepers() {
    static std::map<std::string, Keeper> all;
    return all;
}

std::map<std::string, Session>& sessions() {
    static std::map<std::string, Session> all;
    return all;
}

using Clock = std::chrono::steady_clock;

// The messages on their way to a client
struct Line {
    Clock::time_point busy = Clock::now();  // when it last took or brought anything
    // Sent bytes stay here until all of them are confirmed, because unheard may need them again.
    std::string leaving;
    size_t left = 0;  // how much of `leaving` is sent
    bool wasSilent = false;
    std::deque<std::pair<double, std::string>> onTheWay;  // on a slow line: messages, each with its time of arrival

    bool isBusy() const { return left < leaving.size(); }
    // Called with nothing new as well, to move on what has become due. The loop stops at the first
    // message that isn't due, so none overtakes an earlier one, even if the delay shrinks in
    // between.
    void take(std::string said) {
        if (!said.empty()) onTheWay.emplace_back(SlowLine::now() + SlowLine::seconds, std::move(said));
        for (; !onTheWay.empty() && onTheWay.front().first <= SlowLine::now(); onTheWay.pop_front())
            leaving += onTheWay.front().second;
    }
    size_t arrived(int socket) const {
        int unconfirmed = 0;
        ioctl(socket, SIOCOUTQ, &unconfirmed);
        // The system counts what the other side hasn't confirmed: 500 sent with 200 unconfirmed
        // means that 300 have arrived. The limit keeps the difference from wrapping below zero.
        return left - std::min(left, size_t(unconfirmed));
    }
    std::string unheard(int socket) const {  // in whole messages
        const auto end = [this](size_t at) { return at + Message(leaving.substr(at, 4)).get<u16>(0); };
        size_t first = 0;
        // A message that has arrived in part is repeated whole, since a new connection can't go on
        // in its middle: with messages of 100 and 60 bytes and 130 heard, first stops at 100.
        for (const size_t heard = arrived(socket); first < heard && end(first) <= heard;) first = end(first);
        std::string all = leaving.substr(first);
        for (const auto& [arrival, said] : onTheWay) all += said;
        return all;
    }
};
// Keyed by address: a line must go with its client, or a later client at the same address would
// inherit it.
static std::map<const Client*, Line> s_lines;

// The client that is served now, with his player's state: hundreds of calls ask for it each time.
static std::pair<const Client*, Json::Value*> s_served;

// The shortcut holds during a player's deeds in step. At other times, and for a temporary client
// made by with, the state is looked up by name.
Json::Value& Client::player() { return this == s_served.first ? *s_served.second : server.player(user); }

Server::Server(const std::string& dataFolder, int port) : m_file(dataFolder + "/state.json") {
    std::filesystem::create_directories(dataFolder);
    _load();
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(port);
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    const int reuse = 1;
    m_listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    setsockopt(m_listener, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    if (bind(m_listener, reinterpret_cast<sockaddr*>(&address), size) || listen(m_listener, 16))
        throw std::runtime_error("cannot listen on the loopback address");
    // With port 0 the system picks a free one, which this call tells. isFromAnotherSite compares
    // the Host line with it.
    getsockname(m_listener, reinterpret_cast<sockaddr*>(&address), &size);
    m_port = ntohs(address.sin_port);
}

Server::~Server() {
    disconnect();
    close(m_listener);
}

void Server::disconnect() {
    for (const auto& client : m_clients) {
        close(client->m_socket);
        s_lines.erase(client.get());
    }
    m_clients.clear();
}

Client* Server::player() const {
    const std::vector<Client*> all = players();
    return all.empty() ? nullptr : all.front();
}

std::vector<Client*> Server::players() const {
    std::vector<Client*> playing;
    // Connections without a login and closing ones don't count, so online doesn't find a player
    // whose client is closing.
    for (const auto& client : m_clients)
        if (!client->user.empty() && !client->m_closing) playing.push_back(client.get());
    return playing;
}

Client* Server::online(const std::string& user) const {
    for (Client* client : players())
        if (client->user == user) return client;
    return nullptr;
}

// A client that resumes a session first gets the messages that it has missed, in their order.
void Server::enter(Client& client, const std::string& user, const std::string& key) {
    Client* before = online(user);
    // A second login over the same connection must not close it.
    if (before == &client) before = nullptr;
    Session& session = sessions()[user];
    if (session.key == key) {
        // By age: what an ended connection left, then what the old one sent without confirmation,
        // then what it hasn't sent yet.
        client.m_output += std::exchange(session.unheard, {});
        if (before) client.m_output += s_lines[before].unheard(before->m_socket) + std::exchange(before->m_output, {});
        if (before) s_lines.erase(before);
        if (!SlowLine::repeats) client.m_output.clear();
    } else {
        // Another key starts a new session: what was missed is dropped, and the requests count
        // from 0 again.
        session = {};
        session.key = key;
        sequences[user] = 0;
        if (before) before->send(notice(*before, Notice_OpenedElsewhere));
    }
    if (before) before->close();
    client.user = user;
    client.m_key = key;  // requests are enciphered from now on
}

void Server::with(const std::string& user, const std::function<void(Client&)>& act) {
    if (Client* client = online(user)) return act(*client);
    // Without a connection, what act says is lost with this client, unless act sets onAnswered to
    // receive it.
    Client away(*this, -1);
    away.user = user;
    act(away);
    if (away.onAnswered) away.onAnswered(away.m_output);
}

std::vector<Message> Server::greeting(const std::string& user, std::initializer_list<const char*> names) {
    Client someone(*this, -1);
    someone.user = user;
    for (const char* name : names) greetings().at(name)(someone);
    std::vector<Message> messages;
    // The output is one run of bytes in which each message starts with its own length. The loop's
    // last part erases the message just copied, so that the next one stands in front.
    for (std::string& left = someone.m_output; !left.empty(); left.erase(0, messages.back().bytes().size()))
        messages.emplace_back(left.substr(0, Message(left.substr(0, 4)).get<u16>(0)));
    return messages;
}

// Some seventy functions for each player are too many for every frame. Steps count, too, because the clock may stand
// still.
bool Server::_isTickDue() {
    constexpr int Steps = 6;
    const i64 second = now();
    const bool hasPassed = std::exchange(m_ticked, second) != second;
    // The news flag is cleared in every call, because its exchange comes first. With no news and a
    // clock that stands still, five calls return false and the sixth true.
    if (!std::exchange(m_hasNews, false) && !hasPassed && ++m_steps < Steps) return false;
    m_steps = 0;
    return true;
}

void Server::step(int milliseconds) {
    // While silent, the server neither reads nor sends. The mark lets _receive know later that a
    // pause lies behind it.
    if (isSilent) {
        for (auto& [client, line] : s_lines) line.wasSilent = true;
        return;
    }
    std::vector<pollfd> waiting{{m_listener, POLLIN, 0}};
    // Room for sending is awaited only where something is left to send; otherwise poll would
    // return at once in nearly every step.
    for (const auto& client : m_clients)
        waiting.push_back({client->m_socket, short(POLLIN | (s_lines[client.get()].isBusy() ? POLLOUT : 0)), 0});
    poll(waiting.data(), waiting.size(), milliseconds);
    _accept();
    const bool isTickDue = _isTickDue();
    for (Client* client : players()) {
        s_served = {client, &player(client->user)};
        for (const auto& [name, deed] : stepDeeds()) deed(*client);
        if (!isTickDue) continue;
        for (const auto& [name, tick] : ticks()) tick(*client);
    }
    // A request may replace the player's state, and the client may be deleted below, so these
    // pointers must not outlive the loop.
    s_served = {};
    // An ended client isn't erased yet: what its last requests changed must be saved, and its
    // unheard messages kept.
    for (const auto& client : m_clients) client->m_ended = !_receive(*client);
    _save();  // first, so that nobody is told what could still be lost
    for (const auto& client : m_clients) client->m_ended = client->m_ended || !_deliver(*client);
    std::erase_if(m_clients, [](const auto& client) {
        if (!client->m_ended) return false;
        // If the connection broke, all that the player may have missed waits in his session, the
        // older part first. A client that is closing on the server's part leaves nothing there.
        if (!client->user.empty() && !client->m_closing)
            sessions()[client->user].unheard += s_lines[client.get()].unheard(client->m_socket) + client->m_output;
        close(client->m_socket);
        s_lines.erase(client.get());
        return true;
    });
}

void Server::_accept() {
    // The listener doesn't block, so the loop takes all who wait and ends when none is left.
    for (int socket; (socket = accept4(m_listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC)) >= 0;) {
        const int atOnce = 1;
        setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
        // Accepted and closed at once, so that the client sees an end instead of waiting in the
        // queue.
        if (refuses) {
            close(socket);
            continue;
        }
        m_clients.emplace_back(new Client(*this, socket));
    }
}

// What a client has said before it hung up counts, too, but for what a silent line has swallowed.
bool Server::_receive(Client& client) {
    constexpr int MostBlocks = 256;  // then it's the others' turn
    Line& line = s_lines[&client];
    char block[4096];
    ssize_t size = 1;
    for (int i = 0; i < MostBlocks && (size = recv(client.m_socket, block, sizeof block, 0)) > 0; ++i) {
        client.m_input.append(block, size);
        line.busy = Clock::now();
    }
    // Zero means that the other side has hung up, the two errors that there is nothing more for
    // now. If the limit of 256 blocks, 1 MiB, ended the loop, size is above 0 and the rest is read
    // in the next step.
    const bool hasEnded = size == 0 || (size < 0 && errno != EAGAIN && errno != EWOULDBLOCK);
    if (std::exchange(line.wasSilent, false) && hasEnded) return false;
    // Whoever hasn't logged in, HTTP clients included, is dropped after patience seconds without a
    // byte in either direction.
    if (client.user.empty() && Clock::now() - line.busy > std::chrono::seconds(patience)) return false;
    // _serveHttp leaves its request in m_input, so while a long answer is still being sent, the
    // next step would serve it again.
    if (client.m_closing) client.m_input.clear();
    // A game message isn't mistaken for HTTP: the first two letters of either word, read as a
    // length, give more than 17,000, and _serveGame admits 1024.
    const bool isHttp = client.m_input.starts_with("GET ") || client.m_input.starts_with("POST ");
    isHttp ? _serveHttp(client) : _serveGame(client);
    return !hasEnded;
}

bool Server::_deliver(Client& client) {
    constexpr size_t MostWaiting = 8 << 20;
    if (isSilent) return true;
    Line& line = s_lines[&client];
    std::string said = std::exchange(client.m_output, {});
    // Output for a client without a user, such as a file, isn't made of game messages and skips
    // the slow line.
    client.user.empty() ? void(line.leaving += said) : line.take(std::move(said));
    while (line.isBusy()) {
        const size_t waiting = line.leaving.size() - line.left;
        const ssize_t size = ::send(client.m_socket, &line.leaving[line.left], waiting, MSG_NOSIGNAL);
        if (size <= 0) {
            // A full socket keeps the client for the next step, another error ends it. More than 8
            // MiB waiting for a player ends his session, too; clients without a user are exempt,
            // as files may be larger.
            const bool isFull = errno == EAGAIN || errno == EWOULDBLOCK;
            if (!isFull || client.user.empty() || waiting <= MostWaiting) return isFull;
            sessions().erase(client.user);  // too much was missed to take it up again
            client.close();
            return false;
        }
        line.left += size_t(size);
        line.busy = Clock::now();
    }
    // Emptied once all is confirmed, when unheard would find nothing in it anyway.
    if (line.left && line.arrived(client.m_socket) == line.left) line.leaving.resize(line.left = 0);
    // Reached when the loop has nothing left to send, so a closing HTTP client gets its whole
    // answer before it ends.
    return !client.m_closing;
}

static std::string httpAnswer(const std::string& head, const std::string& text = "") {
    return "HTTP/1.1 " + head + "\r\nContent-Length: " + std::to_string(text.size()) + "\r\nConnection: close\r\n\r\n" +
           text;
}

// A client that has a file's first bytes already gets the rest.
static std::string httpAnswerTo(const std::string& request, const std::string& body) {
    const std::string mark = "Range: bytes=", size = std::to_string(body.size());
    const size_t wish = request.find(mark);
    // The number ends at the dash, so just the start of the range counts: of 1000 bytes, a wish
    // for 400- gets the last 600, marked 400-999/1000. A start of 1000 gets 416, and an empty body
    // means that there is no such file.
    const size_t first = wish == std::string::npos ? 0 : strtoull(&request[wish + mark.size()], nullptr, 10);
    if (body.empty()) return httpAnswer("404 Not Found");
    if (!first) return httpAnswer("200 OK", body);
    if (first >= body.size()) return httpAnswer("416 Range Not Satisfiable\r\nContent-Range: bytes */" + size);
    return httpAnswer("206 Partial Content\r\nContent-Range: bytes " + std::to_string(first) + '-' +
                          std::to_string(body.size() - 1) + '/' + size,
                      body.substr(first));
}

// "": the head has no such line
static std::string httpField(const std::string& head, const std::string& name) {
    const std::string mark = "\r\n" + name + ": ";
    const auto isSame = [](char a, char b) { return tolower(u8(a)) == tolower(u8(b)); };
    const auto found = std::ranges::search(head, mark, isSame);
    // The head was cut before its closing blank line, so the last value may end with the head
    // instead of a line break.
    return found.empty() ? "" : std::string(found.end(), std::find(found.end(), head.end(), '\r'));
}

// Any page in the player's browser can send requests here. The browser says so; the game never sends these lines.
static bool isFromAnotherSite(const std::string& head, int port) {
    // An Origin with any value is refused. The browser says none when the player opened the
    // address himself. Host must be this very address and port, so a page under another name that
    // leads here is refused, and so is a head without a Host.
    const std::string site = httpField(head, "Sec-Fetch-Site");
    return !httpField(head, "Origin").empty() || (!site.empty() && site != "none" && site != "same-origin") ||
           httpField(head, "Host") != "127.0.0.1:" + std::to_string(port);
}

void Server::_serveHttp(Client& client) {
    constexpr size_t MostOfHead = 16 << 10, MostOfForm = 8 << 20;
    const size_t end = client.m_input.find("\r\n\r\n");
    // Until the end is found, find gives the greatest number and min the size of the input, so an
    // unfinished head is limited, too. Nothing is consumed on the way: each step looks at the
    // input from its start until all of it is there.
    if (std::min(end, client.m_input.size()) > MostOfHead) return client.close();
    if (end == std::string::npos) return;
    const std::string head = client.m_input.substr(0, end);
    const bool isForm = head.starts_with("POST ");
    const size_t expected = isForm ? strtoull(httpField(head, "Content-Length").c_str(), nullptr, 10) : 0;
    if (expected > MostOfForm) return client.close();
    if (client.m_input.size() < end + 4 + expected) return;
    if (isFromAnotherSite(head, m_port)) {
        client.m_output += httpAnswer("403 Forbidden");
        return client.close();
    }
    // Makes _save compare the whole state and the next step run the ticks.
    m_handled = m_hasNews = true;
    const size_t start = head.find(' ') + 1;
    const std::string target = head.substr(start, head.find(' ', start) - start);
    // A form is kept as a video whatever its target. If that fails, the empty body turns into a
    // 404.
    const std::string body = !isForm                                      ? _httpBody(target)
                             : _keepVideo(client.m_input.substr(end + 4)) ? R"({"errcode": 0})"
                                                                          : "";
    client.m_output += httpAnswerTo(head, body);
    client.close();
}

void Server::_serveGame(Client& client) {
    constexpr u16 Shortest = 4, Longest = 1024;
    while (client.m_input.size() >= Shortest) {
        const u16 length = Message(client.m_input.substr(0, Shortest)).get<u16>(0);
        // A length includes the 4 bytes of the head. After a wrong one there is no telling where
        // the next message begins. With messages of 12 and 24 bytes and 30 of them here, the first
        // is handled and 18 bytes wait for the rest.
        if (length < Shortest || length > Longest) return client.close();
        if (length > client.m_input.size()) return;
        Message request(client.m_input.substr(0, length));
        client.m_input.erase(0, length);
        _handle(client, std::move(request));
    }
}

static std::vector<u16> idsIn(std::string_view messages) {
    std::vector<u16> ids;
    while (messages.size() >= 4) {
        const Message head(std::string(messages.substr(0, 4)));
        ids.push_back(head.id());
        // At least 4, so that the loop moves on, and at most what is left, so that a wrong length
        // can't run past the end.
        messages.remove_prefix(std::clamp<size_t>(head.get<u16>(0), 4, messages.size()));
    }
    return ids;
}

void Server::_handle(Client& client, Message request) {
    m_handled = m_hasNews = true;
    if (!isPlain(request.id())) {
        if (client.user.empty()) return;  // the client hasn't logged in
        decipher(request.bytes(), client.m_key);
        ++sequences[client.user];
    }
    if (isNoting) requests.push_back(request);
    // Output of deeds or earlier requests may already wait; what follows this point is the answer
    // to this request.
    const size_t before = client.m_output.size();
    const u16 id = request.id();
    const auto scripted = m_scripted.find(request.id());
    const auto usual = answers().find(request.id());
    try {
        // A script goes before the usual answer, and an empty one swallows the request. An id with
        // neither gets no answer.
        if (scripted != m_scripted.end())
            scripted->second ? scripted->second(client, request) : void();
        else if (usual != answers().end())
            usual->second(client, request);
    } catch (const std::exception& fault) {  // a strange request ends its sender's line alone
        Fault::found(id, fault.what());
        client.close();
    }
    if (isNoting) said[id] = idsIn(std::string_view(client.m_output).substr(before));
    // Taken out before the call, so that it runs once and can set another for the next request.
    if (client.onAnswered) std::exchange(client.onAnswered, {})(client.m_output.substr(before));
}

// The file is moved away because the next saves would otherwise replace it.
static void putAside(const std::string& file, std::string faults) {
    const std::string aside = asideOf(file);
    std::error_code failure;
    std::filesystem::rename(file, aside, failure);
    std::ranges::replace(faults, '\n', ' ');
    fprintf(stderr, "server: %s can't be read and is %s now: %s\n", file.c_str(), aside.c_str(), faults.c_str());
}

// Valid JSON isn't enough: a player who is no object would make later lookups of his members
// throw. A state without players is a new world.
static bool isWorld(const Json::Value& state) {
    const auto isObject = [](const Json::Value& value) { return value.isObject(); };
    if (!state.isObject()) return false;
    const Json::Value& players = state["players"];
    return players.isNull() || (players.isObject() && std::ranges::all_of(players, isObject));
}

// Loads the state, or the one before it if the file is damaged.
void Server::_load() {
    for (const std::string& name : {m_file, m_file + ".before"}) {
        std::ifstream file(name);
        std::string faults;
        if (file && Json::parseFromStream(Json::CharReaderBuilder(), file, &state, &faults)) {
            if (isWorld(state)) break;
            faults = "it holds no players";
        }
        // A failed reading may have left a part of the file in it.
        state = Json::Value();
        if (std::filesystem::exists(name)) putAside(name, file.is_open() ? faults : "there is no right to read it");
    }
    m_saved = state;
}

// Copies only what differs, because most players' states stay the same.
static void follow(Json::Value& saved, const Json::Value& now) {
    // Goes down as long as both are objects with the same members. Arrays, plain values and
    // objects whose members differ are copied whole.
    if (saved == now) return;
    if (!saved.isObject() || !now.isObject() || saved.getMemberNames() != now.getMemberNames())
        return void(saved = now);
    for (const std::string& name : now.getMemberNames()) follow(saved[name], now[name]);
}

// Without a request, only players in the game can have changed.
bool Server::_hasChanged() const {
    if (m_handled) return state != m_saved;
    return std::ranges::any_of(players(), [this](const Client* client) {
        return state["players"][client->user] != m_saved["players"][client->user];
    });
}

void Server::_save() {
    if (!isKept) return;
    const auto gather = [this] {
        for (const auto& [name, keep] : keepers()) keep(*this);
    };
    // After a request the keepers write first, so that what they hold takes part in the
    // comparison.
    if (m_handled) gather();
    if (!_hasChanged()) {
        m_handled = false;
        return;
    }
    if (!m_handled) gather();  // otherwise the file would have a war's prizes, but not that it has paid them
    // After a failure m_saved stays behind the state, so later steps try again as long as they
    // differ, but the players are told once.
    const bool wasFull = std::exchange(m_isFull, !_write());
    if (m_isFull) {
        if (wasFull) return;
        fprintf(stderr, "server: the disk is full, nothing is kept\n");
        for (Client* client : players()) client->send(notice(*client, Notice_DiskFull));
        return;
    }
    follow(m_saved, state);
    m_handled = false;
}

// Writes a new file beside the old one, so that a failure leaves the old one whole.
bool Server::_write() const {
    const std::string beside = m_file + ".new";
    std::ofstream file(beside);
    file << state;
    file.close();
    // Opened anew because the stream doesn't offer its descriptor. It must be closed before, so
    // that its bytes are with the system.
    if (const int written = ::open(beside.c_str(), O_RDONLY | O_CLOEXEC); written >= 0) {
        sync_file_range(written, 0, 0, SYNC_FILE_RANGE_WRITE);  // doesn't wait; a power cut could leave an empty file
        ::close(written);
    }
    std::error_code failure;
    // Checked after close, which writes the last bytes and can fail as well.
    if (!file) {
        std::filesystem::remove(beside, failure);
        return false;
    }
    // Between the two renamings the state has no file under its own name; _load would then take
    // the one before it.
    std::filesystem::rename(m_file, m_file + ".before", failure);  // the first time there is no file yet
    std::filesystem::rename(beside, m_file, failure);
    return !failure;
}

}  // namespace sample
