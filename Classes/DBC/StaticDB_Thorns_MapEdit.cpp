// What the map editor needs of the world of the War of Nations: the grid's geometry, and maps that are read from XML,
// changed and saved.
#include <charconv>

#include "Classes/DBC/StaticDB_Thorns.h"
#include "xml/Tinyxml_loader.h"

using engine::Point;

// ---- the grid

i32 MapEdit_MapXML::GetMapCellID(i32 x, i32 y) const {
    // Clamping needs at least one column and one row. With 100 columns, column 3 of row 2 is cell
    // 3 + 1 * 100 = 103, and column 0 of row 2 counts as column 1, cell 101.
    return std::clamp(x, 1, CellX) + (std::clamp(y, 1, CellY) - 1) * CellX;
}

std::pair<i32, i32> MapEdit_MapXML::GetMapCellXY(i32 cell) const {
    if (cell < 1 || cell > count()) return {};
    // Counting from 0 keeps the last column in its row: of 100 columns, cell 100 gives column 99 %
    // 100 + 1 = 100 and row 99 / 100 + 1 = 1.
    return {(cell - 1) % CellX + 1, (cell - 1) / CellX + 1};
}

engine::Size MapEdit_MapXML::GetLayerSize() const {
    constexpr float Margins = 6;
    // Each column or row widens the diamond by half a cell. A grid of 4 by 4 cells of 100 by 50
    // needs (4 + 6) * 100 = 1000 by 500.
    return engine::Size(float(CellWidth), float(CellHeight)) * (float(CellX + CellY) / 2 + Margins);
}

// If the number of rows is odd, all cells lie half a cell higher.
Point MapEdit_MapXML::GetCellPoint(i32 x, i32 y) const {
    // The first cell's middle lies half the rows plus three cells from the left edge. For 4 by 4
    // cells of 100 by 50, left is 10 * 100 / 2 = 500, low is 250 and top is 250 + 2 * 50 - 25 =
    // 325.
    const float left = float((CellY + 6) * CellWidth / 2), low = float((CellX + 6) * CellHeight / 2);
    const float top = low + float((CellY + 1) / 2 * CellHeight) - float(CellHeight) / 2;
    // The next column lies half a cell to the right and down, the next row half a cell to the left
    // and down, with y growing upwards. In that grid, column 2 of row 1 lies at 550, 300.
    return {left + float((x - y) * CellWidth) / 2, top - float((x + y - 2) * CellHeight) / 2};
}

i32 MapEdit_MapXML::GetCellAt(Point point) const {
    if (CellWidth < 1 || CellHeight < 1) return -1;
    const Point first = GetCellPoint(1, 1);
    // The inverse of GetCellPoint, counted in cells from the first cell's upper corner, hence the
    // added half. In the same grid, 550, 300 gives right 0.5 and down 1, so x is ceil(1.5) = 2 and
    // y is ceil(0.5) = 1.
    const float right = (point.x - first.x) / float(CellWidth);
    const float down = (first.y - point.y) / float(CellHeight) + 0.5f;
    const i32 x = i32(std::ceil(down + right)), y = i32(std::ceil(down - right));
    return has(x, y) ? GetMapCellID(x, y) : -1;
}

// Decorations keep their distance, in cells, from the first cell.
void StaticDB_Thorns::SetMapEdit_MapXML(const MapEdit_MapXML& grid) {
    const MapEdit_MapXML old = std::exchange(m_grid, grid);
    if (old == grid) return;
    // A cell's number depends on the number of columns, so it goes through the old grid to column
    // and row and through the new one back. From 100 to 50 columns, cell 103 at 3, 2 becomes 53,
    // while cell 60 at 60, 1 drops out.
    const auto moved = [&](i32 cell) {  // 0: the cell lies outside the new grid
        const auto [x, y] = old.GetMapCellXY(cell);
        return grid.has(x, y) ? grid.GetMapCellID(x, y) : 0;
    };
    // Each map is emptied first and filled anew, as a new number may equal an old one that hasn't
    // been moved yet.
    const auto move = [&](auto& cells) {
        for (auto& [cell, value] : std::exchange(cells, {}))
            if (const i32 to = moved(cell)) cells[to] = std::move(value);
    };
    move(m_lands);
    move(m_births);
    move(m_nations);
    move(m_occupied);
    for (auto& [cell, land] : m_lands) land.Id = cell;
    // The middles are cell numbers too. A cell whose middle drops out is no longer covered.
    for (auto& [cell, centre] : m_occupied) centre = moved(centre);
    std::erase_if(m_occupied, [](const auto& covered) { return !covered.second; });
    const Point from = old.GetCellPoint(1, 1), to = grid.GetCellPoint(1, 1);
    for (MapEdit_Data& decoration : m_decorations) {
        // The distance grows with the cell: 200 pixels right of the first cell become 100 if the
        // width goes from 100 to 50. Multiplying first keeps precision, and the maximum prevents a
        // division by zero.
        decoration.X = i32(to.x) + (decoration.X - i32(from.x)) * grid.CellWidth / std::max(old.CellWidth, 1);
        decoration.Y = i32(to.y) + (decoration.Y - i32(from.y)) * grid.CellHeight / std::max(old.CellHeight, 1);
    }
    _listGates();
}

