// A monkey that touches what it sees. It prefers what it has seldom touched, and what has just appeared.
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "engine/Label.h"
#include "tests/chance/OtherContent.h"
#include "tests/chance/Play.h"
#include "tests/chance/Sight.h"

using chance::Play;
using chance::Sight;
using chance::Spot;
using chance::Step;
using engine::Point;

namespace {

// Cuts the fractions off, so the step's text holds two whole numbers with a blank between them.
std::string text(Point at) { return std::to_string(int(at.x)) + ' ' + std::to_string(int(at.y)); }

class Monkey {
  public:
    explicit Monkey(Play& play) : m_play(play), m_dice(play.dice) {
        if (!chance::only().empty()) returnTo(chance::only(), 6);
    }
    // Replaces the screens and the share that the constructor may have set.
    void returnTo(const std::string& screens, int percent) {
        m_pictures = shots::pictures(screens);
        m_opens = percent;
    }
    Step choose();

  private:
    Point _anywhere();
    std::string _control();
    std::string _disturb();
    Step _act(const std::string& what, const std::string& rest = "");

    Play& m_play;
    chance::Dice& m_dice;
    // Taken anew by choose(), and read by _control() in the same step.
    Sight m_sight;
    std::map<std::string, int> m_touched;
    std::set<std::string> m_seen;
    std::vector<std::string> m_pictures;  // screens to which the monkey returns in so many percent of its steps
    int m_opens = 0;
};

Point Monkey::_anywhere() {
    const engine::Size window = engine::Director::instance()->getWinSize();
    return {float(m_dice.below(int(window.width))), float(m_dice.below(int(window.height)))};
}

// The pauses 0.5 and 1 are listed twice, so each is drawn in two of nine cases.
Step Monkey::_act(const std::string& what, const std::string& rest) {
    constexpr float Pauses[] = {0, 0.03f, 0.1f, 0.3f, 0.5f, 0.5f, 1, 1, 2};
    return {what, m_dice.of(Pauses), rest};
}

// Needs at least one control in m_sight. A control that wasn't there at the last draw weighs 6,
// another 1, and this is divided by 1 plus the square of the touches of its kind. A new control of
// a kind touched twice weighs 6 / 5 = 1.2, a known one touched three times 1 / 10 = 0.1. No weight
// is 0, as weighed() demands.
std::string Monkey::_control() {
    std::vector<double> weights;
    for (const Spot& spot : m_sight.controls) {
        const double times = m_touched[spot.Kind()];
        weights.push_back((m_seen.contains(spot.name) ? 1 : 6) / (1 + times * times));
    }
    const Spot& spot = m_sight.controls[m_dice.weighed(weights)];
    ++m_touched[spot.Kind()];
    // Replaced only after the weights were made from it. Steps that draw no control leave it
    // alone, so what appeared in the meantime still counts as new.
    m_seen.clear();
    for (const Spot& seen : m_sight.controls) m_seen.insert(seen.name);
    return spot.name;
}

Step Monkey::choose() {
    static const std::string Texts[] = {"7",
                                        "12",
                                        "0",
                                        "99999999999999999999",
                                        "-1",
                                        "Lamp",
                                        "%s%n%d",
                                        "{0}%1",
                                        "<a>&amp;",
                                        "\xD7\xA9\xD7\x9C\xD7\x95",
                                        "/help",
                                        "\xF0\x9F\x98\x80",
                                        std::string(300, 'w')};
    constexpr int Absences[] = {1, 5, 30, 200, 1000, 4000, 30'000}, Waits[] = {1, 3, 10, 30};
    const sample::Server& server = *m_play.game.server;
    // These questions come in order of urgency, and each that isn't answered with a step hands on
    // to the next. A server that is silent or refuses is set right in about one step of five, so
    // the game also has to live with it for a while.
    if ((server.isSilent || server.refuses) && m_dice.hits(20)) return _act("answer");
    if (engine::TextField::focused() && m_dice.hits(40))
        return m_dice.hits(30) ? _act("erase") : _act("type", m_dice.of(Texts));

    if (!m_pictures.empty() && m_play.isHome() && m_dice.hits(m_opens)) return _act("open", m_dice.of(m_pictures));

    m_sight = chance::look();
    const bool isGuided = !m_sight.controls.empty() && m_sight.controls.back().name == "guide";
    if (isGuided && m_dice.hits(60)) return _act("touch", "guide");
    const int way = m_dice.below(100);
    if (way < 5) return _act("back");
    if (way < 6) return _act(m_dice.of(std::array{"silence", "lose", "drop", "midnight"}));
    if (way < 8) return _act("away", std::to_string(m_dice.of(Absences)));
    if (way < 11) return {"wait", float(m_dice.of(Waits)), ""};
    // Without controls all draws from 11 on end here, so _control() is never called on an empty
    // list further down.
    if (way < 16 || m_sight.controls.empty()) return _act("place", text(_anywhere()));
    // If there are no things, these ten in a hundred become drags.
    if (way < 26 && !m_sight.things.empty()) return _act("place", text(m_dice.of(m_sight.things)));
    // The second point is the difference of two places, so the drag can go in any direction.
    if (way < 31) return _act("drag", text(_anywhere()) + ' ' + text(_anywhere() - _anywhere()));
    if (way < 33) return _act("hold", _control());
    return _act("touch", _control() + (m_dice.hits(5) ? " 3" : ""));
}

}  // namespace

struct MonkeyTest : testing::TestWithParam<u32> {};

TEST_P(MonkeyTest, FindsAWayOnWhateverItTouches) {
    constexpr int Steps = 80;
    Play play(GetParam());
    Monkey monkey(play);
    play.run(Steps, [&] { return monkey.choose(); });
}

INSTANTIATE_TEST_SUITE_P(Seed, MonkeyTest, testing::ValuesIn(chance::seeds({1, 3, 4})),
                         testing::PrintToStringParamName());

struct OperatorTest : testing::TestWithParam<u32> {};

TEST_P(OperatorTest, IsPlayedWithWhateverContentThereIs) {
    constexpr int Steps = 80, Opens = 30;
    // Must be made before the game, so that the changed files are there when it starts to read. As
    // it is declared first, it is also destroyed last, and its folder outlives the game.
    const chance::OtherContent content(GetParam());
    Play play(GetParam());
    play.game.battles.reset();  // the referee fights with whole tables
    Monkey monkey(play);
    // Opens screens in 30 of 100 steps at home instead of 6, so that more of the changed files
    // come into use.
    monkey.returnTo(chance::only(), Opens);
    play.run(Steps, [&] { return monkey.choose(); });
}

INSTANTIATE_TEST_SUITE_P(Seed, OperatorTest, testing::ValuesIn(chance::seeds({2})), testing::PrintToStringParamName());
