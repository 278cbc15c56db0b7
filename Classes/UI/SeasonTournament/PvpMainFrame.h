#pragma once
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "uitoolkit/RoundMoveCanvas.h"

// The main screen of the season tournament: its sessions, and the three phases of each on a wheel.
class PvpMainFrame : public BaseFrame, public RoundMoveCanvasDelegate {
  public:
    static inline Single<PvpMainFrame> m_pThis;
    PvpMainFrame() : BaseFrame("PvpMain.xml", Frame_Centred | Frame_Mutex) {}
    static int GetSeason();  // the season's stage; 0: there is no season
    void Show() override;    // does nothing between seasons
    void ShowFrame() override;
    void Close(bool animated) override;

    void ShowSession(int id);
    int GetShownSession() const { return m_session; }  // valid also while another screen covers this one
    int GetDivision() const { return m_division; }     // the division that the player looks at
    void SetDivision(int division);

    void RoundMoveCanvasStartRotate() override;
    void RoundMoveCanvasRotating() override {}
    void RoundMoveCanvasEndRotate() override;

  private:
    enum E_Phase { Phase_Preliminaries, Phase_Groups, Phase_Finals, Phase_Count };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _initWheel();
    void _refresh();
    void _back();
    void _openHistory();
    void _openQuiz();

    // ---- the sessions
    void _showSessions();
    void _fillSession(D_Canvas& cell, const T_PvpKingSession& row, const PvpSession& session);
    void _chooseSession(int id);
    void _fillAutomatic(D_Canvas& check, int session);
    void _changeAutomatic(int session);

    // ---- a session's phases
    u8 _stage() const;
    void _showPhases();
    void _select(int phase);
    void _showButtons();
    void _clickPhase(D_Control* item);
    void _enter();
    void _enrol();

    // ---- how the controls come in
    void _playAction();
    void _grow(const char* path, float wait, float seconds, engine::Point from = {},
               std::optional<engine::Point> anchor = {});
    void _drop(const char* path);
    void _playPhases();
    void _playSession(D_Canvas& cell);
    engine::Point _homeOf(const D_Control* control);  // the control's place in the layout

    const T_PvpKingSession* m_shown = nullptr;  // null: the list of sessions is shown
    int m_session = 0, m_division = 0, m_phase = Phase_Count;
    RoundMoveCanvas* m_wheel = nullptr;
    std::array<D_Canvas*, Phase_Count> m_phases{};
    bool m_isRotating = false, m_hasPlayed[2] = {};  // m_hasPlayed: for both tabs
    ReadingSide m_readingSide;
    std::map<const D_Control*, engine::Point> m_homes;
};
