#pragma once
#include "xml/XmlRow.h"

// How a buff is shown on a role.
struct BufferData {
    u32 node = xml("act");  // 0: the buff only changes the role's own picture
    u8 type = xml("Type"), place = xml("PosType");
    u16 roleEffect = xml("RoleEffectId");
    float scaleX = xml("ScaleX"), scaleY = xml("ScaleY");
    float x = xml("PosX"), y = xml("PosY");
};

// The tables of xml/act that tell which units and skills are shown in a way of their own.
struct ActionTables {
    std::set<int> areaAttackers, multiSkills, timeSkills, massDestructions;
    std::map<int, int> skillHurts, absorbs;  // action lists
    std::map<int, BufferData> buffers;

    static const ActionTables& get();
    const BufferData* buffer(int id, int variant) const;
};
