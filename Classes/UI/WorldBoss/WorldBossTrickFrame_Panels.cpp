// The Trickster's four games: a card among six, a wheel of rates, a hero's skill, and a question.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/WorldBoss/WorldBossTrickFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr int Intro = 1000, Spinning = 1001;  // tags of the actions
constexpr int Cards = 6, Skills = 3;

// Rows are indexed by the Trick_ constants, so their order must match them. Row 0 is what _panel
// returns for kind 0 and for kinds above 4; its null pointers mean a caller must test reset and
// result before calling through them.
const std::array<WorldBossTrickFrame::Panel, 5> WorldBossTrickFrame::s_panels{{
    {"EntranceCanvas", nullptr, nullptr},
    {"LuckCardCanvas", &WorldBossTrickFrame::_resetLuckCard, &WorldBossTrickFrame::_updateLuckCardResult},
    {"PaidChanceCanvas", &WorldBossTrickFrame::_resetPaidChance, &WorldBossTrickFrame::_updatePaidChanceResult},
    {"HeroMemoryCanvas", &WorldBossTrickFrame::_resetHeroMemory, &WorldBossTrickFrame::_updateHeroMemoryResult},
    {"TrickQuestionCanvas", &WorldBossTrickFrame::_resetTrickQuestion,
     &WorldBossTrickFrame::_updateTrickQuestionResult},
}};

D_Canvas& WorldBossTrickFrame::_canvas(int kind) { return *Get<D_Canvas>(s_panels[size_t(kind)].canvas); }

// Each element swaps with a random one at or before its place, so it may also stay. Containers of
// zero or one element pass through unchanged, because the loop starts at 1.
template <class T>
static void shuffle(T& all) {
    for (size_t i = 1; i < all.size(); ++i) std::swap(all[i], all[size_t(rand()) % (i + 1)]);
}

// Collects the controls that are animated together in each game and connects the buttons. The
// handlers stay connected from game to game, which is why each of them checks m_step before it
// acts.
void WorldBossTrickFrame::_initPanels() {
    constexpr std::pair<int, const char*> Fading[] = {
        {Trick_LuckCard, "TitleCanvas"},    {Trick_LuckCard, "ScoreCanvas"},   {Trick_PaidChance, "TitleCanvas"},
        {Trick_PaidChance, "ScoreCanvas"},  {Trick_PaidChance, "InfoCanvas"},  {Trick_PaidChance, "SubMitCanvas"},
        {Trick_HeroMemory, "TitleCanvas"},  {Trick_HeroMemory, "ScoreCanvas"}, {Trick_HeroMemory, "HeroCanvas"},
        {Trick_HeroMemory, "SubMitCanvas"}, {Trick_HeroMemory, "InfoCanvas"},  {Trick_Question, "TitleCanvas"},
        {Trick_Question, "ScoreCanvas"},    {Trick_Question, "Bkg"},           {Trick_Question, "NPC"},
        {Trick_Question, "RightCanvas"},    {Trick_Question, "WrongCanvas"},
    };
    for (auto [kind, canvas] : Fading) m_fades[size_t(kind)].AddChildren(_canvas(kind).Get<D_Canvas>(canvas));
    m_fades[Trick_Question].Add(_canvas(Trick_Question).Get("QuestionLabel"));
    _initLuckCards();

    _canvas(Trick_PaidChance).Click("SubMitCanvas", [this] { _submitChance(); });
    _canvas(Trick_HeroMemory).Click("SubMitCanvas", [this] { _submitSkill(); });
    _canvas(Trick_HeroMemory)
        .Get<D_Canvas>("InfoCanvas")
        ->ForEach("Skill%dCanvas", 1, Skills, [this](D_Canvas& skill, int n) {
            m_fades[Trick_HeroMemory].Add(skill.Get("IconImg"));
            skill.OnClick([this, n](D_Control*) { _selectSkill(n - 1); }, Audio_None);
        });
    _canvas(Trick_Question).Click("RightCanvas", [this] { _answer(true); });
    _canvas(Trick_Question).Click("WrongCanvas", [this] { _answer(false); });
}

// ---- shared by all games

