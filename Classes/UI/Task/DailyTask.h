// A row of the daily rewards. Each kind of reward adds its rows in a file of its own, with its place on the page:
//   static const DailyTasks s_tasks(1, [](std::vector<DailyTask>& rows) { rows.push_back({.text = ..., .act = ...});
//   });
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "engine/Geometry.h"

enum E_DailyTask : int { Daily_Locked, Daily_Go, Daily_Claim, Daily_Done, Daily_Notice };

struct DailyTask {
    E_DailyTask state = Daily_Locked;
    bool isBlue = false;  // the button; one that leads somewhere always is
    std::string icon = {}, text = {}, progress = {};
    std::optional<engine::Color> progressColor = {};  // none: the layout's
    std::vector<TypeResInfoBig> rewards = {};
    int button = 0;                  // id of the button's text; 0: the usual text for the state
    std::function<bool()> act = {};  // called by the button; true: the reward was claimed
};

class DailyTasks {
  public:
    using Add = void (*)(std::vector<DailyTask>& rows);
    DailyTasks(int place, Add add) { _all()[place] = add; }
    static std::vector<DailyTask> Collect();

  private:
    static std::map<int, Add>& _all();
};
