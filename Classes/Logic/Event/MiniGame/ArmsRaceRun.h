#pragma once
#include <deque>

#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// One run of the arms race, without its looks. Cards open in waves for a while, each with a chip, and the player has to
// tap cards with the run's chip. Tapping all cards of the first stage in a row begins a bonus, in which every card has
// that chip. So does the end of a run without a mistake.
class ArmsRaceRun {
  public:
    struct Card {
        size_t box;
        u8 chip;
        float seconds;  // how long the card stays open
    };

    void Begin(const MSG_RESP_ARMSRACE_BEGIN& start, const T_MiniGame_ArmsRaceData& race, size_t boxes);
    std::vector<Card> Step(float seconds);  // the cards that open now
    int SecondsToStart() const;             // 0: the run has begun
    bool IsOver() const { return m_phase == Phase_Over; }
    bool IsBonus() const { return m_phase == Phase_FirstBonus || m_phase == Phase_LastBonus; }

    // ---- open cards
    bool Tap(size_t box);                           // true: a hit; false: a mistake
    void Expire(size_t box);                        // the card closes untapped
    void Close(size_t box);                         // after the card was tapped
    bool IsPausing() const { return m_isPausing; }  // the pause before the first bonus
    std::vector<size_t> BeginBonus();               // the boxes that close for the bonus: their cards come again later

    // ---- counts
    u8 Race() const { return m_race ? m_race->ID : 0; }
    u8 Target() const { return m_target; }
    int TargetNum() const { return m_race ? m_race->TargetNum : 0; }
    bool IsProtected() const { return m_isProtected; }
    u16 Hits() const { return m_hits; }
    u16 BonusHits() const { return m_bonusHits; }
    u16 Errors() const { return u16(m_slips + m_missed); }
    u16 Combo() const { return m_combo; }
    u16 BestCombo() const { return m_bestCombo; }
    bool HasSlipped() const { return m_hasSlipped; }  // a mistake that no protection covered

  private:
    enum E_Phase : u8 { Phase_Clean, Phase_FirstBonus, Phase_Later, Phase_LastBonus, Phase_Over };
    int _shown() const { return m_total - int(m_left.size()); }
    bool _isQuiet() const { return std::ranges::count(m_boxes, 0) == std::ssize(m_boxes); }
    bool _isBonusDealt() const { return m_bonusCards + 1 >= m_boxes.size(); }
    void _changePhase();
    Card _open(size_t box, u8 chip, int milliseconds);
    void _openWave(std::vector<Card>& opened);
    bool _useProtection();

    const T_MiniGame_ArmsRaceData* m_race = nullptr;
    std::vector<u8> m_boxes;  // the chips of the open cards; 0: the box is closed
    std::deque<u8> m_left;    // chips of the cards to come
    u8 m_target = 0;
    E_Phase m_phase = Phase_Over;
    bool m_isProtected = false, m_isPausing = false, m_hasSlipped = false;
    int m_total = 0, m_closed = 0, m_protections = 0;
    size_t m_bonusCards = 0;              // cards opened in this bonus
    float m_elapsed = 0, m_interval = 0;  // seconds: since the last wave, and between two waves
    u16 m_hits = 0, m_bonusHits = 0, m_slips = 0, m_missed = 0, m_combo = 0, m_bestCombo = 0;
};
