/*
 * Draws the state of VersionManager and leads on to the game server once the version is in order.
 * The window keeps no state of its own: Fresh() reads everything anew, on opening and whenever it
 * is called. A tap on the button asks VersionManager to download.
 */
#include "Classes/UI/System/VersionFrame.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "localdata/VersionManager.h"
#include "uitoolkit/D_Progress.h"

void VersionFrame::_initUI() {
    Click(
        "TipCanvs", [] { VersionManager::m_pThis->RequestDownload(); }, Audio_None);
}

void VersionFrame::_initData() { Fresh(); }

// The button doubles as a status line: with isOpen false it is grey, takes no touches and only
// carries the text.
void VersionFrame::_showButton(const char* text, bool isOpen) {
    Visible("TipCanvs");
    Text("TipCanvs.TipLabel", text);
    Get("TipCanvs")->SetTouchEnable(isOpen);
    Image("TipCanvs", isOpen ? "ui/res/button/btn_green.png.pvr.ccz" : "ui/res/button/btn_gray.png.pvr.ccz");
    if (!isOpen) Visible("UpdateCanvs", false);
}

void VersionFrame::_goOn() {
    Close(false);
    GameLogic::m_pThis->ConnectGameSrv();
}

void VersionFrame::Fresh() {
    // Fresh() may be called before the window has been built; then there is nothing to draw.
    if (!GetRoot()) return;
    const VersionManager& versions = *VersionManager::m_pThis;
    switch (versions.GetState()) {
        case Version_Unknown:
            return;
        case Version_Checking:
            return _showButton("Version Verify...", false);
        case Version_UpdateRequired:
            return _showButton("Please Download", true);
        case Version_Refused:
            return _showButton("Version Error...", false);
        case Version_Downloading:
            return _showButton("Downloading...", false);
        case Version_DownloadFailed:
            return _showButton("Download Error", false);
        case Version_Valid:
        // Nothing to update and update finished lead the same way: close and connect.
        case Version_Updated:
            return _goOn();
        // The only state that leaves the switch and reaches the progress bar below. With 3 of 12
        // files copied, the label reads "Update...3/12" and the bar stands at 3 of 12.
        case Version_Copying:
            break;
    }
    Visible({{"TipCanvs", false}, {"UpdateCanvs", true}});
    Text("UpdateCanvs.TipLabel", "Update...%d/%d", versions.GetCopiedCount(), versions.GetFileCount());
    auto& bar = *Get<D_Progress>("UpdateCanvs.UpdateProgress");
    bar.SetMaximum(int(versions.GetFileCount()));
    bar.SetContentValue(int(versions.GetCopiedCount()));
}
