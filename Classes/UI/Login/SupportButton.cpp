/*
 * Sets up the support button, age rating and version label on any screen that has them. Each
 * control is looked up first, so layouts may lack some of them. Bind decides on clicks and
 * visibility, SetText on what depends on the language.
 */
#include "Classes/UI/Login/SupportButton.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

static void Open() {
    PlatformImpl* platform = PlatformImpl::getInstance();
    // These three languages lead to the live chat, the others to the page for reporting bugs.
    if (g_Lang == Lang_TraditionalChinese || g_Lang == Lang_English || g_Lang == Lang_Persian)
        platform->BrowserToJump(g_strLiveChatSupportUrl, true);
    else
        platform->OpenGrowserSkip(g_strSubmitBugUrl, true);
}

void SupportButton::Bind(BaseFrame& screen, bool isAlwaysOffered) {
    if (screen.GetControl("ChatCanvas")) {
        screen.Click("ChatCanvas", Open, Audio_None);
        const bool isOffered = !IsArial() && !Service::isEdition("editionsWithoutSupportButton");
        // isAlwaysOffered overrides both the language and the edition. The click is bound even if
        // the button is hidden.
        screen.Visible("ChatCanvas", isAlwaysOffered || isOffered);
    }
    if (screen.GetControl("Img_18")) screen.Visible("Img_18", Service::isEdition("ageRatingEditions"));
}

void SupportButton::SetText(BaseFrame& screen) {
    constexpr int Support = 34083, Version = 10;
    if (screen.GetControl("ChatCanvas")) {
        screen.TextId("ChatCanvas.Label", Support);
        // Persian opens the live chat but has the other picture, so this condition isn't the same
        // as the one in Open.
        if (g_Lang != Lang_TraditionalChinese && g_Lang != Lang_English)
            screen.Image("ChatCanvas.Image", "ui/res/chat_de.png");
    }
    if (screen.GetControl("LoadCanvs.VersionLabel"))
        screen.Text("LoadCanvs.VersionLabel", "%s %s", GetTextInfo(Version), VersionManager::m_pThis->GetVersion());
}
