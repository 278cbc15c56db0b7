#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

struct MSG_REQUEST_IR_OPERATE;
struct T_InfinityEvent;

// A layer of the infinity realm, which the player searches. A find fills the screen until he is done with it.
class InfinityRealmExploreFrame : public BaseFrame2 {
  public:
    static inline Single<InfinityRealmExploreFrame> m_pThis;
    InfinityRealmExploreFrame() : BaseFrame2("InfinityRealmExploreFrame.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(int layer);
    // Searching or fighting: the player can't leave meanwhile.
    bool IsExploring() const { return m_isPlaying && !m_isLate; }
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    void AskForHelp(i64 user);  // asks a member for help against the monster

    // ---- the server's answers
    void OperationResult(int event);
    void BeginAnew();  // after a refusal, or when all data came anew: no other answer will come
    // Shows what a fight did to the monster: its remaining strength, and the next event.
    void MonsterFightAnimation(int event, float strength, bool isKilled);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _update(float);
    void _updateShop();

    // ---- the find
    const T_InfinityEvent* _event() const;
    static const char* _pictureOf(const T_InfinityEvent& event);  // event: a monster
    void _refreshEventInfo();
    void _showEntrance(const T_InfinityEvent* event);
    void _showActions(const T_InfinityEvent* event);
    void _showStrength(float percent);
    void _showBosses();
    void _showLabels();
    void _showNotice();

    // ---- the player's actions
    bool _isBusy() const { return m_isWaiting || m_isPlaying; }
    void _send(const MSG_REQUEST_IR_OPERATE& request);
    void _explore();
    void _search();
    void _survey();
    void _fight(bool kills);
    void _run();

    void _switchExploring();
    void _swing();
    void _checkEventInfo();
    void _endFight(bool showsRewards);
    void _killPvp(D_Control* opponent);

    int m_layer = 1, m_event = 0;
    bool m_isWaiting = false, m_isPlaying = false;
    bool m_isLate = false;  // the search plays on, as there is no answer yet
};
