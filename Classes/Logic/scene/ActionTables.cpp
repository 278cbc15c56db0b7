/*
 * Loads the xml/act tables once, on the first call of get, and serves the same set to all callers.
 * buffer finds a buff by its id, with a second try for a variant.
 */
#include "Classes/Logic/scene/ActionTables.h"

#include "engine/Log.h"
#include "xml/Tinyxml_loader.h"

// Variants lie this far apart in one map: id 1203 with bid 2 gets key 201203, so ids must stay
// below 100000 to remain distinct.
static constexpr int Variant = 100000;

static void each(const std::string& name, auto&& read) {
    const std::string file = "xml/act/" + name + ".xml";
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData(file);
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    // A missing file is only logged, and its table stays empty.
    if (!root) engine::log("%s can't be read", file.c_str());
    for (XmlRow row : root) read(row);
}

static std::set<int> ids(const char* name) {
    std::set<int> all;
    each(name, [&](XmlRow row) { all.insert(i32(row("Id"))); });
    return all;
}

static std::map<int, int> lists(const char* name) {
    std::map<int, int> all;
    each(name, [&](XmlRow row) { all[row("Id")] = row("act"); });
    return all;
}

const ActionTables& ActionTables::get() {
    static const ActionTables tables = [] {
        ActionTables t;
        t.areaAttackers = ids("Aoe");
        t.multiSkills = ids("MultiSkill");
        t.timeSkills = ids("TimeSkill");
        t.massDestructions = ids("MassDestruction");
        t.skillHurts = lists("SkillHurtAction");
        t.absorbs = lists("AbsorbSkillList");
        each("BufferList", [&](XmlRow row) {
            t.buffers.insert_or_assign(i32(row("Id")) + Variant * i32(row("bid")), Read<BufferData>(row));
        });
        return t;
    }();
    return tables;
}

const BufferData* ActionTables::buffer(int id, int variant) const {
    // A row with bid 0 has the bare id as its key and wins over a row for the variant.
    auto found = buffers.find(id);
    if (found == buffers.end()) found = buffers.find(id + Variant * variant);
    return found == buffers.end() ? nullptr : &found->second;
}
