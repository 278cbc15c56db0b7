/*
 * Reads the world's map from text rows or from binary records into the same members, and answers
 * questions about gates and marches from them. Either loader does nothing once lands are there, so
 * the first that brings lands wins. Both end by deriving the gates from the lands and their city
 * types, so a later change of lands needs the gates listed again. Distances and times need a land
 * on both cells.
 */
#include "Classes/DBC/StaticDB_Thorns.h"

#include "Classes/DBC/TableCache.h"

static auto& world() { return StaticDB_Thorns::m_pThis; }

static DataFile s_cities("kq_data/City2.xml", [](XmlRow root) { world()->_loadGVGCity(root); });
static DataFile s_rewards("kq_data/HugeWorld2Rewards.xml", [](XmlRow root) { world()->_loadGVGGift(root); });
static DataFile s_tasks("kq_data/MapTask.xml", [](XmlRow root) { world()->_loadGVGTask(root); });

StaticDB_Thorns::StaticDB_Thorns() : StaticDB_GVG({nullptr, &s_cities, &s_rewards, &s_tasks, nullptr}) {}

bool StaticDB_Thorns::InitData(int& step) {
    constexpr int MapStep = 4;
    // Compared before the base gets the step, which it takes by reference and can change.
    if (step == MapStep) LoadMapData("kq_data/HugeWorld2.data");
    return StaticDB_GVG::InitData(step);
}

// ---- the map's file, whose lines end in CR and LF

template <class F>
static void split(std::string_view text, std::string_view separator, F each) {
    // Calls back at least once, even for an empty text, and keeps empty pieces: "a,,b" gives a, an
    // empty piece and b. Fields therefore keep their positions.
    while (true) {
        const size_t end = text.find(separator);
        each(text.substr(0, end));
        if (end == text.npos) return;
        text.remove_prefix(end + separator.size());
    }
}

static std::vector<std::string> fieldsOf(std::string_view text, const char* separator) {
    std::vector<std::string> fields;
    split(text, separator, [&](std::string_view field) { fields.emplace_back(field); });
    return fields;
}

// Takes the fields in order. An empty or missing field doesn't change its member.
struct Fields {
    std::vector<std::string> texts;
    size_t next = 0;

    const std::string* take() {
        // The position moves on even past an empty or missing field, so that the next member gets
        // its own field.
        return next < texts.size() && !texts[next].empty() ? &texts[next++] : (++next, nullptr);
    }
    Fields& operator>>(i32& value) {
        // Text that is no number gives 0, unlike an empty field.
        if (const std::string* text = take()) value = atoi(text->c_str());
        return *this;
    }
    Fields& operator>>(float& value) {
        if (const std::string* text = take()) value = float(atof(text->c_str()));
        return *this;
    }
    Fields& operator>>(std::string& value) {
        if (const std::string* text = take()) value = text->substr(0, MapEdit_Data::LongestText);
        return *this;
    }
};

void StaticDB_Thorns::_readLand(std::string_view entry) {
    Fields fields{fieldsOf(entry, "/")};
    // An empty row or a stray separator gives an entry with one empty field, which is dropped
    // here.
    if (fields.texts.size() < 2) return;
    MapEdit_Data land;
    // The order is that of the file. "7/101/////0/0//" gives Id 7, CityId 101 and both scales 0;
    // the rest keep their defaults, so CId stays -1.
    fields >> land.Id >> land.CityId >> land.SkewingX >> land.SkewingY >> land.Rotate >> land.ZOrder >> land.ScaleX >>
        land.ScaleY >> land.Group >> land.CId;
    // The entry holds no column or row. They follow from the Id, so the grid's sizes must have
    // been read before.
    std::tie(land.CellX, land.CellY) = m_grid.GetMapCellXY(land.Id);
    _addLand(std::move(land));
}

void StaticDB_Thorns::_addLand(MapEdit_Data land) {
    // A covered cell is entered in m_occupied and still keeps its own land. If an Id is repeated,
    // the last land counts.
    if (land.CId >= 1) m_occupied[land.Id] = land.CId;
    m_lands[land.Id] = std::move(land);
}

void StaticDB_Thorns::_readDecoration(std::string_view entry) {
    Fields fields{fieldsOf(entry, ",")};
    if (fields.texts.size() < 2) return;
    MapEdit_Data decoration;
    fields >> decoration.File >> decoration.SkewingX >> decoration.SkewingY >> decoration.Rotate >> decoration.ZOrder >>
        decoration.ScaleX >> decoration.ScaleY >> decoration.X >> decoration.Y;
    m_decorations.push_back(std::move(decoration));
}

