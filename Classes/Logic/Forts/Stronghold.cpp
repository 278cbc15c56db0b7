/*
 * Turns a numbered map file into forts and lines, and finds them by id. Forts are read before
 * lines, because a line is kept only if both its ends are known. If the file can't be loaded, the
 * result stays empty with a width of 0.
 */
#include "Classes/Logic/Forts/Stronghold.h"

#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/FrameManager.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

Stronghold Stronghold::Read(int number) {
    Stronghold all;
    const std::string file = FrameManager::m_pThis->GetLayoutFolder() + FormatText("Stronghold_%d.xml", {number});
    const auto document = Tinyxml_loader::LoadTiXmlCodument(file, false);
    if (!document) return all;
    const XmlRow root(*document);
    const XmlRow map = root.child("Map");
    all.width = u8(int(map("width")));
    all.height = u8(int(map("height")));
    all.tiles = std::string(map("FileName"));
    for (XmlRow row : root.child("Block"))
        all.forts.push_back({row("ID"), row("Type"), row("Show"), engine::Point(int(row("X")), int(row("Y")))});
    for (XmlRow row : root.child("Line")) {
        T_Ty_FortLineData line{row("Id0"), row("Id1"), {}};
        for (XmlRow point : row) line.points.emplace_back(int(point("XX")), int(point("YY")));
        // A line needs two points at least, a start and an end.
        if (all.GetFort(line.first) && all.GetFort(line.second) && line.points.size() > 1) all.lines.push_back(line);
    }
    return all;
}

const T_Ty_FortData* Stronghold::GetFort(int id) const {
    // Compares as int, so that 257 finds nothing instead of being cut down to fort 1. The pointer
    // returned leads into the vector and lasts only until that changes.
    const auto found = std::ranges::find(forts, id, [](const T_Ty_FortData& fort) { return int(fort.id); });
    return found == forts.end() ? nullptr : &*found;
}

const T_Ty_FortLineData* Stronghold::GetLine(int from, int to) const {
    const auto found = std::ranges::find_if(lines, [=](const T_Ty_FortLineData& line) { return line.Joins(from, to); });
    return found == lines.end() ? nullptr : &*found;
}