// ---- reading

bool StaticDB_Thorns::IsMapText(std::string_view text) {
    // Quotes, & and angle brackets would break the XML, / and | the text form. The comma is
    // allowed, as a gate's Group has it between its nations. The cast lets bytes above 127 pass,
    // and the length counts bytes, not characters.
    const auto isPlain = [](char c) { return u8(c) >= ' ' && !strchr("\"&<>/|", c); };
    return text.size() <= MapEdit_Data::LongestText && std::ranges::all_of(text, isPlain);
}

bool StaticDB_Thorns::LoadMapXML(const std::string& file) {
    constexpr i32 Most = 500, Widest = 1000, Nations = 5;
    const auto document = Tinyxml_loader::LoadTiXmlCodument(file, false);
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    const XmlRow births = root ? root.child("Born") : root, nations = root ? root.child("NationArea") : root;
    const XmlRow lands = root ? root.child("Lands") : root, decorations = root ? root.child("Decorates") : root;
    if (!births || !nations || !lands || !decorations) return false;
    const auto grid = Read<MapEdit_MapXML>(root);
    const auto fits = [](i32 size, i32 most) { return size >= 1 && size <= most; };
    if (!fits(grid.CellX, Most) || !fits(grid.CellY, Most)) return false;
    if (!fits(grid.CellWidth, Widest) || !fits(grid.CellHeight, Widest)) return false;
    const std::vector<MapEdit_Data> cells = kids(lands), others = kids(decorations);
    const auto isPlain = [](const MapEdit_Data& data) { return IsMapText(data.File) && IsMapText(data.Group); };
    if (!std::ranges::all_of(cells, isPlain) || !std::ranges::all_of(others, isPlain)) return false;

    // All checks come before this, so a refused file leaves the present map as it was.
    _clear();
    m_grid = grid;
    m_decorations = others;
    const auto isThere = [&](i32 cell) { return fits(cell, grid.count()); };
    // Here a birth brings its own nation, whereas the text form takes it from the nations' areas.
    for (XmlRow row : births)
        if (isThere(row("Id"))) m_births[row("Id")] = row("Nation");
    for (XmlRow row : nations)
        if (isThere(row("CellId")) && fits(row("Nation"), Nations)) m_nations[row("CellId")] = row("Nation");
    // Unlike in the other two forms, a covered cell gets only its entry in m_occupied and no land.
    // A CId that is no cell of the grid, such as the default -1, makes it an ordinary land.
    for (const MapEdit_Data& land : cells)
        if (isThere(land.Id) && isThere(land.CId))
            m_occupied[land.Id] = land.CId;
        else if (isThere(land.Id))
            m_lands[land.Id] = land;
    _listGates();
    return true;
}

// ---- saving

