/*
 * Downloads the roles' packs and lets the network steer the player's switch. The pack list itself
 * holds the switch; Update has to be called regularly, since it compares the network with the one
 * seen before and flips the switch through onDownSwitch.
 */
#include "localdata/DownloadRoleResources.h"

#include <filesystem>

#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "localdata/DownloadResources.h"
#include "platform/PlatformImpl.h"

DownloadRoleResources::DownloadRoleResources()
    : m_packs(engine::Ptr<PackDownloads>::take(
          new PackDownloads({"xml/RoleMD5.xml", "RoleMD5.tp", ".zip", "/KQ/", 4, 60}))),
      m_isNetworkFree(PlatformImpl::getWIFIState()) {
    if (!IsOpenFunction()) return;
    const T_SystemConfig& config = *StaticDB::GetSystemConfig();
    m_packs->Load(FormatText("%d.%d.%d",
                             {config.DownloadRoleVersion0, config.DownloadRoleVersion1, config.DownloadRoleVersion2}));
    m_packs->SetOn(m_isNetworkFree);
}

// A phone keeps the game for days, and changes its network meanwhile. What was switched off there stays off.
void DownloadRoleResources::Update() {
    const bool isFree = PlatformImpl::getWIFIState();
    if (IsOpenFunction() && isFree != std::exchange(m_isNetworkFree, isFree)) {
        if (!isFree) m_comesBack = IsDownSwitch();
        // If Wi-Fi is lost while the switch is on, m_comesBack becomes true and the switch goes
        // off; when Wi-Fi returns, it goes on again.
        const bool isOn = isFree && (m_comesBack || IsDownSwitch());
        if (isOn != IsDownSwitch()) onDownSwitch();
    }
    m_packs->Update();
}

bool DownloadRoleResources::IsUnpacked(const std::string& role) {
    std::error_code unknown;
    // With an error code the check doesn't throw; a folder that can't be examined counts as not
    // unpacked.
    return std::filesystem::is_directory(GetWritablePath() + GetDirName(role) + "/" + role, unknown);
}

void DownloadRoleResources::AddDownloadRole(const std::string& role, bool first) {
    const std::string pack = std::string(GetDirName(role)) + "/" + role + ".zip";
    if (first || !m_packs->IsMissing(pack)) m_packs->Hurry(pack);
}

void DownloadRoleResources::onDownSwitch() {
    m_packs->SetOn(!IsDownSwitch());
    // ChkXML reads the switch for the icons, so it has to come after SetOn.
    DownloadResources::m_pThis->ChkXML();
    m_packs->Update();
}
