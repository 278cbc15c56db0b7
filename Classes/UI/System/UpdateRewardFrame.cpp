/*
 * Shows the new version, its rewards and the buttons that fit. Show(required) stores the flag
 * before the window opens, because _initData chooses the version, picture and buttons by it.
 * _initUI notes where the layout put the first button and the row of items; later placing starts
 * from these numbers, so showing the window again doesn't shift them further.
 * sendUpdateRewardRequest uses none of this and needs no open window.
 */
#include "Classes/UI/System/UpdateRewardFrame.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/System/UpdateWays.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"

void UpdateRewardFrame::Show(bool required) {
    m_required = required;
    BaseFrame::Show();
}

void UpdateRewardFrame::_initUI() {
    const auto click = [this](const char* button, auto act) { Click(button, act, Audio_None); };
    click("#CloseBtn", [] { GameLogic::m_pThis->Exit(); });
    click("FrameCanvs.FuncBtn1", OpenUpdatePage);
    click("FrameCanvs.FuncBtn2", OpenUpdatePage);
    click("FrameCanvs.FuncBtn3", [this] {
        // Stays open if ContinueWithout returns false, which means that a resource package has to
        // be installed first.
        if (ContinueWithout()) Close(false);
    });
    click("FrameCanvs.FuncBtn4", [] { PlatformImpl::getInstance()->BrowserToJump(g_bDownloadAddress, true); });
    if (D_Control* ground = GetControl("FrameBkgCanvs.blackBg")) ground->setOpacity(220);
    m_buttonX = Get("FrameCanvs.FuncBtn1")->getPositionX();
    m_itemsX = Get("FrameCanvs.ItemCanvas")->getPositionX();
}

void UpdateRewardFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"FrameCanvs.FuncBtn1.TxtLabel", 9},
                                                     {"FrameCanvs.FuncBtn2.TxtLabel", 9},
                                                     {"FrameCanvs.FuncBtn3.TxtLabel", 20},
                                                     {"FrameCanvs.FuncBtn4.TxtLabel", 590}};
    for (const auto& [path, text] : Texts) TextId(path, text);
}

void UpdateRewardFrame::_initData() {
    const VersionManager& versions = *VersionManager::m_pThis;
    TextId("FrameCanvs.UpdateFrameBkg.UpdateCodeLab", 566,
           m_required ? versions.m_promptVersion : versions.m_latestVersion);
    TextId("FrameCanvs.UpdateFrameBkg.UpdateRewardLab", 565);
    Visible({{"FrameCanvs.UpdateFrameBkg.HeroIconBkg1", m_required},
             {"FrameCanvs.UpdateFrameBkg.HeroIconBkg2", !m_required}});
    _placeButtons();
    _showRewards();
}

void UpdateRewardFrame::_placeButtons() {
    // A required update offers button 1, and button 4 if there is an address to download from.
    // Button 1 then moves to the place of button 3, which is free because only an optional update
    // shows it.
    const bool hasPage = !g_bDownloadAddress.empty();
    Visible({{"FrameCanvs.FuncBtn1", m_required},
             {"FrameCanvs.FuncBtn2", !m_required},
             {"FrameCanvs.FuncBtn3", !m_required},
             {"FrameCanvs.FuncBtn4", m_required && hasPage}});
    Get("FrameCanvs.FuncBtn1")->setPositionX(hasPage ? Get("FrameCanvs.FuncBtn3")->getPositionX() : m_buttonX);
}

void UpdateRewardFrame::_showRewards() {
    constexpr int Cells = 4, HalfCell = 60;
    auto& row = *Get<D_Canvas>("FrameCanvs.ItemCanvas");
    // Each absent reward moves the row by half a cell, which keeps the rest centred: two rewards
    // leave two cells out and shift it by 2 * 60 = 120 before GetFixedSize. Beyond four rewards
    // the difference is negative and becomes 0, and only the first four appear.
    const int missing = std::max(Cells - int(g_VersionReward.size()), 0);
    const float aside = m_itemsX + GetFixedSize(missing * HalfCell);
    row.setPositionX(IsArial() ? float(Get("FrameCanvs")->_width() - row._width()) - aside : aside);
    row.ForEach("ItemReward%d", 1, Cells, [](D_Canvas& cell, int n) {
        // Cells count from 1 and rewards from 0. The test comes before the access, so an absent
        // reward is never read; an id without an item hides its cell too.
        const bool isGiven = size_t(n) <= g_VersionReward.size();
        const T_ItemInfo* item = isGiven ? StaticDB::GetItemDBInfo(u16(g_VersionReward[n - 1].first)) : nullptr;
        cell.setVisible(item);
        if (!item) return;
        cell.Image("ItemIcon", item->icon.data());
        cell.Text("ItemNum", "%d", g_VersionReward[n - 1].second);
    });
}

// Sends the lower of the client's version and the announced one, which the player has reached for certain.
void UpdateRewardFrame::sendUpdateRewardRequest() {
    VersionManager* versions = VersionManager::m_pThis;
    const std::string own = versions->GetVersion(), &latest = versions->m_latestVersion;
    MSG_REQUEST_VERSIONREWARD request{};
    // Compared as numbers, since as text 1.10 would come before 1.9.
    request.version(Version_StrToInt(own) > Version_StrToInt(latest) ? latest : own);
    send(request, unanswered);
}
