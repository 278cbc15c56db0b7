#pragma once
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Goals of the world tree: rewards for the player's own waterings, and for those of his alliance.
class WorldTreeAchievementFrame : public FormBase {
  public:
    static inline Single<WorldTreeAchievementFrame> m_pThis;
    WorldTreeAchievementFrame() : FormBase("WorldTreeAchievement.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(T_ThemeActivityMode mode);
    void Server_RespWorldTreeAchieveInfo(const MSG_RESP_WORLDTREE_ACHIEVEMENT_INFO* message);
    void Server_RespWorldTreeAchieveGain(const MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN* message);

  private:
    struct Goal {
        const T_WorldTreeReward* row;
        i64 progress;
        bool isClaimed;
        bool IsReached() const { return progress >= row->TypeFirst; }
        int Order() const { return isClaimed ? 2 : IsReached() ? 0 : 1; }
        bool operator==(const Goal& other) const { return row == other.row; }
    };
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _listGoals();
    void _fill(D_Canvas& row, const Goal& goal, size_t list);
    void _click(const Goal& goal);

    T_ThemeActivityMode m_mode = Theme_WorldTree;
    size_t m_tab = 0;       // 1: the alliance's goals
    bool m_isTold = false;  // how far they are, since the window was opened
    MSG_RESP_WORLDTREE_ACHIEVEMENT_INFO m_info{};
    std::array<D_ListBox_Binder<Goal>, 2> m_goals;
};
