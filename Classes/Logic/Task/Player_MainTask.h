#pragma once
#include "Classes/Logic/Player/My.h"

enum E_MainTaskClaim : int;
struct ExtBattleTask;
struct T_MainTask;
union MSG_RESP_MAIN_TASK_INFO;
union MSG_RESP_MAIN_TASK_REWARD;

// The chapter of main tasks that the player has reached.
class Player_MainTask {
  public:
    int GetMainTaskChapter();  // from 1
    bool IsChapterRewardTaken();
    bool IsMainTaskOpen();  // true: there is a chapter to finish
    // Tasks with a reward to claim first, then open ones, then claimed ones.
    const std::vector<ExtBattleTask>& GetMainTasks();
    const T_MainTask* GetMainTask(int task);  // null: the chapter has no such task
    void MyRequestTaskReward(E_MainTaskClaim kind, int id);

    void Server_RespTaskInfo(const MSG_RESP_MAIN_TASK_INFO* message);
    void Server_RespTaskReward(const MSG_RESP_MAIN_TASK_REWARD* message);
};