void WorldBossTrickFrame::_beginIntro(std::vector<IntervalAction*> steps) {
    m_fades[m_event.eventKind].DoPrep();
    // The card game starts this later, in _dealCards, once the cards leave the deck.
    if (m_event.eventKind != Trick_LuckCard) m_fades[m_event.eventKind].DoAction();
    D_Canvas& canvas = _canvas(m_event.eventKind);
    // An intro still running from before would call _endIntro in the middle of the new one.
    canvas.stopActionByTag(Intro);
    // Whatever steps a game passes in, the choice opens after the last of them.
    steps.push_back(act::call([this] { _endIntro(); }));
    Action* intro = act::sequence(steps);
    intro->setTag(Intro);
    canvas.runAction(intro);
}

// Brings the intro to its final state from any point in it, so it works both as the last step and
// when called early. Stopping the sequence first keeps leftover steps, such as dealing the cards,
// from running after the choice has opened.
void WorldBossTrickFrame::_endIntro() {
    _canvas(m_event.eventKind).stopActionByTag(Intro);
    m_fades[m_event.eventKind].DoEnd();
    if (m_event.eventKind == Trick_LuckCard) {
        m_deck.DoEnd();
        for (int i = 0; i < Cards; ++i) {
            m_scores[size_t(i)].DoEnd();
            m_cards[size_t(i)].DoEnd();
        }
    }
    m_step = Step_Choice;
}

// The step changes before the request goes out, so a second tap fails the Step_Choice test and
// sends nothing. What first and second mean depends on the game; cards and wheel send zeros.
void WorldBossTrickFrame::_choose(u32 first, u32 second) {
    m_step = Step_Sent;
    RequestDealTrickEvent(m_event.eventKind, first, second);
}

// ---- six cards: their values are shown, shuffled and dealt face down

void WorldBossTrickFrame::_initLuckCards() {
    D_Canvas& panel = _canvas(Trick_LuckCard);
    const auto show = [](D_Control& control, auto&) { control.setVisible(true); };
    const auto hide = [](D_Control& control, auto&) { control.setVisible(false); };
    m_deck.Init(panel.Get("CardTopCanvas"), {.prep = show, .act = {}, .end = hide});
    const Point deck = m_deck.Points()[0];
    for (int i = 0; i < Cards; ++i) {
        const auto [card, score] = std::tie(m_cards[size_t(i)], m_scores[size_t(i)]);
        D_Canvas* back = panel.Get<D_Canvas>(FormatText("Card%dCanvas", {i + 1}));
        // A card has two places: 0 is its own spot, 1 is at the deck. It waits hidden at the deck,
        // flies to its spot, and ends there at full size.
        card.Init(back, {.prep =
                             [](D_Control& card, auto& places) {
                                 card.setVisible(false);
                                 card.setPosition(places[1]);
                             },
                         .act =
                             [](D_Control& card, auto& places) {
                                 constexpr float Flight = 0.35f;
                                 const auto turn = [](float x, float y) { return act::scaleTo(Flight / 4, x, y); };
                                 card.setVisible(true);
                                 // Four quarter turns take the width through 0, 0.65, 0 and 1
                                 // while the height grows, which looks like a card flipping as it
                                 // approaches. Together they last 0.35 seconds, as long as the
                                 // flight.
                                 card.setScale(0.1f);
                                 card.runAction(act::together(
                                     {act::moveTo(Flight, places[0]),
                                      act::sequence({turn(0, 0.4f), turn(0.65f, 0.65f), turn(0, 0.85f), turn(1, 1)})}));
                             },
                         .end =
                             [](D_Control& card, auto& places) {
                                 card.setVisible(true);
                                 // Needed after a former game too: _updateLuckCardResult leaves
                                 // the card with width 0.
                                 card.setScale(1);
                                 card.setPosition(places[0]);
                             }});
        card.AddPoint(deck + Point(0, float(panel.Get("CardTopCanvas")->_height() / 3)));
        back->OnClick([this, i](D_Control*) { _pickCard(i + 1); }, Audio_None);
        // A score has three places: 0 its own, 1 the deck, 2 the spot of its card. It ends hidden
        // at place 2, so making it visible later shows it where the card was.
        score.Init(panel.Get(FormatText("Score%dCanvas", {i + 1})),
                   {.prep =
                        [](D_Control& score, auto& places) {
                            score.setVisible(true);
                            score.setPosition(places[0]);
                        },
                    .act = [](D_Control& score, auto& places) { score.runAction(act::moveTo(0.25f, places[1])); },
                    .end =
                        [](D_Control& score, auto& places) {
                            score.setVisible(false);
                            score.setPosition(places[2]);
                        }});
        score.AddPoint(deck);
        score.AddPoint(card.Points()[0]);
    }
}

