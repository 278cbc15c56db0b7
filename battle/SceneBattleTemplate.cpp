/*
 * Reads the scene templates from the groups whose Type is 1 and finds them by the group's ID; a
 * later row of the same ID replaces an earlier one.
 */
#include "battle/SceneBattleTemplate.h"

#include "Classes/DBC/Table.h"

static std::map<i32, T_SceneTemplate> s_templates;

static DataFile _loadTemplate("kq_data/SceneTemplate.xml", [](XmlRow root) {
    constexpr int Vortex = 1;
    for (XmlRow group : root)
        if (int(group("Type")) == Vortex)
            for (XmlRow row : group) s_templates.insert_or_assign(group("ID"), Read<T_SceneTemplate>(row));
});

const T_SceneTemplate* SceneBattleTemplate::GetVortexInfo(int state) { return Find(_loadTemplate(s_templates), state); }
