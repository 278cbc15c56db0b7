/*
 * Carries the settings of xml/SystemConfig.xml as one record, reached through a single getter.
 */
#pragma once
#include "xml/XmlRow.h"

struct T_SystemConfig {
    u8 DownloadRoleSwitch = xml("DownloadRoleSwitch");
    i16 DownloadRoleVersion0 = xml("DownloadRoleVersion0");
    i16 DownloadRoleVersion1 = xml("DownloadRoleVersion1");
    i16 DownloadRoleVersion2 = xml("DownloadRoleVersion2");
    std::string KqDataVersion = xml("KqDataVersion");
    std::string LanVersion = xml("LanVersion");
    // Not bound to its attribute here: it stays 0 unless the loader fills it in.
    u8 MapGridding = 0;
    u8 TouchViewGridding = xml("TouchViewGridding");
};

namespace StaticDB {

const T_SystemConfig* GetSystemConfig();

}  // namespace StaticDB
