#pragma once
#include "Classes/Logic/Game/Guide.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class Building;
class IGuideFrame;

// The guide's stories: which were told, which one runs, and which comes next. The server keeps the progress, a bit for
// each finished story; a story that was broken off begins anew when its time comes again.
class StepManager {
  public:
    static inline Single<StepManager> m_pThis;
    StepManager();

    // ---- progress
    void SetGuide(const BigNumber& progress, int generation, int);
    void OfferOtherAccount(E_Guide story);
    void FinishGuide(E_Guide story);
    void FinishGuide(const BigNumber& bit);
    void ResetGuideSubStep(E_Guide story);  // the story may be told again
    bool IsGuideFinish(E_Guide story) const { return IsGuideFinish(BitOf(story)); }
    bool IsGuideFinish(const BigNumber& bit) const;

    // ---- the story that runs
    bool IsGuide();
    BigNumber GetCurGuideSub() const { return BitOf(m_current); }  // the running story's bit
    E_Guide GetCurrent() const { return m_current; }
    bool Pause();       // breaks the story off, if the game's state allows it
    void GiveUp();      // the story can't go on: it isn't tried again before the next login
    void CloseGuide();  // closes the finished story
    void ResetAll();

    // ---- the next one
    void checkStep(bool delayed);
    void checkDelayStep();
    void PushGuideDelayCheck(E_Guide story);
    bool HasDelayStep(E_Guide story) const { return std::ranges::count(m_delayed, story) > 0; }
    bool CheckGuideByFormShow(E_Guide story);  // begins the story now, if that is allowed

    // ---- what opens stories
    void BuildCompleted(Building* building, bool quiet);
    void UpdatePlayerPower();
    void EndlessGuideCheck();

  private:
    bool _isOff() const;
    bool _begin(E_Guide story);
    bool _beginFirst(std::vector<E_Guide> stories);
    void _stop();
    void _offer(E_Guide story);

    BigNumber m_progress{-1, 0};
    E_Guide m_current = Guide_None;
    IGuideFrame* m_screen = nullptr;
    std::vector<E_Guide> m_opening, m_delayed;
    std::set<E_Guide> m_givenUp;
    bool m_pausing = false;
};
