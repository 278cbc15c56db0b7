/*
 * Fetches icons in packs, one zip for each folder, and refreshes the pictures that wait for them.
 * AddDownload queues a receiver under its folder and asks the list for the pack; a scheduled call
 * updates the list, whose callback then refreshes the folder's receivers. They are held as bare
 * pointers, so a receiver must be taken out with ResetSetImage before it dies.
 */
#include "engine/Director.h"
#include "localdata/DownloadResources.h"
#include "localdata/DownloadRoleResources.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/Report.h"

// Created on first use, not in the constructor, because the list's loader asks this class for downloaded files.
PackDownloads& DownloadResources::_icons() {
    constexpr float Interval = 0.1f;
    if (m_icons) return *m_icons;
    m_icons =
        engine::Ptr<PackDownloads>::take(new PackDownloads({"xml/ResMD5.xml", "ResMD5.tp", "", "/Resources/", 2, 0}));
    m_icons->arrived = [this](const std::string& folder) { _showArrived(folder); };
    m_icons->Load(VersionManager::m_pThis->GetVersion());
    engine::Director::instance()->scheduler().schedule(this, {this, &DownloadResources::_updateIcons}, Interval);
    return *m_icons;
}

void DownloadResources::_updateIcons(float) { m_icons->Update(); }

void DownloadResources::ChkXML() {
    const bool hasSwitch = DownloadRoleResources::IsOpenFunction();
    _icons().SetOn(hasSwitch ? DownloadRoleResources::m_pThis->IsDownSwitch() : PlatformImpl::getWIFIState());
}

bool DownloadResources::ChkFileExist(const std::string& name) {
    return _icons().IsListed(name) && !_icons().IsMissing(name);
}

void DownloadResources::AddDownload(const std::string& name, D_Image* receiver) {
    // For "ui/hero/a.png" the folder is "ui/hero" and the pack "ui/hero.zip"; a name without a
    // slash serves as the folder itself.
    const std::string folder = name.substr(0, name.rfind('/')), pack = folder + ".zip";
    if (!_icons().IsMissing(pack)) return ReportOnce(DescribeControl(receiver), "no picture file: " + name);
    m_waiting[folder].push_back(receiver);
    m_icons->Want(pack);
}

void DownloadResources::ResetSetImage(D_Image* receiver) {
    for (auto& [folder, waiting] : m_waiting) std::erase(waiting, receiver);
}

void DownloadResources::_showArrived(const std::string& folder) {
    std::vector<D_Image*>& waiting = m_waiting[folder];
    // A receiver leaves the queue before its call, so refreshTexture may queue or remove receivers
    // while the loop runs.
    while (!waiting.empty()) {
        D_Image* next = waiting.back();
        waiting.pop_back();
        next->refreshTexture();
    }
}

float DownloadResources::GetSumByteSize() { return float(_icons().GetBytes()) / (1 << 20); }

float DownloadResources::GetSumSizePlan() {
    const DownloadRoleResources& roles = *DownloadRoleResources::m_pThis;
    const i64 all = _icons().GetBytes() + roles.GetSumByte();
    const i64 left = m_icons->GetBytesLeft() + roles.GetResidueByte();
    // With 200 bytes in all and 50 left this gives 75; the check of the sum avoids a division by
    // zero.
    const float percent = all ? float(double(all - left) / double(all) * 100) : 100;
    return m_bestPercent = std::max(m_bestPercent, percent);
}