void WorldBossTrickFrame::_resetLuckCard() {
    // Gathered matches the 0.25 seconds a score needs to reach the deck, and Dealt the 0.35
    // seconds of a card's flight; change them together with _initLuckCards. The whole intro lasts
    // 0.8 + 0.25 + 0.35 = 1.4 seconds.
    constexpr float Shown = 0.8f, Gathered = 0.25f, Dealt = 0.35f;
    D_Canvas& panel = _canvas(Trick_LuckCard);
    m_picked = 0;
    m_deck.DoPrep();
    const std::array<u32, 6> values = m_event.values;
    for (int i = 0; i < Cards; ++i) {
        panel.Text(FormatText("Score%dCanvas.Label", {i + 1}),
                   WorldBossMgr::FormatThousandsSeparator(values[size_t(i)]));
        m_scores[size_t(i)].DoPrep();
        m_cards[size_t(i)].DoPrep();
    }
    const auto gather = [this] {
        for (UI_ACT::OneAction& score : m_scores) score.DoAction();
    };
    _beginIntro({act::delay(Shown), act::call(gather), act::delay(Gathered), act::call([this] { _dealCards(); }),
                 act::delay(Dealt)});
}

void WorldBossTrickFrame::_dealCards() {
    m_deck.DoEnd();
    for (int i = 0; i < Cards; ++i) {
        m_scores[size_t(i)].DoEnd();
        m_cards[size_t(i)].DoAction();
    }
    m_fades[Trick_LuckCard].DoAction();
}

void WorldBossTrickFrame::_pickCard(int card) {
    if (m_step != Step_Choice) return;
    // The card's number isn't sent. It is kept to decide which card turns over first and carries
    // the points from the answer.
    m_picked = card;
    _choose(0, 0);
}

// The picked card shows the player's points; a little later the other cards show theirs.
void WorldBossTrickFrame::_updateLuckCardResult() {
    constexpr float Later = 0.8f, Turn = 0.35f;
    const std::array<u32, 6> dealt = m_event.values;
    std::vector<u32> others(dealt.begin(), dealt.end());
    shuffle(others);
    // Takes out one copy of the player's value, so an equal value on another card survives. With
    // 10, 20, 30, 40, 50, 60 dealt and 30 won, the other cards share 10, 20, 40, 50 and 60. If the
    // value isn't among those dealt, an arbitrary one goes, because five must remain for the five
    // other cards.
    const auto own = std::ranges::find(others, u32(m_result.points));
    others.erase(own == others.end() ? others.begin() : own);
    D_Canvas& panel = _canvas(Trick_LuckCard);
    const int picked = std::max(m_picked, 1);
    for (int n = 1, next = 0; n <= Cards; ++n) {
        const u32 value = n == picked ? u32(m_result.points) : others[size_t(next++)];
        const std::string face = FormatText("Score%dCanvas", {n});
        panel.Text(face + ".Label", WorldBossMgr::FormatThousandsSeparator(value));
        panel.Get(FormatText("Card%dCanvas", {n}))
            ->runAction(act::sequence({act::delay(n == picked ? 0 : Later), act::scaleTo(Turn, 0, 1),
                                       act::call([&panel, face] { panel.Visible(face); })}));
    }
    _showEventPoint();
}

// ---- a wheel of rates, which turns until it shows the drawn one

void WorldBossTrickFrame::_resetPaidChance() {
    const std::array<u32, 6> values = m_event.values;
    D_Canvas& panel = _canvas(Trick_PaidChance);
    panel.Visible("SubMitCanvas");
    panel.Text("InfoCanvas.RangeLabel", "%d%%-%d%%", int(values[0]), int(values[1]));
    panel.Get("InfoCanvas.RangeLabel")->stopActionByTag(Spinning);
    m_rates.clear();
    _beginIntro({act::delay(UI_ACT::BatchSameAction::Seconds)});
}

