#pragma once
#include "map/INode.h"
#include "uitoolkit/D_Canvas.h"

class BaseFrame;
class D_ListBox;
enum E_MainTaskClaim : int;
struct ExtBattleTask;
struct T_MainTask;
struct TypeResInfoBig;

// The tasks of the present chapter, in a screen's list, and the reward for the whole chapter, in a canvas. A claimed
// task leaves the list before the rest is updated.
class MainTaskList {
  public:
    // pop: seconds that the rewards of a claimed task take
    MainTaskList(BaseFrame* screen, const char* list, const char* chapter, float pop = 0.5f)
        : m_screen(screen), m_listPath(list), m_chapterPath(chapter), m_pop(pop) {}

    void Reset();               // call whenever the screen opens
    void Refresh(int claimed);  // 0: nothing was claimed
    bool IsMoving() const { return m_leaving != Idle; }
    bool AwaitsArrow() const;  // true: a new chapter has begun, and no arrow points at it yet
    void SetScrollEnabled(bool enabled);
    // Shows a task and its progress in a canvas with a "TaskLabel" and a "TaskNumLabel".
    static void Describe(D_Canvas& canvas, const ExtBattleTask& task, const T_MainTask& info);

  private:
    D_ListBox& _list() const;
    void _refreshTaskListBox();
    void _fillTask(D_Canvas& row, const ExtBattleTask& task);
    void _refreshChapterRewardCanvas();
    void _showRewards(D_Canvas& canvas, const std::vector<TypeResInfoBig>& rewards);
    void _receviedBtnClick(E_MainTaskClaim kind, int id);

    // ---- an arrow shows new players the first button that they need
    void _pointAt(D_Control* button);
    void _removeArrow();

    // ---- a claimed task leaves
    void _itemAction(int task);
    void _hideAction();
    void _listAction();
    void _MoveListFinish();

    static constexpr int Idle = -1;
    BaseFrame* const m_screen;
    const char *const m_listPath, *const m_chapterPath;
    const float m_pop;
    bool m_hasClaimedChapter = false;
    int m_leaving = Idle;      // row of the claimed task
    std::vector<int> m_shown;  // ids of the tasks, row by row
    engine::Ptr<INode> m_arrow;
};
