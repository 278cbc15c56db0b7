/*
 * Receives the calls that Java makes into the game: surface, input and pauses from
 * com/GameRenderer, answers and questions of the application layer from com/InvokeHelper. The
 * entries convert Java values to C++ ones and pass them to the director, the platform object, the
 * account manager or the game, with little logic of their own. JNI_OnLoad must come first, since
 * the conversions need its virtual machine. The first init starts the application, and pause and
 * resume are ignored before it. Java finds the functions by their names, so renaming one breaks
 * its link.
 */
#include "platform/NativeEntries.h"

#include "Classes/AppDelegate.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/TalkButton.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "engine/Accelerometer.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Jni.h"
#include "engine/Label.h"
#include "engine/Log.h"
#include "engine/Window.h"
#include "platform/PlatformImpl.h"

using namespace engine;

// ---- converting values

static std::string text(jstring java) { return java ? jni::fromJava(jni::environment(), java) : ""; }

// Returns a local reference, which the virtual machine frees once the entry has returned to Java.
static jstring toJava(const std::string& text) { return jni::toJava(jni::environment(), text); }

static std::vector<u8> bytes(jbyteArray java, jint length) {
    JNIEnv* env = jni::environment();
    // The length is held within the array, as reading past its end would throw: 160 for an array
    // of 100 gives 100, and -1 gives 0. A null array gives no bytes.
    std::vector<u8> data(java ? std::clamp(length, 0, env->GetArrayLength(java)) : 0);
    if (!data.empty()) env->GetByteArrayRegion(java, 0, jsize(data.size()), reinterpret_cast<jbyte*>(data.data()));
    return data;
}

// The texts of any object with size() and get(int), without null elements.
static std::vector<std::string> texts(jobject list) {
    std::vector<std::string> texts;
    // A null list counts as an empty one.
    if (!list) return texts;
    JNIEnv* env = jni::environment();
    jclass type = env->GetObjectClass(list);
    jmethodID size = env->GetMethodID(type, "size", "()I");
    // A failed lookup leaves an exception pending, and no further lookup is allowed then. So get
    // stays null and the count is 0.
    jmethodID get = size ? env->GetMethodID(type, "get", "(I)Ljava/lang/Object;") : nullptr;
    const jint count = get ? env->CallIntMethod(list, size) : 0;
    for (jint i = 0; i < count; ++i) {
        auto element = static_cast<jstring>(env->CallObjectMethod(list, get, i));
        // If get throws, the texts read so far are kept.
        if (env->ExceptionCheck()) break;
        if (element) texts.push_back(text(element));
        // Freed in each round, because local references otherwise pile up until the entry returns,
        // and a long list could exhaust their table.
        env->DeleteLocalRef(element);
    }
    // Also clears the error of a failed lookup. Left pending, it would be thrown in Java after the
    // entry returns, and setConsent could not go on to read its second list.
    env->ExceptionClear();
    env->DeleteLocalRef(type);
    return texts;
}

// Replaces the stored purposes instead of adding to them: both lists are emptied first, so a null
// list from Java leaves its side empty.
static void setConsent(jobject agreed, jobject refused) {
    GameLogic* game = GameLogic::m_pThis;
    game->CleanVecCMPAgreeAndDisAgree();
    for (const std::string& purpose : texts(agreed)) game->SetVecCMPAgree(purpose);
    for (const std::string& purpose : texts(refused)) game->SetVecCMPDisAgree(purpose);
}

static PlatformImpl* platform() { return PlatformImpl::getInstance(); }
static AuthManager* account() { return AuthManager::m_pThis; }

// ---- start

extern "C" JNIEXPORT jint JNI_OnLoad(JavaVM* machine, void*) {
    // Kept because jni::environment() has no parameter from which to learn the machine.
    jni::setVirtualMachine(machine);
    return JNI_VERSION_1_6;
}

// ---- the surface, and what the player does

#define RENDERER(Name, ...) void Java_com_GameRenderer_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__)

// The content folder is where the game's package is read, the other is where it may write.
RENDERER(setFolders, jstring content, jstring own) {
    Files::instance()->setPackage(text(content));
    Files::instance()->setWritable(text(own));
}

