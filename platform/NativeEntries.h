// What the application layer does to the game: the native methods of com.GameRenderer and com.InvokeHelper, which a
// host in C++ calls as renderer::frame(seconds) and helper::GetState().
//
// All are called on the thread that draws, while its OpenGL context is current. Between pause and resume there may be
// none, and pictures loaded then stay empty: whatever comes from another thread or while the game is in the background
// waits until just before the next frame. Before init come only setFolders and SetScreenOffset.
#pragma once
#include <jni.h>

#define ENTRY(Result, Class, Caller, Name, ...)                                                        \
    extern "C" JNIEXPORT Result Java_com_##Class##_##Name(JNIEnv*, jclass __VA_OPT__(, ) __VA_ARGS__); \
    namespace Caller {                                                                                 \
    inline constexpr auto Name = [](const auto&... values) {                                           \
        return Java_com_##Class##_##Name(nullptr, nullptr, values...);                                 \
    };                                                                                                 \
    }
#define RENDERER(Name, ...) ENTRY(void, GameRenderer, renderer, Name __VA_OPT__(, ) __VA_ARGS__)
#define HELPER(Result, Name, ...) ENTRY(Result, InvokeHelper, helper, Name __VA_OPT__(, ) __VA_ARGS__)

// clang-format off

// ---- the surface, and what the player does. In return the game calls three static methods of com.GameRenderer:
//   void showKeyboard(boolean shown)     the keyboard on the screen; what is typed comes back by insertText
//   void listenToTilt(boolean on)        whether `tilted` is waited for
//   void setFrameInterval(float seconds) how often to draw; more often costs the battery

RENDERER(setFolders, jstring content, jstring own)  // before init; the game writes into its own folder

// The first call starts the game, whose picture keeps this size. A later one tells that the context is a new one, for
// which all pictures are loaded again. The surface has 8 bits of stencil.
RENDERER(init, jint width, jint height)
RENDERER(resized, jint width, jint height)  // the same context: the picture is fitted into the surface's new size
RENDERER(frame, jfloat seconds)

// Places are counted from the surface's upper left corner.
RENDERER(touchBegan, jint finger, jfloat x, jfloat y)
RENDERER(touchMoved, jint finger, jfloat x, jfloat y)
RENDERER(touchEnded, jint finger, jfloat x, jfloat y)
RENDERER(touchCancelled, jint finger, jfloat x, jfloat y)
RENDERER(backKey)
RENDERER(menuKey)
RENDERER(tilted, jfloat x, jfloat y)  // to the right and away from the player, -1 to 1
RENDERER(insertText, jstring typed)   // "\n" for the return key
RENDERER(deleteBackward)
RENDERER(keyboardChanged, jint height)  // it covers so many pixels of the surface, which keeps its size; 0: it is closed

RENDERER(lowMemory)  // the device runs short of it: lets go what nobody sees

// In the background. `pause` comes while the context is still there, and saves everything: the process may end at any
// time from then on. If the context is lost, init comes before resume. The first frame afterwards counts as no time.
RENDERER(pause)
RENDERER(resume)

// ---- start, after the first init. The game waits for InitCompleted and VelkitInited.
HELPER(void, DoInit)
HELPER(void, InitCompleted)  // the content is there
HELPER(void, VelkitInited)   // the account SDK is ready: the login may begin
HELPER(void, RefreshCash)    // does nothing
HELPER(void, ShowDiffAccountFrame, jint kind)  // before the login: 1 or 2, notices about another account on the device
HELPER(void, ShowLoginHalvoroBtn, jboolean shown)

// ---- questions to the game
HELPER(jint, GetState)  // 0: nothing is seen yet, 2: login, 3: loading, 4: the player's city; others: GameState.h
HELPER(jboolean, IsArm64)
HELPER(jstring, MainPlayerName)
HELPER(jstring, GetKvoId)  // the player's id; "0" before the login
HELPER(jstring, GetGameId)
HELPER(jstring, GetGameSrvIP)
HELPER(jstring, GetGameSrvPort)
HELPER(jstring, GetHalvoroZoneID)
HELPER(jstring, GetWritablePath)
HELPER(jstring, AccountAccessKey)

