/*
 * Declares the holder of the state from which the screens of the world tree and its two related
 * events draw. The server's answers enter through the Server_ methods, and GetWorldTreeInfo lends
 * out the result by reference, so a reader who keeps the reference also sees later answers.
 */
#pragma once
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class WorldTreeBaseFrame;

// Sent by MarkGoals with the flag it was given, after m_info has taken it.
inline constexpr NC::Event<bool> WorldTreeGoalsMarked{4293};

// The page of the world tree and of the two events that take turns with it. It keeps the state of all three.
class ActivityExWorldTreeSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExWorldTreeSubFrame> m_pThis;
    const MSG_RESP_AC_WORLDTREE_INFO& GetWorldTreeInfo() const { return m_info; }
    // Before the first info the activity is 0, and the event counts as closed whatever the state
    // says. An event that has ended still counts as open.
    bool IsOpen() const {
        return m_info.activity && (m_info.state == WorldTree_Running || m_info.state == WorldTree_Ended);
    }
    // 0 until the first info has been kept.
    i64 GetEndTime() const { return m_end; }
    void MarkGoals(bool isMarked);
    void Refresh(bool isLoaded) override;

    void Server_RespWorldTreeInfo(const MSG_RESP_AC_WORLDTREE_INFO* message);
    void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message);
    void Server_RespWorldTreeBuy(const MSG_RESP_WORLDTREE_BUY* message);
    void Server_RespWorldTreeAchieveGain(const MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN* message);

  private:
    void _onClickButtonGo() override;
    WorldTreeBaseFrame* _screen() const;
    void _tellNews();
    void _refusePour(int result);
    void _refuseBuy(const MSG_RESP_WORLDTREE_BUY& answer);
    void _count(const MSG_RESP_WORLDTREE_BUY& bought);

    MSG_RESP_AC_WORLDTREE_INFO m_info{};
    i64 m_end = 0;  // in server time
};