namespace {

// Numbers in the format of the files.
struct Decimal {
    // Enough for the longest float with three places: sign, 39 digits, point and places make 44
    // characters.
    std::array<char, 48> text;
    size_t length;
    explicit Decimal(i32 value) : length(size_t(std::to_chars(text.begin(), text.end(), value).ptr - text.begin())) {}
    explicit Decimal(float value, int places = 3)
        : length(size_t(std::to_chars(text.begin(), text.end(), value, std::chars_format::fixed, places).ptr -
                        text.begin())) {}
    // The view points into this object, so a temporary Decimal must be used up within the
    // expression that makes it.
    operator std::string_view() const { return {text.data(), length}; }
};

// Omits a value that equals the usual one.
template <class T>
std::string_view unless(T usual, T value, const Decimal& text) {
    // An empty field makes the reader keep its default, so the usual value must mean the same as
    // that default. For CId, 0 and -1 both mean that the cell isn't covered.
    return value == usual ? std::string_view() : text;
}

template <class List, class F>
void join(std::string& text, char separator, const List& list, F add) {
    bool isFirst = true;
    for (const auto& each : list) {
        if (!std::exchange(isFirst, false)) text += separator;
        add(each);
    }
}

struct XmlText {
    std::string text;

    XmlText& open(const char* name) { return text.append("\t<").append(name).append(">\n"), *this; }
    XmlText& close(const char* name) { return text.append("\t</").append(name).append(">\n"), *this; }
    XmlText& begin() { return text += "\t\t<A", *this; }
    XmlText& end() { return text += "/>\n", *this; }
    XmlText& value(const char* name, std::string_view value) {
        text.append(" ").append(name).append("=\"").append(value).append("\"");
        return *this;
    }
    XmlText& value(const char* name, i32 number) { return value(name, Decimal(number)); }
    XmlText& unless(i32 usual, const char* name, i32 number) {
        return number == usual ? *this : value(name, Decimal(number));
    }
    XmlText& unless(float usual, const char* name, float number) {
        return number == usual ? *this : value(name, Decimal(number, number == 0 ? 0 : 3));
    }
    XmlText& look(const MapEdit_Data& data) {
        unless(0, "SkewingX", data.SkewingX).unless(0, "SkewingY", data.SkewingY).unless(0.f, "Rotate", data.Rotate);
        unless(0, "ZOrder", data.ZOrder);
        return unless(1.f, "ScaleX", data.ScaleX).unless(1.f, "ScaleY", data.ScaleY);
    }
};

constexpr const char* Explanation = R"(
<!--
CellX : X轴数量
CellY : Y轴数量
CellWidth : 单个格子的宽度
CellHeight : 单个格子的高度
==================================
NationArea : 国家区域数据列表
CellId : 格子ID
Nation : 国家ID
==================================
Born : 出生点列表
Id : 格子ID
Nation : 国家ID
==================================
Lands : 地块和建筑数据列表
Id : 格子ID
CellX : X轴坐标
CellY : Y轴坐标
CityId : 资源类型ID
SkewingX : X轴偏移像素
SkewingY : Y轴偏移像素
Rotate : 旋转角度（浮点型）
ZOrder : 层级
ScaleX : X轴缩放大小
ScaleY : Y轴缩放大小
Group : DIY用的扩展字段
CId : 被中心占用的ID
==================================
Decorates : 装饰物列表
File : 装饰物文件名字
SkewingX : X轴偏移像素
SkewingY : Y轴偏移像素
Rotate : 旋转角度（浮点型）
ZOrder : 层级
ScaleX : X轴缩放大小
ScaleY : Y轴缩放大小
X : X轴像素坐标
Y : Y轴像素坐标
-->
)";

}  // namespace

// A cell without a land of its own is saved as an invisible field.
MapEdit_Data StaticDB_Thorns::_landToSave(i32 x, i32 y) const {
    constexpr i32 Field = 101;
    const i32 cell = m_grid.GetMapCellID(x, y);
    const MapEdit_Data* land = Find(m_lands, cell);
    MapEdit_Data saved = land ? *land : MapEdit_Data{.CityId = Field, .ScaleX = 0, .ScaleY = 0};
    // The editor can change lands through references, so number, column and row are set from the
    // place in the grid, not trusted to the land.
    saved.Id = cell;
    saved.CellX = x;
    saved.CellY = y;
    // m_occupied decides whether the cell is covered, whatever the land's own CId says.
    saved.CId = GetMapEdit_OccupyCellListByCellId(cell);
    return saved;
}

