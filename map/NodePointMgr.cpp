/*
 * Holds a point for each node listed under a group of type 1 in the XML file, read once when
 * GetInstance is first called.
 */
#include "map/NodePointMgr.h"

#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

NodePointMgr* NodePointMgr::GetInstance() {
    static NodePointMgr manager;
    return &manager;
}

NodePointMgr::NodePointMgr() {
    constexpr i32 Tips = 1;
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/NodePointInfo.xml");
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    for (XmlRow group : root) {
        if (i32(group("Type")) != Tips) continue;
        for (XmlRow point : group) m_points[point("NodeId")] = engine::Point(point("x"), point("y"));
    }
}

engine::Point NodePointMgr::GetTipPoint(int nodeId) const {
    const auto found = m_points.find(nodeId);
    // Nodes without an entry get the zero point, so callers needn't check.
    return found == m_points.end() ? engine::Point() : found->second;
}
