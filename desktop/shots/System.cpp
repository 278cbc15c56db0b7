/*
 * Puts the system screens, from settings and consent to updates, notices and friends, into states
 * that a normal start would seldom reach. The helpers write the data a screen reads, such as
 * version fields, global reward lists or files in the writable folder, and then show the frame.
 * Some of these are shared with the running game, so showUpdate takes part of its data back
 * afterwards. The table at the end gives each state a name.
 */
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PublishedInfo.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/System/AnnounceFrame.h"
#include "Classes/UI/System/AppPromotionFrame.h"
#include "Classes/UI/System/CMPProtocolFrame.h"
#include "Classes/UI/System/CreateIdAlertFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"
#include "Classes/UI/System/DownloadAlertFrame.h"
#include "Classes/UI/System/GuardianVerificationFrame.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "Classes/UI/System/UpdateFrame.h"
#include "Classes/UI/System/UpdateRewardFrame.h"
#include "Classes/UI/System/VersionFrame.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "desktop/studio/Shots.h"
#include "engine/Files.h"
#include "localdata/VersionManager.h"

// Shows the frame before it looks for the tab, then clicks it as a player would. A path that the
// layout lacks is caught by need.
static void showSettings(const char* tab) {
    SettingNewFrame::m_pThis->Show(true);
    shots::need(SettingNewFrame::m_pThis->GetControl(tab))->TriggerClick();
}

// Shows the consent window in Arabic or English. Both arrays hold the same eight texts in the same
// order, and the signs ##, + and ; divide them in the same way. A text that is moved or divided
// differently in one language would no longer match the other.
static void showConsent() {
    const std::array<std::string, 8> english = {
        "Leave", "Accept all", "Confirm", "More", "Let the game note how it is played.## tells more.+This page+x",
        "Terms+x;Privacy+x", "Before you enter",
        "Lantern Vale keeps your city on the game server and your settings on this machine.\n\nIf you like, it also "
        "notes which parts of the game you play. No names, keys or messages are among these notes."};
    const std::array<std::string, 8> arabic = {
        "خروج", "قبول الكل", "تأكيد", "المزيد", "اسمح للعبة بتدوين طريقة لعبك.## تخبرك بالمزيد.+هذه الصفحة+x",
        "الشروط+x;الخصوصية+x", "قبل أن تدخل",
        "يحفظ وادي الفوانيس مدينتك على خادم اللعبة وإعداداتك على هذا الجهاز.\n\nوإن أحببت، يدوّن أيضًا ما تلعبه من "
        "أجزاء اللعبة. لا أسماء ولا مفاتيح ولا رسائل في هذه الملاحظات."};
    CMPProtocolFrame::m_pThis->showOnGameEnter(IsArial() ? arabic : english);
}

static void showMoreConsent() {
    showConsent();
    // The button belongs to the window that showConsent has just opened, so the two steps cannot
    // change places.
    shots::need(CMPProtocolFrame::m_pThis->GetControl("#BtnMore"))->TriggerClick();
}

// Show picks the kind of notice, and the text is set on the open frame after it.
static void announce(E_AnnounceType kind, const char* text) {
    AnnounceFrame::m_pThis->Show(kind);
    AnnounceFrame::m_pThis->SetAnnounce(text);
}

static void showUpdate(bool required) {
    // Both versions get the same value. Only the prompt version is cleared below, so the latest
    // version keeps 1.1.0 after the picture.
    VersionManager::m_pThis->m_latestVersion = VersionManager::m_pThis->m_promptVersion = "1.1.0";
    g_VersionReward = {{1, 5}, {4, 1}, {12, 20}};
    // Has to follow the two assignments above and precede the clearing below, as the version and
    // the rewards are in place only between them.
    UpdateRewardFrame::m_pThis->Show(required);
    VersionManager::m_pThis->m_promptVersion.clear();  // otherwise the next entry into the city would end the game
    g_VersionReward.clear();
}

static void showGuardian() {
    // Sets the state first, since checkShow takes no arguments and has only that state to go by.
    GuardianVerificationFrame::m_pThis->setGuardianVerification(true, false, false);
    GuardianVerificationFrame::m_pThis->checkShow();
}

