#include "Classes/DBC/StaticDB_Activity.h"

static std::map<int, T_ActivityInfo> s_activities;
static std::map<int, T_ActivityInfoEx> s_activitiesEx;

namespace StaticDB {

void ClearActivityInfo() { s_activities.clear(); }
void AddActivityInfo(T_ActivityInfo activity) { s_activities[activity.index] = std::move(activity); }
const std::map<int, T_ActivityInfo>& GetActivityInfos() { return s_activities; }
void ClearActivityInfoEx() { s_activitiesEx.clear(); }
void AddActivityInfoEx(T_ActivityInfoEx activity) { s_activitiesEx[activity.index] = std::move(activity); }
const std::map<int, T_ActivityInfoEx>& GetActivityInfosEx() { return s_activitiesEx; }

}  // namespace StaticDB