void WorldBossTrickFrame::_submitChance() {
    constexpr int Most = 100;
    if (m_step != Step_Choice) return;
    const std::array<u32, 6> values = m_event.values;
    _canvas(Trick_PaidChance).Visible("SubMitCanvas", false);
    _choose(0, 0);
    // Draws 100 rates between the two limits. The factor maps a 31-bit rand() to a share of the
    // range: with limits 20 and 80 and a rand() of 2^30, the rate is 20 + 60 * 0.5 = 50. std::min
    // keeps the unsigned difference from wrapping if the limits are reversed; the rates then all
    // equal values[0].
    for (int i = 0; i < Most; ++i)
        m_rates.push_back(values[0] +
                          u32(float(values[1] - std::min(values[0], values[1])) * float(rand()) * 0x1p-31f));
    Action* spin = act::forever(act::sequence({act::delay(0.2f), act::call([this] { _spin(); })}));
    spin->setTag(Spinning);
    _canvas(Trick_PaidChance).Get("InfoCanvas.RangeLabel")->runAction(spin);
    // Shows the first rate at once, since the action waits 0.2 seconds before its first call. The
    // 100 rates last about 20 seconds.
    _spin();
}

void WorldBossTrickFrame::_spin() {
    if (m_rates.empty()) return _finishSpin();
    _canvas(Trick_PaidChance).Text("InfoCanvas.RangeLabel", "%u%%", m_rates.front());
    m_rates.pop_front();
}

// Stops the wheel and, if the result is there, shows the drawn rate. If the rates ran out before
// it came, the last random rate stays on the label and _updatePaidChanceResult calls this again
// later.
void WorldBossTrickFrame::_finishSpin() {
    D_Canvas& panel = _canvas(Trick_PaidChance);
    panel.Get("InfoCanvas.RangeLabel")->stopActionByTag(Spinning);
    m_rates.clear();
    if (m_step != Step_Result) return;  // the answer hasn't come yet
    panel.Text("InfoCanvas.RangeLabel", "%d%%", int(m_result.outcome));
    _showEventPoint();
}

void WorldBossTrickFrame::_updatePaidChanceResult() {
    constexpr size_t StillShown = 3;
    if (m_rates.empty()) return _finishSpin();
    // Lets the wheel run out instead of stopping dead: the front three rates stay, and the fourth
    // tick from here finds the queue empty and finishes, after at most 0.8 seconds. A queue of
    // four or fewer is left as it is.
    if (m_rates.size() > StillShown + 1) m_rates.resize(StillShown);
}

// ---- the skill of a hero

static u16 skillOf(u16 hero) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero);
    return info ? u16(info->Skill1) : u16(0);
}

void WorldBossTrickFrame::_resetHeroMemory() {
    StaticDB::GetHeroManualInfo(0);  // loads the table
    std::vector<u16> heroes;
    for (const auto& [id, entry] : StaticDB::GetHeroManual())
        if (skillOf(id)) heroes.push_back(id);
    shuffle(heroes);
    // Zero marks a free slot. It can't be mistaken for a skill, because heroes without one were
    // left out above.
    m_skills = {};
    size_t count = 0;
    // Takes the first three different skills in shuffled order: heroes with skills 7, 7, 9 and 4
    // give 7, 9, 4. The front hero's skill always gets in, so the right answer is among the
    // choices.
    for (u16 hero : heroes)
        if (count < m_skills.size() && !std::ranges::count(m_skills, skillOf(hero))) m_skills[count++] = skillOf(hero);
    m_hero = heroes.empty() ? u16(0) : heroes.front();
    // Without this the right answer would always stand in the first cell.
    shuffle(m_skills);
    m_skill = -1;

    D_Canvas& panel = _canvas(Trick_HeroMemory);
    panel.Visible("SubMitCanvas");
    if (const T_HeroInfo* info = StaticDB::GetHeroInfo(m_hero)) {
        panel.Image("HeroCanvas.HeroImg", GetHeroPortrait(*info));
        panel.TextId("InfoCanvas.NameLabel", info->NameID);
    }
    panel.Get<D_Canvas>("InfoCanvas")->ForEach("Skill%dCanvas", 1, Skills, [this](D_Canvas& cell, int n) {
        const T_SkillInfo* skill = StaticDB::GetSkillInfo(m_skills[size_t(n - 1)], 1);
        cell.Visible({{"SelectImg", false}, {"RightImg", false}, {"WrongImg", false}});
        cell.Grey("IconImg", false);
        cell.Get("IconImg")->StopUIEffect();
        if (skill) cell.Image("IconImg", "icon/skillnew/%s.png", std::string(skill->Icon.data()));
    });
    _beginIntro({act::delay(UI_ACT::BatchSameAction::Seconds)});
}

