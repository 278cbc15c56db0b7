/*
 * Loads the system settings once for the whole program.
 */
#include "Classes/DBC/StaticDB_SystemConfig.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/Configuration.h"

static T_SystemConfig s_config;

static DataFile _loadSystemConfig("xml/SystemConfig.xml", [](XmlRow root) {
    s_config = Read<T_SystemConfig>(root);
    // Just with this switch on does the file decide MapGridding, and DownloadRoleSwitch is then
    // forced to 0.
    if (!g_bFPSSwitch) return;
    s_config.MapGridding = root("MapGridding");
    s_config.DownloadRoleSwitch = 0;
});

const T_SystemConfig* StaticDB::GetSystemConfig() { return &_loadSystemConfig(s_config); }