// ---- accounts
HELPER(void, LoginGame, jstring id, jstring key, jstring unused, jstring bound)  // bound: "1" or "0"
HELPER(void, onLoginResultByThird, jstring id, jstring key, jint kind, jstring mail)  // kind: 1 passport, 2 Google
HELPER(void, onSetSSOToken, jstring token)  // web pages get it in place of the access key
HELPER(void, GMailToken, jstring token)
HELPER(void, GMailTokenImpower)  // the player must allow the game to see his account
HELPER(void, GMailAccountName, jstring mail, jstring token)  // answers getGmail
HELPER(void, BindAccount, jstring url)
HELPER(void, SwitchAccount, jstring url)
HELPER(void, AccountOpError, jstring message)
HELPER(void, onVKLoginBack, jstring platformKey, jstring platformId, jstring game)
// This player's passport is 0: not bound, 1: bound, and he signed in by it, 2: bound, but he signed in otherwise. One that
// belongs to another player: 0.
HELPER(void, onKvoPassporBindResult, jint state)
HELPER(void, onKvoPassportShowTip)  // the player has no passport yet: offers him one
HELPER(void, SetHalvoroShareRet, jboolean flag, jint value)  // does nothing

// ---- voice chat. A clip is a wave file with one channel of 8000 bytes a second, at most 12 seconds long.
HELPER(void, SendVoiceData, jbyteArray clip, jint length, jint seconds)  // answers EndRecordVoice(0)
HELPER(void, PassVolume, jint level)  // while the player speaks, 0 to 100
HELPER(void, PlayVoiceEndCallback)  // a clip is over, or couldn't be played: the music goes on

// ---- videos, offers, invitations and purchases
HELPER(void, onRewardedVideoAdShowFinished, jint placement)  // the player has seen the video, and is rewarded
HELPER(void, onRewardedVideoAdClose)  // he has closed it before its end, or there was none
HELPER(void, onVideoRequestResult, jint value, jboolean flag)  // does nothing
HELPER(void, onPlacementContentStatus, jint status)  // 1: the partner has an offer, 2: he has none
HELPER(void, onPlacementShowLoadingFrame)  // an offer opens: the game takes no touches...
HELPER(void, onPlacementCloseLoadingFrame)  // ...until this
HELPER(void, onInviteFriendCallBack, jboolean invited)
HELPER(void, onVKInviteFriendBack, jstring file)  // a file with the partner's answer
HELPER(void, onAlreadytSubscribe)  // the store has sold this subscription to him before
HELPER(void, onPrimeMemberShipState, jboolean available, jboolean hasNews)

// ---- messages, reports, translations, web pages and layout
HELPER(void, onShowClientMsg, jint textId, jstring more)
HELPER(void, onReportResult, jint result, jstring more, jboolean close)  // until then nobody else can be reported
HELPER(void, onGetTranslateResult, jlong key, jstring translation)  // until then this line can't be translated again
HELPER(void, WebColosed)  // the page that openBrowserSkip has opened: the game takes touches again
HELPER(void, onOfflineNotifyReceiverCallBack, jstring user)  // a notice has brought the player: tell it in the city
HELPER(void, onSetQSRRedState, jboolean red)  // the support has answered
HELPER(void, SetScreenOffset, jint left, jint right)  // pixels that a camera takes; again after half a turn

// ---- consent, agreements and permissions. Lists are any objects with size() and get(int).
// State 1: the player has to sign, and is shown a notice (kind 3) or a form with these texts; others: the login goes on.
HELPER(void, SetAgreementSigningStatus, jint state, jint kind, jobject agreed, jobject refused, jstring refuse,
       jstring acceptAll, jstring sign, jstring more, jstring options, jstring labels, jstring title, jstring content)
HELPER(void, SetIsShowAgreementDialogEU, jint code, jobject agreed, jobject refused, jstring acceptAll, jstring save,
       jstring options, jstring labels, jstring title, jstring content, jstring agreement)
HELPER(void, AgreementDialogUpdateUserConsentCallBack, jobject agreed, jobject refused)
HELPER(void, onShowRequestPermissionDialog, jstring title, jstring content, jstring left, jstring right)
HELPER(void, onGuardianVerificationResult, jboolean required, jboolean agreed, jboolean finished)
HELPER(void, onEUProtocolResult, jboolean known, jboolean needed)  // known: the loading goes on, or asks the player

// clang-format on
#undef HELPER
#undef RENDERER
#undef ENTRY
