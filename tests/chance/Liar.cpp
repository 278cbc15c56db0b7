// A server that lies: it sends real answers with a field changed, too short, too long, twice or at a wrong time.
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "desktop/studio/Shots.h"
#include "tests/chance/Play.h"
#include "tests/chance/Sight.h"
#include "tests/support/Sanitizers.h"

using chance::Deed;
using chance::Dice;
using chance::Play;
using chance::Step;

namespace {

constexpr size_t Head = sizeof(MsgHead), Longest = 1024;

// ---- bytes in steps: "12:ff00 40:01" writes two bytes at 12 and one at 40

std::string written(const std::string& bytes, size_t at) {
    // The bytes are read as u8, because a negative char would be widened to an int and printed as
    // ffffffff. The text begins with a blank, so pieces can be joined as they are: the bytes ff 00
    // at 12 become " 12:ff00".
    std::string text;
    char two[3];
    for (u8 byte : bytes) snprintf(two, sizeof two, "%02x", byte), text += two;
    return ' ' + std::to_string(at) + ':' + text;
}

// Reads pieces until one doesn't fit the pattern. Of "12:ff00" the first pair of digits goes to
// byte 12 and the second to 13. A single digit left at the end is ignored, and what would lie at
// or beyond `length` is dropped. A later piece overwrites an earlier one at the same place.
void write(std::istream& pieces, char* message, size_t length) {
    char colon;
    std::string text;
    for (size_t at; pieces >> at >> colon >> text;)
        for (size_t i = 0; 2 * i + 1 < text.size() && at + i < length; ++i)
            message[at + i] = char(std::stoi(text.substr(2 * i, 2), nullptr, 16));
}

// The bytes of a message that aren't 0, in pieces like those above.
std::string written(const std::string& message) {
    std::string text;
    // Each turn takes the bytes up to the next zero, then goes on behind that zero. If bytes 12,
    // 13 and 15 are set and 14 isn't, two pieces come out, at 12 and at 15. After the last zero,
    // find gives npos, which min turns into the message's end.
    for (size_t i = Head, end; i < message.size(); i = end + 1) {
        end = std::min(message.find('\0', i), message.size());
        if (end > i) text += written(message.substr(i, end - i), i);
    }
    return text;
}

// ---- the messages that have arrived, and the changes to the next ones

std::map<u16, std::string> s_samples;
// Several changes may wait for the same id. Each is used up by one message.
std::multimap<u16, std::string> s_changes;

std::map<u32, Route::Handler>& handlers() {
    static std::map<u32, Route::Handler> all;
    return all;
}

// Stands in for the handler of each message. It keeps the latest message of each id as a sample,
// before any change is written, so that altered bytes don't get into the sample. Then it changes
// the message in place, because the real handler is given the same pointer.
void arrive(const char* message) {
    MsgHead head;
    std::memcpy(&head, message, sizeof head);
    s_samples[head.id] = std::string(message, head.length);
    if (const auto change = s_changes.find(head.id); change != s_changes.end()) {
        std::istringstream pieces(change->second);
        // The stream has its own copy of the text, so the entry can go before the pieces are
        // written.
        s_changes.erase(change);
        write(pieces, const_cast<char*>(message), Longest);
    }
    handlers().at(head.id)(message);
}

// Puts `arrive` before all handlers. Call it before the first message, because the game reads the table of handlers
// then.
void listen() {
    // The old list is taken away first, and its handlers are kept in the map. The test calls this
    // again for the next seed, when the list already leads to `arrive`; emplace doesn't replace an
    // id that is known, so the real handlers stay and `arrive` never calls itself.
    for (const Route* route = std::exchange(Route::first, nullptr); route; route = route->next)
        handlers().emplace(route->id, route->run);
    for (const auto& [id, run] : handlers()) new Route(id, arrive);
}

// ---- pages that the game reads: what gives an address, a name or a file's name in one of them may be as long as it
// likes

constexpr const char *Configuration = "/server_config", *Pages[] = {Configuration, "/events", "/notices", "/shop"};

// Text or an attribute's value ends where '<' or a quote follows a letter or digit. In <a
// id="7">x</a> these are the places behind 7 and behind x; a `value` of 3 takes 3 % 2 = 1, the
// second. The cast to u8 is needed because isalnum isn't defined for negative chars. A page
// without such a place stays as it is.
void lengthen(std::string& page, size_t value, size_t bytes) {
    std::vector<size_t> ends;
    for (size_t i = 1; i < page.size(); ++i)
        if ((page[i] == '<' || page[i] == '"') && isalnum(u8(page[i - 1]))) ends.push_back(i);
    if (!ends.empty()) page.insert(ends[value % ends.size()], bytes, 'w');
}

const Deed s_deeds[] = {
    {"lengthen",
     [](Play& play, std::istream& rest) {
         std::string path;
         size_t value = 0, bytes = 0;
         rest >> path >> value >> bytes;
         const auto page = sample::sitePages().find(path);
         if (page == sample::sitePages().end()) return;
         // The page is made anew each time, so a second lengthening replaces the first instead of
         // adding to it.
         std::string& said = play.game.server->pages[path] = page->second(*play.game.server, path);
         lengthen(said, value, bytes);
     }},
    {"login",
     [](Play& play, std::istream&) {
         // The login starts while the city may still be shown, so being home counts as arrival
         // only after it was left. An alert ends the wait too, and so does the limit of frames if
         // neither comes.
         bool hasLeft = false;
         int frames = 2000;
         play.logIn([&] {
             hasLeft |= !play.isHome();
             return --frames < 0 || (hasLeft && (play.isHome() || AlertFrame::m_pThis.Shown()));
         });
         play.game.server->pages.erase(Configuration);  // it may name a server that doesn't exist
     }},
    {"say",
     [](Play& play, std::istream& rest) {
         size_t id = 0, length = Head;
         rest >> id >> length;
         // Clamped before it is narrowed to u16, so that a huge length can't wrap round to a small
         // one, and the head has room in any case.
         sample::Message message(u16(id), u16(std::clamp(length, Head, Longest)));
         write(rest, message.bytes().data(), message.bytes().size());
         if (sample::Client* player = play.game.server->player()) player->send(message);
     }},
    {"alter",
     [](Play&, std::istream& rest) {
         // The pieces are kept as text and parsed only when a message with this id arrives.
         size_t id = 0;
         std::string pieces;
         rest >> id;
         std::getline(rest, pieces);
         s_changes.emplace(u16(id), pieces);
     }},
    {"open",
     [](Play&, std::istream& rest) {
         std::string screen;
         rest >> screen;
         // On the title page the game's screens would outlive the objects that they show.
         if (GameLogic::m_pThis->GetState() >= State_HomeCity) shots::open(screen);
     }},
    {"close",
     [](Play&, std::istream&) {
         AlertFrame::m_pThis->Close(false);
         FrameManager::m_pThis->PopToMain();
     }},
};

class Liar {
  public:
    explicit Liar(Play& play) : m_play(play), m_dice(play.dice), m_pictures(shots::pictures(chance::only())) {
        // In the city nobody can leave these, nor the guide's screens if no guide is under way.
        static const std::set<std::string> Curtains{"InterludeCloudFrame", "LoginFrame", "ShadeFrame"};
        std::erase_if(m_pictures,
                      [](const std::string& name) { return Curtains.contains(name) || name.starts_with("Guide"); });
    }
    Step choose();

