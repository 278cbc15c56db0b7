#pragma once
#include "map/INode.h"
#include "uitoolkit/D_Canvas.h"

class BaseFrame;
class D_ListBox;
enum E_MainTaskClaim : int;
struct ExtBattleTask;
struct T_MainTask;

// The tasks of the present chapter and the reward for all of them, in a list and a canvas of a screen. A claimed task
// leaves the list before the rest is drawn anew.
class MainTaskList {
  public:
    MainTaskList(BaseFrame* screen, const char* list, const char* chapter)
        : m_screen(screen), m_listPath(list), m_chapterPath(chapter) {}

    void Reset();               // at each show
    void Refresh(int claimed);  // 0: nothing was claimed
    bool IsMoving() const { return m_leaving != Idle; }
    bool AwaitsArrow() const;  // a new chapter has come, and nothing points at it
    void SetScrollEnabled(bool enabled);
    // What is to be done, and how far it is: in a canvas with a "TaskLabel" and a "TaskNumLabel".
    static void Describe(D_Canvas& canvas, const ExtBattleTask& task, const T_MainTask& info);

  private:
    D_ListBox& _list() const;
    void _refreshTaskListBox();
    void _fillTask(D_Canvas& row, const ExtBattleTask& task);
    void _refreshChapterRewardCanvas();
    void _receviedBtnClick(E_MainTaskClaim kind, int id);

    // ---- for new players an arrow points at the first button that does something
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
    bool m_hasClaimedChapter = false;
    int m_leaving = Idle;      // the row
    std::vector<int> m_shown;  // the tasks, row by row
    engine::Ptr<INode> m_arrow;
};