// The picture keeps its first size, for which all screens are laid out. They lie, but a phone that is held upright may
// make its first surface before it has turned.
RENDERER(init, jint width, jint height) {
    Director* director = Director::instance();
    // Must be read before setSurface. It tells the start from a surface made anew for a game that
    // is already running.
    const bool isStart = !director->hasSurface();
    // A first surface of 1080 by 2400 gives a picture of 2400 by 1080.
    const Size surface{float(width), float(height)},
        lying{float(std::max(width, height)), float(std::min(width, height))};
    director->setSurface(isStart ? lying : director->getWinSize(), true);
    // Gets the true size and not the turned one, because the picture has to fit the window as it
    // is now. A later call of resized corrects this after the phone has turned.
    fitPicture(surface);
    // Comes last, so the application finds its picture size set, and happens only with the first
    // surface.
    if (isStart) (new AppDelegate)->applicationDidFinishLaunching();
}

static TouchDispatcher& touches() { return Director::instance()->touches(); }

// clang-format off
RENDERER(resized, jint width, jint height)             { fitPicture(Size(float(width), float(height))); }
RENDERER(frame, jfloat seconds)                        { Director::instance()->frame(seconds); }
// Java counts in window coordinates, the game in those of the picture. The finger's number ties
// together the began, moved and ended calls of one touch.
RENDERER(touchBegan, jint finger, jfloat x, jfloat y)  { touches().began(finger, fromWindow(x, y)); }
RENDERER(touchMoved, jint finger, jfloat x, jfloat y)  { touches().moved(finger, fromWindow(x, y)); }
RENDERER(touchEnded, jint finger, jfloat x, jfloat y)  { touches().ended(finger, fromWindow(x, y)); }
RENDERER(touchCancelled, jint finger, jfloat x, jfloat y) { touches().cancelled(finger, fromWindow(x, y)); }
RENDERER(tilted, jfloat x, jfloat y)                   { Accelerometer::instance().tilted(x, y); }
RENDERER(backKey)                                      { Director::instance()->keys().back(); }
RENDERER(menuKey)                                      { Director::instance()->keys().menu(); }
RENDERER(insertText, jstring typed)                    { TextField::insertText(text(typed)); }
RENDERER(deleteBackward)                               { TextField::deleteBackward(); }
// Turns the keyboard's height in the window into a height in the picture. Subtracting two
// converted points leaves only the scale, not the picture's position. A keyboard of 600 above a
// strip of 100 covers 500 window units of the picture.
RENDERER(keyboardChanged, jint height) {
    // The strip below the picture is covered first.
    const float covered = fromWindow(0, 0).y - fromWindow(0, height - pictureInWindow.minY()).y;
    // A keyboard lower than the strip gives a negative value: 80 against 100 is -20, and the
    // offset becomes 0.
    platform()->SetEditIMBOffset(std::max(0, int(covered)));
    // Height 0 means that the keyboard has gone. The offset is back at 0 before the text field
    // hears of it.
    if (!height) TextField::keyboardClosed();
}
RENDERER(lowMemory) { if (g_bFileUtilsInit) FreeMemory(); }  // what it asks reads the content, and only once
// Android can pause the app before a surface exists. The application is created by the first init,
// so until then there is nothing to tell.
RENDERER(pause)   { if (Director::instance()->hasSurface()) Application::instance()->applicationDidEnterBackground(); }
RENDERER(resume)  { if (Director::instance()->hasSurface()) Application::instance()->applicationWillEnterForeground(); }
// clang-format on

#define ENTRY(Result, Name, ...) \
    extern "C" JNIEXPORT Result Java_com_InvokeHelper_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__)

// clang-format off
ENTRY(void, DoInit)        { Files::instance(); }
// From now on lowMemory may free memory.
ENTRY(void, InitCompleted) { g_bFileUtilsInit = true; }
ENTRY(void, VelkitInited)  { GameLogic::m_pThis->Velkit_Inited(); }
// Does nothing, but a Java class that declares this native method gets an UnsatisfiedLinkError on
// calling it if the function is gone.
ENTRY(void, RefreshCash)   {}
// Only the low byte of the kind is passed on.
ENTRY(void, ShowDiffAccountFrame, jint kind)       { GameLogic::m_pThis->ShowDiffAccountFrame(u8(kind)); }
ENTRY(void, ShowLoginHalvoroBtn, jboolean shown)   { g_bShowHalvoroLoginBtn = shown; }

