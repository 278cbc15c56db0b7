#pragma once
#include "Classes/UI/Guide/GuideStory.h"
#include "Classes/UI/Guide/IGuideFrame.h"
#include "engine/Touch.h"

class D_Canvas;

// Tells a GuideStory: a speaker with his text, and a hand at the control to touch, while all else is dark. The guide
// takes every touch; a touch on the right place continues the story. If the control doesn't appear after a while, the
// player is free again, and the story begins anew another time.
class GuideFrame : public IGuideFrame, public engine::TouchDelegate {
  public:
    static inline Single<GuideFrame> m_pThis;
    GuideFrame() : IGuideFrame("GuideFrame.xml") {}
    void Begin(E_Guide story) override;
    void Pause() override;
    static void FitFrame(D_Canvas& box);  // the picture behind a speech, in the canvas that holds both
    void Close(bool animated) override;   // the story counts as told to its end, unless it misses its goal
    engine::Node* GetTarget() const;      // the node under the hand; null: any touch continues the story
    bool IsReady() const { return m_shown && m_isTold && m_delay <= 0; }  // ready for a touch
    int GetRow() const { return int(m_row); }

  private:
    void _initUI() override;
    void _setText() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void _tick(float seconds);
    void _begin();
    void _turn(GuideTurn turn = Guide_NextRow);
    void _tell(engine::Node* target);
    bool _mayBeSkipped() const;
    void _speak(GUIDE_NPC_TYPE side, const GuideRow& row, const engine::Node* target);
    void _offerSkip(D_Canvas& speaker, const engine::Node* target);
    void _showPortrait(D_Canvas& speaker, int portrait);
    void _hint(engine::Point tip, int turn);
    void _frame(engine::Node& target);
    void _clear();
    void _finish();
    void _leave();
    bool _isHit(engine::Point at) const;
    bool _isStuck() const;
    void _press();

    E_Guide m_story = Guide_None;
    const GuideTale* m_tale = nullptr;
    std::vector<GuideRow> m_rows;
    size_t m_row = 0;
    bool m_hasBegun = false, m_isTold = false;  // state of the present row
    engine::Ptr<engine::Node> m_target;
    int m_targetZ = 0;
    float m_delay = 0, m_waited = 0, m_missingSince = 0;                     // seconds
    enum E_Press { Press_None, Press_Down, Press_Up } m_press = Press_None;  // state of the control under the hand
    engine::Point m_pressed;
    GUIDE_NPC_TYPE m_speaker = GUIDE_NPC_NONE;  // the last speaker
    std::vector<float> m_heights;               // where the texts stand that have no target, by speaker
};