void StaticDB_Thorns::_readNation(std::string_view entry) {
    const size_t equals = entry.find('=');
    if (equals == entry.npos) return;
    const i32 nation = atoi(std::string(entry.substr(0, equals)).c_str());
    split(entry.substr(equals + 1), ",", [&](std::string_view text) {
        const i32 cell = atoi(std::string(text).c_str());
        if (cell < 1) return;
        m_nations[cell] = nation;
        // Only births that are already listed get a nation, so their row must come first. With a
        // birth on cell 6, "2=5,6" gives both cells and that birth nation 2. A birth in no area
        // keeps 0.
        if (i32* birth = Find(m_births, cell)) *birth = nation;
    });
}

void StaticDB_Thorns::_clear() {
    // The gate lists are left to _listGates, which each caller runs after filling the maps.
    m_grid = {};
    m_lands.clear();
    m_decorations.clear();
    m_births.clear();
    m_nations.clear();
    m_occupied.clear();
}

void StaticDB_Thorns::LoadMapData(const std::string& file) {
    if (!m_lands.empty()) return;
    const std::string text = ReadCache(file);
    if (text.empty()) return;
    _clear();
    enum { Grid, Births, Nations, Others };
    void (StaticDB_Thorns::*read)(std::string_view) = nullptr;
    int line = Grid;
    split(text, "\r\n", [&](std::string_view row) {
        // The first three rows are told apart by position alone, so even an empty row of births
        // must be there.
        if (line == Grid) {
            Fields fields{fieldsOf(row, ",")};
            fields >> m_grid.CellX >> m_grid.CellY >> m_grid.CellWidth >> m_grid.CellHeight;
        } else if (line == Births) {
            split(row, ",", [&](std::string_view cell) {
                if (const i32 id = atoi(std::string(cell).c_str()); id >= 1) m_births[id] = 0;
            });
        } else if (line == Nations) {
            split(row, "|", [&](std::string_view entry) { _readNation(entry); });
        } else if (row == "===Lands===") {
            read = &StaticDB_Thorns::_readLand;
        } else if (row == "===Decorates===") {
            read = &StaticDB_Thorns::_readDecoration;
        } else if (read) {
            split(row, "|", [&](std::string_view entry) { (this->*read)(entry); });
        }
        line = std::min<int>(line + 1, Others);
    });
    _listGates();
}

void StaticDB_Thorns::_listGates() {
    enum { AllianceGate = 8, NationsGate = 9 };
    m_gates.clear();
    m_nationGates.clear();
    for (const auto& [cell, land] : m_lands) {
        const BattlePalacesMapCity* city = land.Group.empty() ? nullptr : GetCityData(land.CityId);
        if (!city || (city->CityType != AllianceGate && city->CityType != NationsGate)) continue;
        Fields nations{fieldsOf(land.Group, ",")};
        // "3,5" on cell 40 gives m_gates[40] = {3, 5} and adds 40 to the lists of nations 3 and 5.
        // A missing number leaves 0, as a new pair starts with zeros.
        auto& [first, second] = m_gates[cell];
        nations >> first >> second;
        for (i32 nation : {first, second}) m_nationGates[nation].push_back(cell);
    }
}

// ---- the same map in records

namespace {

struct StoredData {
    i32 Id, CellX, CellY, CityId;
    char File[16];
    i32 SkewingX, SkewingY;
    float Rotate;
    i32 ZOrder;
    float ScaleX, ScaleY;
    char Group[16];
    i32 X, Y, CId;

    MapEdit_Data Data() const {
        const auto text = [](const char(&from)[16]) { return std::string(from, strnlen(from, 15)); };
        return {Id,     CellX,  CellY,  CityId,      text(File), SkewingX, SkewingY, Rotate,
                ZOrder, ScaleX, ScaleY, text(Group), X,          Y,        CId};
    }
};
// Records are copied as raw bytes, so a change of the members or a gap between them would make
// existing files unreadable.
static_assert(sizeof(StoredData) == 84);

StoredData store(const MapEdit_Data& data) {
    // The empty braces fill both texts with zeros, so a short text leaves no stray bytes and the
    // sixteenth byte stays 0.
    StoredData record{data.Id,       data.CellX,  data.CellY,  data.CityId, {},          data.SkewingX,
                      data.SkewingY, data.Rotate, data.ZOrder, data.ScaleX, data.ScaleY, {},
                      data.X,        data.Y,      data.CId};
    data.File.copy(record.File, MapEdit_Data::LongestText);
    data.Group.copy(record.Group, MapEdit_Data::LongestText);
    return record;
}

// Reads lists from a file that may be cut short.
struct Records {
    std::string_view bytes;
    bool isWhole = true;