// Builds a friends list as JSON, writes it to a file and lets the frame load it from there.
static void showFriends() {
    std::string people;
    // people.size() is the length of the text so far, not a number of friends. Mira gets id 1, her
    // entry is 72 characters long, and so Oleg gets id 73. The ids grow with every entry and stay
    // distinct. The online mark follows whether that length is odd, which makes Bram, at length
    // 221, the only one online. The right side is worked out before anything is appended, so id
    // and mark of one entry use the same length.
    for (const char* name : {"Mira", "Oleg", "Tess", "Bram", "Ines"})
        people += std::string(people.empty() ? "" : ",") + R"({"id":)" + std::to_string(people.size() + 1) +
                  R"(,"first_name":")" + name + R"(","last_name":"Ash","photo_100":"","online":)" +
                  (people.size() % 2 ? "1" : "0") + "}";
    engine::Files::instance()->write("friends.json", R"({"response":{"items":[)" + people + "]}}");
    VkInvitesFrame::m_pThis->DoExpand(true);
    // Reads back the file written above, so both lines must use the same name. The frame gets a
    // full path, while write takes a relative one.
    VkInvitesFrame::m_pThis->InitFriendData(engine::Files::instance()->getWritablePath() + "friends.json");
}

static void showVersion() {
    // Stands in for the server's answer, and goes through VersionManager before the frame is
    // shown.
    MSG_RESP_VERSION_VALID answer{};
    answer.result = 1;
    VersionManager::m_pThis->RespVersionValid(answer);
    VersionFrame::m_pThis->Show();
}

static void showPromotion() {
    engine::Files* files = engine::Files::instance();
    // The folder is made before the picture is written into it.
    CreateFolder("AppPromotion");
    // Borrows the login background as the promotion picture. If that cannot be read, an empty file
    // is written instead of stopping.
    files->write("AppPromotion/winter.jpg", files->read("ui/res/bg/login.jpg").value_or(""));
    // Must name the file written above. The folder is left out here, but the leading slash is
    // kept.
    g_AppPromotionInfo.image = "/winter.jpg";
    AppPromotionFrame::m_pThis->Show(true);
}

static const Shot s_shots[] = {
    {"SettingNewFrame", [] { showSettings("#CanvasTabs.TabAccount"); }},
    {"SettingNewFrame.basic", [] { showSettings("#CanvasTabs.TabBasic"); }},
    {"SettingNewFrame.language", [] { showSettings("#CanvasTabs.TabLanguage"); }},
    {"SettingNewFrame.notices", [] { showSettings("#CanvasTabs.TabPush"); }},
    {"CMPProtocolFrame", showConsent},
    {"CMPProtocolFrame.more", showMoreConsent},
    {"AnnounceFrame", [] { announce(Announce_Maintenance, "The lanterns are being filled.\nWe are back at noon."); }},
    {"AnnounceFrame.update", [] { announce(Announce_Update, "Version 1.1 brings the winter market."); }},
    {"AnnounceFrame.bulletin", [] { announce(Announce_Bulletin, "Tonight the river carries lights."); }},
    {"UpdateRewardFrame", [] { showUpdate(true); }},
    {"UpdateRewardFrame.offered", [] { showUpdate(false); }},
    {"GuardianVerificationFrame", showGuardian},
    {"GuardianVerificationFrame.city", [] { GuardianVerificationFrame::m_pThis->Show(true); }},
    {"DownloadAlertFrame", [] { DownloadAlertFrame::m_pThis->Show(Download_Background); }},
    {"CreateRoleFrame", [] { CreateRoleFrame::m_pThis->Show(nullptr); }},
    {"CreateIdAlertFrame", [] { CreateIdAlertFrame::m_pThis->Show(true); }},
    {"VkInvitesFrame", showFriends},
    {"VersionFrame", showVersion},
    {"AppPromotionFrame", showPromotion},
    {"NewSettingConfirmFrame.change", [] { NewSettingConfirmFrame::m_pThis->Show(Account_Change); }},
};
