#pragma once
#include "Classes/Logic/Player/My.h"

enum E_MainTaskClaim : int;
struct ExtBattleTask;
struct T_MainTask;
union MSG_RESP_MAIN_TASK_INFO;
union MSG_RESP_MAIN_TASK_REWARD;

// The chapter of tasks that the user is at.
class Player_MainTask {
  public:
    int GetMainTaskChapter();  // from 1
    bool IsChapterRewardTaken();
    bool IsMainTaskOpen();                             // there is a chapter to finish
    const std::vector<ExtBattleTask>& GetMainTasks();  // those to claim first, then those to do, then the claimed ones
    const T_MainTask* GetMainTask(int task);           // null: the chapter hasn't got it
    void MyRequestTaskReward(E_MainTaskClaim kind, int id);

    void Server_RespTaskInfo(const MSG_RESP_MAIN_TASK_INFO* message);
    void Server_RespTaskReward(const MSG_RESP_MAIN_TASK_REWARD* message);
};
