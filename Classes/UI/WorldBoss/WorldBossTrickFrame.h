#pragma once
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/WorldBoss/TrickActions.h"

namespace engine {
class IntervalAction;
}

// A challenge by the Trickster: a few games, one after the other. Each begins at a door, explains itself, takes the
// player's choice, and shows the result. A tap beside the controls skips animations.
class WorldBossTrickFrame : public BaseFrame {
  public:
    static inline Single<WorldBossTrickFrame> m_pThis;
    WorldBossTrickFrame() : BaseFrame("WorldBossTrickNew.xml", Frame_Centred) {}
    void Close(bool animated) override;
    bool KeyBackClick() override;  // as the home button
    void ExitTrick();              // leads back to the Trickster's screen
    void RespMsgChallengeTrick(const MSG_RESP_WORLDBOSS_CHALLENGETRICK* message);
    void RespMsgGetTrickEvent(const MSG_RESP_WORLDBOSS_GETTRICKEVENT* message);
    void RespMsgDealTrickEvent(const MSG_RESP_WORLDBOSS_DEALTRICKEVENT* message);

  private:
    enum E_Step { Step_Door, Step_Effect, Step_Intro, Step_Choice, Step_Sent, Step_Result };
    enum E_Tab { Tab_Door, Tab_Effect = 100 };  // between the two: the games, by kind

    void _initUI() override;
    void _setText() override;
    void _initData() override;

    // ---- from game to game
    void _beginEvent();
    void _changTab(int tab);
    void _autoDoNext();
    void _leave();
    void _playEnteranceEffect();
    void _enterGame(int = 0);
    void _stopEnteranceEffect();
    void _sceneShake();
    void _updateScoreLabel();
    void _showEventPoint();

    // ---- the four games
    struct Panel {
        const char* canvas;
        void (WorldBossTrickFrame::*reset)();
        void (WorldBossTrickFrame::*result)();
    };
    static const std::array<Panel, 5> s_panels;  // by kind of game
    const Panel& _panel() const { return s_panels[m_event.eventKind <= 4 ? m_event.eventKind : 0]; }
    D_Canvas& _canvas(int kind);
    void _initPanels();
    void _beginIntro(std::vector<engine::IntervalAction*> steps);
    void _endIntro();
    void _choose(u32 first, u32 second);

    void _initLuckCards();
    void _resetLuckCard();
    void _dealCards();
    void _pickCard(int card);
    void _updateLuckCardResult();

    void _resetPaidChance();
    void _submitChance();
    void _spin();
    void _finishSpin();
    void _updatePaidChanceResult();

    void _resetHeroMemory();
    void _selectSkill(int skill);
    void _submitSkill();
    void _updateHeroMemoryResult();

    void _resetTrickQuestion();
    void _answer(bool isRight);
    void _updateTrickQuestionResult();

    int m_tab = Tab_Door;
    E_Step m_step = Step_Door;
    int m_eventNo = 0, m_eventCount = 0;
    MSG_RESP_WORLDBOSS_GETTRICKEVENT m_event{};
    MSG_RESP_WORLDBOSS_DEALTRICKEVENT m_result{};
    std::array<UI_ACT::BatchSameAction, 5> m_fades;
    UI_ACT::OneAction m_deck;
    std::array<UI_ACT::OneAction, 6> m_cards, m_scores;
    int m_picked = 0;               // the picked card, from 1
    std::deque<u32> m_rates;        // values still to be shown while the wheel turns
    u16 m_hero = 0;                 // the hero whose skill the question asks for
    std::array<u16, 3> m_skills{};  // the answers
    int m_skill = -1;               // the chosen answer
    i32 m_question = 0;             // the question's place in the table
};