void WorldBossTrickFrame::_selectSkill(int skill) {
    constexpr int Chosen = 318;
    if (m_step != Step_Choice || m_skill == skill) return;
    m_skill = skill;
    _canvas(Trick_HeroMemory)
        .Get<D_Canvas>("InfoCanvas")
        ->ForEach("Skill%dCanvas", 1, Skills, [&](D_Canvas& cell, int n) {
            cell.Visible("SelectImg", n - 1 == skill);
            cell.Get("IconImg")->StopUIEffect();
            if (n - 1 == skill) cell.Get("IconImg")->PlayUIEffect(Chosen);
        });
}

void WorldBossTrickFrame::_submitSkill() {
    if (m_step != Step_Choice || m_skill < 0) return;
    _canvas(Trick_HeroMemory).Visible("SubMitCanvas", false);
    _choose(m_hero, m_skills[size_t(m_skill)]);
}

void WorldBossTrickFrame::_updateHeroMemoryResult() {
    _canvas(Trick_HeroMemory)
        .Get<D_Canvas>("InfoCanvas")
        ->ForEach("Skill%dCanvas", 1, Skills, [this](D_Canvas& cell, int n) {
            // The right cell is marked whatever the player chose; if outcome is 0, the chosen cell
            // gets the wrong mark as well.
            const bool isWrong = !m_result.outcome && n - 1 == m_skill;
            cell.Visible({{"RightImg", m_skills[size_t(n - 1)] == skillOf(m_hero)}, {"WrongImg", isWrong}});
            if (isWrong) cell.Grey("IconImg");
        });
    _showEventPoint();
}

// ---- a question

void WorldBossTrickFrame::_resetTrickQuestion() {
    const std::vector<T_WB_Trick_QA>& all = StaticDB::GetWorldBossQuestions();
    D_Canvas& panel = _canvas(Trick_Question);
    // Avoids a remainder by zero. With an empty table the label gets text 0 and _answer sends
    // nothing.
    m_question = all.empty() ? 0 : rand() % i32(all.size());
    panel.Visible({{"RightCanvas", true}, {"WrongCanvas", true}});
    panel.TextId("QuestionLabel", all.empty() ? 0 : all[size_t(m_question)].textId);
    _beginIntro({act::delay(UI_ACT::BatchSameAction::Seconds)});
}

void WorldBossTrickFrame::_answer(bool isRight) {
    const std::vector<T_WB_Trick_QA>& all = StaticDB::GetWorldBossQuestions();
    if (m_step != Step_Choice || all.empty()) return;
    _canvas(Trick_Question).Visible({{"RightCanvas", false}, {"WrongCanvas", false}});
    _choose(u32(all[size_t(m_question)].textId), isRight);
}

// Relies on m_question still holding the index drawn in _resetTrickQuestion. A nonzero outcome
// picks text1Id, zero picks text2Id.
void WorldBossTrickFrame::_updateTrickQuestionResult() {
    const std::vector<T_WB_Trick_QA>& all = StaticDB::GetWorldBossQuestions();
    D_Canvas& panel = _canvas(Trick_Question);
    panel.Visible({{"RightCanvas", false}, {"WrongCanvas", false}});
    if (!all.empty())
        panel.TextId("QuestionLabel",
                     m_result.outcome ? all[size_t(m_question)].text1Id : all[size_t(m_question)].text2Id);
    _showEventPoint();
}
