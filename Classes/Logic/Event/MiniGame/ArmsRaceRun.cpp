/*
 * Begin sets up the run, then Step takes the passed time and opens cards, while Tap, Expire and
 * Close record what becomes of them. Step moves the phases on by the number of closed cards; a
 * slip or a full first combo changes the phase in Tap. After such a combo, time stands still until
 * BeginBonus.
 */
#include "Classes/Logic/Event/MiniGame/ArmsRaceRun.h"

#include "Classes/Logic/Tools/Tool_Text.h"

void ArmsRaceRun::Begin(const MSG_RESP_ARMSRACE_BEGIN& start, const T_MiniGame_ArmsRaceData& race, size_t boxes) {
    constexpr float Countdown = 3;
    *this = {};
    // Just the pointer is kept, so the race has to outlive the run.
    m_race = &race;
    m_boxes.resize(boxes);
    for (const u8 chip : start.cards()) m_left.push_back(chip);
    m_total = int(m_left.size());
    m_target = start.target;
    m_isProtected = start.isProtected == 1;
    m_protections = m_isProtected ? StaticDB::GetMiniGameArmsRaceInfo().ProtectNum : 0;
    m_phase = Phase_Clean;
    // The interval is still 0, so the first wave comes when this has risen from -3 to 0.
    m_elapsed = -Countdown;
}

int ArmsRaceRun::SecondsToStart() const { return std::max(int(std::ceil(-m_elapsed)), 0); }

// ---- time

std::vector<ArmsRaceRun::Card> ArmsRaceRun::Step(float seconds) {
    std::vector<Card> opened;
    if (m_isPausing) return opened;
    m_elapsed += seconds;
    if (m_elapsed < m_interval) return opened;
    _changePhase();
    if (IsBonus()) {
        const T_MiniGame_ArmsRaceStage& bonus = m_race->BonusStage;
        m_interval = float(bonus.interval) / 1000;
        // Bonus cards open one at a time, box by box, and leave out the last box: 9 cards for 10
        // boxes.
        if (!_isBonusDealt()) opened.push_back(_open(m_bonusCards++, m_target, bonus.open));
        m_elapsed = 0;
    } else if (!IsOver() && !m_left.empty()) {
        _openWave(opened);
    }
    return opened;
}

// A phase ends when its cards are used up, or when no card is open and none will come.
void ArmsRaceRun::_changePhase() {
    // Closed bonus cards are counted along with the others. With 20 cards and a BonusNum of 8,
    // each bonus adds 4, so the last one ends at 28.
    const int bonus = m_race->BonusNum, half = bonus / 2;
    const bool isQuiet = _isQuiet(), isDealt = m_left.empty();
    switch (m_phase) {
        case Phase_Clean:
            if (m_closed >= m_total || (isDealt && isQuiet)) m_phase = Phase_Over;
            break;
        case Phase_FirstBonus:
            if (m_closed >= _shown() + half || (_isBonusDealt() && isQuiet)) m_phase = Phase_Later;
            break;
        case Phase_Later:
            // After a slip without an earlier bonus m_bonusCards is still 0, so no bonus cards are
            // expected in the count.
            if (!isDealt || (!isQuiet && m_closed < m_total + (m_hasSlipped && !m_bonusCards ? 0 : half))) break;
            m_phase = m_hasSlipped ? Phase_Over : Phase_LastBonus;
            // The last bonus deals from the first box again.
            m_bonusCards = 0;
            break;
        case Phase_LastBonus:
            if (m_closed >= m_total + bonus || (_isBonusDealt() && isQuiet)) m_phase = Phase_Over;
            break;
        case Phase_Over:
            break;
    }
}

ArmsRaceRun::Card ArmsRaceRun::_open(size_t box, u8 chip, int milliseconds) {
    m_boxes[box] = chip;  // replaces a card in this box, which then never closes
    return {box, chip, float(milliseconds) / 1000};
}

// Cards without a free box wait for the next wave.
void ArmsRaceRun::_openWave(std::vector<Card>& opened) {
    const T_MiniGame_ArmsRaceStage* stage = StaticDB::GetMiniGameArmsRaceStage(m_race->ID, u8(_shown()));
    if (!stage) return m_left.clear();
    m_interval = float(stage->interval) / 1000;
    m_elapsed = 0;
    for (int i = 0; i < stage->cards && !m_left.empty(); ++i) {
        std::vector<size_t> free;
        for (size_t box = 0; box < m_boxes.size(); ++box)
            if (!m_boxes[box]) free.push_back(box);
        if (free.empty()) return;
        opened.push_back(_open(free[size_t(randomBetweenInt(int(free.size()), 0))], m_left.front(), stage->open));
        m_left.pop_front();
    }
}

// ---- cards

bool ArmsRaceRun::_useProtection() { return m_protections > 0 && m_protections--; }

// The card stays in its box, so a tap has to be followed by Close.
bool ArmsRaceRun::Tap(size_t box) {
    if (m_boxes[box] != m_target) {
        ++m_slips;
        if (_useProtection()) return false;
        m_combo = 0;
        m_hasSlipped = true;
        if (m_phase == Phase_Clean) m_phase = Phase_Later;
        return false;
    }
    if (IsBonus()) return ++m_bonusHits;
    ++m_hits;
    m_combo = std::min<u16>(m_combo + 1, m_race->TargetNum);
    m_bestCombo = std::max(m_bestCombo, m_combo);
    if (m_phase == Phase_Clean && !m_race->stages.empty() && m_combo == m_race->stages[0].span) {
        m_phase = Phase_FirstBonus;
        m_isPausing = true;
    }
    return true;
}

void ArmsRaceRun::Expire(size_t box) {
    if (m_boxes[box] == m_target && !IsBonus()) {
        ++m_missed;
        // Protection is used up first, even at a combo of 0. Without it, a miss spoils the run
        // just when there was a combo to lose.
        if (!_useProtection() && std::exchange(m_combo, 0)) m_hasSlipped = true;
    }
    Close(box);
}

void ArmsRaceRun::Close(size_t box) {
    // A box that is already closed isn't counted again.
    if (std::exchange(m_boxes[box], 0)) ++m_closed;
}

std::vector<size_t> ArmsRaceRun::BeginBonus() {
    std::vector<size_t> closing;
    // With a BonusNum of 8 these are boxes 0 to 4. Their cards go back to the front of the queue
    // and don't count as closed.
    for (size_t box = 0; box < m_boxes.size() && int(box) <= m_race->BonusNum / 2; ++box) {
        if (!m_boxes[box]) continue;
        m_left.push_front(std::exchange(m_boxes[box], 0));
        closing.push_back(box);
    }
    m_isPausing = false;
    return closing;
}
