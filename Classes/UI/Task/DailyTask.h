// A row of the daily rewards. Each kind of them adds its own in a file of its own, by its place on the page:
//   static const DailyTasks s_tasks(1, [](std::vector<DailyTask>& rows) { rows.push_back({.text = ..., .act = ...});
//   });
#pragma once
#include "Classes/DBC/ResInfo.h"

enum E_DailyTask : int { Daily_Locked, Daily_Go, Daily_Claim, Daily_Done, Daily_Notice };

struct DailyTask {
    E_DailyTask state = Daily_Locked;
    std::string icon = {}, text = {}, progress = {};
    std::vector<TypeResInfoBig> rewards = {};
    int button = 0;                  // its text; 0: as the state has it
    std::function<bool()> act = {};  // true: its reward was claimed
};

class DailyTasks {
  public:
    using Add = void (*)(std::vector<DailyTask>& rows);
    DailyTasks(int place, Add add) { _all()[place] = add; }
    static std::vector<DailyTask> Collect();

  private:
    static std::map<int, Add>& _all();
};
