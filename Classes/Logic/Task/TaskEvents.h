// What happens to tasks and their rewards.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<u8> AchievementReached{4238};
inline constexpr NC::Event<> SevenDaysChanged{4244};
inline constexpr NC::Event<bool> SevenDaysRewardTold{4245};
inline constexpr NC::Event<bool> MainTaskChanged{4269};  // true: the list of tasks unfolds
inline constexpr NC::Event<> MainTasksChanged{4270};
inline constexpr NC::Event<u32> MainTaskDone{4271};
inline constexpr NC::Event<bool> TaskNewsTold{4275};