// ---- questions of the application layer
ENTRY(jint,     GetState)         { return GameLogic::m_pThis->GetState(); }
ENTRY(jboolean, IsArm64)          { return true; }
ENTRY(jstring,  MainPlayerName)   { return toJava(GetMainPlayer()->GetName()); }
// A negative number is reported as "0", so Java never sees a minus sign here.
ENTRY(jstring,  GetKvoId)         { return toJava(std::to_string(std::max<i64>(GetUserId(), 0))); }
ENTRY(jstring,  GetGameId)        { return toJava(std::to_string(g_GameID)); }
ENTRY(jstring,  GetGameSrvIP)     { return toJava(g_gameServer.host); }
ENTRY(jstring,  GetGameSrvPort)   { return toJava(std::to_string(g_gameServer.port)); }
ENTRY(jstring,  GetHalvoroZoneID) { return toJava(std::to_string(g_btHalvoroZoneID)); }
ENTRY(jstring,  GetWritablePath)  { return toJava(Files::instance()->getWritablePath()); }
ENTRY(jstring,  AccountAccessKey) { return toJava(account()->m_accessKey); }

// ---- accounts
ENTRY(void, LoginGame, jstring id, jstring key, jstring, jstring bound) {
    // The last argument is a number written as text: "1" gives true. Null becomes "", which atoi
    // reads as 0, so it gives false. The unnamed third text is ignored, but must stay in the list
    // to match Java's call.
    GameLogic::m_pThis->DirectLogin(text(id), text(key), atoi(text(bound).c_str()) == 1);
}
ENTRY(void, onLoginResultByThird, jstring id, jstring key, jint kind, jstring mail) {
    platform()->onLoginResultByThird(text(id), text(key), kind, text(mail));
}
ENTRY(void, onSetSSOToken, jstring token)    { platform()->onSetSSOToken(text(token)); }
ENTRY(void, GMailToken, jstring token)       { account()->GMailToken_CallBack(text(token)); }
ENTRY(void, GMailTokenImpower)               { account()->GMailImpowerTip(); }
ENTRY(void, GMailAccountName, jstring mail, jstring token) {
    // Goes straight to the settings frame, unlike the neighbouring entries, which ask the account
    // manager.
    NewSettingConfirmFrame::m_pThis->DoAccountBind(text(mail), text(token));
}
ENTRY(void, BindAccount, jstring url)        { account()->BindAccount(text(url)); }
ENTRY(void, SwitchAccount, jstring url)      { account()->SwitchAccount(text(url)); }
ENTRY(void, AccountOpError, jstring message) { account()->ShowErrorTip(text(message)); }
ENTRY(void, onVKLoginBack, jstring platformKey, jstring platformId, jstring game) {
    // The order changes here: Java sends key, id, game, while LoginVK takes game, key, id. All
    // three are texts, so the compiler would not notice a mix-up.
    account()->LoginVK(text(game), text(platformKey), text(platformId));
}
ENTRY(void, onKvoPassporBindResult, jint state)            { platform()->onKvoPassporBindResult(state); }
ENTRY(void, onKvoPassportShowTip)                          { platform()->onKvoPassportShowTip(); }
ENTRY(void, SetHalvoroShareRet, jboolean flag, jint value) { platform()->SetShareButton(flag, value); }

// ---- voice chat
ENTRY(void, SendVoiceData, jbyteArray voice, jint length, jint seconds) {
    my<Player_Chat>()->SendVoiceChat(bytes(voice, length), seconds);
    // Logs the length that Java named, which can differ from the number of bytes sent, as bytes()
    // limits it.
    log("voice: %d bytes, %d s", length, seconds);
}
ENTRY(void, PassVolume, jint level) {  // only the window that records shows it
    ChatFrame::m_pThis->SetVoiceVolume(level);
    // Shown() may give null, so the second window is told only while there is one.
    if (auto* hub = InvitationNotifysFrame::m_pThis.Shown()) hub->SetVoiceVolume(level);
}
ENTRY(void, PlayVoiceEndCallback) { RestoreMusic(); }