std::string StaticDB_Thorns::GetMapXML() const {
    XmlText file{"<?xml version=\"1.0\" encoding=\"UTF-8\" ?>\n<Config"};
    file.value("CellX", m_grid.CellX).value("CellY", m_grid.CellY);
    file.value("CellWidth", m_grid.CellWidth).value("CellHeight", m_grid.CellHeight).text += ">\n";
    file.open("NationArea");
    for (const auto& [cell, nation] : m_nations) file.begin().value("CellId", cell).value("Nation", nation).end();
    file.close("NationArea").open("Born");
    for (const auto& [cell, nation] : m_births) file.begin().value("Id", cell).value("Nation", nation).end();
    file.close("Born").open("Lands");
    for (i32 y = 1; y <= m_grid.CellY; ++y)
        for (i32 x = 1; x <= m_grid.CellX; ++x) {
            MapEdit_Data land = _landToSave(x, y);
            // Cells without a land alternate between 0 and 1 like a chessboard, in this form only:
            // column 3 of row 2 gets 5 % 2 = 1.
            if (!m_lands.contains(land.Id)) land.ZOrder = (x + y) % 2;
            file.begin().value("Id", land.Id).value("CellX", x).value("CellY", y).value("CityId", land.CityId);
            file.look(land);
            if (!land.Group.empty()) file.value("Group", land.Group);
            file.unless(0, "CId", land.CId).end();
        }
    file.close("Lands").open("Decorates");
    for (const MapEdit_Data& decoration : m_decorations)
        file.begin()
            .value("File", decoration.File)
            .look(decoration)
            .value("X", decoration.X)
            .value("Y", decoration.Y)
            .end();
    file.close("Decorates").text.append("</Config>\n").append(Explanation);
    return file.text;
}

std::string StaticDB_Thorns::GetMapData() const {
    std::string text;
    const auto add = [&](std::string_view field) { text += field; };
    const auto look = [&](const MapEdit_Data& data, char separator) {
        // The separator follows even an empty field, since the readers go by position.
        const auto next = [&](std::string_view field) { (text += field) += separator; };
        next(unless(0, data.SkewingX, Decimal(data.SkewingX)));
        next(unless(0, data.SkewingY, Decimal(data.SkewingY)));
        next(unless(0.f, data.Rotate, Decimal(data.Rotate)));
        next(unless(0, data.ZOrder, Decimal(data.ZOrder)));
        next(unless(1.f, data.ScaleX, Decimal(data.ScaleX)));
        next(unless(1.f, data.ScaleY, Decimal(data.ScaleY)));
    };
    const std::array sizes{m_grid.CellX, m_grid.CellY, m_grid.CellWidth, m_grid.CellHeight};
    join(text, ',', sizes, [&](i32 size) { add(Decimal(size)); });
    text += "\r\n";
    // Births are written without their nations; on reading, the areas in the next row supply them.
    join(text, ',', m_births, [&](const auto& birth) { add(Decimal(birth.first)); });
    text += "\r\n";
    // Groups the cells by nation: cells 5 and 6 of nation 2 and cell 9 of nation 3 give
    // "2=5,6|3=9". Cells with no nation are left out.
    std::map<i32, std::vector<i32>> areas;
    for (const auto& [cell, nation] : m_nations)
        if (nation >= 1) areas[nation].push_back(cell);
    join(text, '|', areas, [&](const auto& area) {
        add(Decimal(area.first));
        text += '=';
        join(text, ',', area.second, [&](i32 cell) { add(Decimal(cell)); });
    });
    text += "\r\n===Lands===\r\n";
    // Every cell gets an entry of the ten fields that _readLand takes. If cell 7 has no land and
    // isn't covered, it gives "7/101/////0.000/0.000//".
    for (i32 y = 1; y <= m_grid.CellY; ++y)
        for (i32 x = 1; x <= m_grid.CellX; ++x) {
            const MapEdit_Data land = _landToSave(x, y);
            if (land.Id > 1) text += '|';
            ((text += Decimal(land.Id)) += '/') += Decimal(land.CityId);
            text += '/';
            look(land, '/');
            (text += land.Group) += '/';
            add(unless(0, land.CId, Decimal(land.CId)));
        }
    text += "\r\n===Decorates===\r\n";
    // A decoration "tree" at 40, 60 with the usual look gives "tree,,,,,,,40,60", in the order of
    // _readDecoration.
    join(text, '|', m_decorations, [&](const MapEdit_Data& decoration) {
        (text += decoration.File) += ',';
        look(decoration, ',');
        ((text += Decimal(decoration.X)) += ',') += Decimal(decoration.Y);
    });
    return text;
}