  private:
    u16 _id();
    std::string _field(const std::string& sample);
    Step _lie();

    Play& m_play;
    Dice& m_dice;
    std::vector<std::string> m_pictures;
    std::set<u16> m_before;  // messages that had arrived before the shown screen opened
};

// The id of a message: mostly of one that came with the shown screen.
u16 Liar::_id() {
    // Before the first screen is opened m_before is empty, so all samples count as fresh, even
    // those that an earlier seed left in s_samples.
    std::vector<u16> fresh;
    for (const auto& [id, sample] : s_samples)
        if (!m_before.contains(id)) fresh.push_back(id);
    return !fresh.empty() && m_dice.hits(60) ? m_dice.of(fresh) : u16(m_dice.of(handlers()).first);
}

std::string Liar::_field(const std::string& sample) {
    static const std::string Texts[] = {"%s%n%d%x",
                                        "<a>&amp;</b",
                                        "{0}{1}{99999}",
                                        "\n\n\n\n",
                                        "\xff\xfe\xfd",
                                        "-1,-1;-1",
                                        "../../../../tmp/hostile",
                                        "\xe2\x80\xae\xd7\xa9",
                                        std::string(200, 'w'),
                                        "http://127.0.0.1/" + std::string(900, 'w')};
    static const u64 Numbers[] = {0,
                                  1,
                                  2,
                                  5,
                                  100,
                                  127,
                                  128,
                                  255,
                                  256,
                                  9999,
                                  32'767,
                                  32'768,
                                  65'535,
                                  100'000,
                                  0x7fffffff,
                                  0x80000000,
                                  0xfffffffe,
                                  0x7fffffffffffffff,
                                  0x8000000000000000,
                                  ~0ull};
    constexpr size_t Sizes[] = {1, 2, 4, 4, 8};
    const size_t size = m_dice.of(Sizes), end = std::max(sample.size(), Head + 1);
    std::vector<size_t> used;
    for (size_t i = Head; i < sample.size(); ++i)
        if (sample[i]) used.push_back(i);
    // In 60 of 100 cases the place is that of a byte that isn't 0, where the message is known to
    // hold something. A sample of zeros has none, so there any place will do.
    size_t at = used.empty() || m_dice.hits(40) ? Head + size_t(m_dice.below(int(end - Head))) : m_dice.of(used);
    if (m_dice.hits(15)) return written(m_dice.of(Texts), at);
    // Goes down to a multiple of the number's size, but of no more than 4: place 23 becomes 20 for
    // sizes 4 and 8, and 22 for size 2. The head is never touched.
    at = std::max(at - at % std::min<size_t>(size, 4), Head);
    const u64 value = m_dice.hits(30) ? u64(m_dice.below(300)) : m_dice.of(Numbers);
    // Takes the first bytes of the number as it lies in memory. On a little-endian machine these
    // are the low ones: 32'768 gives 00 80 in two bytes, but just 00 in one.
    return written(std::string(reinterpret_cast<const char*>(&value), size), at);
}

Step Liar::_lie() {
    const u16 id = _id();
    const auto known = s_samples.find(id);
    // For an id that hasn't arrived yet the lie is built on 400 zeros.
    std::string sample = known == s_samples.end() ? std::string(400, '\0') : known->second;
    // Both changes of length can meet: a sample that was cut is then filled up to Longest with ff,
    // from the cut on.
    if (m_dice.hits(6)) sample.resize(Head + size_t(m_dice.below(int(sample.size()))));
    if (m_dice.hits(4)) sample.resize(Longest, '\xff');
    std::string fields;
    for (int left = m_dice.hits(75) ? 1 : 5; left > 0; --left) fields += _field(sample);
    // Only the changed fields are kept here, because the rest comes from the real message. The
    // sample's new length plays no part.
    if (m_dice.hits(10)) return {"alter", 0, std::to_string(id) + fields};
    // The fields come after the sample's bytes, because the later piece wins where they overlap.
    return {"say", m_dice.hits(60) ? 0 : 0.1f,
            std::to_string(id) + ' ' + std::to_string(std::max<size_t>(sample.size(), 40)) + written(sample) + fields};
}

Step Liar::choose() {
    if (!m_play.isHome() && m_dice.hits(25)) return {"home", 0.3f, ""};
    // One draw is split by rising limits: 14 of 100 steps open a screen, 4 close, 2 go back, and
    // so on. The 23 steps from 25 to 47 touch something, or lie if there is nothing to touch. The
    // rest, 52 of 100, are lies.
    const int way = m_dice.below(100);
    if (way < 14) {
        // Taken just before the screen opens, so that only ids that arrive for the first time from
        // now on count as coming with it.
        m_before.clear();
        for (const auto& [id, sample] : s_samples) m_before.insert(id);
        return {"open", 0.3f, m_dice.of(m_pictures)};
    }
    if (way < 18) return {"close", 0.1f, ""};
    if (way < 20) return {"back", 0.3f, ""};
    if (way < 22) return {"wait", m_dice.hits(50) ? 1.f : 30.f, ""};
    if (way < 24) {
        constexpr int Lengths[] = {300, 1100, 5000, 70'000};
        return {"lengthen", 0, FormatText("%s %d %d", {m_dice.of(Pages), m_dice.below(500), m_dice.of(Lengths)})};
    }
    if (way < 25) return {"login", 1, ""};
    if (way < 48)
        if (const std::vector<chance::Spot> spots = chance::look().controls; !spots.empty())
            return {"touch", 0.3f, m_dice.of(spots).name};
    return _lie();
}

}  // namespace

struct LiarTest : testing::TestWithParam<u32> {};

TEST_P(LiarTest, HarmsNobody) {
    constexpr int Steps = 120;
    sanitizers::allowOverflow = true;
    listen();
    Play play(GetParam());
    play.game.battles.reset();  // the referee isn't told what the server makes up
    Liar liar(play);
    // Each step is chosen only when it is due, because the choice depends on the samples, controls
    // and place in the game that the earlier steps left.
    play.run(Steps, [&] { return liar.choose(); });
}

INSTANTIATE_TEST_SUITE_P(Seed, LiarTest, testing::ValuesIn(chance::seeds({2, 3, 4})),
                         testing::PrintToStringParamName());