// ---- advertising, invitations and purchases
ENTRY(void, onRewardedVideoAdShowFinished, jint placement)       { platform()->onRewardedVideoAdShowFinished(placement); }
// Names no placement, unlike the entry above, so whatever depends on the placement has to be
// handled there.
ENTRY(void, onRewardedVideoAdClose)                              { platform()->AdmobvideoClosed(); }
ENTRY(void, onVideoRequestResult, jint value, jboolean flag)     { platform()->onVideoRequestResult(value, flag); }
ENTRY(void, onPlacementContentStatus, jint status)               { platform()->OnPlacementContentStatusCallback(status); }
// Uses the same mask as android_OpenBrowserSkip, which hides it too. The next entry is the
// counterpart and must follow, or the mask stays until something else hides it.
ENTRY(void, onPlacementShowLoadingFrame)                         { platform()->ShowMask(); }
ENTRY(void, onPlacementCloseLoadingFrame)                        { platform()->HideMask(); }
ENTRY(void, onInviteFriendCallBack, jboolean invited)            { platform()->InviteOldFriendCallback(invited); }
ENTRY(void, onVKInviteFriendBack, jstring friends)               { VkInvitesFrame::m_pThis->InitFriendData(text(friends)); }
ENTRY(void, onAlreadytSubscribe)                                 { platform()->cantSubAndRefreshSubState(); }
ENTRY(void, onPrimeMemberShipState, jboolean a, jboolean b)      { platform()->onPrimeMemberShipState(a, b); }

// ---- messages, reports, translation, web pages and layout
ENTRY(void, onShowClientMsg, jint textId, jstring more)                   { platform()->onShowClientMsg(textId, text(more)); }
ENTRY(void, onReportResult, jint result, jstring more, jboolean close)    { platform()->onReportResult(result, text(more), close); }
// The key went out as text with android_translateMessage and returns as a number. It tells to
// which message the translation belongs.
ENTRY(void, onGetTranslateResult, jlong key, jstring translation)         { platform()->getTranslateResult(key, text(translation)); }
ENTRY(void, WebColosed)                                                   { platform()->WebColosedNotice(); }
ENTRY(void, onOfflineNotifyReceiverCallBack, jstring user)                { platform()->onOfflineNotifyReceiver(text(user)); }
ENTRY(void, onSetQSRRedState, jboolean red)                               { platform()->onSetQSRRedState(red); }
ENTRY(void, SetScreenOffset, jint left, jint right)                       { platform()->SetScreenOffset(left, right); }

// ---- consent, agreements and permissions
ENTRY(void, SetAgreementSigningStatus, jint state, jint kind, jobject agreed, jobject refused, jstring s1, jstring s2,
      jstring s3, jstring s4, jstring s5, jstring s6, jstring s7, jstring s8) {
    // The purposes are stored before the status is set, so whatever reacts to the status finds the
    // new lists.
    setConsent(agreed, refused);
    // The eight texts travel as one list, known only by their position. A null text becomes "" and
    // keeps its place, so the later ones don't move up.
    GameLogic::m_pThis->SetAgreementSigningStatus(
        state, kind, {text(s1), text(s2), text(s3), text(s4), text(s5), text(s6), text(s7), text(s8)});
}
ENTRY(void, SetIsShowAgreementDialogEU, jint code, jobject agreed, jobject refused, jstring acceptAll, jstring save,
      jstring options, jstring labels, jstring title, jstring content, jstring agreement) {
    // Runs before the lists and texts are replaced, so during this call the game still holds the
    // earlier ones. The agreement goes only here and is not stored below.
    platform()->restoreAssignedAgreementsCallBack(code, text(agreement));
    setConsent(agreed, refused);
    // A reference, so the assignments change the game's own texts. The name hides the function
    // texts() from here on, which is why setConsent has to read the lists outside this scope.
    ConsentTexts& texts = GameLogic::m_pThis->GetConsentTexts();
    texts.acceptAll = text(acceptAll);
    texts.save = text(save);
    texts.options = text(options);
    texts.agreementLabels = text(labels);
    texts.title = text(title);
    texts.content = text(content);
}
// Changes only the two lists; status and dialog texts stay as they were.
ENTRY(void, AgreementDialogUpdateUserConsentCallBack, jobject agreed, jobject refused) { setConsent(agreed, refused); }
ENTRY(void, onShowRequestPermissionDialog, jstring title, jstring content, jstring left, jstring right) {
    platform()->showRequestPermissionDialog(text(title), text(content), text(left), text(right));
}
ENTRY(void, onGuardianVerificationResult, jboolean required, jboolean verified, jboolean finished) {
    // Answers both android_setCheckAsapState and android_onShowGuardianVerification. The three
    // flags are of one type, so their order must match Java's.
    platform()->onGuardianVerificationResult(required, verified, finished);
}
ENTRY(void, onEUProtocolResult, jboolean a, jboolean b) { platform()->onEUProtocolResult(a, b); }
// clang-format on