    template <class T>
    std::vector<T> list(i32 count) {
        // Dividing the remaining bytes avoids the overflow that multiplying the count could cause.
        // With 8 bytes left, 3 numbers of 4 bytes are refused, as 8 / 4 is 2. After one failure
        // all later reads give nothing, so the caller can check isWhole once at the end.
        isWhole = isWhole && count >= 0 && size_t(count) <= bytes.size() / sizeof(T);
        std::vector<T> all(isWhole ? size_t(count) : 0);
        if (all.empty()) return all;
        memcpy(all.data(), bytes.data(), all.size() * sizeof(T));
        bytes.remove_prefix(all.size() * sizeof(T));
        return all;
    }
    i32 number() {
        const std::vector<i32> one = list<i32>(1);
        return one.empty() ? 0 : one[0];
    }
};

}  // namespace

void StaticDB_Thorns::LoadMapDataNew(const std::string& file) {
    if (!m_lands.empty()) return;
    const std::string bytes = ReadCache(file);
    Records records{bytes};
    // Each read consumes bytes, so the order here must match the one in GetMapDataNew.
    const i32 columns = records.number(), rows = records.number(), owned = records.number();
    const auto cells = records.list<i32>(owned), nations = records.list<i32>(owned);
    const auto lands = records.list<StoredData>(records.number());
    const auto decorations = records.list<StoredData>(records.number());
    // Nothing of the world has been touched up to here, so a file that is cut short changes
    // nothing.
    if (!records.isWhole) return;
    m_grid.CellX = columns;
    m_grid.CellY = rows;
    m_nations.clear();
    for (size_t i = 0; i < cells.size(); ++i) m_nations[cells[i]] = nations[i];
    for (const StoredData& land : lands) _addLand(land.Data());
    // A file without decorations leaves those that are there.
    if (!decorations.empty()) m_decorations.clear();
    for (const StoredData& decoration : decorations) m_decorations.push_back(decoration.Data());
    _listGates();
}

std::string StaticDB_Thorns::GetMapDataNew() const {
    std::string bytes;
    for (i32 number : {m_grid.CellX, m_grid.CellY, i32(m_nations.size())}) bytes += AsBytes(number);
    // Both loops run through the same ordered map, so a nation's place in its list matches its
    // cell's place.
    for (const auto& [cell, nation] : m_nations) bytes += AsBytes(cell);
    for (const auto& [cell, nation] : m_nations) bytes += AsBytes(nation);
    bytes += AsBytes(i32(m_lands.size()));
    for (const auto& [cell, land] : m_lands) bytes += AsBytes(store(land));
    bytes += AsBytes(i32(m_decorations.size()));
    for (const MapEdit_Data& decoration : m_decorations) bytes += AsBytes(store(decoration));
    return bytes;
}

// ---- gates and marches

std::pair<i32, i32> StaticDB_Thorns::GetGateDataByCellId(i32 cell) const {
    const auto* nations = Find(m_gates, cell);
    return nations ? *nations : std::pair{-1, -1};
}

double StaticDB_Thorns::GetMoveDist(i32 fromCell, i32 toCell) {
    const MapEdit_Data *from = GetMapEdit_LandListData(fromCell), *to = GetMapEdit_LandListData(toCell);
    // Four numbers select the base's overload, so this isn't a call of itself.
    return from && to ? GetMoveDist(from->CellX, from->CellY, to->CellX, to->CellY) : -1;
}

i32 StaticDB_Thorns::GetMoveTime(i32 fromCell, i32 toCell, bool real) {
    const MapEdit_Data *from = GetMapEdit_LandListData(fromCell), *to = GetMapEdit_LandListData(toCell);
    return from && to ? GetMoveTime(from->CellX, from->CellY, to->CellX, to->CellY, real) : -1;
}
