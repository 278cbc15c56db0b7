/*
 * Loads a map's places and paths from XML on the first request for its name, and returns the same
 * cached object ever after.
 */
#include "Classes/UI/Common/StageMap.h"

#include "Classes/UI/Common/FrameManager.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

const StageMap& StageMap::Get(const std::string& name) {
    static std::map<std::string, StageMap> s_maps;
    // The entry exists before the file is read, so a file that can't be loaded leaves an empty map
    // and isn't tried again.
    const auto [entry, isNew] = s_maps.try_emplace(name);
    StageMap& map = entry->second;
    if (!isNew) return map;
    const std::string file = FrameManager::m_pThis->GetLayoutFolder() + name + ".xml";
    const auto document = Tinyxml_loader::LoadTiXmlCodument(file.c_str());
    if (!document) return map;
    int section = 0;
    for (XmlRow rows : XmlRow(*document)) {
        for (XmlRow row : rows)
            if (section == 0) {
                map.places[row("ID")] = {float(row("X")), float(row("Y"))};
            } else {
                Path& path = map.paths.emplace_back(Path{row("Id0"), row("Id1"), {}});
                for (XmlRow point : row) path.points.emplace_back(float(point("XX")), float(point("YY")));
            }
        // Places come first, then paths; later sections are ignored.
        if (++section == 2) break;
    }
    return map;
}
